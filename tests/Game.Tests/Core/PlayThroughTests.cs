/*
 * Begins, saves and loads games through the manager and the loader instead of the title's buttons,
 * and reads the results from the running game or from the slots. Gold tells the saves apart: a new
 * game has 1000, and PlayAWhile makes it 1234. SaveGameOnMove writes the autosave, slot 1001, and
 * UpdateSaveDataOnNewDay the slot in Manager.SaveSlot. Writes may wait for a later frame or for
 * the end of the run, so tests play some frames or call StartAgain before they rely on the disk.
 * The last tests look at scene changes and restarts.
 */
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Tutorial;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Game.Tests.Core;

/// <summary>Games are begun, saved and loaded, with the real first scene and empty ones for story and town.</summary>
public sealed class PlayThroughTests : IDisposable
{
    /// <summary>
    /// A camera with a TransitionHandler is enough to change to, and the test of the loading screen
    /// asks that handler whether the screen is black.
    /// </summary>
    const string Place = """<Scene><Object name="Camera"><Camera /><TransitionHandler /></Object></Scene>""";

    readonly string home = Directory.CreateTempSubdirectory("fallowmere-").FullName;
    GameRun run;

    public PlayThroughTests() => run = Start();

    public void Dispose()
    {
        run.Dispose();
        Directory.Delete(home, recursive: true);
    }

    GameRun Start()
    {
        var next = new GameRun(home, ("scenes/vnScene.xml", Place), ("scenes/gameSceneV2.xml", Place), ("scenes/mainMenuMobileScene.xml", Place));
        next.OpenTitle();
        return next;
    }

    void StartAgain()
    {
        run.Dispose();
        run = Start();
    }

    /// <summary>
    /// These ask for the instance at each use, since StartAgain replaces the run and a stored one
    /// would belong to the former.
    /// </summary>
    static QLDataContainerManager Manager => QLDataContainerManager.Instance!;
    static PlayerDataContainer Squire => PlayerDataContainer.Instance!;
    static TimeDataContainer Clock => TimeDataContainer.Instance!;

    static void Load(int slot)
    {
        // Opens a slot without the title. The save is read first, ManualLoad then hands it to the
        // containers and SetUpGame moves on to the scene, so the order matters.
        QLDataContainerManager.SetLoadedSlot(slot);
        GameLoader.Instance.LoadGame(slot);
        Manager.ManualLoad();
        Manager.SetUpGame();
    }

    void PlayAWhile()
    {
        // Leaves a mark in several sections of the save, so that a test can see whether each was
        // kept or cleared. The clock is at day 3, counted from 0.
        Clock.SetDateTime(new(0, 3, 14, 0));
        Squire.AddGold(234);
        InventoryDataContainer.Instance!.AddItem(92, 2);
        VNDataManager.Instance!.SetData("met_the_goose", true);
        GirlsDataContainer.Instance!.ModifyAffection(Girls.NURSE, 12);
        Manager.currentTutorialPhase = TUTORIAL_PHASES.FIFTH;
    }

    [Fact]
    public void A_new_game_starts_clean_whatever_was_played_before()
    {
        Squire.SquireName = "Wat";
        Manager.CurrentDifficulty = DIFFICULTIES.EASY;
        Manager.Server_SquireData.Gems = 40;
        // The second round starts from a game that has been played and saved, so whatever is not
        // cleared would show up there.
        for (int i = 0; i < 2; i++)
        {
            Manager.StartNewGame();
            run.Host.Frames(180);
            Assert.Equal("vnScene", SceneService.Instance!.CurrentScene);
            // Name, difficulty and gems were set before the new game and outlast it, unlike gold,
            // items, story and affection.
            Assert.Equal((1000, "Wat"), (Squire.Gold, Squire.SquireName));
            Assert.Equal((0, 0, 6), (Clock.CurrentDateTime.Month, Clock.CurrentDateTime.Day, Clock.CurrentDateTime.Hour));
            Assert.Empty(InventoryDataContainer.Instance!.m_Items);
            Assert.False(VNDataManager.Instance!.GetBool("met_the_goose"));
            Assert.All(GirlsDataContainer.Instance!.GirlsList, girl => Assert.Equal(0, girl.Affection));
            Assert.Equal((DIFFICULTIES.EASY, TUTORIAL_PHASES.ZERO, 40), (Manager.CurrentDifficulty, Manager.currentTutorialPhase, Manager.Gems));
            Assert.InRange(Manager.CurrentMultipliers.RelationshipGainMultiplier, 1.1f, 2);   // "Easy" is
            PlayAWhile();
            SaveGame.Instance!.SaveGameOnMove();
        }
    }

