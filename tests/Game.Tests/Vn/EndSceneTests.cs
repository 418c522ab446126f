/*
 * Tests what happens when a story reaches endScene: what was gained or lost is told line by line,
 * paid into the player's data, and the way leads on to gameSceneV2. A test hands rows to a
 * ReadingStage, often with a callback that prepares the player or the result of a battle. Read
 * then goes through the lines like a player and returns them, and the test compares them with the
 * texts and the data expected.
 */
using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Town;
using Fallowmere.Vn;

namespace Fallowmere.Game.Tests.Vn;

public sealed class EndSceneTests
{
    /// <summary>All that the player reads until the story is over.</summary>
    static List<string> Read(ReadingStage stage)
    {
        var read = new List<string>();
        // The limit of 200 rounds turns a story that never ends into a failed comparison instead
        // of a test that hangs.
        for (int i = 0; i < 200 && stage.Host.Loop.Scenes.Active.Name == VNDataManager.VNScene; i++)
        {
            // While the text is still being written a press would not count as reading it, so a
            // round is spent on waiting.
            if (!stage.Writer.IsWaitingForInput)
            {
                stage.Seconds(.1);
                continue;
            }
            // Line breaks become spaces, so that the expected texts can be written in one piece.
            read.Add(stage.Line.Replace('\n', ' '));
            stage.Host.Press(Key.Space);
        }
        return read;
    }

    [Fact]
    public void A_scene_that_brings_nothing_just_ends()
    {
        using var stage = new ReadingStage("say\t\t\tGood night.\t\t", "endScene");
        Assert.Equal(["Good night."], Read(stage));
        Assert.Equal("gameSceneV2", stage.Host.Loop.Scenes.Active.Name);
    }

    [Fact]
    public void Gains_are_told_and_paid()
    {
        // The gold at the start is noted in the callback, so the test does not depend on what a
        // new player owns.
        int gold = 0;
        using var stage = new ReadingStage(() => gold = PlayerDataContainer.Instance!.Gold,
            "modifyRelationship\tRozy\t3", "modifyRelationship\tVel\t1", "modifyRelationship\tRozy\t2", "giveItem\t110", "modifyGold\t40", "unlockBirthday\tGiselle", "endScene");
        // The two rows for Rozy are added up, 3 + 2 = 5, and told in one line.
        Assert.Equal(
        [
            "You received: Barley Roll.", "You received 40 gold.", "Your friendship with Vel grew by 1.", "Your friendship with Rozy grew by 5.",
            "You noted Giselle’s birthday in your calendar.",
        ], Read(stage));
        Assert.Equal(gold + 40, PlayerDataContainer.Instance!.Gold);
    }

    /// <summary>As for a sign-out that comes to nothing.</summary>
    [Fact]
    public void Gains_outlast_a_moment_of_darkness_and_count_once()
    {
        using var stage = new ReadingStage("setVariable\trozy_arc1\t\t1", "modifyRelationship\tRozy\t3", "endScene");
        // The screen goes dark and comes back during each of the two lines. The same line must
        // still stand there afterwards, neither skipped nor told anew.
        foreach (string told in (string[])["Your friendship with Rozy grew by 3.", "Rozy feels closer to you than before."])
        {
            stage.Seconds(3);
            TransitionHandler.Instance!.FadeOutScene(fadeIn: true);
            stage.Seconds(3);
            Assert.Equal(told, stage.Line);
            stage.Host.Press(Key.Space);
        }
        Read(stage);
        // Her heart stands at 0, one step above the -1 of a girl without a reached arc, so the arc
        // was counted once.
        Assert.Equal(("gameSceneV2", 0), (stage.Host.Loop.Scenes.Active.Name, GirlsDataContainer.Needed.GetGirl(Girls.FARMER)!.girlData.GetHighestAnimatedArc()));
    }

    [Fact]
    public void An_evening_with_everybody_is_told_once()
    {
        // Five girls with the same gain are told in one line instead of five.
        using var stage = new ReadingStage([.. new[] { "Rozera", "Beatrice", "Giselle", "Vel", "Ruzaru" }.Select(girl => $"modifyRelationship\t{girl}\t5"), "endScene"]);
        Assert.Equal(["Your friendship with everybody grew by 5."], Read(stage));
    }

    /// <summary>The last arc only after some scenes of hers, and one at a time.</summary>
    [Theory]
    [InlineData("rozy_arc1", 0, true)]
    [InlineData("rozy_arc1 rozy_arc2", 0, true)]
    [InlineData("rozy_arc4", -1, false)]
    [InlineData("", -1, false)]
    public void A_new_arc_moves_her_heart(string reached, int heart, bool isTold)
    {
        // Empty entries are removed because splitting "" would otherwise give one nameless arc to
        // set. With arc 1 and arc 2 both reached the heart still moves one step, to 0; arc 4 alone
        // leaves it at -1.
        using var stage = new ReadingStage([.. reached.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(arc => $"setVariable\t{arc}\t\t1"), "modifyRelationship\tRozy\t3", "endScene"]);
        Assert.Equal(isTold, Read(stage).Exists(line => line.EndsWith("closer to you than before.")));
        Assert.Equal(heart, GirlsDataContainer.Needed.GetGirl(Girls.FARMER)!.girlData.GetHighestAnimatedArc());
    }

