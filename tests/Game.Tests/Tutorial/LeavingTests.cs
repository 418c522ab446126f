/*
 * Leaves the game at awkward moments, opens it again and checks that progress, presents and pay
 * are neither lost nor given twice. All runs of a test share the folder home, so that a new
 * GameRun finds what the former one saved. GoToTitle stays in the same run, while CloseWindow and
 * LosePower replace it; GoOn then opens the autosave. FollowUntil joins these to a Pupil, which
 * plays the lessons and stories between two departures.
 */
using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Tutorial;
using Fallowmere.Vn;
using KRVBase;
using static Fallowmere.Tutorial.TUTORIAL_PHASES;

namespace Fallowmere.Game.Tests.Tutorial;

/// <summary>Players who leave in the middle of it all, and go on some other day: what was given stays given, once, and nothing waits for ever.</summary>
public sealed class LeavingTests : IDisposable
{
    const string Town = QLDataContainerManager.TownScene;

    readonly string home = Directory.CreateTempSubdirectory("fallowmere-").FullName;
    /// <summary>
    /// Not readonly, because closing the window or losing power puts a new run in its place.
    /// Whatever holds on to the old one, such as a Pupil, has to be made anew.
    /// </summary>
    GameRun run;

    public LeavingTests() => run = GameRun.SignedIn(home);

    public void Dispose()
    {
        // The run goes before its folder, which it may still be using.
        run.Dispose();
        Directory.Delete(home, recursive: true);
    }

    /// <summary>
    /// These ask for the current instance at each use, since a value kept from before a restart
    /// would belong to the former run.
    /// </summary>
    static QLDataContainerManager Game => QLDataContainerManager.Instance!;
    static PlayerDataContainer Squire => PlayerDataContainer.Instance!;
    static string Scene => SceneService.Instance!.CurrentScene;
    /// <summary>
    /// Both are needed: a story can be running with no lesson, and a lesson can be running in town.
    /// </summary>
    static bool IsFree => Game.currentTutorialPhase == ZERO && Scene == Town;
    static string Things => string.Join(' ', InventoryDataContainer.Instance!.m_Items.Select(stack => $"{stack.Quantity}x{stack.ItemID}"));
    static bool Is(string variable) => VNDataManager.Instance!.GetBool(variable);

    void GoToTitle()
    {
        GameMenuUI.Instance!.ReturnToMain();
        run.Play(2);
    }

    void CloseWindow()
    {
        run.Host.Quit();
        run.Dispose();
        run = GameRun.SignedIn(home);
    }

    /// <summary>
    /// Unlike CloseWindow this neither quits nor disposes the run, so nothing that the game does on
    /// quitting can be relied on afterwards.
    /// </summary>
    void LosePower()
    {
        run.StopMachine();
        run = GameRun.SignedIn(home);
    }

    void GoOn() => Open(GameConstants.GAME_AUTOSAVE_SAVE_SLOT);

    void Open(int slot)
    {
        Game.OpenGame(slot, () => Game.SetUpGame());
        run.Play(1);
    }

    // ---- The first days ----

    readonly HashSet<string> left = [];

