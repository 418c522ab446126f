/*
 * Plays through the title menu from the start of the program: its buttons, starting and continuing
 * a game, damaged saves and the options. The constructor opens the title, and the helpers Click
 * and Press each play half a second, so that popups have opened or closed before the next step.
 * Tests that need a save first start a game through BeginGame and then load the title again. The
 * options tests rely on the order of the pages, which go round: language, sound, display, account.
 */
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Game.Tests.Shell;

/// <summary>From the start of the program on, with the hands of a player.</summary>
public sealed class TitleTests : IDisposable
{
    readonly GameRun run = new();

    public TitleTests() => Arrive();

    static PopupService Popups => PopupService.Instance!;
    static string Scene => SceneService.Instance!.CurrentScene;
    /// <summary>
    /// Looked up at each use, because the title is built anew when its scene loads again.
    /// </summary>
    float MenuAlpha => run.Find("Title/Menu").Need<CanvasGroup>().Alpha;

    public void Dispose() => run.Dispose();

    /// <summary>
    /// Called again after a restart within a test, so it must not rely on anything from the first
    /// arrival.
    /// </summary>
    void Arrive()
    {
        run.OpenTitle();
        run.Play(1);
    }

    void Click(string control)
    {
        run.Host.Click(control);
        run.Play(.5);
    }

    void Press(Key key)
    {
        run.Host.Press(key);
        run.Play(.5);
    }

    [Fact]
    public void The_version_tells_who_plays_as_soon_as_he_is_known()
    {
        string Version() => run.Find("Title/Menu/Version/Text").Need<Label>().Text;
        GameUtility.GetGameData()!.playerKey = "";
        run.Play(.1);
        Assert.Equal("V 1.5.1 (MOBILE) LIVE", Version());
        GameUtility.GetGameData()!.playerKey = "0123456789";
        run.Play(.1);
        // The first eight characters of the key are shown; before there is a key, its place is
        // left out.
        Assert.Equal("V 1.5.1 (MOBILE) 01234567 LIVE", Version());
    }

    [Fact]
    public void The_extras_open_while_the_menu_comes_back_and_leave_it_there()
    {
        // Starts fading the menu in, and the click follows after .05 s. Opening the popup must not
        // leave the menu half faded.
        run.Find("Title/Menu").GetInParents<ActionSelectionScript>()!.TweenFadeMainUI(true);
        run.Play(.05);
        run.Host.Click("Extras");
        run.Play(1);
        Assert.Equal((true, 1f), (Popups.CheckIfHasPopup(), MenuAlpha));
    }

    /// <summary>
    /// Needs the popup with the name field to be open, as after a click on Start. It confirms the
    /// name, answers the question that follows, and waits for the story scene.
    /// </summary>
    void BeginGame(string name)
    {
        run.Host.Type(name);
        run.Play(.1);
        Click("Buttons/OK");
        Click("Buttons/Yes");
        run.Host.Until(() => Scene == VNDataManager.VNScene);
    }

    [Fact]
    public void Every_button_leads_somewhere_and_back()
    {
        Assert.Equal("BGMMainMenu", SoundService.Instance!.BGMSource?.Clip?.Name);
        // Read from the scene, so a new button is tested as well. Continue is left out because it
        // loads a game instead of opening a popup. The check below makes sure that the list is not
        // empty by mistake.
        string[] buttons = [.. run.Find("Title/Menu/Buttons").Children.Where(button => button.ActiveSelf && button.Name != "Continue").Select(button => button.Name)];
        Assert.Superset(new HashSet<string> { "Start", "LoadGame", "Options", "Exit" }, buttons.ToHashSet());
        foreach (string button in buttons)
        {
            Click("Buttons/" + button);
            Assert.True(Popups.CheckIfHasPopup(), button);
            while (Popups.CheckIfHasPopup()) Press(Key.Escape);
            Assert.Equal(1, MenuAlpha);
        }
        // Exit was among the buttons, but its question was left with Escape, so the game must
        // still run.
        Assert.False(run.Host.HasQuit);
        // On the bare title Escape asks whether to quit, and Yes does it.
        Press(Key.Escape);
        Click("Buttons/Yes");
        Assert.True(run.Host.HasQuit);
    }

    [Fact]
    public void A_click_faster_than_a_frame_counts()
    {
        run.Host.PointAt("Buttons/Start");
        var (input, place) = (run.Loop.Input, run.Loop.Input.PointerPosition);
        // Moves the pointer off the button for a while. It then comes back, presses and releases
        // before the next frame, so no frame sees the button held or hovered beforehand.
        input.PointerPosition = new(5, 5);
        run.Play(.1);
        input.PointerPosition = place;
        input.Pointer.Set(PointerButton.Left, true);
        input.Pointer.Set(PointerButton.Left, false);
        run.Play(.5);
        Assert.True(Popups.CheckIfHasPopup());

        run.Host.Type("Anna");   // and the first click on a button beside a field is one
        Click("Buttons/OK");
        // The name popup and the question over it. If the click had merely ended the typing, there
        // would be one.
        Assert.Equal(2, Popups.PopupStack.Count);
    }

