using System.Globalization;
using Fallowmere.Town;
using Fallowmere.Vn;

namespace Fallowmere.Core;

// What the save screens show of the running game.
public sealed partial class QLDataContainerManager
{
    /// <summary>Keeps the day in the slot of the game. Fits as a callback, and does nothing when told false.</summary>
    public void UpdateSaveDataOnNewDay(params object?[] parameters)
    {
        if (parameters is [var first, ..] && !(bool)first!) return;   // callers give a flag or nothing
        SaveGame.Instance?.SaveGameOnNewDay();
    }

    public void UpdateSaveDataContainer() => SaveDataContainer = GetSaveDataContainer();

    public SaveDataContainer GetSaveDataContainer()
    {
        static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);
        var date = TimeDataContainer.Instance?.CurrentDateTime;
        var favourite = Heroines.LastOrDefault(IsLockedIn)?.GirlID ?? GirlsDataContainer.Instance?.GetHighestGrill() ?? Girls.FARMER;
        return new()
        {
            mcName = PlayerDataContainer.Instance?.SquireName ?? "",
            timeCreatedEpoch = Text(GameLoop.Current.Host.Now.ToUnixTimeSeconds()),
            month = Text(date?.Month ?? 0),
            day = Text(date?.Day ?? 0),
            hour = Text(date?.Hour ?? 0),
            minute = Text(date?.Mins ?? 0),
            highestGirl = favourite.ToString(),
            difficulty = Text((int)CurrentDifficulty),
            saveDataVer = GameSaveVer,
            hasClearData = VNDataManager.Instance?.GetData("PlayerAlreadyClearedGame") ?? "0",
        };
    }

    static bool IsLockedIn(GirlController girl) => VNDataManager.Instance?.GetBool(girl.LockinVariable) == true;
}
