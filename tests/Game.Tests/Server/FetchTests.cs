using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Server;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Game.Tests.Server;

/// <summary>One account on two devices. Each has its own folder, and both have the same server.</summary>
public sealed class FetchTests : AccountTest
{
    const int Autosave = GameConstants.GAME_AUTOSAVE_SAVE_SLOT;

    string device = "first";

    /// <summary>Makes the account on the first device; the second one comes to it by address.</summary>
    public FetchTests()
    {
        ComeAsGuest();
        OpenAccount();
        AddAddress();
    }

    /// <summary>Ends the game here, and starts it on the other device.</summary>
    void GoTo(string other)
    {
        run.Dispose();
        string[] own = ["State", "preferences.json", "preferences.json.bak"];
        foreach (var (from, to) in ((string, string)[])[(home, Path.Combine(home, device)), (Path.Combine(home, other), home)])
        {
            if (!Directory.Exists(from)) continue;
            Directory.CreateDirectory(to);
            foreach (string name in own.Where(name => Path.Exists(Path.Combine(from, name)))) Directory.Move(Path.Combine(from, name), Path.Combine(to, name));
        }
        bool isNew = !Directory.Exists(Path.Combine(home, other));
        device = other;
        run = Start();
        if (isNew)
        {
            run.Host.Until(IsShown<MobileLoginCanvasScript>, 5);
            run.Play(.5);
            ComeBack();
        }
        AwaitTitle();
        run.Play(1);
    }

    void Play(int slot, int day, int gold)
    {
        PlayWith(gold, slot);
        Sleep(day);
    }

    /// <summary>And saves.</summary>
    void Sleep(int day)
    {
        TimeDataContainer.Instance!.SetDateTime(new(0, day - 1, 6, 0));
        SaveGame.Saves.GiveSlot();
        QLDataContainerManager.Instance!.UpdateSaveDataOnNewDay();
        run.Play(.5);
    }

    /// <summary>Day 6 here, then day 9 on the other device, and back. Both are stored.</summary>
    void PlayOnBoth()
    {
        Play(slot: 3, day: 6, gold: 20);
        Store();
        GoTo("second");
        run.Play(60);   // clocks begin anew with each start
        Play(slot: 3, day: 9, gold: 300);
        Store();
        GoTo("first");
        GoOn();
    }

    void Store()
    {
        bool? isStored = null;
        KRV_CloudSaveService.Instance!.BackupFilesToCloud(done => isStored = done);
        run.Host.Until(() => isStored is not null, 5);
        Assert.True(isStored);
    }

    string FileOf(int slot) => Path.Combine(home, "State/v11/gameState" + slot);

    void AskToFetch()
    {
        OpenAccount();
        Press("cloudFetchText");
        run.Play(.5);
        Click("Yes");
    }

    void Fetch()
    {
        SceneService.Instance!.LoadScene(Title);
        AwaitTitle();
        AskToFetch();
        run.Host.Until(() => SceneService.Instance?.CurrentScene == "startScene", 10);
        AwaitTitle();
        run.Play(1);
    }

    void GoOn()
    {
        Click("Buttons/Continue");
        run.Host.Until(() => SceneService.Instance!.CurrentScene != Title, 5);
        run.Play(1);
    }

    static int Day => TimeDataContainer.Instance!.CurrentDateTime.Day + 1;

    /// <summary>Slot and gold of each game that is kept.</summary>
    static string Kept => string.Join(" ", GameUtility.GetGameData()!.SavedSlots.Where(slot => slot != Autosave).Order().Select(slot => $"{slot}:{GoldIn(slot)}"));