    [Fact]
    public void Losses_are_told_as_such_and_never_exceed_what_there_is()
    {
        // The player is brought down to 30 gold first. Of the 50 demanded 30 are paid and told,
        // and the purse ends at 0, not at -20.
        using var stage = new ReadingStage(() => PlayerDataContainer.Instance!.RemoveGold(PlayerDataContainer.Instance.Gold - 30),
            "modifyRelationship\tVel\t-4", "modifyGold\t-50", "endScene");
        Assert.Equal(["You paid 30 gold.", "Your friendship with Vel suffered by 4."], Read(stage));
        Assert.Equal(0, PlayerDataContainer.Instance!.Gold);
    }

    /// <summary>
    /// The five shares add up to the whole: of 1000 + 200 gold, 3 + 116 + 360 + 120 + 601 = 1200.
    /// The king gets what rounding leaves over, hence 601 rather than 600.
    /// </summary>
    [Theory]
    [InlineData(1000, 200, 3, 116, 360, 120, 601)]
    [InlineData(400, 0, 1, 39, 120, 40, 200)]
    [InlineData(0, 0, 0, 0, 0, 0, 0)]
    public void The_gold_of_a_battle_is_shared(int paid, int looted, int squire, int knight, int tax, int welfare, int king)
    {
        var result = new CampaignResult { fixedGold = paid, goldLooted = looted };
        Assert.Equal((squire, knight, tax, welfare, king), (result.SquireShare, result.KnightShare, result.TaxShare, result.WelfareShare, result.KingShare));
    }

    [Fact]
    public void After_a_won_battle_the_payout_is_told_from_the_top()
    {
        using var stage = new ReadingStage(() => CampaignDataContainer.Instance!.campaignResult =
            new() { stageID = 4, isVictory = true, fixedGold = 1000, goldLooted = 200, items = { new(110, 2) } }, "modifyGold\t10", "endScene");
        var read = Read(stage);
        Assert.Equal("You received: Barley Roll x 2.", read[0]);
        Assert.Equal("Stage 4 is cleared!", read[1]);
        Assert.Contains("1000", read[2]);
        Assert.StartsWith("The king’s dues (50% and the crumbs): 601 gold", read[3]);
        Assert.Equal("Dizi’s share (9.75%): 116 gold Your share (0.25%): 3 gold The same again out of Dizi’s hat: 3 gold", read[4]);
        // The 10 from the story, the squire's share of 3 and the 3 from the hat are told as one
        // sum.
        Assert.Equal("You received 16 gold.", read[5]);
        // The result is cleared once it is paid, so the next story does not pay it again.
        Assert.Null(CampaignDataContainer.Instance!.campaignResult);
    }

    [Fact]
    public void Shares_are_written_as_the_language_does()
    {
        using var stage = new ReadingStage(() =>
        {
            // The language is chosen in the callback, before the lines are made; German writes the
            // share with a comma.
            SqlText.Choose("DE");
            CampaignDataContainer.Instance!.campaignResult = new() { stageID = 4, isVictory = true, fixedGold = 1000 };
        }, "endScene");
        Assert.Contains(Read(stage), line => line.StartsWith("Dizis Anteil (9,75%)"));
    }

    [Fact]
    public void The_battle_that_teaches_has_no_number()
    {
        using var stage = new ReadingStage(() => CampaignDataContainer.Instance!.campaignResult = new() { stageID = 0, waveCleared = 4, fixedGold = 1000, goldLooted = 750 }, "endScene");
        // Stage 0 is told with its sum, 1000 + 750 = 1750, and this comes as the first line, with
        // no word of a cleared stage before it.
        Assert.Contains("1000 Gold from the battle: 750 (the other half rolled away) Together: 1750", Read(stage)[0]);
    }

    [Fact]
    public void A_new_limit_break_is_told_once()
    {
        using var stage = new ReadingStage(() => PlayerDataContainer.Instance!.GetStat(PlayerStats.STRENGTH).Level = 7, "endScene");
        Assert.StartsWith("Your strength has reached level 7.", Assert.Single(Read(stage)));
        // Even a new VNManager finds nothing more to tell, so the note that level 7 was announced
        // is kept outside of it.
        Assert.Empty(new EndSceneNotices(new VNManager()).PayOut());
    }

    [Fact]
    public void A_failure_while_the_gains_are_told_still_leads_out_of_the_scene()
    {
        // The null item makes the payout fail in the middle. The player must get back to the town
        // all the same and not be left in the story.
        using var stage = new ReadingStage(() => CampaignDataContainer.Instance!.campaignResult = new() { items = { null! } }, "endScene");
        Read(stage);
        Assert.Equal("gameSceneV2", stage.Host.Loop.Scenes.Active.Name);
    }

    [Fact]
    public void Skipping_to_the_end_still_tells_what_was_gained()
    {
        using var stage = new ReadingStage("say\t\t\tWait.\t\t", "modifyGold\t40", "endScene");
        // The skip passes over "Wait." but has to stop for the gains, which the player could not
        // learn of otherwise.
        VNManager.Instance!.ToggleInstaSkip();
        Assert.Contains("You received 40 gold.", Read(stage));
    }
}
