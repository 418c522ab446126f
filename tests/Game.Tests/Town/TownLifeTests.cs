using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Extras;
using Fallowmere.Lives;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;
using Plotwick;

namespace Fallowmere.Game.Tests.Town;

/// <summary>Squires who live until the harvest fair, and on from there.</summary>
public sealed class TownLifeTests : IDisposable
{
    const int DaysToTheFair = 59, AllPlaces = 13;

    static readonly int[] Hours = [7, 10, 14, 18, 21];

    readonly string home = Directory.CreateTempSubdirectory("fallowmere-").FullName;
    readonly HashSet<SpecificLocations> entered = [];
    readonly Squire squire;
    GameRun run;

    public TownLifeTests()
    {
        run = new(home);
        squire = new(run);
        squire.BeginGame();
    }

    public void Dispose()
    {
        squire.Dispose();
        run.Dispose();
        Directory.Delete(home, recursive: true);
    }

    static EventScenesManager Stories => EventScenesManager.Needed;
    static QLDataContainerManager Game => QLDataContainerManager.Needed;

    /// <summary>He looks everywhere and talks to everybody. In the end he stays with each of the five, one after the other.</summary>
    [Fact]
    public void A_friend_of_all_meets_every_story_and_every_ending()
    {
        Assert.Equal([Girls.FARMER, Girls.PRINCESS, Girls.HANDMAIDEN], GirlsDataContainer.Needed.GirlsList.Where(girl => girl.IsKnown).Select(girl => girl.GirlID));   // by name, since the first evening
        Assert.True(VNDataManager.Needed.GetBool(NewTownPlaceController.KnowsMarket));   // or his gold would be of no use
        for (int day = 0; day < DaysToTheFair; day++)
        {
            int date = Squire.Now.Day;
            foreach (int hour in Hours.TakeWhile(_ => Squire.Now.Day == date)) SpendHour(hour, hour + day, talks: true);   // a story may last until the morning
            squire.Sleep();
        }
        SpendTheEvening();

        Assert.All(GirlsDataContainer.Needed.GirlsList, girl => Assert.True(girl.WillShow, $"{girl.GirlID} was never met"));
        Assert.Equal(AllPlaces, entered.Count);
        HasMet(scene => !IsForTheLonely(scene) && !TwoHeartsTests.IsOfTwoHearts(scene));
        HadSomethingNewEachDay();

        int slot = Game.SaveSlot;
        foreach (string ending in Endings)
        {
            squire.Do("go back to the fair", () => Game.OpenGame(slot, () => Game.SetUpGame()));
            var girl = GirlsDataContainer.Needed.GetGirl(Stories.GetEventSceneByPath(ending)!.targetGirlCondition.TargetGirl)!;
            squire.Enter(SpecificLocations.PLAZA);
            squire.WantsToStay = true;
            squire.Meet(girl);
            BeginsAgain();
            Assert.True(girl.Cleared && girl.girlData.GetHighestArc() == (int)GirlData.ArcNumber.Four, $"{girl.GirlID} has forgotten him");
            Assert.False(VNDataManager.Needed.GetBool(girl.LockinVariable));
        }
        Assert.Equal(Endings.Count == GirlsDataContainer.Needed.GirlsList.Count, !Stories.GetEventSceneByPath(GameStories.Supper)!.hasAlreadyPlayedCondition.Pass);
        Assert.Empty(squire.Errors);
    }

    /// <summary>He does what the map tells him to, and never a word more.</summary>
    [Fact]
    public void Who_has_no_friends_has_a_fair_and_an_ending()
    {
        for (int day = 0; day < DaysToTheFair; day++)
        {
            foreach (int hour in Hours) SpendHour(hour, place: null, talks: false);
            squire.Sleep();
        }
        squire.WantsToStay = true;
        SpendTheEvening();

        HasMet(scene => scene.DirRoot == "Fair" || IsForTheLonely(scene));
        HadSomethingNewEachDay();
        if (Stories.GetEventSceneByPath("Special/quiet") is not null) BeginsAgain();
        Assert.Empty(squire.Errors);
    }

    /// <summary>Or he would read it again, and who leaves for another game at breakfast would leave a second game of the same day behind.</summary>
    [Fact]
    public void Who_keeps_a_day_keeps_what_its_morning_has_told()
    {
        for (int day = 0; day < 6; day++)
        {
            squire.Sleep();
            run.Play(.2);
            if (day > 1) Assert.True(GamePlayerHandler.GetPlayer(Game.SaveSlot).IsSameAs(GamePlayerHandler.GetPlayer(GameConstants.GAME_AUTOSAVE_SAVE_SLOT)), $"{Squire.Now.GetAnalyticsDateTime()}");
        }
        Assert.Contains(squire.Told, story => story.StartsWith("Mornings/", StringComparison.Ordinal));
    }

