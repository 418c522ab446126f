using System.Globalization;

namespace Fallowmere.Core;

using Table = Dictionary<string, object?>;

/// <summary>A list as saves hold it: a table with the positions "0", "1" and so on.</summary>
public static class ListSection
{
    public static Table Write<T>(IEnumerable<T> list, Func<T, Table> write) => list.Index().ToDictionary(entry => Key(entry.Index), entry => (object?)write(entry.Item));

    /// <summary>Raises when one is missing.</summary>
    public static IEnumerable<T> Read<T>(Table? section, Func<Table, T> read) => Enumerable.Range(0, section?.Count ?? 0).Select(position => read((Table)section![Key(position)]!));

    static string Key(int position) => position.ToString(CultureInfo.InvariantCulture);
}
