using Fallowmere.Live;
using Fallowmere.Town;
using Fallowmere.Tutorial;
using KRVBase;

namespace Fallowmere.Core;

/// <summary>
/// The running game: its containers, and what belongs to none of them. A game begins through <see cref="StartNewGame"/>, or
/// <see cref="GameLoader.LoadGame"/>, <see cref="ManualLoad"/> and <see cref="SetUpGame"/>.
/// </summary>
public sealed partial class QLDataContainerManager : DataContainerManagerBase<QLDataContainerManager>
{
    /// <summary>Seconds from one milking of the cow to the next.</summary>
    public const int MILK_RECOVERY_TIME = 21 * 60 * 60;

    public const string TownScene = "gameSceneV2";

    // ---- Of this play-through ----

    [NotAuthored] public TUTORIAL_PHASES currentTutorialPhase;

    /// <summary>Stamp of the version that began it.</summary>
    [NotAuthored] public string GameSaveVer = "";

    public DIFFICULTIES CurrentDifficulty { get; set; } = DIFFICULTIES.NORMAL;

    /// <summary>The slot of the running game.</summary>
    public int SaveSlot
    {
        get => (GameStateManager.Instance?.GamePlayer as GamePlayer)?.Slot ?? GameConstants.GAME_AUTOSAVE_SAVE_SLOT;
        set => GameUtility.GetGamePlayer().Slot = value;
    }

    /// <summary>What the save screens show of it.</summary>
    public SaveDataContainer SaveDataContainer { get; private set; } = new();

    // ---- Of the account, as the server told it ----

    public SquireData Server_SquireData { get; } = new();
    public int Gems => Server_SquireData.Gems;

    // ---- Set in the scene ----

    public GameMultipliers NormalMultiplier = new(), EasyMultiplier = new();

    /// <summary>Exceptions from what a new game plus forgets, see <see cref="ComesAgain"/>: whose stories stay known, and what is forgotten besides.</summary>
    public List<string> VN_VarsToKeep = [], VN_VarsToRemove = [];

    public GameMultipliers CurrentMultipliers => CurrentDifficulty == DIFFICULTIES.EASY ? EasyMultiplier : NormalMultiplier;

    /// <summary>The player has seen an ending.</summary>
    public bool HasSaveClearData =>
        Heroines.Any(girl => girl.Cleared) || GameUtility.GetGameStateManager()?.GamePlayer is GamePlayer { NewGamePlusCount: > 0 };

    /// <summary>Seconds until the cow can be milked; negative once she can.</summary>
    public int timeTillMilk => (int)(MILK_RECOVERY_TIME + (EnergyDataContainer.Instance?.TimeSinceMilked ?? 0) - KRVBaseUtilities.CurrentServerTimeStamp);
    public bool HasVuvadMilk => timeTillMilk <= 0;

    static IEnumerable<GirlController> Heroines => GirlsDataContainer.Instance?.GirlsList ?? [];

    public override void OverrideInstance() => Instance = this;

    protected override void Init()
    {
        base.Init();
        RegisterSections();
    }
}
