using System.Globalization;
using KRVBase;

namespace Fallowmere.Core;

// As the player reads it.
public sealed partial class MedivalDateTime
{
    static readonly string[] DayTexts = ["mondayText", "tuesdayText", "wednesdayText", "thursdayText", "fridayText", "saturdayText"];
    static readonly string[] ShortDayTexts =
        ["abbrMondayText", "abbrTuesdayText", "abbrWednesdayText", "abbrThursdayText", "abbrFridayText", "abbrSaturdayText"];

    public string GetMonthString() => GetMonthPlain();
    public string GetMonthPlain() => Plain(Month + 1);
    public string GetDayString() => GetDayString(Day);
    public static string GetDayString(int _day) => TwoDigits(_day + 1);
    public string GetDayPlain() => Plain(Day + 1);

    public string GetCurrentDayString(bool useShortHand = false) => GetCurrentDayString(Day, useShortHand);

    public static string GetCurrentDayString(int _day, bool useShortHand = false) =>
        _day < 0 ? "" : LocalizationService.GetLocalizedText((useShortHand ? ShortDayTexts : DayTexts)[_day % DaysAWeek]);

    public string GetTimeString(bool useMilitary = true) => GetTimeString(Hour, Mins, useMilitary);

    /// <summary>"0630", or as people write it: "06:30 AM" in English, "18:30" where nobody counts in halves.</summary>
    public static string GetTimeString(int _hour, int _mins, bool useMilitary = true)
    {
        if (useMilitary) return TwoDigits(_hour) + TwoDigits(_mins);
        if (_hour > 23) _hour -= 24;
        int shown = _hour switch { 0 => 12, > 12 => _hour - 12, _ => _hour };
        return Written("clockText", "{0:00}:{1:00} {2}", shown, _mins, LocalizationService.GetLocalizedText(_hour < 12 ? "amText" : "pmText"), _hour);
    }

    /// <summary>"Monday 01, Month 1", in the order in which each language puts it.</summary>
    public string GetDateString() => Written("dateText", "{0} {1:00}, {2}", GetCurrentDayString(), Day + 1, Month + 1, GetCurrentDayString(useShortHand: true));

    /// <summary>"Monday 01, Month 1, 06:30 AM".</summary>
    public string GetMomentString() => Written("momentText", "{0}, {1}", GetDateString(), GetTimeString(useMilitary: false));

    /// <summary>"Month 1, Mon 01".</summary>
    public string GetShortDateString() => Written("shortDateText", "{2}, {0} {1:00}", GetCurrentDayString(useShortHand: true), Day + 1, Month + 1);

    /// <summary>What stands above its page in the calendar: "Month I", or "1月" where nobody reads Roman numbers.</summary>
    public static string GetMonthTitle(int month) => Written("monthText", "{0}", new RomanNumber(month + 1));

    /// <summary>A text that writes {0:0} gets it in figures.</summary>
    readonly record struct RomanNumber(int Value) : IFormattable
    {
        public string ToString(string? format, IFormatProvider? provider) => format is null ? KRVBaseUtilities.ToRoman(Value) : Value.ToString(format, provider);
    }

    static string Written(string key, string otherwise, params object[] parts)
    {
        string pattern = LocalizationService.GetLocalizedText(key);
        return (pattern.Contains('{') ? LocalizationService.Fill(pattern, parts) : null) ?? LocalizationService.Fill(otherwise, parts)!;   // which is the game's own
    }

    public string GetAnalyticsDateTime(bool includeTime = true) =>
        $"{GetMonthPlain()}/{GetDayPlain()} {(includeTime ? GetTimeString() : "")}";

    /// <summary>A span such as "1hr 30mins"; empty for none.</summary>
    public static string ConvMinsToTimeString(int i)
    {
        int rest = i % 60;
        string mins = rest == 0 ? "" : $"{Plain(rest)}min{(rest > 1 ? "s" : "")}";
        if (Math.Abs(i) < 60) return mins;
        string hours = Written("hoursSpanText", "{0}{1}", i / 60, LocalizationService.GetLocalizedText(i >= 120 ? "abbrHoursText" : "abbrHourText"));
        return mins == "" ? hours : hours + " " + mins;
    }

    static string Plain(int number) => number.ToString(CultureInfo.InvariantCulture);
    static string TwoDigits(int number) => number.ToString("00", CultureInfo.InvariantCulture);
}
