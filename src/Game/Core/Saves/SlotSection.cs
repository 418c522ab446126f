using KRVBase;

namespace Fallowmere.Core;

/// <summary>A part of a save slot. This is the one list of them: a container names its own in <see cref="IDataContainer.SaveSection"/>.</summary>
/// <param name="Loads">Its place when a game is loaded, as the containers build on each other; 0 for what no container holds.</param>
public sealed record SlotSection(string Name, int Loads = 0)
{
    /// <summary>In the order of the file.</summary>
    public static readonly SlotSection[] All =
    [
        new("dateData", Loads: 2),
        new("calendarData", Loads: 7),
        new("shopsData", Loads: 6),
        new("activeStatusEffectsData"),
        new("choicesData"),
        new("mcData", Loads: 1),
        new("inventoryData", Loads: 3),
        new("relationshipData", Loads: 4),
        new("vnVariableData", Loads: 5),
        new("farmableItemData", Loads: 8),
        new("otherData"),
        new("energyData", Loads: 9),
        new("adCountData"),
        new("todayData", Loads: 10),
        new("campaignData", Loads: 11),
    ];

    /// <summary>The file of a slot has some of them, and no other file has any.</summary>
    public static bool AreIn(DictionaryExtended info) => Array.Exists(All, section => info.Has(section.Name));

    /// <summary>Raises for a name that no save would hold.</summary>
    public static SlotSection Of(IDataContainer container) => Array.Find(All, section => section.Name == container.SaveSection && section.Loads > 0)
        ?? throw new InvalidOperationException($"{container.GetType().Name} saves into '{container.SaveSection}', which {nameof(SlotSection)} does not list with a place to load");
}
