namespace Fallowmere.Shell;

/// <summary>Lies on the scroll view of a list that is mostly read: arrows and the left stick go through it where they lead to no other control.</summary>
public sealed class ScrollKeys : Component
{
    /// <summary>Units a second.</summary>
    const float Speed = 1200;

    protected override void Tick()
    {
        if (InputService.Instance is not { isKBNavActive: true } service || service.activeManager != Object.GetInParents<InputManager>()) return;
        if (ConsoleInputManager.Instance is { consoleCursorOn: true }) return;
        var actions = service.InputActions;
        float way = actions.downArrowAction.Value - actions.upArrowAction.Value - actions.joystickYAxis.Value;
        if (way == 0 || EventSystem.Current.Selected?.Get<Selectable>()?.FindNeighbour(way > 0 ? MoveDirection.Down : MoveDirection.Up) is { IsInteractable: true }) return;
        Object.Need<ScrollView>().Offset += new System.Numerics.Vector2(0, Math.Clamp(way, -1, 1) * Speed * Time.RealDelta);
    }
}
