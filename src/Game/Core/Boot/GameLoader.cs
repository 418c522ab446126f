using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Extras;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;

namespace KRVBase;

/// <summary>Reads what the game needs before it can show its title: the saved records, the data tables, the settings.</summary>
public sealed class GameLoader
{
    /// <summary>A slot that never has a file: its record is that of a new game.</summary>
    public const int NewGameSlot = 99999;

    const int Autosave = GameConstants.GAME_AUTOSAVE_SAVE_SLOT;

    static GameLoader? s_instance;

    readonly Dictionary<Type, object> tables = [];
    CampaignMapDataParser? m_CampaignMapDataParser;

    static GameLoader() => RunState.OnReset(() => s_instance = null);

    public static GameLoader Instance => s_instance ??= new();

    /// <summary>The start-up has read everything.</summary>
    public bool resourcesLoaded { get; private set; }

    public DSCalendarData CalendarData => Table<DSCalendarData>();
    public ItemData ItemData => Table<ItemData>();
    public StatusEffectData StatusEffectData => Table<StatusEffectData>();
    public GirlPreferences GirlPreferencesData => Table<GirlPreferences>();
    public GalleryData GalleryData => Table<GalleryData>();
    public TopicsData TopicsData => Table<TopicsData>();
    public AchievementDataMobile AchievementData => Table<AchievementDataMobile>();
    public AchievementsTrackerData AchievementsTrackerData => Table<AchievementsTrackerData>();
    public VNCreditsData CreditsData => Table<VNCreditsData>();
    public MusicRoomData MusicRoomData => Table<MusicRoomData>();
    public WeightedItems WeightedItems => Table<WeightedItems>();
    public SettingsData SettingsData => Table<SettingsData>();
    public CampaignMapDataParser CampaignMapDataParser => m_CampaignMapDataParser ??= new(Table<MobData>(), Table<MobVoiceData>());

    /// <summary>A scene that a developer opens directly finds its tables too: they are read when first asked for.</summary>
    T Table<T>() => (T)Table(Array.Find(DataTables.OfStart, table => table.Record == typeof(T)));

    object Table(DataTable table)
    {
        if (!tables.TryGetValue(table.Record, out var known)) tables[table.Record] = known = DataTables.Read(table);
        return known;
    }

    /// <summary>A shop's table, read anew each time.</summary>
    public ShopData GetShopData(string shopID) => DataTables.Read<ShopData>(shopID);

    /// <summary>All of it. A table that is missing or wrong stops the start here.</summary>
    public void LoadDataInstances()
    {
        if (GameStateManager.Instance?.GameData is null) LoadGameData();
        foreach (var table in DataTables.OfStart) Table(table);
        SettingDefaults.Write();
        resourcesLoaded = true;
    }

    /// <summary>The account-wide record and the slot summaries, as they are on the disk.</summary>
    public void LoadGameData() => PatientFiles.Try(ReadGameData);

    static void ReadGameData()
    {
        var gamestate = GameStateManager.Needed;
        gamestate.FinishWrites();
        var gameData = new GameData();
        gameData.FromDictGameData(GameDataV2Handler.GetDataGame());
        gameData.FromDictSaves(GameDataV2Handler.GetDataSaves());
        gamestate.GameData = gameData;
        FindForgottenSlots(gamestate, gameData);
    }

    /// <summary>
    /// A slot without a sound summary would look empty, and be overwritten; one that was written after the summaries may show another day:
    /// after a crash between the two writes, or damage. Those without a game stay, so that the player hears of it.
    /// </summary>
    static void FindForgottenSlots(GameStateManager gamestate, GameData gameData)
    {
        var summarized = SaveFile.Summaries.Written;
        foreach (var (slot, written) in SaveFile.Slots())
        {
            var known = gameData.GetSaveData(slot);
            bool isSound = SaveDataContainer.IsSound(known);
            if (isSound && known!.ContainsKey("hour") && written <= summarized) continue;
            var game = gamestate.FindPlayer(slot, out var problem);
            if (problem is HeldSaveException && !isSound) throw problem;   // else it would be forgotten now
            if (game is null) continue;
            gameData.SetSaveData(slot, new SaveDataContainer(game, written).ToDict());
            gamestate.PersistSavesData();
        }
        foreach (int slot in gameData.SavedSlots.ToArray())
            if (!SaveDataContainer.IsSound(gameData.GetSaveData(slot))) gameData.RemoveSaveData(slot);
    }

    /// <summary>
    /// Opens a save slot; one without a file gives the record of a new game. The containers take it over in
    /// <c>QLDataContainerManager.ManualLoad</c>. Raises when slot and copy are damaged, and the running game stays. For the player,
    /// <c>QLDataContainerManager.OpenGame</c> does all of it.
    /// </summary>
    public void LoadGame(int slotID)
    {
        var gamestate = GameStateManager.Needed;
        var game = gamestate.FindPlayer(slotID);
        if (game is { IsFromNewerVersion: true }) throw new NewerSaveException();
        if (gamestate.GameData is null) LoadGameData();   // the one in use may hold what could not be written yet
        if (slotID != Autosave && SaveGame.Saves.Last?.Slot != slotID) SaveGame.Saves.KeepLast();
        game ??= GamePlayer.RunDefaultStateScript();
        if (SaveFolder.IsForPlayers(slotID)) game.Slot = slotID;
        gamestate.FinishWrites();   // the record of the former game may share tables with the containers, which are filled anew
        gamestate.GamePlayer = game;
    }

    /// <summary>The day that a slot holds. Raises as <see cref="LoadGame"/>, and also when there is none.</summary>
    public void OpenSlot(int slotID)
    {
        if (GameStateManager.Needed.FindPlayer(slotID) is null) throw new FileNotFoundException($"Slot {slotID} holds no game");
        LoadGame(slotID);
    }

    /// <summary>Opens the game played last where the player left it. Raises as <see cref="OpenSlot"/>.</summary>
    public void ContinueGame()
    {
        var (game, slot, problem) = FindLast();
        if (game is null) throw problem ?? new FileNotFoundException("There is no game to go on with");
        LoadGame(slot);
    }

    /// <summary>
    /// Where the game played last stands: in the autosave, or in its own slot when the game was stopped between the two writes, or the
    /// autosave is lost or could not be written.
    /// </summary>
    /// <returns>The game, and the slot in which it stands.</returns>
    public static (GamePlayer? Game, int Slot, Exception? Problem) FindLast()
    {
        var gamestate = GameStateManager.Needed;
        var last = gamestate.FindPlayer(Autosave, out var problem);
        if (problem is HeldSaveException) return (null, Autosave, problem);
        int own = SaveFolder.IsForPlayers(QLDataContainerManager.LoadedSlot) ? QLDataContainerManager.LoadedSlot : last?.Slot ?? Autosave;
        var kept = SaveFolder.IsForPlayers(own) ? gamestate.FindPlayer(own, out problem) : null;
        bool isLater = last is null || kept?.IsLaterThan(last) == true || own != last.Slot && kept?.SavedAt > last.SavedAt;
        return isLater ? (kept, own, problem) : (last, Autosave, null);
    }
}

/// <summary>A newer version of the game has written this save, and this one would spoil it.</summary>
public sealed class NewerSaveException : Exception;
