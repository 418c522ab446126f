using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Vn;

/// <summary>A full-screen card whose contents appear, stay a while and go. It keeps the player's hands off until it has gone.</summary>
public abstract class TitleCard : Popup
{
    const float FadeDelay = .1f, FadeTime = .5f;

    /// <summary>What appears and goes on the card.</summary>
    public CanvasGroup? canvGroup;

    bool holdsInput;

    protected void Play(IEnumerator<Wait> steps)
    {
        TransitionHandler.Instance?.CreateInputBlock();
        holdsInput = true;
        StartRoutine(steps);
    }

    /// <param name="delay">On top of the fade's own time.</param>
    protected IEnumerator<Wait> Fade(float from, float to, float delay)
    {
        var group = canvGroup ?? throw new InvalidOperationException($"'{Object.Path}' has nothing to fade");
        group.Alpha = from;
        yield return Wait.Seconds(FadeDelay);
        bool isOver = false;
        Tween.Value(group.Object, from, to, delay + FadeTime, alpha => group.Alpha = alpha).Then(() => isOver = true);
        while (!isOver) yield return Wait.Frame;
    }

    protected override void OnRemoved()
    {
        if (holdsInput) TransitionHandler.Instance?.DestroyInputBlock(false);
    }
}
