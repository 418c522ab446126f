using System.Text.RegularExpressions;
using Fallowmere.Core;

namespace Fallowmere.ContentBuilder;

/// <summary>What may lie in the content folder, and what becomes of it. What is none of these would be missing in the game, so the build tells it.</summary>
/// <param name="Place">A word in capitals stands for any name, also with folders in it (TABLE has none); what is in brackets may be missing.</param>
/// <param name="Endings">Any, if there are none.</param>
/// <param name="IsCopied">The game reads it as it stands.</param>
/// <param name="Bundle">Puts it where the game finds it. What has neither serves the build or people.</param>
/// <param name="Hint">What else there is to say of it.</param>
public sealed record ContentKind(string Place, string Endings = "", bool IsCopied = false, Action<Bundles, Source>? Bundle = null, string Hint = "")
{
    static readonly ContentKind[] All =
    [
        new("art/[FOLDER/]art", ".xml", Hint: " (how to draw the others)"),
        new("art/musicroom/ALBUM/NAME", ".svg", Hint: " (of music)"),
        new("art/FOLDER/NAME", ".svg", Bundle: (all, drawing) => all.AddDrawing(drawing), Hint: ", which may hold any other picture as an <image>"),
        new("art/FOLDER/expressions", ".json", Bundle: (all, faces) => all.Add(faces.Folder["art/".Length..], Bare(faces))),
        new("clips/NAME", ".json .ogg .txt", IsCopied: true),
        new("fonts/NAME", ".ttf .otf .xml .txt", IsCopied: true),
        new("licences/NAME", ".txt .md", IsCopied: true),
        new("machines/NAME", ".xml", IsCopied: true),
        new("mods/README", ".md", Hint: ", which tells where mods belong"),
        new("music/NAME", ".ogg", Bundle: (all, piece) => all.Add("bgm/" + piece.BareName, Bare(piece))),
        new("music/NAME", ".abc", Hint: " (its score)"),
        new("puppets/NAME", ".xml", IsCopied: true),
        new("resources/NAME", Bundle: (all, asset) => all.Add(Resources.BundleName, asset with { Name = asset.Name["resources/".Length..] })),
        new("scenes/NAME", ".xml", IsCopied: true),
        new("settings/NAME", ".json", IsCopied: true),
        new("sounds/NAME", ".ogg", Bundle: (all, sound) => all.Add("sounds", Bare(sound))),
        new("sounds/NAME", ".py", Hint: " (how to make them)"),
        new("story/FOLDER/SCENE", ".tsv", Bundle: (all, scene) => all.AddText("VNScenes" + scene.Folder["story".Length..], scene)),
        new("tables/TABLE", ".xml .json .csv .txt", Bundle: (all, table) => all.AddText(DataTables.MainFolder, table)),
        new("tables/Campaign/TABLE", ".xml", Bundle: AddTable),
        new("tables/GiftResponses/TABLE", ".tsv", Bundle: AddTable),
        new("tables/Greetings/TABLE", ".tsv", Bundle: AddTable),
        new("tables/SceneConditions/TABLE", ".csv", Bundle: AddTable),
        new("tables/Shop/TABLE", ".txt", Bundle: AddTable),
        new("templates/bundles/FOLDER/NAME", ".xml", IsCopied: true, (all, thing) => all.Add(thing.Folder["templates/bundles/".Length..], thing with { Name = thing.BareName + AssetKinds.TemplateSuffix })),
        new("templates/NAME", ".xml", IsCopied: true),
        new("texts/localized[/NAME]", ".csv"),
        new("texts/vntext[/NAME]", ".csv"),
        new("texts/xmlloc[/NAME]", ".csv"),
        new("texts/translated", ".tsv"),
        new("texts/unwanted", ".tsv"),
        new("voices/FOLDER/ID", ".ogg", Bundle: (all, voice) => all.Add("va" + voice.Folder["voices".Length..], Bare(voice))),
        new("voices/murmured", ".tsv"),
        new("[FOLDER/]NAME", ".md"),   // for people
    ];

    /// <summary>Of editors, table programs and file managers: locks, copies, and what they know of a folder.</summary>
    static readonly Regex Leftover = new(@"(^|[/\\])([.~#]|(Thumbs\.db|desktop\.ini)$)|[~#]$|\.(bak|orig|tmp)$", RegexOptions.IgnoreCase);

    readonly string[] endings = Endings.Split(' ', StringSplitOptions.RemoveEmptyEntries);
    readonly Regex form = new("^" + Regex.Replace(Place.Replace("[", "(").Replace("]", ")?"), @"\b(?!README)[A-Z]+\b", word => word.Value == "TABLE" ? "[^/]+" : ".+") + "$");

    string Folder => Place.Split('/')[0];

    static void AddTable(Bundles all, Source table) => all.AddText(Path.GetFileName(table.Folder), table);
    static Source Bare(Source file) => file with { Name = Path.GetFileName(file.Name) };

    /// <param name="name">Below the content folder.</param>
    public static bool IsLeftover(string name) => Leftover.IsMatch(name);

    public static ContentKind? Of(Source file) => Array.Find(All, kind => kind.Takes(file) && kind.Fits(file));

    bool Takes(Source file) => endings.Length == 0 || endings.Contains(file.Suffix);
    bool Fits(Source file) => form.IsMatch(Path.ChangeExtension(file.Name, null));

    /// <summary>For a file that is of no kind.</summary>
    public static string WhereInstead(Source file)
    {
        string folder = file.Name.Split('/')[0];
        var folders = All.SkipLast(1).Select(kind => kind.Folder).Distinct().ToList();
        if (!folders.Contains(folder))
            return Spelling.Closest(folder, folders) is { Length: > 0 } closest ? $"there is no folder '{folder}'{closest}" : $"nothing would read this: here are only the folders {string.Join(", ", folders)}";
        var here = Array.FindAll(All, kind => kind.Folder == folder);
        var near = new[] { here.Where(kind => kind.Fits(file)), here.Where(kind => kind.Takes(file)), here }.First(kinds => kinds.Any());
        return $"nothing would read this: here belongs {string.Join(", or ", near.Select(kind => kind.Place.Replace("[", "").Replace("]", "") + kind.Endings.Replace(" ", " or ") + kind.Hint))}";
    }
}
