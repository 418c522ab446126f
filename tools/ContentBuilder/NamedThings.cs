using System.Xml;
using System.Xml.Linq;
using Fallowmere.Core;
using Fallowmere.Vn;

namespace Fallowmere.ContentBuilder;

/// <summary>
/// What screens and tables name by an attribute must exist: a wrong one would be a silent button, a key in place of words, a ware that nobody
/// sells, or a lesson that points at nothing. The stories' own names are checked with their scripts, those of battles with their tables.
/// </summary>
public sealed class NamedThings(IReadOnlyList<Source> sources, GameLoop game, Report report)
{
    const string Cast = "the cast", Items = "tables/ItemData.xml", Lessons = "this file", Cues = "tables/Campaign/MobVoiceData.xml", Screens = "no screen", Words = "texts/localized", ItemWords = "texts/xmlloc";

    readonly Dictionary<string, HashSet<string>> known = [];
    ILookup<string, SceneObject>? screens;

    public void Check()
    {
        foreach (var source in sources.Where(source => source.Suffix == ".xml" && source.Name.Split('/')[0] is "templates" or "scenes" or "machines" || source is { Folder: "tables", Suffix: ".xml" } || source.Name == Cues))
        {
            try
            {
                foreach (var attribute in XElement.Parse(source.Text, LoadOptions.SetLineInfo).DescendantsAndSelf().SelectMany(element => element.Attributes()))
                    foreach (var (where, name) in NamedBy(attribute, attribute.Parent!))   // an attribute has one
                        if (name != "" && name[0] != '#' && !name.Contains('{') && WhyNot(where, name, attribute.Parent!) is { } problem)
                            report.Error(source.Name, ((IXmlLineInfo)attribute).LineNumber, problem);
            }
            catch (XmlException mistake)
            {
                report.Error(source.Name, mistake.LineNumber, mistake.Message);
            }
        }
    }

    /// <summary>Where to look for it, and its name there.</summary>
    static IEnumerable<(string Where, string Name)> NamedBy(XAttribute attribute, XElement element)
    {
        string value = attribute.Value;
        return (element.Name.LocalName, attribute.Name.LocalName) switch
        {
            (_, "sound" or "eveningSound" or "buttonHoverSound" or "buttonClickSound" or "buttonHover" or "buttonClick") => [("sounds", value)],
            (_, "text") when ((string?)element.Attribute("call"))?.EndsWith(".PlaySFX", StringComparison.Ordinal) == true => [("sounds", value)],   // the movement of a fighter
            (_, "text") when ((string?)element.Attribute("call"))?.EndsWith(".PlayVoice", StringComparison.Ordinal) == true => [(Cues, value)],
            ("VoiceKey", "key") => element.Descendants("FileName").Select(sound => ("sounds", sound.Value.Trim())),
            (_, "music" or "placeAudio") => [("music", value)],
            (_, "helperText" or "shopName") => [(Words, value)],
            (_, "linesOfText") => value.Split(',').Select(line => (Words, line.Trim())),
            (_, "speaker" or "charaName") => [(Cast, value)],
            (_, "mainTarget" or "targetObject") => [(Screens, value)],
            (_, "next" or "instead") when element.Parent?.Name == "phases" => [(Lessons, value)],
            (_, "vnSceneRoot") => [("story", $"{value}/{(string?)(element.Attribute("vnScene") ?? element.Attribute("vnSceneToLoad"))}")],
            ("Item", "id") => [(ItemWords, $"ITEM_{value}"), (ItemWords, $"ITEM_DESC_{value}")],
            ("Item", "image") => [($"art/{AssetBundleConstants.ITEMS}", value.Trim())],
            ("ShopData", "shopBG") => [("art/market", "Stall" + value), ("art/market", "Counter" + value)],
            ("ShopItem" or "Gift", "classId" or "classID") or ("WeightedItem", "itemClass") => [(Items, $"class {value}")],
            _ => [],
        };
    }

    string? WhyNot(string where, string name, XElement element)
    {
        if (where == Screens) return IsOnScreen(name) ? null : $"{where} has a '{name}'";
        var names = where == Lessons ? [.. element.Parent!.Elements().Select(phase => (string?)phase.Attribute("phase") ?? ""), "ZERO"] : Known(where);
        return names.Count == 0 || names.Contains(name) ? null : $"{where} has no '{name}'{Spelling.Closest(name, names)}";
    }

    /// <summary>Popups lie in the scene by their own names, and so do the parts of the town.</summary>
    bool IsOnScreen(string path)
    {
        screens ??= sources.Where(source => source.Name.StartsWith("templates/", StringComparison.Ordinal) && source.Suffix == ".xml")
            .Select(source => game.Templates.Find(Path.ChangeExtension(source.Name["templates/".Length..], null))).OfType<SceneObject>().ToLookup(screen => screen.Name);
        if (path.Split('/', 2) is not [var root, var rest]) return screens.Contains(path);
        bool isPerson = Known(Cast).Contains(Path.GetFileName(path));   // who comes there by themselves
        return screens[root].Any(screen => screen.Find(rest) is not null || isPerson && screen.Find(rest[..Math.Max(rest.LastIndexOf('/'), 0)]) is not null);
    }

    /// <summary>Empty for a game that has none at all.</summary>
    HashSet<string> Known(string where)
    {
        if (known.TryGetValue(where, out var names)) return names;
        var files = sources.Where(source => source.Name.StartsWith(where, StringComparison.Ordinal));
        return known[where] = where switch
        {
            Cast => [.. game.Templates.Find("Vn/Cast")?.Children.Select(speaker => speaker.Name) ?? []],
            Items => [.. ItemsIn(sources).Select(item => $"class {item.item_class}")],
            Cues => [.. files.SelectMany(source => XElement.Parse(source.Text).Descendants("VoiceKey")).Select(cue => (string?)cue.Attribute("key") ?? "")],
            Words or ItemWords => KeysIn(sources, where),
            "story" => [.. files.Select(source => Path.ChangeExtension(source.Name["story/".Length..], null))],
            _ => [.. files.Where(source => source.Suffix is ".ogg" or ".svg").Select(source => source.BareName)],
        };
    }

    public static HashSet<string> KeysIn(IEnumerable<Source> sources, string where) =>
        [.. sources.Where(source => source.Name.StartsWith(where, StringComparison.Ordinal)).SelectMany(source => source.Rows).Select(row => row.Cells[0])];

    /// <summary>None when their table cannot be read, which its own check tells.</summary>
    public static List<Item> ItemsIn(IEnumerable<Source> sources)
    {
        try
        {
            return sources.FirstOrDefault(source => source.Name == Items) is { } table ? TableReader.Read<ItemData>(table.Text).items : [];
        }
        catch (Exception mistake) when (mistake is FormatException or XmlException)
        {
            return [];
        }
    }
}
