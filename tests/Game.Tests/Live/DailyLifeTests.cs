/*
 * Checks what the game pays out by the day and for deeds, against a local server that the run
 * brings along. Each test starts signed in, in a new game with 1000 gold and 200 gems; gold
 * belongs to the loaded game, gems to the account. Claims go through the services into a journal
 * of transactions, and Settle waits until that journal is empty. Many tests then claim again, lose
 * an answer on the wire, or load a new game and put an old entry back, and compare gold and gems
 * to see that each reward came once. Ask goes to the server directly, as another device would.
 */
using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Server;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Game.Tests.Live;

/// <summary>Gifts of the day, missions, achievements, reminders.</summary>
public sealed class DailyLifeTests : IDisposable
{
    readonly GameRun run = GameRun.Begun();

    public DailyLifeTests()
    {
        // Signing in comes first, because missions and gems need the server. Loading the new
        // game's slot and then calling ManualLoad puts the fresh game into the instances that the
        // properties below read; the tests repeat this pair to throw away unsaved gold.
        run.SignIn();
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        QLDataContainerManager.Instance!.ManualLoad();
    }

    public void Dispose() => run.Dispose();

    static int Gold => PlayerDataContainer.Instance!.Gold;
    static int Gems => PlayerAccount.Gems;
    static GemTransationService Journal => GemTransationService.Instance!;
    static DailyMissionService Missions => DailyMissionService.Instance!;
    static AchievementService Medals => AchievementService.Instance!;
    static SquireData Squire => QLDataContainerManager.Instance!.Server_SquireData;

    /// <summary>The rewards have been seen, and all is on the disk.</summary>
    void Settle()
    {
        // An empty journal is the sign that the payments are through. Popups are closed after
        // that, and the last half second lets them go before the next click or key.
        run.Host.Until(() => Journal.CurrentTransations.Count == 0);
        run.Play(1);
        PopupService.Instance!.CloseAllPopups();
        run.Play(.5);
    }

    void Ask(string path, params (string, object?)[] fields)
    {
        var call = ServerService.Ask(path, fields);
        run.Host.Until(() => call.Response is not null);
        // Balances change only if there is an answer to take. A request that is refused leaves
        // them as they were, which the tests on unearned rewards rely on.
        if (call.Answer is { } answer) PlayerAccount.Take(answer);
    }

    // ---- The card ----

    [Theory]
    [InlineData("Buttons/Both")]
    [InlineData("Escape")]   // who only wants to get on loses nothing
    [InlineData("Enter")]
    public void Todays_gift_is_stamped_taken_twice_and_then_it_is_tomorrows_turn(string answer)
    {
        PopupService.Instance!.ShowDailyLoginRewards(fromMenu: false);
        run.Play(1.5);
        if (answer == "Enter") run.Host.Click("Card/Take");   // the mouse selects nothing in the question that follows
        else run.Host.Press(Key.Enter);   // on "Take it", which is selected
        run.Play(2);
        // Escape and Enter are names of keys and are pressed. "Buttons/Both" is not, so the parse
        // fails and it is clicked as a path.
        if (Enum.TryParse<Key>(answer, out var key)) run.Host.Press(key);
        else run.Host.Click("DoubleDailyLoginRewardAds/Panel/" + answer);
        run.Play(1);
        Assert.Equal((1100, 1, false), (Gold, Squire.CurrentLoginCount, Squire.HasDailyLogin));
        Settle();

        PopupService.Instance.ShowDailyLoginRewards(fromMenu: true);
        run.Play(.5);
        var days = run.Find("DailyLoginCanvasMobile/Card").GetAllInChildren<LoginRewardSlot>();
        Assert.Equal([true, false, false], days.Take(3).Select(day => day.checkMark!.ActiveSelf));
        Assert.True(days.ElementAt(1).shineMark!.ActiveSelf);
        Assert.Equal([false, true], days.Take(2).Select(day => day.grade!.ActiveSelf));   // gold has none, boots have
        // A second request on the same day, outside the card, must add nothing to the 1100.
        DailyRewardService.Instance!.GetDailyLogin(1);
        run.Play(2);
        Assert.Equal(1100, Gold);
    }

