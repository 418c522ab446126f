using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Town;
using KRVBase;
using Plotwick;

namespace Fallowmere.Vn;

/// <summary>
/// The story variables, and which scene is to play next. A name is looked up among the variables of all saves, then among the
/// computed ones, then among those of this save; one that is set nowhere reads "0".
/// </summary>
public sealed class VNDataManager : DataContainerBase<VNDataManager>
{
    public const string VNScene = "vnScene";

    string characterSceneToLoad = "", sceneToLoad = "";
    GameSnapshot? beforeReplay;

    /// <summary>After each write: name, value, and whether the name read true before.</summary>
    public readonly GameEvent<string, string, bool> VNVariableSet = new();

    public VNDataDict? VNData { get; private set; }

    /// <summary>What the scene has brought, for the notices at its end.</summary>
    public List<ItemObject> ItemsRecieved { get; } = [];
    public List<TopicGirlTopics> unlockedTopics { get; } = [];

    /// <summary>A scene made by the game itself, to play instead of a stored one.</summary>
    public string DynamicSceneRaw { get; set; } = "";

    /// <summary>Folder "/" scene.</summary>
    public string SceneToLoad => characterSceneToLoad + "/" + sceneToLoad;

    /// <summary>How many scenes have followed each other since somebody spoke.</summary>
    public int SilentScenes { get; set; }

    /// <summary>Started from a debug tool, or by one that was: there may be no town to come back to.</summary>
    public bool FromDebug { get; private set; }

    /// <summary>A scene is being replayed from the gallery: the story must not change the game.</summary>
    public bool HasTargetSceneData => targetSceneData is not null;
    public SceneDataHolder? targetSceneData { get; private set; }
    public string ReplayedFrom { get; private set; } = "";

    /// <summary>The town was left only for a replay: until it is open again, that is no visit.</summary>
    public bool IsBackFromReplay { get; set; }

    /// <summary>The blocks that the replayed scene went through.</summary>
    public IReadOnlyList<string> blockPath => targetSceneData?.conditionRequirements ?? [];

    public override string? SaveSection => "vnVariableData";

    public override void OverrideInstance()
    {
        Instance = this;
        VNData = new();
    }

    public override void Load(Dictionary<string, object?>? section)
    {
        characterSceneToLoad = sceneToLoad = DynamicSceneRaw = "";
        (FromDebug, targetSceneData, beforeReplay, IsBackFromReplay, SilentScenes) = (false, null, null, false, 0);   // another game: nothing to come back to
        ItemsRecieved.Clear();
        unlockedTopics.Clear();
        UnlockBirthdayCommand.GirlsToPrompt.Clear();
        VNData?.FromDict(section);
    }

    public override Dictionary<string, object?> ToDict() => VNData?.ConvertToDict() ?? [];

    // ---- Variables ----

    public string GetData(string key)
    {
        if (VNData is null || string.IsNullOrWhiteSpace(key)) return "0";
        if (!HasTargetSceneData && GameUtility.GetGameData() is { } global && global.HasGlobalVariable(key)) return global.GetGlobalVariable(key);
        return HasSpecialVariable(key) ? SpecialVariables.Value(key) : VNData.GetData(key);
    }

    /// <summary>While this variable is set, the computed ones hold what was written: to test a story, and to see it again.</summary>
    public const string AllAsWritten = "IsDebug";

    public bool HasSpecialVariable(string key) => SpecialVariables.Has(key) && VNData?.GetData(AllAsWritten) != "1";

    public bool GetBool(string key) => GetData(key) == "1";

    public void SetData(string key, string data)
    {
        if (string.IsNullOrWhiteSpace(key))
        {
            RuntimeConsole.Warning("Settng empty variable- exiting");
            return;
        }
        if (VNData is null)
        {
            RuntimeConsole.Warning("No VN Data availlable");
            return;
        }
        bool wasTrue = GetBool(key);
        VNData.SetVariable(key, data);
        if (!wasTrue && GetBool(key)) unlockedTopics.AddRange(GameLoader.Instance.TopicsData.GetUnlockedTopicsByUnlockVariable(key));
        VNVariableSet.Invoke(key, data, wasTrue);
    }

    public void SetData(string key, int data) => SetData(key, data.ToString(CultureInfo.InvariantCulture));
    public void SetData(string key, bool data) => SetData(key, data ? "1" : "0");

