using Fallowmere.Core;

namespace Fallowmere.Vn;

/// <summary>The moments at which a story may begin by itself. Nothing asks for the first and for END_DAY.</summary>
public enum EventTimings { IMMIDIATE, START_DAY, TALK_GIRL, ENTER_PLACE, CAMPAIGN_START, CAMPAIGN_END, SHOP_START, END_DAY, TRAINING_END }

/// <summary>A story that begins by itself: a row of a table in "SceneConditions".</summary>
public sealed class EventScene
{
    public readonly HasAlreadyPlayedCondition hasAlreadyPlayedCondition = new();
    public readonly EventVariablesCondition eventVariablesCondition = new();
    public readonly EventDayCondition eventDayCondition = new();
    public readonly LocationCondition locationCondition = new();
    public readonly TalkTargetGirlCondition targetGirlCondition = new();
    public readonly AffectionLevelCondition affectionLevelCondition = new();
    public readonly CampaignSceneCondition campaignSceneCondition = new();
    public readonly AfterTrainingCondition afterTrainingCondition = new();

    readonly QLEventSceneConditionBase[] eventSceneConditions;

    /// <summary>Raises a <see cref="FormatException"/> for a row that cannot be meant so.</summary>
    public EventScene(string[] row)
    {
        if (row.Length < 3) throw new FormatException("the row has too few columns");
        sceneName = row[0].Trim();
        (DirRoot, EventName) = row[1].Split('/') is [var folder, var scene, ..] ? (folder.Trim(), scene.Trim()) : throw new FormatException($"'{row[1]}' is no FOLDER/SCENE; a label with a comma stands in quotes");
        EventTiming = Enum.GetNames<EventTimings>().Contains(row[2].Trim()) ? Enum.Parse<EventTimings>(row[2])
            : throw new FormatException($"'{row[2]}' is no moment at which a scene begins{Spelling.Closest(row[2], Enum.GetNames<EventTimings>())}");
        QLEventSceneConditionBase[] all =
        [
            hasAlreadyPlayedCondition, eventVariablesCondition, eventDayCondition, locationCondition,
            targetGirlCondition, affectionLevelCondition, campaignSceneCondition, afterTrainingCondition,
        ];
        foreach (var condition in all) condition.SetConfig(row);
        eventSceneConditions = Array.FindAll(all, condition => condition.IsConditionActive);
    }

    public string sceneName { get; }
    public string DirRoot { get; }
    public string EventName { get; }
    public EventTimings EventTiming { get; }
    public string Path => $"{DirRoot}/{EventName}";

    /// <summary>The variables that it may set.</summary>
    public IReadOnlySet<string> Remembers => field ??= EventSceneCheck.Sets(VNManager.StoredScript(Path) ?? "").Select(set => set.Name).ToHashSet();

    /// <summary>A scene without any condition never plays: it would come at every turn.</summary>
    public bool HasConditions => eventSceneConditions.Length > 0;

    public bool CanPlay => Evaluate();

    /// <summary>What has happened so far leads to it, and it has not been told. What the day brings may close it again.</summary>
    public bool IsOpen => hasAlreadyPlayedCondition.Pass && eventVariablesCondition.Pass && affectionLevelCondition.Pass;

    /// <summary>All that it still needs is the squire, in the right place at the right hour.</summary>
    public bool IsWaiting => eventDayCondition.IsNear && IsOpen;

    public bool Evaluate() => HasConditions && Array.TrueForAll(eventSceneConditions, condition => condition.Pass);

    /// <summary>The way to a battle is open on every day.</summary>
    public bool EvaluateForNewDayPooling() => HasConditions
        && (EventTiming == EventTimings.CAMPAIGN_START || Array.TrueForAll(eventSceneConditions, condition => condition.EvaluateForNewDayPooling()));

    /// <param name="fade">Fade out first; not needed where the screen is dark already.</param>
    /// <param name="begins">When the town is left for it. Who closes the window before that finds the story again.</param>
    public void PlayScene(bool fade, bool willSlowFade, Action? begins = null)
    {
        const float Slow = 3;
        if (TransitionHandler.Instance is { } transition && (fade || willSlowFade)) transition.OnceDark(Load, fadeIn: false, willSlowFade ? Slow : 0);
        else Load();

        void Load() => SceneDownloaderHelper.LoadScene(DirRoot, EventName, begins: begins);
    }
}
