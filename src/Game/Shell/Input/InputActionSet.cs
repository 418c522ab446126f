/*
 * Turns keys, mouse buttons, wheel and gamepad input into named actions. The set builds one
 * InputAction for each thing to do; an action asks its bindings in turn, and each binding reads
 * the input state of the current game loop at that moment, so nothing is stored between frames.
 * KeyEvents pairs some of the actions with the key events that screens hear, while the others,
 * such as the sticks and the click, are there only to be read directly.
 */
namespace Fallowmere.Shell;

/// <summary>The one table of what does what: each action with its keyboard, mouse and gamepad bindings.</summary>
public sealed class InputActionSet
{
    /// <summary>
    /// Some buttons serve several actions, so one press can count more than once in a frame.
    /// Confirm triggers enter, space and click together, and the left trigger both
    /// LCtrlButtonAction and LTriggerButtonAction. InputManager therefore remembers the frame in
    /// which a confirm was spent.
    /// </summary>
    public readonly InputAction
        upArrowAction = new("upArrowAction", Key.Up, PadButton.Up),
        downArrowAction = new("downArrowAction", Key.Down, PadButton.Down),
        leftArrowAction = new("leftArrowAction", Key.Left, PadButton.Left),
        rightArrowAction = new("rightArrowAction", Key.Right, PadButton.Right),
        backspaceButtonAction = new("backspaceButtonAction", Key.Backspace, PadButton.West),
        escapeButtonAction = new("escapeButtonAction", Key.Escape, PadButton.B),
        enterButtonAction = new("enterButtonAction", Key.Enter, Key.KeypadEnter, Confirm),
        LCtrlButtonAction = new("LCtrlButtonAction", Key.LeftControl, PadButton.LeftTrigger),
        AButtonAction = new("AButtonAction", Key.A, PadButton.North),
        HButtonAction = new("HButtonAction", Key.H, PadButton.RightShoulder),
        scrollPositiveAction = new("scrollPositiveAction", InputBinding.WheelUp, PadButton.Start, PadButton.Back),
        scrollNegativeAction = new("scrollNegativeAction", InputBinding.WheelDown),
        scrollButtonAction = new("scrollButtonAction", PointerButton.Middle, PadButton.RightStick),
        spaceButtonAction = new("spaceButtonAction", Key.Space, Confirm),
        joystickXAxis = new("joystickXAxis", PadAxis.LeftX),
        joystickYAxis = new("JoystickYAxis", PadAxis.LeftY),
        clickButtonAction = new("clickButtonAction", Confirm),
        LTriggerButtonAction = new("LTriggerButtonAction", Key.PageUp, PadButton.LeftTrigger),
        RTriggerButtonAction = new("RTriggerButtonAction", Key.PageDown, PadButton.RightTrigger),
        LBumperButtonAction = new("LBumperButtonAction", PadButton.LeftShoulder),
        RBumperButtonAction = new("RBumperButtonAction", PadButton.RightShoulder);

    /// <summary>Also submits the selected control.</summary>
    public const PadButton Confirm = PadButton.A;

    /// <summary>What raises each key event, in the order in which those of one frame are raised.</summary>
    internal readonly (KBKeyTypes Key, InputAction Action)[] KeyEvents;

    /// <summary>
    /// Filled in the constructor because a field initializer cannot refer to other instance fields.
    /// Enter stands before Space, so when a gamepad's confirm raises both, a screen with both bound
    /// runs its Enter and skips the Space.
    /// </summary>
    public InputActionSet() => KeyEvents =
    [
        (KBKeyTypes.OnUpArrowKeyPressed, upArrowAction),
        (KBKeyTypes.OnRightArrowKeyPressed, rightArrowAction),
        (KBKeyTypes.OnLeftArrowKeyPressed, leftArrowAction),
        (KBKeyTypes.OnDownArrowKeyPressed, downArrowAction),
        (KBKeyTypes.OnBackspacePressed, backspaceButtonAction),
        (KBKeyTypes.OnEscapePressed, escapeButtonAction),
        (KBKeyTypes.OnEnterPressed, enterButtonAction),
        (KBKeyTypes.OnScrollPositive, scrollPositiveAction),
        (KBKeyTypes.OnScrollNegative, scrollNegativeAction),
        (KBKeyTypes.OnScrollPressed, scrollButtonAction),
        (KBKeyTypes.OnSpacePressed, spaceButtonAction),
        (KBKeyTypes.OnLCtrlPressed, LCtrlButtonAction),
        (KBKeyTypes.OnAKeyPressed, AButtonAction),
        (KBKeyTypes.OnHKeyPressed, HButtonAction),
        (KBKeyTypes.OnLTriggerPressed, LTriggerButtonAction),
        (KBKeyTypes.OnRTriggerPressed, RTriggerButtonAction),
    ];
}

