/*
 * Replays a story that has been seen, and checks that the player's own game, account and pool of
 * daily stories come out unchanged. The constructor starts a game in a temporary folder and marks
 * one story as seen. ChooseOnDayTwelve then builds a game in progress, keeps a picture of it in
 * the field before, and clicks the story in the journal. The tests leave the replay by its end, by
 * closing the window or by the way to the title, and compare the state with that picture. Others
 * start from the title, or check what the list holds and what stays closed.
 */
using Fallowmere.Core;
using Fallowmere.Extras;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Tutorial;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Game.Tests.Extras;

/// <summary>Stories seen again, from the running game and from the title.</summary>
public sealed class ReplayTests : IDisposable
{
    const string Seen = "Nurse/hiccups";

    /// <summary>
    /// Outlives a single run: a second GameRun on the same folder finds what the first has written.
    /// </summary>
    readonly string home = Directory.CreateTempSubdirectory("fallowmere-").FullName;
    /// <summary>
    /// Not readonly, since a test that closes the window puts a new run in its place.
    /// </summary>
    GameRun run;

    public ReplayTests()
    {
        run = new(home);
        run.OpenTitle();
        run.Play(1);
        // One label seen is enough to unlock the story; the key is made of its path and the label.
        GameUtility.GetGameData()!.SetGlobalVariable($"[VNSCENE]{Seen}:Start", "1");
    }

    public void Dispose()
    {
        // The run goes first, so that the folder is deleted only after the game has been shut
        // down.
        run.Dispose();
        Directory.Delete(home, recursive: true);
    }

    static TimeDataContainer Clock => TimeDataContainer.Instance!;
    static string Scene => SceneService.Instance!.CurrentScene;

    /// <summary>All that the running game's slot holds, but for the moment of saving.</summary>
    static string Save()
    {
        // Saves before reading, so that the slot holds the present state and not that of an
        // earlier save.
        SaveGame.Instance!.SaveGameOnMove();
        return Sections(GameUtility.GetGamePlayer());
    }

    /// <summary>
    /// Turns the sections into one text, so that two games can be compared as strings; sections
    /// whose Loads is zero are left out.
    /// </summary>
    static string Sections(GamePlayer game) =>
        Json.Write(SlotSection.All.Where(section => section.Loads > 0).ToDictionary(section => section.Name, section => (object?)game[section.Name]));

    /// <summary>The saved games on the disk.</summary>
    static string[] Slots()
    {
        // Waits for pending writes, or a slot still on its way to the disk would be missing from
        // the list.
        GameStateManager.Instance!.FinishWrites();
        return [.. SaveFile.Slots().Select(slot => $"{slot}")];
    }

    [Fact]
    public void A_list_of_stories_may_be_written_by_hand()
    {
        // The first row has a backslash, an extension, a quoted field that runs over a line break,
        // two kinds of separators and a blank before the title. The other three lack a path, have
        // an empty title or have no title column, and are dropped.
        const string list = "Path,Type,Blocks,Title\r\nNurse\\hiccups.txt,STORY,\"Start;\r\nEnd|Late\", Hiccups\r\n,STORY,Start,No path\nNurse/two,STORY,Start,\nNurse/three,STORY,Start";
        var scene = Assert.Single(SceneDataContainer.Parse(list));
        Assert.Equal((Seen, "Start End Late", "Hiccups"), (scene.scenePath, string.Join(' ', scene.conditionRequirements), scene.blockName));
    }

    SceneObject Cell(string title) => run.Loop.Scenes.FindAll<SceneCellScript>().Single(cell => cell.sceneName.Text == title).Object;

    void OpenStory(string title)
    {
        run.Play(1);
        run.Host.Click(Cell(title));
        run.Host.Until(() => Scene == VNDataManager.VNScene);
        run.Play(2);
    }

    void ReadToTheEnd()
    {
        // Up to twenty rounds of skipping; a story that hangs ends the loop too, and the caller's
        // check of the scene then fails.
        for (int i = 0; i < 20 && Scene == VNDataManager.VNScene; i++)
        {
            // Toggled only while it is off, since a second call would switch the skipping off
            // again.
            if (VNManager.Instance is { IsInstantSkip: false } story) story.ToggleInstaSkip();
            run.Play(2);
            if (Scene != VNDataManager.VNScene) break;
            run.Host.Press(Key.Down);   // a choice waits
            run.Host.Press(Key.Enter);
        }
        run.Play(2);
    }

