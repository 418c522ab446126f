using System.Globalization;
using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Town;
using KRVBase;

namespace Fallowmere.Vn;

public enum CAMPAIGN_END_STATUS_TYPES { WIN, LOSE, EITHER, RETREAT }

public enum TargetAfterTrainingStats { NONE, STR, INT, CHA }

/// <summary>
/// One question that an event scene asks before it plays. It reads its own columns of the scene's row; where they are empty, it asks
/// nothing. A column that makes no sense raises a <see cref="FormatException"/>.
/// </summary>
public abstract class QLEventSceneConditionBase
{
    protected bool isConditionActive;

    public bool IsConditionActive => isConditionActive;

    /// <summary>Whether the scene may play now, as far as this goes.</summary>
    public bool Pass => !isConditionActive || Evaluate();

    public abstract void SetConfig(string[] row);
    public abstract bool Evaluate();

    /// <summary>Whether it may come today: what changes during the day is not looked at.</summary>
    public virtual bool EvaluateForNewDayPooling() => Pass;

    protected static string Column(string[] row, int column) => column < row.Length ? row[column].Trim() : "";

    protected static int Number(string text, string meaning) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : throw new FormatException($"'{text}' is no {meaning}");

    protected static T Member<T>(string text, string meaning, bool ignoreCase = false) where T : struct, Enum =>
        Enum.GetNames<T>().FirstOrDefault(name => name.Equals(text, ignoreCase ? StringComparison.OrdinalIgnoreCase : StringComparison.Ordinal)) is { } member
            ? Enum.Parse<T>(member) : throw new FormatException($"'{text}' is no {meaning}{Spelling.Closest(text, Enum.GetNames<T>())}");
}

/// <summary>The scene has not been seen: it sets this variable itself.</summary>
public sealed class HasAlreadyPlayedCondition : QLEventSceneConditionBase
{
    public string HasPlayerVariable { get; private set; } = "";

    public override void SetConfig(string[] row) => isConditionActive = (HasPlayerVariable = Column(row, 3)) != "";
    public override bool Evaluate() => VNDataManager.Instance?.GetBool(HasPlayerVariable) != true;
}

public sealed class EventVariablesCondition : QLEventSceneConditionBase
{
    public string conditionToParse { get; private set; } = "";

    public override void SetConfig(string[] row)
    {
        isConditionActive = (conditionToParse = Column(row, 4)) != "";
        if (isConditionActive && MyParser.Read(conditionToParse, out string? mistake) is null)
            throw new FormatException($"the condition '{conditionToParse}' cannot be read: {mistake}");
    }

    public override bool Evaluate() => MyParser.Parse(conditionToParse);
}

/// <summary>
/// From one date to another, and at the same hours of each day. The table counts months and days from 1; weekdays before the dates, as
/// in "Sat 1/6" or "Mon|Thu 1/6", leave out the others.
/// </summary>
public sealed class EventDayCondition : QLEventSceneConditionBase
{
    (int Month, int Day) start, end = (9, 30);   // no game lasts that long
    Days[]? weekdays;

    public int StartHour { get; private set; }
    public int EndHr { get; private set; } = 24;

    /// <summary>It names hours, and nothing reads them.</summary>
    public bool LacksDates { get; private set; }

    public int TargetMonth => start.Month;

    /// <summary>Who misses it has missed it for good.</summary>
    public bool IsOneDay => start == end;

    public override void SetConfig(string[] row)
    {
        if (Column(row, 5) is not { Length: > 0 } dates)
        {
            LacksDates = Column(row, 6) != "";
            return;
        }
        isConditionActive = true;
        if (dates.Split(' ') is [var name, var rest])
        {
            weekdays = Array.ConvertAll(name.Split('|'), Timetables.Day);
            dates = rest;
        }
        var days = dates.Split('-');
        start = Date(days[0]);
        if (days.Length > 1) end = Date(days[1]);
        if (end.CompareTo(start) < 0) throw new FormatException($"'{dates}' ends before it begins");
        if (Column(row, 6) is not { Length: > 0 } window) return;
        var hours = window.Split('-');
        StartHour = Number(hours[0], "hour");
        if (hours.Length > 1) EndHr = Number(hours[1], "hour");
    }

    static (int Month, int Day) Date(string text)
    {
        if (text.Split('/') is not [var month, var day]) throw new FormatException($"'{text}' is no date such as 1/24");
        var date = (Month: Number(month, "month") - 1, Day: Number(day, "day") - 1);
        return date is { Month: >= 0, Day: >= 0 and < MedivalDateTime.DaysAMonth } ? date : throw new FormatException($"there is no '{text}': each month has {MedivalDateTime.DaysAMonth} days");
    }

