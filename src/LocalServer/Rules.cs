/*
 * Holds the limits, costs and cooldowns in one place: Squire computes with the constants, and
 * SignIn sends Constants to the game, so both sides count with the same numbers.
 */
namespace Fallowmere.LocalServer;

/// <summary>Numbers of the economy. The game takes the first group over at sign-in.</summary>
static class Rules
{
    public static readonly IReadOnlyDictionary<string, object?> Constants = new Dictionary<string, object?>
    {
        ["DAILY_LOGIN_COOLDOWN"] = CooldownHours, ["MILK_COOLDOWN"] = CooldownHours, ["GACHA_COOLDOWN"] = CooldownHours,
        ["GEM_AD_LIMIT"] = GemOffers, ["ENERGY_AD_LIMIT"] = EnergyOffers,
        ["ENERGY_RECOVER_COST"] = EnergyCost, ["GEM_TO_GOLD_COST"] = GoldCost,
        ["GACHA_ROLL_COST_1"] = 20, ["GACHA_ROLL_COST_2"] = 60, ["GACHA_ROLL_COST_3"] = 120, ["GACHA_ROLL_COST_4"] = 160,
        ["GEM_TO_GOLD_REWARD_1"] = Gold[0], ["GEM_TO_GOLD_REWARD_2"] = Gold[1], ["GEM_TO_GOLD_REWARD_3"] = Gold[2], ["GEM_TO_GOLD_REWARD_4"] = Gold[3],
        ["GEM_AD_GEMS"] = OfferedGems,
    };

    /// <summary>
    /// The game gets hours, the server compares seconds: 21 * 3600 = 75600. Being shorter than a
    /// day, it lets a player who claimed at 20:00 claim again from 17:00 the next day.
    /// </summary>
    public const int CooldownHours = 21, Cooldown = CooldownHours * 3600;
    public const int GemOffers = 5, EnergyOffers = 5, DrawOffers = 1, OfferedGems = 1;
    public const int EnergyCost = 25, GoldCost = 5;

    /// <summary>For one exchange, by story arc.</summary>
    public static ReadOnlySpan<int> Gold => [10, 30, 60, 80];
}