    [Fact]
    public void A_gift_whose_answer_was_lost_is_not_lost()
    {
        // While this is set the game does not hear the answer, so the gold stays at 1000. The
        // journal still knows of the request, and validating it later brings the 100 gold.
        run.Wire.LosesAnswers = true;
        DailyRewardService.Instance!.GetDailyLogin(2);
        run.Play(1);
        Assert.Equal(1000, Gold);
        run.Wire.LosesAnswers = false;
        LoadingMessageCanvasScript.Instance?.Close();
        Journal.ValidateTransations();
        Settle();
        Assert.Equal(1100, Gold);
    }

    // ---- Missions ----

    static int GoldFor(params IEnumerable<DailyMissionObject> missions) =>
        missions.SelectMany(mission => mission.RewardList).Where(reward => reward.RewardType == REWARD_TYPES.GOLD).Sum(reward => reward.Quantity);

    /// <summary>One of today's that pays gold.</summary>
    static DailyMissionObject Mission => Missions.DailyMissions.First(mission => GoldFor(mission) > 0);

    /// <summary>
    /// Fills the mission's counter by its whole threshold in one step, without marking or paying
    /// anything; claiming is a step of its own.
    /// </summary>
    static void Fulfil(DailyMissionObject mission) => Achievements.Count(mission.Counter, mission.MissionThreshold);

    [Fact]
    public void A_days_missions_are_one_of_each_kind_and_stay_until_the_next()
    {
        var today = Missions.DailyMissions;
        Assert.Equal([DailyMissionTypes.MISSION_MILKVUVAD, DailyMissionTypes.MISSION_PLAYCAMPAIGN, DailyMissionTypes.MISSION_VISITGIRL, DailyMissionTypes.MISSION_VISITPLACE],
            today.Select(mission => mission.MissionTypes).Take(4));
        Assert.Equal(DailyMissionTypes.MISSION_DAILY_MISSION_COUNT, today[^1].MissionTypes);
        // Another sign-in on the same day must not deal new missions.
        run.SignIn();
        Assert.Equal(today.Select(mission => mission.Id), Missions.DailyMissions.Select(mission => mission.Id));
    }

