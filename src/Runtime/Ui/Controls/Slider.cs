using System.Numerics;

namespace Fallowmere.Runtime;

/// <summary>
/// A value between two bounds, moved by pointer and keys and shown by a fill, a handle or both. With a handle that covers a
/// share of the track it is a scroll bar.
/// </summary>
public class Slider : Selectable, IDrag
{
    const int KeySteps = 10;   // from end to end

    /// <summary>Where larger values lie.</summary>
    public MoveDirection toward = MoveDirection.Right;
    public bool wholeNumbers;

    /// <summary>Lies in the track and covers the part below the value; an image with a fill mode fills up instead.</summary>
    public SceneObject? fill;

    /// <summary>Lies in the track at the value.</summary>
    public SceneObject? handle;

    /// <summary>Read anew at every change, so it can be swapped out.</summary>
    public GameEvent<float> Changed = new();

    float min, max = 1, current, handleShare, grabbed;

    [Authored] public float Min { get => min; set => SetBound(ref min, value); }
    [Authored] public float Max { get => max; set => SetBound(ref max, value); }

    [Authored]
    public float Value
    {
        get => current;
        set
        {
            float before = current;
            SetSilently(value);
            if (isCreated && current != before) Changed.Invoke(current);
        }
    }

    /// <summary>The part of the track that the handle covers; 0 leaves it its own size.</summary>
    public float HandleShare
    {
        get => handleShare;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (handleShare == value) return;
            handleShare = value;
            ShowValue();
        }
    }

    /// <summary>The value from 0 to 1.</summary>
    public float Share
    {
        get => max == min ? 0 : (current - min) / (max - min);
        set => Value = min + (max - min) * value;
    }

    Axis Axis => toward is MoveDirection.Left or MoveDirection.Right ? Axis.Horizontal : Axis.Vertical;
    bool IsReversed => toward is MoveDirection.Left or MoveDirection.Down;
    Rect Track => (handle.Live() ?? fill.Live())?.Parent?.Rect ?? Object.Rect!;   // has one by the base's attribute

    public void SetSilently(float value)
    {
        if (isCreated) value = Math.Clamp(wholeNumbers ? MathF.Round(value) : value, min, MathF.Max(min, max));
        if (current == value) return;
        current = value;
        ShowValue();
    }

    public override void OnPointerDown(UiEvent? data)
    {
        base.OnPointerDown(data);
        if (data is not { Button: PointerButton.Left } || !IsInteractable) return;
        float distance = PlaceOnTrack(data.World) - HandleCenter;
        float reach = handle.Live()?.Rect is { } rect ? rect.Size.Along(Axis) / Track.Size.Along(Axis) / 2 : 0;
        grabbed = MathF.Abs(distance) <= reach ? distance : 0;   // a handle is held where it was taken
        if (grabbed == 0) MoveTo(data.World);
    }

    public void OnDrag(UiEvent? data)
    {
        if (data is { Button: PointerButton.Left } && IsInteractable) MoveTo(data.World);
    }

    /// <summary>Along the track a move changes the value, across it leads on.</summary>
    public override void OnMove(UiEvent? data)
    {
        if (data is null || data.Direction is MoveDirection.Left or MoveDirection.Right != (Axis == Axis.Horizontal))
        {
            base.OnMove(data);
            return;
        }
        float step = wholeNumbers ? MathF.Max(1, MathF.Round((max - min) / KeySteps)) : (max - min) / KeySteps;
        if (IsInteractable) Value += data.Direction == toward ? step : -step;
    }

    protected internal override void OnActivated()
    {
        base.OnActivated();
        SetSilently(current);   // a file may have written it before its bounds
        ShowValue();
    }

    /// <summary>Middle of the handle in shares of the track, from the left or bottom.</summary>
    float HandleCenter => (IsReversed ? 1 - Share : Share) * (1 - handleShare) + handleShare / 2;

    float PlaceOnTrack(Vector2 world)
    {
        var track = Track;
        return (track.Owner.ToLocal(world) - track.Min).Along(Axis) / MathF.Max(1, track.Size.Along(Axis));
    }

    void MoveTo(Vector2 world)
    {
        if (handleShare >= 1) return;
        float share = (PlaceOnTrack(world) - grabbed - handleShare / 2) / (1 - handleShare);
        Share = IsReversed ? 1 - share : share;
    }

    void SetBound(ref float bound, float value)
    {
        if (bound == value) return;
        bound = value;
        if (!isCreated) return;
        Value = current;
        ShowValue();
    }

    void ShowValue()
    {
        if (!isCreated) return;
        float share = Share;
        if (handle.Live()?.Rect is { } grip)
        {
            Span(grip, HandleCenter - handleShare / 2, HandleCenter + handleShare / 2);
            if (handleShare > 0) grip.SizeDelta = grip.SizeDelta.With(Axis, 0);
        }
        if (fill.Live() is not { Rect: { } bar } filled) return;
        if (filled.Get<Image>() is { Fill: not ImageFill.Whole } image) image.FillAmount = share;
        else Span(bar, IsReversed ? 1 - share : 0, IsReversed ? 1 : share);
    }

    void Span(Rect rect, float from, float to)
    {
        rect.AnchorMin = rect.AnchorMin.With(Axis, from);
        rect.AnchorMax = rect.AnchorMax.With(Axis, to);
        rect.Position = rect.Position.With(Axis, 0);
    }
}
