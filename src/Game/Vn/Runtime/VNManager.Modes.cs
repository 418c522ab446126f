using Fallowmere.Core;

namespace Fallowmere.Vn;

/// <summary>How the story is read. Under INSTANT_SKIP the screen is black.</summary>
public enum DisplayMode { NORMAL, SKIP, AUTO, INSTANT_SKIP }

public sealed partial class VNManager
{
    public readonly GameEvent<bool> OnSkipToggle = new(), OnAutoToggle = new(), OnInstaSkipToggle = new();
    public readonly GameEvent OnDisplayModeChange = new();

    public DisplayMode CurrentDisplayMode { get; private set; }
    public bool IsNormalMode => CurrentDisplayMode == DisplayMode.NORMAL;
    public bool IsSkipping => CurrentDisplayMode == DisplayMode.SKIP;
    public bool IsAutoMode => CurrentDisplayMode == DisplayMode.AUTO;
    public bool IsInstantSkip => CurrentDisplayMode == DisplayMode.INSTANT_SKIP;

    public void ToggleSkip()
    {
        CurrentDisplayMode = IsSkipping ? DisplayMode.NORMAL : DisplayMode.SKIP;
        OnSkipToggle.Invoke(IsSkipping);
        OnDisplayModeChange.Invoke();
    }

    /// <summary>The key for it also begins shortcuts of the desktop.</summary>
    protected override void OnFocus(bool focused)
    {
        if (!focused && IsSkipping) ToggleSkip();
    }

    public void ToggleAutoNext()
    {
        CurrentDisplayMode = IsAutoMode ? DisplayMode.NORMAL : DisplayMode.AUTO;
        OnAutoToggle.Invoke(IsAutoMode);
        OnDisplayModeChange.Invoke();
    }

    /// <summary>On: fades to black and runs on to the next choice or the end. Off: the screen comes back.</summary>
    public void ToggleInstaSkip()
    {
        var transition = TransitionHandler.Instance;
        if (IsInstantSkip)
        {
            SetNormalFlow();
            transition?.FadeInScene(false);
            return;
        }
        CurrentDisplayMode = DisplayMode.INSTANT_SKIP;
        if (transition is null) OnBlack();
        else transition.OnceDark(OnBlack, fadeIn: false);
    }

    public void SetNormalFlow() => CurrentDisplayMode = DisplayMode.NORMAL;

    void OnBlack()
    {
        if (!IsInstantSkip) return;   // the player has changed his mind
        OnInstaSkipToggle.Invoke(true);
        OnDisplayModeChange.Invoke();
    }
}
