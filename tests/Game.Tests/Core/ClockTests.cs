/*
 * Checks the calendar of the game and the clock component that keeps its current time.
 * MedivalDateTime does the arithmetic: months and days count from 0, a month has 30 days and a
 * week six. TimeDataContainer holds one such time, tells listeners when it changes, can hold a
 * change back for the story, and saves and loads itself. Expected texts name localization keys,
 * which Localized replaces, so the tests do not depend on the wording.
 */
using System.Text.RegularExpressions;
using Fallowmere.Core;

namespace Fallowmere.Game.Tests.Core;

public sealed class ClockTests : IDisposable
{
    readonly SaveFolder game = new();
    readonly TimeDataContainer clock = new SceneObject("Clock").Add<TimeDataContainer>();

    /// <summary>
    /// Replaces each run of letters that ends in Text. In "1abbrHourText 1min" the digit stays,
    /// abbrHourText is looked up, and min is left alone.
    /// </summary>
    static string Localized(string text) => Regex.Replace(text, "[a-zA-Z]+Text", key => LocalizationService.GetLocalizedText(key.Value));

    static (int, int, int, int) Fields(MedivalDateTime time) => (time.Month, time.Day, time.Hour, time.Mins);

    /// <summary>
    /// Minutes carry into hours, hours into days, days into months: 60 minutes after 23:00 on day
    /// 29 make hour 24, then day 30, then month 1.
    /// </summary>
    [Theory]
    [InlineData(0, 29, 23, 60, 1, 0, 0, 0)]
    [InlineData(2, 0, 0, 125, 2, 0, 2, 5)]
    [InlineData(0, 30, 0, 0, 1, 0, 0, 0)]
    [InlineData(0, 0, 0, -140, 0, 0, -2, -20)]   // nothing is borrowed
    public void Overflow_is_carried(int month, int day, int hour, int min, int toMonth, int toDay, int toHour, int toMins) =>
        Assert.Equal((toMonth, toDay, toHour, toMins), Fields(new(month, day, hour, min)));

    [Fact]
    public void Minutes_are_added()
    {
        Assert.Equal((1, 0, 0, 0), Fields(new MedivalDateTime(0, 29, 23, 0) + 60));
        // 15:20 is 920 minutes; less 140 that is 780, or 13:00.
        Assert.Equal((0, 5, 13, 0), Fields(new MedivalDateTime(0, 5, 15, 20) + -140));
        // A month counts 30 * 1440 = 43200 minutes, a day 1440, and 1:01 makes 61.
        Assert.Equal(43200 + 1440 + 61, new MedivalDateTime(1, 1, 1, 1).ToMins());
    }

    /// <summary>
    /// Exactly 21:00 is not yet night, but 17:00 + 270 minutes = 21:30 is. 20:00 + 450 minutes ends
    /// at 3:30 on another day, which counts although the hour is small.
    /// </summary>
    [Theory]
    [InlineData(3, 17, 30, 210, false)]   // ends at 21:00
    [InlineData(3, 17, 0, 270, true)]
    [InlineData(3, 14, 0, 450, true)]
    [InlineData(29, 20, 0, 450, true)]    // ends next month
    public void Night_begins_after_nine(int day, int hour, int min, int added, bool isNight) =>
        Assert.Equal(isNight, new MedivalDateTime(0, day, hour, min).CheckIfNewDay(added));

    /// <summary>
    /// With 59 minutes past each hour, the cases show that only the hour decides: 5:59 is still
    /// evening and 11:59 still morning.
    /// </summary>
    [Theory]
    [InlineData(5, DayStatuses.EVENING)]
    [InlineData(6, DayStatuses.MORNING)]
    [InlineData(11, DayStatuses.MORNING)]
    [InlineData(12, DayStatuses.AFTERNOON)]
    [InlineData(17, DayStatuses.AFTERNOON)]
    [InlineData(18, DayStatuses.EVENING)]
    public void Day_has_three_times(int hour, DayStatuses status) => Assert.Equal(status, new MedivalDateTime(0, 0, hour, 59).DayStatus);

    [Fact]
    public void Week_has_six_days()
    {
        Assert.Equal(Days.MONDAY, MedivalDateTime.GetCurrentDay(6));
        // Day 0 is a Monday, and 29 leaves 5 when divided by six, the last day of the week.
        Assert.Equal(Days.SATURDAY, MedivalDateTime.GetCurrentDay(29));
    }

