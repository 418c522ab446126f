using System.Numerics;
using Fallowmere.Core;
using Fallowmere.Vn;

namespace Fallowmere.Town;

/// <summary>Marks the buildings of the map in which something will happen by the time the squire gets there, or later on the same day.</summary>
public sealed class HelperService : KRVSingletonBase<HelperService>
{
    /// <summary>From the foot of a building to the mark above it.</summary>
    static readonly Vector2 AboveRoof = new(0, 250);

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
            if (PlacesOf(node).Any(place => place.WillHaveEvent(arrival))) Mark(node.Object, exclamationIcon);
            else if (GetNextHour(node, arrival) is not null) Mark(node.Object, laterIcon);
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

    void Mark(SceneObject node, SceneObject? icon)
    {
        if (icon?.Copy(node, active: true) is not { } mark) return;
        mark.LocalPosition = AboveRoof;
        activeExclamations.Add((node, mark));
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
