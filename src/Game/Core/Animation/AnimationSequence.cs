namespace Fallowmere.Core;

/// <summary>Has the puppet beside it play a list of animations one after the other; the last one can go on for ever.</summary>
public sealed class AnimationSequence : Component
{
    public List<string> animationNames = [];
    public bool isLastAnimationLooping;

    protected override void OnStarted() => Init();

    public void Init()
    {
        if (Get<Puppet>() is not { } puppet) return;
        for (int i = 0; i < animationNames.Count; i++)
        {
            if (i == 0) puppet.Play(0, animationNames[i], loop: false);
            else puppet.Queue(0, animationNames[i], loop: i == animationNames.Count - 1 && isLastAnimationLooping);
        }
    }

    /// <summary>For a puppet that has been exchanged meanwhile.</summary>
    public void PlayLastAnim()
    {
        if (isLastAnimationLooping && animationNames is [.., var last]) Get<Puppet>()?.Play(0, last, loop: true);
    }
}
