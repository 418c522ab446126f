/*
 * Checks which story scenes can begin, and when, by giving small comma-separated tables to
 * EventScenesManager and comparing what it offers with what is expected. Tests of play set flags,
 * clock and places through one StoryState; those about scenes then read a table, have the day's
 * pool built and ask for scenes by girl, place, shop or hour. The tests of the content check need
 * no clock: they hand scripts, weeks and scenes to EventSceneCheck, call Run, and then read which
 * scenes or conditions can never come true.
 */
using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Game.Tests.Vn;
using Fallowmere.Town;
using Fallowmere.Vn;

namespace Fallowmere.Game.Tests.Town;

public sealed class EventSceneTests : IDisposable
{
    /// <summary>
    /// Columns count by position, so a row skips one by its commas alone: in
    /// F/s,ENTER_PLACE,,,3/1-3/5,10-14 the two empty fields are played and condition. Columns at
    /// the end of a row may be missing.
    /// </summary>
    const string Header = "label,scene,timing,played,condition,dates,hours,place,heroine,here,affection,stage,outcome,stat,level\n";

    /// <summary>
    /// xUnit makes a new instance for each case, so flags and clock start afresh. Field
    /// initialisers run from top to bottom: the state exists before the manager is added.
    /// </summary>
    readonly StoryState game = new();
    readonly EventScenesManager stories = new SceneObject("Stories").Add<EventScenesManager>();

    public void Dispose() => game.Dispose();

    /// <summary>From a row's second column on; the label is the number of the row.</summary>
    static string Table(params string[] rows) => Header + string.Concat(rows.Select((row, i) => $"{i + 1},{row}\n"));

    /// <summary>
    /// Gives the labels of the day's pool run together, so "245" means the second, fourth and fifth
    /// row. This can be read only with fewer than ten rows. The state has to be set before the pool
    /// is built, because clock and flags decide what goes in.
    /// </summary>
    string Pool(string state, params string[] rows)
    {
        game.With(state);
        stories.ClearCurrentEventScenes();
        stories.Read("Test", Table(rows));
        stories.GetPossibleEventScenes();
        return string.Concat(stories.DailyScenePool.Select(scene => scene.sceneName));
    }

    /// <summary>
    /// A date alone, such as 1/1, has no end: day 3/29 of the clock is 4/30 in the table and still
    /// counts. A single hour, such as 18, likewise lasts through 23. Weekdays narrow the dates, and
    /// | between them means either. Between affections it means both: NURSE at 49 fails although
    /// FARMER has her 30.
    /// </summary>
    [Theory]
    // Dates in the table count from 1, the clock's from 0. The last hour belongs to the window.
    [InlineData("day=2/3 hour=14", "F/s,ENTER_PLACE,,,3/1-3/5,10-14", true)]
    [InlineData("day=2/3 hour=15", "F/s,ENTER_PLACE,,,3/1-3/5,10-14", false)]
    [InlineData("day=2/4 hour=14:59", "F/s,ENTER_PLACE,,,3/1-3/5,10-14", true)]   // on the last day too
    [InlineData("day=2/3 hour=9", "F/s,ENTER_PLACE,,,3/1-3/5,10-14", false)]
    [InlineData("day=2/5 hour=10", "F/s,ENTER_PLACE,,,3/1-3/5,10-14", false)]
    [InlineData("day=3/29 hour=23", "F/s,ENTER_PLACE,,,1/1,18", true)]
    [InlineData("day=1/11 hour=20", "F/s,ENTER_PLACE,,,Sat 1/6,20-23", true)]
    [InlineData("day=1/10 hour=20", "F/s,ENTER_PLACE,,,Sat 1/6,20-23", false)]
    [InlineData("day=1/11 hour=20", "F/s,ENTER_PLACE,,,Mon|Sat 1/6,20-23", true)]
    [InlineData("day=1/10 hour=20", "F/s,ENTER_PLACE,,,Mon|Sat 1/6,20-23", false)]
    [InlineData("", "F/s/old,ENTER_PLACE,seen", true)]   // a story is a folder and a scene
    [InlineData("seen", "F/s,ENTER_PLACE,seen", false)]
    [InlineData("", "F/s,ENTER_PLACE,seen", true)]
    [InlineData("", "F/s,ENTER_PLACE", false)]   // asks for nothing
    [InlineData("knows_it", "F/s,ENTER_PLACE,,knows_it && !isNight", true)]
    [InlineData("FARMER=30 NURSE=50", "F/s,ENTER_PLACE,,,,,,,,FARMER=30|NURSE=50", true)]
    [InlineData("FARMER=30 NURSE=49", "F/s,ENTER_PLACE,,,,,,,,FARMER=30|NURSE=50", false)]
    [InlineData("", "F/s,ENTER_PLACE,seen,,,,plaza", false)]   // he is elsewhere
    [InlineData("", "F/s,CAMPAIGN_END,seen,,,,,,,,3,win", false)]   // no battle
    public void A_scene_begins_when_all_its_conditions_hold(string state, string row, bool holds)
    {
        game.With(state);
        stories.Read("Test", Table(row));
        // CanPlay is asked of the scene itself and not of the daily pool, so the present hour and
        // place count here.
        Assert.Equal(("F/s", holds), (stories.EventScenes[0].Path, stories.EventScenes[0].CanPlay));
    }

