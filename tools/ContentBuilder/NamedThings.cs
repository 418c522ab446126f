using System.Xml.Linq;

namespace Fallowmere.ContentBuilder;

/// <summary>
/// What screens, tables and settings name must exist: a wrong name would be a silent button, a key in place of words, an enemy whom nobody
/// sees, or a lesson that points at nothing. Here is what there is of each kind, for the stories' own check too.
/// </summary>
public sealed partial class NamedThings(IReadOnlyList<Source> sources, GameLoop game, Report report)
{
    readonly Dictionary<(string, int, string, string), Entry> entries = [];   // a template is read again for each of its uses
    readonly Dictionary<string, HashSet<string>> known = [];
    ILookup<string, SceneObject>? screens;

    GameLoop Game => game;

    /// <summary>A field of a screen, with its parameters filled.</summary>
    /// <param name="placeOf">Where somebody wrote what it holds.</param>
    public void Add(XAttribute field, string value, Func<XObject, ContentError> placeOf)
    {
        if (!Wanted.Contains(field.Name.LocalName)) return;
        var place = placeOf(field);
        Add(Entry.Of(field, value, place.File, place.Line));
    }

    public void Add(Source source)
    {
        foreach (var entry in (source.Name.Split('/')[0], source.Suffix) switch
        {
            ("tables" or "machines" or "puppets" or "fonts", ".xml") => Entry.InXml(source),
            ("tables" or "settings" or "art", ".json") => Entry.InJson(source),
            _ when Array.Find(Columns, table => source.Name.StartsWith(table.Place, StringComparison.Ordinal)) is { Table: { } table, Columns: var columns } => Entry.InRows(source, table, columns.Split(' '), Wanted),
            _ => [],
        })
            if (Wanted.Contains(entry.Field)) Add(entry);
    }

    void Add(Entry entry) => entries.TryAdd((entry.File, entry.Line, entry.Path, entry.Value), entry);

    public void Check()
    {
        foreach (var entry in entries.Values)
        {
            foreach (var (where, name) in NamedBy(entry))
                if (WhyNot(where, name, entry.Value) is { } problem) report.Error(entry.File, entry.Line, problem);
            if (entry.Field == Entry.Member && Records.TryGetValue(entry.Element, out string? members) && !int.TryParse(entry.Value, out _) && !members.Split(' ').Contains(entry.Value))
                report.Error(entry.File, entry.Line, $"'{entry.Element}' has no '{entry.Value}'{Spelling.Closest(entry.Value, members.Split(' '))}");
        }
        foreach (var table in sources.Where(source => source.Suffix != ".md"))
            if (Array.Find(Asked, asked => table.Name.StartsWith(asked.Files, StringComparison.Ordinal)).Where is { } where && WhyNot(where, table.BareName, table.BareName) is { } problem)
                report.Error(table.Name, 1, $"nobody reads this table: {problem}{PlaceOf(where)}");
        foreach (var same in entries.Values.Where(entry => Unique.Contains(entry.Path)).GroupBy(entry => (entry.File, entry.Path, entry.Value)))
            foreach (var later in same.Skip(1)) report.Error(later.File, later.Line, $"the {later.Field} '{later.Value}' belongs to line {same.First().Line} already");
    }

    /// <summary>Where the game's own are entered, for whoever has made a new one.</summary>
    string PlaceOf(string where) => entries.Values.FirstOrDefault(entry => entry.Path == where) is { } others ? $"; others are named in {others.File}:{others.Line}" : "";

    static IEnumerable<(string Where, string Name)> NamedBy(Entry entry) =>
        from rule in ByField[ByField.Contains(entry.Path) ? entry.Path : entry.Field]
        from name in rule.Names?.Invoke(entry) ?? entry.Value.Split(',', StringSplitOptions.TrimEntries)
        where name != "" && name[0] != '#'
        select (rule.Where, name);

