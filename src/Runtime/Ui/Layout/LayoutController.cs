namespace Fallowmere.Runtime;

/// <summary>A component that gives rectangles their size or place. Its fields may change at any time.</summary>
[NeedsRect]
public abstract class LayoutController : Component
{
    public Rect Rect => Object.Rect!;   // the attribute above sees to it

    /// <summary>Settles one axis of its own rectangle or of its children; all above is settled already.</summary>
    internal abstract void Arrange(Axis axis);

    protected internal override void OnActivated()
    {
        Object.layoutControllers++;
        GameLoop.Current.Layout.Mark(Object);
    }

    protected internal override void OnDeactivated()
    {
        GameLoop.Current.Layout.Mark(Object);
        Object.layoutControllers--;
    }

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (Object is not null) GameLoop.Current.Layout.Mark(Object);   // still null while a file is being read
    }
}

/// <summary>Says how large an object wants to be in the layout above it. Below 0 means: ask the content.</summary>
public sealed class LayoutElement : LayoutController
{
    bool ignoreLayout;
    float minWidth = -1, minHeight = -1, preferredWidth = -1, preferredHeight = -1, flexibleWidth = -1, flexibleHeight = -1;

    /// <summary>The layout above leaves this object where it is and keeps no room for it.</summary>
    [Authored] public bool IgnoreLayout { get => ignoreLayout; set => Set(ref ignoreLayout, value); }
    [Authored] public float MinWidth { get => minWidth; set => Set(ref minWidth, value); }
    [Authored] public float MinHeight { get => minHeight; set => Set(ref minHeight, value); }
    [Authored] public float PreferredWidth { get => preferredWidth; set => Set(ref preferredWidth, value); }
    [Authored] public float PreferredHeight { get => preferredHeight; set => Set(ref preferredHeight, value); }
    [Authored] public float FlexibleWidth { get => flexibleWidth; set => Set(ref flexibleWidth, value); }
    [Authored] public float FlexibleHeight { get => flexibleHeight; set => Set(ref flexibleHeight, value); }

    internal Extent Override(Extent content, Axis axis)
    {
        var (min, preferred, flexible) = axis == Axis.Horizontal
            ? (minWidth, preferredWidth, flexibleWidth)
            : (minHeight, preferredHeight, flexibleHeight);
        return new Extent(min < 0 ? content.Min : min, preferred < 0 ? content.Preferred : preferred, flexible < 0 ? content.Flexible : flexible);
    }

    internal override void Arrange(Axis axis) { }   // the group above asks
}

public enum Fit { Free, Min, Preferred }

/// <summary>Makes its own rectangle as large as the content wants.</summary>
public sealed class SizeFitter : LayoutController
{
    Fit horizontal, vertical;

    [Authored] public Fit Horizontal { get => horizontal; set => Set(ref horizontal, value); }
    [Authored] public Fit Vertical { get => vertical; set => Set(ref vertical, value); }

    internal override void Arrange(Axis axis)
    {
        if (Fitted(axis) is { } length) LayoutSystem.SetLength(Rect, axis, length);
    }

    /// <summary>The length that it will have, or null where it is free.</summary>
    internal float? Fitted(Axis axis) => (axis == Axis.Horizontal ? horizontal : vertical) switch
    {
        Fit.Min => LayoutSystem.Measure(Object, axis).Min,
        Fit.Preferred => LayoutSystem.Measure(Object, axis).Preferred,
        _ => null,
    };
}
