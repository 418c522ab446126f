namespace Fallowmere.Core;

/// <summary>A place for one stack of what belongs there.</summary>
public sealed class ItemSlot
{
    public enum SpecifyMode { None, ItemID, ItemType }

    public SpecifyMode m_SpecifyMode = SpecifyMode.ItemType;
    public int m_SpecifiedItemID;
    public ItemType m_AllowedType = ItemType.Equipment;

    public ItemObject? AttachedItemObject { get; private set; }

    /// <summary>What is left in the hand: the stack that was there before, or the given one when it does not belong here.</summary>
    public ItemObject? AttachItem(ItemObject? item)
    {
        if (item is null || !Accepts(item)) return item;
        var before = AttachedItemObject;
        AttachedItemObject = item;
        return before;
    }

    bool Accepts(ItemObject item) => m_SpecifyMode switch
    {
        SpecifyMode.ItemType => item.GetItem()?.Type == m_AllowedType,
        SpecifyMode.ItemID => item.ItemID == m_SpecifiedItemID,
        _ => false,
    };
}

/// <summary>What somebody wears.</summary>
public sealed class CharacterEquipment
{
    public List<ItemSlot> m_EquipmentSlots = [];
    public int maxSlots;
}
