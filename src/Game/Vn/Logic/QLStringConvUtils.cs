using Fallowmere.Core;
using Fallowmere.Town;

namespace Fallowmere.Vn;

/// <summary>The names that writers use for heroines and places.</summary>
public static class QLStringConvUtils
{
    /// <summary>Exactly so; beside them the names of <see cref="Girls"/> in any letter case.</summary>
    public static readonly IReadOnlyDictionary<string, Girls> GirlNames = new Dictionary<string, Girls>
    {
        ["Rozera"] = Girls.FARMER, ["Rozy"] = Girls.FARMER, ["Beatrice"] = Girls.PRINCESS, ["Giselle"] = Girls.NURSE,
        ["Vel"] = Girls.WARRIOR, ["Ruzaru"] = Girls.HANDMAIDEN,
    };

    public static Girls StringToGirl(string text) =>
        GirlNames.TryGetValue(text.Trim(), out var girl) ? girl : Member(text.Trim(), Girls.NOTGIRL);

    public static SpecificLocations StringToSpecificLocation(string text) =>
        text.Equals("infirmary", StringComparison.OrdinalIgnoreCase) ? SpecificLocations.CLINIC : Member(text, SpecificLocations.NONE);

    /// <summary>The names in small letters that tables use; the market and the castle have short forms.</summary>
    public static SpecificLocations StringToLocation(string text) => text switch
    {
        "castle" => SpecificLocations.CASTLE_GATE,
        "farm" => SpecificLocations.FARM_HOUSE_EXTERIOR,
        _ when text == text.ToLowerInvariant() => StringToSpecificLocation(text),
        _ => SpecificLocations.NONE,
    };

    /// <summary>Raises for a text that is no day.</summary>
    public static Days StringToDay(string text) =>
        text.Equals("tuesday", StringComparison.OrdinalIgnoreCase) ? Days.TUEDAY : Enum.Parse<Days>(text, ignoreCase: true);

    // Numbers would name members too.
    static T Member<T>(string text, T unknown) where T : struct, Enum =>
        Enum.GetNames<T>().FirstOrDefault(name => name.Equals(text, StringComparison.OrdinalIgnoreCase)) is { } name ? Enum.Parse<T>(name) : unknown;
}
