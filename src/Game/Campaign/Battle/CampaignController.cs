using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Tutorial;

namespace Fallowmere.Campaign;

public enum CampaignStates { INITIALIZING, SELECTING_ACTION, RESOLVING_ACTIONS, TRANSISTIONING, END }

/// <summary>
/// Runs one battle: the squire and his knight against the waves of a stage. Here are its parts and what others may ask; the waves, the
/// turns, the player's controls and the end have files of their own. It needs no screen: without one the rules run all the same.
/// </summary>
public sealed partial class CampaignController : LastEnabled<CampaignController>
{
    /// <summary>The place of the knight, then that of the squire.</summary>
    public List<FieldPosition> alliedPositions = [];

    /// <summary>In the order in which enemies act.</summary>
    public List<FieldPosition> enemyPositions = [];

    public CampaignSpawner mobSpawner = null!;   // every battle scene names it
    public BanterSystem? banterSystem;
    public CampaignSayDialogue? sayDialogue;
    public CampaignUIController? m_CampaignUIController;
    public InputManager? inputManager;
    public SceneObject? goldPotTemplate;

    /// <summary>Inactive until the first battle of a game.</summary>
    public SceneObject? tutorialManager;
    public LimitBreakTutorial? limitBreakTutorial;

    [NotAuthored] public CampaignCharacterController? squire, knight;

    /// <summary>All who have taken part, the fallen too.</summary>
    [NotAuthored] public List<CampaignCharacterController> battleCharacters = [];

    /// <summary>Of each wave the units by their places.</summary>
    [NotAuthored] public List<List<CampaignCharacterController?>> waves = [];

    [NotAuthored] public List<GoldPot> goldpots = [];

    // Event objects, which may be swapped or held.
    [NotAuthored] public GameEvent OnCampaignStateChangedEvent = new(), OnTurnEndEvent = new(), OnAnyButtonPressedEvent = new();
    [NotAuthored] public WaveStartEvent OnWaveStartEvent = new();

    /// <summary>An action is about to run.</summary>
    public event Action<CampaignAction>? OnAssignCurrentAction;

    public CampaignAchievementManager campaignAchievementManager { get; } = new();
    public CampaignStates CampaignState { get; private set; }
    public CampaignAction? CurrentAction { get; private set; }
    public int CurrentRecievedGold { get; private set; }
    public int CurrentWaveIndex { get; private set; }

    public CampaignStage Stage { get; private set; } = new();

    bool HasTutorial => tutorialManager is not null && Data is { isTutorial: true };

    static CampaignDataContainer? Data => CampaignDataContainer.Instance;

    protected override void OnDeactivated() => inputManager?.DeInit(true);

    protected override void OnStarted()
    {
        SetControlsActive(false);
        if (Data is { SelectedCampaignStage: { } stage, playerUnits.Count: 2 })
        {
            Stage = stage;
            StartRoutine(LoadCharacters());
            return;
        }
        RuntimeConsole.Error("No battle was chosen: begin it on the map");
        SceneService.Needed.LoadScene(GameConstants.SCENE_MAIN_MENU);
    }

    // ---- Who is there ----

    /// <summary>The living, by their places.</summary>
    public List<CampaignCharacterController> GetCharactersOfSide(BattleSide side, CampaignCharacterController? except = null)
    {
        var units = new List<CampaignCharacterController>();
        foreach (var place in GetSidePositions(side))
            if (place.AssignedCharacterController.Live() is { IsAlive: true } unit && unit != except) units.Add(unit);
        return units;
    }

    public List<FieldPosition> GetSidePositions(BattleSide side) => side == BattleSide.ENEMY ? enemyPositions : alliedPositions;
    public bool CheckIfAllInSideIsDead(BattleSide side) => GetCharactersOfSide(side).Count == 0;
    public CampaignCharacterController? FindCharacter(int entityID) => battleCharacters.Find(unit => unit.EntityID == entityID);

    /// <returns>False when nothing is said: then there is nothing to wait for.</returns>
    public bool SayDialogue(Queue<CampaignSayParams> lines, bool autoPlay, bool forcePlay) =>
        sayDialogue.Live()?.InitAndPlayText(lines, autoPlay, forcePlay) ?? false;
}
