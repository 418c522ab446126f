namespace Fallowmere.Live;

/// <summary>The table of one shop: which item classes it sells.</summary>
public sealed class ShopData
{
    public string shopName = "", shopBG = "", charaName = "", charaImg = "";
    public List<ShopItem> shopItems = [];
}

public sealed class ShopItem
{
    /// <summary>An item class.</summary>
    public int classId;
}

/// <summary>What a gacha draw can give. The draw walks the list in this order.</summary>
public sealed class WeightedItems
{
    public List<WeightedItem> weightedItems = [];
}

public sealed class WeightedItem
{
    public int itemClass, weight;
}
