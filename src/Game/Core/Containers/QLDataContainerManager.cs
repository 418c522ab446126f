using Fallowmere.Campaign;
using Fallowmere.Live;
using Fallowmere.Town;
using Fallowmere.Tutorial;
using Fallowmere.Vn;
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

    const string TownScene = "gameSceneV2";

    // ---- Of this play-through ----

    [NotAuthored] public TUTORIAL_PHASES currentTutorialPhase;

    /// <summary>Stamp of the version that began it.</summary>
    [NotAuthored] public string GameSaveVer = "";

    public DIFFICULTIES CurrentDifficulty { get; set; } = DIFFICULTIES.NORMAL;
    public int SaveSlot { get; set; }

    /// <summary>What the save screens show of it.</summary>
    public SaveDataContainer SaveDataContainer { get; private set; } = new();

    // ---- Of the account, as the server told it ----

    public SquireData Server_SquireData { get; } = new();
    public int Gems => Server_SquireData.Gems;

    // ---- Set in the scene ----

    public GameMultipliers NormalMultiplier = new(), EasyMultiplier = new();

    /// <summary>Story variables that a new game plus keeps, and those that it resets in any case.</summary>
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

    // ---- Beginning ----

    /// <summary>
    /// A game from its first day, whatever was played before. Only the name and the difficulty that the player has just chosen stay,
    /// and what belongs to the account.
    /// </summary>
    public void StartNewGame(int slot = GameConstants.GAME_AUTOSAVE_SAVE_SLOT)
    {
        var player = PlayerDataContainer.Needed;
        var (name, difficulty) = (player.SquireName, CurrentDifficulty);
        SetLoadedSlot(slot);
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        ManualLoad();
        (player.SquireName, CurrentDifficulty) = (name, difficulty);
        GameSaveVer = $"Save {GameData.SAVE_DATA_VERSION} : {GameData.VersionStamp}";
        SetUpGame(false);
    }

    /// <summary>The slot that "Continue" opens.</summary>
    public static void SetLoadedSlot(int slot)
    {
        Preferences.Current.SetInt(LoadedSlotKey, slot);
        Preferences.Current.Save();
    }

    static string LoadedSlotKey => GameData.PLAYER_PREFS_VERSION + GameConstants.SAVE_SLOT_LOADED;

    /// <summary>Opens the scene of the game that the containers hold, and saves it at once.</summary>
    public void SetUpGame(bool fromNGPlus)
    {
        if (!fromNGPlus) SaveSlot = Preferences.Current.GetInt(LoadedSlotKey);
        var player = PlayerDataContainer.Needed;
        bool isFirstDay = TimeDataContainer.Instance is { CurrentDateTime: { Month: 0, Day: 0 } };
        if (isFirstDay && currentTutorialPhase == TUTORIAL_PHASES.ZERO && VNDataManager.Instance?.GetBool(TownController.ReachedTown) != true) BeginStory(player);
        else EnterTown(player);
        player.animPrefsList.Clear();
        UpdateSaveDataOnNewDay();
    }

    void BeginStory(PlayerDataContainer player)
    {
        AnalyticsService.Instance?.TrackStartDay(player.StrValue, player.IntValue, player.ChaValue, player.Gold, isFromLoad: false);
        player.SetPlayerLocation(TownLocations.FARM_HOUSE);
        player.SetPlayerLocation(SpecificLocations.FARM_HOUSE_ROOM);
        EnergyDataContainer.Instance?.InitializeEnergy();
        VNDataManager.Instance?.LoadVNScene("", "", loadScene: false);
        SceneService.Instance?.LoadScene(VNDataManager.VNScene);
    }

    static void EnterTown(PlayerDataContainer player)
    {
        RuntimeConsole.Log("Loading game- checking recovery");
        player.SetPlayerLocation(player.LastPlayerSpecificLocation.Node());
        SceneService.Instance?.LoadScene(TownScene, afterLoadAction: () =>
        {
            if (TownController.Instance is not { } town) return;
            town.fromLoad = true;
            town.ProcessNewDay();
        }, fadeIn: false);   // the town fades itself in
    }
}
