using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Vn;

namespace Fallowmere.Town;

/// <summary>The day on which something first happened.</summary>
/// <param name="isNGPlus">An ending had been seen before.</param>
public sealed record CalendarDataNode(MedivalDateTime unlockDate, bool isNGPlus);

/// <summary>On which day each story variable was first set, so that the calendar can tell what happened when.</summary>
public sealed class CalendarDataContainer : DataContainerBase<CalendarDataContainer>
{
    readonly Dictionary<string, CalendarDataNode> calendarData = [];

    public override string? SaveSection => "calendarData";

    public override void OverrideInstance() => Instance = this;

    /// <summary>Only the first time counts.</summary>
    public void UnlockCalendarDesc(string variable)
    {
        if (TimeDataContainer.Instance is { } clock)
            calendarData.TryAdd(variable, new(clock.StoryTime, QLDataContainerManager.Instance?.HasSaveClearData == true));
    }

    public IEnumerable<string> GetEventsForDate(MedivalDateTime date) =>
        from entry in calendarData where entry.Value.unlockDate.IsSameDay(date) select entry.Key;

    public bool IsUnlocked(string variable, MedivalDateTime date) => calendarData.GetValueOrDefault(variable)?.unlockDate.IsSameDay(date) == true;
    public bool IsUnlocked(string variable) => variable == "" || Happened(variable);

    /// <param name="variables">Joined by "|".</param>
    public bool IsChanged(string variables) => variables.Split('|', StringSplitOptions.RemoveEmptyEntries).Any(Happened);

    public void RemoveEntry(string variable) => calendarData.Remove(variable);

    /// <summary>That has happened in an earlier life. Games have kept it which began when nobody cleared the calendar for the next one.</summary>
    public void ForgetWhatLiesAhead(MedivalDateTime now)
    {
        foreach (var (variable, node) in calendarData.ToArray())
            if (node.unlockDate.ToMins() > now.ToMins() && !node.unlockDate.IsSameDay(now)) calendarData.Remove(variable);
    }

    bool Happened(string variable) => calendarData.ContainsKey(variable) || Is(variable);

    static bool Is(string variable) => VNDataManager.Instance?.GetBool(variable) == true;

    // ---- The section "calendarData" ----

    public override Dictionary<string, object?> ToDict() => calendarData.ToDictionary(entry => entry.Key, entry => (object?)new Dictionary<string, object?>
    {
        ["Month"] = entry.Value.unlockDate.Month,
        ["Day"] = entry.Value.unlockDate.Day,
        ["isNG"] = entry.Value.isNGPlus ? 1 : 0,
    });

    public override void Load(Dictionary<string, object?>? section)
    {
        calendarData.Clear();
        foreach (var (variable, saved) in section ?? [])
        {
            if (saved is not Dictionary<string, object?> entry) continue;
            calendarData[variable] = new(new(Number(entry, "Month"), Number(entry, "Day"), 6, 0), Number(entry, "isNG") == 1);
        }
    }

    static int Number(Dictionary<string, object?> entry, string key) =>
        int.TryParse(Convert.ToString(entry.GetValueOrDefault(key), CultureInfo.InvariantCulture), out int value) ? value : 0;
}
