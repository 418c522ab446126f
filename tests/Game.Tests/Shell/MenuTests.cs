/*
 * Plays the town without a screen, with its menu, popups, time skip and clock, by sending keys,
 * clicks and gamepad buttons and then reading scene objects and singletons. The constructor loads
 * a new game and sets day 1, 10:00, from which expected hours are counted. A test first puts in
 * place what the arrival must find, such as a location or a tutorial phase, then calls EnterTown,
 * and lets time pass with run.Play between an input and its check. xUnit builds a new instance for
 * each test, so each gets its own run, disposed afterwards.
 */
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Tutorial;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Game.Tests.Shell;

/// <summary>The real town with its clock and its menu.</summary>
public sealed class MenuTests : IDisposable
{
    /// <summary>
    /// As a field initialiser this runs before the constructor body, which already uses the
    /// singletons. The title scene is supplied empty, so tests that go there need nothing of its
    /// content.
    /// </summary>
    readonly GameRun run = GameRun.Begun(files: ("scenes/mainMenuMobileScene.xml", "<Scene />"));

    public MenuTests()
    {
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        Game.ManualLoad();
        // Later expectations count from this time: the time skip goes from 10:00 to 19:00, and a
        // refused skip must still read (1, 10).
        Clock.SetDateTime(new(0, 1, 10, 0));
    }

    public void Dispose() => run.Dispose();

    static QLDataContainerManager Game => QLDataContainerManager.Instance!;
    static TimeDataContainer Clock => TimeDataContainer.Instance!;
    static (int Day, int Hour) Now => (Clock.CurrentDateTime.Day, Clock.CurrentDateTime.Hour);
    static bool IsMenuOpen => GameMenuUI.Instance!.cells!.isOpen;
    /// <summary>
    /// Null when the source or its clip is missing, so a comparison with a track name fails instead
    /// of throwing.
    /// </summary>
    static string? Music => SoundService.Instance!.BGMSource?.Clip?.Name;

    HeadlessHost Hands => run.Host;

    /// <summary>
    /// Opens the town and lets one second pass before any input. What the scene has to find on
    /// arrival must be set before this call, as the tutorial, location and popup tests do.
    /// </summary>
    void EnterTown()
    {
        run.Open("gameSceneV2");
        TransitionHandler.Instance!.SetSceneToWhite();
        run.Play(1);
    }

    string Text(string path) => run.Find(path).Need<Label>().Text;

    // ---- The column ----

    public static TheoryData<string, Action<HeadlessHost>, Action<HeadlessHost>> WaysToTheTitle => new()
    {
        { "pointer", hands => hands.Click("Menu/Open"), hands => { hands.Click("toTitleText"); hands.Frames(30); hands.Click("Yes"); } },
        { "keys", hands => hands.Press(Key.Escape), hands => Choose(hands, () => hands.Press(Key.Up), () => hands.Press(Key.Enter), () => hands.Press(Key.Down)) },
        { "gamepad", hands => hands.Press(PadButton.Start), hands => Choose(hands, () => hands.Press(PadButton.Up), () => hands.Press(InputActionSet.Confirm), () => hands.Press(PadButton.Down)) },
    };

    /// <summary>The last cell but one, then the first answer.</summary>
    static void Choose(HeadlessHost hands, Action up, Action confirm, Action down)
    {
        // The first step up lands on the last cell and the second on the one before it, so the
        // path depends on the order of cells at the end of the column.
        up();
        up();
        confirm();
        // The question needs some frames to appear. Only then does a step down select its first
        // answer, which the confirm takes.
        hands.Frames(30);
        down();
        confirm();
    }

    [Theory]
    [MemberData(nameof(WaysToTheTitle))]
    public void The_title_is_reached_from_the_town(string way, Action<HeadlessHost> open, Action<HeadlessHost> choose)
    {
        EnterTown();
        open(Hands);
        Assert.True(IsMenuOpen, way);
        // The menu counts as open directly after the input, but the column gets 1.1 seconds before
        // a cell is used.
        run.Play(1.1);
        choose(Hands);
        run.Play(1);
        Assert.Equal("mainMenuMobileScene", SceneService.Instance!.CurrentScene);
    }