    public override bool Evaluate() => TimeDataContainer.Instance is { } clock && EvaluateTime(clock.CurrentDateTime);

    /// <summary>The day on which its hours come next, tomorrow once today's are over, lies between its dates. Weekdays do not count.</summary>
    public bool IsNear => TimeDataContainer.Instance is { CurrentDateTime: var now } && IsWithin(now + Math.Max(0, 23 - EndHr) * 60);

    /// <summary>Also for a scene that names no date: its window then holds the whole calendar.</summary>
    public bool EvaluateTime(MedivalDateTime time) => IsOn(time) && time.Hour >= StartHour && time.Hour <= EndHr;

    public override bool EvaluateForNewDayPooling() => !isConditionActive || TimeDataContainer.Instance is { } clock && IsOn(clock.CurrentDateTime);

    bool IsOn(MedivalDateTime date) => weekdays?.Contains(date.CurrentDayOfWeek) != false && IsWithin(date);
    bool IsWithin(MedivalDateTime date) => (date.Month, date.Day).CompareTo(start) >= 0 && (date.Month, date.Day).CompareTo(end) <= 0;

    /// <summary>Both ends count, so hours that only touch do overlap.</summary>
    public bool Overlaps(EventDayCondition other) => other.EndHr >= StartHour && EndHr >= other.StartHour;

    public string ToStringTime() => $"{StartHour:00}00-{EndHr:00}00";
}

public sealed class LocationCondition : QLEventSceneConditionBase
{
    public SpecificLocations TargetLocation { get; private set; }

    public override void SetConfig(string[] row)
    {
        if (Column(row, 7) is not { Length: > 0 } place) return;
        isConditionActive = true;
        TargetLocation = QLStringConvUtils.StringToSpecificLocation(place);
        if (TargetLocation == SpecificLocations.NONE) throw new FormatException($"'{place}' is no place{Spelling.Closest(place, Enum.GetNames<SpecificLocations>())}");
    }

    public override bool Evaluate() => EvaluateLocation(PlayerDataContainer.Instance?.LastPlayerSpecificLocation ?? SpecificLocations.NONE);
    public bool EvaluateLocation(SpecificLocations place) => !isConditionActive || place == TargetLocation;

    /// <summary>The player may still go there.</summary>
    public override bool EvaluateForNewDayPooling() => true;
}

public sealed class TalkTargetGirlCondition : QLEventSceneConditionBase
{
    public Girls TargetGirl { get; private set; } = Girls.NOTGIRL;

    /// <summary>She stands at the scene's place, whatever her timetable says.</summary>
    public bool overridePosition { get; private set; }

    /// <summary>She stands there, but the map does not tell that a story waits: the player finds out by what people say.</summary>
    public bool isSecret { get; private set; }

    /// <summary>She stands there in what she wears at the fair, as she does in the story.</summary>
    public bool isDressed { get; private set; }

    public override void SetConfig(string[] row)
    {
        if (Column(row, 8) is not { Length: > 0 } name) return;
        isConditionActive = true;
        TargetGirl = QLStringConvUtils.StringToGirl(name);
        if (TargetGirl == Girls.NOTGIRL) throw new FormatException($"'{name}' is no heroine{Spelling.Closest(name, QLStringConvUtils.GirlNames.Keys)}");
        (isSecret, isDressed) = (Column(row, 9) == "secret", Column(row, 9) == "fair");
        overridePosition = isSecret || isDressed || Column(row, 9) == "1";
    }

    public bool IsAbout(Girls girl) => isConditionActive && girl == TargetGirl;

    /// <summary>Nobody has been chosen when a place is entered: then she is meant anyway.</summary>
    public override bool Evaluate() => EvaluteGirl(EventScenesManager.Instance is { SelectedGirl: not Girls.NOTGIRL and var chosen } ? chosen : TargetGirl);

    /// <summary>Not even a story mends it when she is cross with the squire.</summary>
    public bool EvaluteGirl(Girls girl) => IsAbout(girl) && GirlsDataContainer.Instance?.GetGirl(girl) is { Affection: >= 0 };

    public override bool EvaluateForNewDayPooling() => !isConditionActive || EvaluteGirl(TargetGirl);
}

