using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Tutorial;
using Fallowmere.Vn;

namespace Fallowmere.Town;

/// <summary>The heroines who are in a place now, each in a slot below this object.</summary>
public sealed class PlaceGirlController : Component
{
    static readonly TrackedStats_DailyMission[] Visits =
    [
        TrackedStats_DailyMission.DAILY_VISIT_ROZERA, TrackedStats_DailyMission.DAILY_VISIT_BEATRICE, TrackedStats_DailyMission.DAILY_VISIT_GISELLE,
        TrackedStats_DailyMission.DAILY_VISIT_VEL, TrackedStats_DailyMission.DAILY_VISIT_RUZARU,
    ];

    public SpecificLocations place;

    List<TownGrillSlot>? _slots;

    List<TownGrillSlot> Slots => _slots ??= Object.GetAllInChildren<TownGrillSlot>(includeInactive: true);

    protected override void OnActivated()
    {
        Listen(TimeDataContainer.Needed.OnTimeUpdated, (_, _) => UpdateGirlsInLocation(place));
        Listen(TutorialManager.Instance?.OnPhaseChanged, () => UpdateGirlsInLocation(place));
        Listen(SqlText.OnLanguageChanged, () => UpdateGirlsInLocation(place));
        UpdateGirlsInLocation(place);
    }

    public void UpdateGirlsInLocation(SpecificLocations location)
    {
        foreach (var slot in Slots) slot.Clear();
        if (TutorialManager.IsTutorial && TutorialManager.Instance is not { ActivePhase.needsPeople: true }) return;
        foreach (var girl in GirlsDataContainer.Instance?.GetGirlsInArea(location).Where(girl => girl.WillShow) ?? [])
        {
            if (GetSlotForGirl(Slots, girl.GirlID) is { } slot) slot.Assign(girl);
            else RuntimeConsole.Error($"Cant find slot for {girl.GirlID}");
        }
    }

    /// <summary>Her usual one, else a seat, else any; null when all are taken.</summary>
    public static TownGrillSlot? GetSlotForGirl(IReadOnlyList<TownGrillSlot> slots, Girls girl)
    {
        var free = slots.Where(slot => slot.AssignedGrill == Girls.NOTGIRL).ToList();
        return free.Find(slot => slot.CanHaveGrill(girl)) ?? free.Find(slot => slot.forState == GrillStates.SITTING) ?? free.FirstOrDefault();
    }

    /// <summary>A story comes before small talk.</summary>
    public void OnGirlClick(Girls girl)
    {
        Achievements.Count(Visits[(int)girl]);
        if (VNDataManager.Instance?.GetBool("Is_FertilityDay") == true)
        {
            PopupService.Needed.ShowFertilityDaypopup(girl);
            return;
        }
        if (EventScenesManager.Instance is { } stories)
        {
            stories.GetPossibleTalkScenes(girl);
            if (stories.PlayTopMostEvent(didFade: false, willSlowFade: false)) return;
        }
        PopupService.Needed.ShowTopicSlectionCanvas(girl);
    }
}

/// <summary>On a screen that shows a heroine from near: those in the place step back meanwhile, or she would stand there twice.</summary>
public sealed class OthersStepBack : Component
{
    SceneObject? others;

    protected override void OnActivated()
    {
        others = GameLoop.Current.Scenes.Find<PlaceGirlController>()?.Object;
        others?.SetActive(false);
    }

    protected override void OnRemoved() => others.Live()?.SetActive(true);
}
