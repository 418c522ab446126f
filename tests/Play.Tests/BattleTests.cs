/*
 * Plays one battle through the real window: talk with the knight, campaign map, stage, three
 * choices in the fight, retreat and reward. The test knows the game only by the answers of its
 * console, so each step first waits for a state and then acts. AwaitChoice waits until the player
 * may choose, Choose acts until the choice has been taken, and ReadUntil presses through talk
 * until an answer fits.
 */
namespace Fallowmere.Play.Tests;

/// <summary>From the knight's map to the reward, in the real window and at a quick pace.</summary>
public sealed class BattleTests : PlayTest
{
    const string Battle = "CampaignController", Choice = "SELECTING_ACTION";

    /// <summary>A won wave, a full sack, and home: the whole stage would take too long here.</summary>
    [Fact]
    public void A_stage_is_chosen_fought_and_paid()
    {
        using var game = new GameWindow(screen, home, "--battle", "map", "--pace", "6");
        game.Click("Ways/Guest");
        game.WaitUntil("read TownDialogue", text => !text.StartsWith('!'));
        game.Picture("30 the knight asks");
        ReadUntil(game, "where Let’s go!");
        game.Click("Let’s go!");
        ReadUntil(game, "where Stage1");
        game.Picture("31 campaign map");
        game.Click("Stage1");
        game.Picture("32 what waits");
        game.Click("Yes");

        AwaitChoice(game);
        game.Picture("33 battle");
        Choose(game, () => game.Click("Skills/Cheer"));
        AwaitChoice(game);
        Assert.Equal("1", game.Value(Battle + ".CurrentWaveIndex"));
        Choose(game, () => game.Click("Skills/Loot"));
        AwaitChoice(game);
        Assert.NotEqual("0", game.Value(Battle + ".CurrentRecievedGold"));
        Choose(game, () => game.Press("Return"));   // what was chosen last
        AwaitChoice(game);
        game.Picture("34 second wave");

        // Read before the retreat, so that the payment shows as a change of this value.
        string gold = game.Value("PlayerDataContainer.Gold");
        game.Press("Escape");
        game.Click("Yes");
        // An empty line counts as "not yet" here, which the default check would let pass.
        ReadUntil(game, Line, text => text is not "" && !text.StartsWith('!'));
        game.Picture("35 reward");
        ReadUntil(game, "value PlayerDataContainer.Gold", now => now != gold);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Asks before it presses, so nothing is pressed if the answer already fits. It gives up after
    /// 200 presses, at least 20 seconds.
    /// </summary>
    static void ReadUntil(GameWindow game, string question, Func<string, bool>? holds = null)
    {
        for (int presses = 0; !(holds ?? (answer => !answer.StartsWith('!')))(game.Ask(question)); presses++)
        {
            Assert.True(presses < 200, $"'{question}' never comes");
            game.Press("space");
            Thread.Sleep(100);
        }
    }

    /// <summary>Hears out who speaks on the way there.</summary>
    static void AwaitChoice(GameWindow game) => game.WaitUntil($"value {Battle}.CampaignState", state =>
    {
        // Talk goes first: even in the choosing state the wait goes on while somebody speaks.
        if (game.Value("CampaignSayDialogue.IsPlaying") == "True") game.Press("space");
        else if (state == Choice) return true;
        return false;
    });

    /// <summary>
    /// Acts again at each poll for as long as the state still asks for a choice, so an input that
    /// had no effect is repeated. It ends only on a later answer that shows another state.
    /// </summary>
    static void Choose(GameWindow game, Action choose) => game.WaitUntil($"value {Battle}.CampaignState", state =>
    {
        if (state == Choice) choose();
        return state != Choice;
    });
}
