using Fallowmere.Core;

namespace Fallowmere.Vn;

/// <summary>The card on which hours or days pass.</summary>
public sealed class TimeTransitionCanvasScript : TitleCard
{
    public ClockFace? face;

    /// <summary>The new time is seen, however hurried the player is.</summary>
    const float Glance = .6f;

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
        var count = face?.Count(from, to, time);
        double end = Time.Now + time;
        yield return Wait.Until(() => IsHurried || Time.Now >= end);
        if (IsHurried)
        {
            count?.Finish();
            yield return Wait.Seconds(Glance);
        }
        yield return Wait.For(Fade(1, 0, exitDelay));
        Close();
        OnTimeTweenEnd.Invoke();
    }
}
