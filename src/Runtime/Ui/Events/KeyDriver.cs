/*
 * Turns arrow keys, the gamepad's cross and its left stick into Move events for the selected
 * object, and Enter or the submit button into Submit events. Process takes the move first, then
 * Tab, then submission, so a submit in the same frame goes to the object just moved to. The
 * direction held and the time until its repeat last from frame to frame. Moves and submissions
 * share one event object, whose Direction is rewritten at each move.
 */
namespace Fallowmere.Runtime;

/// <summary>Moves from the selected object to its neighbours, and its submission.</summary>
sealed class KeyDriver(EventSystem events, InputState input)
{
    const float FirstRepeat = .4f, NextRepeat = .12f, StickReach = .5f;

    static readonly (MoveDirection Direction, Key Key, PadButton Button)[] Ways =
    [
        (MoveDirection.Up, Key.Up, PadButton.Up), (MoveDirection.Down, Key.Down, PadButton.Down),
        (MoveDirection.Left, Key.Left, PadButton.Left), (MoveDirection.Right, Key.Right, PadButton.Right),
    ];

    readonly UiEvent data = new();
    MoveDirection? held;
    float untilRepeat;

    /// <summary>A field that is written in has the keys for itself; a gamepad can still leave it.</summary>
    bool HasKeys => events.KeyNavigation && !events.IsTyping;

    public void Process()
    {
        events.HasSubmitted = false;
        Move(Wanted());
        Tab();
        if (!Submits()) return;
        events.RestPointer();
        // With clicks held back or nothing selected the press is dropped, and HasSubmitted stays
        // false for this frame.
        if (events.HoldsClicks || events.Selected is not { } target) return;
        events.HasSubmitted = true;
        UiHandlers.Send(target, UiEventType.Submit, data);
    }

    void Move(MoveDirection? wanted)
    {
        untilRepeat -= Time.RealDelta;
        // A new direction acts at once, the same one only when its time is up: held from 0 s, it
        // moves at about 0, .4, .52 and .64 s. Letting go clears held, so the next press counts as
        // new.
        if (wanted == held && (held is null || untilRepeat > 0)) return;
        untilRepeat = wanted == held ? NextRepeat : FirstRepeat;
        held = wanted;
        if (wanted is not { } direction) return;
        events.RestPointer();
        data.Direction = direction;
        if (events.Selected is { } target) UiHandlers.Send(target, UiEventType.Move, data);
    }

    /// <summary>To the next control of the screen in the order of its file, and around; with Shift to the one before. Fields let it out.</summary>
    void Tab()
    {
        if (!input.Keys.WasPressed(Key.Tab) || !events.KeyNavigation || events.KeyArea.Live() is not { } area) return;
        if (input.Keys.IsDown(Key.LeftAlt) || input.Keys.IsDown(Key.RightAlt)) return;   // to another window
        var controls = area.GetAllInChildren<Selectable>().FindAll(control => control.IsInteractable && control.navigation != NavigationMode.None);
        if (controls.Count == 0) return;
        bool isBack = input.Keys.IsDown(Key.LeftShift) || input.Keys.IsDown(Key.RightShift);
        int at = controls.FindIndex(control => control.Object == events.Selected);
        // A selection outside the list gives -1: forward then starts at 0, and back, raised to 0
        // first, at the last. Of 5 controls, back from 0 gives (0 + 4) % 5 = 4.
        var next = controls[isBack ? (Math.Max(at, 0) + controls.Count - 1) % controls.Count : (at + 1) % controls.Count];
        events.RestPointer();
        next.Select();
        next.Object.Parent?.GetInParents<ScrollView>()?.Show(next.Object);
    }

    MoveDirection? Wanted()
    {
        foreach (var (direction, key, button) in Ways)
        {
            // The first match in the order of Ways wins, so Up and Right together give Up.
            if (HasKeys && (input.Keys.IsDown(key) || input.Keys.WasPressed(key))) return direction;
            if (events.PadNavigation && input.Pad is { } pad && (pad.Buttons.IsDown(button) || pad.Buttons.WasPressed(button) || Points(pad, direction))) return direction;
        }
        return null;
    }

    static bool Points(Gamepad pad, MoveDirection direction)
    {
        var stick = pad.LeftStick;
        // The longer axis decides and a tie is upright, so a stick at (.6, .6) points up and at
        // (.7, .6) right.
        bool isUpright = MathF.Abs(stick.Y) >= MathF.Abs(stick.X);
        return direction switch
        {
            MoveDirection.Up => isUpright && stick.Y > StickReach,
            MoveDirection.Down => isUpright && stick.Y < -StickReach,
            MoveDirection.Left => !isUpright && stick.X < -StickReach,
            _ => !isUpright && stick.X > StickReach,
        };
    }

    bool Submits() =>
        HasKeys && (input.Keys.WasPressed(Key.Enter) || input.Keys.WasPressed(Key.KeypadEnter))
        || events.PadNavigation && input.Pad is { } pad && pad.Buttons.WasPressed(events.SubmitButton);
}