    [Theory]
    [InlineData(true, false, "WIN EITHER")]
    [InlineData(false, false, "LOSE EITHER")]
    [InlineData(false, true, "LOSE EITHER RETREAT")]   // who gives up has lost too
    public void After_a_battle_comes_the_story_of_its_end(bool isVictory, bool isRetreat, string told)
    {
        game.With("");
        // The stage has to be the 3 that the rows name; victory and retreat then decide the
        // outcome.
        new SceneObject("Battles").Add<CampaignDataContainer>().campaignResult = new() { stageID = 3, isVictory = isVictory, isRetreat = isRetreat };
        // Makes one row for each name in the enum, so a new outcome joins the test by itself.
        // Names come in the order of their values, which fixes the order of the words expected.
        stories.Read("Test", Table([.. Enum.GetNames<CAMPAIGN_END_STATUS_TYPES>().Select(outcome => $"F/{outcome},CAMPAIGN_END,,,,,,,,,3,{outcome}")]));
        Assert.Equal(told, string.Join(' ', stories.EventScenes.Where(scene => scene.CanPlay).Select(scene => scene.EventName)));
    }

    /// <summary>
    /// The last hour belongs to a window, so 6-12 and 12-18 both claim twelve o'clock and the later
    /// row gives way. 6-11 ends at 11:59, and both stay.
    /// </summary>
    [Theory]
    [InlineData("6-12", "12-18", "1")]    // they touch
    [InlineData("6-11", "12-18", "12")]
    public void A_heroine_has_one_story_at_a_time(string first, string second, string pool) =>
        Assert.Equal(pool, Pool("", $"F/a,TALK_GIRL,,,1/1,{first},,Vel", $"F/b,TALK_GIRL,,,1/1,{second},,Vel"));

    /// <summary>
    /// Day 0/4 of the clock is 1/5 in the table. Row 1 is out because its flag is set, row 3
    /// because its only day is tomorrow. The pool is drawn for the whole day, so neither the late
    /// hour of row 2 nor the other place of row 5 keeps them out.
    /// </summary>
    [Fact]
    public void The_mornings_pool_leaves_out_what_cannot_come_today() => Assert.Equal("245", Pool("day=0/4 seen",
        "F/a,ENTER_PLACE,seen",
        "F/b,ENTER_PLACE,,,1/5-1/5,20-23",    // later today
        "F/c,ENTER_PLACE,,,1/6-1/6",
        "F/d,CAMPAIGN_START,,,1/6-1/6",       // the way to a battle is always open
        "F/e,ENTER_PLACE,new,,,,tavern"));    // he can go there