    [Fact]
    public void A_game_is_found_as_it_was_after_the_next_start()
    {
        Manager.StartNewGame();
        run.Host.Frames(180);
        PlayAWhile();
        SaveGame.Instance!.SaveGameOnMove();   // and quits in the same frame
        // No frame has run since the save, so ending the run has to write it.
        StartAgain();

        Assert.True(GameUtility.GetGameData()!.ContainsSaveData(1001));
        Load(1001);
        run.Host.Frames(180);
        Assert.Equal("gameSceneV2", SceneService.Instance!.CurrentScene);
        Assert.Equal((1234, 3, 14), (Squire.Gold, Clock.CurrentDateTime.Day, Clock.CurrentDateTime.Hour));
        Assert.Equal(2, InventoryDataContainer.Instance!.GetItem(92)!.Quantity);
        Assert.True(VNDataManager.Instance!.GetBool("met_the_goose"));
        Assert.Equal(12, GirlsDataContainer.Instance!.GetGirl(Girls.NURSE)!.Affection);
    }

    [Fact]
    public void A_slot_holds_the_game_that_was_saved_there()
    {
        Manager.StartNewGame(slot: 3);
        run.Host.Frames(180);
        PlayAWhile();
        Manager.UpdateSaveDataOnNewDay();
        run.Host.Frames(2);

        // Later saves go to slot 7 from here on. Slot 3 must stay at 1234 while slot 7 gets 2234.
        Manager.SaveSlot = 7;   // as the save screen does
        Squire.AddGold(1000);
        Manager.UpdateSaveDataOnNewDay();
        StartAgain();

        // The summary holds the day as text, counted from 0 like the clock.
        Assert.Equal("3", GameUtility.GetGameData()!.GetSaveData(3)!["day"]);
        Load(3);
        Assert.Equal(1234, Squire.Gold);
        Load(7);
        Assert.Equal(2234, Squire.Gold);
    }

    [Fact]
    public void A_game_in_a_slot_goes_on_where_it_was_left()
    {
        Manager.StartNewGame(slot: 3);
        run.Host.Frames(180);
        Squire.AddGold(500);
        SaveGame.Instance!.SaveGameOnMove();
        StartAgain();
        GameLoader.Instance.ContinueGame();
        Manager.ManualLoad();
        Assert.Equal(1500, Squire.Gold);

        // With the autosave and its copy both unreadable, continuing falls back to slot 3, which
        // has had 1000 gold since the start of the game.
        File.WriteAllText(Path.Combine(home, "State/v11/gameState1001"), "?");
        File.Delete(Path.Combine(home, "State/v11/gameState1001.bak"));
        GameLoader.Instance.ContinueGame();
        Manager.ManualLoad();
        Assert.Equal(1000, Squire.Gold);
    }

