/*
 * Checks the town from single rules of the day up to whole evenings, nights and mornings.
 * DayRuleTests and CalendarTitleTests ask for results directly, while TownDayTests and PlacesTests
 * start a new game, open gameSceneV2 and act through clicks, keys and the game's services. Those
 * services are singletons, so a test sets location, clock and story variables first, then opens or
 * enters a place, and plays enough seconds for fades and scene changes before it checks. Stories
 * are added as table rows, after the pending ones have been cleared.
 */
using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Tutorial;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Game.Tests.Town;

/// <summary>The rules of a day, without a town.</summary>
public sealed class DayRuleTests
{
    /// <summary>
    /// Months and days count from 0: day 3 at 21:30 leads to day 4 at six, and day 29 to day 0 of
    /// the next month. From midnight until six the day stays as it is. Oversleeping changes only
    /// the hour, from 6 to 12.
    /// </summary>
    [Theory]
    [InlineData(0, 3, 21, 30, false, 0, 4, 6)]
    [InlineData(0, 29, 22, 0, false, 1, 0, 6)]     // a month has 30 days
    [InlineData(0, 4, 0, 0, false, 0, 4, 6)]       // after midnight the date has changed already
    [InlineData(0, 4, 0, 30, false, 0, 4, 6)]
    [InlineData(0, 4, 5, 59, false, 0, 4, 6)]
    [InlineData(0, 4, 0, 15, true, 0, 4, 12)]
    public void Who_sleeps_wakes(int month, int day, int hour, int minute, bool oversleeps, int wakeMonth, int wakeDay, int wakeHour)
    {
        var morning = TownController.WakeUpTime(new(month, day, hour, minute), oversleeps);
        Assert.Equal((wakeMonth, wakeDay, wakeHour, 0), (morning.Month, morning.Day, morning.Hour, morning.Mins));
    }

    /// <summary>
    /// The 14 handed to IsTired is the hour at which tiredness begins. It lasts past midnight until
    /// six, so 14 and 5 are tired hours, 13 and 6 are not. A day that has ended makes him tired at
    /// 9 as well.
    /// </summary>
    [Theory]
    [InlineData(13, false, false)]
    [InlineData(14, false, true)]
    [InlineData(5, false, true)]
    [InlineData(6, false, false)]
    [InlineData(9, true, true)]   // the day is over
    public void The_squire_is_tired(int hour, bool isDayEnded, bool tired) => Assert.Equal(tired, TownController.IsTired(hour, 14, isDayEnded));

    /// <summary>
    /// Both ends matter: midnight sharp is still in time and 0:01 is too late, 5:59 is too late and
    /// 6:00 belongs to the new day.
    /// </summary>
    [Theory]
    [InlineData(0, 0, false)]
    [InlineData(0, 1, true)]
    [InlineData(5, 59, true)]
    [InlineData(6, 0, false)]
    [InlineData(23, 59, false)]
    public void Who_comes_home_so_late_oversleeps(int hour, int minute, bool late) => Assert.Equal(late, PlayerTownController.OversleepsAt(new(0, 5, hour, minute)));

    /// <summary>
    /// The hour depends on the day: Monday has its offer in the morning, Saturday in the afternoon.
    /// isAfter takes the offer away and isOpenAgain gives it back, but only at the right hour, as
    /// Monday afternoon with both set shows.
    /// </summary>
    [Theory]
    [InlineData(DayStatuses.MORNING, Days.MONDAY, false, false, true)]
    [InlineData(DayStatuses.MORNING, Days.SATURDAY, false, false, false)]
    [InlineData(DayStatuses.MORNING, Days.MONDAY, true, false, false)]
    [InlineData(DayStatuses.MORNING, Days.MONDAY, true, true, true)]
    [InlineData(DayStatuses.AFTERNOON, Days.SATURDAY, false, false, true)]
    [InlineData(DayStatuses.AFTERNOON, Days.MONDAY, true, true, false)]
    [InlineData(DayStatuses.EVENING, Days.MONDAY, false, false, false)]
    public void The_knight_can_be_followed(DayStatuses time, Days day, bool isAfter, bool isOpenAgain, bool offered) =>
        Assert.Equal(offered, NewTownPlaceController.OffersCampaign(time, day, isAfter, isOpenAgain));
}

public sealed class CalendarTitleTests
{
    [Theory]
    [InlineData("EN", "Month II")]
    [InlineData("ZH", "2月")]
    [InlineData("DE", "Monat II")]
    public void Each_language_counts_months_in_its_way(string language, string title)
    {
        using var run = GameRun.Begun();
        SqlText.Choose(language);
        // The argument counts months from 0, so 1 is the second month in each of the titles.
        Assert.Equal(title, MedivalDateTime.GetMonthTitle(1));
    }
}

/// <summary>The real town, from the evening to the morning.</summary>
public sealed class TownDayTests : IDisposable
{
    /// <summary>
    /// The story scene gets an empty file. The tests need only the name of the active scene and
    /// SceneToLoad to know which story was begun, so none has to be played through.
    /// </summary>
    readonly GameRun run = GameRun.Begun(files: ("scenes/vnScene.xml", GameRun.EmptyScene));

    /// <summary>
    /// xUnit makes a new instance for each case, so each one begins with its own run, signed in and
    /// with a new game loaded.
    /// </summary>
    public TownDayTests()
    {
        run.SignIn();   // sleeping costs energy
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        QLDataContainerManager.Instance!.ManualLoad();
    }

    public void Dispose() => run.Dispose();

    HeadlessHost Hands => run.Host;
    /// <summary>
    /// These are properties and not fields: each use asks for the Instance of that moment, so they
    /// also serve after a test has opened the scene again.
    /// </summary>
    static TimeDataContainer Clock => TimeDataContainer.Instance!;
    static NewTownPlacesController Places => NewTownPlacesController.Instance!;
    /// <summary>
    /// Gives month, day and time as text, with month and day counted from 1: month 0, day 7 at six
    /// is "1/8 0600".
    /// </summary>
    static string Now => Clock.CurrentDateTime.GetAnalyticsDateTime();

    /// <summary>
    /// Enters on month 0, day 6, which Now shows as 1/7. Pending stories are dropped first, so a
    /// test that wants some has to read them in after this call, or use the other overload.
    /// </summary>
    void Enter(SpecificLocations place, int hour, int minute = 0)
    {
        EventScenesManager.Instance!.ClearCurrentEventScenes();   // nothing happens
        Enter(place, new(0, 6, hour, minute));
    }

    /// <summary>
    /// Place and time are set before the scene opens, because the town starts from them. The player
    /// has two locations, the exact place and the node of the map it belongs to, and both are set
    /// so that they agree. This overload keeps pending stories.
    /// </summary>
    void Enter(SpecificLocations place, MedivalDateTime time)
    {
        PlayerDataContainer.Instance!.SetPlayerLocation(place);
        PlayerDataContainer.Instance.SetPlayerLocation(QLUtilities.ConvertSpecificLocationToLocation(place));
        Clock.SetDateTime(time);
        Clock.IsDayEnded = false;
        run.Open("gameSceneV2");
        TransitionHandler.Instance!.SetSceneToWhite();
        run.Play(1);
    }

    [Theory]
    [InlineData(21, false, "Sleep until the morning?")]
    [InlineData(0, false, "Sleep until the morning?")]
    [InlineData(0, true, "Sleep until noon?")]   // he has come home too late
    public void The_bed_says_until_when_he_sleeps(int hour, bool oversleeps, string question)
    {
        Enter(SpecificLocations.FARM_HOUSE_ROOM, hour, 30);
        // Both cases at 0:30 have the same clock, so it is this flag and not the hour that turns
        // the question from morning to noon. It is set after Enter and before EndDay opens the
        // choice.
        PlayerDataContainer.Instance!.IsOversleep = oversleeps;
        TownController.Instance!.EndDay(null);
        run.Play(.5);
        Hands.Click("Rest");
        run.Play(.5);
        Assert.Contains(question, run.Find("ConfirmationCanvas").GetAllInChildren<Label>().Select(label => label.Text));
    }

    [Theory]
    [InlineData("RestSave", true)]
    [InlineData("Rest", false)]
    public void A_night_brings_the_next_morning(string way, bool saves)
    {
        // With this set, the night must leave campcooldown true and campOpen false, which is
        // checked below together with the time.
        VNDataManager.Instance!.SetData("campafter", true);
        Enter(SpecificLocations.FARM_HOUSE_ROOM, 21);
        Hands.Click("Desk/Bed");
        run.Play(.5);
        Hands.Click(way);
        run.Play(.5);
        // RestSave goes to sleep at once, while Rest asks first and needs a Yes.
        if (!saves) Hands.Click("Yes");
        run.Play(12);
        // The morning has to survive leaving and loading in both cases, also when the player chose
        // to rest without saving. The check of the black screen and the click on the door then
        // show that the loaded town can be used.
        LeaveAndGoOn();
        Assert.Equal(("1/8 0600", false), (Now, TransitionHandler.Instance!.IsScreenBlack()));
        Assert.Equal((true, false), (VNDataManager.Instance.GetBool("campcooldown"), VNDataManager.Instance.GetBool("campOpen")));
        Hands.Click("Doors/Back");
        run.Play(1);
        Assert.Equal(SpecificLocations.FARM_HOUSE_LIVINGROOM, Places.CurrentSpecificLocation);
    }

