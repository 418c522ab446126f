namespace Fallowmere.Runtime;

/// <summary>Puts its children in order, first child first. Hidden, destroyed and ignored ones take no room.</summary>
public abstract class LayoutGroup : LayoutController, IMeasured
{
    readonly List<Rect> items = [];
    readonly Extent[] measured = new Extent[2];
    readonly int[] measuredPass = new int[2];
    Padding padding;
    Alignment alignment;

    [Authored] public Padding Padding { get => padding; set => Set(ref padding, value); }

    /// <summary>Of all children together, where they do not fill the group.</summary>
    [Authored] public Alignment Alignment { get => alignment; set => Set(ref alignment, value); }

    /// <summary>Once a pass and axis; groups within groups would ask again and again.</summary>
    public Extent Measure(Axis axis)
    {
        int pass = GameLoop.Current.Layout.Pass;
        if (pass == 0 || measuredPass[(int)axis] != pass)
        {
            measuredPass[(int)axis] = pass;
            measured[(int)axis] = MeasureItems(Gather(), axis);
        }
        return measured[(int)axis];
    }

    /// <summary>Gives its children their length along this axis, not only their place.</summary>
    internal abstract bool Sets(Axis axis);

    internal sealed override void Arrange(Axis axis) => ArrangeItems(Gather(), axis);

    private protected abstract Extent MeasureItems(List<Rect> items, Axis axis);
    private protected abstract void ArrangeItems(List<Rect> items, Axis axis);

    /// <summary>Puts a child at a distance from this group's left or upper edge.</summary>
    private protected void Place(Rect child, Axis axis, float start, float length)
    {
        float pivot = child.Pivot.Along(axis);
        float offset = axis == Axis.Horizontal ? start + length * pivot : -start - length * (1 - pivot);
        child.AnchorMin = child.AnchorMin.With(axis, axis == Axis.Horizontal ? 0 : 1);
        child.AnchorMax = child.AnchorMax.With(axis, axis == Axis.Horizontal ? 0 : 1);
        child.SizeDelta = child.SizeDelta.With(axis, length);
        child.Position = child.Position.With(axis, offset);
    }

    private protected float Inner(Axis axis) => Rect.Size.Along(axis) - padding.Sum(axis);

    List<Rect> Gather()
    {
        items.Clear();
        foreach (var child in Object.children)
            if (child is { ActiveSelf: true, IsDestroyed: false, Rect: { } rect }
                && !(child.layoutControllers > 0 && child.Get<LayoutElement>() is { IgnoreLayout: true, Enabled: true }))
                items.Add(rect);
        return items;
    }
}
