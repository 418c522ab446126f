using System.Text;
using HarfBuzzSharp;
using SkiaSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Fallowmere.Runtime;

/// <summary>One shaped glyph. Measures are shares of the font size, so they hold at every size.</summary>
struct Glyph
{
    public ushort Id;

    /// <summary>Index of the first character that it stands for.</summary>
    public int Char;

    /// <summary>Distance from the start of the text, as if it were one line.</summary>
    public float X;

    public float Advance, OffsetX, OffsetY;
    public bool IsSpace, IsLineEnd, CanBreakBefore;
}

/// <summary>One font file: Skia draws it, HarfBuzz says which glyphs stand where.</summary>
sealed class FontFace
{
    const int CachedWords = 4096;

    static readonly Buffer Buffer = new();

    readonly Font? shaper;
    readonly float unit;

    // Two generations keep the cache bounded: what is still in use moves from the old one to the new one.
    Dictionary<string, Glyph[]> words = [], olderWords = [];

    public FontFace(SKTypeface typeface)
    {
        Typeface = typeface;
        using var font = new SKFont(typeface, 1000) { LinearMetrics = true };
        var metrics = font.Metrics;
        (Ascent, Descent, Leading) = (-metrics.Ascent / 1000, metrics.Descent / 1000, metrics.Leading / 1000);
        if (DataOf(typeface) is not { } data) return;
        var face = new Face(data, 0);
        unit = 1f / face.UnitsPerEm;
        shaper = new Font(face);
        shaper.SetScale(face.UnitsPerEm, face.UnitsPerEm);
    }

    /// <summary>Shared with Skia where it has the file in memory: a Chinese font has megabytes.</summary>
    static Blob? DataOf(SKTypeface typeface)
    {
        var file = typeface.OpenStream();
        if (file is null || file.Length == 0) return null;
        if (file.GetMemoryBase() is var start && start != 0) return new Blob(start, file.Length, MemoryMode.ReadOnly, file.Dispose);
        var bytes = new byte[file.Length];
        file.Read(bytes, bytes.Length);
        file.Dispose();
        return Blob.FromStream(new MemoryStream(bytes));
    }

    public SKTypeface Typeface { get; }
    public float Ascent { get; }
    public float Descent { get; }
    public float Leading { get; }

    public bool Has(Rune character) => shaper?.TryGetNominalGlyph(character.Value, out _) ?? false;

    /// <summary>The glyphs of a stretch without white space, with characters counted from its start.</summary>
    public ReadOnlySpan<Glyph> Shape(ReadOnlySpan<char> word)
    {
        if (words.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(word, out var glyphs)) return glyphs;
        if (!olderWords.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(word, out glyphs)) glyphs = ShapeNew(word);
        if (words.Count >= CachedWords) (olderWords, words) = (words, []);
        words[word.ToString()] = glyphs;
        return glyphs;
    }

    Glyph[] ShapeNew(ReadOnlySpan<char> word)
    {
        if (shaper is null) return [.. Enumerable.Range(0, word.Length).Select(i => new Glyph { Char = i, Advance = .5f })];   // no font on the machine
        Buffer.ClearContents();
        Buffer.AddUtf16(word);
        Buffer.GuessSegmentProperties();
        Buffer.Direction = Direction.LeftToRight;
        shaper.Shape(Buffer);
        var infos = Buffer.GetGlyphInfoSpan();
        var places = Buffer.GetGlyphPositionSpan();
        var glyphs = new Glyph[infos.Length];
        for (int i = 0; i < glyphs.Length; i++)
            glyphs[i] = new Glyph
            {
                Id = (ushort)infos[i].Codepoint,
                Char = (int)infos[i].Cluster,
                Advance = places[i].XAdvance * unit,
                OffsetX = places[i].XOffset * unit,
                OffsetY = -places[i].YOffset * unit,
            };
        return glyphs;
    }
}