    /// <summary>
    /// Only month 0, day 0 goes without the gift. The case of month 1, day 0 shows that the first
    /// day of a later month is not taken for the first of the game.
    /// </summary>
    [Theory]
    [InlineData(0, 0, false)]   // he has enough to learn
    [InlineData(0, 1, true)]
    [InlineData(1, 0, true)]
    public void The_daily_gift_waits_on_the_map_on_all_days_but_the_first(int month, int day, bool waits)
    {
        EventScenesManager.Instance!.ClearCurrentEventScenes();
        Enter(SpecificLocations.NONE, new(month, day, 8, 0));
        Assert.Equal(waits, Popup.Find<DailyLoginController>() is not null);
    }

    [Fact]
    public void With_all_slots_full_the_player_says_which_day_gives_way_to_the_new_one()
    {
        Enter(SpecificLocations.FARM_HOUSE_ROOM, 21);
        // One save is written to the autosave slot and then copied to the slots 1 to 999, which
        // leaves no free one for the coming morning. The energy is noted before the bed is
        // clicked, since the night takes 1.
        QLDataContainerManager.Instance!.SaveSlot = GameConstants.GAME_AUTOSAVE_SAVE_SLOT;
        SaveGame.Instance!.SaveGameOnMove();
        var record = GameUtility.GetGameData()!;
        for (int slot = 1; slot <= 999; slot++) record.SetSaveData(slot, record.GetSaveData(GameConstants.GAME_AUTOSAVE_SAVE_SLOT)!);
        int energy = EnergyDataContainer.Instance!.CurrentEnergy;
        Hands.Click("Desk/Bed");
        run.Play(.5);
        Hands.Click("RestSave");
        run.Play(1);
        // The list counts from 0, so its second entry is slot 2, the one that FindPlayer(2) reads
        // below.
        Hands.Click(run.Loop.Scenes.FindAll<Fallowmere.Extras.LoadGamePage>()[0].SlotObjects[1].Object);
        run.Play(.5);
        Hands.Click("ConfirmationCanvas/Panel/Buttons/Yes");
        run.Play(12);
        // Slot 2 must hold day 7, counted from 0, which is the same day that Now shows as 1/8.
        Assert.Equal(("1/8 0600", 7, energy - 1), (Now, GamePlayerHandler.FindPlayer(2)?.GetDateDay, EnergyDataContainer.Instance.CurrentEnergy));
    }

    [Fact]
    public void A_journey_by_calendar_keeps_the_day_to_which_it_leads()
    {
        Enter(SpecificLocations.FARM_HOUSE_ROOM, 21);
        // The second journey starts where the first has ended. After each one slot 1 must hold the
        // day of arrival, 9 and then 10, and not the day on which he set out.
        for (int day = 9; day < 11; day++)
        {
            TownController.Instance!.ProcessSkipToDay(new(0, day, 6, 0));
            run.Play(10);
            Assert.Equal(day, GamePlayerHandler.FindPlayer(1)?.GetDateDay);
        }
    }

    [Theory]
    [InlineData(0, 2, 6, "", true)]
    [InlineData(0, 2, 6, "town_awake", false)]   // he has heard this morning's story, and comes back on the same morning
    [InlineData(1, 29, 6, "", true)]
    [InlineData(1, 29, 0, "", false)]            // the fair waits until he has slept
    public void A_morning_has_one_story(int month, int day, int hour, string heard, bool hasStory)
    {
        VoiceLines.AreWanted = false;   // nobody asks whether to fetch them
        // The state is built, saved and loaded again, because the story of the morning is chosen
        // when a game is opened. ReachedTown is set in each case, so only date, hour and what was
        // heard make the difference.
        Clock.SetDateTime(new(month, day, hour, 0));
        VNDataManager.Instance!.SetData(TownController.ReachedTown, true);
        // An unlocked calendar entry is what marks a story as heard. With town_awake unlocked the
        // same morning opens the town and not the story.
        if (heard != "") CalendarDataContainer.Instance!.UnlockCalendarDesc(heard);
        SaveGame.Instance!.SaveGameOnMove();
        run.Play(.1);
        QLDataContainerManager.Instance!.OpenGame(GameConstants.GAME_AUTOSAVE_SAVE_SLOT, () => QLDataContainerManager.Instance.SetUpGame());
        run.Play(8);
        Assert.Equal(hasStory ? VNDataManager.VNScene : "gameSceneV2", run.Loop.Scenes.Active.Name);
    }

    /// <summary>One piece fades out, and the next one in: no piece bursts in, and none is heard in bed that nobody has asked for.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]   // to a day chosen in the calendar
    public void The_music_falls_asleep_and_wakes_with_the_squire(bool skips)
    {
        // A fade from 1 to 0 in half a second changes the volume by 2 a second, or 2/60 in a frame
        // at 60 a second. The limit of 2.5/60 leaves a quarter more for uneven frames.
        const float Step = 2.5f / 60;   // fades last half a second, and a frame is a little more or less
        Enter(SpecificLocations.FARM_HOUSE_ROOM, 21);
        if (skips) TownController.Instance!.ProcessSkipToDay(new(0, 9, 6, 0));
        else TownController.Instance!.ProcessEndDay(saveGame: false);
        // The list begins with the night piece at full volume, so a jump in the very first frame
        // is noticed too.
        var heard = new List<(string Piece, float Volume)> { (NewTownPlaceController.Night, 1) };
        for (int frame = 0; frame < 12 * 60; frame++)
        {
            run.Host.Frames();
            // A source that does not play is noted down with volume 0. A piece that stops or
            // starts while it is loud therefore shows as a jump between two neighbours in the
            // list.
            heard.Add(SoundService.Instance!.BGMSource is { IsPlaying: true, Clip: { } clip } source ? (clip.Name, source.Volume) : ("", 0));
        }
        // Zipping the list with itself moved on by one compares each frame with the one after it.
        Assert.All(heard.Zip(heard.Skip(1)), pair => Assert.InRange(MathF.Abs(pair.Second.Volume - pair.First.Volume), 0, Step));
        // Folds equal neighbours into one, which leaves the order of pieces: night, silence, farm.
        // A piece heard in between would add an entry and fail.
        Assert.Equal([NewTownPlaceController.Night, "", "BGMFarm"], heard.Select(moment => moment.Piece).Aggregate(new List<string>(), (pieces, piece) =>
        {
            if (pieces.LastOrDefault() != piece) pieces.Add(piece);
            return pieces;
        }));
        Assert.Equal(1, heard[^1].Volume);
    }

    [Fact]
    public void The_marks_of_the_map_reach_every_place()
    {
        Enter(SpecificLocations.FARM_HOUSE_ROOM, 8);
        // NONE is in the set from the start, so Add returns false at the end of a chain of
        // ChildLocation and the inner loop stops. It also stops at a place already marked, which
        // keeps a ring of places from running on for ever. What no chain reaches is left over in
        // the last check.
        HashSet<SpecificLocations> marked = [SpecificLocations.NONE];
        foreach (var node in Enum.GetValues<TownLocations>())
            for (var at = node.StartingPlace(); marked.Add(at);) at = Places.Find(at)!.ChildLocation;
        Assert.Empty(Enum.GetValues<SpecificLocations>().Except(marked));
    }

    [Fact]
    public void A_story_without_music_of_its_own_has_that_of_its_place()
    {
        Enter(SpecificLocations.TAVERN, 11);
        // Entered at 11, the tavern already plays its own piece. The story must keep it at full
        // volume and not start it anew.
        VNDataManager.Instance!.LoadVNScene("Town/candle", loadScene: true);
        run.Play(2);
        Assert.Equal("vnScene", run.Loop.Scenes.Active.Name);
        Assert.Equal(("BGMTavern", 1f), (SoundService.Instance!.BGMSource!.Clip!.Name, SoundService.Instance.BGMSource.Volume));
        run.Open("gameSceneV2");
        run.Play(1);
        // One second in the tavern, two in the story and one back in town make about 4. A piece
        // started again on the way back would stand near 1.
        Assert.InRange(SoundService.Instance.BGMSource.Time, 4, 6);   // and it goes on in town
    }

