namespace Fallowmere.Shell;

/// <summary>
/// Lies on each control, by its template or put there by the <see cref="InputManager"/> that lists it: gives a listed one its
/// neighbours, tells the manager what was used last, lets the pointer take over from the keys, and sounds.
/// </summary>
public sealed class SelectionHandler : Component, ISelect, IDeselect, ISubmit, IPointerEnter, IPointerExit, IPointerClick
{
    [NotAuthored] public NavigatableButton? naviButton;

    /// <summary>Clicks sound.</summary>
    public bool playSound = true;

    internal bool isAdded;
    Selectable? buttonComp;
    NavigationMode ownMode;

    /// <summary>By keys or gamepad.</summary>
    public bool isSelected { get; private set; }

    /// <summary>The pointer is over it.</summary>
    public bool isHighlighted { get; private set; }

    /// <summary>Whether a hidden one, too, was usable until just now: a button that closes its window still sounds.</summary>
    bool IsUsable => (buttonComp ??= Get<Selectable>()) is { IsSwitchedOn: true } && Object.GetInParents<CanvasGroup>() is null or { IsInteractable: true };

    internal void Init(NavigatableButton btn)
    {
        naviButton = btn;
        buttonComp = Get<Selectable>();
        if (buttonComp is null) return;
        // A control without any way of its own finds its neighbours by its place.
        if (!btn.IsTrap || buttonComp.navigation == NavigationMode.Explicit)
        {
            buttonComp.up = GetNavFromSortedList(btn.objSelectUp, MoveDirection.Up);
            buttonComp.down = GetNavFromSortedList(btn.objSelectDown, MoveDirection.Down);
            buttonComp.left = GetNavFromSortedList(btn.objSelectLeft, MoveDirection.Left);
            buttonComp.right = GetNavFromSortedList(btn.objSelectRight, MoveDirection.Right);
            buttonComp.navigation = NavigationMode.Explicit;
        }
        ownMode = buttonComp.navigation;
    }

    /// <summary>An automatic one that cannot be used is replaced by the next of the list in that direction.</summary>
    Selectable? GetNavFromSortedList(AutoSelectable slot, MoveDirection direction)
    {
        if (!slot.isAuto || slot.obj.Live() is { IsInteractable: true }) return slot.obj;
        float own = Place(Object, direction), nearest = float.MaxValue;
        Selectable? found = null;
        foreach (var other in naviButton?.inpManager?.navButtons ?? [])
        {
            if (other.IsTrap || other.Usable is not { } control) continue;
            float place = Place(control.Object, direction);
            if (place > own && place < nearest) (found, nearest) = (control, place);
        }
        return found;
    }

    static float Place(SceneObject at, MoveDirection direction) => direction switch
    {
        MoveDirection.Up => at.Position.Y,
        MoveDirection.Down => -at.Position.Y,
        MoveDirection.Left => -at.Position.X,
        _ => at.Position.X,
    };

    /// <summary>Null brings back the mode that it had.</summary>
    internal void ChangeNavMode(NavigationMode? mode)
    {
        if (buttonComp.Live() is { } control) control.navigation = mode ?? ownMode;
    }

    /// <summary>The manager no longer lists this control.</summary>
    internal void Release()
    {
        ChangeNavMode(null);
        naviButton = null;
        if (isAdded) Remove();
    }

    protected override void OnDeactivated() => isSelected = isHighlighted = false;

    // ---- Events ----

    public void OnSelect(UiEvent? data)
    {
        if (!IsUsable) return;
        isSelected = true;
        if (data is not { IsPointer: true }) isHighlighted = false;
        else if (isHighlighted) return;
        BecomeCurrent();
    }

    public void OnDeselect(UiEvent? data) => isSelected = isHighlighted = false;

    public void OnPointerEnter(UiEvent? data)
    {
        if (!IsUsable) return;
        isHighlighted = !isSelected;
        if (!EventSystem.Current.IsTyping) EventSystem.Current.Select(null);   // the pointer takes over from the keys
        BecomeCurrent();
    }

    public void OnPointerExit(UiEvent? data) => isHighlighted = false;

    string HoverSound => naviButton?.hoverSound is { Length: > 0 } own ? own : Get<CustomButtonSoundScript>()?.Hover ?? InputService.buttonHover;
    string ClickSound => naviButton?.clickSound is { Length: > 0 } own ? own : Get<CustomButtonSoundScript>()?.Click ?? InputService.buttonClick;

    InputManager? Manager => naviButton?.inpManager ?? Object.GetInParents<InputManager>();

    void BecomeCurrent()
    {
        if (Manager is { } manager && manager.currentButton != Object)
            (manager.prevButton, manager.currentButton) = (manager.currentButton, Object);
        SoundService.Instance?.PlaySFX(HoverSound);
    }

    public void OnSubmit(UiEvent? data)
    {
        if (!IsUsable) return;
        if (Manager is { } manager) manager.prevButton = Object;
        Clicked(keepsSelection: InputService.Instance?.activeManager is not { ReadsOn: true });
    }

    public void OnPointerClick(UiEvent? data)
    {
        if (data is null or { Button: PointerButton.Left } && IsUsable) Clicked(keepsSelection: false);
    }

    /// <summary>The control runs its own listeners; here is only what comes with it.</summary>
    void Clicked(bool keepsSelection)
    {
        if (playSound) SoundService.Instance?.PlaySFX(ClickSound, ClickSound != InputService.buttonExit);
        if (keepsSelection || EventSystem.Current.Selected != Object) return;   // a list is gone through by many Enters
        EventSystem.Current.Select(null);
        isSelected = isHighlighted = false;
    }
}