    [Fact]
    public void The_game_is_left_after_a_question()
    {
        EnterTown();
        Hands.Press(Key.Escape);
        run.Play(1.1);
        Hands.Click("exitText");
        // Choosing the cell closes the menu at once, before the question has been answered.
        Assert.False(IsMenuOpen);
        run.Play(.5);
        Hands.Click("Yes");
        Assert.False(Hands.HasQuit);   // first the screen fades
        run.Play(1);
        Assert.True(Hands.HasQuit);
    }

    [Fact]
    public void A_click_beside_the_column_closes_it_and_the_town_has_the_keys_again()
    {
        EnterTown();
        Hands.Click("Menu/Open");
        run.Play(1.1);
        Hands.ClickAt(new(300, 500));
        run.Play(1.1);
        Assert.False(IsMenuOpen);
        // With the column closed, an arrow must select something under the map. If nothing is
        // selected the value is null, and Assert.True fails on null too.
        Hands.Press(Key.Right);
        Assert.True(EventSystem.Current.Selected?.IsBelow(run.Find("Map")));
    }

    [Fact]
    public void The_menu_buttons_of_a_gamepad_open_and_close_it_but_the_wheel_does_not()
    {
        EnterTown();
        // The order matters: Start opens the menu that Back then closes, which leaves it closed
        // for the wheel to be tried on the open button.
        foreach (var (button, opens) in new[] { (PadButton.Start, true), (PadButton.Back, false) })
        {
            Hands.Press(button);
            Assert.Equal(opens, IsMenuOpen);
            run.Play(1.1);
        }
        Hands.Scroll("Menu/Open", 1);
        Assert.False(IsMenuOpen);
    }

    [Fact]
    public void A_story_has_cells_of_its_own_and_no_time_to_skip()
    {
        // The story is a script of tab-separated lines, set before its scene is opened. Its one
        // long line keeps the story from ending while the menu is used.
        VNDataManager.Instance!.DynamicSceneRaw = "createBlock\tStart\nsay\t\t\tA long line, to be read in peace.\t\t\nendScene";
        run.Open(VNDataManager.VNScene);
        TransitionHandler.Instance!.SetSceneToWhite();
        run.Play(.5);
        Assert.False(run.Find("Menu/SkipTime").ActiveInHierarchy);
        Hands.Press(Key.Escape);
        run.Play(1.1);
        Hands.Click("Cells/autoText");
        Assert.True(VNManager.Instance!.IsAutoMode);
        Hands.Click("Menu/Open");
        Assert.False(VNManager.Instance.IsAutoMode);   // the story waits behind the menu
    }

    [Fact]
    public void Waiting_presents_show_on_the_button_and_on_their_cell()
    {
        // The contents are URL-encoded JSON: %22 is a quotation mark, so the present holds
        // {"gold":1}.
        SquirePresentService.Instance!.ParseFromResponse(new(Json.Read("""
            { "local_presents": [ { "id": 9, "present_contents": "{%22gold%22:1}", "created_at": "2026-01-01", "expiry_time": 0 } ] }
            """)));
        EnterTown();
        bool Shown(string path) => run.Find(path).ActiveSelf;
        const string OnButton = "Menu/Open/Notice", OnCell = "Menu/Choices/Column/Cells/mailText/Notice";
        Hands.Click("Menu/Open");
        run.Play(.1);
        Assert.Equal((true, true), (Shown(OnButton), Shown(OnCell)));
        // Both flags are set on every letter, so the test shows that the two together clear the
        // notices, not which of them does.
        foreach (var letter in SquirePresentService.Instance.GetAllPresentsList()) letter.Read = letter.Recieved = true;
        run.Play(.1);
        Assert.Equal((false, false), (Shown(OnButton), Shown(OnCell)));
    }

    [Fact]
    public void A_popup_that_comes_with_the_town_keeps_the_keys()
    {
        bool isClosed = false;
        // The popup is registered before the town is entered, so it is already up when Escape
        // arrives. The key must run its callback and must not reach the menu as well.
        SceneService.Instance!.AddReturnAction("gameSceneV2", () => PopupService.Instance!.ShowConfirmationPopup(() => isClosed = true, "Welcome"));
        EnterTown();
        Hands.Press(Key.Escape);
        Assert.Equal((true, false), (isClosed, IsMenuOpen));
    }

