/*
 * Checks how a squire's levels, gold and saved fields behave at their limits. xUnit makes a new
 * instance for each case, so each one starts with its own headless host and player container, and
 * Dispose takes the host down. The save test goes through ToDict, JSON text and Load into a second
 * container.
 */
using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Town;

namespace Fallowmere.Game.Tests.Core;

public sealed class PlayerTests : IDisposable
{
    readonly SaveFolder game = new();
    readonly PlayerDataContainer player = new SceneObject("Player").Add<PlayerDataContainer>();

    /// <summary>
    /// Exp left over carries on, and one gain can raise several levels: 15 + 60 = 75 pays 20 for
    /// level 0 and 30 for level 1, which leaves 25 at level 2. At level 10 nothing is spent any
    /// more, and a loss can push exp below zero without taking a level.
    /// </summary>
    [Theory]
    [InlineData(0, 15, 60, 2, 25)]
    [InlineData(9, 400, 100, 10, 80)]
    [InlineData(10, 80, 50, 10, 130)]
    [InlineData(0, 0, 1670, 10, 0)]
    [InlineData(3, 5, -10, 3, -5)]
    public void Experience_raises_levels(int level, int exp, int added, int toLevel, int toExp)
    {
        var stat = new PlayerStat(level, 10, exp);
        stat.AddExp(added);
        Assert.Equal((toLevel, toExp), (stat.Level, stat.CurrentExp));
    }

    /// <summary>
    /// The sign is dropped, so -50 adds 50, and a sum beyond int.MaxValue stops there instead of
    /// wrapping round.
    /// </summary>
    [Theory]
    [InlineData(100, 50, 150)]
    [InlineData(100, -50, 150)]
    [InlineData(int.MaxValue, 1, int.MaxValue)]
    [InlineData(0, int.MinValue, int.MaxValue)]
    public void Gold_is_added(int gold, int amount, int left)
    {
        player.MCData.Gold = gold;
        player.AddGold(amount);
        Assert.Equal(left, player.Gold);
    }

    [Theory]
    [InlineData(100, 100, 0)]
    [InlineData(99, 100, 99)]
    [InlineData(10, -50, 10)]
    [InlineData(10, int.MinValue, 10)]
    public void Gold_is_taken_only_when_there_is_enough(int gold, int amount, int left)
    {
        player.MCData.Gold = gold;
        player.RemoveGold(amount);
        Assert.Equal(left, player.Gold);
    }

    [Fact]
    public void New_squire_has_a_name_and_some_gold() =>
        Assert.Equal(("Squire", 1000, 1, 1, 1), (player.SquireName, player.Gold, player.StrValue, player.IntValue, player.ChaValue));

    [Fact]
    public void Stats_are_summed_up()
    {
        // The levels add up to 11, and the whole-number average cuts 3.67 down to 3.
        player.MCData.SetMCData(new(3, 10, 17), new(4, 10, 0), new(4, 10, 0), gold: 5);
        Assert.Equal((3, 11 / 3f), (player.AvarageStat, player.AvarageStatFloat));
        Assert.Equal("0/50", player.GetStatExpProgressString(PlayerStats.STRENGTH));
        // Going from level 0 to 10 costs 1670, so 2000 is enough to reach the top from any level.
        player.TrainStat(PlayerStats.STRENGTH, 2000);
        Assert.Equal("MAX", player.GetStatExpProgressString(PlayerStats.STRENGTH));
        Assert.Equal((4, 100, 0), (player.GetCalculatedStat(CharacterStat.Charisma), player.GetCalculatedStat(CharacterStat.GoldLootRate), player.GetCalculatedStat(CharacterStat.RP)));
    }

    [Fact]
    public void Squire_is_saved()
    {
        player.SquireName = "Ann";
        player.TrainStat(PlayerStats.CHARISMA, 35);
        player.IsOversleep = true;
        player.SetPlayerLocation(SpecificLocations.TAVERN);
        string saved = Json.Write(player.ToDict());
        Assert.Equal("""{"playerName":"Ann","STRENGTH":1,"STRENGTH_EXP":0,"INTELIGENCE":1,"INTELIGENCE_EXP":0,"CHARISMA":2,"CHARISMA_EXP":5,"GOLD":1000,"overSleep":1,"SpecificLocation":10}""", saved);

        var read = new SceneObject("Other").Add<PlayerDataContainer>();
        read.Load(Json.Read(saved));
        Assert.Equal(saved, Json.Write(read.ToDict()));
    }

    public void Dispose() => game.Dispose();
}
