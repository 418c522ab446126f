namespace Fallowmere.Runtime;

/// <summary>Keys by their place on the keyboard.</summary>
public enum Key
{
    None,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Enter, Escape, Backspace, Tab, Space, Delete, Insert, Home, End, PageUp, PageDown,
    Left, Right, Up, Down,
    LeftShift, RightShift, LeftControl, RightControl, LeftAlt, RightAlt, LeftCommand, RightCommand,
    Minus, Equals, LeftBracket, RightBracket, Backslash, Semicolon, Apostrophe, Grave, Comma, Period, Slash,
    KeypadEnter,
}

public enum PointerButton { Left, Right, Middle, Back, Forward, Sixth, Seventh }

public enum PadButton
{
    /// <summary>What the pad itself calls A and B, or the cross and the circle: where they lie differs from maker to maker.</summary>
    A, B,

    /// <summary>The left and the upper one of the same four.</summary>
    West, North,

    Back, Guide, Start, LeftStick, RightStick, LeftShoulder, RightShoulder, Up, Down, Left, Right,

    /// <summary>The triggers are axes too; as buttons they count from half way on.</summary>
    LeftTrigger, RightTrigger,
}

public enum PadAxis { LeftX, LeftY, RightX, RightY, LeftTrigger, RightTrigger }