    /// <summary>All that screens and tables name there.</summary>
    public IEnumerable<string> NamedIn(string where) => entries.Values.SelectMany(NamedBy).Where(named => named.Where == where).Select(named => named.Name);

    /// <param name="written">In the field: the name, or a part of it.</param>
    string? WhyNot(string where, string name, string written)
    {
        if (where is Missing || where is Screens && !IsOnScreen(name)) return $"{where} '{name}'";
        if (where is Screens) return null;
        if (Forms.TryGetValue(where, out var isRight)) return isRight(name) ? null : $"'{name}' is no {where}";
        var names = Known(where);
        if (names.Count == 0 || names.Contains(name)) return null;
        string missing = Kinds.ContainsKey(where) ? where : where.Split('.') is [var element, var field] ? $"no {element} has the {field}" : $"{where} has no";
        if (written == "" || !name.Contains(written)) written = name;
        string before = name[..name.IndexOf(written, StringComparison.Ordinal)], after = name[(before.Length + written.Length)..];
        var fitting = names.Where(known => known.Length >= before.Length + after.Length && known.StartsWith(before, StringComparison.Ordinal) && known.EndsWith(after, StringComparison.Ordinal));
        return $"{missing} '{name}'{(int.TryParse(written, out _) ? "" : Spelling.Closest(written, fitting.Select(known => known[before.Length..^after.Length])))}";
    }

    /// <summary>Popups lie in the scene by their own names, and so do the parts of the town.</summary>
    bool IsOnScreen(string path)
    {
        screens ??= Below("templates", ".xml").Select(source => game.Templates.Find(Path.ChangeExtension(source.Name["templates/".Length..], null))).OfType<SceneObject>().ToLookup(screen => screen.Name);
        if (path.Split('/', 2) is not [var root, var rest]) return screens.Contains(path);
        bool isPerson = Known(Cast).Contains(Path.GetFileName(path));   // who comes there by themselves
        return screens[root].Any(screen => screen.Find(rest) is not null || isPerson && screen.Find(rest[..Math.Max(rest.LastIndexOf('/'), 0)]) is not null);
    }

    IEnumerable<Source> Below(string folder, string suffix) => sources.Where(source => source.Name.StartsWith(folder + "/", StringComparison.Ordinal) && source.Suffix == suffix);

    /// <summary>The names there. Empty for a game that has none at all, of which nobody wants to hear.</summary>
    public HashSet<string> Known(string where) => known.TryGetValue(where, out var names) ? names : known[where] =
    [
        .. Kinds.TryGetValue(where, out var find) ? find(this)
            : where is Sounds or Music ? Below(where, ".ogg").Select(source => source.BareName)
            : where == Stories ? Below(where, ".tsv").Select(source => Path.ChangeExtension(source.Name["story/".Length..], null))
            : where == Pictures ? Below(where, ".svg").Select(source => $"{source.Folder["art/".Length..].ToLowerInvariant()}/{source.BareName}")
            : where.StartsWith("texts/", StringComparison.Ordinal) ? KeysIn(sources, where)
            : There[where],
    ];

    /// <summary>The files of each folder, and what stands in each field.</summary>
    ILookup<string, string> There => field ??= sources.Where(source => source.Suffix is not (".abc" or ".md")).Select(source => (Place: source.Folder, Name: source.BareName))
        .Concat(from entry in entries.Values from place in new[] { entry.Path, entry.Field } from name in entry.Value.Split(',', StringSplitOptions.TrimEntries) select (Place: place, Name: name))
        .ToLookup(thing => thing.Place, thing => thing.Name, StringComparer.OrdinalIgnoreCase);

    public HashSet<string>? Any(string where) => Known(where) is { Count: > 0 } names ? names : null;

    public static HashSet<string> KeysIn(IEnumerable<Source> sources, string where) =>
        [.. sources.Where(source => source.Name.StartsWith(where, StringComparison.Ordinal)).SelectMany(source => source.Rows).Select(row => row.Cells[0])];
}
