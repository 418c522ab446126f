using Fallowmere.Core;

namespace Fallowmere.Vn;

/// <summary>The card on which hours or days pass.</summary>
public sealed class TimeTransitionCanvasScript : TitleCard
{
    public ClockFace? face;

    public readonly GameEvent OnTimeTweenStart = new(), OnTimeTweenEnd = new();

    /// <param name="enterDelay">Slows the beginning.</param>
    /// <param name="exitDelay">Slows the end.</param>
    /// <param name="playShimmer">The sound of a morning.</param>
    public void Init(MedivalDateTime fromTime, MedivalDateTime toTime, float time, float enterDelay, float exitDelay, bool playShimmer)
    {
        face?.AlterText(fromTime);
        Play(Run(fromTime, toTime, time, enterDelay, exitDelay, playShimmer));
    }

    IEnumerator<Wait> Run(MedivalDateTime from, MedivalDateTime to, float time, float enterDelay, float exitDelay, bool playShimmer)
    {
        yield return Wait.For(Fade(0, 1, enterDelay));
        OnTimeTweenStart.Invoke();
        if (playShimmer) Shell.SoundService.Instance?.PlaySFX("MorningShimmerSFX", playConcurrently: false);
        face?.Count(from, to, time);
        yield return Wait.Seconds(time);
        yield return Wait.For(Fade(1, 0, exitDelay));
        Close();
        OnTimeTweenEnd.Invoke();
    }
}
