/*
 * Carries SDL events into InputState and, the other way, the game's text area into SDL's text
 * entry. Handle translates one event at a time: buttons, typed text and wheel steps wait in
 * InputState until its next BeginFrame, while pointer position, composition and stick values
 * change at once. FollowTextArea compares the area the game asks for with the one last passed on,
 * so it has to be called again for a change to take effect. Gamepads are opened and closed here,
 * and InputState holds the same objects between Attach and Detach.
 */
using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Fallowmere.Runtime;

/// <summary>Carries the window's events over into the game's input.</summary>
sealed unsafe class SdlInput(SDL_Window* window, InputState input) : IDisposable
{
    /// <summary>
    /// Indexed by SDL's button number less one. SDL counts left, middle, right, but PointerButton
    /// has Right before Middle, so a cast would swap them.
    /// </summary>
    static readonly PointerButton[] PointerButtons =
        [PointerButton.Left, PointerButton.Middle, PointerButton.Right, PointerButton.Back, PointerButton.Forward, PointerButton.Sixth, PointerButton.Seventh];

    /// <summary>
    /// Indexed by scancode; places without a key of ours hold Key.None, and Handle skips them.
    /// </summary>
    static readonly Key[] Keys = MapKeys();

    readonly Dictionary<SDL_JoystickID, SdlGamepad> pads = [];
    (Vector2, Vector2)? textArea;

    public void Handle(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                // SDL reports window units, the game wants surface pixels: at density 2, (100, 50)
                // becomes (200, 100).
                input.PointerPosition = new Vector2(e.motion.x, e.motion.y) * SDL_GetWindowPixelDensity(window);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                input.PointerPosition = new Vector2(e.button.x, e.button.y) * SDL_GetWindowPixelDensity(window);
                // Button 8 gives index 7, past the seven entries, and is dropped.
                if (e.button.button - 1 is var button && button < PointerButtons.Length) input.Pointer.Set(PointerButtons[button], e.button.down);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                input.Scroll(e.wheel.y);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP:
                // Repeats of a held key arrive here too; Buttons drops them in BeginFrame because
                // the state does not change.
                if (Keys[(int)e.key.scancode] is not Key.None and var key) input.Keys.Set(key, e.key.down);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                input.Composition = "";
                input.Type(e.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                input.Composition = e.edit.GetText() ?? "";
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_ADDED:
                var opened = SDL_OpenGamepad(e.gdevice.which);
                if (opened == null || pads.ContainsKey(e.gdevice.which)) break;
                input.Attach(pads[e.gdevice.which] = new SdlGamepad(opened));
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_REMOVED:
                if (!pads.Remove(e.gdevice.which, out var gone)) break;
                // Listeners hear of the removal before the handle is closed.
                input.Detach(gone);
                gone.Close();
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_DOWN or SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_UP:
                // Up to Right both enums share their numbers. SDL's next ones would land on
                // LeftTrigger and RightTrigger, which are set from the axes instead.
                if (e.gbutton.button <= (int)PadButton.Right && pads.TryGetValue(e.gbutton.which, out var pressed))
                    pressed.Buttons.Set(pressed.Named(e.gbutton.button), e.gbutton.down);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_AXIS_MOTION:
                if (e.gaxis.axis > (int)PadAxis.RightTrigger || !pads.TryGetValue(e.gaxis.which, out var moved)) break;
                var axis = (PadAxis)e.gaxis.axis;
                // The range is lopsided: -32768 / 32767 falls just below -1 and is cut to it.
                float value = Math.Max(e.gaxis.value / 32767f, -1);
                moved[axis] = axis is PadAxis.LeftY or PadAxis.RightY ? -value : value;   // SDL's sticks point down
                break;
        }
    }

    /// <summary>Opens and closes text entry as the focus wants it, with the candidates beside the caret.</summary>
    public void FollowTextArea()
    {
        if (textArea == input.TextArea) return;
        textArea = input.TextArea;
        // Null does not match the pattern, so this branch means that no field has the focus.
        if (textArea is not var (min, max))
        {
            SDL_StopTextInput(window);
            input.Composition = "";
            return;
        }
        float density = SDL_GetWindowPixelDensity(window);
        var size = (max - min) / density;
        // Back from surface pixels to window units: at density 2, an area from (200, 100) to (600,
        // 140) becomes x 100, y 50, w 200, h 20.
        var area = new SDL_Rect { x = (int)(min.X / density), y = (int)(min.Y / density), w = (int)size.X, h = (int)size.Y };
        SDL_SetTextInputArea(window, &area, 0);
        SDL_StartTextInput(window);
    }