    [Fact]
    public void Actions_stand_beside_their_thing_and_close_when_one_is_chosen()
    {
        EnterTown();
        string done = "";
        // Each action appends to the same string, so "milk" alone at the end proves that the first
        // ran exactly once and the disabled second not at all.
        PopupService.Instance!.ShowInteractionMenuPopup([new("Milk", true, () => done += "milk"), new("Ride", false, () => done += "ride")], run.Find("Menu/Open"));
        run.Play(.5);
        var panel = run.Find("InteractionMenuCanvas/Panel");
        Assert.InRange(panel.Rect!.Max.X + panel.LocalPosition.X, 950, 960.1f);   // it would reach beyond the screen
        Hands.Press(Key.Down);
        Hands.Press(Key.Down);   // the second cannot be used
        Hands.Press(Key.Enter);
        run.Play(.5);
        Assert.Equal(("milk", false), (done, PopupService.Instance.CheckIfHasPopup()));
    }

    // ---- Passing time ----

    [Fact]
    public void Hours_pass_with_light_music_and_clock_and_are_saved()
    {
        EnterTown();
        Assert.Equal("BGMWorldMap", Music);
        Hands.Press(Key.LeftControl);
        run.Play(.5);
        // From 10:00 twenty steps would lead to 30:00, but the choice stops at 24:00. Five steps
        // back give 19:00, whatever hour the panel began with.
        for (int i = 0; i < 20; i++) Hands.Press(Key.Right);   // no further than midnight
        for (int i = 0; i < 5; i++) Hands.Press(Key.Left);
        Assert.Equal("07:00 PM", Text("SkipTimeCanvas/Panel/Result/Time"));
        Hands.Press(Key.Enter);
        Hands.Press(Key.Enter);
        run.Play(5);
        Assert.Equal((1, 19), Now);
        Assert.Equal(("07:00", "PM"), (Text("Clock/Face/Time"), Text("Clock/Face/Half")));
        Assert.Equal("AmbienceForestNight", Music);
        Assert.Equal("TownEvening", TownBGManager.Instance!.bgImage!.Sprite!.Name);
        Assert.False(PopupService.Instance!.CheckIfHasPopup());

        // Moves the clock away from 19:00 first, so that reading 19 after the load can only come
        // from the autosave.
        Clock.SetDateTime(12, 0);
        GameLoader.Instance.LoadGame(GameConstants.GAME_AUTOSAVE_SAVE_SLOT);
        Game.ManualLoad();
        Assert.Equal((1, 19), Now);
    }

    /// <summary>
    /// The same key is pressed twice. Soon after arriving from a story it must do nothing, even
    /// after three seconds; pressed again then, it must open the popup, which proves that the key
    /// itself works.
    /// </summary>
    [Fact]
    public void A_key_that_skipped_a_story_lets_no_time_pass_after_it()
    {
        run.Open("vnScene");
        EnterTown();
        Hands.Press(Key.LeftControl);
        run.Play(3);
        Assert.False(PopupService.Instance!.CheckIfHasPopup());
        Hands.Press(Key.LeftControl);
        run.Play(.5);
        Assert.True(PopupService.Instance.CheckIfHasPopup());
    }

    [Fact]
    public void After_midnight_the_squire_says_what_he_should_do_and_stays()
    {
        EnterTown();
        var place = PlayerDataContainer.Instance!.LastPlayerSpecificLocation;
        // Midnight is given as hour 24, not as hour 0 of a following day.
        Clock.SetDateTime(24, 0);
        run.Play(3);
        Hands.Click("SkipTime/Button");
        run.Play(2);
        Assert.True(TownController.Instance!.townSayDialogue!.Object.ActiveSelf);
        Hands.Press(Key.Space);
        run.Play(1);
        Assert.Equal((false, false), (TownController.Instance.townSayDialogue.Object.ActiveSelf, PopupService.Instance!.CheckIfHasPopup()));
        // The place is compared with the one noted before midnight: the speech must neither open a
        // place nor move the player.
        Assert.Equal((null, place), (NewTownPlacesController.Instance!.OpenPlace, PlayerDataContainer.Instance.LastPlayerSpecificLocation));
    }

