using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>Fades what its object shows, the whole group if it has one. Switching it on starts the fade; at its end it switches itself off.</summary>
public sealed class TweenFade : Component
{
    public float fadeTime = .5f, fromAlpha = 1, toAlpha;

    /// <summary>The other way round.</summary>
    public bool isInverse;

    public GameEvent finishEvent = new();

    float progress;

    /// <summary>After each fade, with true.</summary>
    public event KRVAction? finishAction;

    public float alpha
    {
        get => Get<CanvasGroup>()?.Alpha ?? Get<Drawable>()?.Color.A ?? 0;
        set
        {
            if (Get<CanvasGroup>() is { } group) group.Alpha = value;
            else if (Get<Drawable>() is { } picture) picture.Color = picture.Color with { A = value };
        }
    }

    protected override void OnActivated() => ForceExecuteFade();

    /// <summary>From the beginning, also in the middle of a fade.</summary>
    public void ForceExecuteFade()
    {
        progress = 0;
        Show();
    }

    protected override void Tick()
    {
        progress = fadeTime > 0 ? Math.Min(progress + Time.Delta / fadeTime, 1) : 1;
        Show();
        if (progress < 1) return;
        Enabled = false;
        finishAction?.Invoke(true);
        finishEvent.Invoke();
    }

    void Show()
    {
        var (from, to) = isInverse ? (toAlpha, fromAlpha) : (fromAlpha, toAlpha);
        alpha = from + (to - from) * progress;
    }

    /// <summary>For others to wait on.</summary>
    public IEnumerator<Wait> FadeInRoutine(float seconds) => Fade(0, 1, seconds);
    public IEnumerator<Wait> FadeOutRoutine(float seconds) => Fade(1, 0, seconds);

    IEnumerator<Wait> Fade(float from, float to, float seconds)
    {
        (fromAlpha, toAlpha, fadeTime, isInverse) = (from, to, seconds, false);
        Enabled = true;
        ForceExecuteFade();
        while (Enabled) yield return Wait.Frame;
    }
}