    /// <summary>In his room, and with the story chosen in the journal.</summary>
    void ChooseOnDayTwelve()
    {
        PlayerDataContainer.Instance!.SquireName = "Wat";
        QLDataContainerManager.Instance!.StartNewGame();
        // Months and days count from zero, so day 11 is the twelfth.
        Clock.SetDateTime(new(0, 11, 14, 20));
        foreach (string known in (string[])[TownController.ReachedTown, NewTownPlaceController.KnowsMarket, TutorialManager.KnowsTheWay]) VNDataManager.Instance!.SetData(known, true);
        PlayerDataContainer.Instance.SetPlayerLocation(SpecificLocations.FARM_HOUSE_ROOM);
        PlayerDataContainer.Instance.AddGold(111);
        GirlsDataContainer.Instance!.ModifyAffection(Girls.NURSE, 12);
        SceneService.Instance!.LoadScene("gameSceneV2");
        run.Host.Until(() => Scene == "gameSceneV2");
        run.Play(3);
        var waits = EventScenesManager.Instance!.DailyScenePool.First(story => story.hasAlreadyPlayedCondition.IsConditionActive);
        VNDataManager.Instance!.SetData(waits.hasAlreadyPlayedCondition.HasPlayerVariable, true);   // were they drawn anew, this one would be missing
        // Taken after the last change to the game and before the journal opens; Save also writes
        // the slot that a later start will load.
        before = (Save(), Account(), Stories());

        PopupService.Instance!.ShowJournalPopup(null);
        run.Play(1);
        run.Host.Click("Pictures/Stories");
        run.Play(1);
        run.Host.Click(run.Loop.Scenes.FindAll<GalleryButton>().Single(button => button.m_Text.Text.StartsWith("Giselle")).Object);
        run.Play(1);
        // Returns right after the click without waiting, so that a test can choose the moment at
        // which it breaks in.
        run.Host.Click(Cell("Hiccups"));
    }

    (string Game, string Account, string Stories) before;

    /// <summary>
    /// Keeps the order of the pool, so a reshuffle shows up as well as a new draw.
    /// </summary>
    static string Stories() => string.Join(' ', EventScenesManager.Instance!.DailyScenePool.Select(story => story.Path));

    /// <summary>What he has reached over all his games, but for what the list itself remembers. The pictures of a story that he has never really seen are new.</summary>
    static string Account()
    {
        var record = GameUtility.GetGameData()!.ToDict();
        var variables = ((Dictionary<string, object?>)record["global_vars"]!).Where(variable => !variable.Key.StartsWith("[VNSCENE]"));
        return Json.Write(new[] { "achievementsData", "endingsData", "playedScenesData", "statsData", "dailyMissionsData" }.Select(part => record[part]).Append(variables.ToDictionary()));
    }

    [Fact]
    public void In_the_middle_of_day_twelve_the_game_stands_afterwards_where_it_stood()
    {
        ChooseOnDayTwelve();
        run.Host.Until(() => Scene == VNDataManager.VNScene);
        run.Play(2);
        // Within the replay the clock stands at its first day and the name is not "Wat": the story
        // runs on other data than the player's.
        Assert.Equal((0, 0, "Squire"), (Clock.CurrentDateTime.Month, Clock.CurrentDateTime.Day, PlayerDataContainer.Instance!.SquireName));
        ReadToTheEnd();

        Assert.Equal("gameSceneV2", Scene);
        Assert.Equal("0/11 14:20", $"{Clock.CurrentDateTime.Month}/{Clock.CurrentDateTime.Day} {Clock.CurrentDateTime.Hour}:{Clock.CurrentDateTime.Mins}");
        Assert.Equal(SpecificLocations.FARM_HOUSE_ROOM, NewTownPlacesController.Instance!.CurrentSpecificLocation);
        Assert.Equal(before, (Save(), Account(), Stories()));
    }