    [Theory]
    [InlineData(1001, 1)]   // played in the autosave alone: the first free slot
    [InlineData(4, 4)]
    public void Opening_another_game_loses_nothing(int slot, int found)
    {
        Manager.StartNewGame(slot);
        run.Host.Frames(180);
        PlayAWhile();
        SaveGame.Instance!.SaveGameOnMove();
        Manager.StartNewGame(slot: 2);
        StartAgain();

        // Slot 2 has the new game, and the former one is found with its 1234 gold. A game begun in
        // slot 4 gets its latest state into that slot, as no day had been kept there.
        Assert.Equal(1000, GamePlayerHandler.GetPlayer(2).MCData!["GOLD"]);
        Assert.True(GameUtility.GetGameData()!.ContainsSaveData(found));
        Load(found);
        Assert.Equal((1234, found), (Squire.Gold, Manager.SaveSlot));
    }

    [Fact]
    public void The_first_day_in_town_is_kept_too()
    {
        Manager.StartNewGame();
        run.Host.Frames(180);
        // No day has passed in this game. Having reached the town must be enough for it to get
        // slot 1 when the next one begins.
        VNDataManager.Instance!.SetData(TownController.ReachedTown, true);
        Squire.AddGold(9);
        SaveGame.Instance!.SaveGameOnMove();
        Manager.StartNewGame();
        Assert.Equal(1009, GamePlayerHandler.GetPlayer(1).MCData!["GOLD"]);
    }

    [Fact]
    public void A_slot_is_found_without_its_summary()
    {
        Manager.StartNewGame(slot: 4);
        run.Host.Frames(180);
        PlayAWhile();
        Manager.UpdateSaveDataOnNewDay();
        run.Dispose();
        // The pattern takes in the copies of the summaries as well. The run is disposed before, so
        // that it cannot write them anew.
        foreach (string file in Directory.GetFiles(Path.Combine(home, "State/v11"), "gameStateSaves*")) File.WriteAllText(file, "?");
        run = Start();

        var summary = GameUtility.GetGameData()!.GetSaveData(4)!;
        // Name and day can only come from the save in slot 4 now.
        Assert.Equal(("Squire", "3"), (summary["mcName"], summary["day"]));
        Load(4);
        Assert.Equal(1234, Squire.Gold);
    }

    [Fact]
    public void Going_back_to_a_slot_gives_what_was_saved_there()
    {
        Manager.StartNewGame(slot: 4);
        run.Host.Frames(180);
        PlayAWhile();
        SaveGame.Instance!.SaveGameOnMove();
        Load(4);
        // Slot 4 was written when the game began, with 1000. The 1234 are in the autosave, which
        // loading the slot must not use.
        Assert.Equal(1000, Squire.Gold);
    }

    [Fact]
    public void A_damaged_save_falls_back_to_its_copy()
    {
        Manager.StartNewGame();
        // The frames between the saves let each be written by itself: 1000, then 1005, then 1010.
        // When the last is cut off, the copy is the one before it, 1005.
        run.Host.Frames(2);
        Squire.AddGold(5);
        SaveGame.Instance!.SaveGameOnMove();
        run.Host.Frames(2);
        Squire.AddGold(5);
        SaveGame.Instance!.SaveGameOnMove();
        run.Host.Frames(2);
        string file = Path.Combine(home, "State/v11/gameState1001");
        File.WriteAllText(file, File.ReadAllText(file)[..100]);
        Load(1001);
        Assert.Equal(1005, Squire.Gold);
    }

    [Fact]
    public void A_failed_write_is_tried_again()
    {
        Manager.StartNewGame();
        run.Host.Frames(2);
        string folder = Path.Combine(home, "State");
        // A file in place of the State folder makes every write below it fail, until both are put
        // back.
        Directory.Move(folder, folder + "-away");
        File.WriteAllText(folder, "in the way");
        Squire.AddGold(77);
        SaveGame.Instance!.SaveGameOnMove();
        run.Host.Frames(180);
        Assert.StartsWith("The game cannot be saved", run.Loop.Scenes.Find<ConfirmationCanvasScript>()!.Object.GetInChildren<Label>()!.Text);
        File.Delete(folder);
        Directory.Move(folder + "-away", folder);
        // Nobody asks for a save again. The game has to repeat the failed one by itself within
        // these frames.
        run.Host.Frames(360);
        Load(1001);
        Assert.Equal(1077, Squire.Gold);
    }

