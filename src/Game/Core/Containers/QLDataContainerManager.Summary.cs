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

    /// <summary>Of its record, which has just been filled.</summary>
    public SaveDataContainer GetSaveDataContainer() => new(GameUtility.GetGamePlayer(), DateTime.UtcNow);

    static bool IsLockedIn(GirlController girl) => VNDataManager.Instance?.GetBool(girl.LockinVariable) == true;
}
