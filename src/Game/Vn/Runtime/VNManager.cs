using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using Plotwick;

namespace Fallowmere.Vn;

public enum VN_STATUSES { STARTING, RUNNING, ENDIING, WAITING_INPUT }

/// <summary>
/// The runtime of the scene "vnScene": loads the script that the variable store names, plays it, and goes back to where the
/// story came from. Every command asks it for the reading mode.
/// </summary>
public sealed partial class VNManager : LastEnabled<VNManager>
{
    public const string SceneStartMessage = "StartScene";

    const string TitleScene = "mainMenuScene";

    /// <summary>Seconds without a command after which a scene counts as stuck. Choices start their block a moment late.</summary>
    const float StuckAfter = 1;

    /// <summary>More scenes that load each other before anybody speaks are a circle, and the player sits in the dark.</summary>
    const int MostSilentScenes = 5;

    /// <summary>The speakers, by the names of their objects.</summary>
    public List<Character> _VNCharacters = [];

    /// <summary>All who stand below it are speakers.</summary>
    public SceneObject? cast;
    public string defaultSpeaker = KRVCommandConverter.DefaultSpeaker;

    /// <summary>The engine scene to go back to.</summary>
    public string prevScene = QLDataContainerManager.TownScene;

    [NotAuthored] public VN_STATUSES VN_Status;

    bool fromDynamicScene;
    float idleTime;

    public List<Character> VNCharacters => _VNCharacters;
    public string DefaultSpeaker => defaultSpeaker;

    public Flowchart? CurrentVNScene { get; private set; }

    protected override void OnActivated()
    {
        base.OnActivated();
        if (cast is not null) _VNCharacters = cast.GetAllInChildren<Character>(includeInactive: true);
        Listen(BlockSignals.OnBlockStart, MarkAsPlayed);
        Listen(BlockSignals.OnCommandExecute, (_, command, _) =>
        {
            if (command is Say or Menu && VNDataManager.Instance is { } data) data.SilentScenes = 0;
        });
    }

    /// <summary>However the player leaves a story that he sees again: the game is as it was before anything else opens.</summary>
    protected override void OnDeactivated() => VNDataManager.Instance?.ClearSceneData();

    /// <summary>After all others of the scene have been activated, so that the stage is there.</summary>
    protected override void OnStarted()
    {
        if (VNDataManager.Instance is null)
        {
            RuntimeConsole.Warning("No VN Data manager found- creating one");
            Add<VNDataManager>();
        }
        LoadVNScene(VNDataManager.Instance?.SceneToLoad ?? "");
    }

    // ---- Beginning ----

    /// <summary>Plays a scene in place of the present one: the waiting generated one, or else the stored one of this key.</summary>
    /// <param name="key">Folder "/" scene.</param>
    public void LoadVNScene(string key)
    {
        DeleteCurrentScene();
        try
        {
            if (VNDataManager.Instance is { } data && ++data.SilentScenes > MostSilentScenes) throw new InvalidDataException("scenes lead to each other, and nobody speaks");
            PlayScript(TakeGeneratedScript() ?? StoredScript(key) ?? throw new FileNotFoundException("there is no such script"));
            if (!HasClock(key)) GameMenuUITime.Instance?.Object.SetActive(false);
        }
        catch (Exception error)
        {
            Fail($"Scene '{key}' cannot be played: {error.Message}");
        }
    }

    /// <summary>A story that is seen again moves none, and it would soon be wrong.</summary>
    bool HasClock(string key) => VNDataManager.Instance is not { HasTargetSceneData: true } && (fromDynamicScene || GameStories.HasHour(key));

    string? TakeGeneratedScript()
    {
        fromDynamicScene = VNDataManager.Instance is { DynamicSceneRaw: not "" };
        if (!fromDynamicScene) return null;
        string script = VNDataManager.Instance!.DynamicSceneRaw;   // just seen
        VNDataManager.Instance.ClearDynamicScene();
        return script;
    }

    /// <param name="key">Folder "/" scene.</param>
    public static string? StoredScript(string key)
    {
        if (key is "" or "/") key = GameStories.Prologue;
        var (folder, scene) = key.Split('/') is [var first, var second] ? (first, second) : ("", key);
        return AssetService.Instance?.GetEncryptedFileData($"{AssetBundleConstants.VN_SCENES}/{folder}", scene);
    }

    public static bool HasStory(string key) => StoredScript(key) is not null;

    void PlayScript(string script)
    {
        var scene = new SceneObject("Scene", Object);
        CurrentVNScene = scene.Add<Flowchart>();
        var converter = scene.Add<KRVFlowchartExtension>();
        if (!converter.ParseFlowchartString(script)) throw new InvalidDataException(converter.Mistake);
    }

