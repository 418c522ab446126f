using Fallowmere.Core;
using Fallowmere.Town;

namespace Fallowmere.Vn;

/// <summary>What a heroine's affection has changed by during the scene.</summary>
public sealed record VNGirlRelationshipContainer(Girls girl, int value);

// What the scene has brought; its end pays and shows it.
public sealed partial class VNManager
{
    readonly List<VNGirlRelationshipContainer> girlsWithRelationShipChanges = [];

    [NotAuthored] public int totalGoldReceived;

    public void AddRelationshipChanged(Girls girl, int change)
    {
        int index = girlsWithRelationShipChanges.FindIndex(entry => entry.girl == girl);
        if (index < 0) girlsWithRelationShipChanges.Add(new(girl, change));
        else girlsWithRelationShipChanges[index] = new(girl, girlsWithRelationShipChanges[index].value + change);
    }

    /// <summary>Takes the first one, in the order of the first changes; null when none is left.</summary>
    public VNGirlRelationshipContainer? GetAndPopRelationshipChangedGirl()
    {
        if (girlsWithRelationShipChanges.Count == 0) return null;
        var first = girlsWithRelationShipChanges[0];
        girlsWithRelationShipChanges.RemoveAt(0);
        return first;
    }

    /// <summary>Once, when the scene from which the story came is there again.</summary>
    public void WhenBack(Action action) => SceneService.Needed.AddReturnAction(prevScene, action);
}