    /// <summary>The first thing that happens then is a change of scene, and the notice goes with it.</summary>
    [Fact]
    public void A_full_disk_is_told_until_the_player_has_read_it()
    {
        const string Warning = "The game cannot be saved";
        string folder = Path.Combine(home, "State");
        Directory.Move(folder, folder + "-away");
        File.WriteAllText(folder, "in the way");
        // The second new game changes the scene and takes the unread notice away, so the notice
        // has to come back.
        for (int i = 0; i < 2; i++)
        {
            Manager.StartNewGame();
            run.Host.Frames(200);
            Assert.StartsWith(Warning, Told());
        }
        run.Host.Click("ConfirmationCanvas/Panel/Buttons/Yes");
        // After Yes the player knows, and the notice must stay away although writing still fails.
        run.Host.Frames(600);
        Assert.Equal("", Told());

        // A new run has told nobody yet, and the folder is still away. Unlocking a picture is then
        // enough for the warning.
        StartAgain();
        GameUtility.GetGameData()!.setGalleryUnlocked("picture");   // on the title, without a game
        run.Host.Frames(20);
        Assert.StartsWith(Warning, Told());
    }

    /// <summary>
    /// Gives an empty text when no question is open.
    /// </summary>
    string Told() => run.Loop.Scenes.Find<ConfirmationCanvasScript>()?.textComponent!.Text ?? "";

    /// <summary>A disk that is full for a while, and a player who goes on with another game meanwhile.</summary>
    [Fact]
    public void What_could_not_be_written_stays_with_its_own_game()
    {
        Manager.StartNewGame(slot: 3);
        run.Host.Frames(180);
        string folder = Path.Combine(home, "State");
        Directory.Move(folder, folder + "-away");
        File.WriteAllText(folder, "in the way");
        PlayAWhile();
        Manager.UpdateSaveDataOnNewDay();
        run.Host.Frames(2);
        // The account has something waiting as well now, besides slot 3 and soon slot 5 and the
        // autosave.
        VNDataManager.SetGlobalVariable("ending_seen", "1");
        Manager.StartNewGame(slot: 5);
        run.Host.Frames(2);
        File.Delete(folder);
        Directory.Move(folder + "-away", folder);
        run.Host.Frames(360);
        StartAgain();

        Assert.Equal("1", GameUtility.GetGameData()!.GetGlobalVariable("ending_seen"));
        // Slot 3 must get the 1234 that were kept there, not the 1000 of the game that was running
        // when the disk came back.
        Assert.Equal([1234, 1000, 1000], new[] { 3, 5, 1001 }.Select(slot => GamePlayerHandler.GetPlayer(slot).MCData!["GOLD"]));
    }

    /// <summary>That in which the former game is to wait cannot be written: another one takes it.</summary>
    [Fact]
    public void The_former_game_has_its_slot_before_another_one_takes_the_autosave()
    {
        const int Refuses = 1, Waits = 2;
        Manager.StartNewGame();
        run.Host.Frames(180);
        PlayAWhile();
        SaveGame.Instance!.SaveGameOnMove();
        // Slot 1 is the first free one and would be chosen. Since it cannot be written, slot 2 is
        // next.
        Directory.CreateDirectory(Path.Combine(home, $"State/v11/gameState{Refuses}.new"));
        Manager.StartNewGame(slot: 5);
        // Checked before any frame runs: the former game is already in slot 2 when StartNewGame
        // returns, so a stop at this point would not lose it.
        Assert.Equal(1234, GoldIn(Waits));
        run.Host.Frames(180);
        Assert.Contains("slot 1 cannot", Told());
        Assert.Equal([1234, 1000, 1000], new[] { Waits, 5, 1001 }.Select(GoldIn));
        StartAgain();
        // The slot that refused must not be listed, as it holds no game.
        Assert.Equal([Waits, 5, 1001], GameUtility.GetGameData()!.SavedSlots.Order());
    }