    /// <summary>Back from one he meets the next, but none again that he has just been told: not every story notes down that it was.</summary>
    [Fact]
    public void Stories_that_wait_in_a_place_follow_each_other()
    {
        Enter(SpecificLocations.TAVERN, 11);
        // Neither row names a variable that would note it as heard, so only the game's own memory
        // of what it has just told can keep them from coming again. The last column is the place.
        EventScenesManager.Instance!.Read("Test", "\nA,Town/candle,ENTER_PLACE,,,,,tavern\nB,Town/rain,ENTER_PLACE,,,,,tavern");
        EventScenesManager.Instance.GetPossibleEventScenes();
        // He is in the tavern already, but Enter came before the rows existed. So the place is
        // entered again once they have been picked out.
        Places.TransitionsToSpecificPlace(SpecificLocations.TAVERN);
        var told = new List<string>();
        // Three rounds for two stories: the third must stay in town, or told would have a third
        // entry.
        for (int i = 0; i < 3; i++)
        {
            run.Play(2);
            if (run.Loop.Scenes.Active.Name == "vnScene") told.Add(VNDataManager.Instance!.SceneToLoad);
            run.Open("gameSceneV2");
        }
        Assert.Equal(["Town/candle", "Town/rain"], told);
    }

    /// <summary>After a journey by calendar a place may have many. What has only this day does not wait.</summary>
    [Fact]
    public void Two_stories_follow_each_other_and_then_he_is_free()
    {
        Enter(SpecificLocations.TAVERN, 11);
        var stories = EventScenesManager.Instance!;
        // Today is 1/7. The stories dated 1/1 stay open from then on, while "1/7-1/7" is the only
        // one that would be lost tomorrow.
        foreach (var (story, dates) in ((string, string)[])[("candle", "1/1"), ("rain", "1/1"), ("hedge", "1/1"), ("pig", "1/7-1/7"), ("osric", "1/1")])
            stories.Read("Test", $"\nA,Town/{story},ENTER_PLACE,heard_{story},,{dates},,tavern");
        stories.GetPossibleEventScenes();
        var told = new List<string>();
        for (int visit = 0; visit < 2; visit++)
        {
            Places.TransitionsToSpecificPlace(SpecificLocations.TAVERN);
            for (run.Play(2); run.Loop.Scenes.Active.Name == "vnScene"; run.Play(2))
            {
                // The empty story scene sets no variables, so the test marks the story as heard
                // itself before it goes back to town.
                told.Add(VNDataManager.Instance!.SceneToLoad.Split('/')[1]);
                VNDataManager.Instance.SetData("heard_" + told[^1], true);
                run.Open("gameSceneV2");
            }
            told.Add("free");
        }
        // Each visit tells two stories that could wait, candle and rain, then hedge and osric. Pig
        // comes on top of the first two because it has only today. "free" marks where the town
        // stayed open.
        Assert.Equal(["candle", "rain", "pig", "free", "hedge", "osric", "free"], told);
    }

