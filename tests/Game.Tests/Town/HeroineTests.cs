/*
 * Checks where the heroines are, how they answer talk and presents, and the rules for training,
 * farm spots and the calendar. Small tables go through the game's own parsers, with a callback
 * that throws where no bad row is expected. Tests that need player, clock or flags open a
 * StoryState and dispose of it at the end; the plain rules get levels, conditions and chance
 * passed in, so they need no game. One test begins a whole run to look at the real weeks.
 */
using Fallowmere.Core;
using Fallowmere.Game.Tests.Vn;
using Fallowmere.Town;
using Fallowmere.Vn;

namespace Fallowmere.Game.Tests.Town;

public sealed class HeroineTests
{
    /// <summary>
    /// Semicolons stand for line ends, and the empty first line takes the place of the header. The
    /// result is looked up for WARRIOR, so the rows have to name Vel. The list has one week for
    /// each month.
    /// </summary>
    static List<WeeklySchedule> Weeks(string rows) =>
        Timetables.Parse("\n" + rows.Replace(";", "\n"), (_, problem) => throw new FormatException(problem))[Girls.WARRIOR];

    static WeeklySchedule Week(string rows) => Weeks(rows)[0];

    /// <summary>
    /// On Monday the plaza from 8 to 11:30 comes before the barracks from 6 to 20, although both
    /// hold eight o'clock. At 11:30 the first block is over and the second takes her. Before 6 no
    /// block fits, and the answer is null.
    /// </summary>
    [Theory]
    [InlineData(Days.MONDAY, 8, 0, SpecificLocations.PLAZA)]
    [InlineData(Days.MONDAY, 11, 29, SpecificLocations.PLAZA)]
    [InlineData(Days.MONDAY, 11, 30, SpecificLocations.BARRACKS)]   // the end no longer belongs to it
    [InlineData(Days.TUEDAY, 8, 0, SpecificLocations.BARRACKS)]
    [InlineData(Days.MONDAY, 5, 59, null)]
    public void The_first_block_that_holds_the_time_counts(Days day, int hour, int minute, SpecificLocations? place) =>
        Assert.Equal(place, Week("Vel,1,Mon,8,11:30,plaza;Vel,1,*,6,20,barracks").GetSched(day, hour, minute)?._Location);

    /// <summary>
    /// Rows for months 1 and 4 give four weeks, with 2 and 3 repeating 1. In the second case the
    /// rows are out of order and month 1 has none before it, so it takes the tavern of month 2, the
    /// first month that has any.
    /// </summary>
    [Theory]
    [InlineData("Vel,1,*,0,24,barracks;Vel,4,*,0,24,plaza", "BARRACKS BARRACKS BARRACKS PLAZA")]
    [InlineData("Vel,3,*,0,24,plaza;Vel,2,*,0,24,tavern", "TAVERN TAVERN PLAZA")]
    public void A_month_without_rows_is_like_the_one_before(string rows, string months) =>
        Assert.Equal(months, string.Join(' ', Weeks(rows).Select(week => week.Blocks[0]._Location)));

    /// <summary>A time that a week leaves out keeps her where it finds her, be it in the forest at night.</summary>
    [Fact]
    public void Each_heroine_is_somewhere_at_every_hour()
    {
        using var run = GameRun.Begun();
        // Asks at the first and the last minute of each hour, so a block that ends at 11:30 with
        // nothing after it is found as well. Each gap becomes a line of text, and a failing test
        // names the girl, month, day and hour.
        var gaps = from girl in GirlsDataContainer.Instance!.GirlsList
                   from week in girl._GameSchedules.Index()
                   from day in Enum.GetValues<Days>()
                   from hour in Enumerable.Range(0, 24)
                   where week.Item.GetSched(day, hour, 0) is null || week.Item.GetSched(day, hour, 59) is null
                   select $"{girl.GirlID}, month {week.Index + 1}, {day}, {hour}:00";
        Assert.Equal([], gaps);
        // A heroine without any week would yield no gaps above and pass unnoticed.
        Assert.All(GirlsDataContainer.Instance.GirlsList, girl => Assert.NotEmpty(girl._GameSchedules));
    }

