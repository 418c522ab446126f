using Fallowmere.Town;

namespace Fallowmere;

public static partial class QLUtilities
{
    /// <summary>The node of the town map to which a place belongs; the market belongs to none.</summary>
    public static TownLocations ConvertSpecificLocationToLocation(SpecificLocations place) => place switch
    {
        SpecificLocations.CLINIC => TownLocations.CLINIC,
        SpecificLocations.CASTLE_GATE or SpecificLocations.CASTLE_HALL or SpecificLocations.CASTLE_THRONE => TownLocations.CASTLE,
        SpecificLocations.BARRACKS => TownLocations.BARRACKS,
        SpecificLocations.PLAZA => TownLocations.PLAZA,
        SpecificLocations.FARM_HOUSE_EXTERIOR or SpecificLocations.FARM_HOUSE_LIVINGROOM or SpecificLocations.FARM_HOUSE_ROOM => TownLocations.FARM_HOUSE,
        SpecificLocations.TAVERN => TownLocations.TAVERN,
        SpecificLocations.ARCHIVES => TownLocations.ARCHIVES,
        SpecificLocations.OUTSKIRTS => TownLocations.OUTSKIRTS,
        _ => TownLocations.NONE,
    };
}
