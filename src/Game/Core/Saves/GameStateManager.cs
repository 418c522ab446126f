using Fallowmere.Core;
using Fallowmere.Shell;

namespace KRVBase;

/// <summary>
/// Holds the records of the running game and saves them. Whoever changes one marks it; at the end of the frame what is marked is
/// written, the player's record into the autosave slot. Nothing marked is lost when the game ends.
/// </summary>
public sealed class GameStateManager : KRVSingletonBase<GameStateManager>
{
    public enum SaveDataType { PlayerData, SavesData, GameData }

    const double LogInterval = 60;

    readonly SaveWriter saves, record;
    readonly Dictionary<int, SaveWriter> slots = [];

    /// <summary>The game that goes into each slot. A write that failed is tried again, and by then another one may be played.</summary>
    readonly Dictionary<int, Player> owners = [];
    Player? player;
    double m_tLastLogSave;
    SceneObject? warning;
    bool isWarningRead;

    /// <summary>What has happened to the records, for when the title is there to tell it on.</summary>
    readonly List<string> news = [];

    public GameStateManager()
    {
        saves = new(SaveFile.Summaries, () => GameData?.ToDictSaves(), () => !IsPending());   // the book lists no game that has no file yet
        record = new(SaveFile.Record, () => GameData?.ToDict());
    }

    /// <summary>The play-through. What the former one still had to save is saved first.</summary>
    public Player? GamePlayer
    {
        get => player;
        set
        {
            if (player != value) FinishWrites();
            player = value;
        }
    }

    /// <summary>The account-wide record.</summary>
    public GameData? GameData { get; set; }

    /// <summary>Opens every request to the server.</summary>
    public GB_DEFAULT m_GB_DEFAULT { get; } = new();

    protected override void OnStarted() => m_tLastLogSave = Time.Now;

    // ---- Marking ----

    public void PersistGameData() => record.Variables.MarkDirty();
    public void PersistSavesData() => saves.Variables.MarkDirty();
    public void PersistPlayerData() => PersistData(SaveDataType.PlayerData, GameConstants.GAME_AUTOSAVE_SAVE_SLOT);

    /// <summary>Everything.</summary>
    public void saveData()
    {
        PersistPlayerData();
        PersistSavesData();
        PersistGameData();
    }

    /// <param name="slotID">Counts for the player's record only.</param>
    public void PersistData(SaveDataType dataType, int slotID)
    {
        if (dataType != SaveDataType.PlayerData) (dataType == SaveDataType.SavesData ? saves : record).Variables.MarkDirty();
        else if (player is not null) PersistPlayer(player, slotID);
    }

    /// <summary>Any play-through into any slot.</summary>
    internal void PersistPlayer(Player game, int slot)
    {
        if (game.IsTrial) return;
        owners[slot] = game;
        if (slot == SaveFolder.Autosave && game is GamePlayer last) QLDataContainerManager.SetLoadedSlot(last.Slot);
        if (!slots.TryGetValue(slot, out var writer)) slots[slot] = writer = new(SaveFile.Slot(slot), () => TakeContent(slot), slot == SaveFolder.Autosave ? AreOtherGamesKept : null);
        writer.Variables.MarkDirty();
    }

    /// <summary>Only then may the autosave take another game: its file may hold the only copy of one that is on its way into a slot.</summary>
    bool AreOtherGamesKept()
    {
        int own = (owners[SaveFolder.Autosave] as GamePlayer)?.Slot ?? SaveFolder.Autosave;
        return !slots.Any(slot => slot.Key != SaveFolder.Autosave && slot.Key != own && slot.Value.IsPending);
    }

    Dictionary<string, object?> TakeContent(int slot)
    {
        owners[slot].IsDirty = false;
        return owners[slot].ToDict();
    }

    /// <summary>What a slot holds, or will hold once it can be written. Null when that is nothing; raises when it is damaged.</summary>
    internal GamePlayer? FindPlayer(int slot) =>
        slots.TryGetValue(slot, out var writer) && writer.Variables._isDirty && owners[slot] is GamePlayer waiting ? waiting : GamePlayerHandler.FindPlayer(slot);

    /// <summary>The same, and null too when it is damaged.</summary>
    internal GamePlayer? FindPlayer(int slot, out InvalidDataException? damage)
    {
        damage = null;
        try
        {
            return FindPlayer(slot);
        }
        catch (InvalidDataException error)
        {
            D.Exception(error);
            damage = error;
            return null;
        }
    }

    /// <summary>The account's record is on its way to the disk. Not when that has failed, so that nobody waits for ever.</summary>
    public bool IsRecordPending => record is { IsPending: true, IsFailing: false } || GameData is { IsDirty: true };

    /// <summary>What a slot is to hold is not on the disk yet.</summary>
    public bool IsPending(int slot) => slots.GetValueOrDefault(slot) is { IsPending: true };

    /// <summary>The same of any slot.</summary>
    public bool IsPending() => slots.Values.Any(writer => writer.IsPending);

    // ---- Writing ----

    protected override void LateTick()
    {
        MarkChangedRecord();
        record.WriteIfDue();
        bool isFailing = record.IsFailing;
        foreach (var writer in slots.Values)
        {
            writer.WriteIfDue();
            isFailing |= writer.IsFailing;
        }
        saves.WriteIfDue();
        isFailing |= saves.IsFailing;
        TellIfSavingFails(isFailing);
        if (news.Count > 0) TellNews();
        if (Time.Now - m_tLastLogSave > LogInterval) SaveLog();
    }

    /// <summary>Before a file is read again, or the game ends: everything that has changed is on the disk afterwards.</summary>
    public void FinishWrites()
    {
        MarkChangedRecord();
        record.Finish();
        foreach (var (_, writer) in slots.OrderBy(slot => slot.Key)) writer.Finish();   // the autosave comes last
        saves.Finish();
    }

    /// <summary>Not in the dark. A warning that went with its scene before anybody had closed it comes again in the next one.</summary>
    void TellIfSavingFails(bool isFailing)
    {
        if (!isFailing) isWarningRead = false;
        if (!isFailing || isWarningRead || warning.Live() is not null || PopupService.Instance is not { } popups) return;
        if (TransitionHandler.Instance is not { Transitioning: false } || GameLoop.Current.Scenes.Find<MobileStartupController>() is not null) return;   // that one is gone in a moment
        warning = popups.ShowConfirmationPopup(() => isWarningRead = true, LocalizationService.GetLocalizedText("saveFailedText"));
    }

    /// <param name="text">Key of the text.</param>
    internal void TellPlayer(string text)
    {
        if (!news.Contains(text)) news.Add(text);
    }

    void TellNews()
    {
        if (SceneService.Instance?.CurrentScene != GameConstants.SCENE_MAIN_MENU || TransitionHandler.Instance is not { Transitioning: false }) return;
        PopupService.Instance?.ShowConfirmationPopup(null, string.Join("\n\n", news.Select(LocalizationService.GetLocalizedText)));
        news.Clear();
    }

    void MarkChangedRecord()
    {
        if (GameData is not { IsDirty: true }) return;
        PersistGameData();
        GameData.IsDirty = false;
    }

    void SaveLog()
    {
        m_tLastLogSave = Time.Now;
        D.SaveLog();
    }

    protected override void OnPaused(bool paused)
    {
        if (paused) SaveLog();
    }

    protected override void OnQuit() => SaveLog();

    // Also when the game starts again in place.
    protected override void OnDeactivated() => FinishWrites();
}
