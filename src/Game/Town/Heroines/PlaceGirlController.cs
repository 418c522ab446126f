using Fallowmere.Campaign;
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

    /// <summary>Nobody has a usual spot.</summary>
    public bool WillRandomizeSpots;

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
        var present = GirlsDataContainer.Instance?.GetGirlsInArea(location).Where(girl => girl.WillShow) ?? [];
        foreach (var girl in WillRandomizeSpots ? present.OrderBy(girl => !girl.cantSit) : present)   // who cannot sit has less to choose from
        {
            if ((WillRandomizeSpots ? GetRandomSlot(Slots, girl.cantSit) : GetSlotForGirl(Slots, girl.GirlID, girl.cantSit)) is { } slot) slot.Assign(girl);
            else RuntimeConsole.Error($"Cant find slot for {girl.GirlID}");
        }
        if (!WillRandomizeSpots) Get<TownGirlSlotValidator>()?.ValidateSlots();
    }

    /// <summary>Her usual one, else a seat, else any; null when all are taken. Who cannot sit stands, or is at least used to that seat.</summary>
    public static TownGrillSlot? GetSlotForGirl(IReadOnlyList<TownGrillSlot> slots, Girls girl, bool cantSit = false)
    {
        var free = slots.Where(slot => slot.AssignedGrill == Girls.NOTGIRL).ToList();
        return free.Find(slot => slot.CanHaveGrill(girl)) ?? free.Find(slot => slot.forState == (cantSit ? GrillStates.STANDING : GrillStates.SITTING)) ?? (cantSit ? null : free.FirstOrDefault());
    }

    static TownGrillSlot? GetRandomSlot(IReadOnlyList<TownGrillSlot> slots, bool cantSit) =>
        slots.Where(slot => slot.AssignedGrill == Girls.NOTGIRL && !(cantSit && slot.forState == GrillStates.SITTING)).ToList() is { Count: > 0 } free ? Chance.Looks.Pick(free) : null;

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

/// <summary>Spots of which only one can be taken at a time.</summary>
[Authored]
public sealed class PlaceSlots
{
    public List<TownGrillSlot> girlsInSlot = [];
}

/// <summary>Where several have come to such spots, the one who likes the squire best stays.</summary>
public sealed class TownGirlSlotValidator : Component
{
    public List<PlaceSlots> slots = [];

    public void ValidateSlots()
    {
        foreach (var group in slots)
        {
            var taken = group.girlsInSlot.FindAll(slot => slot.AssignedGrill != Girls.NOTGIRL);
            var stays = taken.MaxBy(slot => GirlsDataContainer.Instance?.GetGirl(slot.AssignedGrill)?.Affection);   // the first of equals
            foreach (var slot in taken.Where(slot => slot != stays)) slot.Clear();
        }
    }
}

/// <summary>On a screen that shows a heroine from near: those in the place step back meanwhile, or she would stand there twice.</summary>
public sealed class OthersStepBack : Component
{
    SceneObject?[] others = [];

    protected override void OnActivated()
    {
        var scenes = GameLoop.Current.Scenes;
        others = [scenes.Find<PlaceGirlController>()?.Object, scenes.Find<WaitingKnight>()?.Object];
        foreach (var other in others) other?.SetActive(false);
    }

    protected override void OnRemoved()
    {
        foreach (var other in others) other.Live()?.SetActive(true);
    }
}
