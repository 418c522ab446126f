using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Fallowmere.Runtime;

/// <summary>Glyphs of one font and one size. The scale is against the label's own size.</summary>
readonly record struct GlyphRun(FontCut Font, float Scale, int First, int End);

/// <summary>Width leaves out the spaces at the end; the baseline counts from the top of the text.</summary>
readonly record struct TextLine(int First, int End, float Width, float Baseline, float Ascent, float Descent);

/// <summary>
/// A text as glyphs and lines. All measures are shares of the font size: a text is shaped once, and trying another size or
/// width only breaks the lines anew.
/// </summary>
sealed class TextLayout
{
    const float Tolerance = .001f;   // a text must fit into the width that was measured for it

    readonly List<GlyphRun> runs = [];
    readonly List<TextLine> lines = [], trial = [];
    Glyph[] glyphs = new Glyph[32];
    int count;
    float pen;
    FontFace main = null!;   // set by Shape, which comes first

    public ReadOnlySpan<Glyph> Glyphs => glyphs;
    public ReadOnlySpan<GlyphRun> Runs => CollectionsMarshal.AsSpan(runs);
    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(lines);
    public Vector2 Size { get; private set; }

    /// <summary>The last line ends in the glyphs that follow the text's own.</summary>
    public bool IsCut { get; private set; }
    public int EllipsisStart => count;

    // ---- Shaping ----

    public void Shape(TaggedText text, TextStyle style, float fontSize)
    {
        main = style.Main;
        runs.Clear();
        count = 0;
        pen = 0;
        var characters = text.Characters;
        bool isChinese = characters.ContainsAnyInRange('\u3400', '\u9fff');
        for (int i = 0; i < text.Looks.Length; i++)
        {
            var look = text.Looks[i];
            int end = i + 1 < text.Looks.Length ? text.Looks[i + 1].Start : characters.Length;
            Shape(characters, look, end, style, isChinese, look.Size > 0 ? look.Size / fontSize : 1);
        }
        int own = count;
        var dots = style.FontFor(new Rune('…'), false, false, isChinese);
        Add(dots, dots.Face.Shape("…"), own, 1, isSpace: false, characters);
        count = own;
    }

    void Shape(ReadOnlySpan<char> text, Look look, int end, TextStyle style, bool isChinese, float scale)
    {
        for (int start = look.Start; start < end;)
        {
            if (LineBreaks.IsSpace(text[start]))
            {
                var blank = style.Fonts(look.Bold, look.Italic)[0];
                Add(blank, blank.Face.Shape(" "), start, scale, true, text);
                if (text[start] is '\n' or '\t' or '\u200b' or '\u3000')
                {
                    float advance = text[start] switch { '\t' => 2, '\u3000' => 1, _ => 0 };
                    glyphs[count - 1].Advance = advance * scale;
                    pen = End(count);
                }
                start++;
                continue;
            }
            FontCut? font = null;
            int at = start;
            while (at < end && !LineBreaks.IsSpace(text[at]))
            {
                Rune.DecodeFromUtf16(text[at..end], out var character, out int length);
                if (font is null || !IsMark(character))   // an accent stays with its letter
                {
                    var wanted = style.FontFor(character, look.Bold, look.Italic, isChinese);
                    if (!isChinese && Rune.IsPunctuation(character))   // looks like the letters that it stands with
                    {
                        var near = font ?? style.FontFor(FirstLetter(text[at..end]), look.Bold, look.Italic, isChinese);
                        if (near.Face.Has(character)) wanted = near;
                    }
                    if (font is not null && wanted != font) break;
                    font = wanted;
                }
                at += length;
            }
            Add(font!, font!.Face.Shape(text[start..at]), start, scale, false, text);   // the stretch has at least one character
            start = at;
        }
    }

    static Rune FirstLetter(ReadOnlySpan<char> text)
    {
        foreach (var character in text.EnumerateRunes())
            if (!Rune.IsPunctuation(character)) return character;
        return new Rune(' ');
    }

    static bool IsMark(Rune character) => Rune.GetUnicodeCategory(character) is System.Globalization.UnicodeCategory.NonSpacingMark;

    void Add(FontCut font, ReadOnlySpan<Glyph> shaped, int firstChar, float scale, bool isSpace, ReadOnlySpan<char> text)
    {
        if (count + shaped.Length > glyphs.Length) Array.Resize(ref glyphs, Math.Max(glyphs.Length * 2, count + shaped.Length));
        int first = count;
        foreach (ref readonly var source in shaped)
        {
            ref var glyph = ref glyphs[count];
            glyph = source;
            glyph.Char += firstChar;
            glyph.X = pen;
            glyph.Advance *= scale;
            glyph.OffsetX *= scale;
            glyph.OffsetY *= scale;
            glyph.IsSpace = isSpace;
            glyph.IsLineEnd = isSpace && text[glyph.Char] == '\n';
            glyph.CanBreakBefore = (count == 0 || glyphs[count - 1].Char != glyph.Char) && LineBreaks.Before(text, glyph.Char);
            pen += glyph.Advance;
            count++;
        }
        if (runs.Count > 0 && runs[^1] is var last && last.Font == font && last.Scale == scale && last.End == first)
            runs[^1] = last with { End = count };
        else runs.Add(new GlyphRun(font, scale, first, count));
    }

    // ---- Lines ----

