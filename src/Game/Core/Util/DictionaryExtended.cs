namespace KRVBase;

/// <summary>The typed view through which save records read their tables. Without a table, nothing is there.</summary>
/// <param name="mistakes">Where given, a value of another type counts as missing and is noted here.</param>
public sealed class DictionaryExtended(Dictionary<string, object?>? info, ICollection<string>? mistakes = null)
{
    public bool Has(string name) => info?.ContainsKey(name) == true;

    /// <summary>A table within this one.</summary>
    public DictionaryExtended Below(string name) => new(Get<Dictionary<string, object?>>(name), mistakes);

    /// <summary>What is there besides these.</summary>
    public Dictionary<string, object?> Except(IEnumerable<string> names) => info?.ExceptBy(names, entry => entry.Key).ToDictionary() ?? [];

    /// <summary>The value, or null (0 for a number) when the key is missing. A value of another type raises.</summary>
    public T? Get<T>(string name)
    {
        switch (info?.GetValueOrDefault(name))
        {
            case null: return default;
            case T value: return value;
            case { } when mistakes is not null:
                if (!mistakes.Contains(name)) mistakes.Add(name);
                return default;
            case { } other:
                throw new InvalidCastException($"{name}: trying to cast <size=11><b>{other.GetType().Name} into {typeof(T).Name} </b></size>");
        }
    }
}
