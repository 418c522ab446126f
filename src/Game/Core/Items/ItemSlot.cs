namespace Fallowmere.Core;

/// <summary>Holds one stack, of one item or of one type.</summary>
public sealed class ItemSlot
{
    public enum SpecifyMode { None, ItemID, ItemType }

    public SpecifyMode m_SpecifyMode = SpecifyMode.ItemType;
    public int m_SpecifiedItemID;
    public ItemType m_AllowedType = ItemType.Equipment;

    public ItemObject? AttachedItemObject { get; private set; }

    /// <summary>Gives back what does not stay in the slot: the stack that was there before, or a refused one.</summary>
    public ItemObject? AttachItem(ItemObject? item)
    {
        if (item is null || !Accepts(item)) return item;
        ItemObject? before = AttachedItemObject;
        AttachedItemObject = item;
        return before;
    }

    bool Accepts(ItemObject item) => m_SpecifyMode switch
    {
        SpecifyMode.ItemID => item.ItemID == m_SpecifiedItemID,
        SpecifyMode.ItemType => item.GetItem()?.Type == m_AllowedType,
        _ => false,
    };
}

public sealed class CharacterEquipment
{
    public List<ItemSlot> m_EquipmentSlots = [];
    public int maxSlots;
}
