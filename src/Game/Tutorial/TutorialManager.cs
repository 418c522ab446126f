using Fallowmere.Core;
using Fallowmere.Town;

namespace Fallowmere.Tutorial;

/// <summary>
/// Leads the player through what is new to him, one phase at a time. Each is a row of "content/templates/Town/Lessons.xml", which also
/// says what follows it; stories begin a chain with "runTutorial". The game remembers the number, so a lesson goes on after a start.
/// </summary>
public sealed class TutorialManager : LastEnabled<TutorialManager>
{
    /// <summary>The story variable of a player who wants no lessons.</summary>
    public const string KnowsTheWay = "knows_the_way";

    public List<TutorialPhase> phases = [];

    /// <summary>Another phase has begun, or none is left.</summary>
    public readonly GameEvent OnPhaseChanged = new();

    public TUTORIAL_PHASES LastTutorialPhase { get; private set; }
    public TUTORIAL_PHASES CurrentTutorialPhase { get; private set; }
    public TutorialPhase? ActivePhase { get; private set; }

    /// <summary>Somebody leads the player by the hand. In a later play-through he is only told what is different.</summary>
    public static bool IsTutorial => Stored is not (TUTORIAL_PHASES.ZERO or TUTORIAL_PHASES.NG_PLUS_TUTORIAL);

    static TUTORIAL_PHASES Stored => QLDataContainerManager.Instance?.currentTutorialPhase ?? TUTORIAL_PHASES.ZERO;

    protected override void OnActivated()
    {
        base.OnActivated();
        Listen(SceneService.Needed.OnSceneLoaded, Instance_OnSceneLoaded);
    }

    /// <summary>Where the last scene of the town, or the last start, has left off. A story may have begun something else by now.</summary>
    void Instance_OnSceneLoaded(Scene scene)
    {
        if (Stored != CurrentTutorialPhase) RunTutorialPhase(Stored);
    }

    protected override void Tick() => ActivePhase?.UpdatePhase();

    protected override void OnDeactivated() => ActivePhase?.DeInitPhase();

    public TutorialPhase? GetActivePhase(TUTORIAL_PHASES phase) => phases.Find(other => other.phase == phase);

    public void RunTutorialPhase(TUTORIAL_PHASES phase)
    {
        if (GetActivePhase(phase) is null) phase = TUTORIAL_PHASES.ZERO;   // from a save, or a story whose lesson has no row: nobody would ever end it
        RuntimeConsole.Log($"Runnign phase {phase} {GameLoop.Current.Scenes.Active.Name}");
        ActivePhase?.DeInitPhase();   // whatever it has taken over is free again
        (LastTutorialPhase, CurrentTutorialPhase) = (CurrentTutorialPhase, phase);
        bool isNews = Stored != phase;
        QLDataContainerManager.Needed.currentTutorialPhase = phase;
        ActivePhase = GetActivePhase(phase);
        if (isNews) SaveGame.Instance?.SaveGameOnMove();   // nobody is taught the same twice
        ActivePhase?.InitPhase();
        if (CurrentTutorialPhase != phase) return;   // it was over at once
        OnPhaseChanged.Invoke();
        if (phase == TUTORIAL_PHASES.ZERO) NewTownPlacesController.Instance?.TakeKeys();
    }

    public void RunNextPhase() => RunTutorialPhase(CurrentTutorialPhase + 1);

    // ---- What the town asks ----

    /// <summary>A story of the tutorial begins in the next place that the squire enters.</summary>
    public bool HasEvent => ActivePhase is VNPhase;

    /// <summary>One waits where he is being sent.</summary>
    public bool WillHaveEvent => ActivePhase is LocationPhase { toMap: true } && GetActivePhase(CurrentTutorialPhase + 1) is VNPhase;

    public bool WillHaveEventAt(TownLocations node) => WillHaveEvent && ActivePhase is LocationPhase { targetLocation: var target } && target == node;

    public void PlayEvent() => (ActivePhase as VNPhase)?.playEvent();
}
