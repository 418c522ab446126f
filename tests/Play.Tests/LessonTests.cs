/*
 * Plays the tutorial from a new game to its end, once by pointer and once by keys. Follow loops
 * over the current phase: in a story scene ReadOn moves the text along, elsewhere Do makes the one
 * move that the screen calls for. Neither waits for a result; the next round looks at the game
 * afresh.
 */
namespace Fallowmere.Play.Tests;

/// <summary>A new player's first two days, from an empty folder: he does what he is shown, and reads what he is told.</summary>
public abstract class LessonTests(bool byKeys) : PlayTest
{
    const string Phase = "QLDataContainerManager.currentTutorialPhase", Light = "CircleMaskHandler.Mask";

    /// <summary>
    /// Both last for the whole test: "seen" holds the phases that have had a turn, "pictured" those
    /// that already have their picture.
    /// </summary>
    readonly HashSet<string> seen = [], pictured = [];

    [Fact]
    public void Two_days_teach_themselves()
    {
        using var game = Open("--pace", "3");
        BeginAs(game, "Ann");
        Follow(game, until: "TWENTYSECOND");
        Follow(game, until: "GIFT_RECIEVE_GIFT_VN_SCENE");
        Assert.Equal("1", game.Value("TimeDataContainer.CurrentDateTime.Day"));
        game.Picture($"{Prefix} over");
        game.Press("Escape");   // his own master again
        game.WaitUntil("where optionsText", Found);
        game.Close();
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Keeps the pictures of the two runs apart, as "40 over" and "41 over".
    /// </summary>
    string Prefix => byKeys ? "41" : "40";

    static bool Found(string answer) => !answer.StartsWith('!');

    /// <summary>Through this phase, and until no other one follows.</summary>
    void Follow(GameWindow game, string until)
    {
        for (var watch = System.Diagnostics.Stopwatch.StartNew(); ; Thread.Sleep(50))
        {
            string phase = game.Value(Phase);
            // ZERO alone does not end it: the awaited phase must have had its turn and the town
            // must be open.
            if (phase == "ZERO" && seen.Contains(until) && game.Value("SceneService.CurrentScene") == Town) return;
            Assert.True(watch.Elapsed < TimeSpan.FromMinutes(4), $"The lesson stays at {phase}");
            if (game.Value("SceneService.CurrentScene") == Story) ReadOn(game);
            else Do(game, phase);
            // Only a phase not met before restarts the watch, so the four minutes count from the
            // last progress, and going back and forth between old phases still fails.
            if (seen.Add(phase)) watch.Restart();
        }
    }

    /// <summary>
    /// The order matters: the spotlight comes before all else, then open questions, then talk, and
    /// the map and gift buttons only in their own phases. If nothing fits, nothing is pressed.
    /// </summary>
    void Do(GameWindow game, string phase)
    {
        if (game.Value(Light) == "True")
        {
            if (pictured.Add(phase)) game.Picture($"{Prefix} {phase}");
            Use(game, "Spotlight/Hole");
        }
        else if (Found(game.Ask("where Buttons/Yes"))) Use(game, "Buttons/Yes");
        else if (Found(game.Ask("where Buttons/RestSave"))) Use(game, "Buttons/RestSave");
        else if (game.Value("TownSayDialogue.m_NextMask.IsActive") == "True") game.Press("space");
        else if (Found(game.Ask("where StatsCanvasMobile/Panel/Close"))) game.Press("Escape");
        else if (phase == "EIGHTEENTH" && Found(game.Ask("where Land/FarmHouse"))) Use(game, "Land/FarmHouse");
        else if (phase == "GIFT_SELECT_GIFT_BUTTON" && Found(game.Ask("where Buttons/Action"))) Use(game, "Buttons/Action");
    }

    /// <summary>
    /// By keys the name is not used: Return goes to whatever is selected. By pointer the control is
    /// looked up again, because Click would wait a minute and fail if it had vanished since.
    /// </summary>
    void Use(GameWindow game, string control)
    {
        if (byKeys) game.Press("Return");
        else if (game.Ask("where " + control) is var place && Found(place)) game.Click(control);
    }

    /// <summary>
    /// A question comes first. Control is pressed only while the mode is NORMAL, so a changed mode
    /// is left alone, and space only once the line is written.
    /// </summary>
    static void ReadOn(GameWindow game)
    {
        if (game.Value("MenuDialog.IsAsking") == "True") Answer(game, "Down");
        else if (game.Value(Mode) == "NORMAL" && game.Value("VNManager.VN_Status") == "RUNNING") game.Press("Control_L");
        else if (game.Value(IsWritten) == "True") game.Press("space");
    }
}

/// <summary>
/// The test is inherited, and xUnit runs it for each of these two classes, not for the abstract
/// one.
/// </summary>
public sealed class PointerLessonTests() : LessonTests(byKeys: false);

public sealed class KeyLessonTests() : LessonTests(byKeys: true);
