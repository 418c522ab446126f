namespace Fallowmere.Core;

public enum Days { MONDAY, TUEDAY, WEDSNESDAY, THURSDAY, FRIDAY, SATURDAY }

/// <summary>The clock never gives NAN; elsewhere it stands for "at no time of day".</summary>
public enum DayStatuses { MORNING, AFTERNOON, EVENING, NAN }

/// <summary>
/// A time of the game's calendar, or a span of it: 6 days a week, 30 days a month. Month and day count from 0 and are shown
/// from 1. Divisions cut towards zero and nothing is borrowed, so negative spans have negative fields.
/// </summary>
public sealed partial class MedivalDateTime(int month, int day, int hour, int min)
{
    public const int DaysAMonth = 30;
    const int DaysAWeek = 6;

    public int Month { get; private set; } = month + (day + (hour + min / 60) / 24) / DaysAMonth;
    public int Day { get; private set; } = (day + (hour + min / 60) / 24) % DaysAMonth;
    public int Hour { get; private set; } = (hour + min / 60) % 24;
    public int Mins { get; private set; } = min % 60;

    public Days CurrentDayOfWeek => GetCurrentDay();
    public Days GetCurrentDay() => GetCurrentDay(Day);
    public static Days GetCurrentDay(int _day) => (Days)(_day % DaysAWeek);

    /// <summary>The part of the evening in which it is dark.</summary>
    public bool IsNight => Hour is >= 21 or < 6;

    public DayStatuses DayStatus => Hour switch
    {
        >= 6 and < 12 => DayStatuses.MORNING,
        >= 12 and < 18 => DayStatuses.AFTERNOON,
        _ => DayStatuses.EVENING,
    };

    public static MedivalDateTime operator +(MedivalDateTime a, MedivalDateTime b) =>
        new(a.Month + b.Month, a.Day + b.Day, a.Hour + b.Hour, a.Mins + b.Mins);

    public static MedivalDateTime operator +(MedivalDateTime a, int mins) => a + new MedivalDateTime(0, 0, 0, mins);

    public bool IsSameDay(MedivalDateTime other) => (Month, Day) == (other.Month, other.Day);

    /// <summary>Would so many minutes more run into the night, after 21:00, or into another day?</summary>
    public bool CheckIfNewDay(int minsToAdd)
    {
        MedivalDateTime end = this + minsToAdd;
        return end.Month > Month || end.Month == Month && end.Day > Day || end.ConvTimeToInt() > 21 * 60;
    }

    /// <summary>Minutes since the beginning of the calendar.</summary>
    public int ToMins() => (Month * DaysAMonth + Day) * 24 * 60 + ConvTimeToInt();

    /// <summary>Minutes since midnight.</summary>
    public int ConvTimeToInt() => ConvTimeToInt(Hour, Mins);
    public static int ConvTimeToInt(int hr, int min) => hr * 60 + min;
}