    /// <summary>Loads what the commands will show, so that nothing stutters later.</summary>
    public void CachePortraits(Flowchart flowchart)
    {
        foreach (var block in flowchart.Blocks)
            foreach (var command in block.CommandList)
                try
                {
                    command.CacheAssets();
                }
                catch (Exception error)
                {
                    RuntimeConsole.Exception(error, command.ToString());   // the story is worth more than one picture
                }
    }

    public void StartVNScene(Flowchart flowchart)
    {
        CurrentVNScene = flowchart;
        AnalyticsService.Instance?.StartVNScene(VNDataManager.Instance?.SceneToLoad ?? "");
        VN_Status = VN_STATUSES.RUNNING;
        flowchart.SendPlotwickMessage(SceneStartMessage);
    }

    void DeleteCurrentScene()
    {
        CurrentVNScene.Live()?.Object.Destroy();
        CurrentVNScene = null;
    }

    void MarkAsPlayed(Block block)
    {
        if (fromDynamicScene || CurrentVNScene is not { } script || block.GetFlowchart() != script || VNDataManager.Instance is not { } data) return;
        if (GameUtility.GetGameData() is { } record && !record.IsTold(data.SceneToLoad)) record.SetFirstTelling(data.SceneToLoad, FirstTelling.Note(script));
        VNDataManager.SetGlobalVariable(GameData.BlocksOf(data.SceneToLoad) + block.BlockName, "1");
    }

    // ---- Ending ----

    /// <summary>The last command has begun. From here on nothing is skipped or read by itself.</summary>
    public void BeginEnd()
    {
        if (IsSkipping) ToggleSkip();
        if (IsAutoMode) ToggleAutoNext();
        if (IsInstantSkip) SetNormalFlow();
        VN_Status = VN_STATUSES.ENDIING;
    }

    protected override void Tick()
    {
        bool isStuck = VN_Status == VN_STATUSES.RUNNING && CurrentVNScene is { CurrentBlock: null or { State: ExecutionState.Idle } };
        idleTime = isStuck ? idleTime + Time.Delta : 0;
        if (idleTime < StuckAfter) return;
        idleTime = 0;
        EndStuckScene(CurrentVNScene!);   // stuck scenes are there
    }

    /// <summary>A path has run out without an end. The scene ends as if it had one, so that nothing gained is lost.</summary>
    void EndStuckScene(Flowchart flowchart)
    {
        RuntimeConsole.Error($"Scene '{VNDataManager.Instance?.SceneToLoad}': nothing follows block '{flowchart.CurrentBlock?.BlockName}'");
        AddEnd(flowchart).StartExecution();
    }

    /// <summary>For a scene that has none where it is needed.</summary>
    public static Block AddEnd(Flowchart flowchart)
    {
        var end = flowchart.CreateBlock("");
        end.Add(ScriptKeys.All.Find("endScene")!.Create());   // a key of the game
        return end;
    }

    /// <summary>Who speaks or asks must be seen, whatever the script has done to the light.</summary>
    public static void LightUp()
    {
        if (TransitionHandler.Instance is { StaysBlack: true })
            TransitionHandler.Instance.FadeInScene(false);
    }

    /// <summary>Goes back and tells the player.</summary>
    public void Fail(string message)
    {
        RuntimeConsole.Error(message);
        SceneService.Instance?.AddReturnAction(ReturnScene, () => PopupService.Instance?.ShowConfirmationPopup(null,
            LocalizationService.GetLocalizedText("sceneFailedText"), LocalizationService.GetLocalizedText("sceneFailedHintText")));
        EndVNScene();
    }

    public void EndVNScene()
    {
        VN_Status = VN_STATUSES.ENDIING;
        if (VNDataManager.Instance is { } story) story.SilentScenes = 0;
        string next = ReturnScene;
        try
        {
            Keep();
        }
        finally
        {
            SceneService.Needed.LoadScene(next, next == prevScene ? WhenBack : null, fadeOut: false);   // whatever a listener of the clock does
        }
    }

    /// <summary>Where the player goes afterwards: rather to the title than nowhere.</summary>
    string ReturnScene
    {
        get
        {
            string scene = VNDataManager.Instance switch
            {
                { HasTargetSceneData: true } data => data.ReplayedFrom,
                { FromDebug: true } => TitleScene,
                _ => prevScene,
            };
            return GameLoop.Current.Templates.HasScene(scene) ? scene : TitleScene;
        }
    }
}
