namespace Fallowmere.Extras;

/// <summary>The scenes that the stats screen follows in one arc of a heroine; written in its template.</summary>
[Authored]
public sealed class ArcTracker
{
    public List<TrackedScene> trackedScenes = [];
}

[Authored]
public sealed class TrackedScene
{
    public List<TrackedSceneData> SceneData = [];
}

[Authored]
public sealed class TrackedSceneData
{
    /// <summary>The story variable that tells that the scene has been played.</summary>
    public string arcVariable = "";

    /// <summary>The affection that the scene asks for; filled in by the screen.</summary>
    [NotAuthored] public float relationshipReq;
}
