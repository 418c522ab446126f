using Fallowmere.Core;
using Fallowmere.Shell;

namespace KRVBase;

/// <summary>
/// Holds the records of the running game and writes the files; <see cref="SaveGame"/> tells which file holds which game. Whoever changes a
/// record marks it, and at the end of the frame what is marked is written. Nothing marked is lost when the game ends.
/// </summary>
public sealed class GameStateManager : KRVSingletonBase<GameStateManager>
{
    const double LogInterval = 60;

    readonly SaveWriter autosave, saves, record;

    /// <summary>The game of the autosave.</summary>
    Player? last;

    double nextTry, m_tLastLogSave;
    SceneObject? notice;
    bool isWarned;

    /// <summary>What has happened to the saves, for when the player can read it.</summary>
    readonly List<string> news = [];

    public GameStateManager()
    {
        autosave = new(SaveFile.Slot(SaveFolder.Autosave), () => last?.ToDict());
        saves = new(SaveFile.Summaries, () => GameData?.ToDictSaves());
        record = new(SaveFile.Record, () => GameData?.ToDict());
    }

    /// <summary>The play-through.</summary>
    public Player? GamePlayer { get; set; }

    /// <summary>The account-wide record.</summary>
    public GameData? GameData { get; set; }

    /// <summary>Opens every request to the server.</summary>
    public GB_DEFAULT m_GB_DEFAULT { get; } = new();

    protected override void OnStarted() => m_tLastLogSave = Time.Now;

    // ---- Marking ----

    public void PersistGameData() => record.Variables.MarkDirty();
    public void PersistSavesData() => saves.Variables.MarkDirty();

    /// <summary>Everything.</summary>
    public void saveData()
    {
        if (GamePlayer is not null) PersistPlayer(GamePlayer);
        PersistSavesData();
        PersistGameData();
    }

    /// <summary>The game goes on from where it is now.</summary>
    internal void PersistPlayer(Player game)
    {
        if (game.IsTrial) return;
        last = game;
        if (game is GamePlayer { Slot: var slot }) QLDataContainerManager.SetLoadedSlot(slot);
        autosave.Variables.MarkDirty();
    }

    // ---- Slots ----

    /// <summary>Days that no slot takes at the moment, as on a full disk: each as it was when it was kept.</summary>
    internal Dictionary<int, string> Unwritten { get; } = [];

    /// <summary>What a slot holds, or will hold once it can be written. Null when that is nothing; raises when it is damaged or held.</summary>
    internal GamePlayer? FindPlayer(int slot) =>
        Unwritten.TryGetValue(slot, out string? day) ? new(Json.Read(day))
        : slot == SaveFolder.Autosave && autosave.IsPending && last is not null ? new(Json.Read(Json.Write(last.ToDict())))
        : GamePlayerHandler.FindPlayer(slot);

    /// <summary>The same, and null too when it cannot be read.</summary>
    internal GamePlayer? FindPlayer(int slot, out Exception? problem)
    {
        problem = null;
        try
        {
            return FindPlayer(slot);
        }
        catch (Exception error) when (error is InvalidDataException or HeldSaveException)
        {
            D.Exception(error);
            problem = error;
            return null;
        }
    }

    // ---- Writing ----

    /// <summary>The account's record is on its way to the disk. Not when that has failed, so that nobody waits for ever.</summary>
    public bool IsRecordPending => record is { IsPending: true, IsFailing: false } || GameData is { IsDirty: true };

    /// <summary>Of the running game.</summary>
    public bool IsAutosavePending => autosave.IsPending;

    bool AreGamesWritten => !IsAutosavePending && Unwritten.Count == 0;

    protected override void LateTick()
    {
        MarkChangedRecord();
        record.WriteIfDue();
        if (Unwritten.Count > 0 && Time.Now >= nextTry) WriteAgain();
        autosave.WriteIfDue();
        if (AreGamesWritten) saves.WriteIfDue();   // the book lists no game that has no file yet
        TellIfSavingFails();
        TellNews();
        if (Time.Now - m_tLastLogSave > LogInterval) SaveLog();
    }

    /// <summary>Before the game ends or its files are moved.</summary>
    /// <returns>Everything that has changed is on the disk now. False when that is full, or refuses.</returns>
    public bool FinishWrites()
    {
        MarkChangedRecord();
        record.Finish();
        if (Unwritten.Count > 0) WriteAgain();
        autosave.Finish();
        if (AreGamesWritten) saves.Finish();
        return AreGamesWritten && !record.IsPending;
    }

    // ---- Telling the player ----

    /// <param name="text">Or the key of one. It is told as soon as he can read it, and until he has.</param>
    internal void TellPlayer(string text)
    {
        if (!news.Contains(text)) news.Add(text);
    }

    void TellIfSavingFails()
    {
        const string Warning = "saveFailedText";
        bool isFailing = record.IsFailing || autosave.IsFailing || saves.IsFailing || Unwritten.Count > 0;
        if (isFailing && !isWarned) TellPlayer(Warning);
        if (!isFailing) news.Remove(Warning);
        isWarned = isFailing;
    }

    /// <summary>Not in the dark, and not while the game starts: that scene is gone in a moment, and the notice with it. Then it comes again.</summary>
    void TellNews()
    {
        if (news.Count == 0 || notice.Live() is not null || PopupService.Instance is not { } popups) return;
        if (TransitionHandler.Instance is not { Transitioning: false } screen || screen.IsScreenBlack() || SceneService.Instance?.CurrentScene == MobileStartupController.Scene) return;
        string[] told = [.. news];
        notice = popups.ShowConfirmationPopup(() => news.RemoveAll(told.Contains), string.Join("\n\n", told.Select(LocalizationService.GetLocalizedText)));
    }

    void WriteAgain()
    {
        SaveGame.Saves.WriteAgain();
        nextTry = Time.Now + SaveWriter.RetrySeconds;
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

    /// <summary>Also when the game starts again in place.</summary>
    protected override void OnDeactivated()
    {
        FinishWrites();
        if (IsAutosavePending) SaveGame.Saves.KeepLast();   // where its file alone refuses
    }
}
