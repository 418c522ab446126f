/*
 * Holds the table of finds and decides for each whether it can be picked. OverrideInstance has to
 * come before Load, which lays saved states only over rows already read. When a day begins without
 * a loaded game, TownController calls RefreshItemCheck, and Refresh overwrites the states with
 * those of the new weekday. In between, SetAvailable changes a single find.
 */
using Fallowmere.Core;
using Fallowmere.Vn;

namespace Fallowmere.Town;

/// <summary>All that grows or lies about in the town, and whether it is there today.</summary>
public sealed class FarmableItemDataContainer : DataContainerBase<FarmableItemDataContainer>
{
    /// <summary>What a level of a skill adds to the weight of a rare find.</summary>
    public const float MOD_MULTIPLIER = .01f;

    public const string Table = "FarmableItems";

    /// <summary>Things that the player has seen moving when tapped; account-wide variables.</summary>
    public List<string> interactableKeys = [];

    public List<FarmableItem> FarmableItems { get; private set; } = [];

    public override string? SaveSection => "farmableItemData";

    public override void OverrideInstance()
    {
        Instance = this;
        FarmableItems = Parse(AssetService.Instance?.GetEncryptedFileData(DataTables.MainFolder, Table) ?? "");
    }

    /// <summary>
    /// Remarks are dropped before FarmableItem sees them. A row with fewer than 13 fields raises
    /// there, and then no list is returned at all.
    /// </summary>
    public static List<FarmableItem> Parse(string text) =>
        [.. CsvReader.Read(text, '#').Where(row => !row.Cells[0].StartsWith(EventScenesManager.Remark)).Select(row => new FarmableItem(row.Cells))];

    // ---- Growing ----

    public void RefreshItemCheck(Days weekday) => Refresh(FarmableItems, weekday, Chance.Rules.NextSingle,
        stat => PlayerDataContainer.Instance?.GetStat(stat).Level ?? 0, variable => VNDataManager.Instance?.GetBool(variable) == true);

    /// <param name="chance">From 0 to 1.</param>
    public static void Refresh(List<FarmableItem> items, Days weekday, Func<float> chance, Func<PlayerStats, int> level, Func<string, bool> isSet)
    {
        // All are set before the first comparison, because a plain find may stand below its rare
        // one in the table.
        foreach (var item in items) item.itemAvailable = item.GrowsOn(weekday, isSet);
        foreach (var rare in items.Where(item => item is { itemAvailable: true, weight: < 1 }))
        {
            // A rare find without a plain rival keeps what its day gave it, and no chance is
            // drawn.
            if (items.Find(item => item is { itemAvailable: true, weight: >= 1 } && IsSameSpot(item, rare)) is not { } plain) continue;
            int luck = rare.StatRequirements.Length > 0 ? level(rare.StatRequirements[0]) : 0;
            // Two separate draws. A plain weight of 1 and a draw of .3 give 30; a rare weight of
            // .5 at level 30 counts .8, and a draw of .5 makes about 40, so the plain find gives
            // way.
            int usual = Percent(chance() * plain.weight), special = Percent(chance() * (luck * MOD_MULTIPLIER + rare.weight));
            // A tie leaves the plain find. The variable is asked here too, because GrowsOn passes
            // over it when refreshDays is empty.
            bool staysUsual = usual >= special || rare.disableVariable != "" && isSet(rare.disableVariable);
            (staysUsual ? rare : plain).itemAvailable = false;
        }

        static int Percent(float share) => (int)(share * 100);
    }

    static bool IsSameSpot(FarmableItem a, FarmableItem b) => a.clickItemID == b.clickItemID && a.targetLocation == b.targetLocation;

    // ---- Picking ----

    /// <summary>What is at the thing with this name, or would be.</summary>
    public FarmableItem? GetFarmableItemByClickableID(string clickId) =>
        FarmableItems.Find(item => item.clickItemID == clickId && item.itemAvailable) ?? FarmableItems.Find(item => item.clickItemID == clickId);

    public void SetAvailable(SpecificLocations place, string clickId, int itemId, bool value, bool setDisableVariable)
    {
        // An unknown itemId leaves this null, which equals no classId, so nothing is changed.
        int? wanted = ItemObject.GetItem(itemId)?.item_class;
        if (FarmableItems.Find(item => item.targetLocation == place && item.clickItemID == clickId && item.classId == wanted) is not { } found) return;
        found.itemAvailable = value;
        if (setDisableVariable && found.disableVariable != "") VNDataManager.Needed.SetData(found.disableVariable, true);
    }

    /// <summary>
    /// Only "0" counts as not yet seen, and an empty list gives true.
    /// </summary>
    public bool IsAllClickAnimationUnlocked() => interactableKeys.TrueForAll(key => GameUtility.GetGameData()?.GetGlobalVariable(key) != "0");

    // ---- The section "farmableItemData" ----

    public override Dictionary<string, object?> ToDict() =>
        FarmableItems.DistinctBy(item => item.Key).ToDictionary(item => item.Key, item => (object?)item.itemAvailable);

    public override void Load(Dictionary<string, object?>? section)
    {
        // A find that the section lacks, or whose value is no bool, counts as available.
        foreach (var item in FarmableItems) item.itemAvailable = !bool.TryParse(section?.GetValueOrDefault(item.Key)?.ToString(), out bool saved) || saved;
    }
}
