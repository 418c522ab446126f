using System.Globalization;
using KRVBase;

namespace Fallowmere.Core;

/// <summary>Takes the running game into the records and has them written.</summary>
public sealed class SaveGame : KRVSingletonBase<SaveGame>
{
    /// <summary>More than a save screen shows, so that there always is room for a game that another one follows.</summary>
    const int FirstSlot = 1, LastSlot = 999;

    /// <summary>The autosave: when the squire has moved, after rewards and purchases. The summary still shows the last new day.</summary>
    public void SaveGameOnMove()
    {
        if (SetupSaveData()) Store(GameConstants.GAME_AUTOSAVE_SAVE_SLOT);
    }

    /// <summary>Into the autosave, and into the player's own slot when the game is played in one.</summary>
    public void SaveGameOnNewDay()
    {
        if (!SetupSaveData()) return;
        Store(GameConstants.GAME_AUTOSAVE_SAVE_SLOT);
        if (QLDataContainerManager.Instance is { SaveSlot: >= FirstSlot and <= LastSlot } game) Store(game.SaveSlot);
        RuntimeConsole.Log("Game Saved");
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

    /// <summary>
    /// Another game is about to take over the autosave. What that holds goes into the slot of its own game, or into a free one when it
    /// has none, so that nothing is lost by opening another game.
    /// </summary>
    /// <param name="opened">The slot that the player goes back to keeps what it holds.</param>
    /// <param name="promised">Another game is about to begin there.</param>
    internal static void KeepAutosave(int opened, int promised = 0)
    {
        const int autosave = GameConstants.GAME_AUTOSAVE_SAVE_SLOT;
        if (opened == autosave || GameStateManager.Instance is not { GameData: { } record } files || record.GetSaveData(autosave) is not { } summary) return;
        if (files.FindPlayer(autosave, out _) is not { } game) return;
        int slot = SlotOf(game);
        if (slot == autosave) GiveSlot(promised);
        if (slot == autosave || slot == opened) return;
        if (files.FindPlayer(slot, out _) is { } kept && SlotOf(kept) == slot && (kept.SavedAt > game.SavedAt || game.LostParts.Count > 0)) return;
        files.PersistPlayer(game, slot);
        record.SetSaveData(slot, summary);
        files.PersistSavesData();
    }

    /// <summary>A game that has only been in the autosave gets the first free slot for its own.</summary>
    /// <param name="promised">To another game, so it is not free.</param>
    internal static void GiveSlot(int promised = 0)
    {
        const int autosave = GameConstants.GAME_AUTOSAVE_SAVE_SLOT;
        if (GameStateManager.Instance is not { GameData: { } record } files || record.GetSaveData(autosave) is not { } summary) return;
        files.FinishWrites();
        if (files.FindPlayer(autosave, out _) is not { IsAtItsBeginning: false } game || SlotOf(game) != autosave) return;
        if (FreeSlot(promised) is not { } slot) return;
        game.GetOrigSaveSlot = slot.ToString(CultureInfo.InvariantCulture);
        files.PersistPlayer(game, slot);
        files.PersistPlayer(game, autosave);
        record.SetSaveData(slot, summary);
        files.PersistSavesData();
        files.FinishWrites();   // the record may be that of the running game, which changes
        QLDataContainerManager.Instance?.MoveTo(autosave, slot);
    }

    /// <summary>The first one in which no game is kept; null when all are taken.</summary>
    internal static int? FreeSlot(int promised = 0) => GameStateManager.Instance?.GameData is { } record
        && Enumerable.Range(FirstSlot, LastSlot).FirstOrDefault(free => free != promised && !record.ContainsSaveData(free)) is > 0 and var slot ? slot : null;

    /// <summary>The player's own slot that a game is kept in, or else the autosave.</summary>
    internal static int SlotOf(GamePlayer? game) =>
        int.TryParse(game?.GetOrigSaveSlot, CultureInfo.InvariantCulture, out int slot) && slot is >= FirstSlot and <= LastSlot
            ? slot : GameConstants.GAME_AUTOSAVE_SAVE_SLOT;

    static void Store(int slot)
    {
        if (GameStateManager.Instance is not { } files || QLDataContainerManager.Instance is not { } game) return;
        files.GameData?.SetSaveData(slot, game.SaveDataContainer.ToDict());
        files.PersistData(GameStateManager.SaveDataType.PlayerData, slot);
        files.PersistSavesData();
        files.PersistGameData();
    }
}
