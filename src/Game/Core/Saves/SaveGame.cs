using KRVBase;

namespace Fallowmere.Core;

/// <summary>The autosave: takes the running game into the records and has them written.</summary>
public sealed class SaveGame : KRVSingletonBase<SaveGame>
{
    /// <summary>When the squire has moved, and after rewards and purchases. The summary still shows the last new day.</summary>
    public void SaveGameOnMove() => SaveToSlot(GameConstants.GAME_AUTOSAVE_SAVE_SLOT);

    public void SaveGameOnNewDay()
    {
        SaveToSlot(GameConstants.GAME_AUTOSAVE_SAVE_SLOT);
        RuntimeConsole.Log("Game Saved");
    }

    /// <summary>Summary and play-through, into one slot.</summary>
    public void SaveToSlot(int slot)
    {
        if (GameStateManager.Instance is not { } files || QLDataContainerManager.Instance is not { } game || !game.FillRecord()) return;
        files.GameData?.SetSaveData(slot, game.SaveDataContainer.ToDict());
        files.PersistData(GameStateManager.SaveDataType.PlayerData, slot);
        files.PersistSavesData();
        files.PersistGameData();
    }
}