    [Theory]
    [InlineData(TUTORIAL_PHASES.ZERO, true, true)]
    [InlineData(TUTORIAL_PHASES.FIFTH, false, false)]
    [InlineData(TUTORIAL_PHASES.SKIP_SKIP_TIME, true, false)]
    [InlineData(TUTORIAL_PHASES.SKIP_OUT_OF_TAVERN, false, true)]
    [InlineData(TUTORIAL_PHASES.NG_PLUS_TUTORIAL, true, true)]
    public void A_tutorial_shows_the_button_when_it_teaches_it(TUTORIAL_PHASES phase, bool onArrival, bool onMap)
    {
        // Set before the town is entered, because the first check is about what the arrival makes
        // of the phase. The second calls the map's own method directly, without going to the map.
        Game.currentTutorialPhase = phase;
        EnterTown();
        Assert.Equal(onArrival, run.Find("Menu/SkipTime").ActiveSelf);
        Game.currentTutorialPhase = phase;   // in the wrong place it goes on by itself
        MobileGameMenuUI.Instance!.SetSkipTimeMenuOnMap();
        Assert.Equal(onMap, run.Find("Menu/SkipTime").ActiveSelf);
    }

    [Theory]
    [InlineData(Key.Escape)]
    [InlineData(Key.Space)]
    public void In_a_place_the_button_tells_to_go_out_first(Key closes)
    {
        // A saved location makes the town open inside a place. There the button brings up a
        // refusal instead of the hours, and either key must close it with the time unchanged.
        PlayerDataContainer.Instance!.SetPlayerLocation(SpecificLocations.CASTLE_GATE);
        EnterTown();
        Hands.Click("SkipTime/Button");
        run.Play(.5);
        Assert.Equal(LocalizationService.GetLocalizedText("skipTimeDenyText"), Text("ConfirmationCanvas/Panel/Question"));
        Hands.Press(closes);
        run.Play(.5);
        Assert.Equal((false, (1, 10)), (PopupService.Instance!.CheckIfHasPopup(), Now));
    }

    // ---- The clock ----

    [Theory]
    [InlineData(23, 30, true, "12:00")]
    [InlineData(23, 30, false, "01:10")]
    [InlineData(24, 0, true, "12:00")]
    [InlineData(24, 40, true, "02:20")]   // midnight was over when he set out: no clock runs backwards
    [InlineData(24, 1, true, "01:41")]
    public void The_clock_stops_at_midnight_for_who_oversleeps(int hour, int minute, bool oversleeps, string time)
    {
        EnterTown();
        Clock.SetDateTime(hour, minute);
        // Lets the face catch up with the new time, so that the next change starts from it.
        run.Play(3);
        PlayerDataContainer.Instance!.IsOversleep = oversleeps;
        // 23:30 plus 100 minutes is 25:10, shown as 01:10, or held at 12:00 for who oversleeps. A
        // start at exactly 24:00 is still held, while one at 24:01 runs on to 25:41, shown as
        // 01:41.
        Clock.AddTime(100);
        run.Play(3);
        Assert.Equal((time, "AM"), (Text("Clock/Face/Time"), Text("Clock/Face/Half")));
    }

    [Fact]
    public void Of_two_quick_changes_the_clock_ends_on_the_later()
    {
        EnterTown();
        Clock.AddTime(300, 5);
        run.Play(.1);
        Clock.AddTime(60, 1);
        run.Play(6);
        // 10:00 plus 300 and 60 minutes is 16:00. A face left at 03:00 would mean that the first
        // change had written over the second.
        Assert.Equal("04:00", Text("Clock/Face/Time"));
    }

    // ---- Coming back ----

    [Fact]
    public void Who_has_reached_the_town_on_the_first_day_goes_on_there()
    {
        Clock.SetDateTime(new(0, 0, 8, 0));
        PlayerDataContainer.Instance!.SetPlayerLocation(SpecificLocations.FARM_HOUSE_ROOM);   // as a new game does
        EnterTown();
        // Going through the door leads from the bedroom to the living room. The test never saves
        // by itself, so finding the living room after the load shows that the move was autosaved.
        Hands.Click("Doors/Back");
        run.Play(1);
        run.Open("mainMenuMobileScene");
        GameLoader.Instance.LoadGame(GameConstants.GAME_AUTOSAVE_SAVE_SLOT);
        Game.ManualLoad();
        // Has to follow the two loading steps, since it goes on from the state they restored. The
        // title scene is current until then.
        Game.SetUpGame();
        run.Play(6);
        Assert.Equal("gameSceneV2", SceneService.Instance!.CurrentScene);
        Assert.Equal(SpecificLocations.FARM_HOUSE_LIVINGROOM, PlayerDataContainer.Instance.LastPlayerSpecificLocation);
        Assert.False(TransitionHandler.Instance!.IsScreenBlack());
    }
}