    [Fact]
    public void Stories_come_before_her_week()
    {
        using var game = new StoryState();
        var stories = new SceneObject("Stories").Add<EventScenesManager>();
        var vel = game.With("hour=9").Girls.GetGirl(Girls.WARRIOR)!;
        vel._GameSchedules = [Week("Vel,1,*,6,20,barracks")];
        vel.ScheduleUpdate(new(0, 0, 9, 0));
        Assert.Equal(SpecificLocations.BARRACKS, vel.CurrentLocation);

        // A target set by hand wins over her week for one update. At 21 the week has no block and
        // she stays where she is; the next update at 9 takes her back to the barracks, so the
        // target is used up.
        vel.TargetLocation = SpecificLocations.TAVERN;
        vel.ScheduleUpdate(new(0, 0, 9, 0));
        Assert.Equal(SpecificLocations.TAVERN, vel.CurrentLocation);
        vel.ScheduleUpdate(new(0, 0, 21, 0));
        Assert.Equal(SpecificLocations.TAVERN, vel.CurrentLocation);   // her week has nothing for the evening
        vel.ScheduleUpdate(new(0, 0, 9, 0));
        Assert.Equal(SpecificLocations.BARRACKS, vel.CurrentLocation);

        stories.Read("Test", "\nx,F/s,TALK_GIRL,seen,,1/1,6-22,archives,Vel,1");
        // The pool has to be built before her update, since a scene that has only been read is not
        // yet one of today's.
        stories.GetPossibleEventScenes();
        vel.ScheduleUpdate(new(0, 0, 9, 0));
        // The scene outranks the barracks of her week, and the look ahead has to agree with the
        // place where she really is.
        Assert.Equal((SpecificLocations.ARCHIVES, SpecificLocations.ARCHIVES), (vel.CurrentLocation, vel.LookAheadSched(new(0, 0, 9, 0))));

        // On this date she is at the plaza, ahead of her week, which says barracks, and of the
        // story in the archives, whose dates have no end.
        game.With("day=2/13 hour=9");
        vel.ScheduleUpdate(game.Clock.CurrentDateTime);
        Assert.Equal((SpecificLocations.PLAZA, SpecificLocations.PLAZA), (vel.CurrentLocation, vel.LookAheadSched(new(0, 0, 9, 0))));
    }

    /// <summary>
    /// The two levels are halved as whole numbers, so 7 and 4 count as 5, and 6 points bring 3
    /// more. With both at 1 the bonus for 9 points comes to nothing.
    /// </summary>
    [Theory]
    [InlineData(7, 4, 6, 3)]   // (7 + 4) / 2 = 5
    [InlineData(1, 1, 9, 0)]
    public void Training_helps_with_the_farmer(int strength, int charisma, int points, int bonus)
    {
        using var game = new StoryState();
        (game.Player.MCData.StrengthStat.Level, game.Player.MCData.CharismaStat.Level) = (strength, charisma);
        Assert.Equal(bonus, GirlsDataContainer.GetGirlBonusRelationship(Girls.FARMER, points));
    }

    [Fact]
    public void News_is_told_once()
    {
        using var game = new StoryState();
        // The 1 in the last column marks the ladder line as news; the greeting below it has none
        // and may come again.
        var greetings = GreetingSet.Parse("header\n0\tsmile\tThe ladder fell.\tladder\t\t1\n0\tsmile\tGood morning.\tmorning\t", (_, problem) => throw new FormatException(problem));
        var random = new Random(1);
        var said = Enumerable.Range(0, 40).Select(_ =>
        {
            var line = GreetingSet.Choose(greetings, 0, isSombre: false, "", random)!;
            // Without this step the choice would not know that the line has been said, and the
            // news could come up again.
            line.Remember();
            return line._voFile;
        }).ToList();
        // Fails also if the news never came up. The fixed seed gives the same forty draws in each
        // run.
        Assert.Single(said, line => line == "ladder");
    }

    // ---- The farm ----

    const string Spots = "#Herbs#11#1#outskirts#Bush###1####\n#Flowers#2#1#outskirts#Bush##CHA#0.3####\n#Eggs#18#1#farm#Nest#MONDAY##1####";

