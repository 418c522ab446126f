namespace Fallowmere.Shell;

/// <summary>
/// Makes a screen usable by keys and gamepad. It lies on the root of the screen (<c>&lt;InputManager /&gt;</c> in the template), and the
/// screen's controller opens and closes it:
/// <code>
/// manager.Open(Close);   // Escape closes
/// manager.AssignFunctions(KBKeyTypes.OnBackspacePressed, Reset, "hintDefault");
/// ...
/// manager.DeInit(true);   // the popup service does this for popups
/// </code>
/// That is enough: all controls below the manager's object are reached by the arrows, each by its place. A screen that wants
/// a certain way through its controls lists them in <see cref="navButtons"/> or hands them to <see cref="Init"/>.
/// </summary>
public sealed partial class InputManager : Component
{
    /// <summary>First controls, by direction; the second profile serves where that of the first cannot be used.</summary>
    public NavStartProfile? navProfile, backupNavProfile;

    /// <summary>Controls with ways of their own. Without any, all controls below this object are reached.</summary>
    public List<NavigatableButton> navButtons = [];

    /// <summary>Off: with nothing listed, arrows select nothing.</summary>
    public bool findsControls = true;

    /// <summary>
    /// On for questions and notices: who has opened one with the mouse sees nothing selected, but an Enter is an answer all the same, the
    /// one that the keys would have found selected.
    /// </summary>
    public bool answersEnter;

    /// <summary>Used or hovered last; arrows go on from here.</summary>
    [NotAuthored] public SceneObject? currentButton;

    /// <summary>Selected again when this screen gets the keys back.</summary>
    [NotAuthored] public SceneObject? prevButton;

    readonly Action?[] callbacks = new Action?[Enum.GetValues<KBKeyTypes>().Length];
    readonly List<HintObject> hints = [];
    SceneObject? beside;
    NavStartProfile? origNavProfile;
    long hearsSince;

    /// <summary>The frame whose Enter and Space are spent: both come from one press of a gamepad.</summary>
    long confirmed;

    public IReadOnlyList<HintObject> RegisteredEvents => hints;

    /// <summary>An Enter that clicks the selected control also runs the screen's own Enter.</summary>
    public bool CallEnterCallback { get; set; }

    internal int HintVersion { get; private set; }

    /// <summary>Space reads on here, so a control that was clicked must give the keys back.</summary>
    internal bool ReadsOn => callbacks[(int)KBKeyTypes.OnSpacePressed] is not null;

    /// <summary>The screen uses Enter or Space itself.</summary>
    internal bool TakesConfirm => callbacks[(int)KBKeyTypes.OnEnterPressed] is not null || callbacks[(int)KBKeyTypes.OnSpacePressed] is not null;

    static SceneObject? Selected => EventSystem.Current.Selected;

    protected override void OnCreated() => origNavButtons = [.. navButtons];

    protected override void OnRemoved() => InputService.Instance?.DeInit(this, true);   // a screen that forgot to

    /// <summary>Gives this screen the keys.</summary>
    /// <param name="buttonsToAdd">Controls that join the listed ones, with the neighbours they have.</param>
    /// <param name="clearSelected">Begin with nothing selected. Otherwise what is selected stays so.</param>
    public void Init(IEnumerable<SceneObject>? buttonsToAdd, bool clearSelected)
    {
        var added = buttonsToAdd?.ToArray() ?? [];
        if (navButtons.Count + added.Length > 0) BuildNavButtons(added);
        InputService.Instance?.Init(this, false);
        if (!clearSelected) return;
        currentButton = null;
        EventSystem.Current.Select(null);
    }

    /// <summary>Gives a screen that has a way out the keys.</summary>
    public void Open(Action escape, string hint = "closeText")
    {
        Init(null, true);
        AssignFunctions(KBKeyTypes.OnEscapePressed, escape, hint);
        SelectFirst();
    }

    /// <summary>
    /// Who has opened this screen without the mouse finds its first control selected, so that Enter works at once. Not before the end
    /// of the frame: the press that opened it is not meant for that control.
    /// </summary>
    public void SelectFirst() => StartRoutine(SelectFirstSoon());

    IEnumerator<Wait> SelectFirstSoon()
    {
        yield return Wait.EndOfFrame;
        if (InputService.Instance is not { Device: not DeviceInUse.Pointer } service || service.activeManager != this) yield break;
        if (Selected?.Get<Selectable>() is { IsInteractable: true } || TakesConfirm) yield break;   // Enter does what the screen has bound
        FirstControl(MoveDirection.Down)?.Select();
    }

    /// <summary>From this screen the arrows also lead to these controls, which belong to none.</summary>
    public void Reach(SceneObject? beside)
    {
        this.beside = beside;
        if (EventSystem.Current.KeyArea == Object) EventSystem.Current.BesideKeyArea = beside;
    }

    /// <summary>Gives the keys back to the screen below, which hears them from the next frame on.</summary>
    public void DeInit(bool selectPrevButton)
    {
        CallEnterCallback = false;
        if (origNavProfile is not null) navProfile = origNavProfile;
        ReleaseNavButtons();
        InputService.Instance?.DeInit(this, selectPrevButton);
    }

