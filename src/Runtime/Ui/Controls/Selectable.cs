using System.Numerics;

namespace Fallowmere.Runtime;

public enum NavigationMode { None, Horizontal, Vertical, Automatic, Explicit }

public enum ControlState { Normal, Highlighted, Pressed, Selected, Disabled }

/// <summary>What a control shows instead of its normal sprite; none keeps that.</summary>
public readonly record struct SpriteStates(Sprite? Highlighted = null, Sprite? Pressed = null, Sprite? Selected = null, Sprite? Disabled = null);

/// <summary>
/// Anything that can be used: it shows its state on its target graphic by sprites, tints or both, and knows its neighbours.
/// </summary>
[NeedsRect]
public class Selectable : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, ISelect, IDeselect, IMove
{
    public bool interactable = true;

    /// <summary>Keys reach it, but begin at another one.</summary>
    public bool isAside;

    /// <summary>What shows the state; by default the first graphic of the object itself.</summary>
    public Graphic? targetGraphic;

    public Sprite? highlightedSprite, pressedSprite, selectedSprite, disabledSprite;
    public Color normalColor = Color.White, highlightedColor = Color.White, pressedColor = Color.White, selectedColor = Color.White, disabledColor = Color.White;

    /// <summary>Seconds from one tint to the next.</summary>
    public float fadeSeconds = .1f;

    public NavigationMode navigation = NavigationMode.Automatic;

    /// <summary>The neighbours of explicit navigation.</summary>
    public Selectable? up, down, left, right;

    bool isPointerOver, isPointerDown;
    List<ControlOverride> overrides = [];

    public SpriteStates SpriteStates
    {
        get => new(highlightedSprite, pressedSprite, selectedSprite, disabledSprite);
        set => (highlightedSprite, pressedSprite, selectedSprite, disabledSprite) = value;
    }

    /// <summary>Switched on, by itself or by whoever has taken it over.</summary>
    public bool IsSwitchedOn => overrides.FindLast(static layer => layer.Interactable is not null)?.Interactable ?? interactable;

    /// <summary>Can be used now: also all groups above allow it.</summary>
    public bool IsInteractable => IsSwitchedOn && IsActive && (Object.GetInParents<CanvasGroup>()?.IsInteractable ?? true);

    public ControlState State =>
        !IsInteractable ? ControlState.Disabled
        : isPointerDown && isPointerOver ? ControlState.Pressed
        : EventSystem.Current.Selected == Object ? ControlState.Selected
        : isPointerOver ? ControlState.Highlighted
        : ControlState.Normal;

    public void Select() => EventSystem.Current.Select(Object);

    public void Override(ControlOverride layer) => overrides = [.. overrides.Where(other => other.Owner != layer.Owner), layer];

    /// <summary>Harmless for who has not taken it over.</summary>
    public void Release(object owner) => overrides = [.. overrides.Where(layer => layer.Owner != owner)];

    /// <summary>Does what a click does now.</summary>
    private protected void Use(Action own)
    {
        var layers = overrides;
        (layers.FindLast(static layer => layer.Click is not null)?.Click ?? own)();
        foreach (var layer in layers) layer.Then?.Invoke();
    }

    /// <summary>Where a move in this direction leads, or null.</summary>
    public Selectable? FindNeighbour(MoveDirection direction)
    {
        bool isSideways = direction is MoveDirection.Left or MoveDirection.Right;
        return navigation switch
        {
            NavigationMode.Explicit => Explicit(direction).Live(),
            NavigationMode.Automatic => Nearest(direction),
            NavigationMode.Horizontal when isSideways => Nearest(direction),
            NavigationMode.Vertical when !isSideways => Nearest(direction),
            _ => null,
        };
    }

    public virtual void OnPointerEnter(UiEvent? data) => isPointerOver = true;
    public virtual void OnPointerExit(UiEvent? data) => isPointerOver = false;

    public virtual void OnPointerDown(UiEvent? data)
    {
        if (data is not null && data.Button != PointerButton.Left) return;
        isPointerDown = true;
        if (IsInteractable && navigation != NavigationMode.None) EventSystem.Current.Select(Object, data);
    }

    public virtual void OnPointerUp(UiEvent? data) => isPointerDown = false;
    public virtual void OnSelect(UiEvent? data) { }   // the state looks at the event system; taking the event makes it selectable
    public virtual void OnDeselect(UiEvent? data) { }

    public virtual void OnMove(UiEvent? data)
    {
        if (data is null || FindNeighbour(data.Direction) is not { IsInteractable: true } neighbour) return;
        EventSystem.Current.Select(neighbour.Object, data);
        neighbour.Object.Parent?.GetInParents<ScrollView>()?.Show(neighbour.Object);
    }

    protected internal override void OnActivated()
    {
        EventSystem.Current.Selectables.Add(this);
        targetGraphic ??= Get<Graphic>();
        ShowState(fadeSeconds);   // no fade into the first picture
    }

    protected internal override void OnDeactivated()
    {
        EventSystem.Current.Selectables.Remove(this);
        isPointerOver = isPointerDown = false;
        ShowState(fadeSeconds);
    }

    protected internal override void Animate() => ShowState(Time.RealDelta);

    void ShowState(float seconds)
    {
        if (targetGraphic.Live() is not { } graphic) return;
        var (sprite, color) = State switch
        {
            ControlState.Highlighted => (highlightedSprite, highlightedColor),
            ControlState.Pressed => (pressedSprite, pressedColor),
            ControlState.Selected => (selectedSprite, selectedColor),
            ControlState.Disabled => (disabledSprite, disabledColor),
            _ => (null, normalColor),
        };
        if (graphic is Image image) image.StateSprite = sprite;
        if (graphic.StateColor != color) graphic.StateColor = Approach(graphic.StateColor, color, fadeSeconds <= 0 ? 1 : seconds / fadeSeconds);
    }

    static Color Approach(Color from, Color to, float step)
    {
        static float Part(float a, float b, float step) => a + Math.Clamp(b - a, -step, step);
        return step >= 1 ? to : new Color(Part(from.R, to.R, step), Part(from.G, to.G, step), Part(from.B, to.B, step), Part(from.A, to.A, step));
    }

    Selectable? Explicit(MoveDirection direction) =>
        direction switch { MoveDirection.Up => up, MoveDirection.Down => down, MoveDirection.Left => left, _ => right };

    /// <summary>The nearest usable control in a direction; what lies beside the way counts as farther.</summary>
    Selectable? Nearest(MoveDirection direction)
    {
        Vector2 way = direction switch { MoveDirection.Up => Vector2.UnitY, MoveDirection.Down => -Vector2.UnitY, MoveDirection.Left => -Vector2.UnitX, _ => Vector2.UnitX };
        Vector2 aside = new(way.Y, way.X), from = Center;
        Selectable? best = null;
        float least = float.MaxValue;
        var events = EventSystem.Current;
        bool isSideways = way.Y == 0;
        foreach (var other in events.Selectables)
        {
            if (other == this || other.navigation == NavigationMode.None || !other.IsInteractable || !events.CanMove(Object, other.Object, isSideways)) continue;
            var distance = other.Center - from;
            float ahead = Vector2.Dot(distance, way), beside = MathF.Abs(Vector2.Dot(distance, aside));
            if (ahead <= .001f || beside > ahead * 4) continue;
            float cost = ahead + 2 * beside;
            if (cost >= least) continue;
            (best, least) = (other, cost);
        }
        return best;
    }

    Vector2 Center => Object.ToWorld((Object.Rect!.Min + Object.Rect.Max) / 2);   // has one by its attribute
}
