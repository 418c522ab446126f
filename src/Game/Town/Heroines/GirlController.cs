using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Vn;

namespace Fallowmere.Town;

/// <summary>One heroine: her settings, her progress and what she has done today.</summary>
public sealed class GirlController : Component
{
    public Girls _GirlID;
    public GirlData girlData = new();

    /// <summary>She is in town only once this is true; empty for always.</summary>
    public string firstMeetVar = "";

    /// <summary>He has heard her name once this is true; empty for when they meet.</summary>
    public string knownVar = "";

    /// <summary>She stands wherever she has no seat of her own.</summary>
    public bool cantSit;

    public string canSubGrillVar = "", _clearVariable = "", _lockinVariable = "";

    /// <summary>What she wears in one place alone, as scripts name it.</summary>
    public string costume = "";
    public SpecificLocations costumePlace = SpecificLocations.NONE;

    /// <summary>A condition: while it holds, she greets sadly.</summary>
    public string _sombreCheck = "";

    [NotAuthored] public bool alreadySpokeToday, alreadyGiftedToday, alreadyEnterPlaceToday;

    /// <summary>What the present that she has just been given is worth, for a story that tells of it.</summary>
    [NotAuthored] public int presentWorth;

    /// <summary>Where she is now: not saved, but found again from the clock.</summary>
    [NotAuthored] public SpecificLocations CurrentLocation;

    /// <summary>Where she goes next, once.</summary>
    [NotAuthored] public SpecificLocations TargetLocation;

    /// <summary>Her weeks, month by month; the last one goes on.</summary>
    [NotAuthored] public List<WeeklySchedule> _GameSchedules = [];

    public event Action<Girls, int>? AffectionModified;

    public Girls GirlID => _GirlID;
    public float Affection => girlData.Affection;
    public bool WillShow => firstMeetVar == "" || Is(firstMeetVar);
    public bool IsKnown => WillShow || (knownVar != "" && Is(knownVar));
    public bool CanSubGrill => Is(canSubGrillVar);
    public bool Cleared => Is(_clearVariable);
    public string ClearVariable => _clearVariable;
    public string LockinVariable => _lockinVariable;
    public bool IsSombre => _sombreCheck != "" && MyParser.Parse(_sombreCheck);

    public bool IsDupeGift(Item gift) => girlData.LastGiftItem == gift.item_class;
    public void SetGift(Item gift) => girlData.LastGiftItem = gift.item_class;

    public void ModifyAffection(int change)
    {
        RuntimeConsole.Log($"Modifying affection of {girlData.CharacterName} by {change}");
        girlData.Affection += change;
        AffectionModified?.Invoke(GirlID, change);
    }

    // ---- Where she is ----

    /// <summary>What she wears there, as scripts name it.</summary>
    public string BodyAt(SpecificLocations place) => costume != "" && place == costumePlace ? costume : SplitCharacter.UsualClothes;

    public WeeklySchedule? WeeklySchedule => _GameSchedules.Count == 0 ? null
        : _GameSchedules[Math.Clamp(TimeDataContainer.Instance?.CurrentDateTime.Month ?? 0, 0, _GameSchedules.Count - 1)];

    static bool IsFertilityDay => Is("Is_FertilityDay");

    /// <summary>Stories come before her week. At a time for which it has nothing she stays where she is.</summary>
    public void ScheduleUpdate(MedivalDateTime time)
    {
        if (IsFertilityDay) CurrentLocation = SpecificLocations.PLAZA;
        else if (TargetLocation != SpecificLocations.NONE) CurrentLocation = TargetLocation;
        else if (CalledTo(EventScenesManager.Instance?.GetNearestSceneForGirl(GirlID)) is { } place) CurrentLocation = place;
        else if (Sched(time) is { } block) CurrentLocation = block._Location;
        TargetLocation = SpecificLocations.NONE;
    }

    /// <summary>Where she will be when the squire arrives.</summary>
    public SpecificLocations LookAheadSched(MedivalDateTime arrival) => IsFertilityDay ? SpecificLocations.PLAZA
        : CalledTo(EventScenesManager.Instance?.GetNearestSceneForGirl(GirlID, arrival)) ?? Sched(arrival)?._Location ?? SpecificLocations.NONE;

    static SpecificLocations? CalledTo(EventScene? story) => story is { targetGirlCondition.overridePosition: true } ? story.locationCondition.TargetLocation : null;

    WeeklyScheduleBlock? Sched(MedivalDateTime time) => WeeklySchedule?.GetSched(time.CurrentDayOfWeek, time.Hour, time.Mins);

    public void ClearDailyFlags() => alreadySpokeToday = alreadyGiftedToday = alreadyEnterPlaceToday = false;

    public Dictionary<string, object?> ToDict() => new()
    {
        ["affection"] = girlData.Affection,
        ["highestAnimatedArc"] = girlData.highestAnimatedArc,
        ["lastGift"] = girlData.LastGiftItem,
        ["alreadyTalked"] = alreadySpokeToday ? "1" : "0",
        ["alreadyGifted"] = alreadyGiftedToday ? "1" : "0",
        ["alreadyEnterPlace"] = alreadyEnterPlaceToday ? "1" : "0",
    };

    /// <summary>What her own stories remember: the one in which he meets her, and all that ask for her friendship. A new game plus goes on from it.</summary>
    public IReadOnlySet<string> VariablesToKeep => EventScenesManager.Needed.EventScenes.Where(IsHers).SelectMany(story => story.Remembers).ToHashSet();

    bool IsHers(EventScene story) => story.targetGirlCondition.IsAbout(GirlID)
        && (story.affectionLevelCondition.GetReqForGirl(GirlID) > 0 || firstMeetVar != "" && story.hasAlreadyPlayedCondition.HasPlayerVariable == firstMeetVar);

    /// <summary>As if she had just got to know the squire.</summary>
    public void ResetRelationship()
    {
        var hers = VariablesToKeep;
        foreach (string variable in hers) CalendarDataContainer.Instance?.RemoveEntry(variable);
        VNDataManager.Instance?.VNData?.RemoveVNVariables(hers);
        (girlData.highestAnimatedArc, girlData.LastGiftItem, girlData.Affection) = (-1, -1, 0);
    }

    /// <summary>What the entry lacks stays as it is.</summary>
    public void FromDict(Dictionary<string, object?> info)
    {
        girlData.Affection = Number("affection", (int)girlData.Affection);
        girlData.highestAnimatedArc = Number("highestAnimatedArc", girlData.highestAnimatedArc);
        girlData.LastGiftItem = Number("lastGift", -1);
        alreadySpokeToday = info.GetValueOrDefault("alreadyTalked") is "1";
        alreadyGiftedToday = info.GetValueOrDefault("alreadyGifted") is "1";
        alreadyEnterPlaceToday = info.GetValueOrDefault("alreadyEnterPlace") is "1";

        int Number(string key, int missing) =>
            info.GetValueOrDefault(key) is IConvertible value ? value.ToInt32(CultureInfo.InvariantCulture) : missing;
    }

    static bool Is(string variable) => VNDataManager.Instance?.GetBool(variable) == true;
}
