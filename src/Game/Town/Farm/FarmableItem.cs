using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Vn;

namespace Fallowmere.Town;

/// <summary>
/// What can be picked at a spot of a place. Several may share a spot: a plain one, and rarer ones with a weight below 1 that come in its
/// stead when the squire is lucky, or trained. In the table its fields stand between "#", the first one is not used.
/// </summary>
public sealed class FarmableItem
{
    public string itemName = "Item";
    public SpecificLocations targetLocation = SpecificLocations.OUTSKIRTS;

    /// <summary>The name of the thing to tap.</summary>
    public string clickItemID = "";

    public int classId, quantity;
    public float weight = 1;
    public string skeletonOffAnimation = "", disableVariable = "";

    /// <summary>Said at the empty spot: empty for the usual line, <see cref="Silence"/> for none, else the class has a line of its own.</summary>
    public string noneDialogue = "";

    /// <summary>Not empty: the class has a line of its own for being found.</summary>
    public string obtainedItemDialogue = "";

    public PlayerStats[] StatRequirements = [];

    /// <summary>When it grows again; empty for every day.</summary>
    public Days[] refreshDays = [];

    public bool itemAvailable = true;

    public const string Silence = "{none}";

    static readonly Dictionary<string, PlayerStats> Stats = new(StringComparer.OrdinalIgnoreCase)
    {
        ["STR"] = PlayerStats.STRENGTH, ["INT"] = PlayerStats.INTELIGENCE, ["CHA"] = PlayerStats.CHARISMA,
    };

    public FarmableItem() { }

    /// <summary>Raises for a row that cannot be meant so.</summary>
    public FarmableItem(string[] row)
    {
        var fields = Array.ConvertAll(row, field => field.Trim());
        if (fields.Length < 13) throw new FormatException("a farm spot has 13 fields between '#'");
        itemName = fields[1];
        classId = int.Parse(fields[2], CultureInfo.InvariantCulture);
        quantity = int.Parse(fields[3], CultureInfo.InvariantCulture);
        targetLocation = QLStringConvUtils.StringToSpecificLocation(fields[4]);
        clickItemID = fields[5];
        refreshDays = [.. fields[6].Split('|', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(QLStringConvUtils.StringToDay)];
        if (Stats.TryGetValue(fields[7], out var stat)) StatRequirements = [stat];
        if (fields[8] != "") weight = float.Parse(fields[8], CultureInfo.InvariantCulture);
        (skeletonOffAnimation, noneDialogue, disableVariable, obtainedItemDialogue) = (fields[9], fields[10], fields[11], fields[12]);
    }

    public string Key => string.Create(CultureInfo.InvariantCulture, $"{targetLocation}.{clickItemID}.{classId}");

    /// <summary>One of it, as good as the squire's stories have come far. Null when the class has nothing.</summary>
    public Item? Find() => ItemObject.GetItemWithClassAndTier(classId, GirlsDataContainer.Instance?.GetHightestArcNumber() ?? 0, strict: false);

    public bool GrowsOn(Days day, Func<string, bool> isSet) =>
        refreshDays.Length == 0 || refreshDays.Contains(day) && (disableVariable == "" || !isSet(disableVariable));
}
