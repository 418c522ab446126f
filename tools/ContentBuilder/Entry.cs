using System.Text;
using System.Text.Json;
using System.Xml;
using System.Xml.Linq;
using Fallowmere.Live;
using Fallowmere.Vn;

namespace Fallowmere.ContentBuilder;

/// <summary>What somebody wrote into a field of a table, a setting or a screen.</summary>
/// <param name="Element">Of XML; in JSON the list or record around it, elsewhere the table.</param>
/// <param name="Beside">Another field of the same element, or of what is around it, by name; empty when there is none.</param>
public sealed record Entry(string File, int Line, string Element, string Field, string Value, Func<string, string> Beside)
{
    /// <summary>The field that holds the text of an XML element, as for the game's own reader of tables.</summary>
    const string Text = "Value";

    /// <summary>The field that holds the name of each member of a JSON record.</summary>
    public const string Member = "member";

    public string Path { get; } = $"{Element}.{Field}";

    public static Entry Of(XAttribute field, string value, string file, int line)
    {
        var element = field.Parent!;   // it was read with one
        return new(file, line, NameOf(element), field.Name.LocalName, value, BesideIn(element));
    }

    /// <summary>What a medal gives is an "item", and the letter case is no difference: it must not be taken for a new ware.</summary>
    static string NameOf(XElement element) => element is { Name.LocalName: "item", Parent.Name.LocalName: "rewards" } ? nameof(RewardsItem) : element.Name.LocalName;

    public static IEnumerable<Entry> InXml(Source source)
    {
        foreach (var element in XElement.Parse(source.Text, LoadOptions.SetLineInfo).DescendantsAndSelf())
        {
            foreach (var field in element.Attributes()) yield return Of(field, field.Value, source.Name, ((IXmlLineInfo)field).LineNumber);
            if (!element.HasElements && element.Value != "")
                yield return new(source.Name, ((IXmlLineInfo)element).LineNumber, element.Name.LocalName, Text, element.Value.Trim(), BesideIn(element));
        }
    }

    static Func<string, string> BesideIn(XElement element) => name =>
        element.AncestorsAndSelf().Attributes().FirstOrDefault(field => field.Name.LocalName.Equals(name, StringComparison.OrdinalIgnoreCase))?.Value ?? "";

    public static IEnumerable<Entry> InJson(Source source)
    {
        var entries = new List<Entry>();
        byte[] text = Encoding.UTF8.GetBytes(source.Text);
        var reader = new Utf8JsonReader(text);
        var around = new Stack<(string Element, string Member, Dictionary<string, string> Fields)>();
        string member = source.BareName;
        int line = 1, counted = 0;
        while (reader.Read())
        {
            line += text.AsSpan(counted, (int)reader.TokenStartIndex - counted).Count((byte)'\n');
            counted = (int)reader.TokenStartIndex;
            if (reader.TokenType == JsonTokenType.StartObject)
                around.Push((int.TryParse(member, out _) ? around.Peek().Element : member, member, []));   // a number is no name, but that of an entry
            else if (reader.TokenType == JsonTokenType.EndObject) member = around.Pop().Member;
            else if (reader.TokenType is JsonTokenType.StartArray or JsonTokenType.EndArray || !around.TryPeek(out var record)) continue;
            else if (reader.TokenType == JsonTokenType.PropertyName) Add(Member, member = reader.GetString()!);   // a name is never null
            else Add(member, record.Fields[member] = reader.TokenType == JsonTokenType.String ? reader.GetString()! : Encoding.UTF8.GetString(reader.ValueSpan));   // nor is a string

            void Add(string field, string value)
            {
                var (element, _, fields) = around.Peek();
                entries.Add(new(source.Name, line, element, field, value, name => fields.GetValueOrDefault(name, "")));
            }
        }
        return entries;
    }

    /// <summary>Of a table whose columns may have their names in the first row.</summary>
    /// <param name="wanted">The columns that matter.</param>
    public static IEnumerable<Entry> InRows(Source source, string table, string[] columns, IReadOnlySet<string> wanted)
    {
        foreach (var (line, cells) in source.Rows)
            for (int i = 0; i < columns.Length && i < cells.Length && !cells[0].StartsWith(EventScenesManager.Remark, StringComparison.Ordinal); i++)
                if (wanted.Contains(columns[i]) && cells[i].Trim() is { Length: > 0 } value && value != columns[i])
                    yield return new(source.Name, line, table, columns[i], value, name => cells.ElementAtOrDefault(Array.IndexOf(columns, name))?.Trim() ?? "");
    }
}
