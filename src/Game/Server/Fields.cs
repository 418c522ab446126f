using System.Collections;
using System.Globalization;

namespace Fallowmere.Server;

using Table = Dictionary<string, object?>;

/// <summary>The named values of a message. A number or a flag may come as a text, so all are read by their text.</summary>
public sealed class Fields(Table members)
{
    public Table Members => members;

    /// <summary>When the message was written, in Unix seconds.</summary>
    public long Time { get; init; }

    public bool Has(string name) => members.GetValueOrDefault(name) is not null;

    /// <summary>Empty when it is missing.</summary>
    public string Text(string name) => Convert.ToString(members.GetValueOrDefault(name), CultureInfo.InvariantCulture) ?? "";

    public int Int(string name, int missing = 0) => int.TryParse(Text(name), CultureInfo.InvariantCulture, out int value) ? value : missing;
    public long Long(string name) => double.TryParse(Text(name), CultureInfo.InvariantCulture, out double value) ? (long)value : 0;
    public double Number(string name) => double.TryParse(Text(name), CultureInfo.InvariantCulture, out double value) ? value : 0;
    public bool Flag(string name) => Text(name) is "1" or "True" or "true";

    public Fields? Part(string name) => members.GetValueOrDefault(name) is Table part ? new(part) { Time = Time } : null;

    /// <summary>Empty when it is missing, or no list.</summary>
    public IEnumerable<object?> List(string name) => members.GetValueOrDefault(name) is IEnumerable list and not (string or IDictionary) ? list.Cast<object?>() : [];

    public IEnumerable<string> Texts(string name) => List(name).Select(item => Convert.ToString(item, CultureInfo.InvariantCulture) ?? "");

    /// <summary>The records of a list.</summary>
    public IEnumerable<Fields> Parts(string name) => List(name).OfType<Table>().Select(part => new Fields(part));
}
