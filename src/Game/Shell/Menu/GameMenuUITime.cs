using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>
/// The clock of the town. It counts to each new time, but not past midnight while the squire oversleeps. It has a canvas of its own
/// above it, which can be lifted over a black screen.
/// </summary>
public sealed class GameMenuUITime : LastEnabled<GameMenuUITime>
{
    const string Counting = "TimeUITween", Fading = "TimeUIFade";
    const float FadeTime = .5f;

    public Label? timeText, meridiemText, dateText;
    public DayIcon? icon;

    MedivalDateTime currentTime = new(0, 0, 0, 0);
    bool overSleepTriggered;

    CanvasGroup? Group => Object.GetInParents<CanvasGroup>();

    protected override void OnActivated()
    {
        base.OnActivated();
        Listen(SqlText.OnLanguageChanged, AlterText);
        if (TimeDataContainer.Instance is not { } clock) return;
        currentTime = clock.CurrentDateTime;
        Listen(clock.OnTimeUpdated, TweenTime_OnTimeUpdated);
        Listen(clock.OnNewDayFound, ForgetOversleep);
    }

    /// <summary>What happens while a scene loads, such as a new day, is shown as it is and not counted to.</summary>
    protected override void OnStarted()
    {
        Tween.Stop(Object, Counting);
        currentTime = TimeDataContainer.Instance?.CurrentDateTime ?? currentTime;
        AlterText();
    }

    void ForgetOversleep() => overSleepTriggered = false;

    public void AlterText()
    {
        string[] time = currentTime.GetTimeString(useMilitary: false).Split(' ', 2);
        if (timeText is not null) timeText.Text = time[0];
        if (meridiemText is not null) meridiemText.Text = time.ElementAtOrDefault(1) ?? "";
        if (dateText is not null) dateText.Text = currentTime.GetDateString();
        icon?.Show(currentTime);
    }

    void TweenTime_OnTimeUpdated(MedivalDateTime newTime, float duration)
    {
        Tween.Stop(Object, Counting);   // the last change counts
        Tween.Value(Object, currentTime.ToMins(), newTime.ToMins(), duration, Show).Eased(Ease.OutQuad).Named(Counting);
    }

    void Show(float value)
    {
        int minutes = (int)MathF.Round(value);
        if (minutes == currentTime.ToMins()) return;
        bool wasMidnightOver = currentTime is { Hour: 0, Mins: > 0 };   // then there is none to stop at, and no clock runs backwards
        currentTime = new(0, 0, 0, minutes);
        if (!overSleepTriggered && !wasMidnightOver && PlayerDataContainer.Instance is { IsOversleep: true } && currentTime is { Hour: 0, Mins: > 0 })
        {
            Tween.Stop(Object, Counting);
            overSleepTriggered = true;
            currentTime = new(currentTime.Month, currentTime.Day, 0, 0);
        }
        AlterText();
    }

    /// <summary>Above the full-screen fade, or below it as usual.</summary>
    public void SetRenderMode(bool isOverlay)
    {
        if (Object.GetInParents<Canvas>() is { } canvas) canvas.Root.Mode = isOverlay ? CanvasMode.Overlay : CanvasMode.Camera;
    }

    /// <summary>Out in half a second, in at once.</summary>
    public void Fade(bool fadeIn, KRVAction? callback = null)
    {
        if (Group is { } group)
        {
            Tween.Stop(group.Object, Fading);
            if (!fadeIn)
            {
                Tween.Value(group.Object, 1, 0, FadeTime, alpha => group.Alpha = alpha).Named(Fading).Then(() => callback?.Invoke());
                return;
            }
            group.Alpha = 1;
        }
        callback?.Invoke();
    }
}
