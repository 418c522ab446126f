using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Vn;

namespace Fallowmere.Town;

/// <summary>Where a heroine is on one day of the week, from one minute of the day up to another, which no longer belongs to it.</summary>
public sealed record WeeklyScheduleBlock(Days _Day, int Start, int End, SpecificLocations _Location);

/// <summary>A heroine's week. Of blocks that overlap the first one counts.</summary>
public sealed class WeeklySchedule(IEnumerable<WeeklyScheduleBlock> blocks)
{
    readonly List<WeeklyScheduleBlock> _Schedule = [.. blocks];

    public IReadOnlyList<WeeklyScheduleBlock> Blocks => _Schedule;

    public WeeklyScheduleBlock? GetSched(Days day, int hour, int minute)
    {
        int time = MedivalDateTime.ConvTimeToInt(hour, minute);
        foreach (var block in _Schedule)
            if (block._Day == day && block.Start <= time && time < block.End) return block;
        return null;
    }
}

/// <summary>
/// The table "Timetables": a header, then heroine, month, weekdays, from, to and place in each row. Weekdays such as "Tue|Thu"
/// are joined by "|", "*" is all of them. A month without rows is like the one before, or the next one where there is none before.
/// </summary>
public static class Timetables
{
    public const string Table = "Timetables";

    sealed record Row(Girls Girl, int Month, WeeklyScheduleBlock Block);

    /// <summary>The weeks of each heroine, month by month.</summary>
    /// <param name="report">Told the row and what is wrong with it; the row is left out.</param>
    public static Dictionary<Girls, List<WeeklySchedule>> Parse(string text, Action<int, string> report)
    {
        List<Row> rows = [];
        foreach (var (row, cells) in CsvReader.Read(text, report: report).Where(row => row.Line > 1 && !row.Cells[0].StartsWith(EventScenesManager.Remark)))
            try
            {
                rows.AddRange(Read(cells));
            }
            catch (Exception error) when (error is FormatException or ArgumentException or OverflowException)
            {
                report(row, error.Message);
            }
        return rows.GroupBy(row => row.Girl).ToDictionary(girl => girl.Key, girl => girl.GroupBy(row => row.Month).OrderBy(month => month.Key)
            .Aggregate(new List<WeeklySchedule>(), AddMonth));
    }

    static List<WeeklySchedule> AddMonth(List<WeeklySchedule> weeks, IGrouping<int, Row> month)
    {
        var week = new WeeklySchedule(month.Select(row => row.Block));
        while (weeks.Count < month.Key - 1) weeks.Add(weeks.LastOrDefault(week));
        weeks.Add(week);
        return weeks;
    }

    static IEnumerable<Row> Read(string[] cells)
    {
        if (Array.ConvertAll(cells, cell => cell.Trim()) is not [var name, var month, var days, var from, var to, var place])
            throw new FormatException("expected heroine, month, weekdays, from, to, place");
        var girl = QLStringConvUtils.StringToGirl(name);
        var location = QLStringConvUtils.StringToSpecificLocation(place);
        if (girl == Girls.NOTGIRL) throw new FormatException($"'{name}' is no heroine");
        if (location == SpecificLocations.NONE) throw new FormatException($"'{place}' is no place");
        int start = Minutes(from), end = Minutes(to);
        if (end <= start || end > Minutes("24")) throw new FormatException($"{from} to {to} is no span of one day");
        int which = int.Parse(month, CultureInfo.InvariantCulture);
        if (which < 1) throw new FormatException($"there is no month {which}: the first is 1");
        return (days == "*" ? Enum.GetValues<Days>() : days.Split('|').Select(Day))
            .Select(day => new Row(girl, which, new(day, start, end, location))).ToList();
    }

    /// <summary>Three letters tell the days apart.</summary>
    public static Days Day(string text) => Enum.GetValues<Days>().Where(day => text.Length == 3 && day.ToString().StartsWith(text, StringComparison.OrdinalIgnoreCase))
        .Cast<Days?>().FirstOrDefault() ?? throw new FormatException($"'{text}' is none of Mon, Tue, Wed, Thu, Fri and Sat");

    /// <summary>"13" or "13:30".</summary>
    static int Minutes(string text)
    {
        var parts = text.Split(':');
        return MedivalDateTime.ConvTimeToInt(int.Parse(parts[0], CultureInfo.InvariantCulture), parts.Length > 1 ? int.Parse(parts[1], CultureInfo.InvariantCulture) : 0);
    }
}
