using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Town;

namespace Fallowmere.Live;

/// <summary>The table of one shop: which item classes it sells.</summary>
public sealed class ShopData
{
    /// <summary>Key of the text.</summary>
    public string shopName = "";

    /// <summary>The stall, as the pictures of the market name it.</summary>
    public string shopBG = "";

    /// <summary>Who sells, as the stories name them.</summary>
    public string charaName = "";
    public List<ShopItem> shopItems = [];
}

public sealed class ShopItem
{
    /// <summary>An item class.</summary>
    public int classId;
}

/// <summary>A shop that the squire has been in, and what it offers him.</summary>
public sealed class Shop(string shopId)
{
    public const int Unlimited = -1;

    public string ShopId { get; } = shopId;
    public List<ItemObject> itemObjects { get; } = [];

    /// <summary>One item of each class: the one that suits how far the squire has come with the heroines.</summary>
    public void InitShopItems(ShopData data)
    {
        itemObjects.Clear();
        int arc = GirlsDataContainer.Instance?.GetHightestArcNumber() ?? 0;
        foreach (var ware in data.shopItems)
            if (ItemObject.GetItemWithClassAndTier(ware.classId, arc) is { } item) AddItemObject(new(item.id, Unlimited));
    }

    public ItemObject? GetItemObject(int id) => itemObjects.Find(ware => ware.ItemID == id);

    /// <summary>Each item is offered once.</summary>
    public void AddItemObject(ItemObject ware)
    {
        if (GetItemObject(ware.ItemID) is null) itemObjects.Add(ware);
    }

    public Dictionary<string, object?> ToDict() => new() { ["shopId"] = ShopId, ["itemObjects"] = ListSection.Write(itemObjects, ware => ware.ToDict()) };

    public static Shop FromDict(Dictionary<string, object?> info)
    {
        var shop = new Shop(new Fields(info).Text("shopId"));
        foreach (var ware in ListSection.Read(info.GetValueOrDefault("itemObjects") as Dictionary<string, object?>, ItemObject.FromDict)) shop.AddItemObject(ware);
        return shop;
    }
}
