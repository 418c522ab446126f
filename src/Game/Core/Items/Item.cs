using Fallowmere.Campaign;
using Fallowmere.Live;
using KRVBase;

namespace Fallowmere.Core;

public enum ItemType { Gift, Consumable, Equipment }

/// <summary>What there is to know of an item; a row of the table "ItemData".</summary>
public sealed class Item
{
    public int id;
    public string name = "", description = "", image = "";
    public int type, itemPrice, item_class, tier;
    public List<Effect> effects = [];

    public ItemType Type => (ItemType)type;

    /// <summary>Also for one that the table does not know any longer: it has a picture that says so.</summary>
    public static Item Of(int id) => GameLoader.Instance.ItemData.GetItemWithID(id) ?? new() { id = id };

    /// <summary>The tier that it would have if it were not special, from 0.</summary>
    public int Level => IsSpecial ? -tier - 1 : tier;
    public bool IsSpecial => tier < 0;

    // ---- Some help at once, where they are sold ----

    /// <summary>Units of energy, and experience in each skill.</summary>
    public int energy, strength, intelligence, charisma;

    (PlayerStats Stat, int Experience)[] Lessons => [(PlayerStats.STRENGTH, strength), (PlayerStats.INTELIGENCE, intelligence), (PlayerStats.CHARISMA, charisma)];

    public bool IsUsedAtOnce => energy > 0 || Lessons.Any(lesson => lesson.Experience > 0);

    /// <summary>Not for who has nothing left to learn.</summary>
    public bool IsOfUse => energy > 0 || Lessons.Any(lesson => lesson.Experience > 0 && !PlayerDataContainer.Needed.GetStat(lesson.Stat).isMaxLevel);

    public void Use()
    {
        if (energy > 0) new RewardObject(REWARD_TYPES.ENERGY, Quantity: energy).Credit(KRVBaseUtilities.CurrentServerTimeStamp);
        foreach (var (stat, experience) in Lessons)
            if (experience > 0) PlayerDataContainer.Needed.TrainStat(stat, experience);
    }

    // ---- On screen ----

    public Sprite? Icon => AssetService.Instance?.GetRegularAsset<Sprite>(AssetBundleConstants.ITEMS, image.Trim() is { Length: > 0 } picture ? picture : "error");
    public string Title => LocalizationService.GetXMLLocalizedText($"ITEM_{id}");
    public string Counted(int quantity) => quantity > 1 ? $"{Title} {Times(quantity)}" : Title;
    public string Description => LocalizationService.GetXMLLocalizedText($"ITEM_DESC_{id}");

    /// <summary>How many, as every screen writes it.</summary>
    public static string Times(int quantity) => $"x {quantity}";

    /// <summary>Of the part of the story that it belongs to: "I" for the first.</summary>
    public string Grade => KRVBaseUtilities.ToRoman(Level + 1);
}

/// <summary>All items. Their order counts: the first that fits is taken.</summary>
public sealed class ItemData
{
    public List<Item> items = [];

    public Item? GetItemWithID(int id) => items.Find(item => item.id == id);

    /// <summary>
    /// The first item of the class that is of the tier or one above; failing that, unless strict, the last of the class.
    /// </summary>
    public Item? GetItemWithClassAndTier(int classID, int tier, bool strict = true) =>
        items.Find(item => item.item_class == classID && (item.tier == tier || Math.Abs(item.tier) == tier + 1))
        ?? (strict ? null : items.FindLast(item => item.item_class == classID));
}
