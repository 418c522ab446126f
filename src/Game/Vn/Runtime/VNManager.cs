using Fallowmere.Core;
using KRVBase;
using Plotwick;

namespace Fallowmere.Vn;

public enum VN_STATUSES { STARTING, RUNNING, ENDIING, WAITING_INPUT }

/// <summary>
/// The runtime of the scene "vnScene": loads the script that the variable store names, plays it, and goes back to where the
/// story came from. Every command asks it for the reading mode.
/// </summary>
public sealed partial class VNManager : Component
{
    public const string SceneStartMessage = "StartScene";
    public const float PUNCTUATION_PAUSE_TIME = .05f, TEXT_SPEED_MULTIPLIER = 100;

    static VNManager? instance;

    /// <summary>The speakers, by the names of their objects.</summary>
    public List<Character> _VNCharacters = [];
    public string defaultSpeaker = KRVCommandConverter.DefaultSpeaker;

    /// <summary>The engine scene to go back to.</summary>
    public string prevScene = "gameSceneV2";

    public static VNManager? Instance => instance.Live();

    public List<Character> VNCharacters => _VNCharacters;
    public string DefaultSpeaker => defaultSpeaker;

    [NotAuthored] public VN_STATUSES VN_Status;

    public Flowchart? CurrentVNScene { get; private set; }

    protected override void OnActivated()
    {
        if (Instance is null) instance = this;
    }

    public void CachePortraits(Flowchart flowchart) { }

    public void StartVNScene(Flowchart? flowchart)
    {
        CurrentVNScene = flowchart ?? CurrentVNScene;
        if (CurrentVNScene is null)
        {
            RuntimeConsole.Error("No scene found");
            return;
        }
        VN_Status = VN_STATUSES.RUNNING;
        CurrentVNScene.SendPlotwickMessage(SceneStartMessage);
    }
}
