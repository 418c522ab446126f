using Fallowmere.Core;
using Fallowmere.Town;
using Fallowmere.Tutorial;
using KRVBase;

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

    /// <summary>The part of a lesson that follows the story.</summary>
    [NotAuthored] public TUTORIAL_PHASES? NextLesson;

    /// <summary>Once the story has led back. Who leaves the game before that will not come back from it.</summary>
    [NotAuthored] public Action? WhenBack;

    /// <summary>All that the story has brought is saved: it is over, whoever leaves now.</summary>
    public bool IsKept { get; private set; }

    /// <summary>In the dark, as the clock moves too.</summary>
    public void Keep()
    {
        if (VNDataManager.Instance is not { HasTargetSceneData: false } story) return;   // seen again, it brings nothing
        TimeDataContainer.Needed.ApplyVNScheduledChangeTime();   // the scene has not closed with a background
        if (IsKept || story.FromDebug || GameStateManager.Instance?.GamePlayer is null) return;
        if (NextLesson is { } phase) QLDataContainerManager.Needed.currentTutorialPhase = phase;
        story.SetData(TownController.ReachedTown, true);   // or the first story would begin again
        IsKept = true;
        SaveGame.Instance?.SaveGameOnMove();
    }

    protected override void OnQuit() => SaveGame.SaveTown();
}
