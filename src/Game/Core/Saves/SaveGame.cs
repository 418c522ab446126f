using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Core;

/// <summary>
/// Where a game lies, and who writes it when. Begin to read here.
/// <para>
/// <b>The autosave</b>, the file gameState1001, is where the running game stands. <see cref="SaveGameOnMove"/> takes it there at every step,
/// <see cref="GameStateManager"/> writes the file at the end of the frame, and the title goes on there.
/// </para>
/// <para>
/// <b>A story</b> counts once it is over: <see cref="VNManager.Keep"/> saves it with all that it has brought. Until then it would begin again, so
/// nothing is saved in it, and what the account gives meanwhile waits for the town. One that is only seen again is no part of the game.
/// </para>
/// <para>
/// <b>A slot</b>, as gameState3, is a day that the player has kept: by beginning a game in it, by sleeping and saving, by a journey, or by
/// writing over it after a question. <see cref="SaveGameOnNewDay"/> has it written at once (<see cref="SavesInUse.Write"/>).
/// If its file refuses, a free slot takes the day and the game; if the disk is full, the day waits in memory as it was. Opening a slot changes
/// nothing in it, but what the account has given since comes along (<see cref="KeptDayRewards"/>).
/// </para>
/// <para>
/// <b>Another game</b> takes over the autosave only when a slot has what was there (<see cref="MakeRoom"/>, <see cref="SavesInUse.KeepLast"/>), or the
/// player has agreed to lose it. Who goes back to an earlier day of the same game gives up what came after it (<see cref="WhatGivesWay"/>).
/// </para>
/// <para><b>Another player</b> has a folder of his own, which waits while he is away (<see cref="Server.StateFolder"/>).</para>
/// </summary>
public sealed class SaveGame : KRVSingletonBase<SaveGame>
{
    /// <summary>The folder that all of it goes into.</summary>
    public static SavesInUse Saves => new();

    /// <summary>The autosave: when the squire has moved, after rewards and purchases.</summary>
    public void SaveGameOnMove() => Save(keepsDay: false);

    /// <summary>What the containers hold now is not the game. It was saved when the town was left.</summary>
    static bool IsStorySeenAgain => VNDataManager.Instance is { HasTargetSceneData: true };

    /// <summary>Before the game is left. The town can be gone on with at any moment, a story only from its beginning or when it is over.</summary>
    internal static void SaveTown()
    {
        if (TownController.Instance is not null || VNManager.Instance is { IsKept: true }) Instance?.SaveGameOnMove();
    }

    /// <summary>The player is asked whether he wants to leave, for the title, the desktop or another account: what becomes of his game then.</summary>
    public static string SaveAndTell()
    {
        SaveTown();
        return LocalizationService.GetLocalizedText(!GameStateManager.Needed.FinishWrites() ? "saveFailedText"
            : SceneService.Instance?.CurrentScene == VNDataManager.VNScene && !IsStorySeenAgain && VNManager.Instance is not { IsKept: true } ? "unsavedProgLostText" : "savedProgText");
    }

    /// <summary>Into the autosave, and into the player's own slot when the game is played in one.</summary>
    public void SaveGameOnNewDay() => Save(keepsDay: true);

    void Save(bool keepsDay)
    {
        if (IsStorySeenAgain || !SetupSaveData()) return;
        var (containers, files, game) = (QLDataContainerManager.Needed, GameStateManager.Needed, GameUtility.GetGamePlayer());
        KeptDayRewards.GiveName(game);   // a day may be kept before the first present
        containers.UpdateSaveDataContainer();
        files.GameData?.SetSaveData(SaveFolder.Autosave, containers.SaveDataContainer.ToDict());
        if (keepsDay && game.Slot != SaveFolder.Autosave)
        {
            game.NoteKeptDay();
            game.Slot = Saves.Write(game, game.Slot);   // before the autosave, which comes at the end of the frame
        }
        files.saveData();
        if (keepsDay) RuntimeConsole.Log("Game Saved");
    }

    /// <summary>The game whose day has just been kept, while the stories of its morning are told, and the hour at which it began.</summary>
    (Player? Game, int Hour) morning;

    static (Player? Game, int Hour) Now => (GameStateManager.Instance?.GamePlayer, (TimeDataContainer.Instance?.CurrentDateTime.ToMins() ?? 0) / 60);

    /// <summary>The story that begins now belongs to the day that has just been kept.</summary>
    internal void AwaitMorning() => morning = Now;

    /// <summary>
    /// The town is the squire's again. Who has kept the day need not read its morning again; but when that has led him on into the day, as at
    /// the fair, the slot goes on holding the morning that he was promised.
    /// </summary>
    internal void EndMorning()
    {
        if (morning.Game is not null && morning == Now) SaveGameOnNewDay();
        morning = default;
    }

    /// <summary>From the containers into the record of the play-through. False while no game is being played that is kept.</summary>
    public bool SetupSaveData()
    {
        if (GameStateManager.Instance?.GamePlayer is not GamePlayer record || QLDataContainerManager.Instance is not { } game)
        {
            D.Error("Game player is null");
            return false;
        }
        game.Fill(record);
        return !record.IsTrial;
    }

    // ---- When another game comes ----

    /// <summary>
    /// What the player has to know before another game takes over the autosave: which days he gives up, or where his game will be found.
    /// Empty when there is nothing to tell.
    /// </summary>
    /// <param name="opened">The slot that he goes back to; 0 when another game begins or comes from elsewhere.</param>
    /// <param name="promised">The slot in which that one begins; 0 for none.</param>
    /// <param name="isLost">Something is given up.</param>
    public static string WhatGivesWay(int opened, int promised, out bool isLost)
    {
        isLost = false;
        if (Saves.Last is not { } game || Saves.PlaceFor(game, promised) is not { IsKept: false, Slot: var place }) return "";
        string until = game.Date.GetMomentString();
        if (game.Slot == opened && Saves.Find(opened) is { } day)
        {
            isLost = true;
            string since = day.Date.GetMomentString();   // walks and purchases take no time
            return LocalizationService.GetLocalizedText(since == until ? "sameHourGivenUpText" : "laterDaysGivenUpText", since, until);
        }
        isLost = place == 0;
        return isLost ? LocalizationService.GetLocalizedText("noSlotLeftText", game.PlayerName ?? "", until) : TellSlot(game, place);
    }

    /// <summary>
    /// What only the autosave holds is in a slot before another game takes over. When the disk takes it nowhere, the player is asked.
    /// </summary>
    /// <param name="opened">As above.</param>
    public static void MakeRoom(int opened, int promised, Action then)
    {
        var game = GameStateManager.Needed.FindPlayer(SaveFolder.Autosave, out var problem);
        if (problem is HeldSaveException) PopupService.Needed.ShowConfirmationPopup(null, LocalizationService.GetLocalizedText("heldSaveText"));
        else if (game is null || game.Slot == opened || Saves.KeepLast(promised)) then();
        else PopupService.Needed.ShowConfirmationPopup(then, null, LocalizationService.GetLocalizedText("noSlotWrittenText", game.PlayerName ?? "", game.Date.GetMomentString()));
    }

    internal static string TellSlot(GamePlayer game, int slot) => LocalizationService.GetLocalizedText("keptInSlotText", game.PlayerName ?? "", game.Date.GetMomentString(), slot);
}