    [Fact]
    public void Who_is_asked_decides_which_scenes_come()
    {
        Pool("hour=10", "F/talk,TALK_GIRL,,,1/1,6-11,,Vel", "F/enter,ENTER_PLACE,,,1/1,12-20,,Vel,1", "F/shop,SHOP_START,x,,,,,Giselle");
        // Each of these calls puts its own result into PossibleEventScenes, so it has to be read
        // before the next call.
        stories.GetPossibleTalkScenes(Girls.WARRIOR);
        Assert.Equal("talk", Assert.Single(stories.PossibleEventScenes).EventName);
        stories.GetPossibleShopScenes();
        Assert.False(stories.HasPossibleScenes);   // he still talks to Vel

        // The clock alone moves on, and the test does not build the pool again. At 13 the window
        // 6-11 is over and 12-20 has begun.
        game.With("hour=13");
        stories.GetPossibleSpecificLocationScenes();
        Assert.Equal("enter", Assert.Single(stories.PossibleEventScenes).EventName);
        // The mark is set for one girl. It holds back the ENTER_PLACE scene with her but not the
        // shop scene, which is Giselle's.
        game.Girls.SetEnterPlaceEventToday(Girls.WARRIOR, true);
        stories.GetPossibleSpecificLocationScenes();
        Assert.False(stories.HasPossibleScenes);   // once a day is enough
        stories.GetPossibleShopScenes();
        Assert.True(stories.HasPossibleScenes);
    }

    [Fact]
    public void The_map_knows_what_will_happen()
    {
        Pool("", "F/a,ENTER_PLACE,seen,,1/1,18-20,tavern", "F/b,TALK_GIRL,,,1/1,9-12,barracks,Vel,1");
        // The moment is passed in as month, day, hour and minute, so the map can ask about 19
        // o'clock while the clock stands elsewhere.
        Assert.True(stories.HasProjectedLocationEvent(SpecificLocations.TAVERN, new(0, 0, 19, 0)));
        Assert.False(stories.HasProjectedLocationEvent(SpecificLocations.TAVERN, new(0, 0, 17, 0)));
        // With a girl given, place and hour are not enough: the scene has to be hers, so the same
        // question for NURSE gets no.
        Assert.True(stories.HasProjectedLocationEvent(SpecificLocations.BARRACKS, new(0, 0, 10, 0), Girls.WARRIOR));
        Assert.False(stories.HasProjectedLocationEvent(SpecificLocations.BARRACKS, new(0, 0, 10, 0), Girls.NURSE));
        Assert.Equal("b", stories.GetNearestSceneForGirl(Girls.WARRIOR, new(0, 0, 10, 0))?.EventName);
        Assert.Null(stories.GetNearestSceneForGirl(Girls.WARRIOR));   // not yet
    }

    [Theory]
    [InlineData(false, "", "at 9, then at 18")]
    [InlineData(true, "", "")]   // she has come up to him today already
    [InlineData(false, "fair_night", "at 9")]   // the day has changed more than the hour
    public void The_map_marks_only_what_will_come(bool hasHadHers, string happened, string marked)
    {
        // Both scenes enter the pool before anything has happened. Flag and mark are set
        // afterwards, so the map has to ask the conditions again and cannot go by the pool alone.
        Pool("", "F/a,ENTER_PLACE,seen,,1/1,9-12,tavern,Vel", "F/b,ENTER_PLACE,too,!fair_night,1/1,18-20,tavern,Vel");
        game.With(happened);
        game.Girls.SetEnterPlaceEventToday(Girls.WARRIOR, hasHadHers);
        bool isNow = stories.HasProjectedLocationEvent(SpecificLocations.TAVERN, new(0, 0, 9, 0), Girls.WARRIOR);
        // GetNextHour gives the hour at which a later scene begins, here 18, or null. The scene
        // already running at 9 is not what it looks for.
        Assert.Equal(marked, (isNow ? "at 9" : "") + (stories.GetNextHour(SpecificLocations.TAVERN, new(0, 0, 9, 0)) is { } next ? $", then at {next}" : ""));
    }