    /// <summary>Binds a key, instead of what it did before. The hint is the key of a text, or empty.</summary>
    public void AssignFunctions(KBKeyTypes type, Action function, string localizationKey)
    {
        callbacks[(int)type] = function;
        if (type == KBKeyTypes.OnEnterPressed) confirmed = Time.Frame;   // the press that has bound it
        if (hints.Exists(hint => hint.keyType == type)) return;
        hints.Add(new(type, localizationKey));
        HintVersion++;
    }

    public void RemoveFunction(KBKeyTypes type)
    {
        callbacks[(int)type] = null;
        if (hints.RemoveAll(hint => hint.keyType == type) > 0) HintVersion++;
    }

    // ---- From the input service ----

    internal void RegisterListeners(bool selectPrevButton)
    {
        hearsSince = Time.Frame;
        (EventSystem.Current.KeyArea, EventSystem.Current.BesideKeyArea) = (Object, beside);
        // A player with the mouse has no use for a selection, and where Space reads on, it would be in the way.
        if (selectPrevButton && !ReadsOn && InputService.Instance is { Device: not DeviceInUse.Pointer } && prevButton.Live() is { } button)
            EventSystem.Current.Select(button);
        InputService.Instance!.KeyPressed.Add(Hear);   // it is the caller
    }

    internal void UnregisterListeners()
    {
        if (Selected is { } selected && Has(selected)) currentButton = selected;
        if (currentButton.Live() is { } current) prevButton = current;
        InputService.Instance!.KeyPressed.Remove(Hear);   // it is the caller
    }

    void Hear(KBKeyTypes type)
    {
        if (hearsSince == Time.Frame || !Object.ActiveInHierarchy) return;   // what a press has opened does not read that press
        var callback = callbacks[(int)type];
        if (type is KBKeyTypes.OnEnterPressed or KBKeyTypes.OnSpacePressed)
        {
            if (confirmed == Time.Frame || EventSystem.Current.HasSubmitted && !CallEnterCallback) return;
            if (callback is not null) confirmed = Time.Frame;
        }
        if (type == KBKeyTypes.OnEnterPressed && callback is not null && !EventSystem.Current.HasSubmitted)
            SoundService.Instance?.PlaySFX(InputService.buttonClick, playConcurrently: false);
        callback?.Invoke();
        if (InputService.Instance?.activeManager != this) return;   // the callback has closed this screen
        if (DirectionOf(type) is { } direction) Begin(direction, callback is not null);
        else if (type == KBKeyTypes.OnEnterPressed && !TakesConfirm) Begin(null, false);
    }

    static MoveDirection? DirectionOf(KBKeyTypes type) => type switch
    {
        KBKeyTypes.OnUpArrowKeyPressed => MoveDirection.Up,
        KBKeyTypes.OnDownArrowKeyPressed => MoveDirection.Down,
        KBKeyTypes.OnLeftArrowKeyPressed => MoveDirection.Left,
        KBKeyTypes.OnRightArrowKeyPressed => MoveDirection.Right,
        _ => null,
    };

    /// <summary>
    /// With nothing selected yet an arrow begins: beside the button used last, or where the profile says. An Enter that has nothing to
    /// click begins at that button itself, or is the answer to a question.
    /// </summary>
    void Begin(MoveDirection? way, bool isBound)
    {
        if (CircleMaskHandler.Instance is { Mask: true } mask)
        {
            mask.TakeKeys();
            return;
        }
        if (Selected is { } selected && Has(selected)) return;   // the toolkit moves on from there
        var direction = way ?? MoveDirection.Down;
        var last = NavigatableButton.UsableControl(currentButton);
        var first = Usable(way is null ? last : last?.FindNeighbour(direction))
            ?? (isBound ? Profiled(direction) : FirstControl(direction));
        if (way is null && answersEnter && first is not null && first == FirstControl(direction)) EventSystem.Send(first.Object, UiEventType.Submit);
        else first?.Select();
    }

    Selectable? FirstControl(MoveDirection direction) => Profiled(direction) ?? (navButtons.Count == 0 && findsControls ? Find(direction) : null);

    Selectable? Profiled(MoveDirection direction) => Usable(navProfile?[direction]) ?? Usable(backupNavProfile?[direction]);

    Selectable? Find(MoveDirection direction)
    {
        return Among(Object) ?? Among(beside.Live());   // nothing may be left to use but what lies beside

        Selectable? Among(SceneObject? part)
        {
            var controls = part?.GetAllInChildren<Selectable>().FindAll(control => control.IsInteractable && control.navigation != NavigationMode.None) ?? [];
            if (controls.Exists(control => !control.isAside)) controls.RemoveAll(control => control.isAside);
            return direction is MoveDirection.Up or MoveDirection.Left ? controls.LastOrDefault() : controls.FirstOrDefault();
        }
    }

    bool Has(SceneObject control) => navButtons.Exists(button => button.buttonObj == control) || control.IsBelow(Object) || beside.Live() is { } also && control.IsBelow(also);

    static Selectable? Usable(Selectable? control) => control.Live() is { IsInteractable: true } usable ? usable : null;
}
