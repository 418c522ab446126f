using System.Numerics;

namespace Fallowmere.Runtime;

/// <summary>
/// Shows a part of its content through a viewport. Wheel, drag, scroll bars and code move it; the viewport carries the
/// <see cref="Mask"/>. The content starts at the upper left corner and grows away from it.
/// </summary>
[NeedsRect]
public sealed class ScrollView : Component, IDragBegin, IDrag, IDragEnd, IScroll, ILayoutFollower
{
    const float Friction = 9;   // a throw loses its speed by this rate a second
    const float Rest = 2;       // units a second that nobody sees

    /// <summary>What moves: a child of the viewport.</summary>
    public SceneObject? content;

    /// <summary>What it is seen through; by default the object above the content.</summary>
    public SceneObject? viewport;
    public bool horizontal, vertical = true;
    public Slider? horizontalBar, verticalBar;

    /// <summary>Content goes on for a while after a drag.</summary>
    public bool inertia = true;

    /// <summary>Units a step of the wheel.</summary>
    public float wheelStep = 120;

    /// <summary>Raised with the new positions once a frame in which the content has moved.</summary>
    public GameEvent<Vector2> Moved = new();

    Vector2 velocity, shownOffset;
    bool isDragged;

    /// <summary>From 0 at the left to 1 at the right end.</summary>
    public float HorizontalPosition
    {
        get => Overflow.X <= 0 ? 0 : Offset.X / Overflow.X;
        set => Jump(Offset with { X = value * Overflow.X });
    }

    /// <summary>From 1 at the top to 0 at the bottom.</summary>
    public float VerticalPosition
    {
        get => Overflow.Y <= 0 ? 1 : 1 - Offset.Y / Overflow.Y;
        set => Jump(Offset with { Y = (1 - value) * Overflow.Y });
    }

    /// <summary>How far the content has moved to the left and up, in units.</summary>
    public Vector2 Offset
    {
        get
        {
            if (content.Live()?.Rect is not { } sheet || Window is not { } window) return Vector2.Zero;
            var place = content!.LocalPosition;   // live, see above
            return new Vector2(window.Min.X - place.X - sheet.Min.X, place.Y + sheet.Max.Y - window.Max.Y);
        }
        set
        {
            if (content.Live()?.Rect is null) return;
            var step = Vector2.Clamp(value, Vector2.Zero, Overflow) - Offset;
            if (step.LengthSquared() > 1e-6f) content!.LocalPosition += new Vector2(horizontal ? -step.X : 0, vertical ? step.Y : 0);
        }
    }

    /// <summary>How much longer the content is than the viewport.</summary>
    public Vector2 Overflow =>
        content.Live()?.Rect is { } sheet && Window is { } window ? Vector2.Max(Vector2.Zero, sheet.Size - window.Size) : Vector2.Zero;

    Rect? Window => (viewport.Live() ?? content.Live()?.Parent)?.Rect;

    /// <summary>Moves no farther than needed for all of the object to be seen.</summary>
    public void Show(SceneObject target, float margin = 0)
    {
        if (Window is not { } window || target.Rect is not { } rect) return;
        GameLoop.Current.Layout.Rebuild(target);
        var low = window.Owner.ToLocal(target.ToWorld(rect.Min)) - new Vector2(margin);
        var high = window.Owner.ToLocal(target.ToWorld(rect.Max)) + new Vector2(margin);
        float right = MathF.Max(0, high.X - window.Max.X), left = MathF.Max(0, window.Min.X - low.X);
        float up = MathF.Max(0, high.Y - window.Max.Y), down = MathF.Max(0, window.Min.Y - low.Y);
        Jump(Offset + new Vector2(left > 0 ? -left : right, up > 0 ? -up : down));
    }

    public void OnDragBegin(UiEvent? data)
    {
        isDragged = data?.Button == PointerButton.Left;
        if (isDragged) velocity = Vector2.Zero;
    }

