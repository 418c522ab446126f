using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>
/// Turns keys, wheel and gamepad into named key events, and decides which screen hears them: the one whose
/// <see cref="InputManager"/> was initialised last.
/// <para>
/// Who does what. The toolkit (<see cref="EventSystem"/>) moves the selection from a selected control to its neighbours, with
/// repeats, turns sliders, and clicks the selected control on Enter. The game does the rest, later in the same frame: it
/// selects a first control when none is selected, and runs what the screen has bound. An Enter that has clicked a control is
/// spent. Both rest together while <see cref="isKBNavActive"/> is off.
/// </para>
/// </summary>
public sealed class InputService : KRVSingletonBase<InputService>
{
    /// <summary>Sounds of buttons, unless a button has its own.</summary>
    public const string buttonClick = "MouseButtonClick", buttonHover = "MouseButtonHover", buttonExit = "MouseButtonExit";

    const float StickReach = .5f;

    /// <summary>The screens that want keys; the last one gets them.</summary>
    static readonly List<InputManager> ManagerStack = [];

    /// <summary>Template of the overlay that swallows the pointer; the transitions copy it below this object.</summary>
    public SceneObject? raycastBlock;

    /// <summary>The overlay while it is up.</summary>
    [NotAuthored] public SceneObject? blockObject;

    bool keysAreOn = true;
    MoveDirection? filteredDirection;
    InputManager? receiver;
    (InputManager? Manager, int Version, DeviceInUse Device, ControllerType Signs) shownHints;
    System.Numerics.Vector2 pointerPosition;

    static InputService() => RunState.OnReset(ManagerStack.Clear);

    /// <summary>What the active screen hears.</summary>
    internal readonly GameEvent<KBKeyTypes> KeyPressed = new();

    /// <summary>Other keys are bound now, or the player has changed the device or its signs: hints must be drawn anew.</summary>
    public readonly GameEvent HintsDidUpdate = new();

    /// <summary>While false, no key reaches any screen or control.</summary>
    public bool isKBNavActive
    {
        get => keysAreOn;
        set
        {
            keysAreOn = value;
            ShareKeys();
        }
    }

    public InputActionSet InputActions { get; } = new();

    /// <summary>The screen that hears the keys. None between the closing of a screen and the end of that frame.</summary>
    public InputManager? activeManager => receiver.Live();

    public DeviceInUse Device { get; private set; }

    /// <summary>The gamepad chosen in the settings.</summary>
    public static ControllerType CurrentControllerType =>
        Preferences.Current.GetInt("v11" + GameConstants.HINT_ASSET_TYPE) switch
        {
            1 => ControllerType.XBOX,
            2 => ControllerType.PS4,
            3 => ControllerType.NintendoFull,
            _ => ControllerType.Off,
        };

    /// <summary>Whose buttons the hints show now, as their pictures name it.</summary>
    public string HintStyle
    {
        get
        {
            if (Device != DeviceInUse.Gamepad) return "Keyboard";
            if (CurrentControllerType is not ControllerType.Off and var chosen) return chosen.ToString();
            string name = GameLoop.Current.Input.Pad?.Name ?? "";
            bool Says(string word) => name.Contains(word, StringComparison.OrdinalIgnoreCase);
            return (Says("Nintendo") || Says("Joy-Con") ? ControllerType.NintendoFull : Says("PS") || Says("Dual") ? ControllerType.PS4 : ControllerType.XBOX).ToString();
        }
    }

    protected override void RegisterInstance()
    {
        base.RegisterInstance();
        if (IsDestroyed) return;
        Listen(GameLoop.Current.Scenes.Unloaded, UnloadStack_OnSceneUnloaded);
        EventSystem.Current.SubmitButton = InputActionSet.Confirm;
        ShareKeys();
    }

    static bool IsCursorOn => ConsoleInputManager.Instance is { consoleCursorOn: true };

    /// <summary>Toolkit and game have the keys together or not at all.</summary>
    internal void ShareKeys() =>
        EventSystem.Current.KeyNavigation = EventSystem.Current.PadNavigation = keysAreOn && !IsCursorOn;

    /// <summary>Shakes every gamepad that can.</summary>
    /// <param name="intensity">From 0 to 1.</param>
    public static void Vibrate(float intensity, float seconds = .15f)
    {
        foreach (var pad in GameLoop.Current.Input.Pads) pad.Vibrate(intensity, intensity, seconds);
    }

    // ---- Every frame ----

    protected override void Tick()
    {
        FollowDevice();
        var hints = (activeManager, activeManager?.HintVersion ?? 0, Device == DeviceInUse.Pointer ? DeviceInUse.Keyboard : Device, CurrentControllerType);
        if (hints != shownHints)
        {
            shownHints = hints;
            HintsDidUpdate.Invoke();
        }
        var pushed = AxisFilter();
        foreach (var (key, action) in InputActions.KeyEvents)
        {
            if (!isKBNavActive) return;   // also when a screen has just switched them off
            if ((action.WasPressed || pushed == key) && IsHeard(key)) KeyPressed.Invoke(key);
        }
    }