    /// <summary>Whether the kept morning or the next one has a story.</summary>
    [Fact]
    public void A_kept_day_stays_when_he_only_sleeps()
    {
        for (int night = 0; night < 6; night++)
        {
            squire.Sleep();
            int kept = Squire.Now.Day;
            squire.Sleep(keepsDay: false);
            run.Play(.2);
            Assert.Equal(kept, GamePlayerHandler.GetPlayer(Game.SaveSlot).GetDateDay);
        }
    }

    [Fact]
    public void Who_keeps_the_morning_of_the_fair_can_go_back_to_it()
    {
        TimeDataContainer.Needed.SetDateTime(new(1, 28, 20, 0));
        squire.Sleep();
        run.Play(.2);
        Assert.Equal(("2/30 2100", "2/30 0600"), (Squire.Now.GetAnalyticsDateTime(), GamePlayerHandler.GetPlayer(Game.SaveSlot).Date.GetAnalyticsDateTime()));
    }

    [Fact]
    public void Who_closes_the_window_while_the_light_goes_out_has_slept_and_saved()
    {
        squire.Sleep();
        TownController.Needed.ProcessEndDay(saveGame: true);
        run.Play(.1);
        run.Host.Quit();
        run.Dispose();
        run = new(home);
        run.OpenTitle();
        var game = GamePlayerHandler.GetPlayer(GameConstants.GAME_AUTOSAVE_SAVE_SLOT);
        Assert.Equal((2, 2), (game.GetDateDay, GamePlayerHandler.GetPlayer(int.Parse(game.GetOrigSaveSlot!)).GetDateDay));
        Assert.Empty(squire.Errors);
    }

    [Fact]
    public void Who_goes_to_bed_at_two_has_his_fair()
    {
        for (int day = 0; day < DaysToTheFair; day++)
        {
            TimeDataContainer.Needed.SetDateTime(14, 0);
            squire.Sleep();
        }
        HasMet(scene => scene.DirRoot == "Fair" && !scene.targetGirlCondition.IsConditionActive);
        Assert.Empty(squire.Errors);
    }

    /// <summary>He has asked for the battle, and not for the story.</summary>
    [Fact]
    public void Who_is_told_a_story_before_a_battle_gets_to_the_battle()
    {
        squire.Do("begin on the eighth day", () => LaterDay.Begin(0, 7, Girls.NOTGIRL, Girls.NOTGIRL));
        squire.Enter(SpecificLocations.OUTSKIRTS);
        run.Host.Click("Doors/Campaign");
        run.Host.Until(() =>
        {
            if (VNManager.Instance is { IsNormalMode: true, VN_Status: VN_STATUSES.RUNNING } story) story.ToggleInstaSkip();
            return Popup.Find<CampaignMap>() is not null;
        });
        Assert.Equal(EventTimings.CAMPAIGN_START, Stories.GetEventSceneByPath(VNDataManager.Needed.SceneToLoad)?.EventTiming);
        run.Play(1);
        Assert.False(TransitionHandler.Instance!.IsScreenBlack());
        Assert.Empty(squire.Errors);
    }

    [Fact]
    public void Who_never_says_yes_is_not_left_in_a_town_without_stories()
    {
        foreach (string played in (string[])["fair_done", "fair_day_after"]) VNDataManager.Needed.SetData(played, true);
        TimeDataContainer.Needed.SetDateTime(new(3, 28, 20, 0));
        squire.Sleep();
        Assert.Contains("Special/last_day", squire.Told);
        squire.Sleep();
        Assert.Contains("Special/year_ends", squire.Told);
        BeginsAgain();
        Assert.Empty(squire.Errors);
    }

    /// <summary>The last of five endings, and nobody sits through all the names.</summary>
    [Fact]
    public void Who_leaves_during_the_credits_finds_his_next_life_and_the_supper()
    {
        string[] endings = [.. AssetService.Needed.GetEncryptedFileData(EventScenesManager.Folder, "Fair")!.Split(',', ' ').Where(word => word.StartsWith("Global_", StringComparison.Ordinal))];
        Assert.Equal(GirlsDataContainer.Needed.GirlsList.Count, endings.Length);
        foreach (string ending in endings) VNDataManager.SetGlobalVariable(ending, "1");
        VNDataManager.Needed.DynamicSceneRaw = "createBlock\tStart\nloadCredits";
        run.Open(VNDataManager.VNScene);
        run.Play(5);
        GoOn();
        run.Play(8);
        Assert.Equal(GameStories.Supper, VNDataManager.Needed.SceneToLoad);   // he leaves here too
        squire.Do("have supper", GoOn);
        squire.Do("wake up", GoOn);
        Assert.Equal([GameStories.Supper, "Special/again"], squire.Told.TakeLast(2));
        Assert.Equal(1, GameUtility.GetGamePlayer().NewGamePlusCount);
    }

    /// <summary>The fair is waited for, and what ends a story or begins a life is not missed.</summary>
    [Fact]
    public void Who_goes_on_in_the_evening_is_told_of_no_morning() => Assert.All(
        Stories.EventScenes.Where(scene => scene.EventTiming == EventTimings.START_DAY && scene.Path is not ("Fair/morning" or "Fair/day_after" or "Special/year_ends" or "Special/again" or GameStories.Supper)),
        scene => Assert.InRange(scene.eventDayCondition.EndHr, 6, 12));