    /// <summary>On a busy machine frames are long: he has seen the door in one, and clicked it before the next.</summary>
    [Fact]
    public void A_door_hears_the_first_click_that_reaches_it()
    {
        Enter(SpecificLocations.FARM_HOUSE_ROOM, 11);
        // The pointer rests where the door will be before the place is entered again, so the door
        // appears under a pointer that does not move.
        Hands.PointAt("Doors/Back");
        Places.TransitionsToSpecificPlace(SpecificLocations.FARM_HOUSE_ROOM);
        Hands.Frames(5);
        // Waits until the door can first be reached and clicks without another frame in between.
        // Press and release both fall into the same frame, as on a slow machine.
        Hands.Until(() => Hands.Reachable().Exists(control => control.Path.EndsWith("Doors/Back")));
        run.Loop.Input.Pointer.Set(PointerButton.Left, true);
        run.Loop.Input.Pointer.Set(PointerButton.Left, false);
        run.Play(2);
        Assert.Equal(SpecificLocations.FARM_HOUSE_LIVINGROOM, Places.CurrentSpecificLocation);
    }

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(.15f)]   // a fade waits for a shorter frame
    public void Who_clicks_a_door_twice_goes_through_it_once(float frame)
    {
        Enter(SpecificLocations.FARM_HOUSE_LIVINGROOM, 11);
        int entered = 0;
        // Counts the passages themselves, since the place he ends in would not tell one passage
        // from two.
        Places.OnTransitionToSpecificPlace.Add(_ => entered++);
        Hands.PointAt("Doors/Back");
        Hands.Frames(2, frame);
        // Each click is pressed and released within one frame, and the second follows one frame
        // later, while the first is still taking him through the door.
        for (int click = 0; click < 2; click++)
        {
            run.Loop.Input.Pointer.Set(PointerButton.Left, true);
            run.Loop.Input.Pointer.Set(PointerButton.Left, false);
            Hands.Frames(1, frame);
        }
        run.Play(3);
        Assert.Equal(1, entered);
    }

    /// <summary>As the menu has told him.</summary>
    [Fact]
    public void The_third_story_of_a_place_begins_again_for_whoever_leaves_it()
    {
        Enter(SpecificLocations.TAVERN, 11);
        var stories = EventScenesManager.Instance!;
        foreach (string story in (string[])["candle", "rain", "hedge"]) stories.Read("Test", $"\nA,Town/{story},ENTER_PLACE,heard_{story},,1/1,,tavern");
        stories.GetPossibleEventScenes();
        Places.TransitionsToSpecificPlace(SpecificLocations.TAVERN);
        // The first visit tells candle and rain and then leaves him free. Hedge is still open and
        // begins when the place is entered once more.
        for (run.Play(2); run.Loop.Scenes.Active.Name == "vnScene"; run.Play(2))
        {
            VNDataManager.Instance!.SetData(VNDataManager.Instance.SceneToLoad.Replace("Town/", "heard_"), true);
            run.Open("gameSceneV2");
        }
        Places.TransitionsToSpecificPlace(SpecificLocations.TAVERN);
        run.Play(2);
        // Hedge has begun but is not marked as heard. Loading the autosave now must lead back into
        // the same story and not into the town.
        GoOn();
        Assert.Equal((VNDataManager.VNScene, "Town/hedge"), (run.Loop.Scenes.Active.Name, VNDataManager.Instance!.SceneToLoad));
    }

    /// <summary>Or a heroine's next chapter would follow within the hour.</summary>
    [Fact]
    public void What_a_story_leads_to_waits_for_tomorrow_also_after_a_start()
    {
        Enter(SpecificLocations.TAVERN, 11);
        // In this row b notes the story as heard, and a is the variable it waits for. It is dated
        // 1/1, so the date does not hold it back.
        EventScenesManager.Instance!.Read("Test", "\nA,Town/candle,ENTER_PLACE,b,a,1/1,,tavern");
        EventScenesManager.Instance.GetPossibleEventScenes();
        // The condition comes true after the stories of the day have been picked. Loading the game
        // picks them anew and must still leave this one for tomorrow, so the town is open. On day
        // 7 entering the tavern begins it.
        VNDataManager.Instance!.SetData("a", true);
        LeaveAndGoOn();
        Assert.Equal("gameSceneV2", run.Loop.Scenes.Active.Name);
        Clock.SetDateTime(new(0, 7, 11, 0));
        Places.TransitionsToSpecificPlace(SpecificLocations.TAVERN);
        run.Play(2);
        Assert.Equal(VNDataManager.VNScene, run.Loop.Scenes.Active.Name);
    }

    /// <summary>Somebody has kept him up all night.</summary>
    [Fact]
    public void Who_comes_home_at_dawn_can_sleep_until_six()
    {
        Enter(SpecificLocations.FARM_HOUSE_ROOM, 5);
        Assert.False(Places.OpenPlace!.backButton!.interactable);   // outside he would be sent home
        TownController.Instance!.ProcessEndDay(saveGame: false);
        run.Play(12);
        // At five the date has changed already, so the night ends at six on the same 1/7. The way
        // out, closed before, is open again.
        Assert.Equal(("1/7 0600", true), (Now, Places.OpenPlace.backButton.interactable));
    }

    [Fact]
    public void Who_is_too_tired_for_a_journey_is_told_how_to_get_energy()
    {
        Enter(SpecificLocations.FARM_HOUSE_ROOM, 21);
        (EnergyDataContainer.Instance!.ServerEnergy, EnergyDataContainer.Instance.ServerPrevChangeTime) = (EnergyDataContainer.RECOVER_TIME, KRVBaseUtilities.CurrentServerTimeStamp);
        // The journey costs 2, and the energy set above does not reach that. Yes must therefore
        // open the offer of more energy and not begin the journey.
        PopupService.Instance!.ShowTimeTravelConfirmationPopup(new(0, 9, 6, 0), "", cost: 2);
        run.Play(.5);
        Hands.Click("Yes");
        run.Play(1);
        Assert.NotNull(Popup.Find<BuyEnergyPopupWithAdScript>());
    }

    [Theory]
    [InlineData(9, true)]
    [InlineData(15, true)]
    [InlineData(19, false)]
    public void The_market_closes_in_the_evening(int hour, bool isOpen)
    {
        // The door also depends on whether he knows the market. With that settled, only the hour
        // decides.
        VNDataManager.Instance!.SetData(NewTownPlaceController.KnowsMarket, true);
        Enter(SpecificLocations.PLAZA, 15);
        // The clock moves while he stands on the plaza, and FollowClock must change the door
        // without the place being entered again.
        Clock.SetDateTime(hour, 0);
        Places.FollowClock();
        Assert.Equal(isOpen, run.Find("Places/Plaza/Doors/Market").ActiveSelf);
    }

    [Theory]
    [InlineData(SpecificLocations.NONE, TUTORIAL_PHASES.ZERO, "Energy Gold Gems Open")]
    [InlineData(SpecificLocations.TAVERN, TUTORIAL_PHASES.ZERO, "Energy Gold Open")]   // free gems are for the map
    [InlineData(SpecificLocations.NONE, TUTORIAL_PHASES.TENTH, "")]
    public void Lessons_leave_only_the_counters(SpecificLocations place, TUTORIAL_PHASES phase, string usable)
    {
        // The phase is set before Enter, so the scene opens with the lesson already under way.
        QLDataContainerManager.Instance!.currentTutorialPhase = phase;
        Enter(place, 11);
        // Names the controls that can be used, in the order of this list. In the tavern Gems drops
        // out, and in the tenth phase none is left.
        Assert.Equal(usable, string.Join(' ', new[] { "Hud/Row/Energy", "Hud/Row/Gold", "Hud/Row/Gems", "Menu/Open" }.Select(run.Find)
            .Where(control => control.Need<Button>().IsInteractable).Select(control => control.Name)));
        if (place == SpecificLocations.NONE) Assert.Equal(run.Find("Menu/Open").ActiveInHierarchy, run.Find("Map/Sheet/MenuKey").ActiveInHierarchy);   // its key is shown below it
    }

    /// <summary>The player leaves now, and goes on some other day.</summary>
    void LeaveAndGoOn()
    {
        // Goes back to the main menu first and then loads the autosave, so a test sees what is
        // kept when the player leaves at this moment.
        GameMenuUI.Instance!.ReturnToMain();
        run.Play(2);
        GoOn();
    }

    /// <summary>
    /// Loads the autosave without leaving by the menu first. SetUpGame is handed over as the
    /// callback, and six seconds give the town or a waiting story time to open.
    /// </summary>
    void GoOn()
    {
        QLDataContainerManager.Instance!.OpenGame(GameConstants.GAME_AUTOSAVE_SAVE_SLOT, () => QLDataContainerManager.Instance.SetUpGame());
        run.Play(6);
    }

    [Theory]
    [InlineData(9, "Baker", true)]
    [InlineData(15, "Baker", false)]
    [InlineData(15, "Boy", true)]
    [InlineData(20, "Boy", false)]
    public void The_crowd_keeps_its_hours(int hour, string who, bool isThere)
    {
        Enter(SpecificLocations.PLAZA, hour);
        // Looks for somebody who has the name and is active too, so a townsman who is merely
        // hidden at this hour counts as absent.
        Assert.Equal(isThere, run.Find("Places/Plaza/Room/People/Heroines").Children.Any(someone => someone.Name == who && someone.ActiveSelf));
    }

    [Fact]
    public void Arrows_lead_from_what_he_can_ask_to_his_presents()
    {
        Enter(SpecificLocations.PLAZA, 10);
        PopupService.Instance!.ShowTopicSlectionCanvas(Girls.FARMER);
        run.Play(1);
        // Down is pressed until the choice is past the topics. Enter must then open the panel of
        // presents.
        for (int press = 0; press < 6; press++) run.Host.Press(Key.Down);
        run.Host.Press(Key.Enter);
        Assert.True(TopicsController.Instance!.GiftSelectionPanel!.ActiveSelf);
        Assert.Contains(run.Loop.Scenes.FindAll<ConsoleHintScript>(), hint => hint.hintDescription!.Key == "talkText");   // where Backspace leads from here
    }

    [Fact]
    public void Who_talks_to_a_heroine_sees_nobody_else()
    {
        Enter(SpecificLocations.OUTSKIRTS, 14);
        // Searches the scene at each call. A knight found once and kept would not show that he is
        // gone while she talks and back after Escape.
        bool IsKnightThere() => run.Loop.Scenes.Find<WaitingKnight>() is not null;
        Assert.True(IsKnightThere());
        PopupService.Instance!.ShowTopicSlectionCanvas(Girls.WARRIOR);
        run.Play(1);
        Assert.False(IsKnightThere());
        Hands.Press(Key.Escape);
        run.Play(1);
        Assert.True(IsKnightThere());
    }

    [Fact]
    public void Enter_works_at_once_on_presents_too()
    {
        Enter(SpecificLocations.PLAZA, 10);
        // The present has to be there before the canvas opens, or nothing in the list could be
        // selected.
        InventoryDataContainer.Needed.AddItem(1, 1);
        run.Host.Press(Key.Down);   // he plays with the keys
        PopupService.Instance!.ShowTopicSlectionCanvas(Girls.FARMER);
        run.Play(1);
        run.Host.Press(Key.Backspace);
        run.Play(.2);
        // Backspace opens the presents, and with no arrow pressed since, one of them must be
        // selected already. Enter would otherwise have nothing to act on.
        Assert.Equal("Gift", EventSystem.Current.Selected?.Name);
    }

    /// <summary>No map marks these stories. Unless she has said it the last time, and not months before.</summary>
    [Theory]
    [InlineData(Girls.FARMER, 12, 0, 9, "rozy_arc1 arc_rozy_1-1", "rozyGreets_21")]
    [InlineData(Girls.PRINCESS, 110, 1, 13, "beatrice_arc3 arc_beatrice_2-2", "beatriceGreets_23")]
    [InlineData(Girls.NURSE, 135, 1, 20, "giselle_arc3 arc_giselle_3-1", "giselleGreets_30")]
    [InlineData(Girls.WARRIOR, 135, 1, 21, "vel_arc3 arc_vel_3-1", "velGreets_28")]
    [InlineData(Girls.HANDMAIDEN, 160, 1, 27, "ruzaru_arc3 arc_ruzaru_3-2", "ruzaruGreets_30")]
    public void Her_greeting_leads_to_the_story_that_waits_for_him(Girls friend, int affection, int month, int day, string told, string line)
    {
        var girl = GirlsDataContainer.Instance!.GetGirl(friend)!;
        // Affection, told stories and date together decide whether the line may come, so all three
        // are set before the first greeting.
        girl.girlData.Affection = affection;
        foreach (string variable in told.Split(' ')) VNDataManager.Instance!.SetData(variable, true);
        // Sets the date and asks for four greetings in a row. Anything but the awaited line
        // becomes an empty entry, since it does not matter what else she says.
        string[] Days(int month, int day)
        {
            Clock.SetDateTime(new(month, day, 10, 0));
            return [.. Enumerable.Range(0, 4).Select(_ => Greetings.For(girl)._voFile == line ? line : "")];
        }
        // The line comes every second time, as she does not say it twice running. The fourth
        // greeting was another one, so a repetition is not what keeps the line away on the early
        // date below.
        Assert.Equal([line, "", line, ""], Days(month, day));
        Assert.Equal(["", "", "", ""], Days(0, 4));
    }

    [Theory]
    [InlineData(180, 40)]
    [InlineData(183, 100)]
    public void The_better_the_present_that_she_loves_most_the_more_it_pleases(int scarf, int worth)
    {
        Enter(SpecificLocations.PLAZA, 10);
        InventoryDataContainer.Needed.AddItem(scarf, 1);
        PopupService.Instance!.ShowTopicSlectionCanvas(Girls.FARMER);
        run.Play(1);
        // Backspace opens the presents and selects one, Enter chooses it. Scarf 180 must then
        // count 40 and scarf 183 must count 100.
        run.Host.Press(Key.Backspace);
        run.Play(.2);
        run.Host.Press(Key.Enter);
        Assert.Equal(worth, GirlsDataContainer.Instance!.GetGirl(Girls.FARMER)!.presentWorth);
    }

    /// <summary>Or she would change her clothes while the squire says good evening.</summary>
    [Theory]
    [InlineData(1, 29, 21, SpecificLocations.PLAZA, "RuzaruFair")]
    [InlineData(2, 5, 18, SpecificLocations.TAVERN, "RuzaruFairSit")]
    [InlineData(2, 5, 18, SpecificLocations.TAVERN, "RuzaruSit", false)]   // an evening like any other
    public void Who_waits_to_ask_her_question_is_dressed_for_it(int month, int day, int hour, SpecificLocations place, string look, bool hasQuestion = true)
    {
        foreach (string fact in (string[])["met_ruzaru", "night_ruzaru", "fair_done"]) VNDataManager.Instance!.SetData(fact, true);
        // In the last two cases date, hour and place are the same and only this variable differs.
        // She then wears the clothes of the fair or her usual ones.
        VNDataManager.Instance!.SetData("arc_ruzaru_3-3", hasQuestion);
        EventScenesManager.Instance!.ClearCurrentEventScenes();   // he is told nothing else on the way
        // Reads the game's own Fair table, after everything else has been cleared. The Enter below
        // is the overload that keeps stories, for the other one would throw these rows away.
        EventScenesManager.Instance.Read("Fair", AssetService.Needed.GetEncryptedFileData(EventScenesManager.Folder, "Fair")!);
        Enter(place, new(month, day, hour, 0));
        // Single also fails if she has no spot here, or two.
        Assert.Equal(look + "-MID", run.Loop.Scenes.FindAll<TownGrillSlot>().Single(slot => slot.AssignedGrill == Girls.HANDMAIDEN).figure!.Sprite?.Name);
    }

    [Theory]
    [InlineData(0, 3, 20, Girls.PRINCESS, "BeatriceHoodSit-MID", "hood")]   // “How did you know me? I have a hood!”
    [InlineData(1, 29, 22, Girls.WARRIOR, "VelFairSit-MID", "fair")]
    [InlineData(0, 4, 20, Girls.WARRIOR, "VelSit-MID", "body")]
    public void Who_talks_wears_what_she_is_seen_in(int month, int day, int hour, Girls girl, string seen, string body)
    {
        foreach (string fact in (string[])["met_beatrice", "met_vel"]) VNDataManager.Instance!.SetData(fact, true);
        EventScenesManager.Instance!.ClearCurrentEventScenes();
        Enter(SpecificLocations.TAVERN, new(month, day, hour, 0));
        // First the figure in the room, then the large picture in the conversation: both must show
        // the same clothes, such as the hood in which she sits in the tavern.
        Assert.Equal(seen, run.Loop.Scenes.FindAll<TownGrillSlot>().Single(slot => slot.AssignedGrill == girl).figure!.Sprite?.Name);
        PopupService.Instance!.ShowTopicSlectionCanvas(girl);
        run.Play(1);
        Assert.Equal(body, run.Loop.Scenes.FindAll<SplitCharacter>().Single(person => person.IsShown).Picture.SpriteOf("body"));
    }

    [Fact]
    public void Heroines_blink_where_they_stand()
    {
        Enter(SpecificLocations.PLAZA, 10);
        var spot = run.Loop.Scenes.FindAll<TownGrillSlot>().First();
        foreach (var girl in GirlsDataContainer.Instance!.GirlsList)
        {
            // All take the same spot one after another, and it is cleared first so that nothing of
            // the one before is left.
            spot.Clear();
            spot.Assign(girl);
            var seen = new List<string?>();
            // Looks at each frame for six seconds and notes the lids only when they change. The
            // list is then the course of a blink, however many frames each part of it lasts.
            for (double end = Time.Now + 6; Time.Now < end; run.Host.Frames())
                if (seen.Count == 0 || seen[^1] != spot.figure!.Lids?.Name) seen.Add(spot.figure!.Lids?.Name);
            // Open, first picture, second picture, open again. Only the first four entries count,
            // since a second blink may fall into the same six seconds.
            Assert.Equal([null, $"{spot.Object.Name}Lids11-MID", $"{spot.Object.Name}Lids21-MID", null], seen.Take(4));
        }
    }

    /// <summary>Measured at the pictures: a heroine is drawn 580 high, a townsman 400 on a sheet of 520.</summary>
    [Theory]
    [InlineData(SpecificLocations.BARRACKS)]
    [InlineData(SpecificLocations.CASTLE_GATE)]
    [InlineData(SpecificLocations.PLAZA)]
    public void Who_stand_beside_each_other_are_about_equally_tall(SpecificLocations place)
    {
        // Only those whose feet are less than 60 apart in height are compared. Who stands further
        // back may well be drawn smaller.
        const float Beside = 60;
        Enter(place, 10);
        var people = Places.OpenPlace!.Object.GetInChildren<PlaceGirlController>()!.Object.Children;
        var heroines = people.Where(one => one.Get<TownGrillSlot>() is not null).Select(one => (one.LocalPosition.Y, Height: 580 * one.Get<TownGrillSlot>()!.figure!.Object.LocalScale.Y));
        // The figure fills 400 of the 520 of its sheet, so a sheet 260 high at scale 1 holds a
        // townsman of 200.
        var crowd = people.Where(one => one.Get<PasserBy>() is not null).Select(one => (one.LocalPosition.Y, Height: 400 / 520f * one.Rect!.Size.Y * one.LocalScale.Y)).ToList();
        var pairs = heroines.SelectMany(her => crowd.Where(him => MathF.Abs(him.Y - her.Y) < Beside).Select(him => her.Height / him.Height)).ToList();
        // Without this the next check would pass in a place where nobody stands beside anybody, as
        // it has nothing to look at there.
        Assert.NotEmpty(pairs);
        Assert.All(pairs, share => Assert.InRange(share, .8f, 1.5f));
    }

    [Fact]
    public void Training_counts_for_whoever_leaves_right_after_it()
    {
        Enter(SpecificLocations.TAVERN, 11);
        // The name of the room's picture tells which light it shows, so a changed name means that
        // the day has moved on there.
        string Light() => run.Find("Places/Tavern/Room/Picture").Need<Image>().Sprite!.Name;
        string morning = Light();
        Assert.True(run.Find("Places/Tavern/Doors/Train/New").ActiveSelf);
        Hands.Click("Doors/Train");
        run.Play(.5);
        Hands.Click("Buttons/Train");
        run.Play(5.5);
        // Taken before he leaves, so that the light after loading can be compared with the one he
        // saw right after the training.
        string afternoon = Light();
        LeaveAndGoOn();
        // An hour has passed, from 11 to 12, and the 4 points of experience and the gold that is
        // left are all still there after loading.
        Assert.Equal(("1/7 1200", 4, 980), (Now, PlayerDataContainer.Instance!.GetStat(PlayerStats.CHARISMA).CurrentExp, PlayerDataContainer.Instance.Gold));
        Assert.NotEqual(morning, afternoon);
        Assert.False(run.Find("Places/Tavern/Doors/Train/New").ActiveSelf);
        Assert.Equal(afternoon, Light());
    }

    [Fact]
    public void Nobody_trains_again_under_the_result()
    {
        Enter(SpecificLocations.TAVERN, 11);
        Hands.Press(Key.Down);
        // Asks for the window anew at each use, so no check looks at one that has been replaced.
        TrainingWindow2Handler Window() => TrainingWindow2Handler.Instance!;
        PopupService.Instance!.ShowTrainingWindow(PlayerStats.CHARISMA);
        run.Play(.5);
        Hands.Press(Key.Enter);
        run.Play(5.5);
        Assert.True(Window().TrainingResultWindow!.ActiveSelf);
        // Right and Enter go to the result that lies on top. They close it, and the unchanged time
        // and the 980 gold show that no second training began below.
        Hands.Press(Key.Right);
        Hands.Press(Key.Enter);
        run.Play(.5);
        Assert.Equal(("1/7 1200", 980, false), (Now, PlayerDataContainer.Instance!.Gold, Window().TrainingResultWindow!.ActiveSelf));
        // With the result closed the window answers again: the next training takes 20 more, from
        // 980 to 960.
        Hands.Press(Key.Down);
        Hands.Press(Key.Enter);
        Assert.Equal(960, PlayerDataContainer.Instance.Gold);
    }

    /// <summary>An empty column asks nothing. Who is past a level, as in a later life, can still be told what begins there.</summary>
    [Theory]
    [InlineData(PlayerStats.STRENGTH, 2, "any")]
    [InlineData(PlayerStats.STRENGTH, 3, "any at from each")]
    [InlineData(PlayerStats.STRENGTH, 5, "any from")]
    [InlineData(PlayerStats.CHARISMA, 3, "each")]
    public void A_story_follows_a_training_by_skill_and_level(PlayerStats skill, int level, string told)
    {
        Enter(SpecificLocations.BARRACKS, 14);
        var stories = EventScenesManager.Instance!;
        // Skill and level stand before and after the comma, and either may be left out. Strength 3
        // therefore fits all four rows, strength 5 only "any" and "from", strength 2 only "any",
        // and charisma 3 only "each".
        foreach (var (name, training) in new[] { ("any", "STR,"), ("at", "STR,3"), ("from", "STR,3-10"), ("each", ",3") })
            stories.Read("Test", $"\n{name},F/{name},TRAINING_END,told,,,,,,,,,,{training}");
        stories.GetPossibleEventScenes();
        PlayerDataContainer.Instance!.GetStat(skill).SetValue(level, 10);
        PopupService.Instance!.ShowTrainingWindow(skill);
        // Picks the stories that may follow the training that has just been opened and leaves them
        // in PossibleEventScenes, where both checks read them.
        stories.GetPossibleTrainginEndEventScenes();
        Assert.Equal(told, string.Join(' ', stories.PossibleEventScenes.Select(scene => scene.EventName)));

        // All four rows note the same entry, "told". Once it is unlocked, none of them may follow
        // another training.
        CalendarDataContainer.Instance!.UnlockCalendarDesc("told");
        stories.GetPossibleTrainginEndEventScenes();
        Assert.Empty(stories.PossibleEventScenes);   // one a day
    }

    [Fact]
    public void Curtains_stay_drawn_until_he_has_slept()
    {
        Enter(SpecificLocations.FARM_HOUSE_ROOM, 21);
        bool IsDrawn() => run.Find("Places/SquireRoom/Room/Life/Curtains/Drawn").ActiveSelf;
        Hands.Click("Life/Curtains");
        // Opens the whole scene again one hour later on the same evening. The curtains must have
        // been remembered, as the objects of the scene are new.
        Enter(SpecificLocations.FARM_HOUSE_ROOM, 22);
        Assert.True(IsDrawn());
        TownController.Instance!.ProcessEndDay(saveGame: false);
        run.Play(12);
        Assert.False(IsDrawn());
    }

    /// <summary>Where something was picked, or does not grow today, there is a word about it.</summary>
    [Fact]
    public void An_empty_nest_is_explained()
    {
        // Taken away before he enters, so the nest is empty when the scene opens and the click
        // must bring words and no egg.
        FarmableItemDataContainer.Instance!.FarmableItems.Find(item => item.clickItemID == "Nest")!.itemAvailable = false;
        Enter(SpecificLocations.FARM_HOUSE_EXTERIOR, 9);
        Hands.Click("Things/Nest");
        run.Play(3);
        Assert.Contains("these things take time", TownController.Instance!.townSayDialogue!.GetWriter().targetTextObject!.Text);
    }

    [Theory]
    [InlineData(28, true, "mapArchivesText")]
    [InlineData(29, false, "archivesClosedText")]   // the harvest fair
    public void A_place_that_is_closed_for_a_day_says_why(int day, bool isOpen, string told)
    {
        // Month and day count from 0, so this is the second month and 29 is its last day.
        Enter(SpecificLocations.NONE, new(1, day, 9, 0));
        var archives = TownController.Instance!.FindNode(TownLocations.ARCHIVES)!;
        // Moves the pointer onto the node by a direct call. The card must explain the place even
        // when the node cannot be chosen.
        archives.OnPointerEnter(null);
        run.Play(.1);
        Assert.Equal((isOpen, told), (archives.interactable, TownMapUIController.Instance!.card!.description!.Key));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Pears_lie_on_the_table_once_they_are_known_to_ripen(bool isKnown)
    {
        // Known before the room is opened, since that is when it is decided what lies on the
        // table.
        VNDataManager.Instance!.SetData("pear_pie", isKnown);
        Enter(SpecificLocations.FARM_HOUSE_LIVINGROOM, 9);
        Assert.Equal(isKnown, run.Find("Places/LivingRoom/Room/People/Heroines/Pears").ActiveSelf);
    }

    [Fact]
    public void The_cow_tells_when_she_has_milk_again()
    {
        Enter(SpecificLocations.FARM_HOUSE_EXTERIOR, 9);
        var timer = run.Find("Places/Farm/Room/Life/Things/Vuvad/Timer");
        Assert.False(timer.ActiveSelf);
        Hands.Click("Things/Vuvad");
        run.Play(3);
        // The countdown starts at 21 hours, so a few seconds after the milking it shows 20:59.
        Assert.StartsWith("20:59", timer.GetInChildren<Label>()!.Text);
        Assert.True(timer.ActiveSelf);
        FarmableItemDataContainer.Instance!.RefreshItemCheck(Days.MONDAY);
        // A little over a second is played after the refresh, so that a sign counting in seconds
        // can notice that the milk is back.
        run.Play(1.1);
        Assert.False(timer.ActiveSelf);
    }

    [Fact]
    public void Words_about_the_milk_wait_until_the_menu_is_closed()
    {
        bool IsTold() => TownController.Instance!.townSayDialogue!.Object.ActiveInHierarchy;
        Enter(SpecificLocations.FARM_HOUSE_EXTERIOR, 9);
        Hands.Click("Things/Vuvad");
        run.Play(1);
        // Escape comes while the milking is still going on, so its words fall due under the open
        // menu. They must not be shown there, and must not be lost when it closes.
        Hands.Press(Key.Escape);
        run.Play(3);
        Assert.Equal((true, false), (GameMenuUI.Instance!.cells!.isOpen, IsTold()));
        Hands.Press(Key.Escape);
        run.Play(1);
        Assert.Equal((false, true), (GameMenuUI.Instance.cells.isOpen, IsTold()));
    }

    /// <summary>Only a new day of the game, or the server's own clock, gives more.</summary>
    [Theory]
    [InlineData(true, "milked already")]
    [InlineData(false, "will not stand still")]   // nobody knows the time
    public void A_watch_put_forward_gives_no_milk(bool hasServer, string told)
    {
        Enter(SpecificLocations.FARM_HOUSE_EXTERIOR, 9);
        Hands.Click("Things/Vuvad");
        run.Play(3);
        Hands.Press(Key.Space);
        run.Play(1);
        // Shifts the clock by 22 hours, one more than the cow needs. If the player's own clock
        // counted, there would be milk again.
        KRVBaseUtilities.ServerTimeDiff -= 22 * 60 * 60;
        // Cuts every request in the case without a server. The game then cannot learn the time and
        // must say so instead of giving milk.
        run.Wire.IsCut = _ => !hasServer;
        Hands.Click("Things/Vuvad");
        Hands.Until(() => LoadingMessageCanvasScript.Instance is { Loaded: true }, 60);
        Assert.Contains(told, LoadingMessageCanvasScript.Instance!.textComponent!.Text);
        // One stack with one milk in it: the second click has added nothing.
        Assert.Single(InventoryDataContainer.Instance!.m_Items, milk => milk.Quantity == 1);
    }

    /// <summary>However the player hurries through the night, the words of the morning wait until he sees the town.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Sowing_day_is_told_of_in_the_morning_and_once_on_the_plaza(bool hasStory)
    {
        // Gives nothing while the box is missing or hidden, so words left over in a closed box do
        // not count as said.
        string Said() => TownController.Instance!.townSayDialogue is { Object.ActiveInHierarchy: true } box ? box.GetWriter().targetTextObject!.Text : "";
        Enter(SpecificLocations.FARM_HOUSE_ROOM, 21);
        // Set after Enter, which would have opened the town on this date, so that the night leads
        // into day 13 of the third month. The scenes are cleared again before the test adds its
        // own.
        Clock.SetDateTime(new(2, 12, 21, 0));
        EventScenesManager.Instance!.ClearCurrentEventScenes();
        if (hasStory) EventScenesManager.Instance.Read("Test", "\nA,Town/candle,START_DAY,,,1/1");
        TownController.Instance!.ProcessEndDay(saveGame: false);
        run.Play(1);
        // Presses Space as long as the night is on the screen, to show that a skipped night loses
        // neither the story nor the words after it.
        while (Popup.Find<TimeTransitionCanvasScript>() is not null)
        {
            Hands.Press(Key.Space);
            run.Play(.1);
        }
        run.Play(2);
        Assert.Equal(hasStory, run.Loop.Scenes.Active.Name == VNDataManager.VNScene);
        // With a story the words have to wait until the town is back, so it is loaded here before
        // they are looked for.
        if (hasStory) SceneService.Instance!.LoadScene("gameSceneV2", fadeOut: false);
        run.Play(2);
        Assert.Contains("sowing day", Said());

        // The first visit to the plaza must speak of the dancing, the second must say nothing. The
        // scene is opened anew each time, so the game itself has to remember that it has told him.
        foreach (string words in (string[])["is dancing", ""])
        {
            run.Open("gameSceneV2");   // back from a story
            run.Play(1);
            Places.TransitionPlace(TownLocations.PLAZA);
            run.Play(3);
            Assert.Contains(words, Said());
            Assert.Equal(words == "", Said() == "");
        }
    }

    [Fact]
    public void By_day_the_bed_has_to_wait()
    {
        Enter(SpecificLocations.FARM_HOUSE_ROOM, 10);
        Hands.Click("Desk/Bed");
        run.Play(2);
        // Closes the words that the first click brought. The second click shows that the bed still
        // answers, and at the end no choice to sleep is open and the clock has not moved.
        Hands.Press(Key.Space);
        run.Play(.5);
        Hands.Click("Desk/Bed");   // answers again
        run.Play(2);
        Assert.False(PopupService.Instance!.CheckIfHasPopup());
        Assert.Equal("1/7 1000", Now);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, false)]
    [InlineData(1, true)]   // that would be too easy a cure
    public void A_walk_past_midnight_ends_in_bed(int skipsAnimation, bool leavesBeforeSleeping)
    {
        // The key is made up of the version and the name, as the game stores it. It is written
        // before Enter, so the walk finds it with the animation or without.
        Preferences.Current.SetInt(GameData.PLAYER_PREFS_VERSION + GameConstants.SKIP_MAP_ANIMATION, skipsAnimation);
        Enter(SpecificLocations.NONE, 23, 30);
        Places.LoadTownMap();
        // Puts him at the farm house, so the way to the clinic is long enough to pass midnight
        // from 23:30.
        PlayerDataContainer.Instance!.SetPlayerLocation(TownLocations.FARM_HOUSE);
        Hands.Click("Land/Clinic");
        run.Play(.5);
        Hands.Click("Yes");
        run.Play(6);
        Hands.Press(Key.Space);
        run.Play(1.5);
        // Who leaves and loads now must find the same state: in his room, with the way out closed
        // and a long sleep ahead of him.
        if (leavesBeforeSleeping) LeaveAndGoOn();
        Assert.Equal(SpecificLocations.FARM_HOUSE_ROOM, Places.CurrentSpecificLocation);
        Assert.False(Places.OpenPlace!.backButton!.interactable);
        Hands.Click("Desk/Bed");
        run.Play(.5);
        Hands.Click("RestSave");
        run.Play(12);
        // He comes home after midnight, when the date is 1/8 already. He sleeps until noon of that
        // same day and not until six.
        Assert.Equal("1/8 1200", Now);
        Assert.True(Places.OpenPlace.backButton.interactable);
    }
}