    /// <summary>Another window gets the releases from now on.</summary>
    public void ReleaseAll()
    {
        // Discards changes still waiting and queues a release for whatever is down, which counts
        // from the next BeginFrame.
        input.Keys.ReleaseAll();
        input.Pointer.ReleaseAll();
    }

    public void Dispose()
    {
        // Closes the handles without detaching, so PadChanged is not raised.
        foreach (var pad in pads.Values) pad.Close();
    }

    static Key[] MapKeys()
    {
        var map = new Key[(int)SDL_Scancode.SDL_SCANCODE_COUNT];
        // Fills consecutive scancodes, so the keys must stand in SDL's order, not in that of Key.
        // A gap in that order needs a new row, as between Backslash (49) and Semicolon (51).
        void Row(SDL_Scancode first, params ReadOnlySpan<Key> keys) => keys.CopyTo(map.AsSpan((int)first));
        for (int i = 0; i < 26; i++) map[(int)SDL_Scancode.SDL_SCANCODE_A + i] = Key.A + i;
        // SDL puts 0 after 9, Key puts D0 before D1; hence nine here and D0 at the head of the
        // next row.
        for (int i = 0; i < 9; i++) map[(int)SDL_Scancode.SDL_SCANCODE_1 + i] = Key.D1 + i;
        for (int i = 0; i < 12; i++) map[(int)SDL_Scancode.SDL_SCANCODE_F1 + i] = Key.F1 + i;
        Row(SDL_Scancode.SDL_SCANCODE_0, Key.D0, Key.Enter, Key.Escape, Key.Backspace, Key.Tab, Key.Space,
            Key.Minus, Key.Equals, Key.LeftBracket, Key.RightBracket, Key.Backslash);
        Row(SDL_Scancode.SDL_SCANCODE_SEMICOLON, Key.Semicolon, Key.Apostrophe, Key.Grave, Key.Comma, Key.Period, Key.Slash);
        Row(SDL_Scancode.SDL_SCANCODE_INSERT, Key.Insert, Key.Home, Key.PageUp, Key.Delete, Key.End, Key.PageDown,
            Key.Right, Key.Left, Key.Down, Key.Up);
        Row(SDL_Scancode.SDL_SCANCODE_KP_ENTER, Key.KeypadEnter);
        Row(SDL_Scancode.SDL_SCANCODE_LCTRL, Key.LeftControl, Key.LeftShift, Key.LeftAlt, Key.LeftCommand,
            Key.RightControl, Key.RightShift, Key.RightAlt, Key.RightCommand);
        return map;
    }

    sealed class SdlGamepad(SDL_Gamepad* pad) : Gamepad(SDL_GetGamepadName(pad) ?? "Gamepad")
    {
        /// <summary>
        /// Others may keep the pad after its removal; this keeps Vibrate and a second Close away
        /// from the freed handle.
        /// </summary>
        bool isClosed;

        /// <summary>Both count in the same order, but SDL by the place, with A below.</summary>
        public PadButton Named(byte button) => SDL_GetGamepadButtonLabel(pad, (SDL_GamepadButton)button) switch
        {
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_A or SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_CROSS => PadButton.A,
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_B or SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_CIRCLE => PadButton.B,
            _ => (PadButton)button,
        };

        public override void Vibrate(float low, float high, float seconds)
        {
            if (!isClosed) SDL_RumbleGamepad(pad, Strength(low), Strength(high), (uint)(Math.Clamp(seconds, 0, 60) * 1000));
        }

        public void Close()
        {
            if (isClosed) return;
            isClosed = true;
            SDL_CloseGamepad(pad);
        }

        /// <summary>
        /// Clamped first, as a share above 1 would not fit a ushort; .5 gives 32767.
        /// </summary>
        static ushort Strength(float share) => (ushort)(Math.Clamp(share, 0, 1) * ushort.MaxValue);
    }
}
