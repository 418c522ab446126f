using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Tutorial;
using Fallowmere.Vn;

namespace Fallowmere.Town;

// The map as the squire will find it by the time he gets to each of its buildings. Where he stands, that is now.
public sealed partial class NewTownPlacesController
{
    /// <summary>On which node the last load of the map has put whom.</summary>
    readonly Dictionary<Girls, BoundaryScript> spawnedGirls = [];

    public void LoadTownMap()
    {
        Show(SpecificLocations.NONE);
        if (!TutorialManager.IsTutorial) GameMenuBridge.SwitchMenuInput();
        PlayMusic();
        HelperService.Instance?.CheckForEvents();
        TownBGManager.Instance?.UpdateTownBG();
        PlacePeople();
        TownMapUIController.Needed.Show(true);
        DailyRewardService.Needed.CheckDailyLogin();
    }

    /// <summary>Of the open place, or of the map.</summary>
    public void PlayMusic()
    {
        if (OpenPlace is { } place) place.PlayMusic();
        else NewTownPlaceController.PlayMusic(TimeOfDay, "BGMWorldMap", "");
    }

    void PlacePeople()
    {
        foreach (var ground in spawnedGirls.Values) ground.RemoveChibis();
        spawnedGirls.Clear();
        if (TownController.Instance is not { mapPathsHandler: { } ways } town) return;
        var here = PlayerTownController.Instance?.CurrentPlayerNode;
        foreach (var node in town.MapLocations)
        {
            if (!node.interactable || node.Object.GetInChildren<BoundaryScript>(includeInactive: true) is not { } ground) continue;
            var arrival = ways.ArrivalTime(node);
            if (!TutorialManager.IsTutorial && (node == here || !PlayerTownController.OversleepsAt(arrival)))   // or he goes home and meets nobody
                foreach (var girl in GirlsDataContainer.Instance?.GirlsList.Where(girl => girl.WillShow) ?? [])
                {
                    bool isBesideHim = girl.CurrentLocation.Node() == here?.location;   // then she is nowhere else, wherever she is going
                    if (isBesideHim == (node == here)) Place(girl, isBesideHim ? girl.CurrentLocation : girl.LookAheadSched(arrival), node.location, arrival, ground);
                }
            if (node.location == TownLocations.OUTSKIRTS && QLUtilities.IsCampaignAvailable(arrival.DayStatus)) Spawn(Girls.NOTGIRL, ground, false);
        }
    }

    /// <summary>The ways differ in length, so that she might be met at two nodes. Then she stands where a story waits with her.</summary>
    void Place(GirlController girl, SpecificLocations place, TownLocations node, MedivalDateTime arrival, BoundaryScript ground)
    {
        if (place.Node() != node) return;
        var story = EventScenesManager.Instance?.GetNearestSceneForGirl(girl.GirlID, arrival);
        bool isHere = story?.locationCondition.TargetLocation == place;
        if (spawnedGirls.TryGetValue(girl.GirlID, out var elsewhere))
        {
            if (!isHere) return;
            elsewhere.RemoveChibi(girl.GirlID);
        }
        Spawn(girl.GirlID, ground, isHere && story is { EventTiming: EventTimings.TALK_GIRL } && Find(place)?.WillHaveEvent(arrival) != true);
    }

    void Spawn(Girls girl, BoundaryScript ground, bool hasEvent)
    {
        ground.InitChibi(girl, hasEvent);
        spawnedGirls[girl] = ground;
    }
}
