using KRVBase;

namespace Fallowmere.Core;

/// <summary>Short ways to play the clips of an object. An empty name is the clip that it starts with. Without a player nothing happens.</summary>
public static class AnimationExtensions
{
    public static void TryPlayClip(this ClipPlayer? animation, string clipName) => animation?.Play(NameIn(animation, clipName));

    public static void Loop(this ClipPlayer? animation, string clipName) => animation?.PlayLooping(NameIn(animation, clipName));

    /// <summary>From its end to its beginning.</summary>
    public static void Reverse(this ClipPlayer? animation, string clipName)
    {
        if (animation is null) return;
        animation.Speed = -1;
        animation.TryPlayClip(clipName);
    }

    /// <summary>What plays already goes on, faster.</summary>
    public static void PlayWithSpeedup(this ClipPlayer? animation, float speed, string clipName)
    {
        if (animation is null) return;
        animation.Speed = speed;
        if (!animation.IsPlaying) animation.TryPlayClip(clipName);
    }

    public static void Reset(this ClipPlayer? animation)
    {
        if (animation is not null) (animation.ClipTime, animation.Speed) = (0, 1);
    }

    public static void JumpToEnd(this ClipPlayer? animation)
    {
        if (animation?.Find(animation.ClipName) is { } clip) animation.ClipTime = clip.Length;
    }

    /// <summary>For a routine to wait on until the clip is over.</summary>
    /// <param name="startNow">Otherwise it waits for what somebody else has started.</param>
    public static Routine PlayAnimationToEnd(this ClipPlayer? animation, string clipName, bool startNow, Component host) =>
        PlaySpeedUpAnimationToEnd(animation, clipName, startNow, animation?.Speed ?? 1, host);

    public static Routine PlaySpeedUpAnimationToEnd(this ClipPlayer? animation, string clipName, bool startNow, float speed, Component host) =>
        host.StartTask(PlaySpeedupTillEnd(animation, clipName, startNow, speed)).UntilDone;

    static IEnumerator<Wait> PlaySpeedupTillEnd(ClipPlayer? animation, string clipName, bool startNow, float speed)
    {
        if (animation.Live() is not { Object.ActiveInHierarchy: true } player) yield break;
        if (startNow)
        {
            if (player.Find(NameIn(player, clipName)) is not { } clip) yield break;
            player.Speed = speed;
            player.Play(clip.Name);
        }
        while (player.Live() is { IsPlaying: true }) yield return Wait.Frame;
    }

    static string NameIn(ClipPlayer animation, string clipName) => clipName == "" ? animation.playAtStart : clipName;
}
