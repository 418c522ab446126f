/*
 * Tests the rows that end a story or hand it over to another, then the skipping of films and the
 * reading of subtitles. The constructor begins a run with a new game. A story test writes its rows
 * into DynamicSceneRaw and only then opens the story scene, which starts them; it plays some
 * seconds and looks at the current scene, at SceneToLoad or at the open popup. The film test goes
 * straight to the PopupService, and the subtitle test needs no scene.
 */
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Game.Tests.Vn;

/// <summary>Films, and the ways out of a story that do not lead back to the town.</summary>
public sealed class EndingTests : IDisposable
{
    /// <summary>
    /// The scenes that the endings lead to are replaced by empty ones, since the tests ask just
    /// whether they are reached.
    /// </summary>
    readonly GameRun run = GameRun.Begun(files: [("scenes/endDemoScene.xml", GameRun.EmptyScene), ("scenes/TYLetterScene.xml", GameRun.EmptyScene), ("scenes/gameSceneV2.xml", GameRun.EmptyScene)]);

    /// <summary>
    /// xUnit makes a new object for each case, so each one starts with its own run and a new game,
    /// and Dispose ends that run.
    /// </summary>
    public EndingTests()
    {
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        QLDataContainerManager.Instance!.ManualLoad();
    }

    public void Dispose() => run.Dispose();

    /// <summary>
    /// The credits get 180 seconds because no key is pressed and they have to roll to their end.
    /// The say row after the ending would hold the story if it were still run.
    /// </summary>
    [Theory]
    [InlineData("toTitle", 2, "TYLetterScene")]
    [InlineData("loadEndDemoScene", 2, "endDemoScene")]
    [InlineData("loadCredits", 180, "gameSceneV2")]   // to the end, and into the next life
    public void A_story_can_end_elsewhere(string row, int seconds, string scene)
    {
        VNDataManager.Instance!.DynamicSceneRaw = $"createBlock\tStart\n{row}\nsay\t\t\tNobody hears this.\t\t";
        run.Open(VNDataManager.VNScene);
        run.Play(seconds);
        Assert.Equal(scene, SceneService.Instance!.CurrentScene);
    }

    [Fact]
    public void A_writer_sees_the_credits_without_a_game()
    {
        // Without a GamePlayer there is no town to return to, so Escape leads from the credits to
        // the main menu.
        GameStateManager.Needed.GamePlayer = null;
        VNDataManager.Instance!.DynamicSceneRaw = "createBlock\tStart\nloadCredits";
        run.Open(VNDataManager.VNScene);
        run.Play(3);
        Assert.NotNull(run.Loop.Scenes.Find<CreditsPoolData>());
        run.Host.Press(Key.Escape);
        run.Play(3);
        Assert.Equal(GameConstants.SCENE_MAIN_MENU, SceneService.Instance!.CurrentScene);
    }

    [Fact]
    public void An_epilogue_follows_its_card()
    {
        VNDataManager.Instance!.DynamicSceneRaw = "createBlock\tStart\ntoEpilogue\tNurse/last_hour";
        run.Open(VNDataManager.VNScene);
        // 14 seconds cover the card and the start of the story behind it. The scene stays the
        // same; what changes is SceneToLoad.
        run.Play(14);
        Assert.Equal("Nurse/last_hour", VNDataManager.Instance.SceneToLoad);
        Assert.Equal(VNDataManager.VNScene, SceneService.Instance!.CurrentScene);
        for (int i = 0; i < 2; i++)   // the box goes and comes, and nothing with it
        {
            // The menu must stay invisible and closed to input while H hides the box and brings it
            // back.
            Assert.Equal((0, false), (GameMenuUI.Instance!.Get<CanvasGroup>()!.Alpha, GameMenuUI.Instance.Get<CanvasGroup>()!.IsInteractable));
            run.Host.Press(Key.H);
            run.Play(1);
            Assert.Equal(i == 0, run.Loop.Scenes.Find<QuillaneSayDialogue>()!.isUIHidden);
        }
        // The loop looks before each press, so the state after the second one is checked here.
        Assert.Equal(0, GameMenuUI.Instance!.Get<CanvasGroup>()!.Alpha);
    }