    /// <summary>For all saves, past and to come.</summary>
    public static void SetGlobalVariable(string key, string data)
    {
        GameUtility.GetGameData()?.SetGlobalVariable(key, data);
        GameStateManager.Instance?.PersistGameData();
    }

    /// <summary>What a name stands for in a condition: computed variables come first there.</summary>
    public static string ConditionValue(string name) => Instance switch
    {
        null => "0",
        { } data when data.HasSpecialVariable(name) => SpecialVariables.Value(name),
        { } data => data.GetData(name),
    };

    // ---- The scene to play ----

    public void LoadVNScene(string character, string scene, bool loadScene, bool isDebug = false)
    {
        (characterSceneToLoad, sceneToLoad, FromDebug) = (character, scene, isDebug);
        RuntimeConsole.Log($"Loading scene with {SceneToLoad}: {character}: {scene}");
        KeepMusic();
        if (loadScene) SceneService.Needed.LoadScene(VNScene, fadeOut: false);
    }

    /// <param name="key">Folder "/" scene.</param>
    public void LoadVNScene(string key, bool loadScene)
    {
        var (folder, scene) = Split(key);
        LoadVNScene(folder, scene, loadScene);
    }

    /// <summary>The present story leads to this one, and both back to the same place.</summary>
    public void GoOnWith(string key)
    {
        var (folder, scene) = Split(key);
        LoadVNScene(folder, scene, loadScene: false, FromDebug);
    }

    internal static (string Folder, string Scene) Split(string key) => key.IndexOf('/') is var slash && slash < 0 ? ("", key) : (key[..slash], key[(slash + 1)..]);

    /// <summary>Plays a scene without a game around it, for whoever writes it.</summary>
    /// <param name="key">Folder "/" scene.</param>
    /// <param name="time">Hour and minute, as 1330.</param>
    public void Preview(string key, int time)
    {
        TimeDataContainer.Needed.SetDateTime(time / 100, time % 100);
        if (PlayerDataContainer.Instance is { SquireName: "" } player) player.SquireName = LocalizationService.GetLocalizedText("squireText");
        var (folder, scene) = Split(key);
        SceneDownloaderHelper.LoadScene(folder, scene, () => LoadVNScene(folder, scene, loadScene: true, isDebug: true), asks: false);
    }

    /// <summary>Makes a scene of one block from these rows, with the usual end.</summary>
    public void GenerateDynamicScene(params string[] commandsToAdd)
    {
        string block = Chance.Looks.Next(1, 9_999_999).ToString(CultureInfo.InvariantCulture);
        // Makes a waiting time change while the screen is black.
        string closing = ChangeBGCommand.BuildChangeBGCommand("endscenetimechange", "", "1", "0.5", "Fade");
        DynamicSceneRaw = string.Join('\n', ["Generated Scene", Block.BuildCommand(block), .. commandsToAdd, closing, "endScene", "endBlock"]);
        KeepMusic();
    }

    /// <summary>To see whether scenes can be made at all.</summary>
    public void TestBuildDynamicScene() => GenerateDynamicScene(
        ChangeToCurrentLocationBGCommand.BuildChangeToCurrentLocationBGCommand("", "0", "1.5", "Black"),
        ShowSplitCharacterCommand.BuildCommand("Ruzaru", "concerned", "Show", "Middle"),
        Plotwick.Say.BuildCommand("Ruzaru", "Nano", "HARRO!", ""));

    /// <summary>A story that asks for none has that of its place.</summary>
    static void KeepMusic() => SoundService.Instance?.DontStopSoundOnUnload();

    public void ClearDynamicScene() => DynamicSceneRaw = "";

    /// <summary>The bundle with the voices of this scene alone.</summary>
    public string GetSceneBundle() => "va/" + (sceneToLoad == "" ? "tutorial1-1" : sceneToLoad.ToLowerInvariant().Replace("_", ""));

    /// <summary>A replay begins. Call it before anything is changed for the replay.</summary>
    /// <param name="returnTo">The scene to which it leads back.</param>
    public void SetSceneData(SceneDataHolder toSet, string returnTo = QLDataContainerManager.TownScene)
    {
        beforeReplay ??= new();
        (targetSceneData, ReplayedFrom) = (toSet, returnTo);
    }

    /// <summary>The replay is over: the game is again as it was.</summary>
    public void ClearSceneData()
    {
        var before = beforeReplay;
        (targetSceneData, beforeReplay) = (null, null);
        before?.Restore();
        IsBackFromReplay = before is not null;
    }
}
