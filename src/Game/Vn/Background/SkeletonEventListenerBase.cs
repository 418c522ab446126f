using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Vn;

/// <summary>
/// Does what the animations of a puppet mark at their moments:
/// <code>
/// sfx_CowMooSFX          that sound, once
/// sfx_CrowdSFX_loop      again and again, until the puppet goes
/// sfxr_Chirp_4           one of Chirp1 to Chirp4
/// fx_CameraShake         the picture trembles
/// fx_FadeToBlack         it goes dark for a moment
/// </code>
/// Outside the town only pictures of a moment do: a place behind a story stays quiet.
/// </summary>
public sealed class SkeletonEventListenerBase : Component
{
    const float ToBlack = .1f, FromBlack = 3;

    /// <summary>Of the trembling, in world units and seconds.</summary>
    public float shakeAmount = .07f, shakeTime = 1;

    /// <summary>Part of a picture that a story or the gallery shows, and not of a place.</summary>
    public bool isOfMoment;

    readonly List<string> loopingSounds = [];
    Puppet? skelAnim;

    protected override void OnActivated()
    {
        skelAnim = Object.Need<Puppet>();
        skelAnim.EventRaised += EventDelegate;
    }

    protected override void OnDeactivated()
    {
        if (skelAnim is not null) skelAnim.EventRaised -= EventDelegate;
        foreach (string sound in loopingSounds) SoundService.Instance?.StopLoopingSound(sound);
        loopingSounds.Clear();
    }

    void EventDelegate(string name)
    {
        if (TransitionHandler.Instance is { Transitioning: true }) return;   // nobody sees where it comes from
        if (!isOfMoment && GameLoop.Current.Scenes.Active.Name != QLDataContainerManager.TownScene) return;
        switch (name.Split('_'))
        {
            case [var kind, var sound, var loop] when Is(kind, "sfx") && Is(loop, "loop"):
                if (loopingSounds.Contains(sound)) return;
                loopingSounds.Add(sound);
                SoundService.Instance?.PlayLoopingSound(sound);
                break;
            case [var kind, var sound, ..] when Is(kind, "sfx"):
                SoundService.Instance?.PlaySFX(sound);
                break;
            case [var kind, var sound, var count, ..] when Is(kind, "sfxr") && int.TryParse(count, out int most) && most > 0:
                SoundService.Instance?.PlaySFX($"{sound}{Chance.Looks.Next(most) + 1}");
                break;
            case [var kind, "CameraShake", ..] when Is(kind, "fx"):
                ShakeCamera.Shake(new(shakeAmount), shakeTime);
                break;
            case [var kind, "FadeToBlack", ..] when Is(kind, "fx"):
                TransitionHandler.Instance?.FadeOutScene(true, ToBlack, FromBlack);
                break;
        }
    }

    static bool Is(string text, string word) => text.Equals(word, StringComparison.OrdinalIgnoreCase);
}
