using Fallowmere.Town;

namespace Fallowmere.Core;

/// <summary>Reads save slots. A slot whose file and copy are both damaged raises.</summary>
public static class GamePlayerHandler
{
    /// <summary>The record of the slot, or a fresh one when it has never been saved.</summary>
    public static GamePlayer GetPlayer(int slotID) => FindPlayer(slotID) ?? GamePlayer.RunDefaultStateScript();

    /// <summary>Null when the slot has no file.</summary>
    public static GamePlayer? FindPlayer(int slotID) => FindPlayer(SaveFile.Slot(slotID));

    /// <summary>Whoever has come to town knows these. Some games are older than they.</summary>
    static readonly string[] KnownInTown = [TownController.ReachedTown, NewTownPlaceController.KnowsMarket];

    internal static GamePlayer? FindPlayer(SaveFile file)
    {
        if (file.Read(new GamePlayer().FromDict) is not { } content) return null;
        var player = new GamePlayer { File = file, IsOlder = content.IsOlder, LostParts = [.. content.Mistakes] };
        player.FromDict(content.Info);
        if (!player.IsAtItsBeginning)
            foreach (string known in KnownInTown) (player.VNVariableData ??= [])[known] = "1";
        return player;
    }

    /// <summary>The table of the slot's file, or null.</summary>
    public static Dictionary<string, object?>? GetPlayerData(int slotID) => SaveFile.Slot(slotID).Read();
}
