using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;

namespace Fallowmere.Town;

/// <summary>
/// Something that grows or lies in a place: it is seen when it is there, and its button puts it into the satchel. Where it is not, the button
/// of the empty spot gets a word about that.
/// </summary>
public sealed class FarmableItemsHandler : Component
{
    /// <summary>By item class: the achievement that a first find is worth.</summary>
    static readonly Dictionary<int, int> Finds = new() { [5] = 105, [8] = 106, [2] = 107 };

    public SpecificLocations place;

    /// <summary>The thing itself, named as in the table.</summary>
    public string clickItemID = "";
    public Image? picture;

    protected override void OnActivated()
    {
        Listen(TownController.Needed.OnProcessNewDay, _ => ShowFind());
        ShowFind();
    }

    void ShowFind()
    {
        var found = FarmableItemDataContainer.Instance?.GetFarmableItemByClickableID(clickItemID);
        picture?.Object.SetActive(found is { itemAvailable: true });
        Object.Need<Button>().interactable = found is { itemAvailable: false, noneDialogue: not FarmableItem.Silence };
        if (picture is not null && found?.Find() is { } item) picture.Sprite = item.Icon;
    }

    public void OnClickItem()
    {
        if (TopicsController.Instance is not null) return;
        Pick(place, clickItemID);
        ShowFind();
    }

    /// <summary>Nothing is there.</summary>
    public void OnClickSpot()
    {
        if (FarmableItemDataContainer.Instance?.GetFarmableItemByClickableID(clickItemID) is { } missing) TownController.Needed.Narrate(missing.noneDialogue == "" ? "nothingHereText" : LocalizationService.GetXMLLocalizedText($"FARMABLE_NREC_{missing.classId}"));
    }

    /// <summary>Takes what is there today, with a word about it.</summary>
    /// <returns>False when there is nothing.</returns>
    public static bool Pick(SpecificLocations place, string clickId, Action? then = null)
    {
        if (FarmableItemDataContainer.Instance?.GetFarmableItemByClickableID(clickId) is not { itemAvailable: true } found || found.Find() is not { } item) return false;
        FarmableItemDataContainer.Instance.SetAvailable(place, clickId, item.id, value: false, setDisableVariable: true);
        Give(item, then, hasOwnWords: found.obtainedItemDialogue != "");
        return true;
    }

    /// <param name="hasOwnWords">There is a line about things of this class.</param>
    public static void Give(Item item, Action? then = null, bool hasOwnWords = true)
    {
        InventoryDataContainer.Needed.AddItem(item.id, 1);
        AnalyticsService.Instance?.ItemObtained(item.id, AnalyticsService.ObtainedFrom.LOOT);
        if (Finds.TryGetValue(item.item_class, out int achievement)) Achievements.Unlock(achievement);
        if (item.item_class == VuvadBehaviour.MilkClass)
        {
            Achievements.Count(TrackedStats_DailyMission.DAILY_VUVAD_MILK);
            Achievements.Count(TrackedStats_Achievements.MILKED_VUVAD);
        }
        string text = hasOwnWords ? LocalizationService.GetXMLLocalizedText($"FARMABLE_REC_{item.item_class}").Replace("($item)", item.Title)
            : LocalizationService.GetLocalizedText("obtainedText", item.Title);
        SoundService.Instance?.PlaySFX("SFX_RelationshipIncrease", playConcurrently: false);
        TownController.Instance?.townSayDialogue?.Narrate(text.Split('/', StringSplitOptions.TrimEntries), then);
    }
}
