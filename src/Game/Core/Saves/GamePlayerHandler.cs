using KRVBase;

namespace Fallowmere.Core;

/// <summary>Reads save slots. A slot whose file and copy are both damaged raises.</summary>
public static class GamePlayerHandler
{
    /// <summary>The record of the slot, or a fresh one when it has never been saved.</summary>
    public static GamePlayer GetPlayer(int slotID)
    {
        if (GetPlayerData(slotID) is not { } info) return GamePlayer.RunDefaultStateScript();
        var player = new GamePlayer();
        player.FromDict(new DictionaryExtended(info));
        return player;
    }

    /// <summary>The table of the slot's file, or null.</summary>
    public static Dictionary<string, object?>? GetPlayerData(int slotID) => SaveFile.Slot(slotID).Read();
}