    [Fact]
    public void The_first_start_begins_a_game_and_the_next_ones_go_on_with_it()
    {
        string Offered() => string.Join(" ", new[] { "Start", "Continue", "NewGame" }.Where(button => run.Find("Title/Menu/Buttons/" + button).ActiveSelf));
        Assert.Equal("Start", Offered());
        // With the mark gone, the film plays before the story, and the mark must be back
        // afterwards.
        Preferences.Current.Delete(GameRun.FilmWasSeen);
        Click("Buttons/Start");
        BeginGame("Anna");
        Assert.True(Preferences.Current.Has(GameRun.FilmWasSeen));   // it came before the story, and comes no more
        Assert.Equal("Anna", PlayerDataContainer.Instance!.SquireName);
        Assert.Equal(GameConstants.GAME_AUTOSAVE_SAVE_SLOT, QLDataContainerManager.Instance!.SaveSlot);

        SceneService.Instance!.LoadScene(GameConstants.SCENE_MAIN_MENU);
        run.Host.Until(() => Scene == GameConstants.SCENE_MAIN_MENU);
        run.Play(2);
        // Cleared so that "Anna" can come back from the save alone.
        PlayerDataContainer.Instance.SquireName = "";
        Assert.Equal("Continue NewGame", Offered());
        Click("Buttons/Continue");
        Assert.False(Popups.CheckIfHasPopup());
        Assert.Equal("Anna", PlayerDataContainer.Instance.SquireName);
        run.Host.Until(() => Scene != GameConstants.SCENE_MAIN_MENU);
    }

    [Theory]
    [InlineData(0, null)]
    [InlineData(3, "NG\n3")]
    public void The_title_tells_after_a_restart_too_how_often_the_player_has_begun_again(int times, string? badge)
    {
        Click("Buttons/Start");
        BeginGame("Anna");
        GameUtility.GetGamePlayer().NewGamePlusCount = times;
        SaveGame.Instance!.SaveGameOnMove();
        // The restart reads what is on disk, so the writes must be finished before it.
        GameStateManager.Instance!.FinishWrites();
        run.Loop.Scenes.Restart("startScene");
        run.Host.Frames();
        Arrive();
        var plate = run.Find("Title/Menu/NewGamePlus");
        // A hidden plate counts as null, which is what a count of 0 expects.
        Assert.Equal(badge, plate.ActiveInHierarchy ? plate.GetInChildren<Label>()!.Text : null);
    }

    [Fact]
    public void Without_the_settings_the_start_still_finds_the_autosave()
    {
        Click("Buttons/Start");
        BeginGame("Anna");
        SceneService.Instance!.LoadScene(GameConstants.SCENE_MAIN_MENU);
        run.Host.Until(() => Scene == GameConstants.SCENE_MAIN_MENU);
        run.Play(2);
        // Takes away the remembered slot, so Continue has to find the autosave by itself.
        QLDataContainerManager.SetLoadedSlot(0);
        PlayerDataContainer.Instance!.SquireName = "";
        Click("Buttons/Continue");
        run.Host.Until(() => Scene != GameConstants.SCENE_MAIN_MENU);
        Assert.Equal("Anna", PlayerDataContainer.Instance.SquireName);
    }

    [Fact]
    public void A_save_with_a_damaged_part_is_told_to_the_player()
    {
        Click("Buttons/Start");
        BeginGame("Anna");
        SceneService.Instance!.LoadScene(GameConstants.SCENE_MAIN_MENU);
        run.Host.Until(() => Scene == GameConstants.SCENE_MAIN_MENU);
        run.Play(2);
        var game = GamePlayerHandler.GetPlayer(1001);
        // The save stays readable as a file but lacks its gold. Loading has to notice this, show a
        // popup and stay on the title.
        game.MCData!.Remove("GOLD");
        SaveFile.Slot(1001).Write(Json.Write(game.ToDict()));
        Click("Buttons/Continue");
        Assert.True(Popups.CheckIfHasPopup());
        Assert.Equal(GameConstants.SCENE_MAIN_MENU, Scene);
    }

