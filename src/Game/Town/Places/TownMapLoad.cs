using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Vn;

namespace Fallowmere.Town;

// The map as it will be by the time the squire gets to each of its buildings.
public sealed partial class NewTownPlacesController
{
    /// <summary>On which node the last load of the map has put whom.</summary>
    readonly Dictionary<Girls, BoundaryScript> spawnedGirls = [];

    public void LoadTownMap()
    {
        Show(SpecificLocations.NONE);
        if (!TownController.IsTutorial) GameMenuBridge.SwitchMenuInput();
        SoundService.Instance?.PlayBGM(TimeOfDay == DayStatuses.EVENING ? NewTownPlaceController.Night : "BGMWorldMap");
        HelperService.Instance?.CheckForEvents();
        TownBGManager.Instance?.UpdateTownBG();
        PlacePeople();
        TownMapUIController.Instance?.Show(true);
    }

    void PlacePeople()
    {
        foreach (var ground in spawnedGirls.Values) ground.RemoveChibis();
        spawnedGirls.Clear();
        if (TownController.Instance is not { mapPathsHandler: { } ways } town) return;
        foreach (var node in town.MapLocations)
        {
            if (!node.interactable || node.Object.GetInChildren<BoundaryScript>(includeInactive: true) is not { } ground) continue;
            var arrival = ways.ArrivalTime(node);
            if (!TownController.IsTutorial)
                foreach (var girl in GirlsDataContainer.Instance?.GirlsList ?? [])
                    if (girl.WillShow) Place(girl, node.location, arrival, ground);
            if (node.location == TownLocations.OUTSKIRTS && QLUtilities.IsCampaignAvailable(arrival.DayStatus)) Spawn(Girls.NOTGIRL, ground, false);
        }
    }

    /// <summary>A story that waits for him in a place brings her there; else she keeps to her week.</summary>
    void Place(GirlController girl, TownLocations node, MedivalDateTime arrival, BoundaryScript ground)
    {
        var story = EventScenesManager.Instance?.GetNearestSceneForGirl(girl.GirlID, arrival);
        if (story is { EventTiming: EventTimings.ENTER_PLACE })
        {
            if (story.locationCondition.TargetLocation.Node() != node) return;
            if (spawnedGirls.Remove(girl.GirlID, out var elsewhere)) elsewhere.RemoveChibi(girl.GirlID);
            Spawn(girl.GirlID, ground, false);
            return;
        }
        var place = girl.LookAheadSched(arrival);
        if (place.Node() != node || spawnedGirls.ContainsKey(girl.GirlID)) return;
        Spawn(girl.GirlID, ground, story is { EventTiming: EventTimings.TALK_GIRL } && story.locationCondition.TargetLocation == place
            && Find(place)?.WillHaveEvent(arrival) != true);
    }

    void Spawn(Girls girl, BoundaryScript ground, bool hasEvent)
    {
        ground.InitChibi(girl, hasEvent);
        spawnedGirls[girl] = ground;
    }
}