    static bool IsHeard(KBKeyTypes key) => key switch
    {
        KBKeyTypes.OnUpArrowKeyPressed or KBKeyTypes.OnDownArrowKeyPressed or KBKeyTypes.OnLeftArrowKeyPressed
            or KBKeyTypes.OnRightArrowKeyPressed => !IsCursorOn,
        KBKeyTypes.OnEnterPressed => !IsCursorOn && !EventSystem.Current.HoldsClicks,
        KBKeyTypes.OnEscapePressed => CircleMaskHandler.Instance is not { Mask: true },
        KBKeyTypes.OnSpacePressed => EventSystem.Current is { Selected: null, HoldsClicks: false } && !IsCursorOn,
        _ => true,
    };

    /// <summary>The arrow that the left stick has just come to stand for.</summary>
    KBKeyTypes? AxisFilter()
    {
        var stick = GameLoop.Current.Input.Pad?.LeftStick ?? default;
        var before = filteredDirection;
        filteredDirection =
            MathF.Max(MathF.Abs(stick.X), MathF.Abs(stick.Y)) <= StickReach ? null
            : MathF.Abs(stick.Y) >= MathF.Abs(stick.X) ? stick.Y > 0 ? MoveDirection.Up : MoveDirection.Down
            : stick.X > 0 ? MoveDirection.Right : MoveDirection.Left;
        if (filteredDirection == before) return null;
        return filteredDirection switch
        {
            MoveDirection.Up => KBKeyTypes.OnUpArrowKeyPressed,
            MoveDirection.Down => KBKeyTypes.OnDownArrowKeyPressed,
            MoveDirection.Left => KBKeyTypes.OnLeftArrowKeyPressed,
            MoveDirection.Right => KBKeyTypes.OnRightArrowKeyPressed,
            _ => null,
        };
    }

    void FollowDevice()
    {
        var input = GameLoop.Current.Input;
        var before = Device;
        if (IsCursorOn) Device = DeviceInUse.Gamepad;
        else if (input.Keys.AnyPressed) Device = DeviceInUse.Keyboard;
        else if (input.Pointer.AnyPressed || input.Wheel != 0 || input.PointerPosition != pointerPosition) Device = DeviceInUse.Pointer;
        else if (input.Pad is { IsUsed: true }) Device = DeviceInUse.Gamepad;
        else if (input.Pad is null && Device == DeviceInUse.Gamepad) Device = DeviceInUse.Keyboard;   // pulled out
        pointerPosition = input.PointerPosition;
        if (Device != before) GameData.INPUT_DEVICE = Device == DeviceInUse.Gamepad ? INPUT_DEVICE_ENUM.CONTROLLER : INPUT_DEVICE_ENUM.MOUSE_KB;
    }

    /// <summary>A click on the scene itself, for screens that go on by it. Also heard while keys are off.</summary>
    public void MouseButtonPressed() => KeyPressed.Invoke(KBKeyTypes.OnMouseButtonPressed);

    // ---- The stack ----

    /// <summary>Gives a screen the keys. The one before it rests until this one is done.</summary>
    internal void Init(InputManager inpManager, bool selectPrevButton)
    {
        activeManager?.UnregisterListeners();
        ManagerStack.Remove(inpManager);   // known already: it only moves to the top
        ManagerStack.Add(inpManager);
        receiver = inpManager;
        inpManager.RegisterListeners(selectPrevButton);
    }

    /// <summary>Takes the keys from the screen that has them.</summary>
    public void DeInit(bool selectPrevButton)
    {
        if (ManagerStack.Count > 0) DeInit(ManagerStack[^1], selectPrevButton);
    }

    /// <summary>A screen in the middle leaves without a change for the one on top.</summary>
    internal void DeInit(InputManager inpManager, bool selectPrevButton)
    {
        if (!ManagerStack.Remove(inpManager) || receiver != inpManager) return;
        inpManager.UnregisterListeners();
        receiver = null;
        if (IsActive) StartRoutine(CheckActiveManager(selectPrevButton));
    }

    /// <summary>Not before the end of the frame, so that the press that closed a screen does nothing in the next.</summary>
    IEnumerator<Wait> CheckActiveManager(bool selectPrevButton)
    {
        yield return Wait.EndOfFrame;
        ManagerStack.RemoveAll(manager => manager.IsDestroyed);
        if (activeManager is not null || ManagerStack.Count == 0) yield break;
        receiver = ManagerStack[^1];
        receiver.RegisterListeners(selectPrevButton);
    }

    void UnloadStack_OnSceneUnloaded(Scene scene)
    {
        KeyPressed.Clear();
        ManagerStack.Clear();
        receiver = null;
    }
}
