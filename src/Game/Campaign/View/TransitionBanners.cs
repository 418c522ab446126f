using Fallowmere.Shell;

namespace Fallowmere.Campaign;

/// <summary>"WAVE 2": opens each wave. Hidden between two of them.</summary>
public sealed class WaveTransitionController : Component
{
    public StateMachine m_Animator = null!;   // its template names all three
    public Label m_Text1 = null!, m_Text2 = null!;

    [NotAuthored] public Action? m_Callback;
    [NotAuthored] public GameEvent OnTransitionEndEvent = new();

    public void StartTransition(string text1, string text2, Action callback)
    {
        (m_Text1.Text, m_Text2.Text, m_Callback) = (text1, text2, callback);
        Object.SetActive(true);
        SoundService.Instance?.PlaySFX("SFX_cam_wave");
        m_Animator.Set("StartAnimation", true);
    }

    /// <summary>The clip's last mark.</summary>
    public void OnTransitionEnd()
    {
        Object.SetActive(false);
        m_Callback?.Invoke();
        OnTransitionEndEvent.Invoke();
    }
}

/// <summary>Warns of a boss.</summary>
public sealed class WarningTransitionController : Component
{
    public StateMachine m_Animator = null!;   // its template names it

    /// <summary>Who takes it away holds the wave back.</summary>
    [NotAuthored] public Action? m_Callback;
    [NotAuthored] public GameEvent OnTransitionStartEvent = new(), OnTransitionEndEvent = new();

    public void StartTransition(Action callback)
    {
        m_Callback = callback;
        Object.SetActive(true);
        SoundService.Instance?.PlaySFX("SFX_Warning");
        m_Animator.Set("StartAnimation", true);
    }

    // ---- The clip's marks ----

    public void OnTransitionStart() => OnTransitionStartEvent.Invoke();

    public void OnTransitionEnd()
    {
        Object.SetActive(false);
        m_Callback?.Invoke();
        OnTransitionEndEvent.Invoke();
    }
}