/// <summary>A named thing to do, on every device. Keys rest while a field is written in.</summary>
public sealed class InputAction(string name, params InputBinding[] bindings)
{
    public string Name => name;

    /// <summary>Went down in this frame; holding it does not repeat.</summary>
    public bool WasPressed => Any(static binding => binding.WasPressed);
    /// <summary>
    /// True as long as a binding is held. The wheel has no held state, so wheel bindings count only
    /// in WasPressed.
    /// </summary>
    public bool IsPressed => Any(static binding => binding.IsDown);

    /// <summary>Of an axis, from -1 to 1; of buttons 0 or 1.</summary>
    public float Value
    {
        get
        {
            // The first binding that is not at rest wins, in the order of the table; values are
            // not added up. A stick at -0.4 gives -0.4.
            foreach (var binding in bindings)
                if (binding.Value is not 0 and var value) return value;
            return 0;
        }
    }

    bool Any(Func<InputBinding, bool> holds)
    {
        foreach (var binding in bindings)
            if (holds(binding)) return true;
        return false;
    }
}

/// <summary>One key, button, axis or way of the wheel.</summary>
public readonly record struct InputBinding
{
    public static readonly InputBinding WheelUp = new() { wheel = 1 }, WheelDown = new() { wheel = -1 };

    /// <summary>
    /// A binding fills one of these five and leaves the rest unset. Unset is null for the nullable
    /// ones, 0 for the wheel and Key.None for the key, which must therefore be the default of its
    /// enum.
    /// </summary>
    readonly Key key { get; init; }
    readonly PointerButton? pointer { get; init; }
    readonly PadButton? button { get; init; }
    readonly PadAxis? axis { get; init; }
    readonly int wheel { get; init; }

    /// <summary>
    /// These conversions let the table list plain keys, buttons and axes as arguments of
    /// InputAction.
    /// </summary>
    public static implicit operator InputBinding(Key key) => new() { key = key };
    public static implicit operator InputBinding(PointerButton button) => new() { pointer = button };
    public static implicit operator InputBinding(PadButton button) => new() { button = button };
    public static implicit operator InputBinding(PadAxis axis) => new() { axis = axis };

    static InputState Input => GameLoop.Current.Input;

    /// <summary>
    /// Typing silences the keyboard part only; mouse and gamepad bindings of the same action still
    /// work.
    /// </summary>
    bool HasKey => key != Key.None && !EventSystem.Current.IsTyping;

    /// <summary>
    /// The wheel matches by sign: a turn of -2 times WheelDown's -1 is 2, which counts, while
    /// WheelUp gets -2 and does not. Without a gamepad its part is simply false.
    /// </summary>
    public bool WasPressed =>
        HasKey && Input.Keys.WasPressed(key)
        || button is { } onPad && Input.Pad is { } pad && pad.Buttons.WasPressed(onPad)
        || pointer is { } onMouse && Input.Pointer.WasPressed(onMouse)
        || wheel != 0 && Input.Wheel * wheel > 0;

    public bool IsDown =>
        HasKey && Input.Keys.IsDown(key)
        || button is { } onPad && Input.Pad is { } pad && pad.Buttons.IsDown(onPad)
        || pointer is { } onMouse && Input.Pointer.IsDown(onMouse);

    /// <summary>
    /// An axis reads 0 while no gamepad is there. Everything else becomes 1 while down, so a wheel
    /// binding gives 0.
    /// </summary>
    public float Value => axis is { } along ? Input.Pad?[along] ?? 0 : IsDown ? 1 : 0;
}