/// <summary>Map and places.</summary>
public sealed class PlacesTests : IDisposable
{
    readonly GameRun run = GameRun.Begun();
    readonly List<string> errors = [];

    /// <summary>
    /// Day and location are set before the scene opens, stories are cleared after it. Listen is
    /// attached last, so only errors printed from then on are collected, and each test instance has
    /// its own list.
    /// </summary>
    public PlacesTests()
    {
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        QLDataContainerManager.Instance!.ManualLoad();
        TimeDataContainer.Instance!.SetDateTime(new(0, 6, 9, 0));
        PlayerDataContainer.Instance!.SetPlayerLocation(TownLocations.FARM_HOUSE);
        run.Open("gameSceneV2");
        TransitionHandler.Instance!.SetSceneToWhite();
        EventScenesManager.Instance!.ClearCurrentEventScenes();   // nobody interrupts
        RuntimeConsole.MessagePrinted += Listen;
    }

    /// <summary>
    /// The event outlives the test. Without this, messages of later runs would still reach the list
    /// of a finished one.
    /// </summary>
    public void Dispose()
    {
        RuntimeConsole.MessagePrinted -= Listen;
        run.Dispose();
    }

    void Listen(MessageKind kind, string text, string stack)
    {
        if (kind is MessageKind.Error or MessageKind.Exception) errors.Add(text);
    }

