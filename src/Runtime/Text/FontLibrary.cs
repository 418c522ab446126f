using System.Numerics;
using System.Text;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>
/// The text styles of the content's table (fonts/fonts.xml). A font that is missing or broken is reported, and the next one
/// of the style takes its place.
/// </summary>
public sealed class FontLibrary
{
    const string Table = "fonts/fonts.xml";

    static readonly string[] Cuts = ["regular", "bold", "italic", "boldItalic"];   // bit 0: bold, bit 1: italic

    readonly ContentFiles content;
    readonly Dictionary<string, XElement> families = [];
    readonly Dictionary<string, TextStyle> styles = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, FontFace?> faces = [];
    readonly HashSet<string> unknown = [];
    readonly TextStyle first;

    internal FontLibrary(ContentFiles content)
    {
        this.content = content;
        try
        {
            if (content.Find(Table) is { } file) Read(XDocument.Load(file).Root!);   // a document has a root
            else RuntimeConsole.Warning($"No {Table} in '{content.Root}': texts are drawn with a font of the system");
        }
        catch (Exception error) when (error is XmlException or FormatException)
        {
            RuntimeConsole.Error($"{Table}: {error.Message}");
        }
        first = styles.Values.FirstOrDefault() ?? new TextStyle("", [], false, 32, this);
    }

    /// <summary>Unknown names are reported once and answered with the first style of the table.</summary>
    public TextStyle Style(string name)
    {
        if (name == "") return first;
        if (styles.TryGetValue(name, out var style)) return style;
        if (unknown.Add(name) && styles.Count > 0) RuntimeConsole.Error($"{Table} has no style '{name}'{Spelling.Closest(name, styles.Keys)}");
        return first;
    }

    void Read(XElement root)
    {
        foreach (var font in root.Elements("Font")) families[(string?)font.Attribute("name") ?? ""] = font;
        foreach (var style in root.Elements("Style"))
        {
            string name = (string?)style.Attribute("name") ?? "";
            var wanted = ((string?)style.Attribute("families") ?? "").Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
            foreach (var family in wanted.Where(family => !families.ContainsKey(family)))
                RuntimeConsole.Error($"{Table}: style '{name}' names the unknown font '{family}'");
            styles[name] = new TextStyle(name, wanted, (string?)style.Attribute("weight") == "bold", (float?)style.Attribute("size") ?? 32, this);
        }
    }

    /// <summary>The fonts of a style in the order in which a missing character is looked for. Never empty.</summary>
    internal FontCut[] Cut(IEnumerable<string> names, bool bold, bool italic)
    {
        var found = new List<FontCut>();
        foreach (var name in names)
        {
            if (!families.TryGetValue(name, out var family)) continue;
            int wanted = (bold ? 1 : 0) | (italic ? 2 : 0);
            foreach (int cut in (ReadOnlySpan<int>)[wanted, wanted & 1, wanted & 2, 0, 1, 2, 3])   // the exact one, else the nearest
            {
                if ((string?)family.Attribute(Cuts[cut]) is not { } file || Face(file) is not { } face) continue;
                found.Add(new FontCut(face, bold && (cut & 1) == 0, italic && (cut & 2) == 0));
                break;
            }
        }
        if (found.Count == 0) found.Add(new FontCut(SystemFace(), bold, italic));
        return [.. found];
    }

    FontFace? Face(string name)
    {
        if (faces.TryGetValue(name, out var face)) return face;
        string path = "fonts/" + name;
        if (content.Find(path) is not { } file) RuntimeConsole.Error($"Missing font {path}");
        else if (SKTypeface.FromFile(file) is not { } typeface) RuntimeConsole.Error($"Broken font {file}");
        else face = new FontFace(typeface);
        return faces[name] = face;
    }

    FontFace SystemFace()
    {
        if (faces.TryGetValue("", out var face)) return face!;   // only ever set here
        return faces[""] = new FontFace(SKTypeface.Default);
    }
}

/// <summary>What a text is for: its fonts, its weight and its usual size.</summary>
public sealed class TextStyle
{
    static readonly (TaggedText Text, TextLayout Layout) Scratch = (new(), new());

    readonly FontCut[]?[] cuts = new FontCut[4][];
    readonly string[] families;
    readonly bool isBold;
    readonly FontLibrary library;

    internal TextStyle(string name, string[] families, bool isBold, float size, FontLibrary library)
    {
        Name = name;
        Size = size;
        (this.families, this.isBold, this.library) = (families, isBold, library);
    }

    public string Name { get; }
    public float Size { get; }

    /// <summary>The size of a text with its tags, at most so wide.</summary>
    public Vector2 Measure(string text, float fontSize = 0, float width = float.PositiveInfinity, float lineSpacing = 1)
    {
        if (fontSize <= 0) fontSize = Size;
        Scratch.Text.Read(text, isRich: true);
        Scratch.Layout.Shape(Scratch.Text, this, fontSize);
        return Scratch.Layout.Measure(width / fontSize, lineSpacing).Size * fontSize;
    }

    /// <summary>A text without the characters that none of its fonts has.</summary>
    public string Drawable(string text) => string.Concat(text.EnumerateRunes().Where(character => Array.Exists(Fonts(false, false), font => font.Face.Has(character))));

    /// <summary>Gives the measures of the lines, whatever fonts they use, so that a language changes no heights.</summary>
    internal FontFace Main => Fonts(false, false)[0].Face;

    internal FontCut[] Fonts(bool bold, bool italic) =>
        cuts[(bold ? 1 : 0) | (italic ? 2 : 0)] ??= library.Cut(families, bold || isBold, italic);

    /// <summary>
    /// The font that draws a character. Quotes, dashes and dots that both scripts use are taken from the Chinese font in a
    /// Chinese text, where they fill a whole square.
    /// </summary>
    internal FontCut FontFor(Rune character, bool bold, bool italic, bool isChinese)
    {
        var fonts = Fonts(bold, italic);
        bool shared = isChinese && character.Value is >= 0x2014 and <= 0x2026 or 0xb7;
        if (shared)
            foreach (var font in fonts)
                if (font.Face.Has(new Rune('中')) && font.Face.Has(character)) return font;
        foreach (var font in fonts)
            if (font.Face.Has(character)) return font;
        return fonts[0];
    }
}

/// <summary>A font file as used for one weight and slant; what the file lacks is made by drawing it thicker or slanted.</summary>
sealed class FontCut(FontFace face, bool thicken, bool slant)
{
    readonly SKFont font = new(face.Typeface)
    {
        Embolden = thicken, SkewX = slant ? -.2f : 0,
        Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias,
    };

    public FontFace Face => face;

    public SKFont At(float size)
    {
        font.Size = size;
        return font;
    }
}