    /// <summary>The next chapter waits for tomorrow, also for whoever has closed the game meanwhile or seen an old story again.</summary>
    [Fact]
    public void A_day_keeps_its_stories()
    {
        string Today() => string.Concat(stories.DailyScenePool.Select(scene => scene.sceneName));
        // F/b asks for the flag a, which is not set while the pool is drawn, so row 1 is alone in
        // it.
        Assert.Equal("1", Pool("day=0/4 hour=9", "F/a,TALK_GIRL,a,,1/1,9-17,,Vel", "F/b,TALK_GIRL,b,a,1/1,9-17,,Vel"));
        game.Story.SetData("a", true);

        var saved = Json.Write(stories.ToDict());
        // Null is loaded first, so that the pool has to come back from the saved text and not from
        // what is still in memory.
        stories.Load(null);
        stories.Load(Json.Read(saved));
        // F/a has now been played, and F/b was not in the morning's pool. Nothing is left for her
        // today, although the condition of F/b holds by now.
        Assert.Null(stories.GetNearestSceneForGirl(Girls.WARRIOR));
        Assert.Equal("1", Today());

        var before = new GameSnapshot();
        game.With("day=0/0 hour=9");
        // Called for its effect, with the result thrown away: asking on another day has the pool
        // drawn anew, and with a set that gives row 2.
        stories.GetNearestSceneForGirl(Girls.WARRIOR);
        Assert.Equal("2", Today());
        // The snapshot has to bring back the pool together with the date. If the pool were drawn
        // again for day 0/4, it would hold row 2.
        before.Restore();
        Assert.Null(stories.GetNearestSceneForGirl(Girls.WARRIOR));
        Assert.Equal("1", Today());

        game.With("day=0/5 hour=9");
        Assert.Equal("b", stories.GetNearestSceneForGirl(Girls.WARRIOR)?.EventName);
    }

    /// <summary>He has closed the window on his way from one to the other, and goes on where it has led.</summary>
    [Theory]
    [InlineData(SpecificLocations.PLAZA, 0)]
    [InlineData(SpecificLocations.TAVERN, 1)]
    public void Two_stories_of_one_place_keep_off_none_of_the_next(SpecificLocations place, int waiting)
    {
        Pool("day=0/4 hour=9", "F/a,ENTER_PLACE,,,1/1,9-17,plaza", "F/b,ENTER_PLACE,,,1/1,9-17,plaza", "F/c,ENTER_PLACE,,,1/1,9-17,plaza", "F/d,ENTER_PLACE,,,1/1,9-17,tavern");
        var today = stories.ToDict();
        // Both stories count as told where he stands. F/c has not been told, yet it has to wait at
        // the plaza too; in the tavern F/d is free to come.
        today["ToldHere"] = "F/a 1,F/b 2";
        stories.Load(today);
        game.Player.SetPlayerLocation(place);
        stories.GetPossibleSpecificLocationScenes();
        Assert.Equal(waiting, stories.PossibleEventScenes.Count);
    }

    [Theory]
    [InlineData("Fair", "Fair/day_after", 2, 0, "fair_done")]
    [InlineData("Others", "Town/day_after", 0, 24, "mere_evening met_ruzaru met_beatrice")]
    [InlineData("Daily", "Town/the_last_rehearsal", 1, 28, "")]
    public void What_belongs_to_one_day_comes_on_no_other(string table, string story, int month, int day, string told)
    {
        // Reads the game's own table instead of a made-up one, so a date changed in the content
        // shows up here.
        string rows = AssetService.Needed.GetEncryptedFileData(EventScenesManager.Folder, table)!;
        stories.Read(table, rows);
        bool ComesOn(MedivalDateTime date)
        {
            game.With($"day={date.Month}/{date.Day} {told}");
            stories.GetPossibleEventScenes();
            return stories.DailyScenePool.Any(scene => scene.Path == story);
        }
        var itsDay = new MedivalDateTime(month, day, 6, 0);
        // 24 * 60 minutes on is six o'clock of the next day. The first answer shows that the flags
        // suffice, so the second can be no for the date alone.
        Assert.Equal((true, false), (ComesOn(itsDay), ComesOn(itsDay + 24 * 60)));
    }

