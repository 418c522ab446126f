using System.Globalization;
using Fallowmere.Core;

namespace Fallowmere.Live;

using Table = Dictionary<string, object?>;

public enum REWARD_TYPES { ENERGY, GEM, GOLD, ITEM }

/// <summary>One reward of the daily login or a mission, as the tables name it: "energy", "gold", "gems" or the class of an item.</summary>
public sealed record RewardObject(REWARD_TYPES RewardType = REWARD_TYPES.ITEM, int ItemID = -1, int Quantity = 1, int Arc = 0)
{
    /// <summary>Null for what names no reward. Numbers may come as texts.</summary>
    /// <param name="itemClass">What all items are this week; -1 for what the table says.</param>
    public static RewardObject? FromDict(Table entry, int itemClass = -1)
    {
        string id = Text(entry, "id");
        var (type, item) = id.ToLowerInvariant() switch
        {
            "energy" => (REWARD_TYPES.ENERGY, -1),
            "gold" => (REWARD_TYPES.GOLD, -1),
            "gems" => (REWARD_TYPES.GEM, -1),
            _ => (REWARD_TYPES.ITEM, int.TryParse(id, CultureInfo.InvariantCulture, out int number) ? number : -1),
        };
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

    static int Number(Table entry, string key, int missing) =>
        !entry.ContainsKey(key) ? missing : int.TryParse(Text(entry, key), CultureInfo.InvariantCulture, out int number) ? number : 0;
}