    [Fact]
    public void What_is_set_in_the_options_holds_at_once_and_after_the_next_start()
    {
        Click("Buttons/Options");
        Press(Key.Down);
        for (int i = 0; i < 4; i++) Press(Key.Right);   // from the device's language, once around English and both Chinese ones
        Assert.Equal("Настройки", run.Find("Title/Menu/Buttons/Options/Text").Need<Label>().Text);

        Assert.True(run.Host.FullScreen);
        // Pressed with the options open: the key works there too, and its effect is kept as
        // display mode 0 below.
        Press(Key.F11);
        Assert.False(run.Host.FullScreen);

        // From the first page back over the account to the display page; one more PageUp below
        // leads to the sound page.
        for (int i = 0; i < 2; i++) Press(Key.PageUp);   // around the account
        Press(Key.Down);
        // Three steps right, three back and three right again, so both directions are tried and
        // the third entry is the one kept.
        foreach (var (key, size) in new[] { (Key.Right, (1366, 768)), (Key.Left, run.Host.FittingWindowSize), (Key.Right, (1366, 768)) })
        {
            for (int i = 0; i < 3; i++) Press(key);
            Assert.Equal(size, run.Host.WindowSize);
        }

        Press(Key.PageUp);
        // One step lowers the volume from 1 to .9. It is checked before more time is played,
        // because the change has to be heard at once.
        run.Host.Press(Key.Left);
        Assert.Equal(.9f, SoundService.Instance!.BGMSource!.Volume, .001f);
        run.Play(.5);
        // Reads the file itself, as this is what the next start will find.
        string kept = File.ReadAllText(Path.Combine(run.Host.PersistentFolder, "preferences.json"));
        Assert.Contains("\"v11LanguageSelected\": 4", kept);
        Assert.Contains("\"v11DisplayMode\": 0", kept);
        Assert.Contains("\"v11ScreenResolution\": 3", kept);
        Assert.Contains("\"v11MasterVolume\": 0.9", kept);
        Press(Key.Escape);
        Assert.False(Popups.CheckIfHasPopup());   // on the title nothing has to begin anew
    }

    [Fact]
    public void A_gamepad_turns_the_pages_and_goes_on_from_their_first_row()
    {
        // Hides the Press for keys within this test, and plays on in the same way.
        void Press(PadButton button)
        {
            run.Host.Press(button, 10);
            run.Play(.5);
        }
        foreach (var button in new[] { PadButton.Down, PadButton.Down, PadButton.Down, InputActionSet.Confirm }) Press(button);   // to the options
        Press(PadButton.RightTrigger);
        // After the page has turned, Down must go from the first row, the master volume, to the
        // second, the music. Had the selection been lost, Left would not lower the music.
        Press(PadButton.Down);
        Press(PadButton.Left);
        Assert.Equal(.9f, Preferences.Current.GetFloat("v11BGMVolume"), .001f);
    }

    [Theory]
    [InlineData("Yes", "Ja")]
    [InlineData("No", "Yes")]
    public void In_a_game_another_language_leads_to_the_title_or_is_taken_back(string answer, string yes)
    {
        Click("Buttons/Start");
        BeginGame("Anna");
        run.Play(2);
        Popups.ShowOptionsPopup();
        run.Play(.5);
        Press(Key.Down);
        // One step away and one back: the language is the same as before, so closing asks nothing.
        Press(Key.Right);
        Press(Key.Left);
        Press(Key.Escape);
        Assert.False(Popups.CheckIfHasPopup());   // it is as it was

        Popups.ShowOptionsPopup();
        run.Play(.5);
        Press(Key.Right);   // English by its name, and no longer as that of the device
        Press(Key.Escape);
        Assert.False(Popups.CheckIfHasPopup());

        Popups.ShowOptionsPopup();
        run.Play(.5);
        Press(Key.Left);
        Press(Key.Left);   // around to the last one, German
        Press(Key.Escape);
        // The language has really changed, so closing asks. Yes keeps German and goes to the
        // title; No brings back English and stays in the game.
        Click("ConfirmationCanvas/Panel/Buttons/" + answer);
        run.Play(2);
        Assert.Equal(yes, LocalizationService.GetLocalizedText("yesText"));
        Assert.Equal(answer == "Yes", Scene == GameConstants.SCENE_MAIN_MENU);
        Assert.False(Popups.CheckIfHasPopup());
    }

    [Fact]
    public void Another_language_holds_on_every_page_of_the_options()
    {
        Popups.ShowOptionsPopup();
        run.Play(.5);
        // Runs twice, because a page that was already shown once must also follow the next change
        // of language.
        for (int times = 0; times < 2; times++)
        {
            Press(Key.Left);   // on the first page: another language
            Press(Key.PageUp);
            Press(Key.PageUp);
            string[] shown = [.. run.Find("MobileOptionsCanvas/Panel/List").GetAllInChildren<Label>().Select(label => label.Text)];
            // The expected words are looked up now, in the language just chosen, so a page that
            // kept its old words fails.
            Assert.Superset(new[] { "displayModeText", "fullScreenText" }.Select(LocalizationService.GetLocalizedText).ToHashSet(), shown.ToHashSet());
            Press(Key.PageDown);
            Press(Key.PageDown);
        }
    }

    [Fact]
    public void Defaults_bring_back_every_row_after_a_question()
    {
        var sound = SoundService.Instance!;
        Click("Buttons/Options");
        Preferences.Current.SetFloat("v11TextSpeed", .1f);
        Press(Key.PageDown);
        // Lowers the master volume first, so that the 1 at the end shows a real reset.
        run.Host.Press(Key.Left);
        // Backspace just asks; the values change with the Yes that follows.
        Press(Key.Backspace);
        Click("ConfirmationCanvas/Panel/Buttons/Yes");
        // The running service and the stored setting must both be back.
        Assert.Equal(1, sound.MasterVolume);
        Assert.Equal(1, Preferences.Current.GetFloat("v11MasterVolume"));
    }
}