    [Fact]
    public void The_night_of_the_fair_is_over_with_its_day()
    {
        game.Girls.Init(null!);
        // The evening is reached first and the flag set after it, so the step to 23 o'clock stays
        // within one day and must not clear it.
        game.With("day=1/29 hour=21").With("fair_night day=1/29 hour=23");
        Assert.True(game.Story.GetBool("fair_night"));
        game.With("day=2/3 hour=6");
        Assert.False(game.Story.GetBool("fair_night"));
    }

    // ---- The check of the content build ----

    const string Script = "createBlock\tStart\nsetVariable\t{0}\t\t1\nendScene";

    /// <summary>
    /// A mistake is expected as the scene's index from 0, a space and a part of the message;
    /// several are parted by semicolons. In the third case each scene waits for the other's flag,
    /// so both are reported. The hours 6-9 miss the week's 18-23, while 6-20 meets it from 18 on.
    /// !a is enough to end a scene whose own script sets a, but free is not.
    /// </summary>
    [Theory]
    [InlineData("F/a,ENTER_PLACE,a", "")]
    [InlineData("F/a,ENTER_PLACE,a,b;F/b,ENTER_PLACE,b", "")]
    [InlineData("F/a,ENTER_PLACE,a,b;F/b,ENTER_PLACE,b,a", "0 nothing that can happen before sets 'b';1 nothing that can happen before sets 'a'")]
    [InlineData("F/a,ENTER_PLACE,a,free > 1", "0 contradict")]
    [InlineData("F/a,ENTER_PLACE,a,free && strValue >= 7", "")]
    [InlineData("F/a,ENTER_PLACE,b", "0 never sets 'b'")]
    [InlineData("F/a,ENTER_PLACE,,free", "0 into the column 'played'")]
    [InlineData("F/a,ENTER_PLACE,,!a", "")]
    [InlineData("F/a,CAMPAIGN_END,,free", "")]
    [InlineData("F/none,ENTER_PLACE,a", "0 no story")]
    [InlineData("F/a,ENTER_PLACE,a,,1/1,3-5", "0 no day has the hours")]
    [InlineData("F/a,ENTER_PLACE,a,,,9-12", "0 hours count only with dates")]
    [InlineData("F/a,TALK_GIRL,a,,1/1,6-9,tavern,Vel", "0 the week of WARRIOR never has her")]
    [InlineData("F/a,TALK_GIRL,a,,1/1,6-20,tavern,Vel", "")]
    [InlineData("F/a,TALK_GIRL,a,,,,,Giselle", "0 nothing that can happen before sets 'met'")]
    public void A_scene_that_never_begins_is_found(string rows, string expected)
    {
        var scripts = new[] { "a", "b", "free" }.ToDictionary(name => "F/" + name, name => string.Format(Script, name));
        var weeks = Timetables.Parse("\nVel,1,*,18,23,tavern", (_, problem) => throw new FormatException(problem));
        // A row that cannot be read throws instead of being left out, since a missing row would
        // shift the indexes that the expected texts name.
        var scenes = EventScenesManager.Parse(Table(rows.Split(';')), (_, problem) => throw new FormatException(problem)).Select(found => found.Scene).ToList();
        List<string> mistakes = [];
        new EventSceneCheck(scripts, weeks, new Dictionary<Girls, string> { [Girls.NURSE] = "met" }).Run(scenes, (index, problem) => mistakes.Add($"{index} {problem}"));
        var wanted = expected.Split(';', StringSplitOptions.RemoveEmptyEntries);
        // The counts are compared first because Zip stops at the shorter list and would hide a
        // surplus mistake.
        Assert.Equal(wanted.Length, mistakes.Count);
        foreach (var (want, mistake) in wanted.Zip(mistakes))
        {
            Assert.StartsWith(want[..2], mistake);
            Assert.Contains(want[2..], mistake);
        }
    }

