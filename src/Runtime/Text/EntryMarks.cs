using System.Numerics;

namespace Fallowmere.Runtime;

/// <summary>What a text entry shows in its label beside the letters. Places count characters of the label's text.</summary>
sealed record EntryMarks
{
    public int Caret { get; init; }
    public bool ShowsCaret { get; init; }
    public Color CaretColor { get; init; }

    public int SelectionStart { get; init; }
    public int SelectionEnd { get; init; }
    public Color SelectionColor { get; init; }

    /// <summary>Unfinished text of an input method.</summary>
    public int UnderlineStart { get; init; }
    public int UnderlineEnd { get; init; }
}

/// <summary>The part of a label that a text entry uses: it keeps the caret in sight and finds letters by their place.</summary>
public sealed partial class Label
{
    const float CaretWidth = 2;

    EntryMarks? marks;
    Vector2 scroll;   // in units, to the right and down

    internal EntryMarks? Marks
    {
        get => marks;
        set
        {
            if (marks == value) return;
            marks = value;
            Changed();
        }
    }

    /// <summary>Upper left corner of the text in the drawing space, before scrolling.</summary>
    (float Left, float Top, float Width) Frame()
    {
        var box = Box;
        float height = layout.Size.Y * fittedSize, width = box.Width;
        if (marks is not null)   // what does not fit begins at the edge and is scrolled
        {
            width = Math.Max(width, layout.Size.X * fittedSize);
            height = Math.Min(height, box.Height);
        }
        return (box.Left, box.Top + (box.Height - height) * align.Share(Axis.Vertical), width);
    }

    /// <summary>Top of the caret before a character, in the drawing space without scrolling.</summary>
    (Vector2 Top, float Height) Place(int character)
    {
        var (left, top, width) = Frame();
        var (index, x) = layout.Place(character);
        var line = layout.Lines[index];
        return (new Vector2(
            left + (width - line.Width * fittedSize) * align.Share(Axis.Horizontal) + x * fittedSize,
            top + (line.Baseline - line.Ascent) * fittedSize), (line.Ascent + line.Descent) * fittedSize);
    }

    /// <summary>The caret in own coordinates: lower left and upper right corner.</summary>
    internal (Vector2 Min, Vector2 Max) CaretBox
    {
        get
        {
            Arrange();
            var (top, height) = Place(marks?.Caret ?? 0);
            top -= scroll;
            return (new Vector2(top.X, -top.Y - height), new Vector2(top.X + CaretWidth, -top.Y));
        }
    }

    /// <summary>The place between two letters that is nearest to a point in own coordinates.</summary>
    internal int CharacterAt(Vector2 point)
    {
        Arrange();
        var (left, top, width) = Frame();
        float x = point.X + scroll.X - left, y = -point.Y + scroll.Y - top;
        int index = 0;
        while (index + 1 < layout.Lines.Length && y > (layout.Lines[index].Baseline + layout.Lines[index].Descent) * fittedSize) index++;
        float free = width - layout.Lines[index].Width * fittedSize;
        return layout.CharacterAt(index, (x - free * align.Share(Axis.Horizontal)) / fittedSize, content.Length);
    }

    /// <summary>The same place one line up or down.</summary>
    internal int CharacterBeside(int character, int lines)
    {
        Arrange();
        var (index, x) = layout.Place(character);
        index += lines;
        return index < 0 ? 0 : index >= layout.Lines.Length ? content.Length : layout.CharacterAt(index, x, content.Length);
    }

    void DrawMarked(DrawContext context, EntryMarks marks)
    {
        Follow(marks.Caret);
        var canvas = context.Canvas;
        var box = Box;
        box.Inflate(CaretWidth, 0);
        int saved = canvas.Save();
        canvas.ClipRect(box);
        canvas.Translate(-scroll.X, -scroll.Y);
        if (marks.SelectionEnd > marks.SelectionStart) Band(context, marks.SelectionStart, marks.SelectionEnd, 0, 1, marks.SelectionColor);
        DrawText(context);
        if (marks.UnderlineEnd > marks.UnderlineStart) Band(context, marks.UnderlineStart, marks.UnderlineEnd, .9f, .95f, ShownColor);
        if (marks.ShowsCaret)
        {
            var (top, height) = Place(marks.Caret);
            canvas.DrawRect(top.X - CaretWidth / 2, top.Y, CaretWidth, height, context.Paint(marks.CaretColor));
        }
        canvas.RestoreToCount(saved);
    }

    /// <summary>Fills a share of the height behind a stretch of text, line by line.</summary>
    void Band(DrawContext context, int start, int end, float from, float to, Color color)
    {
        for (int i = layout.Place(start).Line; i <= layout.Place(end).Line; i++)
        {
            int first = Math.Max(start, layout.FirstCharacter(i, content.Length));
            int last = i + 1 < layout.Lines.Length ? Math.Min(end, layout.FirstCharacter(i + 1, content.Length)) : end;
            var (top, height) = Place(first);
            float width = (layout.XIn(i, last) - layout.XIn(i, first)) * fittedSize;
            context.Canvas.DrawRect(top.X, top.Y + height * from, width, height * (to - from), context.Paint(color));
        }
    }

    void Follow(int caret)
    {
        var box = Box;
        var (top, height) = Place(caret);
        var (left, start, _) = Frame();
        float far = Math.Max(0, Math.Max(left + layout.Size.X * fittedSize, top.X) - box.Right);
        scroll.X = Math.Clamp(scroll.X, Math.Min(far, top.X + CaretWidth - box.Right), Math.Max(0, top.X - box.Left));
        scroll.X = Math.Clamp(scroll.X, 0, far + CaretWidth);
        float low = Math.Max(0, start + layout.Size.Y * fittedSize - box.Bottom);
        scroll.Y = Math.Clamp(scroll.Y, Math.Min(low, top.Y + height - box.Bottom), Math.Max(0, top.Y - box.Top));
        scroll.Y = Math.Clamp(scroll.Y, 0, low);
    }
}