    /// <summary>
    /// Herbs and Flowers share one bush, and the higher product of draw and chance wins. Flowers
    /// have .3, and ten points of charisma raise that to .4. With draws of .35 and 1, herbs reach
    /// .35: flowers lose with .3 but win with .4. Eggs have their nest to themselves and come on
    /// Mondays.
    /// </summary>
    [Theory]
    [InlineData(Days.MONDAY, 10, 0, 1, "Flowers Eggs")]
    [InlineData(Days.MONDAY, 10, 1, 1, "Herbs Eggs")]
    [InlineData(Days.TUEDAY, 10, 0, 0, "Herbs")]             // equal: the usual one
    [InlineData(Days.TUEDAY, 0, .35f, 1, "Herbs")]
    [InlineData(Days.TUEDAY, 10, .35f, 1, "Flowers")]        // .4 is worth more than .35
    public void Some_spots_grow_on_their_days_and_luck_can_be_trained(Days day, int charisma, float usual, float rare, string grown)
    {
        var items = FarmableItemDataContainer.Parse(Spots);
        // Draws are handed out in the order of the table, the usual plant first. A third draw
        // would throw on the empty queue, so the eggs must not ask for one.
        var chances = new Queue<float>([usual, rare]);
        FarmableItemDataContainer.Refresh(items, day, chances.Dequeue, _ => charisma, _ => false);
        Assert.Equal(grown, string.Join(' ', items.Where(item => item.itemAvailable).Select(item => item.itemName)));
    }

    // ---- The calendar ----

    [Fact]
    public void The_calendar_keeps_the_first_day_of_a_story()
    {
        using var game = new StoryState();
        var calendar = new SceneObject("Calendar").Add<CalendarDataContainer>();
        game.With("day=1/3");
        calendar.UnlockCalendarDesc("lake");
        game.With("day=1/9");
        // A second unlocking must not move the entry: after saving and loading it still belongs to
        // day 1/3, and 1/9 has nothing.
        calendar.UnlockCalendarDesc("lake");
        calendar.Load(calendar.ToDict());
        Assert.Equal(["lake"], calendar.GetEventsForDate(new(1, 3, 20, 0)));
        Assert.Empty(calendar.GetEventsForDate(new(1, 9, 6, 0)));
        // An empty name counts as unlocked, as nothing has to happen first, but not as changed. In
        // a list parted by | one known name is enough.
        Assert.Equal((true, false, true, false), (calendar.IsUnlocked(""), calendar.IsUnlocked("sea"), calendar.IsChanged("sea|lake"), calendar.IsChanged("")));
        // Whole days are compared: half past midnight on the day of the entry keeps it, and only
        // an earlier day drops it.
        calendar.ForgetWhatLiesAhead(new(1, 3, 0, 30));
        Assert.NotEmpty(calendar.ToDict());
        calendar.ForgetWhatLiesAhead(new(0, 4, 6, 0));   // another life has begun
        Assert.Empty(calendar.ToDict());
    }
}

/// <summary>Talk, presents and training, without a screen.</summary>
public sealed class HeroineRuleTests
{
    // ---- Presents ----

    [Theory]
    [InlineData(GiftResponseTypes.LIKE, 2, false, 1, 6)]
    [InlineData(GiftResponseTypes.LIKE, 2, false, .5, 12)]   // halved later
    [InlineData(GiftResponseTypes.LIKE, 2, true, 1, 3)]
    [InlineData(GiftResponseTypes.LOVE, 5, false, 1, 25)]    // no better than the best tier
    [InlineData(GiftResponseTypes.DISLIKE, 3, false, 1, 0)]
    [InlineData(GiftResponseTypes.LEGENDARY, 0, false, 1, 200)]
    public void A_present_is_worth(GiftResponseTypes liking, int tier, bool isDupe, double multiplier, int gain) =>
        Assert.Equal(gain, GiftRules.Gain(liking, tier, isDupe, (float)multiplier));

    /// <summary>
    /// Class 1 is in the lists for like and love, class 2 in those for neutral and dislike, so
    /// these two cases show which list goes first.
    /// </summary>
    [Theory]
    [InlineData(1, GiftResponseTypes.LOVE)]       // the kinder list counts
    [InlineData(2, GiftResponseTypes.NEUTRAL)]
    [InlineData(3, GiftResponseTypes.DISLIKE)]
    [InlineData(9, GiftResponseTypes.NEUTRAL)]    // in no list
    public void She_likes_some_things(int itemClass, GiftResponseTypes liking) => Assert.Equal(liking, new GirlPreferences
    {
        Girls = [new() { LikeGifts = List(1), LoveGifts = List(1), NeutralGifts = List(2), DislikeGifts = List(2, 3) }],
    }.GetGiftResponse(0, itemClass));