    /// <summary>The stored game was in slot 3 of the first device.</summary>
    /// <param name="slot">Of the second device's own game.</param>
    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 3)]
    [InlineData(true, 5)]
    public void A_fetched_game_goes_on_and_takes_nothing_from_those_that_are_here(bool isStoredLast, int slot)
    {
        Play(slot: 3, day: 6, gold: 300);
        Store();
        GoTo("second");
        Play(slot, day: 9, gold: 20);
        PlayerDataContainer.Instance!.AddGold(30);
        SaveGame.Instance!.SaveGameOnMove();   // and this is in the autosave alone
        if (isStoredLast)
        {
            GoTo("first");
            GoOn();
            Store();
            GoTo("second");
        }
        Fetch();
        GoOn();
        Assert.Equal((1300, 6), (PlayerDataContainer.Instance!.Gold, Day));
        string kept = $"1:1300 2:1050 {slot}:1020";   // the first is from the sign-in: it had to make room for a new game
        Assert.Equal(kept, Kept);
        Sleep(7);
        Store();
        Assert.Equal((kept, 7), (Kept, GamePlayerHandler.GetPlayer(1).GetDateDay + 1));
        GoTo("first");
        Fetch();
        GoOn();
        Assert.Equal(7, Day);
        Sleep(8);   // here it has a slot, as that holds an earlier day of it
        Assert.Equal("3:1300", Kept);
    }

    [Theory]
    [InlineData(".DS_Store")]
    [InlineData("desktop.ini")]
    public void What_a_system_leaves_among_the_saves_is_in_nobodys_way(string file)
    {
        Play(slot: 3, day: 6, gold: 300);
        Store();
        Sleep(7);
        File.WriteAllText(Path.Combine(home, "State/v11", file), "");
        Fetch();
        GoOn();
        Assert.Equal((6, "3:1300"), (Day, Kept));
    }

    /// <summary>As on a full disk: a file lies where the new folder is to be put together.</summary>
    [Fact]
    public void Who_cannot_get_his_stored_game_stays_in_the_one_he_has()
    {
        Play(slot: 3, day: 6, gold: 300);
        Store();
        Sleep(7);
        File.WriteAllText(Path.Combine(home, "State/TempState"), "");
        SceneService.Instance!.LoadScene(Title);
        AwaitTitle();
        AskToFetch();
        run.Host.Until(() => Question == Text("savesStayText"), 5);
        run.Play(1);
        Assert.Equal((false, 7), (TransitionHandler.Instance!.IsScreenBlack(), GamePlayerHandler.GetPlayer(Autosave).GetDateDay + 1));
    }

    /// <summary>This shows only when the game begins anew: files lie where the old folder is to go.</summary>
    [Fact]
    public void Saves_that_cannot_be_put_by_stay_in_use()
    {
        Play(slot: 3, day: 6, gold: 300);
        Store();
        Sleep(7);
        Fetch();
        foreach (string folder in Directory.GetDirectories(Path.Combine(home, "State/Backup")))
        {
            Directory.Delete(folder, recursive: true);
            File.WriteAllText(folder, "");
        }
        GoOn();
        Sleep(8);
        Fetch();
        Assert.Equal((Text("savesStayText"), 8), (Question, GamePlayerHandler.GetPlayer(Autosave).GetDateDay + 1));
        StartAgain();
        AwaitTitle();
        Assert.Equal(8, GamePlayerHandler.GetPlayer(Autosave).GetDateDay + 1);
    }

    [Fact]
    public void With_all_slots_full_a_fetched_game_takes_the_place_of_another_only_after_a_question()
    {
        Play(slot: 3, day: 6, gold: 300);
        Store();
        GoTo("second");
        Play(slot: 3, day: 9, gold: 20);
        foreach (int slot in Enumerable.Range(1, 999).Where(slot => slot != 3)) File.Copy(FileOf(3), FileOf(slot), overwrite: true);
        PlayerDataContainer.Instance!.AddGold(30);
        SaveGame.Instance!.SaveGameOnMove();
        StartAgain();
        AwaitTitle();
        AskToFetch();
        run.Host.Until(() => Question.StartsWith("All slots are taken"), 5);
        run.Play(.5);
        Click("No");
        Assert.Equal(1050, GoldIn(Autosave));
    }

    /// <summary>This one was away for long, and its server does not say at the sign-in that there is something newer.</summary>
    [Theory]
    [InlineData("No", 1300)]
    [InlineData("Yes", 1020)]
    public void What_another_device_has_stored_since_is_written_over_only_after_a_question(string answer, int gold)
    {
        PlayOnBoth();
        run.Open(VNDataManager.VNScene);   // this morning has a story: who reads it would answer unawares
        TransitionHandler.Instance!.FadeInScene(false);
        KRV_CloudSaveService.Instance!.StoreQuietly();
        run.Play(2);
        Assert.Equal("", Question);
        run.Open(QLDataContainerManager.TownScene);
        TransitionHandler.Instance!.FadeInScene(false);
        run.Play(2);
        Assert.Contains("Wednesday 09", Question);
        Click(answer);
        run.Play(2);
        KRV_CloudSaveService.Instance.StoreQuietly();
        run.Play(2);
        Assert.Equal("", Question);   // once is enough
        Fetch();
        Assert.Equal(gold, GoldIn(Autosave));
    }

    [Fact]
    public void Who_signs_in_again_finds_his_newer_games_where_they_were()
    {
        Play(slot: 3, day: 6, gold: 20);
        Store();
        Sleep(7);
        EarnAndSignInAgain();
        Assert.Equal((1025, "3:1020", 7), (GoldIn(Autosave), Kept, GamePlayerHandler.GetPlayer(3).GetDateDay + 1));
    }

    [Fact]
    public void Who_signs_in_again_gets_what_he_has_played_elsewhere_and_keeps_what_is_here()
    {
        PlayOnBoth();
        EarnAndSignInAgain();
        Assert.Contains(Text("newerSaveFetchedText"), Question);
        Assert.Contains("slot 1", Question);
        Assert.Equal((1300, "1:1025 3:1020"), (GoldIn(Autosave), Kept));
    }

    [Fact]
    public void Who_signs_out_and_in_finds_everything_as_it_was()
    {
        Play(slot: 3, day: 6, gold: 20);
        VNDataManager.Instance!.SetData("vel_lockin", true);
        Sleep(6);
        PlayerDataContainer.Instance!.AddGold(5);
        SaveGame.Instance!.SaveGameOnMove();
        var shown = Record.GetSaveData(3);
        SceneService.Instance!.LoadScene(Title);
        AwaitTitle();
        for (int times = 0; times < 2; times++)
        {
            File.SetAttributes(FileOf(3), FileAttributes.ReadOnly);   // as out of a backup
            SignOut();
            ComeBack();
            Assert.Equal((1025, "3:1020", ""), (GoldIn(Autosave), Kept, Question));
            Assert.Equal(shown, Record.GetSaveData(3));
        }
    }

    [Fact]
    public void What_a_guest_has_played_and_seen_stays_with_him()
    {
        Play(slot: 3, day: 6, gold: 20);
        SceneService.Instance!.LoadScene(Title);
        AwaitTitle();
        SignOut();
        ComeAsGuest();
        Play(slot: 5, day: 6, gold: 7);
        Record.setGalleryUnlocked("picture");
        GoOverToAccount();
        Assert.Equal(("3:1020", false), (Kept, Record.isGalleryUnlocked("picture")));
        SignOut();
        ComeAsGuest();
        Assert.Equal(("5:1007", true), (Kept, Record.isGalleryUnlocked("picture")));
    }

    [Fact]
    public void What_was_taken_on_one_device_is_taken_on_the_other()
    {
        Play(slot: 3, day: 6, gold: 0);
        GoTo("second");   // where all letters are full
        Assert.True(SquirePresentService.Instance!.HasUnclaimed);
        GoTo("first");
        GoOn();
        Achievements.Unlock(77);
        SquirePresentService.Instance!.ClaimAllPresents(() => { });
        run.Play(2);
        AchievementService.Instance!.ClaimAchievements(AchievementService.Instance.All);
        run.Play(2);
        Assert.Equal(1150, PlayerDataContainer.Instance!.Gold);
        GoTo("second");
        Assert.Equal((false, true), (SquirePresentService.Instance!.HasUnclaimed, Record.IsAchievementClaimed("77")));
    }

    [Fact]
    public void Medals_count_on_from_the_larger_of_two_numbers()
    {
        const TrackedStats_Achievements Milk = TrackedStats_Achievements.MILKED_VUVAD, Gifts = TrackedStats_Achievements.GIFT_GIVEN;
        Play(slot: 3, day: 6, gold: 20);
        Store();
        GoTo("second");
        run.Play(60);   // clocks begin anew with each start
        Play(slot: 3, day: 9, gold: 300);
        Achievements.Count(Milk, 4);
        Achievements.Count(Gifts, 3);
        Store();
        GoTo("first");
        GoOn();
        Achievements.Count(Milk, 40);
        Achievements.Count(TrackedStats_DailyMission.DAILY_VUVAD_MILK);
        Fetch();
        var stats = StatService.Instance!;
        Assert.Equal((40, 3, 0), (stats.GetStat(Milk), stats.GetStat(Gifts), stats.GetStat(TrackedStats_DailyMission.DAILY_VUVAD_MILK)));   // the last goes with the missions of that day
    }

    /// <summary>Stored in between, and perhaps gone on with on another device, which has had something too.</summary>
    [Theory]
    [InlineData(false, 600, 2)]
    [InlineData(true, 630, 2)]
    public void Who_fetches_his_game_has_in_all_of_its_days_what_the_account_gave_him_anywhere(bool isPlayedElsewhere, int given, int walks)
    {
        Play(slot: 3, day: 6, gold: 0);
        Earn(100);
        Store();
        Earn(500);
        if (isPlayedElsewhere)
        {
            GoTo("second");
            run.Play(60);   // clocks begin anew with each start
            GoOn();
            Earn(30);
            Store();
            GoTo("first");
        }
        Fetch();
        GoOn();
        Assert.Equal((1000 + given, walks), (PlayerDataContainer.Instance!.Gold, Record.GetStatsData()["walks"]));
        QLDataContainerManager.Instance!.OpenGame(3, () => { });
        Assert.Equal(1000 + given, PlayerDataContainer.Instance.Gold);
    }

    void Earn(int gold)
    {
        Record.SetStatsData(new Dictionary<string, int> { ["walks"] = Record.GetStatsData().GetValueOrDefault("walks") + 1 });
        GemTransationService.Instance!.Grant([new(REWARD_TYPES.GOLD, Quantity: gold)]);
        run.Play(2);
        PopupService.Instance!.CloseAllPopups();
        run.Play(1);
    }

    void EarnAndSignInAgain()
    {
        PlayerDataContainer.Instance!.AddGold(5);
        SaveGame.Instance!.SaveGameOnMove();
        SignInAgain();
    }

    /// <summary>His token is damaged, so that he has to.</summary>
    void SignInAgain()
    {
        LoseAccess();
        ComeBack();
    }
}