    public void OnDrag(UiEvent? data)
    {
        if (!isDragged || data is null || Window is not { } window) return;
        var step = window.Owner.ToLocal(data.World) - window.Owner.ToLocal(data.World - data.WorldDelta);
        step = new Vector2(-step.X, step.Y);
        Offset += step;
        if (Time.RealDelta > 0) velocity = Vector2.Lerp(velocity, step / Time.RealDelta, .5f);
    }

    public void OnDragEnd(UiEvent? data)
    {
        isDragged = false;
        if (!inertia) velocity = Vector2.Zero;
    }

    public void OnScroll(UiEvent? data)
    {
        if (data is null) return;
        float way = -data.Wheel * wheelStep * Friction;   // ends after exactly this many steps
        velocity += vertical ? new Vector2(0, way) : new Vector2(way, 0);
    }

    protected internal override void OnActivated()
    {
        if (content.Live()?.Rect is { } sheet)
        {
            // Else a growing content would grow to both sides.
            if (vertical) Hang(sheet, Axis.Vertical, 1);
            if (horizontal) Hang(sheet, Axis.Horizontal, 0);
        }
        velocity = Vector2.Zero;
        isDragged = false;
        horizontalBar.Live()?.Changed.Add(FromHorizontalBar);
        if (verticalBar.Live() is { } bar)
        {
            bar.toward = MoveDirection.Up;
            bar.Changed.Add(FromVerticalBar);
        }
        GameLoop.Current.Layout.Follow(this);
    }

    protected internal override void OnDeactivated()
    {
        horizontalBar?.Changed.Remove(FromHorizontalBar);
        verticalBar?.Changed.Remove(FromVerticalBar);
        GameLoop.Current.Layout.Unfollow(this);
    }

    protected internal override void Tick()
    {
        if (isDragged)
        {
            velocity *= MathF.Exp(-Friction * Time.RealDelta);   // held still before it is let go, it stays
            return;
        }
        if (velocity == Vector2.Zero) return;
        float kept = MathF.Exp(-Friction * Time.RealDelta);
        var before = Offset;
        Offset += velocity * ((1 - kept) / Friction);
        velocity *= kept;
        if (Offset == before || velocity.Length() < Rest) velocity = Vector2.Zero;
    }

    void ILayoutFollower.AfterLayout()
    {
        Offset = Offset;   // back into the bounds, which may have changed
        var (offset, overflow) = (Offset, Overflow);
        ShowBar(horizontalBar, horizontal, overflow.X, Window?.Size.X ?? 0, HorizontalPosition);
        ShowBar(verticalBar, vertical, overflow.Y, Window?.Size.Y ?? 0, VerticalPosition);
        if (Vector2.DistanceSquared(offset, shownOffset) < 1e-6f) return;
        shownOffset = offset;
        Moved.Invoke(new Vector2(HorizontalPosition, VerticalPosition));
    }

    static void ShowBar(Slider? bar, bool isUsed, float overflow, float window, float position)
    {
        if (bar.Live() is null) return;
        bar!.Object.SetActive(isUsed && overflow > .5f);   // live, see above
        bar.HandleShare = MathF.Max(.08f, window / MathF.Max(1, window + overflow));   // never too small to take
        bar.SetSilently(position);
    }

    void FromHorizontalBar(float value) => HorizontalPosition = value;
    void FromVerticalBar(float value) => VerticalPosition = value;

    void Jump(Vector2 offset)
    {
        velocity = Vector2.Zero;
        Offset = offset;
    }

    static void Hang(Rect sheet, Axis axis, float edge)
    {
        float length = sheet.Size.Along(axis);
        sheet.Pivot = sheet.Pivot.With(axis, edge);
        sheet.AnchorMin = sheet.AnchorMin.With(axis, edge);
        sheet.AnchorMax = sheet.AnchorMax.With(axis, edge);
        sheet.SizeDelta = sheet.SizeDelta.With(axis, length);
        sheet.Position = sheet.Position.With(axis, 0);
    }
}
