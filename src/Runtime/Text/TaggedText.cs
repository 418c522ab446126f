using System.Globalization;
using System.Runtime.InteropServices;

namespace Fallowmere.Runtime;

/// <summary>From a character on: what changes the layout. Size 0 is the label's own.</summary>
readonly record struct Look(int Start, bool Bold, bool Italic, float Size);

/// <summary>From a character on: the colour. Null is the label's own.</summary>
readonly record struct Tint(int Start, Color? Color);

/// <summary>
/// A text without its tags, and what the tags say. Understands b, i, size=n and color=value, nested; anything else in
/// angle brackets is text. Keeps its buffers, since a label may be rewritten at every typed character.
/// </summary>
sealed class TaggedText
{
    enum Tag { None, Bold, Italic, Size, Color }

    readonly List<(Tag Tag, float Size, Color Color)> open = [];
    readonly List<Look> looks = [];
    readonly List<Tint> tints = [];
    char[] characters = new char[32];

    public int Length { get; private set; }
    public ReadOnlySpan<char> Characters => characters.AsSpan(0, Length);

    /// <summary>Neighbours differ; the first starts at 0.</summary>
    public ReadOnlySpan<Look> Looks => CollectionsMarshal.AsSpan(looks);
    public ReadOnlySpan<Tint> Tints => CollectionsMarshal.AsSpan(tints);

    public bool HasSameLayout(TaggedText other) => Characters.SequenceEqual(other.Characters) && Looks.SequenceEqual(other.Looks);

    public void Read(ReadOnlySpan<char> source, bool isRich)
    {
        Length = 0;
        open.Clear();
        looks.Clear();
        tints.Clear();
        if (characters.Length < source.Length) characters = new char[Math.Max(source.Length, characters.Length * 2)];
        for (int i = 0; i < source.Length;)
        {
            if (isRich && source[i] == '<' && source[i..].IndexOf('>') is > 0 and var end && Apply(source.Slice(i + 1, end - 1)))
            {
                i += end + 1;
                continue;
            }
            if (source[i] != '\r') Append(source[i]);
            i++;
        }
        if (Length == 0) Append('\0', count: 0);
    }

    void Append(char character, int count = 1)
    {
        var look = new Look(Length, false, false, 0);
        Color? color = null;
        foreach (var (tag, size, tint) in open)
        {
            if (tag == Tag.Bold) look = look with { Bold = true };
            else if (tag == Tag.Italic) look = look with { Italic = true };
            else if (tag == Tag.Size) look = look with { Size = size };
            else color = tint;
        }
        if (looks.Count == 0 || looks[^1] with { Start = Length } != look) looks.Add(look);
        if (tints.Count == 0 || tints[^1].Color != color) tints.Add(new Tint(Length, color));
        characters[Length] = character;
        Length += count;
    }

    /// <summary>False when this is no tag, or closes what was never opened.</summary>
    bool Apply(ReadOnlySpan<char> tag)
    {
        if (tag.StartsWith("/"))
        {
            var closing = Name(tag[1..]);
            int last = open.FindLastIndex(entry => entry.Tag == closing);
            if (last >= 0) open.RemoveAt(last);
            return last >= 0;
        }
        int equals = tag.IndexOf('=');
        var name = Name(equals < 0 ? tag : tag[..equals]);
        if (name is Tag.None || (equals >= 0) != (name is Tag.Size or Tag.Color)) return false;
        var value = tag[(equals + 1)..].Trim().Trim('"');
        float size = 0;
        Color color = default;
        if (name is Tag.Size && !(float.TryParse(value, CultureInfo.InvariantCulture, out size) && size > 0)) return false;
        if (name is Tag.Color && !Color.TryParse(value, out color)) return false;
        open.Add((name, size, color));
        return true;
    }

    static Tag Name(ReadOnlySpan<char> name) =>
        name.Equals("b", StringComparison.OrdinalIgnoreCase) ? Tag.Bold
        : name.Equals("i", StringComparison.OrdinalIgnoreCase) ? Tag.Italic
        : name.Equals("size", StringComparison.OrdinalIgnoreCase) ? Tag.Size
        : name.Equals("color", StringComparison.OrdinalIgnoreCase) ? Tag.Color
        : Tag.None;
}
