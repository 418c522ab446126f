using Fallowmere.Town;
using Fallowmere.Vn;

namespace Fallowmere.Core;

// From an ending to the next play-through.
public sealed partial class QLDataContainerManager
{
    /// <summary>Turns the finished play-through into the start of the next one. Saving it is left to the caller.</summary>
    public void CreateNewGamePlusSave()
    {
        TimeDataContainer.Instance?.SetDateTime(new(0, 4, 6, 0));
        GameUtility.GetGamePlayer().NewGamePlusCount++;
        CheckAndGiveOcarina();
        if (VNDataManager.Instance is { VNData: { } variables } story)
        {
            foreach (var girl in Heroines.Where(IsLockedIn)) story.SetData(girl.ClearVariable, "1");
            foreach (string forgotten in variables.ClearVNVariables([.. VN_VarsToKeep, .. Heroines.SelectMany(girl => girl.VariablesToKeep)]))
                CalendarDataContainer.Instance?.RemoveEntry(forgotten);
            variables.RemoveVNVariables(VN_VarsToRemove);
        }
        GameUtility.GetGameData()?.SetGlobalVariable("Has_Clear_Data", "1");
    }

    /// <summary>Who once had the cow's ocarina and gave it away gets it back.</summary>
    static void CheckAndGiveOcarina()
    {
        const int ocarina = 67;
        if (VNDataManager.Instance is not { } story || InventoryDataContainer.Instance is not { } satchel) return;
        if (!story.GetBool("level10_winscene") || story.GetBool("dizi_month4_specialscene")) return;
        if (satchel.GetItem(ocarina) is null) satchel.AddItem(ocarina, 1);
    }
}
