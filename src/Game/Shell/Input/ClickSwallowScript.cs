using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>An area without a control of its own: a press on it, with nothing in front, is the click by which a screen goes on.</summary>
public sealed class ClickSwallowScript : Component, IPointerDown
{
    public void OnPointerDown(UiEvent? data)
    {
        if (TransitionHandler.Instance?.HasInputBlock() != true) InputService.Instance?.MouseButtonPressed();
    }
}
