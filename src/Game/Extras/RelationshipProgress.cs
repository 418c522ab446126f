using Fallowmere.Town;

namespace Fallowmere.Extras;

/// <summary>The scenes that count for each arc of a heroine's story, and how much of an arc has been lived.</summary>
[Authored]
public sealed class RelationshipProgTrack
{
    const float Quarter = .25f;

    public Girls trackedGirl;
    public List<ArcTracker> arcTrackers = [];

    /// <summary>
    /// From 0 to 1. Each scene played is a quarter, each one to come as much of it as the friendship has grown towards it. An arc lived
    /// to its end gives way to the next.
    /// </summary>
    public float Share(int arc, float affection, Func<string, bool> isPlayed)
    {
        if (arcTrackers.Count == 0) return 0;
        arc = Math.Max(arc, 0);
        float share = 0;
        TrackedSceneData from = new();
        bool hasBegun = false;
        foreach (var step in arcTrackers[Math.Min(arc, arcTrackers.Count - 1)].trackedScenes)
            foreach (var scene in step.SceneData)
            {
                if (isPlayed(scene.arcVariable))
                {
                    if (scene.relationshipReq > 0) (share, from, hasBegun) = (share + Quarter, scene, true);
                    if (share >= 1) return arc + 1 <= arcTrackers.Count ? Share(arc + 1, affection, isPlayed) : share;
                    continue;
                }
                float start = !hasBegun && arc > 0 ? arcTrackers[arc - 1].trackedScenes[^1].SceneData[0].relationshipReq : from.relationshipReq;
                share += scene.relationshipReq == start
                    ? affection > start ? Quarter : 0
                    : Math.Clamp((affection - start) / (scene.relationshipReq - start) * Quarter, 0, Quarter);
                (from, hasBegun) = (scene, true);
                break;   // one step at a time
            }
        return share;
    }
}