    static NewTownPlacesController Places => NewTownPlacesController.Instance!;

    [Fact]
    public void Each_building_has_a_way_to_every_other()
    {
        var town = TownController.Instance!;
        // The nodes must come in the order of the enum, whose last value has no building of its
        // own.
        Assert.Equal(Enum.GetValues<TownLocations>().SkipLast(1), town.MapLocations.Select(node => node.location));
        foreach (var from in town.MapLocations)
            foreach (var to in town.MapLocations.Where(other => other != from))
            {
                var path = town.mapPathsHandler!.FindPath(from, to)!;
                Assert.InRange(path.Cost, 10, 60);
                Assert.InRange(TownMapUIController.Instance!.WalkTime(path), .5, 5);   // nobody watches longer
                // Looked at from its other end the path must be the same one turned round, so a
                // walk back passes the same points.
                Assert.Equal(path.From(from), path.From(to).Reverse());
            }
    }

    [Theory]
    [InlineData("Castle", SpecificLocations.CASTLE_HALL)]
    [InlineData("FarmHouse", SpecificLocations.FARM_HOUSE_EXTERIOR)]
    [InlineData("Tavern", SpecificLocations.TAVERN)]
    public void A_building_opens_its_first_place(string node, SpecificLocations place)
    {
        run.Play(1);
        run.Host.Click("Land/" + node);
        run.Play(1);
        // Any other building asks whether he wants to walk there and needs a Yes before he sets
        // out.
        if (node != "FarmHouse") run.Host.Click("Yes");   // he is there already
        run.Play(6);
        Assert.Equal(place, Places.CurrentSpecificLocation);
    }

