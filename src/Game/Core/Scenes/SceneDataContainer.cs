using Fallowmere.Town;
using Fallowmere.Vn;

namespace Fallowmere.Core;

/// <summary>
/// The stories that can be seen again, heroine by heroine. The build makes a list for each out of all scripts: a header, then a line a
/// story with path, type, the blocks that must have run with "|" between, and title. A list written by hand may go on in the next line behind a ";".
/// </summary>
public sealed class SceneDataContainer : DataContainerBase<SceneDataContainer>
{
    /// <summary>Begins the names of the lists; behind it stands a heroine's name or that of all others.</summary>
    public const string ListName = "SceneList_", Others = "Others";

    readonly Dictionary<Girls, List<SceneDataHolder>> scenes = [];

    public IEnumerable<SceneDataHolder> All => scenes.Values.SelectMany(list => list);

    public override void OverrideInstance()
    {
        Instance = this;
        for (var girl = Girls.FARMER; girl <= Girls.NOTGIRL; girl++)
            scenes[girl] = Parse(AssetService.Instance?.GetEncryptedFileData(DataTables.MainFolder, ListName + (girl == Girls.NOTGIRL ? Others : HeroineFiles.Of(girl).Name)) ?? "");
    }

    /// <summary>The same for all games.</summary>
    public override void Load(Dictionary<string, object?>? section) { }

    /// <param name="girl">Any other number for stories without a heroine of their own.</param>
    public List<SceneDataHolder> GetScenesFor(Girls girl) => scenes.GetValueOrDefault(girl) ?? scenes[Girls.NOTGIRL];

    public static List<SceneDataHolder> Parse(string text) =>
        [.. CsvReader.Read(text.ReplaceLineEndings("\n").Replace(";\n", "|")).Skip(1).Select(row => row.Cells).Where(cells => cells[0] != "")
            .Select(SceneDataHolder.FromRow).OfType<SceneDataHolder>().Where(scene => scene.blockName != "")];
}

/// <summary>A story that can be seen again.</summary>
/// <param name="commandType"><see cref="Topic"/> for what a heroine can be asked about.</param>
/// <param name="conditionRequirements">Blocks of its script. The first is its beginning; others tell the way that it went.</param>
/// <param name="blockName">Its title in English; of a topic the key of its caption.</param>
public sealed record SceneDataHolder(string scenePath, string commandType, IReadOnlyList<string> conditionRequirements, string blockName)
{
    public const string Story = "STORY", Topic = "TOPIC", TitleKey = "scenelist_";

    /// <summary>Null, with a warning, for a row that lacks a column.</summary>
    public static SceneDataHolder? FromRow(string[] row)
    {
        if (row is [var path, var type, var conditions, var title, ..])
            return new(path.Trim().Replace(".txt", "").Replace('\\', '/'), type.Trim(), conditions.Split('|', StringSplitOptions.TrimEntries), title.Trim());
        RuntimeConsole.Warning($"Col {string.Join(',', row)} invalid");
        return null;
    }

    public string Title
    {
        get
        {
            if (commandType == Topic) return LocalizationService.GetXMLLocalizedText(blockName);
            string key = TitleKey + scenePath, text = LocalizationService.GetLocalizedVNText(key);
            return text == key ? blockName : text;
        }
    }

    /// <summary>The first scene of a new game is played without a name of its own.</summary>
    public string ToldAs => scenePath == GameStories.Prologue ? "/" : scenePath;

    /// <summary>It was told in some play-through, and went this way if it names one. Its beginning alone may have another name in a mod.</summary>
    public bool IsUnlocked => GameUtility.GetGameData() is { } record && conditionRequirements switch
    {
        [] => false,
        [_] => record.IsTold(ToldAs),
        _ => conditionRequirements.All(block => record.GetGlobalVariable(GameData.BlocksOf(ToldAs) + block) == "1"),
    };
}