    [Fact]
    public void A_game_that_is_older_than_the_fair_gets_there()
    {
        TimeDataContainer.Needed.SetDateTime(new(2, 4, 14, 0));
        SaveGame.Instance!.SaveGameOnMove();
        squire.Do("go on", GoOn);
        HasMet(scene => scene.DirRoot == "Fair" && !scene.targetGirlCondition.IsConditionActive && scene.EventTiming == EventTimings.ENTER_PLACE);
        Assert.Empty(squire.Errors);
    }

    static void GoOn() => Game.OpenGame(GameConstants.GAME_AUTOSAVE_SAVE_SLOT, () => Game.SetUpGame());

    /// <summary>Of the stories of two months. Battles and training have their own, and some are for a second life.</summary>
    void HasMet(Func<EventScene, bool> test) => Assert.Equal("", string.Join(' ', Stories.EventScenes
        .Where(scene => scene.EventTiming is EventTimings.START_DAY or EventTimings.TALK_GIRL or EventTimings.ENTER_PLACE && scene.eventDayCondition.TargetMonth < 2
            && !scene.eventVariablesCondition.conditionToParse.Contains("PlayerAlreadyClearedGame") && test(scene))
        .Select(scene => scene.Path).Except(squire.Told).Distinct()));

    /// <summary>In the morning and once more later, until the fair; he reads at once what others would have left for another day.</summary>
    void HadSomethingNewEachDay() => Assert.Equal("", string.Join(' ', Enumerable.Range(0, DaysToTheFair).Select(day => squire.Diary.On(new(day / 30, day % 30, 0, 0))).Where(day => day.Stories.Count < 2)));

    /// <summary>A friend has found out by himself, and on the evening of the fair he hears something else.</summary>
    static bool IsForTheLonely(EventScene scene) => scene.Path == "Town/soup" || scene.Path.StartsWith("Fair/night_", StringComparison.Ordinal);

    /// <summary>Those that begin with a word to somebody.</summary>
    static List<string> Endings => [.. Stories.EventScenes.Where(scene => scene.EventTiming == EventTimings.TALK_GIRL
        && AssetService.Needed.GetEncryptedFileData($"{AssetBundleConstants.VN_SCENES}/{scene.DirRoot}", scene.EventName)?.Contains("toEpilogue") == true).Select(scene => scene.Path).Distinct()];

    // ---- His day ----

    /// <summary>Goes wherever a story waits, and then to one more place.</summary>
    /// <param name="place">Its number; null: he stays where he is.</param>
    void SpendHour(int hour, int? place, bool talks)
    {
        if (Squire.Now.Hour < hour) TimeDataContainer.Needed.SetDateTime(hour, 0);
        HashSet<EventScene> tried = [];
        while (Stories.DailyScenePool.FirstOrDefault(scene => IsWaiting(scene, talks) && tried.Add(scene)) is { } scene) LookAround(scene.locationCondition.TargetLocation, talks);
        if (place is { } number) LookAround((SpecificLocations)(1 + number % AllPlaces), talks);
    }

    static bool IsWaiting(EventScene scene, bool talks) => (scene.EventTiming == EventTimings.ENTER_PLACE || talks && scene.EventTiming == EventTimings.TALK_GIRL)
        && scene.eventDayCondition.Pass && scene.hasAlreadyPlayedCondition.Pass && scene.eventVariablesCondition.Pass && scene.locationCondition.IsConditionActive;

    void LookAround(SpecificLocations place, bool talks)
    {
        squire.Enter(place);
        entered.Add(place);
        bool hasTalked = false;
        foreach (var girl in talks ? Squire.People : [])
        {
            if (hasTalked && Stories.GetNearestSceneForGirl(girl.GirlID) is not { EventTiming: EventTimings.TALK_GIRL }) continue;
            squire.Meet(girl);
            hasTalked = true;
        }
    }

    /// <summary>A word with everybody at the fair, and then home.</summary>
    void SpendTheEvening()
    {
        squire.Enter(SpecificLocations.PLAZA);
        foreach (var girl in Squire.People) squire.Meet(girl);
        squire.Enter(SpecificLocations.FARM_HOUSE_EXTERIOR);
    }

    /// <summary>The fifth day, once more, and the fair is still to come.</summary>
    void BeginsAgain()
    {
        if (run.Loop.Scenes.Active.Name == GameConstants.SCENE_MAIN_MENU) squire.Do("continue", () => run.Host.Click("Continue"));   // there was a supper
        Assert.Equal((0, 4, true), (Squire.Now.Month, Squire.Now.Day, Game.HasSaveClearData));
        squire.Told.Clear();
        squire.Do("let time pass until the fair", () => TownController.Needed.ProcessSkipToDay(new(1, DaysToTheFair % 30, 6, 0)));
        Assert.Contains("Fair/knock", squire.Told);
    }
}
