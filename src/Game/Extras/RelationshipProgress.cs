using Fallowmere.Town;

namespace Fallowmere.Extras;

/// <summary>The scenes that count for each arc of a heroine's story, and how much of an arc has been lived.</summary>
[Authored]
public sealed class RelationshipProgTrack
{
    public Girls trackedGirl;
    public List<ArcTracker> arcTrackers = [];

    /// <summary>
    /// From 0 to 1. Each scene played is a step of as many as the arc has, the next one to come as much of it as the friendship has grown
    /// towards it. An arc lived to its end gives way to the next.
    /// </summary>
    public float Share(int arc, float affection, Func<string, bool> isPlayed)
    {
        if (arcTrackers.Count == 0) return 0;
        int last = arcTrackers.Count - 1;
        arc = Math.Clamp(arc, 0, last);
        var steps = arcTrackers[arc].trackedScenes;
        float done = 0;
        TrackedSceneData from = new();
        bool hasBegun = false;
        foreach (var step in steps)
            foreach (var scene in step.SceneData)
            {
                if (isPlayed(scene.arcVariable))
                {
                    if (scene.relationshipReq > 0) (done, from, hasBegun) = (done + 1, scene, true);
                    if (done >= steps.Count) return arc < last ? Share(arc + 1, affection, isPlayed) : 1;
                    continue;
                }
                float start = !hasBegun && arc > 0 ? arcTrackers[arc - 1].trackedScenes[^1].SceneData[0].relationshipReq : from.relationshipReq;
                done += scene.relationshipReq == start
                    ? affection > start ? 1 : 0
                    : Math.Clamp((affection - start) / (scene.relationshipReq - start), 0, 1);
                return done / steps.Count;   // the later ones wait for it
            }
        return steps.Count == 0 ? 0 : done / steps.Count;
    }
}