    [Fact]
    public void The_notice_board_pays_shows_it_and_can_be_left_with_the_keys()
    {
        Fulfil(Mission);
        PopupService.Instance!.ShowDailyMissionPopup();
        run.Play(1);
        run.Host.Click("Head/All");
        run.Play(1);
        run.Host.Click("AdRewardPopup/Panel/Take");
        run.Play(1);
        var done = Assert.Single(run.Find("DailyMissionCanvasMobile/Board/Sheets").GetAllInChildren<DailyMissionCell>(), sheet => sheet.disablePanel!.ActiveSelf);
        // Mission is looked up anew here. It finds the same one, because it goes by the reward and
        // not by whether it has been claimed.
        Assert.Equal(LocalizationService.GetXMLLocalizedText($"DAILYMISSION_TITLE_{Mission.Id}"), done.titleText!.Text);
        run.Host.Press(Key.Escape);
        run.Play(1);
        Assert.False(PopupService.Instance.CheckIfHasPopup());
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 6)]
    public void When_the_missions_have_had_their_time_the_server_says_whether_there_are_others(int hasNewDay, int sheets)
    {
        // One single frame of 95,000 seconds, about 26 hours, so that the missions are more than a
        // day old without playing that time.
        run.Host.Frames(1, seconds: 95_000);
        // The answer is laid down here instead of coming from the server, so that both cases can
        // be had: with 0 the board stays empty, with 1 it shows six sheets. The space between the
        // last braces is needed, as two together would count as the end of an inserted value in
        // this kind of string.
        run.Wire.Answers["/check_squire_daily_login"] = $$"""{"squire_data":{"gems":200,"consecutive_login":0,"reset_missions":{{hasNewDay}},"last_login":{"date":"2026-05-01 12:00:00"} } }""";
        PopupService.Instance!.ShowDailyMissionPopup();
        run.Play(3);
        Assert.Equal(sheets, run.Find("DailyMissionCanvasMobile/Board/Sheets").GetAllInChildren<DailyMissionCell>().Count(sheet => sheet.Object.ActiveInHierarchy));
        Assert.Equal(sheets == 0, run.Find("DailyMissionCanvasMobile/Board/Empty").ActiveSelf);
    }

    /// <summary>Also in a new game, and when the player has been to another device first, or the program has ended before it heard the answer.</summary>
    [Theory]
    [InlineData("board", false)]
    [InlineData("gift", false)]
    [InlineData("board", true)]
    [InlineData("gift", true)]
    [InlineData("sign-in", true)]
    [InlineData("sign-in", true, true)]
    public void A_new_real_day_begins_with_nothing_done(string hearsBy, bool isRenewedElsewhere, bool areSameAgain = false)
    {
        var today = Missions.DailyMissions;
        foreach (var mission in today) Fulfil(mission);
        Missions.ClaimMissions(today);
        run.Play(1);
        Settle();
        Assert.All(today, mission => Assert.True(mission.Claimed));
        run.Host.Frames(1, seconds: 95_000);
        // The new game is loaded after the day has passed, so what was claimed must be cleared by
        // the change of day and not by anything in a save.
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        QLDataContainerManager.Instance!.ManualLoad();

        // Missions 20 to 24 each move on by one, with 24 going round to 20, and the others stay:
        // 22 becomes "23-0". With areSameAgain the numbers do not change at all, and the game must
        // notice the new day without that hint.
        string others = string.Join('|', today.Select(mission => $"{(mission.Id == 24 && !areSameAgain ? 20 : mission.Id is >= 20 and < 24 && !areSameAgain ? mission.Id + 1 : mission.Id)}-0"));   // somebody else is to be visited
        if (isRenewedElsewhere)
        {
            var call = ServerService.Ask("/refresh_daily_mission?", ("missionString", others));
            run.Host.Until(() => call.Response is not null);
        }
        // For "board" neither line runs, and the game hears of the new day only when the popup
        // opens below.
        if (hearsBy == "sign-in") run.SignIn();
        if (hearsBy == "gift") DailyRewardService.Instance!.GetDailyLogin(1);
        run.Play(1);
        Settle();
        PopupService.Instance!.ShowDailyMissionPopup();
        run.Play(2);
        Assert.Equal(6, Missions.DailyMissions.Count);
        Assert.All(Missions.DailyMissions, mission => Assert.Equal((0, false), (mission.Progress, mission.Claimed)));
        // If another device was first, its choice holds, and this one must not deal a set of its
        // own.
        if (isRenewedElsewhere) Assert.Equal(others, string.Join('|', Missions.DailyMissions.Select(mission => $"{mission.Id}-0")));
    }

    [Fact]
    public void What_another_device_was_paid_for_stays_paid_and_counts_here()
    {
        // Each mission is written as its number and a state: 0 is open, 1 is done but not paid, 2
        // is paid. The first two are sent as paid, as if the player had taken them elsewhere.
        string state = string.Join('|', Missions.DailyMissions.Select((mission, place) => $"{mission.Id}-{(place < 2 ? 2 : 0)}"));
        Ask("/send_mission_progress?", ("missionString", state));
        run.SignIn();
        // The third is done and taken here. With the two from the other device that makes three,
        // which completes the last mission, the one that counts the others.
        Achievements.Count(Missions.DailyMissions[2].Counter);
        Missions.ClaimMissions([Missions.DailyMissions[2]]);
        run.Play(1);
        Settle();
        Assert.True(Missions.DailyMissions[^1].IsComplete);   // three of them
        run.SignIn();
        // The server's text has to show both changes: the third mission goes from 0 to 2, and
        // mission 70 from 0 to 1, since nobody has claimed it yet. The text is kept escaped and
        // has to be unescaped before it is compared.
        Assert.Equal(state.Replace($"{Missions.DailyMissions[2].Id}-0", $"{Missions.DailyMissions[2].Id}-2").Replace("70-0", "70-1"), Uri.UnescapeDataString(Squire.MissionString));
    }

    [Fact]
    public void The_menu_tells_once_of_what_can_be_taken()
    {
        Assert.False(GameData.isQuestExclamationActive);
        Fulfil(Mission);
        Assert.Equal((true, true), (GameData.isQuestExclamationActive, GameData.isMenuExclamationActive));
        GameData.isMenuExclamationActive = false;   // the player has opened it
        // The mission is complete already, so counting on must not light the menu's mark again.
        // The quest's mark stays until the reward is taken, and something new, such as the
        // achievement below, lights both.
        Fulfil(Mission);
        Assert.Equal((true, false), (GameData.isQuestExclamationActive, GameData.isMenuExclamationActive));
        Missions.ClaimMissions(Missions.DailyMissions);
        run.Play(1);
        Settle();
        Assert.False(GameData.isQuestExclamationActive);
        Achievements.Unlock(77);
        Assert.Equal((true, true), (GameData.isQuestExclamationActive, GameData.isMenuExclamationActive));
    }

    [Fact]
    public void What_is_done_pays_once_and_all_together()
    {
        var done = Missions.DailyMissions.Take(3).ToList();
        done.ForEach(Fulfil);
        Assert.True(GameData.isQuestExclamationActive);
        // The first claim pays three missions, and this completes the counting mission, which only
        // the second claim can pay. The whole is done twice, and the second round must change
        // nothing.
        for (int times = 0; times < 2; times++)
        {
            Missions.ClaimMissions(Missions.DailyMissions);
            run.Play(1);
            Settle();
            Missions.ClaimMissions(Missions.DailyMissions);   // three have been paid, and that is a mission too
            run.Play(1);
            Settle();
        }
        // The gold is that of the three missions, the 5 gems are from the counting mission, and
        // these four are marked as claimed.
        Assert.Equal((1000 + GoldFor(done), 205, 4), (Gold, Gems, Missions.DailyMissions.Count(mission => mission.Claimed)));
        run.SignIn();   // and the server tells its own side
        Assert.Equal(4, Missions.DailyMissions.Count(mission => mission.Claimed));
    }

    /// <summary>The account knows that they are paid, the game has not been saved with the gold.</summary>
    [Fact]
    public void A_mission_that_was_marked_is_paid_after_a_sudden_end()
    {
        int gold = 1000 + GoldFor(Mission);
        Fulfil(Mission);
        Missions.ClaimMissions(Missions.DailyMissions);
        // Waits for the gold only, because the entry is needed while it is still in the journal;
        // after Settle it would be gone.
        run.Host.Until(() => Gold == gold);
        var entry = Assert.Single(Journal.CurrentTransations);
        Assert.Matches("^[a-z0-9]{11}$", entry.TransactionKey);   // as servers know them
        Settle();
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        QLDataContainerManager.Instance!.ManualLoad();
        // Loading has taken the gold away, and the entry is put back as a journal that outlived
        // the game would have it. Validating twice must pay it once.
        Journal.CurrentTransations.Add(entry);
        for (int start = 0; start < 2; start++) Journal.ValidateTransations();
        Assert.Equal(gold, Gold);
    }

    [Fact]
    public void New_missions_have_their_time_and_bring_no_second_gems_before()
    {
        // Read only for what the property does: the day's missions have to be dealt before they
        // can be counted.
        _ = Missions.DailyMissions;
        Achievements.Count(TrackedStats_DailyMission.DAILY_MISSION_COUNT, 3);
        Ask("/get_daily_quest_gem?", ("key", "first"));
        Ask("/refresh_daily_mission?", ("missionString", "10-0"));
        // The key differs from the first, so the server cannot refuse it as a mere repetition. It
        // has to know that the gems of this time were given, although the missions were replaced
        // in between: 200 + 5 and no more.
        Ask("/get_daily_quest_gem?", ("key", "second"));
        Assert.Equal(205, Gems);
    }

    /// <summary>
    /// Number 40 comes twice and is taken once, and 46 arrives as paid. In the second case no entry
    /// can be used, and the missions that were there must stay. The raw list holds false for a
    /// mission that has been claimed.
    /// </summary>
    [Theory]
    [InlineData("40-0|46-2|40-1", new[] { 40, 46 }, new[] { 46 })]
    [InlineData("nonsense|9999-1", new int[0], new int[0])]
    public void Another_device_hands_its_missions_over(string text, int[] ids, int[] claimed)
    {
        var before = Missions.DailyMissions.Select(mission => mission.Id).ToArray();
        Missions.FromServerString(Uri.EscapeDataString(text));
        Assert.Equal(ids.Length == 0 ? before : ids, Missions.DailyMissions.Select(mission => mission.Id));
        Assert.Equal(claimed, GameUtility.GetGameData()!.GetCurrentMissionsRaw().Where(mission => !mission.Value).Select(mission => mission.Key));
    }

    [Fact]
    public void Who_asks_for_rewards_that_he_has_not_earned_gets_none()
    {
        _ = Missions.DailyMissions;
        Ask("/send_mission_progress?", ("missionString", "70-1"));
        Ask("/get_daily_quest_gem?", ("key", "mission"));
        Ask("/get_achievement_gem?", ("achievement_id", 79), ("key", "one"));
        // Asks for 200 numbers at once, none of them unlocked, and the balance must stay at 200.
        // The refusals must not mark anything as paid either, as number 79 still brings its 10
        // gems once it is earned.
        Ask("/get_achievements_gem?", ("achievement_ids", Enumerable.Range(0, 200).ToArray()), ("key", "all"));
        Assert.Equal(200, Gems);
        Achievements.Unlock(79);   // and is not punished for it
        Ask("/get_achievements_gem?", ("achievement_ids", new[] { 79 }), ("key", "earned"));
        Assert.Equal(210, Gems);
    }

    // ---- Achievements ----

    [Fact]
    public void Enemies_are_counted_for_each_game()
    {
        var medals = new CampaignAchievementManager();
        // Adds that many kills one by one and tells whether achievement 98 is unlocked after them.
        bool IsReachedAfter(int kills)
        {
            for (; kills > 0; kills--) medals.UnlockAchievement69Kills();
            return GameUtility.GetGameData()!.IsAchievementUnlocked("98");
        }
        Assert.False(IsReachedAfter(40));
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        // 40 + 68 = 108 kills would be more than the 69 needed, but they are from two games and
        // must not be added up. One more in the second game is enough.
        Assert.False(IsReachedAfter(68));
        Assert.Equal(68, Medals.GetAchievementData("98")!.Progress);   // what the notice board shows
        Assert.True(IsReachedAfter(1));
        // This number runs on through both games, 40 + 68 + 1, unlike the progress read above,
        // which starts anew with each.
        Assert.Equal(109, Medals.GetAchievementProgress(98));
    }

    [Fact]
    public void Counting_reaches_achievements_and_each_is_told_and_paid_once()
    {
        // One short of the threshold, so the first count in the loop reaches it and the second
        // goes beyond it.
        Achievements.Count(TrackedStats_Achievements.CAMPAIGN_KILLS, 68);
        Assert.Equal((68, 69, false), (Medals.GetAchievementProgress(98), Medals.GetAchievementThreshold(98), GameUtility.GetGameData()!.IsAchievementUnlocked("98")));
        for (int times = 0; times < 2; times++)
        {
            Achievements.Count(TrackedStats_Achievements.CAMPAIGN_KILLS);
            Achievements.Unlock(77);
        }
        // Two banners take 8 seconds and four would take 16, so after 13 none may be left only if
        // nothing was told twice.
        run.Play(13);   // two banners of four seconds, and not four
        Assert.Null(run.Loop.Scenes.Find<NotifUIController>());
        for (int times = 0; times < 2; times++)
        {
            Medals.ClaimAchievements(Medals.All);
            run.Play(1);
            Settle();
        }
        // Of the two achievements, 77 brings the 100 gold and 98 the 10 gems; the second round of
        // claims adds nothing.
        Assert.Equal((1100, 210), (Gold, Gems));
        Assert.False(Medals.HasClaimable);
    }

    /// <summary>Gold is the game's to give, and the server remembers that it has been given. Here the game has run on meanwhile.</summary>
    [Fact]
    public void A_medal_is_paid_on_one_device_only()
    {
        Achievements.Unlock(77);
        Achievements.Unlock(78);
        // The server pays number 77 to somebody else first. The claim of both then brings only the
        // 50 gold of 78, and 77 must not stay open as something that can still be taken.
        var others = ServerService.Ask("/get_achievements_gem?", ("achievement_ids", new[] { 77 }), ("key", "another"));
        run.Host.Until(() => others.Response is not null);
        Medals.ClaimAchievements(Medals.All);
        run.Play(1);
        Settle();
        Assert.Equal((1050, false), (Gold, Medals.HasClaimable));
    }

    [Fact]
    public void By_keys_each_medal_is_seen_from_near()
    {
        // A key is pressed before the panel opens, so that the game takes the player for one
        // without a pointer.
        run.Host.Press(Key.Down);
        PopupService.Instance!.ShowAchievementsPopupMobile();
        run.Play(.5);
        var panel = run.Loop.Scenes.Find<AchievementsController>()!;
        var seen = panel.Current;
        run.Host.Press(Key.Down);
        Assert.NotSame(seen, panel.Current);
    }

    [Theory]
    [InlineData(Key.None)]   // with the pointer
    [InlineData(Key.Right)]
    public void The_medals_open_at_the_one_that_waits_to_be_taken(Key device)
    {
        Achievements.Unlock(98);
        // The last device used has to be settled before the panel opens. The click goes to the
        // corner of the screen, where it serves only to bring in the pointer.
        if (device != Key.None) run.Host.Press(device);
        else run.Host.ClickAt(new(1, 1));
        PopupService.Instance!.ShowAchievementsPopupMobile();
        run.Play(.5);
        Assert.Equal("98", run.Loop.Scenes.Find<AchievementsController>()!.Current.id);
        Assert.Contains(run.Host.Reachable(), control => control.Get<AchievementCellScript>() is { openMark.ActiveSelf: true });
    }

    /// <summary>Nothing in it can be chosen.</summary>
    [Theory]
    [InlineData("arrows")]
    [InlineData("cross")]
    [InlineData("stick")]
    public void What_the_chest_holds_is_read_to_its_end_and_back_without_the_pointer(string way)
    {
        PopupService.Instance!.ShowGachaRates();
        run.Play(.5);
        var view = run.Find("GachaRatesCanvasMobile/Panel/Rates").Need<ScrollView>();
        // A stick at rest may report a slight tilt. Three seconds of it must not move the view
        // from 1, the top; 0 is the end of the list.
        run.Host.Pad[PadAxis.LeftY] = -.08f;   // let go of
        run.Play(3);
        Assert.Equal(1, view.VerticalPosition);
        Move(down: true);
        Assert.Equal(0, view.VerticalPosition);
        Move(down: false);
        Assert.Equal(1, view.VerticalPosition);

        void Move(bool down)
        {
            // In frames, which makes 10 seconds at 60 a second, long enough to go from one end of
            // the list to the other.
            const int Long = 600;
            if (way == "arrows") run.Host.Press(down ? Key.Down : Key.Up, Long);
            else if (way == "cross") run.Host.Press(down ? PadButton.Down : PadButton.Up, Long);
            else
            {
                run.Host.Pad[PadAxis.LeftY] = down ? -1 : 1;
                run.Host.Frames(Long);
                // The stick keeps its value until it is set again, so it is let go by hand;
                // otherwise the view would go on scrolling.
                run.Host.Pad[PadAxis.LeftY] = 0;
            }
        }
    }

    [Fact]
    public void An_achievement_whose_answer_was_lost_is_paid_with_the_next_ones()
    {
        Achievements.Unlock(79);
        run.Wire.LosesAnswers = true;
        Medals.ClaimAchievements(Medals.All);
        run.Play(1);
        run.Wire.LosesAnswers = false;
        LoadingMessageCanvasScript.Instance?.Close();
        Achievements.Unlock(80);
        Medals.ClaimAchievements(Medals.All);
        run.Play(1);
        Settle();
        // Both medals are paid by the second claim, 200 + 10 + 15: the first must be neither
        // forgotten for its lost answer nor paid twice.
        Assert.Equal(225, Gems);
        Assert.False(Medals.HasClaimable);
    }

    /// <summary>Of two, only the one with gems concerns the server. The game ends before it was saved with the gold of the other.</summary>
    [Fact]
    public void What_was_taken_together_comes_together_after_a_sudden_end()
    {
        Achievements.Unlock(77);
        Achievements.Unlock(79);
        Medals.ClaimAchievements(Medals.All);
        run.Host.Until(() => Gold == 1100);
        // There must be one entry for both medals, or part of the reward could be lost when only
        // some of it is known after the end.
        var entry = Assert.Single(Journal.CurrentTransations);
        Settle();
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        QLDataContainerManager.Instance!.ManualLoad();
        Journal.CurrentTransations.Add(entry);
        Journal.ValidateTransations();
        // The gold comes again, as the new game did not have it. The gems were already on the
        // account and must not become 220.
        Assert.Equal((1100, 210), (Gold, Gems));
    }

    [Fact]
    public void A_skill_in_two_games_is_no_higher_than_in_the_better_one()
    {
        // Reach sets a mark that is never lowered, where Count adds: 5 after 6 leaves 6, and only
        // the 10 unlocks the achievement.
        Achievements.Reach(TrackedStats_Achievements.MAX_STR, 6);
        Achievements.Reach(TrackedStats_Achievements.MAX_STR, 5);
        Assert.Equal(6, Medals.GetAchievementProgress(85));
        Achievements.Reach(TrackedStats_Achievements.MAX_STR, 10);
        Assert.True(GameUtility.GetGameData()!.IsAchievementUnlocked("85"));
    }

    // ---- Reminders ----

    [Theory]
    [InlineData(1, 23)]
    [InlineData(30, 18)]   // the first day has passed without him
    public void Who_goes_away_is_reminded_a_day_after_the_last_gift(int hoursAgo, int hoursToGo)
    {
        var reminders = run.Loop.Scenes.Find<PhoneNotifService>() ?? PhoneNotifService.Instance!;
        // The login is set back from the run's own clock, in Unix seconds. A gift taken 1 hour ago
        // gives a reminder in 24 - 1 = 23 hours; after 30 hours the first day is over, and it
        // comes in 48 - 30 = 18. The second one follows six hours later.
        GameUtility.GetGameData()!.lastLoginDate = (int)run.Host.Now.ToUnixTimeSeconds() - hoursAgo * 3600;
        reminders.SendSquireNotifs();
        Assert.Equal([hoursToGo, hoursToGo + 6], reminders.Scheduled.Select(reminder => (int)Math.Round((reminder.FireAt - run.Host.Now.LocalDateTime).TotalHours)));
        Assert.Equal("Rozy asks where you have been.", reminders.Scheduled[1].Message);
        // Written out before the return, because reading the records back clears what was
        // scheduled.
        var kept = reminders.ToDict();
        reminders.FromDict(kept);   // an early return
        Assert.Empty(reminders.Scheduled);
        // Each record is read back and compared by its contents. If something that tells the
        // reminders apart were lost on the way, two would be equal and the count would be too
        // small.
        Assert.Equal(kept.Count, kept.Values.Select(record => PhoneNotifData.FromDict((Dictionary<string, object?>)record!)).Distinct().Count());
    }
}
