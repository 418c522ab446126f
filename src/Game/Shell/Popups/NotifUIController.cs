using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>
/// The banner that slides in from above with a word in passing, and out again; what comes meanwhile waits for its turn. It takes
/// neither keys nor clicks, so it does not count as an open popup, and it lives through a change of scenes.
/// </summary>
public sealed class NotifUIController : Component
{
    const float SlideTime = 1;

    public Image? achievementIconHolder;
    public Label? titleText, subtitleText;

    /// <summary>What slides, and where from and to.</summary>
    public SceneObject? notifPanel, targetPosition, targetInitPos;

    /// <summary>Seconds between sliding in and out.</summary>
    public float displayTime = 2;

    readonly Queue<(string Title, string Subtitle, Sprite? Icon)> toDisplay = [];

    /// <param name="achievementIconSrc">A picture of the bundle of icons, or a whole path.</param>
    public void Init(string title, string subtitle, string achievementIconSrc)
    {
        var icon = achievementIconSrc == "" ? null
            : Resources.Find<Sprite>($"{AssetBundleConstants.SPRITENV_ASSETS}/{achievementIconSrc}") ?? Resources.Find<Sprite>(achievementIconSrc);
        toDisplay.Enqueue((title, subtitle, icon));
    }

    protected override void OnStarted() => StartRoutine(ShowAll());

    IEnumerator<Wait> ShowAll()
    {
        while (toDisplay.TryDequeue(out var message))
        {
            if (titleText is not null) titleText.Text = message.Title;
            if (subtitleText is not null) subtitleText.Text = message.Subtitle;
            subtitleText?.Object.SetActive(message.Subtitle != "");
            if (achievementIconHolder is not null) achievementIconHolder.Sprite = message.Icon;
            achievementIconHolder?.Object.SetActive(message.Icon is not null);
            SoundService.Instance?.PlaySFX("MagicalSoundSFX");
            Slide(targetPosition);
            yield return Wait.RealSeconds(SlideTime + displayTime);
            Slide(targetInitPos);
            yield return Wait.RealSeconds(SlideTime);
        }
        Object.Destroy();
    }

    void Slide(SceneObject? to)
    {
        if (notifPanel is not null && to is not null) Tween.Move(notifPanel, to.Position, SlideTime).InRealTime();
    }
}
