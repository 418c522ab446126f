using Fallowmere.Town;
using Fallowmere.Tutorial;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Core;

// From an ending to the next play-through.
public sealed partial class QLDataContainerManager
{
    /// <summary>The next play-through, in a slot of its own. The finished one can still be gone back to.</summary>
    public void StartNewGamePlus(int slot)
    {
        GoOnIn(slot);
        CreateNewGamePlusSave();
        SetUpGame();
        UpdateSaveDataOnNewDay();
    }

    /// <summary>From here on this is another game. What it was has a slot of its own.</summary>
    public void GoOnIn(int slot)
    {
        SaveGame.Saves.KeepLast(promised: slot);
        GameUtility.GetGamePlayer().MoveTo(slot);
    }

    /// <summary>Turns the finished play-through into the start of the next one. Saving it is left to the caller.</summary>
    public void CreateNewGamePlusSave()
    {
        TimeDataContainer.Needed.SetDateTimeHeld(new(0, 4, 6, 0), isAnimateImidiate: true);   // in place of a change that the last story still holds
        PlayerDataContainer.Needed.SetPlayerLocation(SpecificLocations.FARM_HOUSE_ROOM);   // he wakes up
        GameUtility.GetGamePlayer().NewGamePlusCount++;
        CheckAndGiveOcarina();
        if (VNDataManager.Instance is { VNData: { } variables } story)
        {
            foreach (var girl in Heroines.Where(IsLockedIn)) story.SetData(girl.ClearVariable, "1");
            variables.RemoveVNVariables(ComesAgain());
            story.SetData(TutorialManager.KnowsTheWay, true);
        }
        EventScenesManager.Instance?.Load(null);   // its first day was drawn with what is forgotten now
        CalendarDataContainer.Needed.Load(null);   // all that he knows has happened in another life
        GameUtility.GetGameData()?.SetGlobalVariable("Has_Clear_Data", "1");
    }

    /// <summary>What the stories of the tables remember: they are told again, but for those of a heroine, which go on, and a few that are told only once.</summary>
    HashSet<string> ComesAgain()
    {
        var stories = EventScenesManager.Needed.EventScenes;
        var known = stories.Where(story => VN_VarsToKeep.Contains(story.hasAlreadyPlayedCondition.HasPlayerVariable)).SelectMany(story => story.Remembers)
            .Concat(Heroines.SelectMany(girl => girl.VariablesToKeep)).Concat(VN_VarsToKeep);
        return [.. stories.SelectMany(story => story.Remembers).Except(known), .. VN_VarsToRemove];
    }

    /// <summary>Who once had the cow's ocarina and gave it away gets it back.</summary>
    static void CheckAndGiveOcarina()
    {
        const int ocarina = 67, battle = 10;
        if (VNDataManager.Instance is not { } story || InventoryDataContainer.Instance is not { } satchel) return;
        if (GameUtility.GetGamePlayer().CampaignClearedStages >= battle) story.SetData("level10_winscene", true);   // earlier programs let a next life forget it
        if (!story.GetBool("level10_winscene") || story.GetBool("dizi_month4_specialscene")) return;
        if (satchel.GetItem(ocarina) is null) satchel.AddItem(ocarina, 1);
    }
}
