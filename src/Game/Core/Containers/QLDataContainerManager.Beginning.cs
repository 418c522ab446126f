using Fallowmere.Campaign;
using Fallowmere.Live;
using Fallowmere.Town;
using Fallowmere.Tutorial;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Core;

// How a play-through begins and goes on.
public sealed partial class QLDataContainerManager
{
    /// <summary>
    /// A game from its first day, whatever was played before. Only the name and the difficulty that the player has just chosen stay,
    /// and what belongs to the account.
    /// </summary>
    /// <param name="before">What has happened already when it opens.</param>
    public void StartNewGame(int slot = GameConstants.GAME_AUTOSAVE_SAVE_SLOT, Action? before = null)
    {
        var player = PlayerDataContainer.Needed;
        var (name, difficulty) = (player.SquireName, CurrentDifficulty);
        SaveGame.Saves.KeepLast(promised: slot);
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        SaveSlot = slot;
        ManualLoad();
        (player.SquireName, CurrentDifficulty) = (name, difficulty);
        GameSaveVer = $"Save {GameData.SAVE_DATA_VERSION} : {GameData.VersionStamp}";
        before?.Invoke();
        SetUpGame();
        UpdateSaveDataOnNewDay();   // it begins in this slot
    }

    /// <summary>The slot of the game played last. "Continue" goes there when the autosave is gone.</summary>
    public static int LoadedSlot => Preferences.Current.GetInt(LoadedSlotKey);

    public static void SetLoadedSlot(int slot)
    {
        if (slot == LoadedSlot) return;
        Preferences.Current.SetInt(LoadedSlotKey, slot);
        Preferences.Current.Save();
    }

    static string LoadedSlotKey => GameData.PLAYER_PREFS_VERSION + GameConstants.SAVE_SLOT_LOADED;

    /// <summary>Opens the scene of the game that the containers hold. From now on the autosave is where it stands.</summary>
    public void SetUpGame()
    {
        var player = PlayerDataContainer.Needed;
        bool isFirstDay = TimeDataContainer.Instance is { CurrentDateTime: { Month: 0, Day: 0 } };
        if (isFirstDay && currentTutorialPhase == TUTORIAL_PHASES.ZERO && VNDataManager.Instance?.GetBool(TownController.ReachedTown) != true) BeginStory(player);
        else EnterTown(player);
        player.animPrefsList.Clear();
        SaveGame.Instance?.SaveGameOnMove();
    }

    void BeginStory(PlayerDataContainer player)
    {
        AnalyticsService.Instance?.TrackStartDay(player.StrValue, player.IntValue, player.ChaValue, player.Gold, isFromLoad: false);
        player.SetPlayerLocation(TownLocations.FARM_HOUSE);
        player.SetPlayerLocation(SpecificLocations.FARM_HOUSE_ROOM);
        EnergyDataContainer.Needed.InitializeEnergy();
        VNDataManager.Needed.LoadVNScene("", "", loadScene: false);
        SceneService.Needed.LoadScene(VNDataManager.VNScene);
    }

    static void EnterTown(PlayerDataContainer player)
    {
        RuntimeConsole.Log("Loading game- checking recovery");
        var clock = TimeDataContainer.Needed;
        if (CalendarEventDescScript.HasRunPastTheFair(clock.CurrentDateTime, VNDataManager.Needed.GetBool("fair_morning"))) clock.SetDateTime(CalendarEventDescScript.Fair);
        CalendarDataContainer.Needed.ForgetWhatLiesAhead(clock.CurrentDateTime);
        player.SetPlayerLocation(player.LastPlayerSpecificLocation.Node());
        if (CampaignDataContainer.Instance is { campaignResult: { } battle })
        {
            EventScenesManager.Needed.GetPossibleEndCampaignScenes();
            CampaignController.Tell(battle);
            return;
        }
        SceneService.Instance?.LoadScene(TownScene, afterLoadAction: () =>
        {
            if (TownController.Instance is not { } town) return;
            town.fromLoad = true;
            town.ProcessNewDay();
        }, fadeIn: false);   // the town fades itself in
    }
}
