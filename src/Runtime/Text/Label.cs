using System.Numerics;
using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>What happens to a text that is larger than its rectangle.</summary>
public enum Overflow { Show, Ellipsis }

/// <summary>
/// Text on a canvas, with the tags b, i, size=n and color=value. A line that is being typed is laid out as a whole, so words
/// never jump: set <see cref="VisibleCharacters"/>, or wrap the rest into a colour without alpha. Both cost no new layout.
/// </summary>
public sealed partial class Label : Graphic, IMeasured
{
    /// <summary>How far the work is done: each step needs the one before.</summary>
    enum Stage { Read, Shaped, Broken, Painted }

    readonly TextLayout layout = new();
    readonly TextPainter painter = new();
    TaggedText content = new(), spare = new();
    string text = "", style = "";
    float fontSize, lineSpacing = 1, minSize = 10, outlineWidth, fittedSize;
    bool richText = true, wrap = true, bestFit;
    Stage ready;
    int visibleCharacters = int.MaxValue;
    Alignment align = Alignment.Center;
    Overflow overflow;
    Color outlineColor = Color.Black, shadowColor = Color.Clear;
    Vector2 shadowOffset = new(2, -2), brokenFor;

    public Label()
    {
        pointerTarget = false;
        content.Read("", false);
    }

    [Authored]
    public string Text
    {
        get => text;
        set
        {
            value ??= "";   // texts come from tables and servers
            if (text == value) return;
            text = value;
            Read();
        }
    }

    [Authored]
    public bool RichText
    {
        get => richText;
        set
        {
            if (richText == value) return;
            richText = value;
            Read();
        }
    }

    /// <summary>A style of the font table; empty is its first one.</summary>
    [Authored] public string Style { get => style; set => Set(ref style, value, Stage.Read); }

    /// <summary>The designed size, which best fit never changes. Set 0 for the style's own.</summary>
    [Authored]
    public float FontSize
    {
        get => fontSize > 0 ? fontSize : TextStyle.Size;
        set => Set(ref fontSize, value, Stage.Read);
    }

    [Authored] public float LineSpacing { get => lineSpacing; set => Set(ref lineSpacing, value, Stage.Shaped); }
    [Authored] public bool Wrap { get => wrap; set => Set(ref wrap, value, Stage.Shaped); }
    [Authored] public Overflow Overflow { get => overflow; set => Set(ref overflow, value, Stage.Shaped); }

    /// <summary>Makes the text smaller, down to <see cref="MinSize"/>, until it fits into the rectangle.</summary>
    [Authored] public bool BestFit { get => bestFit; set => Set(ref bestFit, value, Stage.Shaped); }
    [Authored] public float MinSize { get => minSize; set => Set(ref minSize, value, Stage.Shaped); }

    [Authored] public Alignment Align { get => align; set => Set(ref align, value, Stage.Broken); }
    [Authored] public float OutlineWidth { get => outlineWidth; set => Set(ref outlineWidth, value, Stage.Broken); }
    [Authored] public Color OutlineColor { get => outlineColor; set => Set(ref outlineColor, value, Stage.Broken); }
    [Authored] public Color ShadowColor { get => shadowColor; set => Set(ref shadowColor, value, Stage.Broken); }

    /// <summary>To the right and up.</summary>
    [Authored] public Vector2 ShadowOffset { get => shadowOffset; set => Set(ref shadowOffset, value, Stage.Broken); }

    /// <summary>How much is seen, without tags; the rest keeps its place. Not authored: a copy shows its whole text.</summary>
    public int VisibleCharacters
    {
        get => visibleCharacters;
        set
        {
            if (visibleCharacters == value) return;
            int first = Math.Min(visibleCharacters, value), last = Math.Max(visibleCharacters, value);
            visibleCharacters = value;
            if (ready < Stage.Painted) Changed();
            else Changed(Lines(first, last));   // typing goes on for minutes
            if (ready > Stage.Broken) ready = Stage.Broken;
        }
    }

    /// <summary>Length of the text without tags.</summary>
    public int CharacterCount => content.Length;

    /// <summary>The size that is drawn: the designed one, or less by best fit.</summary>
    public float FittedSize
    {
        get
        {
            Arrange();
            return fittedSize;
        }
    }

    public int LineCount
    {
        get
        {
            Arrange();
            return layout.Lines.Length;
        }
    }

    /// <summary>On one line, and as high as the present width makes it.</summary>
    public Extent Measure(Axis axis) =>
        new(0, axis == Axis.Horizontal ? Measure(float.PositiveInfinity).X : Measure(wrap ? Rect.Width : float.PositiveInfinity).Y);

