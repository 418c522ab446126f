/*
 * Measures and places children in a line; VerticalGroup and HorizontalGroup merely fix which axis
 * that is. MeasureItems adds lengths up along the line and takes the largest across it, then adds
 * the padding. ArrangeItems goes along or across by the axis it is given. Both ways ask
 * MeasureItem for a child's extent, so measuring and placing follow the same rules.
 */
namespace Fallowmere.Runtime;

/// <summary>
/// Children in one row or column. An axis that the group controls gets its lengths from it; on the other the children keep
/// their own size. Expanding hands out all the room that is left.
/// </summary>
public abstract class LineGroup(Axis line) : LayoutGroup
{
    float spacing;
    bool controlWidth, controlHeight, expandWidth, expandHeight, reverse;

    [Authored] public float Spacing { get => spacing; set => Set(ref spacing, value); }
    [Authored] public bool ControlWidth { get => controlWidth; set => Set(ref controlWidth, value); }
    [Authored] public bool ControlHeight { get => controlHeight; set => Set(ref controlHeight, value); }
    [Authored] public bool ExpandWidth { get => expandWidth; set => Set(ref expandWidth, value); }
    [Authored] public bool ExpandHeight { get => expandHeight; set => Set(ref expandHeight, value); }

    /// <summary>Last child first.</summary>
    [Authored] public bool Reverse { get => reverse; set => Set(ref reverse, value); }

    internal override bool Sets(Axis axis) => Controls(axis);

    bool Controls(Axis axis) => axis == Axis.Horizontal ? controlWidth : controlHeight;
    bool Expands(Axis axis) => axis == Axis.Horizontal ? expandWidth : expandHeight;

    /// <summary>
    /// A child on an axis that is not controlled gets the same smallest and preferred length, so it
    /// neither shrinks nor grows. Expanding then widens its cell, not the child. On a controlled
    /// axis expanding raises the flexible share to at least 1 and keeps a larger one.
    /// </summary>
    Extent MeasureItem(Rect item, Axis axis)
    {
        if (Controls(axis))
        {
            var extent = LayoutSystem.Measure(item.Owner, axis);
            return Expands(axis) ? extent with { Flexible = MathF.Max(extent.Flexible, 1) } : extent;
        }
        float own = LayoutSystem.OwnLength(item, axis);
        return new Extent(own, own, Expands(axis) ? 1 : 0);
    }

    private protected override Extent MeasureItems(List<Rect> items, Axis axis)
    {
        var total = new Extent(0, 0);
        foreach (var item in items)
        {
            var extent = MeasureItem(item, axis);
            // Lifted to the smallest length, so that the preferred total cannot fall below the
            // smallest one.
            float preferred = MathF.Max(extent.Min, extent.Preferred);
            total = axis != line
                ? Extent.Largest(total, extent with { Preferred = preferred })
                : new Extent(total.Min + extent.Min, total.Preferred + preferred, total.Flexible + extent.Flexible);
        }
        // Three children with a spacing of 10 add 20, for there is no gap after the last; across
        // the line spacing does not count.
        float extra = Padding.Sum(axis) + (axis == line && items.Count > 1 ? spacing * (items.Count - 1) : 0);
        return new Extent(total.Min + extra, total.Preferred + extra, total.Flexible);
    }

    private protected override void ArrangeItems(List<Rect> items, Axis axis)
    {
        if (axis == line) ArrangeAlong(items, axis);
        else ArrangeAcross(items, axis);
    }

    void ArrangeAcross(List<Rect> items, Axis axis)
    {
        float room = Inner(axis);
        foreach (var item in items)
        {
            var extent = MeasureItem(item, axis);
            // The upper bound is lifted to the smallest length, because Math.Clamp throws when its
            // bounds are crossed.
            float length = !Controls(axis) ? extent.Preferred
                : extent.Flexible > 0 ? MathF.Max(extent.Min, room)
                : Math.Clamp(room, extent.Min, MathF.Max(extent.Min, extent.Preferred));
            Place(item, axis, Padding.Start(axis) + (room - length) * Alignment.Share(axis), length);
        }
    }

    void ArrangeAlong(List<Rect> items, Axis axis)
    {
        var total = Measure(axis);
        float room = Rect.Size.Along(axis);
        // Between the smallest and the wished size all grow alike; what is left above goes by the flexible shares.
        float growth = total.Preferred > total.Min ? Math.Clamp((room - total.Min) / (total.Preferred - total.Min), 0, 1) : 1;
        float rest = MathF.Max(0, room - total.Preferred), share = total.Flexible > 0 ? rest / total.Flexible : 0;
        // With flexible shares the cells take up the rest, so the line begins at the padding.
        // Without them alignment shifts it whole: 300 of room and 200 preferred, centred, start 50
        // further in. With less room than the smallest total the shift is negative or zero.
        float at = Padding.Start(axis) + (total.Flexible > 0 ? 0 : (room - MathF.Max(total.Min, MathF.Min(room, total.Preferred))) * Alignment.Share(axis));
        for (int i = 0; i < items.Count; i++)
        {
            var item = items[reverse ? items.Count - 1 - i : i];
            var extent = MeasureItem(item, axis);
            // With 100 smallest, 200 preferred and a growth of .5 the cell is 150 long.
            float cell = extent.Min + (MathF.Max(extent.Min, extent.Preferred) - extent.Min) * growth + extent.Flexible * share;
            float length = Controls(axis) ? cell : extent.Preferred;
            Place(item, axis, at + (cell - length) * Alignment.Share(axis), length);
            at += cell + spacing;
        }
    }
}

public sealed class VerticalGroup() : LineGroup(Axis.Vertical);

public sealed class HorizontalGroup() : LineGroup(Axis.Horizontal);
