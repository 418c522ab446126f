/*
 * Checks that GameConstants.UpdateValuesFromServer fills static values one after another, which is
 * why a test that changes them has to put them back, and that ArcToGoldCoin chooses the gold by
 * the arc.
 */
using Fallowmere.Core;

namespace Fallowmere.Game.Tests.Core;

public class GameConstantsTests
{
    /// <summary>
    /// The three cooldowns come as int, text and long, so the update in the finally block also
    /// shows that all of these types are accepted.
    /// </summary>
    static readonly Dictionary<string, object?> Values = new()
    {
        ["DAILY_LOGIN_COOLDOWN"] = 21, ["MILK_COOLDOWN"] = "21", ["GACHA_COOLDOWN"] = 21L, ["GEM_AD_LIMIT"] = 5, ["ENERGY_AD_LIMIT"] = 5,
        ["ENERGY_RECOVER_COST"] = 25, ["GEM_TO_GOLD_COST"] = 5, ["GACHA_ROLL_COST_1"] = 20, ["GACHA_ROLL_COST_2"] = 60,
        ["GACHA_ROLL_COST_3"] = 120, ["GACHA_ROLL_COST_4"] = 160, ["GEM_TO_GOLD_REWARD_1"] = 10, ["GEM_TO_GOLD_REWARD_2"] = 30,
        ["GEM_TO_GOLD_REWARD_3"] = 60, ["GEM_TO_GOLD_REWARD_4"] = 80, ["GEM_AD_GEMS"] = 1,
    };

    [Fact]
    public void Server_sets_the_economy_up_to_a_missing_value()
    {
        // With GEM_TO_GOLD_COST missing, the update throws only after ENERGY_RECOVER_COST has made
        // GEM_TO_ENERGY_COST 30; the gold cost stays 5.
        var others = Values.ToDictionary(value => value.Key, _ => (object?)"30");
        others.Remove("GEM_TO_GOLD_COST");
        try
        {
            Assert.Throws<KeyNotFoundException>(() => GameConstants.UpdateValuesFromServer(others));
            Assert.Equal((30, 5), (GameConstants.GEM_TO_ENERGY_COST, GameConstants.GEM_TO_GOLD_COST));
        }
        finally
        {
            GameConstants.UpdateValuesFromServer(Values);
        }
        Assert.Equal((25, 5, 1), (GameConstants.GEM_TO_ENERGY_COST, GameConstants.GEM_TO_GOLD_COST, GameConstants.GEM_AD_GEMS));
    }

    [Theory]
    [InlineData(0, 10)]
    [InlineData(2, 30)]
    [InlineData(7, 80)]
    public void Gold_of_a_gem_grows_with_the_story(int arc, int gold) => Assert.Equal(gold, GameConstants.ArcToGoldCoin(arc));
}
