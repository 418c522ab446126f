namespace Fallowmere.Runtime;

/// <summary>On or off; in a group at most one is on.</summary>
public class Toggle : Selectable, IPointerClick, ISubmit
{
    /// <summary>Visible while it is on.</summary>
    public Graphic? mark;
    public ToggleGroup? group;

    /// <summary>Read anew at every change, so it can be swapped out.</summary>
    public GameEvent<bool> Changed = new();

    bool isOn;

    [Authored]
    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value) return;
            if (!isCreated)   // as written in a file
            {
                isOn = value;
                return;
            }
            if (!value && group.Live() is { allowAllOff: false, IsActive: true } strict && strict.IsLast(this)) return;
            Show(value);
            if (value) group.Live()?.TurnOthersOff(this, silently: false);
            Changed.Invoke(value);
        }
    }

    /// <summary>Without a word to the listeners.</summary>
    public void SetSilently(bool on)
    {
        Show(on);
        if (on) group.Live()?.TurnOthersOff(this, silently: true);
    }

    public virtual void OnPointerClick(UiEvent? data)
    {
        if (data is null || data.Button == PointerButton.Left) Switch();
    }

    public virtual void OnSubmit(UiEvent? data) => Switch();

    protected internal override void OnActivated()
    {
        base.OnActivated();
        group.Live()?.toggles.Add(this);
        Show(isOn);
    }

    protected internal override void OnDeactivated()
    {
        group?.toggles.Remove(this);
        base.OnDeactivated();
    }

    void Show(bool on)
    {
        isOn = on;
        if (mark.Live() is { } graphic) graphic.Enabled = on;
    }

    void Switch()
    {
        if (IsInteractable) Use(() => IsOn = !isOn);
    }
}

/// <summary>Sees to it that of its toggles only one is on. The old one's "off" comes before the new one's "on".</summary>
public sealed class ToggleGroup : Component
{
    /// <summary>A press on the one that is on switches it off.</summary>
    public bool allowAllOff;

    internal readonly List<Toggle> toggles = [];

    internal bool IsLast(Toggle toggle) => !toggles.Exists(other => other != toggle && other.IsOn);

    internal void TurnOthersOff(Toggle toggle, bool silently)
    {
        foreach (var other in toggles.ToArray())
        {
            if (other == toggle || !other.IsOn) continue;
            if (silently) other.SetSilently(false);
            else other.IsOn = false;
        }
    }
}
