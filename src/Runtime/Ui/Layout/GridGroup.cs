/*
 * Lays out children in a grid of equal cells. Shape turns the number of children into columns and
 * rows, and both measuring and arranging start from it, so they agree on the grid. Each runs for
 * one axis at a time, widths first, so a free grid that fills rows can count its rows from the
 * settled width.
 */
using System.Numerics;

namespace Fallowmere.Runtime;

public enum GridConstraint { Free, Columns, Rows }

/// <summary>Children in cells of one size, row by row or column by column.</summary>
public sealed class GridGroup : LayoutGroup
{
    Vector2 cellSize = new(100), spacing;
    GridConstraint constraint;
    int constraintCount = 2;
    Axis line;

    [Authored] public Vector2 CellSize { get => cellSize; set => Set(ref cellSize, value); }
    [Authored] public Vector2 Spacing { get => spacing; set => Set(ref spacing, value); }
    [Authored] public GridConstraint Constraint { get => constraint; set => Set(ref constraint, value); }

    /// <summary>How many columns or rows; without a constraint, as many as fit.</summary>
    [Authored] public int ConstraintCount { get => constraintCount; set => Set(ref constraintCount, Math.Max(1, value)); }

    /// <summary>Along which axis the cells fill up first.</summary>
    [Authored] public Axis Line { get => line; set => Set(ref line, value); }

    /// <summary>
    /// Cells fix both lengths, so a child's own fitter is passed over.
    /// </summary>
    internal override bool Sets(Axis axis) => true;

    private protected override Extent MeasureItems(List<Rect> items, Axis axis)
    {
        float Length(int cells) => Padding.Sum(axis) + Span(cells, axis);
        var (columns, rows) = Shape(items.Count);
        int count = axis == Axis.Horizontal ? columns : rows;
        // A free width is still open: at least one column, at best the rounded-up root, so 10
        // children ask for 4 columns.
        if (constraint != GridConstraint.Free || axis == Axis.Vertical) return new Extent(Length(count), Length(count));
        return new Extent(Length(Math.Min(1, items.Count)), Length((int)MathF.Ceiling(MathF.Sqrt(items.Count))));   // about a square
    }

    private protected override void ArrangeItems(List<Rect> items, Axis axis)
    {
        var (columns, rows) = Shape(items.Count);
        int perLine = line == Axis.Horizontal ? columns : rows;
        // The room left over is shared out by the alignment: 500 inside less a span of 430 leaves
        // 70, and a share of one half starts 35 in.
        float start = Padding.Start(axis) + (Inner(axis) - Span(axis == Axis.Horizontal ? columns : rows, axis)) * Alignment.Share(axis);
        float cell = cellSize.Along(axis), step = cell + spacing.Along(axis);
        // With 3 per line, child 4 gets 1 along the line and 1 across: second place, second line.
        for (int i = 0; i < items.Count; i++) Place(items[i], axis, start + step * (axis == line ? i % perLine : i / perLine), cell);
    }

    /// <summary>
    /// Gaps lie only between cells: 3 of 100 with spacing 10 make 320. Zero cells must not count a
    /// gap of -1.
    /// </summary>
    float Span(int cells, Axis axis) => cells == 0 ? 0 : cells * cellSize.Along(axis) + (cells - 1) * spacing.Along(axis);

    (int Columns, int Rows) Shape(int count)
    {
        if (count == 0) return (0, 0);
        // Rounds up, so 7 children in lines of 3 need 3 lines.
        int Others(int known) => (count + known - 1) / known;
        if (constraint == GridConstraint.Columns) return Filled(constraintCount, Others(constraintCount));
        if (constraint == GridConstraint.Rows) return Filled(Others(constraintCount), constraintCount);
        // One spacing is added because the last cell has none after it: (320 + 10) / 110 gives 3.
        // The small extra absorbs rounding, and one cell is the least, however narrow the group.
        int fitting = Math.Max(1, (int)((Inner(line) + spacing.Along(line) + .001f) / (cellSize.Along(line) + spacing.Along(line))));
        // Filled cuts a line to the children there are, so 2 where 5 would fit are aligned as 2.
        return line == Axis.Horizontal ? Filled(fitting, Others(fitting)) : Filled(Others(fitting), fitting);

        (int, int) Filled(int columns, int rows) => line == Axis.Horizontal ? (Math.Min(columns, count), rows) : (columns, Math.Min(rows, count));
    }
}
