using System.Globalization;
using Fallowmere.Town;
using Fallowmere.Tutorial;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Core;

// From the record of a slot into the containers, and back.
public sealed partial class QLDataContainerManager
{
    /// <summary>The containers build on each other, so they are loaded in this order; others follow.</summary>
    static readonly string[] LoadOrder =
    [
        "mcData", "dateData", "inventoryData", "relationshipData", "vnVariableData", "shopsData", "calendarData", "farmableItemData",
        "energyData",
    ];

    /// <summary>What each container held before the first game, as text, so that nothing can change it.</summary>
    Dictionary<string, string> startState = [];

    IEnumerable<(string Section, IDataContainer Container)> SavedContainers =>
        from container in dataContainers
        where container.SaveSection is not null
        let place = Array.IndexOf(LoadOrder, container.SaveSection)
        orderby place < 0 ? LoadOrder.Length : place
        select (container.SaveSection, container);

    /// <summary>
    /// Fills the containers from the record that <see cref="GameLoader.LoadGame"/> has opened. Raises, as that does, when it is damaged.
    /// </summary>
    public void ManualLoad()
    {
        var record = GameUtility.GetGamePlayer();
        RestoreStart();   // containers keep what a section lacks, and that must not be the last game's
        currentTutorialPhase = (TUTORIAL_PHASES)record.TutorialPhase;
        CurrentDifficulty = (DIFFICULTIES)record.Difficulty;
        GameSaveVer = record.FirstSaveVer ?? "";
        foreach (var (section, container) in SavedContainers)
        {
            if (record[section] is not { Count: > 0 } saved) continue;
            try
            {
                container.Load(saved);
            }
            catch (Exception error)
            {
                throw new InvalidDataException($"The section {section} cannot be read: {error.Message}", error);
            }
        }
    }

    void RestoreStart()
    {
        foreach (var (section, container) in SavedContainers) container.Load(Json.Read(startState[section]));
        if (TimeDataContainer.Instance is { } time) time.IsDayEnded = false;
    }

    /// <summary>Takes everything into the record of a play-through.</summary>
    internal void Fill(GamePlayer record)
    {
        foreach (var (section, container) in SavedContainers) record[section] = container.ToDict();
        record.Difficulty = (int)CurrentDifficulty;
        record.FirstSaveVer = GameSaveVer;
        record.GetOrigSaveSlot = SaveSlot.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Saves the game with a new summary. Fits as a callback, and does nothing when told false.</summary>
    public void UpdateSaveDataOnNewDay(params object?[] parameters)
    {
        if (parameters is [var first, ..] && !(bool)first!) return;   // callers give a flag or nothing
        UpdateSaveDataContainer();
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
            highestGirl = favourite.ToString(),
            difficulty = Text((int)CurrentDifficulty),
            saveDataVer = GameSaveVer,
            hasClearData = VNDataManager.Instance?.GetData("PlayerAlreadyClearedGame") ?? "0",
        };
    }

    static bool IsLockedIn(GirlController girl) => VNDataManager.Instance?.GetBool(girl.LockinVariable) == true;

    // ---- New game plus ----

    /// <summary>Turns the finished play-through into the start of the next one. Saving it is left to the caller.</summary>
    public void CreateNewGamePlusSave()
    {
        TimeDataContainer.Instance?.SetDateTime(new(0, 4, 6, 0));
        GameUtility.GetGamePlayer().NewGamePlusCount++;
        CheckAndGiveOcarina();
        if (VNDataManager.Instance is { VNData: { } variables } story)
        {
            foreach (var girl in Heroines.Where(IsLockedIn)) story.SetData(girl.ClearVariable, "1");
            variables.ClearVNVariables([.. VN_VarsToKeep, .. Heroines.SelectMany(girl => girl.VariablesToKeep)]);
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
