namespace Fallowmere.Core;

/// <summary>What the squire carries, one stack an item, in the order in which he got them: the section "inventoryData".</summary>
public sealed class InventoryDataContainer : DataContainerBase<InventoryDataContainer>
{
    [NotAuthored] public List<ItemObject> m_Items = [];

    /// <summary>The first stack of the item, or null.</summary>
    public ItemObject? GetItem(int itemId) => m_Items.Find(stack => stack.ItemID == itemId);

    public void AddItem(int itemID, int quantity)
    {
        if (GetItem(itemID) is { } stack) stack.Quantity += quantity;
        else m_Items.Add(new(itemID, quantity));
    }

    public void AddItem(ItemObject item) => AddItem(item.ItemID, item.Quantity);

    public void AddItems(IEnumerable<ItemObject> items)
    {
        foreach (ItemObject item in items) AddItem(item);
    }

    public void AddItemFromShop(int itemID, int quantity) => AddItem(itemID, quantity);

    /// <summary>Taking more than there is takes all.</summary>
    public void RemoveItem(int itemId, int quantity)
    {
        if (GetItem(itemId) is not { } stack) return;
        stack.Quantity -= quantity;
        if (stack.Quantity <= 0) m_Items.Remove(stack);
    }

    /// <summary>Takes one, however many the stack holds.</summary>
    public void RemoveItem(ItemObject item) => RemoveItem(item.ItemID, 1);

    public override string? SaveSection => "inventoryData";

    public override void OverrideInstance() => Instance = this;

    /// <summary>Changes nothing when the section is damaged. Items that the table no longer knows are dropped.</summary>
    public override void Load(Dictionary<string, object?>? section)
    {
        List<ItemObject> items = [];
        foreach (var stack in ListSection.Read(section, ItemObject.FromDict))
        {
            if (stack.GetItem() is not null) items.Add(stack);
            else RuntimeConsole.Error("ITEM ID DOES NOT EXIST IN ITEM DATA");
        }
        m_Items = items;
    }

    public override Dictionary<string, object?> ToDict() => ListSection.Write(m_Items, stack => stack.ToDict());
}
