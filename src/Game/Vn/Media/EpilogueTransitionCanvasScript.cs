/*
 * Runs one fade in and one fade out, then tells the listeners of OnEpilogueTweenEnd and closes;
 * whoever waits for the end must listen before that.
 */
namespace Fallowmere.Vn;

/// <summary>The card before an epilogue.</summary>
public sealed class EpilogueTransitionCanvasScript : TitleCard
{
    public readonly GameEvent OnEpilogueTweenEnd = new();

    public void Init(float enterDelay, float exitDelay) => Play(Run(enterDelay, exitDelay));

    IEnumerator<Wait> Run(float enterDelay, float exitDelay)
    {
        yield return Wait.For(Fade(0, 1, enterDelay));
        yield return Wait.For(Fade(1, 0, exitDelay));
        OnEpilogueTweenEnd.Invoke();
        Close();
    }
}
