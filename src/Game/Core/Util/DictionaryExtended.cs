namespace KRVBase;

/// <summary>The typed view through which save records read their tables. Without a table, nothing is there.</summary>
public sealed class DictionaryExtended(Dictionary<string, object?>? info)
{
    /// <summary>The value, or null (0 for a number) when the key is missing. A value of another type raises.</summary>
    public T? Get<T>(string name) => info?.GetValueOrDefault(name) switch
    {
        null => default,
        T value => value,
        object other => throw new InvalidCastException(
            $"{name}: trying to cast <size=11><b>{other.GetType().Name} into {typeof(T).Name} </b></size>"),
    };
}