    [Fact]
    public void New_day_is_told_before_the_new_time()
    {
        clock.SetDateTime(new(0, 3, 20, 0));
        // Cleared after the starting time is set, and the listeners are added later still, so only
        // the changes below are seen.
        clock.IsDayEnded = false;
        List<string> told = [];
        clock.OnNewDayFound.Add(() => told.Add($"day {clock.CurrentDateTime.Day} ends"));
        clock.OnTimeUpdated.Add((time, seconds) => told.Add($"day {time.Day} in {seconds} s"));

        // The first listener still reads day 3 from the clock, since it is called before the new
        // time is stored. Without a given length, a change is told with 2 seconds.
        clock.SetDateTime(new(0, 4, 6, 0));
        Assert.True(clock.IsDayEnded);
        clock.AddTime(-1, 0.5f);
        // Hour 30 carries over to 6:00 on day 5.
        clock.SetDateTime(30, 0);
        // The day number stays 5, so a comparison of days alone would miss that a new day has
        // come.
        clock.AddTime(30 * 24 * 60);   // the same day of the next month
        Assert.Equal(["day 3 ends", "day 4 in 2 s", "day 4 in 0.5 s", "day 4 ends", "day 5 in 2 s", "day 5 ends", "day 5 in 2 s"], told);
    }

    [Fact]
    public void Story_can_hold_a_time_change()
    {
        // The held time is only stored. It takes effect, and is cleared, when the story applies
        // it.
        clock.SetDateTimeHeld(new(0, 1, 0, 0), isAnimateImidiate: false);
        clock.AddTime(30);   // leaves it waiting
        Assert.Equal(0, clock.CurrentDateTime.Day);
        clock.ApplyVNScheduledChangeTime();
        Assert.Equal(1, clock.CurrentDateTime.Day);
        Assert.False(clock.HasScheduledVNChangeTime);
    }

    [Fact]
    public void A_saved_time_comes_back_to_the_minute_and_an_older_one_to_the_hour()
    {
        clock.SetDateTime(new(2, 3, 14, 45));
        var saved = clock.ToDict();
        // Overwrites the clock so that the values checked next can only come from Load.
        clock.SetDateTime(new(0, 0, 0, 0));
        clock.Load(saved);
        Assert.Equal((2, 3, 14, 45), Fields(clock.CurrentDateTime));
        clock.Load(new() { ["Month"] = 2, ["Day"] = 3, ["Hour"] = 14 });
        Assert.Equal((2, 3, 14, 0), Fields(clock.CurrentDateTime));
        // A save without an hour starts at 6:00, one without minutes at the full hour, and
        // negative numbers become 0.
        clock.Load(new() { ["Month"] = 1, ["Day"] = 2 });
        Assert.Equal((1, 2, 6, 0), Fields(clock.CurrentDateTime));
        clock.Load(new() { ["Month"] = -1, ["Day"] = 2, ["Hour"] = -3 });   // somebody has been at the file
        Assert.Equal((0, 2, 0, 0), Fields(clock.CurrentDateTime));
    }

    /// <summary>
    /// A part that is zero is left out, so 120 minutes show hours alone and 0 gives an empty text.
    /// One minute and one hour take the singular.
    /// </summary>
    [Theory]
    [InlineData(0, "")]
    [InlineData(59, "59mins")]
    [InlineData(61, "1abbrHourText 1min")]
    [InlineData(90, "1abbrHourText 30mins")]
    [InlineData(120, "2abbrHoursText")]
    public void Spans_are_written_out(int mins, string text) => Assert.Equal(Localized(text), MedivalDateTime.ConvMinsToTimeString(mins));

    /// <summary>
    /// In the 12-hour form hour 0 is written as 12 am and hour 12 as 12 pm; 13 becomes 01.
    /// </summary>
    [Theory]
    [InlineData(0, 15, "0015", "12:15 amText")]
    [InlineData(12, 0, "1200", "12:00 pmText")]
    [InlineData(13, 5, "1305", "01:05 pmText")]
    public void Times_are_written_with_24_or_12_hours(int hour, int min, string military, string other) =>
        Assert.Equal((military, Localized(other)), (MedivalDateTime.GetTimeString(hour, min), MedivalDateTime.GetTimeString(hour, min, useMilitary: false)));

    public void Dispose() => game.Dispose();
}
