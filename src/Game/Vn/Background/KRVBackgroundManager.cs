using Fallowmere.Core;
using Fallowmere.Town;

namespace Fallowmere.Vn;

/// <summary>The background of a place of the town. Without a time of day it stands for all of them.</summary>
[Authored]
public sealed class KRVBackground
{
    /// <summary>By which scripts may ask for it.</summary>
    public string name = "";

    /// <summary>The background to show.</summary>
    public string path = "";
    public SpecificLocations location;
    public DayStatuses timeOfDay = DayStatuses.NAN;

    /// <summary>On this day only, as the calendar counts: "1/24".</summary>
    public string day = "";

    public bool IsOf(SpecificLocations place) =>
        location == place && (day == "" || TimeDataContainer.Instance?.CurrentDateTime is { } now && day == $"{now.GetMonthPlain()}/{now.GetDayPlain()}");
}

/// <summary>Which background belongs to which place of the town.</summary>
public sealed class KRVBackgroundManager : KRVSingletonBase<KRVBackgroundManager>
{
    /// <summary>The first one stands in for places without any.</summary>
    public List<KRVBackground> krvBackgrounds = [];

    public string GetBG(SpecificLocations location, DayStatuses time) =>
        (krvBackgrounds.Find(entry => entry.IsOf(location) && entry.timeOfDay == time)
            ?? krvBackgrounds.Find(entry => entry.IsOf(location))
            ?? krvBackgrounds[0]).path;

    /// <summary>Of several with one name that of the present time of day, and none when there is none.</summary>
    public string? GetBGyName(string name)
    {
        var named = krvBackgrounds.FindAll(entry => entry.name == name);
        return (named.Count > 1 ? named.Find(entry => entry.timeOfDay == BackgroundManager.CurrentTimeOfDay) : named.FirstOrDefault())?.path;
    }
}