    /// <summary>Does what he is shown, and leaves once in each part of each lesson, in each story, and at what each has brought.</summary>
    /// <param name="moment">So many steps after it has begun.</param>
    void FollowUntil(Func<bool> isDone, int moment)
    {
        // The way is picked by the number of departures so far, and that has already been raised
        // when it is read: the first is 1 and closes the window, the second loses power, the third
        // goes to the title. The count carries on through all lessons of a test.
        Action[] ways = [GoToTitle, CloseWindow, LosePower];
        string part = "";
        int steps = 0;
        while (!isDone())
        {
            bool leaves = false;
            // The pupil stops for either reason, and leaves tells which. It stays false when the
            // goal is reached, and the outer loop then ends.
            new Pupil(run).FollowUntil(() => isDone() || (leaves = IsTimeToLeave()));
            if (!leaves) continue;
            ways[left.Count % ways.Length]();
            GoOn();
        }

        bool IsTimeToLeave()
        {
            // IsKept is part of the key, so one story counts as two parts, before and after it is
            // kept, and is left once in each.
            string now = $"{Game.currentTutorialPhase} {(VNManager.Instance is { } story ? $"{VNDataManager.Instance!.SceneToLoad} {story.IsKept}" : "")}";
            steps = now == part ? steps + 1 : 0;
            part = now;
            // Add comes last and runs only at the right step, so a part that is over sooner is not
            // marked. It returns false for a part already left, which keeps him from leaving there
            // for ever. With moment 2, he leaves at the third look in a row at the same part.
            return steps == moment && left.Add(part);
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(5)]
    [InlineData(int.MaxValue)]   // never
    public void Who_leaves_wherever_he_can_has_learnt_and_been_given_the_same(int moment)
    {
        Game.StartNewGame();
        run.Play(1);
        FollowUntil(() => Is("met_rozera_jobs") && IsFree, moment);   // the first evening, and the cow
        run.Play(3);
        TownController.Instance!.ProcessEndDay(saveGame: true);
        FollowUntil(() => Is("town_awake") && IsFree, moment);   // the book on the desk
        run.Play(3);
        TimeDataContainer.Instance!.SetDateTime(11, 0);
        NewTownPlacesController.Instance!.TransitionsToSpecificPlace(SpecificLocations.TAVERN);
        FollowUntil(() => Is("town_pie") && IsFree, moment);
        // The same totals are expected for every moment, also for the row that never leaves. A
        // reward lost or given twice on the way would change one of them.
        Assert.Equal((4, 1030, 19f, "2x221", 12), (Squire.GetStat(PlayerStats.CHARISMA).CurrentExp, Squire.Gold, GirlsDataContainer.Instance!.GetGirl(Girls.FARMER)!.Affection, Things,
            TimeDataContainer.Instance.CurrentDateTime.Hour));
    }

    // ---- While the light goes out ----

    /// <summary>The town is there until it is dark, and saves itself when the window is closed.</summary>
    [Theory]
    [InlineData("Gift")]
    [InlineData("Topic")]
    public void A_present_is_given_and_a_question_asked_once_she_answers(string control)
    {
        // The callback prepares the day, the meeting and the one present before the game is set
        // up.
        Game.StartNewGame(before: () =>
        {
            TimeDataContainer.Instance!.SetDateTime(new(0, 8, 13, 0));
            VNDataManager.Instance!.SetData("met_vel", true);
            InventoryDataContainer.Instance!.AddItem(190, 1);
            Squire.SetPlayerLocation(SpecificLocations.BARRACKS);
        });
        run.Play(8);
        run.Host.Click("Heroines/Vel");
        run.Play(1);
        if (control == "Gift") run.Host.Press(Key.Backspace);
        run.Host.Click(run.Host.Reachable().First(seen => seen.Name == control));
        // No time is played between the click and the closing, so her answer is still to come. The
        // present must then still be his, and neither of the day's two chances used up.
        CloseWindow();
        GoOn();
        Assert.Equal(("1x190", false, false), (Things, Vel.alreadyGiftedToday, Vel.alreadySpokeToday));
    }

    static GirlController Vel => GirlsDataContainer.Instance!.GetGirl(Girls.WARRIOR)!;

    [Theory]
    [InlineData(13, SpecificLocations.CLINIC)]
    [InlineData(23, SpecificLocations.FARM_HOUSE_ROOM)]
    public void A_way_that_has_taken_its_time_has_led_somewhere(int hour, SpecificLocations place)
    {
        Game.StartNewGame(before: () => TimeDataContainer.Instance!.SetDateTime(new(0, 8, hour, 45)));
        run.Play(8);
        var town = TownController.Instance!;
        // The walk begins and the window closes at once. The first row must find him at the
        // clinic, the second, begun at 23:45, in his own room.
        PlayerTownController.Instance!.Move(TownLocations.CLINIC, town.mapPathsHandler!.FindPath(town.FindNode(TownLocations.FARM_HOUSE), town.FindNode(TownLocations.CLINIC)!)!);
        CloseWindow();
        GoOn();
        Assert.Equal(place, Squire.LastPlayerSpecificLocation);
    }

    [Fact]
    public void The_lesson_at_the_bed_is_over_with_the_night_that_he_has_paid_for()
    {
        Game.StartNewGame(before: () =>
        {
            TimeDataContainer.Instance!.SetDateTime(new(0, 0, 20, 0));
            Squire.SetPlayerLocation(SpecificLocations.FARM_HOUSE_ROOM);
            Game.currentTutorialPhase = TWENTYSECOND;
        });
        new Pupil(run).FollowUntil(() => Popup.Find<RestSelectionController>() is not null);
        run.Play(.5);
        run.Host.Click("RestSave");
        // Power goes one call of Frames after the lesson has ended, so by then the end of the
        // lesson must already have been stored together with the night.
        run.Host.Until(() => Game.currentTutorialPhase == ZERO);
        run.Host.Frames();
        LosePower();
        GoOn();
        new Pupil(run).FollowUntil(() => TimeDataContainer.Instance!.CurrentDateTime.Day == 1);
        // One below the maximum shows what the night has left him with after the restart.
        Assert.Equal(EnergyDataContainer.MAX_ENERGY - 1, EnergyDataContainer.Instance!.CurrentEnergy);
    }

    // ---- Stories ----

    /// <summary>What the cow is for: it leads on to the next part of the lesson, which begins in this game and in no other.</summary>
    [Theory]
    [InlineData(false, "unsavedProgLostText", GIFT_FARM_VN_SCENE, 0)]
    [InlineData(true, "savedProgText", GIFT_CLICK_VUVAD, 8)]
    public void A_story_is_over_when_it_tells_what_it_has_brought(bool isTold, string answer, TUTORIAL_PHASES goesOnWith, float friendship)
    {
        const int other = 2, waits = 1;   // the first free slot takes the game that another follows
        // The order counts: the game with the story is started last, so it is the one being
        // played, and the evening game already waits in slot 2.
        foreach (var (slot, phase, hour) in new[] { (other, ZERO, 20), (GameConstants.GAME_AUTOSAVE_SAVE_SLOT, GIFT_FARM_VN_SCENE, 7) })
        {
            Game.StartNewGame(slot, () =>
            {
                TimeDataContainer.Instance!.SetDateTime(new(0, 1, hour, 0));
                VNDataManager.Instance!.SetData("second_morning", true);
                Squire.SetPlayerLocation(SpecificLocations.FARM_HOUSE_EXTERIOR);
                Game.currentTutorialPhase = phase;
            });
            run.Play(1);
        }
        // Two moments of the same story: either it has been kept, or the friendship has already
        // risen in memory while the story is not yet kept. The second must be undone on return,
        // hence the expected 0.
        new Pupil(run).FollowUntil(() => isTold ? VNManager.Instance is { IsKept: true } : GirlsDataContainer.Instance!.GetGirl(Girls.FARMER)!.Affection > 0);
        Assert.Equal(LocalizationService.GetLocalizedText(answer), SaveGame.SaveAndTell());
        GoToTitle();
        Open(other);
        run.Play(8);
        // The other game must show neither the lesson nor the story of the one just left.
        Assert.Equal((ZERO, Town), (Game.currentTutorialPhase, Scene));
        Open(waits);
        run.Play(8);
        // If the story was kept, he is in town with the next part and a friendship of 8; if not,
        // the story is there again from the phase before it.
        Assert.Equal((goesOnWith, isTold ? Town : VNDataManager.VNScene, friendship), (Game.currentTutorialPhase, Scene, GirlsDataContainer.Instance!.GetGirl(Girls.FARMER)!.Affection));
    }

    [Fact]
    public void Who_knows_the_way_has_heard_the_first_story()
    {
        // Set before the new game starts, so that the first evening already finds it. The pupil
        // then takes the last answer offered.
        VNDataManager.SetGlobalVariable("GLOBAL_first_evening", "1");
        Game.StartNewGame();
        new Pupil(run) { TakesLastAnswer = true }.FollowUntil(() => VNManager.Instance is { IsKept: true });
        LosePower();
        GoOn();
        run.Play(3);
        Assert.Equal((ZERO, Town), (Game.currentTutorialPhase, Scene));
    }

    // ---- Battles ----

    [Theory]
    [InlineData(10, true, "Dizi/level10")]
    [InlineData(1, true, "Dizi/after_win_")]
    [InlineData(1, false, "Dizi/after_loss_")]
    [InlineData(0, false, "Prologue11/campaign_after")]
    public void A_battle_that_was_fought_is_told_and_paid(int stage, bool isWon, string story)
    {
        Game.StartNewGame(before: () => TimeDataContainer.Instance!.SetDateTime(new(0, 8, 13, 0)));
        run.Play(8);
        int gold = Squire.Gold;
        CampaignMap.Begin(stage);
        run.Host.Until(() => CampaignController.Instance is not null, 10);
        // Adds a known prize, so that a victory must bring exactly two of item 110 and a defeat
        // none.
        CampaignController.Instance!.Stage.items.Add(new() { itemID = 110, quantity = 2 });
        CampaignController.Instance.ExitCampaign(isWon);
        // Taken out now, because the restarts below replace the run and the result is expected to
        // be gone at the end.
        var result = CampaignDataContainer.Instance!.campaignResult!;
        int share = 2 * result.SquireShare;
        string told = result.story;
        for (int times = 0; times < 2; times++)   // as the light goes out, and in the story
        {
            run.Play(.2);
            LosePower();
            GoOn();
            run.Host.Until(() => Scene == VNDataManager.VNScene, 10);
            // The same story and the same 16:00 after each restart: going on again must neither
            // pick another story nor let the clock advance a second time.
            Assert.Equal((told, 16), (VNDataManager.Instance!.SceneToLoad, TimeDataContainer.Instance!.CurrentDateTime.Hour));
        }
        Assert.StartsWith(story, told);
        new Pupil(run).FollowUntil(() => VNManager.Instance is { IsKept: true });
        CloseWindow();
        GoOn();
        run.Play(8);
        // The share is paid for defeats too, while the items and the cleared stage come with a
        // victory alone. After a defeat, the cleared stage stays at -1.
        Assert.Equal((Town, gold + share, isWon ? 2 : null, isWon ? stage : -1),
            (Scene, Squire.Gold, InventoryDataContainer.Instance!.GetItem(110)?.Quantity, GameUtility.GetGamePlayer().CampaignClearedStages));
        Assert.Null(CampaignDataContainer.Instance!.campaignResult);
    }

    /// <summary>A mod had told it, and is no longer there.</summary>
    [Fact]
    public void A_battle_is_paid_also_when_its_story_has_gone()
    {
        Game.StartNewGame(before: () => TimeDataContainer.Instance!.SetDateTime(new(0, 8, 16, 0)));
        run.Play(8);
        // Put in place by hand, without a battle, so that the story path can be one that leads
        // nowhere. The pay must come and the result be cleared all the same.
        CampaignDataContainer.Instance!.campaignResult = new() { stageID = 3, isVictory = true, fixedGold = 4000, story = "Dizi/gone" };
        GoToTitle();
        GoOn();
        new Pupil(run).FollowUntil(() => VNManager.Instance is { IsKept: true });
        Assert.Equal((1020, null), (Squire.Gold, CampaignDataContainer.Instance!.campaignResult));
    }

    /// <summary>After some of them the knight has much to say.</summary>
    [Fact]
    public void Who_leaves_at_the_last_words_of_a_battle_has_fought_it()
    {
        Game.StartNewGame(before: () => TimeDataContainer.Instance!.SetDateTime(new(0, 8, 13, 0)));
        run.Play(8);
        CampaignMap.Begin(1);
        run.Host.Until(() =>
        {
            if (CampaignController.Instance is { sayDialogue.IsPlaying: true }) run.Host.Press(Key.Space);
            return CampaignController.Instance is { CampaignState: CampaignStates.SELECTING_ACTION };
        });
        CampaignController.Instance!.GiveUp();
        run.Host.Frames();
        // Makes sure that he is still in the battle scene when power goes. The result must
        // therefore be stored before the closing words are over, or the autosave would not open in
        // the story at 16:00.
        Assert.Equal(CampaignDataContainer.BattleScene, Scene);
        LosePower();
        GoOn();
        Assert.Equal((VNDataManager.VNScene, 16), (Scene, TimeDataContainer.Instance!.CurrentDateTime.Hour));
    }
}
