using Fallowmere.Live;
using Fallowmere.Town;
using KRVBase;

namespace Fallowmere.Core;

/// <summary>
/// Takes the running game into the records and has them written.
/// <para>
/// The autosave is where the running game stands. It is written at every step, and the title goes on there. A slot is a day that the
/// player has kept: by beginning a game in it, by sleeping and saving, or by writing over it after a question. Opening it changes nothing
/// in it, but what the account has given since comes along (<see cref="KeptDayRewards"/>). What only the autosave holds gets a slot of its own before another game takes its place (<see cref="KeepAutosave"/>). Who goes
/// back to an earlier day of the same game gives up what came after it, and is asked (<see cref="WhatGivesWay"/>).
/// </para>
/// </summary>
public sealed class SaveGame : KRVSingletonBase<SaveGame>
{
    const int Autosave = GameConstants.GAME_AUTOSAVE_SAVE_SLOT;

    /// <summary>The autosave: when the squire has moved, after rewards and purchases.</summary>
    public void SaveGameOnMove()
    {
        if (SetupSaveData()) Store(Autosave);
    }

    /// <summary>Before the game is left. The town can be gone on with at any moment, a story only from its beginning.</summary>
    internal static void SaveTown()
    {
        if (TownController.Instance is not null) Instance?.SaveGameOnMove();
    }

    /// <summary>Into the autosave, and into the player's own slot when the game is played in one.</summary>
    public void SaveGameOnNewDay()
    {
        if (!SetupSaveData()) return;
        if (QLDataContainerManager.Instance is { } game && SaveSlots.IsForPlayers(game.SaveSlot))
        {
            GameUtility.GetGamePlayer().NoteKeptDay();
            KeptDayRewards.CountOf(GameUtility.GetGamePlayer());
            Store(game.SaveSlot);
        }
        Store(Autosave);
        RuntimeConsole.Log("Game Saved");
    }

    /// <summary>The day that has just been kept, while the stories of its morning are told.</summary>
    Player? morning;

    /// <summary>The story that begins now belongs to the day that has just been kept.</summary>
    internal void AwaitMorning() => morning = GameStateManager.Instance?.GamePlayer;

    /// <summary>The town is the squire's again. Who has kept the day need not read its morning again.</summary>
    internal void EndMorning()
    {
        if (morning is not null && morning == GameStateManager.Instance?.GamePlayer) SaveGameOnNewDay();
        morning = null;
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

    static void Store(int slot)
    {
        if (GameStateManager.Instance is not { } files || QLDataContainerManager.Instance is not { } game) return;
        game.UpdateSaveDataContainer();
        files.GameData?.SetSaveData(slot, game.SaveDataContainer.ToDict());
        files.PersistData(GameStateManager.SaveDataType.PlayerData, slot);
        files.PersistSavesData();
        files.PersistGameData();
    }

    // ---- When another game comes ----

    /// <summary>Another game is about to take over the autosave, which gets a slot first if it holds anything that no slot does.</summary>
    /// <param name="promised">Another game is about to begin there.</param>
    internal static void KeepAutosave(int promised = 0)
    {
        if (FindAutosave() is { } game && PlaceFor(game, promised) is { IsKept: false, Slot: > 0 and var slot }) GiveSlot(game, slot);
    }

    /// <summary>A game that has only been in the autosave gets the first free slot for its own.</summary>
    public static void GiveSlot()
    {
        if (FindAutosave() is { IsAtItsBeginning: false } game && SaveSlots.Of(game) == Autosave && FreeSlot() is { } slot) GiveSlot(game, slot);
    }

    static void GiveSlot(GamePlayer game, int slot)
    {
        if (GameStateManager.Instance is not { GameData: { } record } files) return;
        var summary = record.GetSaveData(Autosave) ?? new SaveDataContainer(game, DateTime.UtcNow).ToDict();
        game.WaitIn(slot);
        files.PersistPlayer(game, slot);
        files.FinishWrites();   // there before the autosave says so
        files.PersistPlayer(game, Autosave);
        record.SetSaveData(slot, summary);
        files.PersistSavesData();
        files.FinishWrites();   // the record may be that of the running game, which changes
        QLDataContainerManager.Instance?.FollowTo(game);
    }

    /// <summary>
    /// What the player has to know before another game takes over the autosave: which days he gives up, or where his game will be found.
    /// Empty when there is nothing to tell.
    /// </summary>
    /// <param name="opened">The slot that he goes back to; 0 when another game begins or comes from elsewhere.</param>
    /// <param name="isLost">Something is given up.</param>
    internal static string WhatGivesWay(int opened, int promised, out bool isLost)
    {
        isLost = false;
        if (FindAutosave() is not { } game) return "";
        var place = PlaceFor(game, promised);
        if (place.IsKept) return "";
        string until = Moment(game);
        if (SaveSlots.Of(game) == opened && Find(opened) is { } day)
        {
            isLost = true;
            string since = Moment(day);   // walks and purchases take no time
            return LocalizationService.GetLocalizedText(since == until ? "sameHourGivenUpText" : "laterDaysGivenUpText", since, until);
        }
        isLost = place.Slot == 0;
        return isLost ? LocalizationService.GetLocalizedText("noSlotLeftText", game.PlayerName ?? "", until) : TellSlot(game, place.Slot);
    }

    internal static string TellSlot(GamePlayer game, int slot) => LocalizationService.GetLocalizedText("keptInSlotText", game.PlayerName ?? "", Moment(game), slot);

    static string Moment(GamePlayer game) => $"{game.Date.GetDateString()}, {game.Date.GetTimeString(useMilitary: false)}";

    static SaveSlots.Place PlaceFor(GamePlayer game, int promised) => SaveSlots.PlaceFor(game, Find, SlotsOfDay(game), () => FreeSlot(promised), promised);

    /// <summary>By what the book shows of them, so that not all have to be read.</summary>
    static IEnumerable<int> SlotsOfDay(GamePlayer game) =>
        GameStateManager.Instance?.GameData is { } record ? record.SavedSlots.Where(slot => slot != Autosave && new SaveDataContainer(record.GetSaveData(slot)!).IsDayOf(game)) : [];

    static GamePlayer? FindAutosave()
    {
        if (GameStateManager.Instance is not { GameData: { } record } files || !record.ContainsSaveData(Autosave)) return null;
        files.FinishWrites();
        return Find(Autosave);
    }

    static GamePlayer? Find(int slot) => GameStateManager.Instance?.FindPlayer(slot, out _);

    /// <summary>The running game has no slot, and none is free.</summary>
    internal static bool NeedsSlot => QLDataContainerManager.Instance is { SaveSlot: var slot } && !SaveSlots.IsForPlayers(slot) && FreeSlot() is null;

    /// <summary>The first one in which no game is kept; null when all are taken.</summary>
    internal static int? FreeSlot(int promised = 0) =>
        GameStateManager.Instance?.GameData is { } record ? SaveSlots.FirstFree(slot => slot == promised || record.ContainsSaveData(slot)) : null;
}
