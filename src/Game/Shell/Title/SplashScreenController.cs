namespace Fallowmere.Shell;

/// <summary>Lies over a title that is the first scene of the run: the emblem, and on the first time ever the opening film.</summary>
public sealed class SplashScreenController : Component
{
    const float FadeTime = 2;

    public TweenFade? m_SpriteObjectFade, m_Blackbackground;

    /// <summary>Seconds between its coming and its going.</summary>
    public float m_Duration = 1.5f;

    /// <param name="initActSelect">When all of it has gone.</param>
    /// <param name="waifuAnim">When the title begins to show.</param>
    public void Init(Action? initActSelect, Action? waifuAnim) => StartRoutine(SplashScreenSequence(initActSelect, waifuAnim));

    IEnumerator<Wait> SplashScreenSequence(Action? initActSelect, Action? waifuAnim)
    {
        if (m_SpriteObjectFade is not null)
        {
            yield return Wait.For(m_SpriteObjectFade.FadeInRoutine(FadeTime));
            yield return Wait.Seconds(m_Duration);
            yield return Wait.For(m_SpriteObjectFade.FadeOutRoutine(FadeTime));
        }
        bool isOver = false;
        OpeningFilm.PlayOnce(() => isOver = true);
        yield return Wait.Until(() => isOver);
        waifuAnim?.Invoke();
        if (m_Blackbackground is not null) yield return Wait.For(m_Blackbackground.FadeOutRoutine(FadeTime));
        initActSelect?.Invoke();
        PopupService.Needed.CloseSpecificPopup(Object);   // ends this routine too
    }
}
