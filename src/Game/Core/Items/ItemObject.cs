using Fallowmere.Town;
using KRVBase;

namespace Fallowmere.Core;

/// <summary>A stack of one item.</summary>
public sealed class ItemObject(int itemID, int p_quantity)
{
    Item? item;

    public ItemObject() : this(0, 0) { }

    public int ItemID { get; set; } = itemID;
    public int Quantity { get; set; } = p_quantity;

    /// <summary>Null for an item that the table does not know.</summary>
    public Item? GetItem() => item ??= GetItem(ItemID);

    public static Item? GetItem(int itemId) => GameLoader.Instance.ItemData.GetItemWithID(itemId);

    public static Item? GetItemWithClassAndTier(int classId, int tier, bool strict = true) =>
        GameLoader.Instance.ItemData.GetItemWithClassAndTier(classId, tier, strict);

    /// <summary>The item of the class that suits how far the player has come with the heroines.</summary>
    public static Item? GetItemWithClass(int classId, bool strict = true) =>
        GetItemWithClassAndTier(classId, (GirlsDataContainer.Instance?.GetHightestArcNumber() ?? 0) + 1, strict);

    public Dictionary<string, object?> ToDict() => new() { ["itemId"] = ItemID, ["quantity"] = Quantity };

    public static ItemObject FromDict(Dictionary<string, object?> info) => new((int)info["itemId"]!, (int)info["quantity"]!);
}
