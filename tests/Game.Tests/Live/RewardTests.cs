/*
 * Checks how JSON entries become RewardObject values: a known word picks the type, a number makes
 * an item of that class, and an entry that names neither drops out of the list.
 */
using Fallowmere.Core;
using Fallowmere.Live;

namespace Fallowmere.Game.Tests.Live;

public sealed class RewardTests
{
    /// <summary>
    /// A weekly class other than -1 replaces that of an item, so 12 with 30 gives item 30, while
    /// gems keep -1. Quantity falls back to 1 and arc to 0.
    /// </summary>
    [Theory]
    [InlineData("""{ "id": "Gold", "quantity": 250 }""", -1, REWARD_TYPES.GOLD, -1, 250, 0)]
    [InlineData("""{ "id": 12, "arc": 2 }""", -1, REWARD_TYPES.ITEM, 12, 1, 2)]
    [InlineData("""{ "id": "12", "arc": "2" }""", 30, REWARD_TYPES.ITEM, 30, 1, 2)]   // all items of a week are of one class
    [InlineData("""{ "id": "gems" }""", 30, REWARD_TYPES.GEM, -1, 1, 0)]
    public void Tables_name_rewards_by_a_word_or_the_class_of_an_item(string entry, int weekly, REWARD_TYPES type, int item, int quantity, int arc) =>
        Assert.Equal(new RewardObject(type, item, quantity, arc), RewardObject.FromDict(Json.Read(entry), weekly));

    [Fact]
    public void What_names_no_reward_is_left_out() =>
        Assert.Equal(["ENERGY"], RewardObject.ParseRewardsObject([Json.Read("""{ "quantity": 3 }"""), Json.Read("""{ "id": "luck" }"""), Json.Read("""{ "id": "energy" }""")])
            .Select(reward => $"{reward.RewardType}"));
}
