/*
 * Plays the game over copied saves in a temporary folder and checks which slot holds which day
 * after loading, saving, restarting and failed writes. Most tests reach a game through the title,
 * by clicks or with Open, then move the clock and save. PlayTo saves to the autosave, while
 * SleepAndSave keeps the day in the game's own slot. StartAgain ends the run and begins another
 * over the same folder, so what is compared after it has come from the disk. Days count from 1 in
 * Day, Playing and PlayTo, but from 0 in the clock.
 */
using Fallowmere.Core;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Game.Tests.Core;

/// <summary>
/// Saves of version 1.5.1: Anna's day 6 in slot 3, from which she has played on to day 9 without saving, and Berta's day 3 in slot 4.
/// </summary>
public sealed class KeptDayTests : IDisposable
{
    const int Autosave = GameConstants.GAME_AUTOSAVE_SAVE_SLOT;

    readonly string home = Directory.CreateTempSubdirectory("fallowmere-").FullName;
    GameRun run;

    public KeptDayTests()
    {
        Directory.CreateDirectory(Folder);
        // The saves are copied before the first start, which has to find them, and the tests then
        // write to the copies alone.
        foreach (string file in Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "Core/KeptSaves"))) File.Copy(file, Path.Combine(Folder, Path.GetFileName(file)));
        run = Start();
    }

    public void Dispose()
    {
        // The run ends before its folder goes, because a game still writes what is pending when it
        // is disposed.
        run.Dispose();
        Directory.Delete(home, recursive: true);
    }

    string Folder => Path.Combine(home, "State/v11");

    GameRun Start()
    {
        var next = new GameRun(home, ("scenes/vnScene.xml", GameRun.EmptyScene), ("scenes/gameSceneV2.xml", GameRun.EmptyScene));
        next.OpenTitle();
        next.Play(1);
        return next;
    }

    void StartAgain()
    {
        // Disposing first brings pending saves to the disk, where the next run reads them.
        run.Dispose();
        run = Start();
    }

    void Click(string control)
    {
        run.Host.Click(control);
        run.Play(.8);
    }

    /// <summary>All of the question that is open.</summary>
    string Asked() => run.Loop.Scenes.Find<ConfirmationCanvasScript>() is { } question
        ? question.textComponent!.Text + (question.subTextComponent!.Object.ActiveSelf ? " " + question.subTextComponent.Text : "") : "";

    /// <summary>
    /// Any scene but the main menu will do, so this works for games that go on in the story as well
    /// as in town.
    /// </summary>
    void Enter() => run.Host.Until(() => SceneService.Instance!.CurrentScene != GameConstants.SCENE_MAIN_MENU);

    /// <summary>The day that a slot holds, as players count.</summary>
    static int Day(int slot) => GamePlayerHandler.FindPlayer(slot)?.GetDateDay + 1 ?? 0;

    /// <summary>
    /// Taken from the running game, whereas Day reads what is stored in a slot.
    /// </summary>
    static (string, int) Playing => (PlayerDataContainer.Instance!.SquireName, TimeDataContainer.Instance!.CurrentDateTime.Day + 1);

    /// <summary>
    /// Clicks on the first page only, where slot 1 has index 0. The question that follows stays
    /// open, so that the caller can check and answer it.
    /// </summary>
    void Load(int slot)
    {
        Click("Buttons/LoadGame");
        run.Host.Click(run.Loop.Scenes.FindAll<Fallowmere.Extras.LoadGamePage>()[0].SlotObjects[slot - 1].Object);
        run.Play(.8);
    }

    [Fact]
    public void The_title_goes_on_where_the_game_stands_and_says_so()
    {
        // Slot 3 holds day 6, but the title has to name day 9, which only the autosave has.
        Assert.Contains("Anna, Wednesday 09", run.Find("Title/Menu/About/Text").Need<Label>().Text);
        Click("Buttons/Continue");
        Enter();
        Assert.Equal(("Anna", 9), Playing);
        Assert.Equal((6, 3), (Day(3), Day(4)));
    }

    [Fact]
    public void A_slot_opens_the_day_that_it_shows_and_keeps_it()
    {
        Load(3);
        // The question names both the day that the slot holds and the later one that is lost by
        // going back to it.
        Assert.Matches("Load .* 3.*Saturday 06.*Wednesday 09.*given up", Asked());
        Click("Buttons/Yes");
        Enter();
        Assert.Equal(("Anna", 6), Playing);

        // Day 6 of the clock is the 7th for players. Saving on a move changes the autosave to 7
        // and leaves slot 3 at 6.
        TimeDataContainer.Instance!.SetDateTime(new(0, 6, 8, 0));
        SaveGame.Instance!.SaveGameOnMove();
        StartAgain();
        Assert.Equal((6, 7), (Day(3), Day(Autosave)));
        Click("Buttons/Continue");
        Enter();
        Assert.Equal(("Anna", 7), Playing);

        QLDataContainerManager.Instance!.UpdateSaveDataOnNewDay();   // sleeps and saves
        run.Play(.1);
        // The game was opened from slot 3 and continued from the autosave after a restart, and it
        // still knows that slot 3 is its own.
        Assert.Equal(7, Day(3));
        Assert.Equal([3, 4, Autosave], GameUtility.GetGameData()!.SavedSlots.Order());
    }

    [Fact]
    public void Days_that_only_the_autosave_holds_get_a_slot_when_another_game_is_opened()
    {
        for (int times = 0; times < 2; times++)   // and only one, as nothing is played meanwhile
        {
            Load(4);
            // Day 9 lacks a slot only in the first round. From then on slot 1 holds it, so the
            // second question has nothing to announce.
            Assert.Equal(times == 0, Asked().Contains("Anna, Wednesday 09, Month 1, 02:00 PM: this game will wait in slot 1."));
            Click("Buttons/Yes");
            Enter();
            Assert.Equal(("Berta", 3), Playing);
            Assert.Equal((9, 6, 3), (Day(1), Day(3), Day(4)));
            Assert.Equal("Wednesday 09, Month 1, 02:00 PM", new SaveDataContainer(GameUtility.GetGameData()!.GetSaveData(1)!).Moment);   // earlier versions noted no day of the autosave
            StartAgain();
            Load(1);
            // Berta has not played on since slot 4 was opened, so nothing of hers has to be put
            // anywhere.
            Assert.DoesNotContain("Berta", Asked());
            Click("Buttons/Yes");
            Enter();
            Assert.Equal(("Anna", 9), Playing);
            StartAgain();
        }
        Assert.Equal([1, 3, 4, Autosave], GameUtility.GetGameData()!.SavedSlots.Order());
    }

    /// <summary>As when another program holds its file.</summary>
    [Fact]
    public void A_game_goes_on_in_the_autosave_while_its_own_slot_cannot_be_written()
    {
        // A folder of this name makes writing slot 3 fail, while the file gameState3 stays
        // readable with day 6.
        Directory.CreateDirectory(Path.Combine(Folder, "gameState3.new"));
        Open(3);
        PlayTo(7);
        StartAgain();
        Assert.Equal((6, 7), (Day(3), Day(Autosave)));
    }

    /// <summary>From the title, whatever is asked.</summary>
    void Open(int slot)
    {
        StartAgain();
        Load(slot);
        Click("Buttons/Yes");
        Enter();
    }

    void PlayTo(int day)
    {
        // For day 7 the clock is set to month 0, day 6, at 8:00.
        TimeDataContainer.Instance!.SetDateTime(new(0, day - 1, 8, 0));
        SaveGame.Instance!.SaveGameOnMove();
    }

    void SleepAndSave()
    {
        QLDataContainerManager.Instance!.UpdateSaveDataOnNewDay();
        // The short play gives the game frames in which to try the write.
        run.Play(.1);
    }

    /// <summary>Through the title, where he is told what has happened to his own slot.</summary>
    void GoOverTo(int slot)
    {
        // The first Yes closes the notice about slot 3 and the second answers the question of
        // Load, so this suits only tests in which slot 3 is blocked.
        SceneService.Instance!.LoadScene(GameConstants.SCENE_MAIN_MENU);
        run.Play(3);
        Assert.Contains("slot 3 cannot", Asked());
        Click("Buttons/Yes");
        Load(slot);
        Click("Buttons/Yes");
        Enter();
    }

    [Fact]
    public void A_slot_that_cannot_be_written_costs_no_game_anything()
    {
        Directory.CreateDirectory(Path.Combine(Folder, "gameState3.new"));
        Open(3);
        PlayTo(7);
        SleepAndSave();
        PlayTo(8);
        GoOverTo(4);
        PlayTo(5);
        StartAgain();
        // Day 7 was kept while slot 3 refused and went to slot 1. Day 8 was only in the autosave
        // and got slot 2 when Berta's game was opened. Her day 5 is in the autosave, and slot 4
        // still has day 3.
        Assert.Equal((6, 7, 8, 3, 5), (Day(3), Day(1), Day(2), Day(4), Day(Autosave)));
        Assert.Equal([1, 2, 3, 4, Autosave], GameUtility.GetGameData()!.SavedSlots.Order());
    }

    [Fact]
    public void What_the_autosave_cannot_take_is_in_a_slot_at_the_next_start_and_goes_on_from_there()
    {
        Open(3);
        // Blocked after the game has been opened, so that day 8 is the save that the autosave
        // refuses.
        Directory.CreateDirectory(Path.Combine(Folder, "gameState1001.new"));
        PlayTo(8);
        StartAgain();
        Assert.Equal((6, 8), (Day(3), Day(1)));
        Click("Buttons/Continue");
        Enter();
        Assert.Equal(("Anna", 8), Playing);
    }

    /// <summary>Neither an older day nor another game comes in its place, and what only the autosave holds is still there afterwards.</summary>
    [Theory]
    [InlineData(Autosave, 0)]
    [InlineData(Autosave, 4)]
    [InlineData(4, 4)]
    public void A_game_that_another_program_holds_is_not_gone_past(int held, int opened)
    {
        // With FileShare.None the game cannot open the file. It is released before StartAgain, so
        // that the days can be read and compared afterwards.
        using (File.Open(Path.Combine(Folder, $"gameState{held}"), FileMode.Open, FileAccess.Read, FileShare.None))
        {
            if (opened == 0) Click("Buttons/Continue");
            else
            {
                Load(opened);
                Click("Buttons/Yes");
            }
            Assert.StartsWith("Another program", Asked());
            Click("Buttons/Yes");
        }
        StartAgain();
        Assert.Equal((9, 6, 3), (Day(Autosave), Day(3), Day(4)));
    }

    void FillDisk(bool isFull)
    {
        // The State folder is moved away and a file takes its name, so nothing below that path can
        // be written. On the way back the file has to go first, or the folder could not take its
        // name again.
        string state = Path.Combine(home, "State");
        if (!isFull) File.Delete(state);
        Directory.Move(isFull ? state : state + "-away", isFull ? state + "-away" : state);
        if (isFull) File.WriteAllText(state, "in the way");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]   // there is room again just before the game ends
    public void A_kept_day_is_the_day_that_was_kept_however_late_the_disk_takes_it(bool leaves)
    {
        Open(3);
        FillDisk(true);
        PlayTo(7);
        SleepAndSave();
        PlayTo(8);
        FillDisk(false);
        if (leaves) StartAgain();
        else run.Play(6);
        // Day 7 was kept and day 8 played while nothing could be written. Each waiting save must
        // hold the state of its own moment: were slot 3 filled from the running game, it would get
        // 8. The writes happen at the end of the run or, without one, within the 6 seconds played.
        Assert.Equal((7, 8), (Day(3), Day(Autosave)));
    }

    [Fact]
    public void A_game_that_waits_goes_on_in_its_slot_until_the_player_keeps_a_day_there()
    {
        // This sends Anna's day 9 from the autosave to slot 1, which the loop then opens.
        Open(4);
        foreach (int day in new[] { 10, 11 })
        {
            Open(1);
            PlayTo(day);
            Open(4);
            // Days 10 and 11 go back to slot 1 where the game had waited. Day gives 0 for slot 2,
            // as it is still empty.
            Assert.Equal((day, 6, 0), (Day(1), Day(3), Day(2)));
        }
        Open(1);
        QLDataContainerManager.Instance!.UpdateSaveDataOnNewDay();   // sleeps and saves
        run.Play(.1);
        PlayTo(12);
        Open(4);
        // Sleeping made day 11 in slot 1 a day that the player has kept. Day 12 must not replace
        // it and takes slot 2.
        Assert.Equal((11, 12), (Day(1), Day(2)));
    }

    [Fact]
    public void Who_reads_the_morning_of_a_kept_day_again_gets_no_other_slot_for_it()
    {
        for (int times = 0; times < 3; times++)
        {
            Open(3);
            // Only a story variable changes, not the day, so the autosave differs from slot 3
            // although no time has passed.
            Fallowmere.Vn.VNDataManager.Instance!.SetData("second_morning", true);
            SaveGame.Instance!.SaveGameOnMove();
            Open(4);
        }
        // Had each of the three rounds taken a new slot, 2 and 5 would be in the list as well.
        Assert.Equal([1, 3, 4, Autosave], GameUtility.GetGameData()!.SavedSlots.Order());
    }

    [Theory]
    [InlineData(3, 9)]   // her own: the day there is written over after a question, what came after it is not
    [InlineData(4, 9)]
    public void Another_game_begins_and_the_days_before_it_stay(int slot, int found)
    {
        QLDataContainerManager.Instance!.StartNewGame(slot);
        run.Play(1);
        StartAgain();
        // Anna's day 9 moves from the autosave to slot 1 in both cases, and the new game stands at
        // day 1 in its slot and in the autosave.
        Assert.Equal((found, 1, 1), (Day(1), Day(slot), Day(Autosave)));
    }

    /// <summary>The game was stopped between the two writes, and the clock stands before the day that was kept there.</summary>
    [Fact]
    public void A_game_that_has_begun_in_the_slot_of_another_is_gone_on_with()
    {
        Open(3);
        // A minute of play gives the kept day a later stamp than the next run has at its start,
        // since its clock begins anew.
        run.Play(60);
        QLDataContainerManager.Instance!.UpdateSaveDataOnNewDay();
        run.Play(.1);
        string file = Path.Combine(Folder, "gameState3");
        byte[] kept = File.ReadAllBytes(file);
        StartAgain();
        PlayerDataContainer.Instance!.SquireName = "Carla";
        QLDataContainerManager.Instance!.StartNewGame(3);
        run.Play(1);
        run.Dispose();
        // Only slot 3 is set back. It has Anna's day with the later stamp again, while the
        // autosave has Carla's new game, and the title must name Carla.
        File.WriteAllBytes(file, kept);
        run = Start();
        Assert.Contains("Carla", run.Find("Title/Menu/About/Text").Need<Label>().Text);
    }

    [Fact]
    public void A_game_saved_in_2039_is_still_there_at_the_next_start()
    {
        Open(3);
        // In 2039 the seconds since 1970 no longer fit a signed 32-bit number.
        GameUtility.GetGamePlayer().SavedAt = new DateTimeOffset(2039, 1, 1, 0, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds();
        SleepAndSave();
        StartAgain();
        Assert.Equal([3, 4, Autosave], GameUtility.GetGameData()!.SavedSlots.Order());
    }

    /// <summary>A fetched game finds its slot by them.</summary>
    [Fact]
    public void Two_ways_on_from_a_day_differ_in_their_stamps_also_when_the_clock_stands_before_it()
    {
        Open(3);
        run.Play(60);
        QLDataContainerManager.Instance!.UpdateSaveDataOnNewDay();
        long[] stamps = [.. Enumerable.Range(0, 3).Select(_ =>
        {
            Open(3);   // clocks begin anew with each start
            return GameUtility.GetGamePlayer().SavedAt;
        })];
        // The stamps equal their distinct values only if no two of the three openings share one.
        Assert.Equal(stamps, stamps.Distinct());
    }

    [Fact]
    public void Where_no_slot_is_free_the_player_is_asked()
    {
        // Only the summaries are filled, with that of slot 4. That is enough to leave no free slot
        // for Anna's day 9.
        for (int slot = 1; slot <= 999; slot++) GameUtility.GetGameData()!.SetSaveData(slot, GameUtility.GetGameData()!.GetSaveData(4)!);
        Load(4);
        Assert.Matches("All slots are taken.*Anna, Wednesday 09", Asked());
        Click("Buttons/No");
        Assert.Equal(9, Day(Autosave));
    }

    [Fact]
    public void A_save_of_a_newer_version_is_told_and_kept_whole()
    {
        foreach (int slot in new[] { 3, Autosave })
        {
            // Both saves get a later version and a section that this program does not know,
            // written past the running game.
            var game = GamePlayerHandler.GetPlayerData(slot)!;
            game["saveVersion"] = "1.6.0_MOBILE";
            game["beehives"] = new Dictionary<string, object?> { ["north"] = 4 };
            SaveFile.Slot(slot).Write(Json.Write(game));
        }
        Click("Buttons/Continue");
        Assert.Equal(LocalizationService.GetLocalizedText("newerSaveText"), Asked());
        Click("Buttons/Yes");

        QLDataContainerManager.Instance!.StartNewGame(slot: 2);
        run.Play(1);
        // The new game in slot 2 pushed the autosave to slot 1, where the unknown section must
        // have arrived unchanged.
        var kept = GamePlayerHandler.GetPlayerData(1)!;
        Assert.Equal(("1.6.0_MOBILE", """{"north":4}"""), (kept["saveVersion"], Json.Write(kept["beehives"])));
    }

    /// <summary>The game was stopped between the two writes.</summary>
    [Fact]
    public void The_book_shows_the_day_that_a_slot_holds()
    {
        Open(3);
        string summaries = Path.Combine(Folder, "gameStateSaves");
        var (content, written) = (File.ReadAllBytes(summaries), File.GetLastWriteTimeUtc(summaries));
        PlayTo(7);
        QLDataContainerManager.Instance!.UpdateSaveDataOnNewDay();
        run.Dispose();
        // The summaries say day 6 again while slot 3 holds day 7. Their old write time is restored
        // too, so that they are older than the slot, as after a real stop.
        File.WriteAllBytes(summaries, content);
        File.SetLastWriteTimeUtc(summaries, written);
        run = Start();
        Assert.StartsWith("Monday 07", new SaveDataContainer(GameUtility.GetGameData()!.GetSaveData(3)!).Moment);
    }

    [Fact]
    public void The_account_keeps_what_a_newer_version_has_written()
    {
        var record = SaveFile.Record.Read()!;
        record["beehives"] = 4;
        SaveFile.Record.Write(Json.Write(record));
        StartAgain();
        // Unlocking a picture changes the account and has it written again; the unknown key must
        // survive that.
        GameUtility.GetGameData()!.setGalleryUnlocked("picture");
        run.Play(.1);
        Assert.Equal(4, SaveFile.Record.Read()!["beehives"]);
    }

    [Fact]
    public void Slots_of_impossible_numbers_stay_in_their_folder()
    {
        string odd = Path.Combine(Folder, "gameState600000");
        File.Copy(Path.Combine(Folder, "gameState3"), odd);
        // The slot has both a file and a summary, yet the load screen must stay at 9 pages and the
        // file must not be deleted.
        GameUtility.GetGameData()!.SetSaveData(600000, GameUtility.GetGameData()!.GetSaveData(3)!);
        GameStateManager.Instance!.PersistSavesData();
        StartAgain();
        Click("Buttons/LoadGame");
        Assert.Equal(9, run.Loop.Scenes.FindAll<Fallowmere.Extras.LoadGamePage>().Count);
        Assert.True(File.Exists(odd));
    }
}
