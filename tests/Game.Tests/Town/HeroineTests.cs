using Fallowmere.Core;
using Fallowmere.Game.Tests.Vn;
using Fallowmere.Town;
using Fallowmere.Vn;

namespace Fallowmere.Game.Tests.Town;

public sealed class HeroineTests
{
    static WeeklySchedule Week(string rows) =>
        Timetables.Parse("\n" + rows.Replace(";", "\n"), (_, problem) => throw new FormatException(problem))[Girls.WARRIOR][0];

    [Theory]
    [InlineData(Days.MONDAY, 8, 0, SpecificLocations.PLAZA)]
    [InlineData(Days.MONDAY, 11, 29, SpecificLocations.PLAZA)]
    [InlineData(Days.MONDAY, 11, 30, SpecificLocations.BARRACKS)]   // the end no longer belongs to it
    [InlineData(Days.TUEDAY, 8, 0, SpecificLocations.BARRACKS)]
    [InlineData(Days.MONDAY, 5, 59, null)]
    public void The_first_block_that_holds_the_time_counts(Days day, int hour, int minute, SpecificLocations? place) =>
        Assert.Equal(place, Week("Vel,1,Mon,8,11:30,plaza;Vel,1,*,6,20,barracks").GetSched(day, hour, minute)?._Location);

    [Fact]
    public void Stories_come_before_her_week()
    {
        using var game = new StoryState();
        var stories = new SceneObject("Stories").Add<EventScenesManager>();
        var vel = game.With("hour=9").Girls.GetGirl(Girls.WARRIOR)!;
        vel._GameSchedules = [Week("Vel,1,*,6,20,barracks")];
        vel.ScheduleUpdate(new(0, 0, 9, 0));
        Assert.Equal(SpecificLocations.BARRACKS, vel.CurrentLocation);

        vel.TargetLocation = SpecificLocations.TAVERN;
        vel.ScheduleUpdate(new(0, 0, 9, 0));
        Assert.Equal(SpecificLocations.TAVERN, vel.CurrentLocation);
        vel.ScheduleUpdate(new(0, 0, 21, 0));
        Assert.Equal(SpecificLocations.TAVERN, vel.CurrentLocation);   // her week has nothing for the evening
        vel.ScheduleUpdate(new(0, 0, 9, 0));
        Assert.Equal(SpecificLocations.BARRACKS, vel.CurrentLocation);

        stories.Read("Test", "\nx,F/s,TALK_GIRL,seen,,1/1,6-22,archives,Vel,1");
        stories.GetPossibleEventScenes();
        vel.ScheduleUpdate(new(0, 0, 9, 0));
        Assert.Equal(SpecificLocations.ARCHIVES, vel.CurrentLocation);

        game.With("day=2/13 hour=9");
        vel.ScheduleUpdate(game.Clock.CurrentDateTime);
        Assert.Equal((SpecificLocations.PLAZA, SpecificLocations.PLAZA), (vel.CurrentLocation, vel.LookAheadSched(new(0, 0, 9, 0))));
    }

    [Theory]
    [InlineData(7, 4, 6, 3)]   // (7 + 4) / 2 = 5
    [InlineData(1, 1, 9, 0)]
    public void Training_helps_with_the_farmer(int strength, int charisma, int points, int bonus)
    {
        using var game = new StoryState();
        (game.Player.MCData.StrengthStat.Level, game.Player.MCData.CharismaStat.Level) = (strength, charisma);
        Assert.Equal(bonus, GirlsDataContainer.GetGirlBonusRelationship(Girls.FARMER, points));
    }

    // ---- The farm ----

    const string Spots = "#Herbs#11#1#outskirts#Bush###1####\n#Flowers#2#1#outskirts#Bush##CHA#0.3####\n#Eggs#18#1#farm#Nest#MONDAY##1####";

    [Theory]
    [InlineData(Days.MONDAY, 10, 0, 1, "Flowers Eggs")]
    [InlineData(Days.MONDAY, 10, 1, 1, "Herbs Eggs")]
    [InlineData(Days.TUEDAY, 10, 0, 0, "Herbs")]             // equal: the usual one
    [InlineData(Days.TUEDAY, 0, .35f, 1, "Herbs")]
    [InlineData(Days.TUEDAY, 10, .35f, 1, "Flowers")]        // .4 is worth more than .35
    public void Some_spots_grow_on_their_days_and_luck_can_be_trained(Days day, int charisma, float usual, float rare, string grown)
    {
        var items = FarmableItemDataContainer.Parse(Spots);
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
        calendar.UnlockCalendarDesc("lake");
        calendar.Load(calendar.ToDict());
        Assert.Equal(["lake"], calendar.GetEventsForDate(new(1, 3, 20, 0)));
        Assert.Empty(calendar.GetEventsForDate(new(1, 9, 6, 0)));
        Assert.Equal((true, false, true, false), (calendar.IsUnlocked(""), calendar.IsUnlocked("sea"), calendar.IsChanged("sea|lake"), calendar.IsChanged("")));
    }
}
