/*
 * Holds colours as four plain floats and reads them from text. Parse wraps TryParse and turns its
 * false into an exception; TryParse tries the hex forms first, then the table of names. Nothing
 * clamps the parts, so arithmetic can leave 0 to 1.
 */
using System.Globalization;

namespace Fallowmere.Runtime;

/// <summary>A colour with straight alpha; each part runs from 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    /// <summary>
    /// Must stand before Named, whose initialiser copies these: static fields are set in textual
    /// order. Clear is white, so blending White towards it changes alpha alone.
    /// </summary>
    public static readonly Color White = new(1, 1, 1), Black = new(0, 0, 0), Clear = new(1, 1, 1, 0);

    static readonly Dictionary<string, Color> Named = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = White, ["black"] = Black, ["clear"] = Clear, ["red"] = new(1, 0, 0), ["green"] = new(0, 1, 0), ["blue"] = new(0, 0, 1),
        ["yellow"] = new(1, .92f, .016f), ["cyan"] = new(0, 1, 1), ["magenta"] = new(1, 0, 1), ["grey"] = new(.5f, .5f, .5f),
        ["orange"] = new(1, .65f, 0), ["purple"] = new(.5f, 0, .5f), ["brown"] = new(.65f, .16f, .16f), ["silver"] = new(.75f, .75f, .75f),
    };

    /// <summary>A name, #RRGGBB or #RRGGBBAA.</summary>
    public static Color Parse(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"'{text}' is no colour: expected a name, #RRGGBB or #RRGGBBAA");

    /// <summary>
    /// On failure color is all zeros, alpha too, as default skips the constructor's A = 1.
    /// </summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        if (text.Length is 7 or 9 && text[0] == '#' && uint.TryParse(text[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint bits))
        {
            // Six digits get full alpha: #FF8000 becomes FF8000FF, thus 1, .502, 0, 1.
            if (text.Length == 7) bits = bits << 8 | 0xff;
            color = new((bits >> 24) / 255f, (bits >> 16 & 0xff) / 255f, (bits >> 8 & 0xff) / 255f, (bits & 0xff) / 255f);
            return true;
        }
        // Looks up the span without allocating a string; this needs a comparer that supports it,
        // as OrdinalIgnoreCase does.
        return Named.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(text, out color);
    }

    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>Leaves this share of the alpha.</summary>
    public Color Fade(float share) => this with { A = A * share };

    /// <summary>Multiplies part by part: how a tint meets what it tints.</summary>
    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>
    /// t is not limited: 1.5 overshoots b by half the distance.
    /// </summary>
    public static Color Lerp(Color a, Color b, float t) =>
        new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);
}
