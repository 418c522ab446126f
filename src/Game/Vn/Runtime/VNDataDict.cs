using System.Globalization;

namespace Fallowmere.Vn;

/// <summary>The story variables of one save: texts by name, in the order in which they were first set.</summary>
public sealed class VNDataDict
{
    public const string Unset = "0";

    // Never removed from one by one, so it keeps the order.
    Dictionary<string, string> data = [];

    public int Count => data.Count;

    public string GetData(string key) => data.GetValueOrDefault(key, Unset);
    public void SetVariable(string key, string value) => data[key] = value;
    public void Clear() => data = [];

    public Dictionary<string, object?> ConvertToDict() => data.ToDictionary(pair => pair.Key, pair => (object?)pair.Value);

    public void FromDict(Dictionary<string, object?>? section)
    {
        Clear();
        foreach (var (key, value) in section ?? []) SetVariable(key, System.Convert.ToString(value, CultureInfo.InvariantCulture) ?? Unset);
    }

    /// <summary>Forgets the listed ones, and whatever holds "0".</summary>
    public void RemoveVNVariables(IReadOnlySet<string> varsToRemove) =>
        data = data.Where(pair => !varsToRemove.Contains(pair.Key) && pair.Value != Unset).ToDictionary();
}
