using Fallowmere.Core;
using Fallowmere.Vn;

namespace Fallowmere.Town;

/// <summary>Marks the buildings of the map in which something will happen by the time the squire gets there, or later on the same day.</summary>
public sealed class HelperService : KRVSingletonBase<HelperService>
{
    public SceneObject? exclamationIcon, laterIcon;

    readonly List<(SceneObject Node, SceneObject Mark)> activeExclamations = [];

    public void CheckForEvents()
    {
        DestroyExclamations();
        if (TownController.Instance is not { mapPathsHandler: { } ways } town) return;
        foreach (var node in town.MapLocations)
        {
            if (!node.interactable) continue;
            var arrival = ways.ArrivalTime(node);
            if (PlacesOf(node).Any(place => place.WillHaveEvent(arrival))) Mark(node, exclamationIcon);
            else if (GetNextHour(node, arrival) is not null) Mark(node, laterIcon);
        }
    }

    /// <summary>At which hour it is worth coming back there on this day; null when nothing more will happen.</summary>
    public static int? GetNextHour(MapNodeController node, MedivalDateTime arrival) =>
        PlacesOf(node).Min(place => EventScenesManager.Instance?.GetNextHour(place.SpecificLocation, arrival));

    /// <summary>The place itself, and those behind the doors that lead on.</summary>
    static IEnumerable<NewTownPlaceController> PlacesOf(MapNodeController node)
    {
        var seen = new HashSet<SpecificLocations>();
        for (var at = node.location.StartingPlace(); seen.Add(at) && NewTownPlacesController.Instance?.Find(at) is { } place; at = place.ChildLocation)
            yield return place;
    }

    void Mark(MapNodeController node, SceneObject? icon)
    {
        if (icon?.Copy(node.Object, active: true) is not { } mark) return;
        mark.LocalPosition = node.mark;
        activeExclamations.Add((node.Object, mark));
    }

    public void DestroyExclamations()
    {
        foreach (var (_, mark) in activeExclamations) mark.Destroy();
        activeExclamations.Clear();
    }

    public void DestroyExclamation(SceneObject node)
    {
        foreach (var (_, mark) in activeExclamations.FindAll(marked => marked.Node == node)) mark.Destroy();
        activeExclamations.RemoveAll(marked => marked.Node == node);
    }
}

/// <summary>Marks a door behind which something happens now.</summary>
public sealed class DoorMark : Component
{
    public SpecificLocations place;
    public SceneObject? marker;

    protected override void OnActivated()
    {
        Listen(TimeDataContainer.Instance?.OnTimeUpdated, (_, _) => Show());
        Show();
    }

    void Show() => marker?.SetActive(TimeDataContainer.Instance is { } clock && NewTownPlacesController.Instance?.Find(place)?.WillHaveEvent(clock.CurrentDateTime) == true);
}