    /// <summary>Seconds after the click: while the light goes out, as the story opens, and in the middle of it.</summary>
    [Theory]
    [InlineData(.1)]
    [InlineData(.55)]
    [InlineData(1)]
    [InlineData(4)]
    public void Whoever_closes_the_window_finds_his_game(double seconds)
    {
        ChooseOnDayTwelve();
        run.Play(seconds);
        run.Host.Quit();
        // The old run must be gone before the new one opens the same folder; what is compared
        // below has then been through the disk.
        run.Dispose();
        run = new(home);
        run.OpenTitle();
        Assert.Equal((before.Game, before.Account), (Sections(SaveGame.Saves.Last!), Account()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_leaves_for_the_title_finds_his_game_and_can_see_stories(bool changesLanguage)
    {
        ChooseOnDayTwelve();
        run.Play(4);
        if (changesLanguage)
        {
            PopupService.Instance!.ShowOptionsPopup();
            // Closing the options after a changed setting brings up the same confirmation as the
            // menu's way out, so both cases go on with one click on Yes.
            foreach (var key in (Key[])[Key.Down, Key.Left, Key.Escape])
            {
                run.Play(.5);
                run.Host.Press(key);
            }
        }
        else GameMenuUI.Instance!.OnClickReturnToMainMenu();
        run.Play(.5);
        run.Host.Click("ConfirmationCanvas/Panel/Buttons/Yes");
        run.Play(3);
        Assert.Equal((GameConstants.SCENE_MAIN_MENU, "Wat"), (Scene, PlayerDataContainer.Instance!.SquireName));
        Assert.Equal(before.Game, Sections(SaveGame.Saves.Last!));
        // Starts a replay from the title, to show that leaving the first one halfway does not
        // block the next.
        SceneReplay.Begin(SceneDataContainer.Instance!.All.First(scene => scene.IsUnlocked));
        run.Host.Until(() => Scene == VNDataManager.VNScene);
    }

    [Fact]
    public void From_the_title_it_leads_back_there_and_no_game_is_written()
    {
        string[] before = Slots();
        run.Host.Click("Buttons/Extras");
        run.Play(1);
        run.Host.Click("Ways/Stories");
        run.Play(1);
        run.Host.Click(run.Loop.Scenes.FindAll<GalleryButton>().Single(button => button.m_Text.Text.StartsWith("Giselle")).Object);
        OpenStory("Hiccups");
        // Reads by Enter alone, without skipping, so that the background can be checked after each
        // press; the bound keeps a stuck story from running forever.
        for (int i = 0; i < 2000 && Scene == VNDataManager.VNScene; i++)
        {
            run.Host.Press(Key.Enter);
            if (TransitionHandler.Instance?.IsScreenBlack() == false) Assert.NotEqual(BackgroundManager.Black, BackgroundManager.Instance?.CurrentBGName);   // nobody stands before a void
        }
        run.Play(2);
        Assert.Equal(GameConstants.SCENE_MAIN_MENU, Scene);
        Assert.Equal(before, Slots());
        run.Host.Click("Buttons/Extras");   // the title is the player's again
    }

    [Fact]
    public void What_has_not_been_seen_stays_closed()
    {
        const string InMod = "Nurse/socks";
        GameUtility.GetGameData()!.SetGlobalVariable($"[VNSCENE]{InMod}:OtherSock", "1");   // a mod has rewritten it
        var scenes = SceneDataContainer.Instance!.GetScenesFor(Girls.NURSE);
        // Equal compares the order too: the unlocked stories come as the list has them, not in the
        // order in which they were seen.
        Assert.Equal([InMod, Seen], scenes.Where(scene => scene.IsUnlocked).Select(scene => scene.scenePath));
        Assert.All(SceneDataContainer.Instance.All, scene => Assert.DoesNotContain("scenelist_", scene.Title));
        // Asking for a locked story does nothing: a second later the title is still there.
        SceneReplay.Begin(scenes.First(scene => !scene.IsUnlocked));
        run.Play(1);
        Assert.Equal(GameConstants.SCENE_MAIN_MENU, Scene);
    }
}
