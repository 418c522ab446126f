/*
 * Turns nested tables and lists into text and back. Writing hands one StringBuilder down: the
 * private Write picks a form by the value's runtime type, and WriteTable and WriteList call it
 * again for what they hold. Reading lets JsonDocument parse the whole text, then ReadTable and the
 * private Read call each other to copy its elements into dictionaries, lists and simple values.
 */
using System.Buffers;
using System.Collections;
using System.Globalization;
using System.Text;
using System.Text.Json;

namespace Fallowmere.Core;

/// <summary>
/// JSON of string-keyed tables, as the save files hold it: compact, pure ASCII, keys in table order.
/// Read back, a whole number is an int, or a long when it does not fit; any other number is a double.
/// </summary>
public static class Json
{
    /// <summary>
    /// WriteText copies a leading run of these unescaped, so the set must hold only characters that
    /// its switch would append as they are.
    /// </summary>
    static readonly SearchValues<char> Plain =
        SearchValues.Create([.. Enumerable.Range(' ', '~' - ' ' + 1).Select(code => (char)code).Except("\"\\<")]);

    /// <summary>
    /// Takes a bare value too, but Read wants a table outermost: "5" can be written and then raises
    /// there.
    /// </summary>
    public static string Write(object? value)
    {
        var text = new StringBuilder();
        Write(text, value);
        return text.ToString();
    }

    /// <summary>Reads a text whose outermost value is an object.</summary>
    public static Dictionary<string, object?> Read(string text)
    {
        using JsonDocument document = JsonDocument.Parse(text);
        // Everything is copied out here, before the document is disposed and its elements can no
        // longer be read.
        return document.RootElement.ValueKind == JsonValueKind.Object
            ? ReadTable(document.RootElement)
            : throw new JsonException($"Expected an object, found {document.RootElement.ValueKind}");
    }

    static void Write(StringBuilder text, object? value)
    {
        switch (value)
        {
            case null: text.Append("null"); break;
            case string words: WriteText(text, words); break;
            case bool flag: text.Append(flag ? "true" : "false"); break;
            // A byte comes back as an int. Other integer types, such as short or uint, reach the
            // default case and raise.
            case int or long or byte: text.Append(CultureInfo.InvariantCulture, $"{value}"); break;
            case float or double: WriteFraction(text, (IFormattable)value); break;
            // Stands before the list case because a table is enumerable too, as is a string.
            case IDictionary table: WriteTable(text, table); break;
            case IEnumerable list: WriteList(text, list); break;
            default: throw new ArgumentException($"JSON cannot hold a {value.GetType()}");
        }
    }

    static void WriteTable(StringBuilder text, IDictionary table)
    {
        text.Append('{');
        // Differs from a comma only until the first entry is written, so two entries give
        // {"a":1,"b":2} and none gives {}.
        char before = '{';
        foreach (DictionaryEntry entry in table)
        {
            if (before == ',') text.Append(',');
            before = ',';
            // A key that is not a string raises here.
            WriteText(text, (string)entry.Key);
            text.Append(':');
            Write(text, entry.Value);
        }
        text.Append('}');
    }

    static void WriteList(StringBuilder text, IEnumerable list)
    {
        text.Append('[');
        char before = '[';
        foreach (object? item in list)
        {
            if (before == ',') text.Append(',');
            before = ',';
            Write(text, item);
        }
        text.Append(']');
    }

    static void WriteFraction(StringBuilder text, IFormattable value)
    {
        // Invariant, as a decimal comma would break the JSON. A float gives its own shortest
        // digits: 0.1f is written as 0.1 and read as the double 0.1.
        string digits = value.ToString(null, CultureInfo.InvariantCulture);
        if (digits.AsSpan().ContainsAny("Na")) throw new ArgumentException($"JSON cannot hold {digits}");
        text.Append(digits);
        if (!digits.AsSpan().ContainsAny(".E")) text.Append(".0");   // else it would come back as an int
    }

    static void WriteText(StringBuilder text, string value)
    {
        text.Append('"');
        // Finds the first character that needs a closer look. For ab"c that is 2: "ab" is copied
        // in one go, and the loop handles the rest singly.
        int i = value.AsSpan().IndexOfAnyExcept(Plain);
        if (i < 0) i = value.Length;   // most texts are plain throughout
        text.Append(value, 0, i);
        for (; i < value.Length; i++)
        {
            char c = value[i];
            switch (c)
            {
                case '"': text.Append("\\\""); break;
                case '\\': text.Append(@"\\"); break;
                case '\b': text.Append(@"\b"); break;
                case '\t': text.Append(@"\t"); break;
                case '\n': text.Append(@"\n"); break;
                case '\f': text.Append(@"\f"); break;
                case '\r': text.Append(@"\r"); break;
                case >= ' ' and <= '~' and not '<': text.Append(c); break;
                default:
                    // Half a character, as a cut name may end in, could not be read back.
                    bool isHalf = char.IsSurrogate(c) && !(char.IsHighSurrogate(c) ? i + 1 < value.Length && char.IsLowSurrogate(value[i + 1])
                                                                                 : i > 0 && char.IsHighSurrogate(value[i - 1]));
                    text.Append(CultureInfo.InvariantCulture, $"\\u{(isHalf ? 0xFFFD : c):X4}");
                    break;
            }
        }
        text.Append('"');
    }

    static Dictionary<string, object?> ReadTable(JsonElement element)
    {
        var table = new Dictionary<string, object?>();
        // Of two properties with the same name, the later value wins.
        foreach (JsonProperty property in element.EnumerateObject()) table[property.Name] = Read(property.Value);
        return table;
    }

    /// <summary>
    /// The number cases go from narrow to wide: 5 is an int, 3000000000 a long, 5.0 a double. A
    /// whole number too large for a long also ends as a double and may lose digits. An array
    /// becomes a List&lt;object?&gt;, whatever type of list was written.
    /// </summary>
    static object? Read(JsonElement element) => element.ValueKind switch
    {
        JsonValueKind.Object => ReadTable(element),
        JsonValueKind.Array => element.EnumerateArray().Select(Read).ToList(),
        JsonValueKind.String => element.GetString(),
        JsonValueKind.Number when element.TryGetInt32(out int whole) => whole,
        JsonValueKind.Number when element.TryGetInt64(out long whole) => whole,
        JsonValueKind.Number => element.GetDouble(),
        JsonValueKind.True => true,
        JsonValueKind.False => false,
        _ => null,
    };
}