    static GirlPreference List(params int[] classes) => new() { Gifts = [.. classes.Select(id => new Gift { id = id })] };

    [Theory]
    [InlineData(GiftResponseTypes.LIKE, "milk", "special")]     // what fits exactly comes first
    [InlineData(GiftResponseTypes.LIKE, "", "plain")]
    [InlineData(GiftResponseTypes.DUPE, "", "plain")]           // no words for that: those behind it
    [InlineData(GiftResponseTypes.LOVE, "", "polite")]
    public void She_always_has_an_answer(GiftResponseTypes type, string holds, string words)
    {
        // The first column is the liking, 2 for LIKE and 1 for LOVE, and the last one a condition
        // that may be empty.
        var lines = GiftResponsSet.Parse("2\tsmile\tplain\tid1\t\n2\tsmile\tspecial\tid2\tmilk\n1\tsmile\tpolite\tid3\t", (_, problem) => throw new FormatException(problem));
        // DUPE has no lines in this table, so the choice falls back on those for LIKE.
        var behind = type == GiftResponseTypes.DUPE ? GiftResponseTypes.LIKE : type;
        Assert.Equal(words, GiftResponsSet.Choose(lines, type, behind, condition => condition == holds, new Random(1))?._responseText);
    }

    // ---- Talk ----

    [Theory]
    [InlineData(0, false, "", "a b")]
    [InlineData(0, false, "a", "b")]          // not the same twice running
    [InlineData(1, false, "", "c")]
    [InlineData(1, true, "", "sad")]
    [InlineData(3, false, "", "c")]           // no words yet for that arc
    public void She_greets_as_her_story_goes(int arc, bool isSombre, string last, string possible)
    {
        // Arc -1 holds the sombre lines. The last row is too short and has to be reported as row
        // 6, counting the header; any other bad row fails the test at once.
        var greetings = GreetingSet.Parse("header\n0\tsmile\tA\ta\t\n0\tsmile\tB\tb\t\n1\tsmile\tC\tc\t\n-1\tsad\tS\tsad\t\n0\tsmile", (row, _) => Assert.Equal(6, row));
        var random = new Random(1);
        // Draws forty times and keeps each voice file once, in order, so the result is the set of
        // lines that can come. A missing greeting would show up as an empty name. For arc 3, which
        // has no lines, those of arc 1 come, the nearest one before it.
        var said = Enumerable.Range(0, 40).Select(_ => GreetingSet.Choose(greetings, arc, isSombre, last, random)?._voFile ?? "").Distinct().Order();
        Assert.Equal(possible, string.Join(' ', said));
    }

    /// <summary>
    /// A later batch appears once something in it is open. With nothing set, topic 1 is closed and
    /// so the whole second batch stays away; with one set, its locked topic is shown too. asked_0
    /// takes topic 0 off the list unless isCleared is true.
    /// </summary>
    [Theory]
    [InlineData("", false, "0")]
    [InlineData("one", false, "0 1 locked")]             // the last batch with anything open, also what is locked there
    [InlineData("one asked_0", false, "1 locked")]       // what he knows makes room
    [InlineData("one asked_0", true, "0 1 locked")]
    public void Topics_come_in_batches(string set, bool isCleared, string offered)
    {
        static TopicBatch Batch(params (string Name, string Needs)[] topics) => new() { topics = [.. topics.Select(topic => new Topic { assetName = topic.Name, unlockVariable = topic.Needs })] };
        var girl = new TopicGirl { topicBatch = [Batch(("0", "")), Batch(("1", "one"), ("locked", "two"))] };
        Assert.Equal(offered, string.Join(' ', TopicsController.TopicsOf(girl, isCleared, variable => set.Split(' ').Contains(variable)).Select(topic => topic.assetName)));
    }

    // ---- Training ----

