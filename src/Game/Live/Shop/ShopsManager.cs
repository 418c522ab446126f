using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Live;

/// <summary>The shops that the squire has been in: the section "shopsData".</summary>
public sealed class ShopsManager : DataContainerBase<ShopsManager>
{
    readonly List<Shop> shops = [];

    public IReadOnlyList<Shop> Shops => shops;

    /// <summary>With what it offers now. What it offered at the first visit is what stays in the save.</summary>
    /// <param name="shopID">The name of its table.</param>
    public Shop GetShop(string shopID)
    {
        var shop = new Shop(shopID);
        shop.InitShopItems(GameLoader.Instance.GetShopData(shopID));
        if (!shops.Exists(known => known.ShopId == shopID)) shops.Add(shop);
        return shop;
    }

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
