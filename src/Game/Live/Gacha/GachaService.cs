using Fallowmere.Core;
using Fallowmere.Town;
using KRVBase;

namespace Fallowmere.Live;

/// <summary>What the chest can give, an item class each. The draw walks the list in this order.</summary>
public sealed class WeightedItems
{
    public List<WeightedItem> weightedItems = [];
}

public sealed class WeightedItem
{
    public int itemClass, weight;
}

/// <summary>What the chest gives: a class by its weight, and of that class what suits how far the squire has come with the heroines.</summary>
public static class GachaService
{
    static IReadOnlyList<WeightedItem> Table => GameLoader.Instance.WeightedItems.weightedItems;

    static int Arc => GirlsDataContainer.Instance?.GetHightestArcNumber() ?? 0;

    /// <summary>The gold for a draw.</summary>
    public static int RollCost => GameConstants.RollCost(Arc);

    /// <summary>All that can come out now. A class without an item for today is not drawn, so the shares of the others are what they say.</summary>
    public static IReadOnlyList<(Item Item, int Weight)> Pool =>
        [.. from entry in Table let item = ItemObject.GetItemWithClassAndTier(entry.itemClass, Arc) where item is not null select (item, entry.weight)];

    /// <param name="chance">From 1 to the sum of all weights.</param>
    public static Item Roll(IReadOnlyList<(Item Item, int Weight)> pool, int chance) => pool.First(entry => (chance -= entry.Weight) <= 0).Item;

    /// <summary>They are the player's only once they are credited.</summary>
    public static IReadOnlyList<RewardObject> Draw(int count)
    {
        var pool = Pool;
        int all = pool.Sum(entry => entry.Weight);
        return all == 0 ? [] : [.. Enumerable.Range(0, count).Select(_ => new RewardObject(REWARD_TYPES.ITEM, Roll(pool, Chance.Rules.Next(1, all + 1)).id))];
    }

    /// <summary>From one star for what every chest gives to five for what hardly any does.</summary>
    public static int GetRarity(Item item) => GetRarity(Table.FirstOrDefault(entry => entry.itemClass == item.item_class)?.weight);

    /// <param name="weight">Null for what the chest does not hold.</param>
    public static int GetRarity(int? weight) => weight switch { < 2 => 5, <= 5 => 4, <= 15 => 3, <= 30 => 2, _ => 1 };

    /// <summary>As many of them as the thing is rare.</summary>
    public static void ShowRarity(Item item, List<SceneObject> stars)
    {
        int rarity = GetRarity(item);
        for (int star = 0; star < stars.Count; star++) stars[star].SetActive(star < rarity);
    }
}