    [Theory]
    [InlineData(TrainingTypes.NONE, 10, TrainingTypes.LIGHT)]
    [InlineData(TrainingTypes.LARGE, 2, TrainingTypes.LIGHT)]
    [InlineData(TrainingTypes.LARGE, 5, TrainingTypes.MEDIUM)]
    [InlineData(TrainingTypes.LARGE, 7, TrainingTypes.LARGE)]
    [InlineData(TrainingTypes.MEDIUM, 9, TrainingTypes.MEDIUM)]
    public void He_trains_as_hard_as_last_time_if_he_can(TrainingTypes remembered, int level, TrainingTypes allowed)
    {
        // The tiers go from easy to hard, and the plain first one is the light training that needs
        // no level. LARGE at level 5 falls to MEDIUM, which needs 3. A higher level does not raise
        // the choice: MEDIUM at 9 stays MEDIUM.
        StatusTime[] tiers = [new(), new() { trainingType = TrainingTypes.MEDIUM, level = 3 }, new() { trainingType = TrainingTypes.LARGE, level = 7 }];
        Assert.Equal(allowed, StatusTime.Allowed(tiers, remembered, level).trainingType);
    }

    // ---- Calendar ----

    [Fact]
    public void A_day_tells_what_happened_and_what_will()
    {
        using var game = new StoryState();
        var calendar = new SceneObject("Calendar").Add<CalendarDataContainer>();
        // Day 1/9 of the clock is written 2|10 in the table, where months and days count from 1.
        game.With("day=1/9 knows_birthday");
        calendar.UnlockCalendarDesc("fence");
        var table = new DSCalendarData
        {
            DSEvents = [new() { vnVariable = "fence", eventIcon = "Event_Rozy" }, new() { vnVariable = "other", eventIcon = "event_vel" }],
            DSUnlockedEvents =
            [
                new() { date = "2|10", eventIcon = "event_lake" },
                new() { date = "2|10", eventIcon = "event_birthday", variableUnlock = "knows_birthday", variableChange = "fence" },
                new() { date = "2|10", eventIcon = "event_dizi", variableUnlock = "unknown" },
                new() { date = "1|10", eventIcon = "event_dizi" },
            ],
        };
        var notes = CalendarNote.Of(new(1, 9, 6, 0), table, calendar, key => key);
        // What has happened comes before what is planned. The entry other was never unlocked, one
        // dizi entry waits for an unset flag and the second belongs to another date. The birthday
        // has an empty text because fence, its variableChange, is already known. The lookup
        // returns its key, so the texts here are keys.
        Assert.Equal([new("CalendarRozy", "fence"), new("CalendarLake", "2|10"), new("CalendarBirthday", "")], notes);
    }

    /// <summary>
    /// It is day 0/5 at nine o'clock. Only a later day can be chosen, and only by someone who has
    /// seen an ending.
    /// </summary>
    [Theory]
    [InlineData(0, 9, true, true)]
    [InlineData(0, 5, true, false)]     // today
    [InlineData(0, 4, true, false)]
    [InlineData(0, 9, false, false)]    // has not seen an ending
    public void Time_can_be_let_go_forwards_only(int month, int day, bool hasSeenEnding, bool can) =>
        Assert.Equal(can, CalendarEventDescScript.CanTravel(new(month, day, 6, 0), new(0, 5, 9, 0), hasSeenEnding));

    /// <summary>
    /// The fair is on day 1/29. A way from 0/9 to 3/0 would pass it and so ends there, unless he
    /// has been at the fair. From 2/0 it already lies behind him, and 0/20 is reached before it.
    /// </summary>
    [Theory]
    [InlineData(0, 20, 0, 9, false, true)]     // before it
    [InlineData(3, 0, 0, 9, true, true)]
    [InlineData(3, 0, 2, 0, false, true)]      // it is over
    [InlineData(3, 0, 0, 9, false, false)]     // there first
    [InlineData(3, 0, 1, 29, false, false)]    // it is today
    public void Nobody_lets_the_fair_pass(int month, int day, int nowMonth, int nowDay, bool hasBeenThere, bool getsThere)
    {
        var reached = CalendarEventDescScript.AsFarAsTheFair(new(month, day, 6, 0), new(nowMonth, nowDay, 9, 0), hasBeenThere);
        Assert.Equal(getsThere ? (month, day) : (1, 29), (reached.Month, reached.Day));
    }
}