    static object? GoldIn(int slot) => GamePlayerHandler.GetPlayer(slot).MCData!["GOLD"];

    [Fact]
    public void A_value_that_no_save_can_hold_delays_the_save_only()
    {
        Manager.StartNewGame();
        run.Host.Frames(180);
        // JSON has no number for NaN, so this save cannot be written. Once the value is 1, the
        // waiting save goes through with the 3 gold, without being asked for again.
        GameUtility.GetGamePlayer().SetData("odd", float.NaN);
        Squire.AddGold(3);
        SaveGame.Instance!.SaveGameOnMove();
        run.Host.Frames(2);
        GameUtility.GetGamePlayer().SetData("odd", 1f);
        run.Host.Frames(360);
        Assert.Equal(1003, GamePlayerHandler.GetPlayer(1001).MCData!["GOLD"]);
    }

    /// <summary>What people take for known, and what comes again with the year.</summary>
    [Fact]
    public void A_new_game_plus_keeps_what_it_should()
    {
        string[] known =
        [
            "town_reached", "serena-1", "goose_fed", "met_vel", "knows_the_scar", "arc_giselle_3-2", "beatrice_birthday", "asked_rozera_topic1", "told_giselleGreets_33", "gift_loved_rozy",
            "notif_str_levelseven", LimitBreakTutorial.First, "tank_slime_first_appearance", "level10_winscene", "three_stalls", "met_rozera_jobs", "took_the_rake", "made_it_smaller",
        ];
        string[] comesAgain = ["town_pie", "mere_evening", "dragon_story", "jealousy_rozy_scene1", "fair_done", "giselle_lockin", "giselle_yes", "fertility_vel", "ocarina_rozy", "pamu_specialscene", "hasPlayedNGTut"];
        Manager.StartNewGame();
        run.Host.Frames(180);
        PlayAWhile();
        var story = VNDataManager.Instance!;
        for (int times = 1; times <= 2; times++)
        {
            foreach (string variable in known.Concat(comesAgain)) story.SetData(variable, true);
            CalendarDataContainer.Instance!.UnlockCalendarDesc("arc_giselle_3-2");
            // This change of time is held back and applied only after the new life has begun. It
            // must not bring the old date along, so the clock is expected at day 4.
            Clock.SetDateTimeHeld(new(5, 20, 18, 0), isAnimateImidiate: false);   // the last story of the old life ends late
            Manager.CreateNewGamePlusSave();
            Clock.ApplyVNScheduledChangeTime();
            // Nothing in this test sets giselle_clear, so it has to come with the new life. The
            // rest of the left side is what is known, and none of what comes again may be true.
            Assert.Equal(known.Append("giselle_clear"), known.Append("giselle_clear").Concat(comesAgain).Where(story.GetBool));
            Assert.Empty(CalendarDataContainer.Instance.ToDict());
            // One piece in both rounds: a second new life must not add another to it.
            Assert.Equal(1, InventoryDataContainer.Instance!.GetItem(67)!.Quantity);
            Assert.Equal((4, times), (Clock.CurrentDateTime.Day, GameUtility.GetGamePlayer().NewGamePlusCount));
        }
        Assert.True(Manager.HasSaveClearData);
    }

