using System.Numerics;
using Fallowmere.Core;

namespace Fallowmere.Town;

/// <summary>Marks the buildings of the map in which something will happen by the time the squire gets there.</summary>
public sealed class HelperService : KRVSingletonBase<HelperService>
{
    /// <summary>From the foot of a building to the mark above it.</summary>
    static readonly Vector2 AboveRoof = new(0, 250);

    public SceneObject? exclamationIcon;

    readonly List<(SceneObject Node, SceneObject Mark)> activeExclamations = [];

    public void CheckForEvents()
    {
        DestroyExclamations();
        if (TownController.Instance is not { mapPathsHandler: { } ways } town) return;
        foreach (var node in town.MapLocations)
            if (node.interactable && WillHaveEvent(node.location.StartingPlace(), ways.ArrivalTime(node))) Mark(node.Object);
    }

    /// <summary>There, or behind one of the doors that lead on.</summary>
    static bool WillHaveEvent(SpecificLocations first, MedivalDateTime arrival)
    {
        var seen = new HashSet<SpecificLocations>();
        for (var at = first; seen.Add(at) && NewTownPlacesController.Instance?.Find(at) is { } place; at = place.ChildLocation)
            if (place.WillHaveEvent(arrival)) return true;
        return false;
    }

    void Mark(SceneObject node)
    {
        if (exclamationIcon?.Copy(node, active: true) is not { } mark) return;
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
