/*
 * Keeps the list of heroines for the rest of the town and passes the clock, the calendar and the
 * save game on to each of them. Init gives them their timetables, then listens: each time update
 * makes every heroine choose her place anew, and each new day clears what was done on the last
 * one. Affection is changed on the heroine herself, whose event is relayed here as
 * AffectionUpdated. Other code finds heroines by id or by place, and most calls for an id that is
 * not there do nothing.
 */
using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Vn;

namespace Fallowmere.Town;

/// <summary>The heroines, each a <see cref="GirlController"/> on or below this object, in the order in which they stand there.</summary>
public sealed class GirlsDataContainer : DataContainerBase<GirlsDataContainer>
{
    /// <summary>Story variables that hold until the day is over.</summary>
    static readonly string[] TrueForADay = ["rozy_sombre", "beatrice_sombre", "giselle_sombre", "vel_sombre", "ruzaru_sombre", "fair_night"];

    List<GirlController>? girls;

    /// <summary>
    /// Carries the change, not the new total. Loading writes the affection directly and so does not
    /// raise it.
    /// </summary>
    public readonly GameEvent<Girls, int> AffectionUpdated = new();

    /// <summary>
    /// Searched for once and then kept: a second search would subscribe again, and each change
    /// would be relayed twice.
    /// </summary>
    public List<GirlController> GirlsList => girls ??= FindGirls();

    /// <summary>As of the last new day.</summary>
    public GirlData.ArcNumber CurrentHighestArcEnum { get; private set; } = GirlData.ArcNumber.None;

    public override string? SaveSection => "relationshipData";

    public override void OverrideInstance() => Instance = this;

    public override void Init(IDataContainerManager manager)
    {
        base.Init(manager);
        ReadTimetables();
        Listen(TimeDataContainer.Needed.OnNewDayFound, OnNewDay);
        Listen(TimeDataContainer.Needed.OnTimeUpdated, (time, _) => UpdateGirlSchedByTime(time));
    }

    void ReadTimetables()
    {
        if (AssetService.Instance?.GetEncryptedFileData(DataTables.MainFolder, Timetables.Table) is not { } text) return;
        var weeks = Timetables.Parse(text, (row, problem) => RuntimeConsole.Error($"{Timetables.Table}, row {row}: {problem}"));
        // A heroine without weeks in the table gets an empty list, so that only stories and
        // targets move her.
        foreach (var girl in GirlsList) girl._GameSchedules = weeks.GetValueOrDefault(girl.GirlID) ?? [];
    }

    public void UpdateGirlSchedByTime(MedivalDateTime time)
    {
        foreach (var girl in GirlsList) girl.ScheduleUpdate(time);
    }

    List<GirlController> FindGirls()
    {
        var found = Object.GetAllInChildren<GirlController>(includeInactive: true);
        foreach (var girl in found) girl.AffectionModified += (id, change) => AffectionUpdated.Invoke(id, change);
        return found;
    }

    /// <summary>Null for nobody, and when she is not there.</summary>
    public GirlController? GetGirl(Girls id) => GirlsList.Find(girl => girl.GirlID == id);

    /// <summary>
    /// Also holds heroines whom he has not met yet; PlaceGirlController filters them by WillShow.
    /// </summary>
    public List<GirlController> GetGirlsInArea(SpecificLocations place) => GirlsList.FindAll(girl => girl.CurrentLocation == place);

    public void ModifyAffection(Girls id, int change) => GetGirl(id)?.ModifyAffection(change);

    /// <summary>
    /// Holds for one time update, since ScheduleUpdate clears the target even when something else
    /// decided her place.
    /// </summary>
    public void SetTargetLocationOfGirl(Girls id, SpecificLocations place)
    {
        if (GetGirl(id) is { } girl) girl.TargetLocation = place;
    }

    public void SetSpeakTodayFlag(Girls id, bool value) { if (GetGirl(id) is { } girl) girl.alreadySpokeToday = value; }
    public void SetEnterPlaceEventToday(Girls id, bool value) { if (GetGirl(id) is { } girl) girl.alreadyEnterPlaceToday = value; }

    /// <summary>Whom the player likes best; the first of equals, and the farmer while nobody stands above 0.</summary>
    public Girls GetHighestGrill()
    {
        var (best, highest) = (0f, Girls.FARMER);
        foreach (var girl in GirlsList)
            if (girl.Affection > best) (best, highest) = (girl.Affection, girl.GirlID);
        return highest;
    }

    /// <summary>
    /// Arcs count from 0, as ArcNumber does: heroines at -1, 0 and 2 give Three. Without heroines
    /// the default of -1 gives None, where Max alone would throw.
    /// </summary>
    public GirlData.ArcNumber GetHighestArcEnum() =>
        (GirlData.ArcNumber)GirlsList.Select(girl => girl.girlData.GetHighestArc()).DefaultIfEmpty(-1).Max();

    /// <summary>The same, but 0 when no arc has begun.</summary>
    public int GetHightestArcNumber() => Math.Max(0, (int)GetHighestArcEnum());

    public void UpdateCurrentHighestArcEnum() => CurrentHighestArcEnum = GetHighestArcEnum();

    /// <summary>What the squire's training adds to a gain.</summary>
    public static int GetGirlBonusRelationship(Girls girl, int points)
    {
        if (PlayerDataContainer.Instance is not { } player) return 0;
        int level = girl switch
        {
            Girls.FARMER => (player.ChaValue + player.StrValue) / 2,
            Girls.PRINCESS => (player.ChaValue + player.IntValue + player.StrValue) / 3,
            Girls.NURSE => (player.ChaValue + player.IntValue) / 2,
            Girls.WARRIOR => player.StrValue,
            Girls.HANDMAIDEN => (player.IntValue + player.StrValue) / 2,
            _ => 0,
        };
        // Only the extra is returned, without the points themselves. For the farmer, charisma 7
        // and strength 4 make level 5 by whole division, and 15 points then give 7.5, rounded down
        // to 7.
        return (int)MathF.Floor(level / 10f * points);
    }

    void OnNewDay()
    {
        foreach (var girl in GirlsList) girl.ClearDailyFlags();
        foreach (string variable in TrueForADay) VNDataManager.Instance?.SetData(variable, 0);
        UpdateCurrentHighestArcEnum();
    }

    // ---- The section "relationshipData" ----

    public override void Load(Dictionary<string, object?>? section)
    {
        foreach (var girl in GirlsList)
        {
            // Comes before the entry is looked for, or a heroine without one would keep the flags
            // of the game played before.
            girl.ClearDailyFlags();
            if (section?.GetValueOrDefault(Key(girl)) is Dictionary<string, object?> info) girl.FromDict(info);
            // Targets are not saved, so one left from before the load must not move her.
            girl.TargetLocation = SpecificLocations.NONE;
        }
    }

    public override Dictionary<string, object?> ToDict() => GirlsList.ToDictionary(Key, girl => (object?)girl.ToDict());

    /// <summary>
    /// The number of the enum member, such as "3" for WARRIOR. Two heroines with the same id would
    /// make ToDict throw.
    /// </summary>
    static string Key(GirlController girl) => ((int)girl.GirlID).ToString(CultureInfo.InvariantCulture);
}