    [Fact]
    public void An_epilogue_comes_after_its_ending()
    {
        // F/end needs a flag that no script sets, so it never begins, and F/after, reached through
        // it alone, can never set its variable. F/lost leads to a misspelt name, and nothing leads
        // to F/alone.
        var scripts = new Dictionary<string, string> { ["F/end"] = "toEpilogue\tF/after", ["F/after"] = string.Format(Script, "after"), ["F/lost"] = "toEpilogue\tF/aftr", ["F/alone"] = "" };
        var year = new EventSceneCheck(scripts, new Dictionary<Girls, List<WeeklySchedule>>(), new Dictionary<Girls, string>());
        var ending = EventScenesManager.Parse(Table("F/end,ENTER_PLACE,,never"), (_, problem) => throw new FormatException(problem)).Select(found => found.Scene).ToList();
        year.Run(ending, (_, _) => { });
        Assert.Contains("'after'", year.WhyNever("after"));
        // The set names the stories that are begun by something. F/after is missing from it but is
        // not reported, because F/end leads there. What follows a colon in the message is cut off.
        Assert.Equal(["F/lost there is no story 'F/aftr' (did you mean 'F/after'?)", "F/alone nothing begins this story"],
            year.DeadEnds(new HashSet<string> { "F/end", "F/lost" }).Select(end => $"{end.Path} {end.Problem.Split(':')[0]}"));
    }

    /// <summary>A mod may have thousands.</summary>
    [Fact]
    public void Stories_that_lead_on_and_on_are_followed_to_the_last()
    {
        // Each script leads to the next, and the last one alone sets the variable. One nested call
        // for each step could exhaust the stack at this length.
        const int Many = 20_000;
        var scripts = Enumerable.Range(0, Many).ToDictionary(i => $"F/{i}", i => $"loadScene\tF/{i + 1}");
        scripts[$"F/{Many}"] = string.Format(Script, "last");
        var year = new EventSceneCheck(scripts, null, new Dictionary<Girls, string>());
        year.Run([], (_, _) => { });
        Assert.Null(year.WhyNever("last"));
    }

    /// <summary>
    /// Null means that the condition can come true. Names such as isNight and placeID pass although
    /// no script sets them, and first_barrier passes because the constructor is given it. One wrong
    /// letter in Arc_Scenes_Rozi is enough to be reported.
    /// </summary>
    [Theory]
    [InlineData("a && !b", null)]
    [InlineData("isNight || placeID = 3", null)]
    [InlineData("first_barrier && Arc_Scenes_Rozy > 2", null)]
    [InlineData("Arc_Scenes_Rozi > 2", "nothing that can happen before sets 'Arc_Scenes_Rozi'")]
    [InlineData("", null)]
    [InlineData("a && missing", "nothing that can happen before sets 'missing'")]
    [InlineData("a && !a", "contradict")]
    public void Conditions_of_other_tables_are_asked_too(string condition, string? problem)
    {
        var year = new EventSceneCheck(new Dictionary<string, string> { ["F/a"] = string.Format(Script, "a"), ["F/b"] = string.Format(Script, "b") },
            new Dictionary<Girls, List<WeeklySchedule>>(), new Dictionary<Girls, string>(), ["first_barrier"]);
        // Run comes before the questions even without any scenes; F/a and F/b, which have no row,
        // then count as stories that can happen.
        year.Run([], (_, _) => { });
        if (problem is null) Assert.Null(year.WhyNever(condition));
        else Assert.Contains(problem, year.WhyNever(condition));
    }

    [Fact]
    public void A_row_that_cannot_be_read_is_left_out()
    {
        List<int> wrong = [];
        var read = EventScenesManager.Parse(Table("F/a,ENTER_PLACE,a", "F/a,ENTERPLACE,a", "a,ENTER_PLACE", "F/a,ENTER_PLACE,,(a", "F/a,ENTER_PLACE,,,,,plazza", "F/a,ENTER_PLACE,a,,,,,,,farmer=3",
            "F/a,TRAINING_END,a,,,,,,,,,,STR,9-3"),
            (row, _) => wrong.Add(row)).Select(found => found.Row);
        // The header is row 1, so the first scene is row 2. The others fail by an unknown timing,
        // a scene without a folder, an open bracket, an unknown place, a girl in small letters,
        // and a range that runs backwards from 9 to 3.
        Assert.Equal([2], read);
        Assert.Equal([3, 4, 5, 6, 7, 8], wrong);
    }
}