    [Theory]
    [InlineData(SpecificLocations.MARKET, TownLocations.PLAZA)]
    [InlineData(SpecificLocations.NONE, TownLocations.FARM_HOUSE)]
    public void Whoever_has_left_the_game_there_goes_on_from_a_node_of_the_map(SpecificLocations place, TownLocations node)
    {
        PlayerDataContainer.Instance!.SetPlayerLocation(place);
        // SetUpGame has to find a node for places that have none of their own: the market leads to
        // the plaza, and no place at all leads to the farm house.
        QLDataContainerManager.Instance!.SetUpGame();
        run.Play(1);
        Assert.Equal(node, PlayerTownController.Instance!.CurrentPlayerLocation);
    }

    /// <summary>On a Tuesday Rozera goes from her kitchen to the market at one o'clock.</summary>
    [Theory]
    [InlineData(12, 20, TownLocations.TAVERN, TownLocations.FARM_HOUSE)]
    [InlineData(12, 50, TownLocations.TAVERN, TownLocations.PLAZA)]
    [InlineData(12, 50, TownLocations.FARM_HOUSE, TownLocations.FARM_HOUSE)]   // she is still beside him
    public void People_stand_on_the_map_where_the_squire_would_meet_them(int hour, int minute, TownLocations from, TownLocations node)
    {
        PlayerDataContainer.Instance!.SetPlayerLocation(from);
        // What counts is when he would arrive, not what the clock shows. From the tavern at 12:50
        // he would come after one and find her on the plaza, at 12:20 still at home.
        TimeDataContainer.Instance!.SetDateTime(new(0, 7, hour, minute));
        EventScenesManager.Instance!.ClearCurrentEventScenes();
        Places.LoadTownMap();
        // Single demands exactly one node with her on it, so she can be neither missing nor in two
        // places.
        Assert.Equal(node, Assert.Single(TownController.Instance!.MapLocations, at => at.Object.GetInChildren<BoundaryScript>()!.Present.Contains(Girls.FARMER)).location);
    }

    /// <summary>On Tuesdays Vel walks the border until five. Who lets the rest of the day pass there does not keep her from her bed.</summary>
    [Theory]
    [InlineData(TownLocations.OUTSKIRTS, false)]
    [InlineData(TownLocations.BARRACKS, true)]
    public void After_midnight_nobody_stands_where_the_day_has_left_her(TownLocations squire, bool isHere)
    {
        VNDataManager.Instance!.SetData(GirlsDataContainer.Instance!.GetGirl(Girls.WARRIOR)!.firstMeetVar, true);
        PlayerDataContainer.Instance!.SetPlayerLocation(squire);
        EventScenesManager.Instance!.ClearCurrentEventScenes();
        TimeDataContainer.Instance!.SetDateTime(new(0, 7, 16, 50));
        // Eight hours from 16:50 lead to 0:50 of the next day in one step, past five o'clock when
        // her walk ends and past midnight.
        TimeDataContainer.Instance.AddTime(8 * 60);
        Places.LoadTownMap();
        var met = TownController.Instance!.MapLocations.Where(node => node.Object.GetInChildren<BoundaryScript>()!.Present.Any()).Select(node => node.location);
        Assert.Equal(isHere ? [squire] : [], met);   // elsewhere he would come too late to meet anybody
    }

    [Fact]
    public void The_marks_of_the_map_bob_over_the_roofs()
    {
        EventScenesManager.Instance!.Read("Test", "\nA,Town/candle,ENTER_PLACE,,,,,barracks");
        EventScenesManager.Instance.GetPossibleEventScenes();
        Places.LoadTownMap();
        var node = TownController.Instance!.FindNode(TownLocations.BARRACKS)!;
        var mark = node.Object.Children.Single(part => part.Name == "Mark");
        // Twelve looks a tenth of a second apart follow the mark for 1.2 seconds. It may move up
        // and down but not sideways.
        var heights = Enumerable.Range(0, 12).Select(_ =>
        {
            run.Play(.1);
            Assert.Equal(node.mark.X, mark.LocalPosition.X, .1);
            return mark.LocalPosition.Y;
        }).ToList();
        // node.mark is the lowest point of the movement, so the mark rises above it and never
        // sinks deep into the roof.
        Assert.Equal(node.mark.Y, heights.Min(), 3f);
        Assert.InRange(heights.Max() - heights.Min(), 10, 17);
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("ZH")]
    [InlineData("CN")]
    [InlineData("RU")]
    [InlineData("DE")]
    public void No_mark_of_the_map_lies_on_a_name(string language)
    {
        SqlText.Choose(language);
        var nodes = TownController.Instance!.MapLocations;
        // Gives each node a story in its first place, so all marks are on the map at once.
        EventScenesManager.Instance!.Read("Test", string.Concat(nodes.Select(node => $"\nA{node.location},Town/candle,ENTER_PLACE,,,,,{node.location.StartingPlace()}")));
        EventScenesManager.Instance.GetPossibleEventScenes();
        Places.LoadTownMap();
        run.Play(1);
        var marks = nodes.Select(node => node.Object.Children.Single(part => part.Name == "Mark")).ToList();
        // Compares each mark with the name of each node, not only its own, and lists the pairs
        // that overlap.
        Assert.Empty(from mark in marks from node in nodes where Meet(mark, node.PlaceIcon!.Object) select $"{mark.Path} on {node.PlaceIcon!.Object.GetInChildren<Label>()!.Text}");

        // Two rectangles overlap if they do so both across and upwards. Touching edges do not
        // count: 0 to 10 and 10 to 20 lie side by side.
        static bool Meet(SceneObject a, SceneObject b)
        {
            var (lowA, highA, lowB, highB) = (a.ToWorld(a.Rect!.Min), a.ToWorld(a.Rect.Max), b.ToWorld(b.Rect!.Min), b.ToWorld(b.Rect.Max));
            return lowA.X < highB.X && lowB.X < highA.X && lowA.Y < highB.Y && lowB.Y < highA.Y;
        }
    }

