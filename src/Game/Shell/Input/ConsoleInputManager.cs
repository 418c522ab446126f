using System.Numerics;
using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>
/// While the right trigger of a gamepad is held, its left stick moves a pointer and its confirm button clicks. To everything
/// else it is the mouse, so that whatever is covered or blocked is so for it too.
/// </summary>
public sealed class ConsoleInputManager : KRVSingletonBase<ConsoleInputManager>
{
    /// <summary>Fills no space of its own; its parent covers the whole window.</summary>
    public SceneObject? cursorObj;

    /// <summary>In units of the canvas a second.</summary>
    public float cursorSpeed = 1100;

    Vector2 viewPos = new(.5f);
    bool isPressing;

    /// <summary>Selected when the pointer came, and again when it goes: the trigger may have been pulled for something else.</summary>
    (InputManager? Screen, SceneObject? Control) before;

    /// <summary>Arrows and Enter rest meanwhile.</summary>
    public bool consoleCursorOn { get; private set; }

    protected override void OnActivated()
    {
        base.OnActivated();
        cursorObj?.SetActive(false);
    }

    protected override void Tick()
    {
        if (InputService.Instance is not { } service) return;
        var actions = service.InputActions;
        bool isHeld = service.Device == DeviceInUse.Gamepad && actions.RTriggerButtonAction.IsPressed;
        if (isHeld != consoleCursorOn) ToggleCursor(service);
        if (!consoleCursorOn) return;
        if (service.isKBNavActive) Move(new(actions.joystickXAxis.Value, actions.joystickYAxis.Value));
        if (actions.clickButtonAction.WasPressed) Press(true);
        else if (!actions.clickButtonAction.IsPressed) Press(false);
    }

    protected override void OnDeactivated()
    {
        if (consoleCursorOn && InputService.Instance is { } service) ToggleCursor(service);
    }

    void ToggleCursor(InputService service)
    {
        consoleCursorOn = !consoleCursorOn;
        cursorObj?.SetActive(consoleCursorOn);
        Press(false);
        service.ShareKeys();
        Move(Vector2.Zero);
        if (consoleCursorOn) before = (service.activeManager, EventSystem.Current.Selected);
        else if (before.Screen == service.activeManager && before.Control.Live() is { ActiveInHierarchy: true } control) EventSystem.Current.Select(control);
    }

    void Move(Vector2 stick)
    {
        if (!consoleCursorOn) return;
        var surface = GameLoop.Current.Renderer.Surface;
        var unit = new Vector2(surface.Y / Canvas.ReferenceSize.Y) / surface;   // in shares of the window
        viewPos = Vector2.Clamp(viewPos + stick * cursorSpeed * Time.RealDelta * unit, Vector2.Zero, Vector2.One);
        GameLoop.Current.Input.PointerPosition = new Vector2(viewPos.X, 1 - viewPos.Y) * surface;
        if (cursorObj?.Rect is { } rect) rect.AnchorMin = rect.AnchorMax = viewPos;
    }

    void Press(bool down)
    {
        if (isPressing == down) return;
        isPressing = down;
        GameLoop.Current.Input.Pointer.Set(PointerButton.Left, down);
    }
}
