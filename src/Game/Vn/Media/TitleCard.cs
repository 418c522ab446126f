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
    long begun;

    /// <summary>The player has seen enough: what is left goes by at once.</summary>
    protected bool IsHurried { get; private set; }

    protected void Play(IEnumerator<Wait> steps)
    {
        TransitionHandler.Instance?.CreateInputBlock();
        holdsInput = true;
        begun = Time.Frame;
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
        while (!isOver && !IsHurried) yield return Wait.Frame;
        Tween.Finish(group.Object);
    }

    /// <summary>The card keeps the player's hands off all else, so any press is meant for it.</summary>
    protected override void Tick()
    {
        var hands = GameLoop.Current.Input;
        if (begun < Time.Frame && (hands.Pointer.AnyPressed || hands.Keys.AnyPressed || hands.Pad?.Buttons.AnyPressed == true)) IsHurried = true;
    }

    protected override void OnRemoved()
    {
        if (holdsInput) TransitionHandler.Instance?.DestroyInputBlock(false);
    }
}
