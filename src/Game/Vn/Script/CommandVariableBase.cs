using System.Globalization;
using System.Numerics;
using Fallowmere.Town;
using Plotwick;

namespace Fallowmere.Vn;

/// <summary>
/// One row of a script, read column by column (0 is the key). What is not as it should be is reported with its row, to the log
/// in play and to the writer in the content build, and the fallback is taken. Columns that the row does not have read as empty.
/// </summary>
public sealed class CommandVariableBase(ConverterInfo config, string[] fields)
{
    public ConverterInfo Config => config;
    public int Count => fields.Length;

    public string Text(int column) => column < fields.Length ? fields[column] : "";
    public string Trimmed(int column) => Text(column).Trim();

    /// <param name="log">What the game logs; by default what the writer is told.</param>
    public int Integer(int column, int fallback = 0, string? log = null) =>
        int.TryParse(Text(column), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value)
            ? value : Wrong(column, "a whole number", fallback, log);

    public float Number(int column, float fallback = 0, string? log = null) =>
        float.TryParse(Text(column), NumberStyles.Float, CultureInfo.InvariantCulture, out float value)
            ? value : Wrong(column, "a number such as 0.5", fallback, log);

    /// <summary>Numbers separated by ",".</summary>
    public Vector3 Vector(int column, int size = 3)
    {
        Span<float> values = stackalloc float[3];
        var parts = Text(column).Split(',');
        bool isGood = parts.Length == size;
        for (int i = 0; isGood && i < size; i++) isGood = float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out values[i]);
        return isGood ? new(values) : Wrong(column, $"{size} numbers separated by ','", Vector3.Zero);
    }

    /// <summary>Empty is true, "1" is true, all else is false.</summary>
    public bool Bool(int column) => KRVCommandConverter.GetBool(Text(column));

    /// <summary>The block of that name, which may be defined further down.</summary>
    public Block Block(int column) => config.BlockNamed(KRVCommandConverter.BlockName(Text(column)));

    /// <summary>A speaker or character of the scene by object name; empty is the narrator. The content build has no characters.</summary>
    public Character? Character(int column)
    {
        string name = Known(column, "a speaker", config.Names?.Speakers);
        return config.Mistakes is null ? KRVCommandConverter.GetCharacter(name, failsafe: true) : null;
    }

    public Girls Girl(int column) => QLStringConvUtils.StringToGirl(Text(column)) is not Girls.NOTGIRL and var girl
        ? girl : Wrong(column, OneOf("a heroine", Trimmed(column), [.. QLStringConvUtils.GirlNames.Keys]), Girls.NOTGIRL);

    public SpecificLocations Place(int column) => QLStringConvUtils.StringToSpecificLocation(Trimmed(column)) is not SpecificLocations.NONE and var place
        ? place : Wrong(column, OneOf("a place", Trimmed(column), [.. Enum.GetNames<SpecificLocations>().Where(name => name != nameof(SpecificLocations.NONE)).Select(name => name.ToLowerInvariant())]), SpecificLocations.NONE);

    /// <summary>The text, reported when it is not empty and not one of the known names.</summary>
    /// <param name="what">Such as "a sound".</param>
    public string Known(int column, string what, IReadOnlySet<string>? names)
    {
        string name = Text(column);
        return name == "" || names is null || names.Contains(name) || config.Mistakes is { Count: > ScriptCheck.Enough } ? name : Wrong(column, OneOf(what, name, names), name);
    }

    /// <summary>"a place (did you mean 'plaza'?)", or all of them when there are few and none is near.</summary>
    public static string OneOf(string what, string name, IReadOnlyCollection<string> names)
    {
        const int Few = 16;
        string closest = Spelling.Closest(name, names);
        return closest == "" && names.Count <= Few ? $"{what}: {string.Join(", ", names)}" : what + closest;
    }

    /// <summary>What somebody reads. Its tags are looked at when a writer asks.</summary>
    /// <param name="id">The column with the id of its translations.</param>
    public string Words(int column, int id)
    {
        string text = Text(column);
        if (config.Mistakes is null) return text;
        if (config.Names is not null)   // the player reads on without the tag: no reason to keep the story from him
        {
            foreach (string tag in TextTagParser.UnknownTags(text)) config.Report($"column {column}: there is no tag '{tag}'");
            if (TextTagParser.HalfTag(text) is { } problem) config.Report($"column {column}: {problem}");
        }
        if (config.IsTextIdTaken(Text(id), text)) Wrong(id, "another text id: this one belongs to other words above", 0);
        return text;
    }

    /// <summary>Empty: always.</summary>
    public string Condition(int column) => Text(column).Trim() is { Length: > 0 } text && MyParser.Read(text, out var mistake) is null
        ? Wrong(column, $"a condition: {mistake}", text) : Text(column).Trim();

    /// <summary>A name that conditions can ask for.</summary>
    public string Variable(int column) =>
        MyParser.IsName(Text(column)) || config.Mistakes is null ? Text(column) : Wrong(column, "a name of letters, digits and '_'", Text(column));

    /// <summary>Reports the column and gives the fallback.</summary>
    public T Wrong<T>(int column, string expected, T fallback, string? log = null)
    {
        config.Report($"column {column} is '{Text(column)}', but should be {expected}", log);
        return fallback;
    }
}