    [Fact]
    public void Who_has_been_called_away_is_there_when_the_squire_looks_at_the_map()
    {
        var vel = GirlsDataContainer.Instance!.GetGirl(Girls.WARRIOR)!;
        Places.TransitionsToSpecificPlace(SpecificLocations.TAVERN);
        run.Play(1);
        // She is called away while he is in the tavern. Going back to the map must move her there
        // at once, without any time having to pass.
        vel.TargetLocation = SpecificLocations.ARCHIVES;
        run.Host.Click("Doors/Back");
        run.Play(1);
        Assert.Equal(SpecificLocations.ARCHIVES, vel.CurrentLocation);
    }

    /// <summary>Whatever her tables have for an hour.</summary>
    [Fact]
    public void Nobody_is_at_a_loss_for_a_greeting()
    {
        // Without the asset service her tables cannot be read, so this asks for the words that
        // must exist apart from them. A blank between words is enough to show that it is a
        // greeting.
        AssetService.Instance!.Object.DestroyNow();
        Assert.All(GirlsDataContainer.Instance!.GirlsList, girl => Assert.Contains(' ', Greetings.For(girl)._greetingText));
    }

    [Theory]
    [InlineData(5, 17, false)]
    [InlineData(5, 18, true)]
    public void The_pedlar_comes_while_time_is_let_pass(int day, int hour, bool isThere)
    {
        VNDataManager.Instance!.SetData("pamu-1", true);
        TimeDataContainer.Instance!.SetDateTime(new(0, day, 10, 0));
        Places.LoadTownMap();
        // The clock moves on while the map is already open, so the figure has to follow it and
        // cannot rely on the map being loaded again.
        TimeDataContainer.Instance.SetDateTime(new(0, day, hour, 0));
        Assert.Equal(isThere, run.Find("Map/Sheet/Frame/Land/Pamu/Figure").ActiveSelf);
    }

    /// <summary>Where no node is the squire's own, such as in the market.</summary>
    [Theory]
    [InlineData(SpecificLocations.MARKET, TownLocations.PLAZA)]
    [InlineData(SpecificLocations.NONE, TownLocations.FARM_HOUSE)]
    public void Who_comes_back_anywhere_can_walk_on(SpecificLocations place, TownLocations node)
    {
        PlayerDataContainer.Instance!.SetPlayerLocation(place);
        // The exact place stays and only the node is taken away. The scene must then find a node
        // by itself, so that he has somewhere to walk from.
        PlayerDataContainer.Instance.SetPlayerLocation(TownLocations.NONE);
        run.Open("gameSceneV2");
        run.Play(1);
        Assert.Equal(node, PlayerTownController.Instance!.CurrentPlayerNode!.location);
    }

    [Fact]
    public void A_visit_counts_once()
    {
        // Reads the counter anew each time. After a second in the room it stands at 1, so being
        // there does not go on counting.
        int Visits() => StatService.Instance!.GetStat(TrackedStats_DailyMission.DAILY_VISIT_SQUIREROOM);
        Assert.Equal(0, Visits());
        Places.TransitionsToSpecificPlace(SpecificLocations.FARM_HOUSE_ROOM);
        run.Play(1);
        Assert.Equal(1, Visits());
    }

    /// <summary>
    /// Leaves out the first value of the enum and gives each other place its own test case.
    /// </summary>
    public static TheoryData<SpecificLocations> All => [.. Enum.GetValues<SpecificLocations>().Skip(1)];

    [Theory]
    [MemberData(nameof(All))]
    public void Every_place_has_its_lights_and_a_way_back_to_the_map(SpecificLocations place)
    {
        Places.TransitionsToSpecificPlace(place);
        run.Play(1);
        var pictures = new HashSet<string>();
        // One hour each from morning, afternoon and evening. The names go into a set, so a picture
        // used twice leaves fewer than three.
        foreach (int hour in (int[])[8, 14, 20])
        {
            TimeDataContainer.Instance!.SetDateTime(hour, 0);
            Places.FollowClock();
            run.Play(.5);
            pictures.Add(run.Find($"Places/{Places.OpenPlace!.Name}/Room/Picture").Need<Image>().Sprite!.Name);
        }
        Assert.Equal(3, pictures.Count);
        // Goes back door by door until the map is reached. Four doors at most, so a ring of doors
        // fails the check below and does not run for ever.
        for (int doors = 0; doors < 4 && Places.CurrentSpecificLocation != SpecificLocations.NONE; doors++)
        {
            run.Host.Click("Doors/Back");
            run.Play(1);
        }
        Assert.Equal(SpecificLocations.NONE, Places.CurrentSpecificLocation);
        Assert.Empty(errors);
    }

    /// <summary>Whatever answers a tap can be found without a pointer, and shows that it has been.</summary>
    [Theory]
    [MemberData(nameof(All))]
    public void Arrows_reach_all_that_a_pointer_does(SpecificLocations place)
    {
        Places.TransitionsToSpecificPlace(place);
        run.Play(1);
        var room = Places.OpenPlace!.Object;
        // Whatever takes a click needs a Selectable beside it, since the arrows move only between
        // those.
        Assert.All(room.GetAllInChildren<Component>().Where(part => part is IPointerClick), part => Assert.NotNull(part.Get<Selectable>()));
        run.Host.Press(Key.Down);
        var reached = new List<Selectable>();
        // The first Down has selected something, and all that can be reached by arrows is
        // collected from there. What can be used but was not reached is named by its path.
        Walk(EventSystem.Current.Selected!.Need<Selectable>());
        Assert.Empty(room.GetAllInChildren<Selectable>().Where(control => control.IsInteractable).Except(reached).Select(control => control.Object.Path));

        // Follows all directions from each control and stops at one already reached, or neighbours
        // that point at each other would never end. A control that cannot be used is no bridge to
        // others.
        void Walk(Selectable? from)
        {
            if (from is not { IsInteractable: true } || reached.Contains(from)) return;
            reached.Add(from);
            foreach (var direction in Enum.GetValues<MoveDirection>()) Walk(from.FindNeighbour(direction));
        }
    }

    /// <summary>Half a screen, an old one, one that stands upright and the widest: there too all can be clicked that can be in the usual window.</summary>
    [Fact]
    public void No_window_cuts_off_what_a_place_offers()
    {
        var cut = new List<string>();
        foreach (var place in Enum.GetValues<SpecificLocations>().Skip(1))
        {
            Places.TransitionsToSpecificPlace(place);
            run.Play(1);
            foreach (var spot in Places.OpenPlace!.Object.GetAllInChildren<TownGrillSlot>(includeInactive: true)) spot.Object.SetActive(true);   // as if everybody were there
            // The usual window is the measure: what cannot be reached there either is not held
            // against the others. The place is not entered again between the sizes, so the same
            // objects can be compared.
            var usual = ReachableAt(1920, 1080);
            foreach (var (width, height) in ((int, int)[])[(960, 1080), (1024, 768), (720, 1280), (2560, 1080), (3840, 1080)])
                cut.AddRange(usual.Except(ReachableAt(width, height)).Select(control => $"{control.Path} at {width}x{height}"));
        }
        // All places and sizes are tried before this check, so a failure lists everything that is
        // cut off and not only the first.
        Assert.True(cut.Count == 0, string.Join('\n', cut));

        List<SceneObject> ReachableAt(int width, int height)
        {
            run.Loop.Renderer.Surface = new(width, height);
            // Two frames let the layout follow the new size before the controls are looked up.
            run.Host.Frames(2);
            return run.Host.Reachable();
        }
    }

    [Fact]
    public void Half_a_screen_shows_all_of_the_cows_sign()
    {
        run.Loop.Renderer.Surface = new(960, 1080);
        Places.TransitionsToSpecificPlace(SpecificLocations.FARM_HOUSE_EXTERIOR);
        run.Play(1);
        var page = Places.OpenPlace!.Object;
        var sign = page.GetInChildren<VuvadTimerUI>(includeInactive: true)!.timerPanel!;
        // The right edge of the sign is carried over into the measures of the page, as the two
        // have different parents. It may pass the edge of the page by 1 at most, for rounding.
        Assert.InRange(page.ToLocal(sign.ToWorld(sign.Rect!.Max)).X, 0, page.Rect!.Max.X + 1);
    }
}