    /// <summary>Whether the text leaves its rectangle, or fits only at less than this share of its designed size. For tests and developers.</summary>
    public bool IsCrowded(float least = .7f)
    {
        Arrange();
        var (needed, isWhole) = layout.Measure(wrap ? Rect.Width / fittedSize : float.PositiveInfinity, lineSpacing);
        return text != "" && (fittedSize < FontSize * least || !isWhole || needed.X * fittedSize > Rect.Width + 1 || needed.Y * fittedSize > Rect.Height + 1);
    }

    internal TextStyle TextStyle => GameLoop.Current.Fonts.Style(style);

    /// <summary>Size of the text at its designed size, at most so wide.</summary>
    public Vector2 Measure(float width)
    {
        Shape();
        return layout.Measure(width / FontSize, lineSpacing).Size * FontSize;
    }

    /// <summary>The part of the reach that holds the lines from one character to another.</summary>
    SKRect Lines(int first, int last)
    {
        var (from, _) = Place(Math.Min(first, content.Length));
        var (to, height) = Place(Math.Min(last, content.Length));
        var reach = Reach!.Value;   // a label always tells
        float rim = fittedSize / 2 + outlineWidth + MathF.Abs(shadowOffset.Y);
        return new SKRect(reach.Left, from.Y - rim, reach.Right, to.Y + height + rim);
    }

    protected internal override SKRect? Reach
    {
        get
        {
            Arrange();
            var box = Box;
            var over = Vector2.Max(layout.Size * fittedSize - new Vector2(box.Width, box.Height), Vector2.Zero);
            float rim = fittedSize + outlineWidth + MathF.Max(MathF.Abs(shadowOffset.X), MathF.Abs(shadowOffset.Y));   // letters swing beyond their lines
            box.Inflate(over.X + rim, over.Y + rim);
            return box;
        }
    }

    protected internal override void Draw(DrawContext context)
    {
        if (text == "" && marks is null) return;
        Arrange();
        if (ready < Stage.Painted) painter.Refresh(layout, fittedSize, content.Tints, visibleCharacters);
        ready = Stage.Painted;
        if (marks is null) DrawText(context);
        else DrawMarked(context, marks);
    }

    void DrawText(DrawContext context)
    {
        var (left, top, width) = Frame();
        painter.Draw(context, layout, fittedSize, left, top, width, align.Share(Axis.Horizontal), ShownColor,
            new TextEffects(outlineColor, outlineWidth, shadowColor, shadowOffset));
    }

    protected internal override void OnRemoved() => painter.Dispose();

    /// <summary>Only a change of letters or sizes needs a new layout; a change of colours does not.</summary>
    void Read()
    {
        spare.Read(text, richText);
        bool isSame = spare.HasSameLayout(content);
        (content, spare) = (spare, content);
        FallBack(isSame ? Stage.Broken : Stage.Read);
    }

    void Set<T>(ref T field, T value, Stage kept)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        FallBack(kept);
    }

    void FallBack(Stage kept)
    {
        if (ready > kept) ready = kept;
        if (kept == Stage.Broken) Changed();
        else ContentChanged();
    }

    void Shape()
    {
        if (ready >= Stage.Shaped) return;
        layout.Shape(content, TextStyle, FontSize);
        ready = Stage.Shaped;
    }

    void Arrange()
    {
        Shape();
        var size = Rect.Size;
        if (ready >= Stage.Broken && brokenFor == size) return;
        fittedSize = bestFit ? Fit(size) : FontSize;
        layout.Break(size.X / fittedSize, size.Y / fittedSize, lineSpacing, wrap, overflow is Overflow.Ellipsis);
        painter.Forget();
        (ready, brokenFor) = (Stage.Broken, size);
    }

    /// <summary>The largest size that fits, in whole steps below the designed one.</summary>
    float Fit(Vector2 room)
    {
        if (Fits(FontSize, room)) return FontSize;
        int low = (int)minSize, high = (int)MathF.Ceiling(FontSize) - 1;
        while (low < high)
        {
            int middle = (low + high + 1) / 2;
            if (Fits(middle, room)) low = middle;
            else high = middle - 1;
        }
        return Math.Min(low, FontSize);
    }

    bool Fits(float size, Vector2 room)
    {
        var (needed, isWhole) = layout.Measure(wrap ? room.X / size : float.PositiveInfinity, lineSpacing);
        return isWhole && needed.X * size <= room.X + .5f && needed.Y * size <= room.Y + .5f;
    }
}
