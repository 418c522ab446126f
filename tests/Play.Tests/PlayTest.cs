namespace Fallowmere.Play.Tests;

/// <summary>Plays on a screen of its own, from a player's folder that is new. Classes play at the same time.</summary>
public abstract class PlayTest : IDisposable
{
    protected const string Story = "vnScene", Town = "gameSceneV2", Title = "mainMenuMobileScene";
    protected const string Line = "read Dialogue/Page/Box/Text", IsWritten = "QuillaneSayDialogue.writer.IsWaitingForInput", Mode = "VNManager.CurrentDisplayMode",
        Gold = "PlayerDataContainer.Gold", Gems = "QLDataContainerManager.Gems";

    /// <summary>What a player would miss.</summary>
    protected static readonly string[] Kept =
    [
        "PlayerDataContainer.SquireName", "PlayerDataContainer.Gold", "PlayerDataContainer.LastPlayerSpecificLocation",
        "TimeDataContainer.CurrentDateTime.Day", "TimeDataContainer.CurrentDateTime.Hour", "InventoryDataContainer.m_Items.Count", "VNDataManager.GetData.goose_fed",
        "VNDataManager.GetData.kept_the_secret", "GameStateManager.GameData.GetSaveData.1001.day", "GameStateManager.GameData.GetSaveData.1001.gold",
    ];

    protected readonly VirtualScreen screen = new(1280, 720);
    protected readonly string home = Directory.CreateTempSubdirectory("fallowmere-play-").FullName;

    protected PlayTest() => HearNews(1000);

    /// <summary>Up to this one he has heard them all. They would be told at the title. The opening film he knows.</summary>
    protected void HearNews(int latest) =>
        File.WriteAllText(Path.Combine(home, "preferences.json"), $$$"""{"Ints":{"NEWS_LATEST_POPED_ID":{{{latest}}},"v11OpeningVideoPlayed":1},"Floats":{},"Texts":{}}""");

    public void Dispose()
    {
        screen.Dispose();
        Directory.Delete(home, recursive: true);
    }

    // ---- Parts of the road that every player goes ----

    /// <summary>One who has had his first evening in an earlier game, and is asked whether he wants it again.</summary>
    protected void HavePlayedBefore()
    {
        using var game = new GameWindow(screen, home, "--story", "Prologue11/after_training");
        game.WaitFor(IsWritten, "True");
        game.Close();
    }

    protected GameWindow Open(params string[] options)
    {
        bool isFirst = !Directory.Exists(Path.Combine(home, "State"));
        var game = new GameWindow(screen, home, options);
        if (isFirst)
        {
            game.WaitUntil("where Ways/Guest", place => !place.StartsWith('!'));
            game.Picture("00 welcome");
            game.Click("Ways/Guest");
        }
        game.WaitFor("SceneService.CurrentScene", Title);
        game.WaitUntil("where Options", place => !place.StartsWith('!'));
        return game;
    }

    protected static string[] Note(GameWindow game) => [.. Kept.Select(game.Value)];

    protected static void BeginAs(GameWindow game, string name)
    {
        game.Click("Start");
        game.Click("Panel/Name");
        game.Type(name);
        game.Press("Return");
        game.Picture("02 name");
        game.Click("Yes");
        AwaitFirstLine(game);
    }

    protected static void AwaitFirstLine(GameWindow game)
    {
        game.WaitFor("SceneService.CurrentScene", Story);
        game.WaitFor(IsWritten, "True");
    }

    /// <summary>To its questions, and to the town. For who has played before, and is asked one more.</summary>
    protected static void SkipPrologue(GameWindow game)
    {
        game.Press("Control_L");
        game.WaitFor("MenuDialog.IsAsking", "True");
        game.Picture("06 choice");
        game.Click("Offer her your breakfast.");
        game.WaitFor("MenuDialog.IsAsking", "False");
        game.Press("Control_L");
        game.WaitFor("MenuDialog.IsAsking", "True");
        game.Picture("07 second choice");
        game.Click("No.");
        game.WaitFor("MenuDialog.IsAsking", "False");
        game.Press("Control_L");
        game.WaitFor("MenuDialog.IsAsking", "True");
        game.Click("I know my way.");

        game.WaitFor("VNManager.VN_Status", "ENDIING");
        for (int notice = 0; game.Value("SceneService.CurrentScene") == Story; Thread.Sleep(15))
        {
            if (game.Value(IsWritten) != "True") continue;
            game.Picture($"08 notice {++notice}");
            string read = game.Ask(Line);
            game.Press("space");
            game.WaitUntil(Line, text => text != read);   // the next one may be all there within the same frame
        }
    }

    /// <summary>
    /// A step towards the last answer of a choice with "Up", towards the first with "Down". The choice has the keys a frame after it has
    /// appeared: an arrow that comes too early chooses nothing, and is pressed again at the next step.
    /// </summary>
    protected static void Answer(GameWindow game, string arrow) =>
        game.Press(game.Ask("chosen").EndsWith("/Option", StringComparison.Ordinal) ? "Return" : arrow);

    protected static void GoToTitle(GameWindow game)
    {
        game.Click("Menu");
        game.Click("toTitleText");
        game.Click("Yes");
        game.WaitFor("SceneService.CurrentScene", Title);
    }

    protected static void GoOn(GameWindow game)
    {
        game.Click("Continue");
        game.WaitFor("SceneService.CurrentScene", Town);
        game.WaitUntil("where Doors/Back", place => !place.StartsWith('!'));
    }
}