    [Fact]
    public void What_an_epilogue_needs_is_fetched_before_its_card()
    {
        run.SignIn();   // now there are voices to be had
        VNDataManager.Instance!.DynamicSceneRaw = "createBlock\tStart\ntoEpilogue\tNurse/last_hour";
        run.Open(VNDataManager.VNScene);
        run.Play(2);
        // The question about the voices comes first, and the card has to wait for the answer.
        Assert.Null(run.Loop.Scenes.Find<EpilogueTransitionCanvasScript>());
        run.Host.Click("No");
        run.Host.Until(() => run.Loop.Scenes.Find<EpilogueTransitionCanvasScript>() is not null);
        // A "No" refuses the voices, not the epilogue, which still follows.
        run.Host.Until(() => VNDataManager.Instance.SceneToLoad == "Nurse/last_hour", 14);
    }

    [Fact]
    public void After_the_credits_the_player_can_say_whether_he_wants_the_voices_of_the_supper()
    {
        run.SignIn();
        // The names of the variables are taken from the text of the Fair event, so the test need
        // not list them and follows when that text changes.
        foreach (string word in AssetService.Needed.GetEncryptedFileData(EventScenesManager.Folder, "Fair")!.Split(',', ' '))
            if (word.StartsWith("Global_", StringComparison.Ordinal)) VNDataManager.SetGlobalVariable(word, "1");   // all five endings
        VNDataManager.Instance!.DynamicSceneRaw = "createBlock\tStart\nsay\tRozera\t\tThe end.\t\t\nloadCredits";
        run.Open(VNDataManager.VNScene);
        run.Play(1);
        VNManager.Instance!.ToggleInstaSkip();
        run.Play(3);
        run.Host.Press(Key.Escape);
        run.Host.Until(() => run.Loop.Scenes.Find<ConfirmationCanvasScript>() is not null, 5);
        // The question gets a moment to appear fully before it is clicked.
        run.Play(.4);
        run.Host.Click("No");
        // The answer decides about the voices alone; the supper comes after "No" as well.
        run.Host.Until(() => VNDataManager.Instance.SceneToLoad == GameStories.Supper, 5);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Another_story_can_go_on_in_its_place(bool skips)
    {
        VNDataManager.Instance!.DynamicSceneRaw = "createBlock\tStart\nmodifyGold\t7\nsay\t\t\tHere.\t\t\nloadScene\tNurse/last_hour\nsay\t\t\tNobody hears this.\t\t";
        run.Open(VNDataManager.VNScene);
        run.Play(1);
        if (skips) VNManager.Instance!.ToggleInstaSkip();
        else run.Host.Press(Key.Space);
        run.Play(1);
        if (!skips) run.Host.Press(Key.Space);
        run.Play(3);
        // The 7 gold of the first story must still be in the total. It is paid at the end, so a
        // total begun anew by the second story would lose it.
        Assert.Equal(("Nurse/last_hour", VN_STATUSES.RUNNING, 7), (VNDataManager.Instance.SceneToLoad, VNManager.Instance!.VN_Status, VNManager.Instance.totalGoldReceived));
        Assert.False(TransitionHandler.Instance!.IsScreenBlack());
    }

    [Theory]
    [InlineData("toEpilogue\tNurse/last_hour")]
    [InlineData("loadCredits")]
    public void Who_skips_to_the_end_sees_it_and_has_the_keys(string row)
    {
        VNDataManager.Instance!.DynamicSceneRaw = $"createBlock\tStart\nsay\t\t\tNobody hears this.\t\t\n{row}";
        run.Open(VNDataManager.VNScene);
        run.Play(1);
        VNManager.Instance!.ToggleInstaSkip();
        run.Play(2);
        // A popup is open and the screen is not black: the player sees the card or the credits
        // that he skipped to, and Escape must then reach them.
        Assert.Equal((false, true), (TransitionHandler.Instance!.IsScreenBlack(), PopupService.Instance!.CheckIfHasPopup()));
        run.Host.Press(Key.Escape);
        run.Play(3);
        Assert.False(PopupService.Instance.CheckIfHasPopup());
    }

    /// <summary>Seen again, a story leads back and not away.</summary>
    [Theory]
    [InlineData("toEpilogue\tNurse/last_hour")]
    [InlineData("loadCredits")]
    [InlineData("toTitle")]
    public void A_replayed_ending_ends_where_it_began(string row)
    {
        List<string> errors = [];
        RuntimeConsole.MessagePrinted += Listen;
        // The scene data make this a replay. The same toTitle row leads to TYLetterScene in a
        // first reading, but here the way goes back to gameSceneV2.
        VNDataManager.Instance!.SetSceneData(new("Nurse/ending", "", ["Start"], "Start"));
        VNDataManager.Instance.DynamicSceneRaw = "createBlock\tStart\n" + row;
        run.Open(VNDataManager.VNScene);
        run.Play(3);
        // The event is static, so the listener is taken off before the assertions; a failing one
        // would otherwise leave it there for later tests.
        RuntimeConsole.MessagePrinted -= Listen;
        Assert.Equal("gameSceneV2", SceneService.Instance!.CurrentScene);
        Assert.Empty(errors);

        void Listen(MessageKind kind, string text, string stack)
        {
            if (kind is MessageKind.Error or MessageKind.Exception) errors.Add(text);
        }
    }

    /// <summary>
    /// The text beside each action names the way in the test's output, where a delegate alone would
    /// say little.
    /// </summary>
    public static TheoryData<string, Action<HeadlessHost>> WaysToSkip => new()
    {
        { "click", host => host.ClickAt(new(300, 300)) },
        { "enter", host => host.Press(Key.Enter) },
        { "gamepad", host => host.Press(InputActionSet.Confirm) },
    };

    [Theory]
    [MemberData(nameof(WaysToSkip))]
    public void A_film_ends_at_the_second_press(string way, Action<HeadlessHost> press)
    {
        bool isOver = false;
        PopupService.Instance!.ShowVideoPopup("prologue", true, false, null, _ => isOver = true);
        run.Play(1);
        press(run.Host);
        // Six seconds are longer than the offer to skip lasts. The second press therefore makes a
        // new offer, and the third, half a second later, takes it and ends the film.
        run.Play(6);                        // the offer is forgotten
        press(run.Host);
        run.Play(.5);
        Assert.False(isOver, way);
        press(run.Host);
        run.Play(.5);
        Assert.Equal((true, false), (isOver, PopupService.Instance.CheckIfHasPopup()));
    }

    /// <summary>
    /// The text is untidy on purpose: a comma or a dot before the milliseconds, mixed line ends, an
    /// entry without a number, one without a time, and no empty line at the end.
    /// </summary>
    const string Subtitles = "\n1\n00:00:01,500 --> 00:00:03.000\nTwo lines\r\n as one\n\nno number\n2\nno time\n00:00:04 --> 00:00:05\nThe last, without an empty line";

    /// <summary>
    /// The start belongs to a subtitle and the end does not: 1.5 has the text, 3.0 no longer. A gap
    /// before a later subtitle gives an empty text, while null means that the last one is over.
    /// </summary>
    [Theory]
    [InlineData(1.4, "")]
    [InlineData(1.5, "Two lines as one")]
    [InlineData(3.0, "")]
    [InlineData(4.9, "The last, without an empty line")]
    [InlineData(5.0, null)]
    public void Subtitles_come_at_their_time(double second, string? text) => Assert.Equal(text, SRTParser.GetForTime(SRTParser.Parse(Subtitles), second)?.Text);
}
