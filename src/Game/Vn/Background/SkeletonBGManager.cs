using Fallowmere.Extras;

namespace Fallowmere.Vn;

/// <summary>A named movement of a background: the first layer begins at once, the others wait on their tracks for their turn.</summary>
[Authored]
public sealed class AnimationStatesSkeleton
{
    public string animationName = "My Anim";
    public List<SkeletonAnimationLayer> Animations = [];

    [Authored]
    public sealed class SkeletonAnimationLayer
    {
        public string animationName = "";
        public int animationLayer;

        /// <summary>Seconds from the start of what plays before it; 0 waits for its end.</summary>
        public float delay;
        public bool willLoop;
    }
}

/// <summary>Moves the puppet of a background by named states.</summary>
public sealed class SkeletonBGManager : Component
{
    public Puppet? _animatedSkeleton;
    public List<AnimationStatesSkeleton> animationStates = [];

    /// <summary>Unknown ones are left out: not every background of a story can do all that another one does.</summary>
    public void PlayAnimation(string state) => PlayAnimation(animationStates.Find(known => known.animationName == state));
    public void PlayAnimation(int state) => PlayAnimation(animationStates.ElementAtOrDefault(state));

    void PlayAnimation(AnimationStatesSkeleton? state)
    {
        if (state is null) return;
        if (_animatedSkeleton is not { } puppet)
        {
            RuntimeConsole.Error($"'{Object.Path}' has nothing to move");
            return;
        }
        foreach (var (at, layer) in state.Animations.Index())
            if (at == 0) puppet.Play(layer.animationLayer, layer.animationName, layer.willLoop);
            else puppet.Queue(layer.animationLayer, layer.animationName, layer.willLoop, layer.delay);
    }
}

/// <summary>Backgrounds that move, whatever they are made of.</summary>
public static class MovingBackground
{
    /// <summary>That of a mod, "AnimatedCGs/NAME" or "AnimatedBGs/NAME", in its first state; null where a background stands still.</summary>
    public static SceneObject? Show(string name, SceneObject parent)
    {
        if (name is "" or BackgroundManager.Black) return null;
        var ofMoment = ModdedCGUtils.TryGetCustomAnimatedCG(name, parent) ?? Resources.Load<SceneObject>("AnimatedCGs/" + name)?.Copy(parent, active: true);
        var shown = ofMoment ?? Resources.Load<SceneObject>("AnimatedBGs/" + name)?.Copy(parent, active: true);
        foreach (var puppet in shown?.GetAllInChildren<Puppet>() ?? [])
            (puppet.Get<SkeletonEventListenerBase>() ?? puppet.Add<SkeletonEventListenerBase>()).isOfMoment = ofMoment is not null;
        foreach (var player in shown?.GetAllInChildren<SkeletonBGManager>() ?? []) player.PlayAnimation(0);
        return shown;
    }

    /// <param name="movement">Name, or place in the list.</param>
    public static void Play(SceneObject background, string movement, bool isLooping)
    {
        bool isNumber = int.TryParse(movement, out int index);
        foreach (var player in background.GetAllInChildren<SkeletonBGManager>())
            if (isNumber) player.PlayAnimation(index);
            else player.PlayAnimation(movement);
        foreach (var player in background.GetAllInChildren<ClipPlayer>())
        {
            string name = isNumber ? player.clips?.Clips.ElementAtOrDefault(index)?.Name ?? "" : movement;
            if (isLooping) player.PlayLooping(name);
            else player.Play(name);
        }
    }
}