    /// <summary>In this life and in the next, also where an older program has barred her for good.</summary>
    [Fact]
    public void Whoever_begins_again_with_a_heroine_meets_her_again_and_lives_it_all_once_more()
    {
        Manager.StartNewGame();
        run.Host.Frames(180);
        foreach (string told in (string[])["met_small_talk", "met_last_hour", TownController.ReachedTown]) VNDataManager.Instance!.SetData(told, true);
        var girls = GirlsDataContainer.Instance!.GirlsList;
        // Everything is lived through once before the loop, so that the first reset has something
        // to undo.
        foreach (var girl in girls) LiveWith(girl);
        // The next life begins in the step of the loop, after all heroines have been through this
        // one.
        for (int life = 0; life < 2; life++, Manager.CreateNewGamePlusSave())
            foreach (var girl in girls)
            {
                girl.ResetRelationship();
                // An arc of -1 means that none is reached. A girl without a variable for a first
                // meeting shows at once, the others only after they are met again.
                Assert.Equal((-1, girl.firstMeetVar == "", girl.GirlID is not (Girls.NURSE or Girls.WARRIOR)), (girl.girlData.GetHighestArc(), girl.WillShow, girl.IsKnown));
                LiveWith(girl);
                // Arcs count from 0, so the highest is one less than the number of arc variables.
                Assert.Equal((girl.girlData.ArcVariables.Count - 1, true), (girl.girlData.GetHighestArc(), girl.WillShow));
            }
    }

    /// <summary>On paper: until the fair, each of her stories that can come on a day sets all that it remembers.</summary>
    static void LiveWith(GirlController girl)
    {
        girl.girlData.Affection = 200;
        // Covers 59 days in months of 30: the last, 58, is month 1, day 28.
        for (int day = 0; day < 59; day++)
        {
            Clock.SetDateTime(new(day / 30, day % 30, 6, 0));
            EventScenesManager.Needed.GetPossibleEventScenes();
            // ToList finishes reading the pool before the first variable is set.
            foreach (string variable in EventScenesManager.Needed.DailyScenePool.Where(story => story.targetGirlCondition.IsAbout(girl.GirlID)).SelectMany(story => story.Remembers).ToList())
                VNDataManager.Instance!.SetData(variable, true);
        }
    }

    [Fact]
    public void The_loading_screen_covers_a_long_change_and_goes_again()
    {
        SceneService.Instance!.LoadSceneAsync("gameSceneV2");
        // The loading screen is looked for among the persistent objects, which outlast the change
        // of scene.
        run.Host.Until(() => run.Loop.Scenes.Persistent.Roots.Any(root => root.Name.StartsWith("LoadingScreen")), 2);
        run.Host.Until(() => SceneService.Instance.CurrentScene == "gameSceneV2", 2);
        run.Host.Frames(120);
        Assert.DoesNotContain(run.Loop.Scenes.Persistent.Roots, root => root.Name.StartsWith("LoadingScreen"));
        // Besides the screen itself, nothing of it may remain: no popup, no black screen, and
        // keyboard navigation is on again.
        Assert.False(PopupService.Instance!.CheckIfHasPopup());
        Assert.False(TransitionHandler.Instance!.IsScreenBlack());
        Assert.True(InputService.Instance!.isKBNavActive);
    }

    [Fact]
    public void The_first_scene_can_open_again_without_a_second_set_of_services()
    {
        Squire.AddGold(1);
        run.Open("startScene");
        // 1001 shows that the squire in use is still the one from before, not a fresh one with
        // 1000.
        Assert.Equal(1001, Squire.Gold);
        Assert.Single(run.Loop.Scenes.Persistent.Roots, root => root.Name == "Services");
        // Inactive objects are included, so a second service that was merely switched off would be
        // found too.
        Assert.Single(run.Loop.Scenes.FindAll<SceneService>(includeInactive: true));
    }

    [Fact]
    public void A_restart_in_place_ends_at_a_working_title()
    {
        Manager.StartNewGame();
        // The two frames let the new game be written; the last check expects it to have outlasted
        // the restart.
        run.Host.Frames(2);
        run.Loop.Scenes.Restart("startScene");
        run.Host.Frames(2);
        // The question mark is needed because there may be no SceneService while the restart is
        // under way.
        run.Host.Until(() => SceneService.Instance?.CurrentScene == "mainMenuMobileScene");
        Assert.Equal(1000, Squire.Gold);
        Assert.True(GameUtility.GetGameData()!.ContainsSaveData(1001));
    }
}
