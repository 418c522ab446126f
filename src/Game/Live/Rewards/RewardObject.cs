using System.Globalization;
using System.Numerics;
using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Town;

namespace Fallowmere.Live;

using Table = Dictionary<string, object?>;

public enum REWARD_TYPES { ENERGY, GEM, GOLD, ITEM }

/// <summary>
/// Something that the player gets, wherever it comes from: how it looks, what it is called and how he comes by it.
/// <c>PopupService.ShowRewards</c> shows some; those that the server has a hand in go through <see cref="GemTransationService.Book"/>.
/// </summary>
/// <param name="ItemID">Of an item. In the table of daily gifts, its class.</param>
/// <param name="Arc">Of the story, where a table has a reward for each; 0 elsewhere.</param>
public sealed record RewardObject(REWARD_TYPES RewardType = REWARD_TYPES.ITEM, int ItemID = -1, int Quantity = 1, int Arc = 0)
{
    static readonly (REWARD_TYPES Type, string Name)[] Currencies = [(REWARD_TYPES.GEM, "gems"), (REWARD_TYPES.GOLD, "gold"), (REWARD_TYPES.ENERGY, "energy")];

    // ---- On screen ----

    Item Item => Item.Of(ItemID);

    /// <summary>Of all but items: pictures and texts are named after it.</summary>
    string Kind => RewardType switch { REWARD_TYPES.ENERGY => "energy", REWARD_TYPES.GEM => "gem", _ => "gold" };

    public Sprite? Icon => RewardType == REWARD_TYPES.ITEM ? Item.Icon : Resources.Find<Sprite>($"ui/Icon{char.ToUpperInvariant(Kind[0])}{Kind[1..]}");
    public string Title => RewardType == REWARD_TYPES.ITEM ? Item.Title : LocalizationService.GetLocalizedText(Kind + "Text");
    public string Description => RewardType == REWARD_TYPES.ITEM ? Item.Description : LocalizationService.GetLocalizedText(Kind + "DescText");

    /// <summary>To where it is counted, when that is on the screen.</summary>
    /// <param name="from">In the world.</param>
    public void Fly(Vector2 from)
    {
        if (TownOverlayDataPanel.Instance is not { } counters) return;
        if (RewardType == REWARD_TYPES.ENERGY) counters.PlayEnergyParticle(from);
        if (RewardType == REWARD_TYPES.GEM) counters.PlayGemParticle(from);
        if (RewardType == REWARD_TYPES.GOLD) counters.PlayGoldParticle(from);
    }

    // ---- Getting it ----

    /// <summary>Gems are the server's to add, and saving is the caller's.</summary>
    /// <param name="time">The server's.</param>
    public void Credit(long time)
    {
        if (RewardType == REWARD_TYPES.ENERGY) EnergyDataContainer.Needed.ForceUpdateEnergy(time, Quantity);
        if (RewardType == REWARD_TYPES.GOLD) PlayerDataContainer.Needed.AddGold(Quantity);
        if (RewardType == REWARD_TYPES.ITEM) InventoryDataContainer.Needed.AddItem(ItemID, Quantity);
    }

    /// <summary>The same things together, in the order of the first of each.</summary>
    public static IReadOnlyList<RewardObject> Sum(IEnumerable<RewardObject> rewards) =>
        [.. rewards.GroupBy(reward => (reward.RewardType, reward.ItemID)).Select(same => same.First() with { Quantity = same.Sum(reward => reward.Quantity) })];

    // ---- Reading ----

    /// <summary>Members "gems", "gold" and "energy", and a list of "items" by their ids. Any may be missing.</summary>
    public static IReadOnlyList<RewardObject> ReadContents(Fields contents) =>
    [
        .. Currencies.Where(currency => contents.Int(currency.Name) > 0).Select(currency => new RewardObject(currency.Type, Quantity: contents.Int(currency.Name))),
        .. contents.Parts("items").Select(item => new RewardObject(REWARD_TYPES.ITEM, item.Int("id"), item.Int("quantity"))),
    ];

    /// <summary>The same way round, for the journal.</summary>
    public static Table WriteContents(IEnumerable<RewardObject> rewards)
    {
        var contents = new Table { ["items"] = rewards.Where(reward => reward.RewardType == REWARD_TYPES.ITEM).Select(item => new Table { ["id"] = item.ItemID, ["quantity"] = item.Quantity }).ToList() };
        foreach (var (type, name) in Currencies) contents[name] = rewards.Where(reward => reward.RewardType == type).Sum(reward => reward.Quantity);
        return contents;
    }

    /// <summary>
    /// An entry of a table: "energy", "gold", "gems" or the class of an item. Null for what names no reward. Numbers may come as texts.
    /// </summary>
    /// <param name="itemClass">What all items are this week; -1 for what the table says.</param>
    public static RewardObject? FromDict(Table entry, int itemClass = -1)
    {
        string id = Text(entry, "id");
        var type = Array.Find(Currencies, currency => currency.Name.Equals(id, StringComparison.OrdinalIgnoreCase)) is { Name: not null } found ? found.Type : REWARD_TYPES.ITEM;
        int item = type == REWARD_TYPES.ITEM ? Number(entry, "id", -1, unreadable: -1) : -1;
        if (type == REWARD_TYPES.ITEM && item < 0)
        {
            RuntimeConsole.Error($"Error parsing reward with id {id}");
            return null;
        }
        return new(type, type == REWARD_TYPES.ITEM && itemClass >= 0 ? itemClass : item, Number(entry, "quantity", 1), Number(entry, "arc", 0));
    }

    public static List<RewardObject> ParseRewardsObject(IEnumerable<object?> entries, int itemClass = -1) =>
        [.. entries.OfType<Table>().Where(entry => entry.ContainsKey("id")).Select(entry => FromDict(entry, itemClass)).OfType<RewardObject>()];

    static string Text(Table entry, string key) => Convert.ToString(entry.GetValueOrDefault(key), CultureInfo.InvariantCulture) ?? "";

    static int Number(Table entry, string key, int missing, int unreadable = 0) =>
        !entry.ContainsKey(key) ? missing : int.TryParse(Text(entry, key), CultureInfo.InvariantCulture, out int number) ? number : unreadable;
}