public sealed record AffectionConditionSet(Girls TargetGirl, float AffectionTarget)
{
    public bool Pass() => GirlsDataContainer.Instance?.GetGirl(TargetGirl)?.Affection >= AffectionTarget;
}

public sealed class AffectionLevelCondition : QLEventSceneConditionBase
{
    readonly List<AffectionConditionSet> affectionsToCheck = [];

    public override void SetConfig(string[] row)
    {
        if (Column(row, 10) is not { Length: > 0 } levels) return;
        isConditionActive = true;
        foreach (string entry in levels.Split('|'))
        {
            var parts = entry.Split('=');
            float level = parts.Length < 2 ? 0 : float.TryParse(parts[1], NumberStyles.Float, CultureInfo.InvariantCulture, out float value)
                ? value : throw new FormatException($"'{parts[1]}' in '{entry}' is no number");
            string name = parts[0].Trim();
            if (QLStringConvUtils.GirlNames.FirstOrDefault(known => known.Key.Equals(name, StringComparison.OrdinalIgnoreCase)) is { Key: not null } girl)
                throw new FormatException($"'{entry}': {girl.Key} is '{girl.Value}' here");
            affectionsToCheck.Add(new(Member<Girls>(name, "heroine"), level));
        }
    }

    public override bool Evaluate() => affectionsToCheck.TrueForAll(set => set.Pass());

    public float GetReqForGirl(Girls girl) => affectionsToCheck.Find(set => set.TargetGirl == girl)?.AffectionTarget ?? 0;
}

/// <summary>After a battle: which one, and how it went.</summary>
public sealed class CampaignSceneCondition : QLEventSceneConditionBase
{
    public const int AnyCampaign = -1;

    public int campaignID { get; private set; } = AnyCampaign;
    public CAMPAIGN_END_STATUS_TYPES campaign_end_status_type { get; private set; } = CAMPAIGN_END_STATUS_TYPES.EITHER;

    public override void SetConfig(string[] row)
    {
        if (Column(row, 11) is { Length: > 0 } stage) campaignID = Number(stage, "stage");
        if (Column(row, 12) is { Length: > 0 } outcome) campaign_end_status_type = Member<CAMPAIGN_END_STATUS_TYPES>(outcome, "outcome of a battle", ignoreCase: true);
        isConditionActive = campaignID != AnyCampaign || campaign_end_status_type != CAMPAIGN_END_STATUS_TYPES.EITHER;
    }

    public override bool Evaluate()
    {
        var result = CampaignDataContainer.Instance?.campaignResult;
        bool isStage = campaignID == AnyCampaign || campaignID == (result?.stageID ?? (GameStateManager.Instance?.GamePlayer as GamePlayer)?.CampaignClearedStages);
        return isStage && campaign_end_status_type switch
        {
            CAMPAIGN_END_STATUS_TYPES.WIN => result is { isVictory: true },
            CAMPAIGN_END_STATUS_TYPES.LOSE => result is { isVictory: false },
            CAMPAIGN_END_STATUS_TYPES.RETREAT => result is { isRetreat: true },
            _ => true,
        };
    }

    public override bool EvaluateForNewDayPooling() => true;
}

/// <summary>After a training: of which skill, and at which level it stands now, or between which two.</summary>
public sealed class AfterTrainingCondition : QLEventSceneConditionBase
{
    (int Lowest, int Highest) TargetStatLevel = (0, int.MaxValue);
    TargetAfterTrainingStats TargetStat;

    public override void SetConfig(string[] row)
    {
        if (Column(row, 13) is { Length: > 0 } stat) TargetStat = Member<TargetAfterTrainingStats>(stat, "skill");
        isConditionActive = TargetStat != TargetAfterTrainingStats.NONE;
        if (Column(row, 14) is not { Length: > 0 } level) return;
        isConditionActive = true;
        var levels = level.Split('-');
        TargetStatLevel = (Number(levels[0], "level"), Number(levels[^1], "level"));
        if (TargetStatLevel.Highest < TargetStatLevel.Lowest) throw new FormatException($"'{level}' ends before it begins");
    }

    public override bool Evaluate() => TrainingWindow2Handler.Instance is not { CurrentStat: { } stat } window
        || (TargetStat == TargetAfterTrainingStats.NONE || (int)TargetStat == (int)window.PlayerStatToTrain + 1)
            && stat.Level >= TargetStatLevel.Lowest && stat.Level <= TargetStatLevel.Highest;

    public override bool EvaluateForNewDayPooling() => true;
}
