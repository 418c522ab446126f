using Fallowmere.Town;

namespace Fallowmere.Core;

/// <summary>
/// The story scenes that can be played again, heroine by heroine, from the tables "SceneList_...": a header, then a line a scene
/// with path, type, conditions in quotes with "|" between, and block.
/// </summary>
public sealed class SceneDataContainer : DataContainerBase<SceneDataContainer>
{
    public List<SceneDataHolder> RozyScenes { get; private set; } = [];
    public List<SceneDataHolder> BeatriceScenes { get; private set; } = [];
    public List<SceneDataHolder> GiselleScenes { get; private set; } = [];
    public List<SceneDataHolder> RuzaruScenes { get; private set; } = [];
    public List<SceneDataHolder> VelScenes { get; private set; } = [];
    public List<SceneDataHolder> OtherScenes { get; private set; } = [];

    public override void OverrideInstance()
    {
        Instance = this;
        RozyScenes = Read("Rozy");
        BeatriceScenes = Read("Beatrice");
        GiselleScenes = Read("Giselle");
        RuzaruScenes = Read("Ruzaru");
        VelScenes = Read("Vel");
        OtherScenes = [.. Read("Dizi"), .. Read("Others")];
    }

    /// <summary>The same for all games.</summary>
    public override void Load(Dictionary<string, object?>? section) { }

    public List<SceneDataHolder> GetScenesFor(Girls girl) => girl switch
    {
        Girls.FARMER => RozyScenes,
        Girls.PRINCESS => BeatriceScenes,
        Girls.NURSE => GiselleScenes,
        Girls.WARRIOR => VelScenes,
        Girls.HANDMAIDEN => RuzaruScenes,
        _ => OtherScenes,
    };

    /// <summary>Missing lists are reported by the asset service and count as empty.</summary>
    static List<SceneDataHolder> Read(string name) =>
        Parse(AssetService.Instance?.GetEncryptedFileData(DataTables.MainFolder, "SceneList_" + name) ?? "");

    public static List<SceneDataHolder> Parse(string text)
    {
        // A list of conditions may go on in the next line after a semicolon.
        var lines = text.ReplaceLineEndings("\n").Replace(";\n", "|").Split('\n');
        return [.. lines.Skip(1).Where(line => line.Split(',')[0] != "").Select(SceneDataHolder.FromRow).OfType<SceneDataHolder>()];
    }
}

/// <summary>A block of a story script that can be played again.</summary>
public sealed record SceneDataHolder(string scenePath, string commandType, IReadOnlyList<string> conditionRequirements, string blockName)
{
    /// <summary>The first scene of a new game is played without a name of its own.</summary>
    const string FirstScene = "Prologue11/tutorial1-1";

    /// <summary>Null, with a warning, for a row that lacks a column; null for one without a block.</summary>
    public static SceneDataHolder? FromRow(string row)
    {
        if (row.Split(',') is not [var path, var type, var conditions, var block, ..])
        {
            RuntimeConsole.Warning($"Col {row} invalid");
            return null;
        }
        if (block.Trim() == "") return null;
        return new(path.Trim().Replace(".txt", "").Replace('\\', '/'), type.Trim(),
            conditions.Replace("\"", "").Split('|', StringSplitOptions.TrimEntries), block.Trim());
    }

    /// <summary>All its conditions have been met in some play-through. Without conditions it stays locked.</summary>
    public bool IsUnlocked
    {
        get
        {
            string prefix = "[VNSCENE]" + (scenePath == FirstScene ? "/" : scenePath) + ":";
            return GameUtility.GetGameData() is { } record && conditionRequirements.Count > 0
                && conditionRequirements.All(condition => record.GetGlobalVariable(prefix + condition) == "1");
        }
    }
}
