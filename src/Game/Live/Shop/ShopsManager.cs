using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Live;

/// <summary>The shops that the squire has been in: the section "shopsData".</summary>
public sealed class ShopsManager : DataContainerBase<ShopsManager>
{
    /// <summary>Of each thing that helps the squire at once: gold shall not take the place of energy and training.</summary>
    const int DailyStock = 1;

    /// <summary>In the record of the play-through: the day, and what has been sold on it of those things.</summary>
    const string Sold = "soldToday";

    readonly List<Shop> shops = [];

    public IReadOnlyList<Shop> Shops => shops;

    /// <summary>With what it offers now. What it offered at the first visit is what stays in the save.</summary>
    /// <param name="shopID">The name of its table.</param>
    public Shop GetShop(string shopID)
    {
        var shop = new Shop(shopID);
        shop.InitShopItems(GameLoader.Instance.GetShopData(shopID));
        foreach (var ware in shop.itemObjects.Where(ware => ware.GetItem() is { IsUsedAtOnce: true }))
            ware.Quantity = Math.Max(0, DailyStock - SoldToday.Count(item => item == $"{ware.ItemID}"));
        if (!shops.Exists(known => known.ShopId == shopID)) shops.Add(shop);
        return shop;
    }

    static string Today => TimeDataContainer.Instance?.CurrentDateTime is { } now ? $"{now.Month}/{now.Day}" : "";

    static string[] SoldToday => (GameUtility.GetGamePlayer().GetData(Sold) as string ?? "").Split(' ') is [var day, .. var items] && day == Today ? items : [];

    /// <summary>Tomorrow there is more of it.</summary>
    public static void NoteSale(Item item) => GameUtility.GetGamePlayer().SetData(Sold, string.Join(' ', [Today, .. SoldToday, $"{item.id}"]));

    public override void OverrideInstance() => Instance = this;

    public override string? SaveSection => "shopsData";

    public override void Load(Dictionary<string, object?>? section)
    {
        Shop[] read = [.. ListSection.Read(section, Shop.FromDict)];
        shops.Clear();
        shops.AddRange(read);
    }

    public override Dictionary<string, object?> ToDict() => ListSection.Write(shops, shop => shop.ToDict());
}
