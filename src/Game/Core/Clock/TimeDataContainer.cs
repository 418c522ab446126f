using Fallowmere.Shell;
using Fallowmere.Vn;

namespace Fallowmere.Core;

/// <summary>The game's present time, and who is told when it changes.</summary>
public sealed class TimeDataContainer : DataContainerBase<TimeDataContainer>
{
    /// <summary>Seconds in which a display moves to a new time, unless told otherwise.</summary>
    public const float SCHEDULED_TIMECHANGE_DURATION = 2;

    MedivalDateTime? scheduledDateTime;

    /// <summary>The new time, and the seconds in which a display should move to it.</summary>
    public readonly GameEvent<MedivalDateTime, float> OnTimeUpdated = new();

    /// <summary>Another day begins; <see cref="CurrentDateTime"/> is still in the old one.</summary>
    public readonly GameEvent OnNewDayFound = new();

    public MedivalDateTime CurrentDateTime { get; private set; } = new(0, 0, 0, 0);

    /// <summary>The day has changed, and the town has not dealt with it yet.</summary>
    public bool IsDayEnded { get; set; }

    /// <summary>Between the two story commands that end a scene with a time change.</summary>
    [NotAuthored] public bool JustDidEndSceneTimeChange;

    public void SetDateTime(MedivalDateTime toSet) => Change(toSet, SCHEDULED_TIMECHANGE_DURATION);

    /// <summary>An hour of 24 or more lies in a later day.</summary>
    public void SetDateTime(int hr, int min) => SetDateTime(new(CurrentDateTime.Month, CurrentDateTime.Day, hr, min));

    public void SetTimeAfterCampaign(int hrsToSet, int minsToSet) => SetDateTime(hrsToSet, minsToSet);

    /// <summary>-1 adds nothing, but displays are told.</summary>
    public void AddTime(int toAdd, float tweenDuration = 0) =>
        Change(toAdd == -1 ? CurrentDateTime : CurrentDateTime + toAdd, tweenDuration);

    public void AddTime(MedivalDateTime toAdd, float tweenDuration = 0) => Change(CurrentDateTime + toAdd, tweenDuration);

    /// <summary>
    /// A story scene changes the time: now, or when <see cref="ApplyVNScheduledChangeTime"/> comes. Either way it takes the place of a change
    /// that waits, since it counts from there. Nothing else that moves the clock does.
    /// </summary>
    public void SetDateTimeHeld(MedivalDateTime newDateTime, bool isAnimateImidiate)
    {
        scheduledDateTime = isAnimateImidiate ? null : newDateTime;
        if (isAnimateImidiate) SetDateTime(newDateTime);
    }

    public bool HasScheduledVNChangeTime => scheduledDateTime is not null;

    /// <summary>What the story counts from: a change that waits for the dark has happened already as far as its words go.</summary>
    public MedivalDateTime StoryTime => scheduledDateTime ?? CurrentDateTime;

    public void ApplyVNScheduledChangeTime()
    {
        if (scheduledDateTime is not { } time) return;
        scheduledDateTime = null;
        SoundService.Instance?.PlaySFX("TickTockSFX", playConcurrently: false);
        SetDateTime(time);
    }

    public override string? SaveSection => "dateData";

    public override void OverrideInstance() => Instance = this;

    public override void Load(Dictionary<string, object?>? section)
    {
        scheduledDateTime = null;   // it belonged to the game before
        if (section is null) return;
        CurrentDateTime = new(Number("Month", null, 999), Number("Day", null, 29), Number("Hour", 6, 23), Number("Minute", 0, 59));

        // A time that no clock shows would stop the town.
        int Number(string name, int? otherwise, int most) => Math.Clamp((int)(section.GetValueOrDefault(name) ?? otherwise ?? throw new InvalidDataException($"No {name}")), 0, most);
    }

    /// <summary>Without minutes at the full hour, to which older saves have been cut.</summary>
    public override Dictionary<string, object?> ToDict()
    {
        var section = new Dictionary<string, object?> { ["Month"] = CurrentDateTime.Month, ["Day"] = CurrentDateTime.Day, ["Hour"] = CurrentDateTime.Hour };
        if (CurrentDateTime.Mins != 0) section["Minute"] = CurrentDateTime.Mins;
        return section;
    }

    void Change(MedivalDateTime time, float duration)
    {
        if (VNDataManager.Instance is { HasTargetSceneData: true })   // the town hears nothing of a story that is seen again
        {
            CurrentDateTime = time;
            return;
        }
        if (!time.IsSameDay(CurrentDateTime))
        {
            OnNewDayFound.Invoke();
            IsDayEnded = true;
        }
        CurrentDateTime = time;
        OnTimeUpdated.Invoke(time, duration == 0 ? SCHEDULED_TIMECHANGE_DURATION : duration);
    }
}
