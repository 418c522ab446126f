using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Tutorial;
using Fallowmere.Vn;

namespace Fallowmere.Town;

/// <summary>
/// Shows the map of the town or one of its places, and changes between them in the dark. Who enters a place finds first the story
/// that waits there, if there is one, and otherwise the place itself.
/// </summary>
[ActivationOrder(StartOrder.Last)]
public sealed partial class NewTownPlacesController : LastEnabled<NewTownPlacesController>
{
    Dictionary<SpecificLocations, NewTownPlaceController>? places;

    /// <summary>After a place has been entered through a door, or from the map.</summary>
    public readonly GameEvent<SpecificLocations> OnTransitionToSpecificPlace = new();
    public readonly GameEvent<TownLocations> OnTransitionToPlace = new();

    /// <summary>NONE while the map is shown.</summary>
    public SpecificLocations CurrentSpecificLocation { get; private set; }

    public NewTownPlaceController? OpenPlace => Find(CurrentSpecificLocation);

    static DayStatuses TimeOfDay => TimeDataContainer.Instance?.CurrentDateTime.DayStatus ?? DayStatuses.MORNING;

    public NewTownPlaceController? Find(SpecificLocations place) => Places.GetValueOrDefault(place);

    Dictionary<SpecificLocations, NewTownPlaceController> Places =>
        places ??= Object.GetAllInChildren<NewTownPlaceController>(includeInactive: true).ToDictionary(place => place.SpecificLocation);

    protected override void OnActivated()
    {
        base.OnActivated();
        Listen(TownController.Needed.OnProcessNewDay, WakeUp);
        Listen(PlayerTownController.Needed.OnEndPlayerMove, Arrive);
        Enter(PlayerDataContainer.Instance?.LastPlayerSpecificLocation ?? SpecificLocations.NONE);   // now, so that a popup which comes with the scene has the keys after it
    }

    /// <summary>Where a story has left him the next one may wait, unless it has opened a window for him. A loaded game begins with its card, and what waits comes after that.</summary>
    protected override void OnStarted()
    {
        if (VNDataManager.Instance is { } story) story.IsBackFromReplay = false;
        if (TownController.Instance is not { FromNewLoadgame: true } && PopupService.Instance?.CheckIfHasPopup() != true && TellStory()) return;
        SaveGame.Instance?.EndMorning();
    }

    protected override void DecodeAhead() => DecodeAhead(PlayerDataContainer.Instance?.LastPlayerSpecificLocation ?? SpecificLocations.NONE);

    void DecodeAhead(SpecificLocations target)
    {
        if (Find(target) is not { } place) return;
        place.objectsHolder?.Init(TimeOfDay);   // what is not there at this hour needs no pictures
        place.Object.DecodeAhead();
    }

    // ---- Ways ----

    /// <summary>From the map into the building at which the squire stands.</summary>
    public void TransitionPlace(TownLocations node) => GoTo(node.StartingPlace(), () => OnTransitionToPlace.Invoke(node));

    public void TransitionsToSpecificPlace(SpecificLocations place) => GoTo(place);

    public void ReturnToMap()
    {
        if (TimeDataContainer.Instance is { } clock) GirlsDataContainer.Instance?.UpdateGirlSchedByTime(clock.CurrentDateTime);   // a story may have called somebody away
        TownBGManager.Instance?.LandAt(TimeOfDay)?.Prepare();
        TownMapUIController.Instance?.card?.Object.DecodeAhead();
        InTheDark(LoadTownMap);
    }

    void GoTo(SpecificLocations place, Action? then = null)
    {
        DecodeAhead(place);   // while the light goes out
        InTheDark(() =>
        {
            Open(place);
            Resources.UnloadUnseen(keepPrepared: false);   // the place that was left
            GameLoop.Current.Host.CollectGarbage();
            then?.Invoke();
        });
    }

    static void InTheDark(Action change)
    {
        if (TransitionHandler.Instance is { IsInTheWay: false } transition) transition.OnceDark(change);
    }

    // ---- Places ----

    void Open(SpecificLocations target)
    {
        EventScenesManager.Instance?.ComeIn();   // before the place is saved, or a story that he leaves would not begin again
        Enter(target);
        TellStory();
    }

    /// <summary>What waits where the squire is. True when it begins.</summary>
    public bool TellStory()
    {
        if (OpenPlace is not { } place) return false;
        if (TutorialManager.IsTutorial)   // the rest of the town can wait
        {
            TutorialManager.Instance?.PlayEvent();
            return TutorialManager.Instance is { HasEvent: true };
        }
        if (EventScenesManager.Instance is { } stories)
        {
            stories.GetPossibleSpecificLocationScenes();
            if (stories.PlayTopMostEvent(didFade: true, willSlowFade: false)) return true;
        }
        if (!place.HasEvent) return false;
        place.PlayEvent(null);
        return true;
    }

    void Enter(SpecificLocations target)
    {
        if (Find(target) is not { } place)
        {
            LoadTownMap();
            return;
        }
        Show(target);
        PlayerDataContainer.Needed.SetPlayerLocation(target);
        PlayerDataContainer.Needed.SetPlayerLocation(target.Node());   // a loaded game, or a story, may have brought him here
        if (VNDataManager.Instance is not { IsBackFromReplay: true } && target.VisitCounter() is { } counter) Achievements.Count(counter);
        SaveGame.Instance?.SaveGameOnMove();
        OnTransitionToSpecificPlace.Invoke(target);
        place.Init(TimeOfDay, playMusic: true, place.HasEvent);
    }

    void Show(SpecificLocations target)
    {
        CurrentSpecificLocation = target;
        TownMapUIController.Needed.Show(target == SpecificLocations.NONE);
        foreach (var (location, place) in Places) place.Object.SetActive(location == target);
    }

    /// <summary>Who is still on the way at midnight goes home instead, see <see cref="TownMapUIController"/>.</summary>
    void Arrive(TownLocations node)
    {
        if (PlayerDataContainer.Instance is not { IsOversleep: true }) TransitionPlace(node);
    }

    void WakeUp(bool hasSaved)
    {
        if (OpenPlace is not { } place) return;
        place.Get<InputManager>()?.DeInit(true);
        place.Init(TimeOfDay, playMusic: false, hasEvent: false);
    }

    /// <summary>Nobody leads the player any more: keys and people are his again.</summary>
    public void TakeKeys()
    {
        if (OpenPlace is { } place) place.InitInpManager();
        else LoadTownMap();
    }

    /// <summary>Time has passed where the squire is.</summary>
    public void FollowClock()
    {
        if (OpenPlace is { } place) place.UpdateTimeBasedObjs(TimeOfDay);
        else LoadTownMap();
        SaveGame.Instance?.SaveGameOnMove();
    }
}
