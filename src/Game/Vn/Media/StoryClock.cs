using Fallowmere.Core;

namespace Fallowmere.Vn;

/// <summary>The clock that is seen above the black screen while the time of a story moves on.</summary>
public static class StoryClock
{
    const string Template = "Vn/Clock";
    const float FadeTime = .2f;

    /// <summary>Applies the change that is waiting.</summary>
    public static IEnumerator<Wait> ShowChange(TimeDataContainer time)
    {
        var before = time.CurrentDateTime;
        time.ApplyVNScheduledChangeTime();
        TransitionHandler.Instance?.CreateInputBlock();   // after what all the game hears and may fail at
        var clock = Resources.Load<SceneObject>(Template)?.Copy(active: true);
        if (clock is not null)
        {
            var group = clock.Need<CanvasGroup>();
            Tween.Value(clock, 0, 1, FadeTime, alpha => group.Alpha = alpha);
            clock.Need<ClockFace>().Count(before, time.CurrentDateTime, TimeDataContainer.SCHEDULED_TIMECHANGE_DURATION - FadeTime * 2);
        }
        yield return Wait.Seconds(TimeDataContainer.SCHEDULED_TIMECHANGE_DURATION);
        clock?.Destroy();
        TransitionHandler.Instance?.DestroyInputBlock(false);
    }
}