    /// <summary>Breaks the lines for good. What does not fit into the height is left out if <paramref name="cut"/> is set.</summary>
    public void Break(float width, float height, float lineSpacing, bool wrap, bool cut)
    {
        (Size, _) = Break(wrap ? width : float.PositiveInfinity, lineSpacing, lines);
        IsCut = false;
        if (!cut) return;
        int fitting = lines.Count;
        while (fitting > 1 && lines[fitting - 1].Baseline + lines[fitting - 1].Descent > height + Tolerance) fitting--;
        if (fitting == lines.Count && lines[^1].Width <= width + Tolerance) return;
        lines.RemoveRange(fitting, lines.Count - fitting);
        IsCut = true;
        var line = lines[^1];
        int end = line.End;
        float room = width - glyphs[count].Advance;
        while (end > line.First + 1 && (glyphs[end - 1].IsSpace || End(end) - glyphs[line.First].X > room)) end--;
        lines[^1] = line with { End = end, Width = End(end) - glyphs[line.First].X + glyphs[count].Advance };
        Size = new Vector2(lines.Max(l => l.Width), line.Baseline + line.Descent);
    }

    /// <summary>Size at such a width, and whether every word fits into it unbroken.</summary>
    public (Vector2 Size, bool IsWhole) Measure(float width, float lineSpacing) => Break(width, lineSpacing, trial);

    (Vector2 Size, bool IsWhole) Break(float width, float lineSpacing, List<TextLine> into)
    {
        into.Clear();
        bool isWhole = true;
        int start = 0, chance = 0, ink = 0;   // ink: end of what is no trailing space
        for (int i = 0; i < count; i++)
        {
            if (glyphs[i].CanBreakBefore) chance = i;
            if (glyphs[i].IsLineEnd)
            {
                start = WithCompany(start, ink, lineSpacing, into);
                Close(start, i + 1, ink, lineSpacing, into);
                start = chance = ink = i + 1;
            }
            else if (!glyphs[i].IsSpace)
            {
                if (End(i + 1) - glyphs[start].X > width + Tolerance && i > start)
                {
                    int end = chance;
                    if (end <= start)   // a word wider than the line
                    {
                        isWhole = false;
                        for (end = i; end > start && glyphs[end].Char == glyphs[end - 1].Char;) end--;
                        if (end == start) end = i;
                    }
                    Close(start, end, Math.Min(ink, end), lineSpacing, into);
                    start = chance = ink = end;
                    i = end - 1;   // the rest of the word is looked at again
                    continue;
                }
                ink = i + 1;
            }
        }
        start = WithCompany(start, ink, lineSpacing, into);
        Close(start, count, ink, lineSpacing, into);
        float widest = 0;
        foreach (var line in into) widest = Math.Max(widest, line.Width);
        return (new Vector2(widest, into[^1].Baseline + into[^1].Descent), isWhole && widest <= width + Tolerance);
    }

    /// <summary>The last character of a Chinese paragraph does not stand alone on a line: the one before it comes along.</summary>
    int WithCompany(int start, int ink, float lineSpacing, List<TextLine> into)
    {
        if (into.Count == 0 || ink <= start || !glyphs[start].CanBreakBefore || glyphs[start - 1].IsSpace) return start;
        for (int i = start + 1; i < ink; i++)
            if (glyphs[i].CanBreakBefore) return start;
        int first = into[^1].First, from = start - 1;
        while (from > first && !glyphs[from].CanBreakBefore) from--;
        if (from == first) return start;
        into.RemoveAt(into.Count - 1);
        Close(first, from, from, lineSpacing, into);
        return from;
    }

    float End(int glyph) => glyphs[glyph - 1].X + glyphs[glyph - 1].Advance;

    void Close(int start, int end, int ink, float lineSpacing, List<TextLine> into)
    {
        while (ink > start && glyphs[ink - 1].IsSpace) ink--;
        float scale = start == end ? 1 : 0;
        foreach (var run in runs)
            if (run.First < end && run.End > start) scale = Math.Max(scale, run.Scale);
        float baseline = into.Count == 0
            ? main.Ascent * scale
            : into[^1].Baseline + (main.Ascent + main.Descent + main.Leading) * lineSpacing * scale;
        float width = ink > start ? End(ink) - glyphs[start].X : 0;
        into.Add(new TextLine(start, end, width, baseline, main.Ascent * scale, main.Descent * scale));
    }

    // ---- Places ----

    /// <summary>The line that a place before a character is on, and how far along it.</summary>
    public (int Line, float X) Place(int character)
    {
        int line = lines.Count - 1;
        while (line > 0 && (lines[line].First == count ? !IsAfterText(character) : glyphs[lines[line].First].Char > character)) line--;
        return (line, XIn(line, character));
    }

    /// <summary>Lines without letters begin where the text ends.</summary>
    public int FirstCharacter(int line, int length) => lines[line].First < count ? glyphs[lines[line].First].Char : length;

    public float XIn(int line, int character)
    {
        var (first, end) = (lines[line].First, lines[line].End);
        if (first == end) return 0;
        int at = first;
        while (at < end && glyphs[at].Char < character) at++;
        if (at == first) return 0;
        float right = End(at) - glyphs[first].X;
        int next = at < count ? glyphs[at].Char : character;
        int before = glyphs[at - 1].Char;
        if (next <= character) return right;
        return right - glyphs[at - 1].Advance * (next - character) / (next - before);   // inside a joined letter pair
    }

    public int CharacterAt(int line, float x, int length)
    {
        var (first, end) = (lines[line].First, lines[line].End);
        for (int i = first; i < end; i++)
            if (glyphs[i].IsLineEnd || glyphs[i].X - glyphs[first].X + glyphs[i].Advance / 2 > x) return glyphs[i].Char;
        if (end == count) return length;
        return glyphs[end].Char - 1;   // the space that the line was broken at
    }

    bool IsAfterText(int character) => count == 0 || character > glyphs[count - 1].Char;
}
