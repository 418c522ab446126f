using Plotwick;

namespace Fallowmere.Vn;

/// <summary>Changes something at once and lets the story go on, in every reading mode.</summary>
public abstract class StateCommand : Command
{
    /// <summary>A scene replayed from the gallery must not reward the player again.</summary>
    protected virtual bool ActsInReplay => true;

    protected abstract void Apply();

    public sealed override void OnEnter()
    {
        if (ActsInReplay || VNDataManager.Instance is not { HasTargetSceneData: true }) Apply();
        Continue();
    }
}
