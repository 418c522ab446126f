using Fallowmere.Live;

namespace Fallowmere.Town;

/// <summary>The nodes of the town map.</summary>
public enum TownLocations { CLINIC, CASTLE, BARRACKS, PLAZA, FARM_HOUSE, TAVERN, ARCHIVES, OUTSKIRTS, NONE }

/// <summary>The places that can be open. Saves hold the numbers.</summary>
public enum SpecificLocations
{
    NONE, CLINIC, CASTLE_GATE, CASTLE_HALL, CASTLE_THRONE, BARRACKS, PLAZA, FARM_HOUSE_EXTERIOR, FARM_HOUSE_LIVINGROOM,
    FARM_HOUSE_ROOM, TAVERN, ARCHIVES, OUTSKIRTS, MARKET,
}

public static class Locations
{
    /// <summary>Key of the text that names a node.</summary>
    public static string Description(this TownLocations node) => node switch
    {
        TownLocations.CLINIC => "infirmaryText",
        TownLocations.CASTLE => "castleText",
        TownLocations.BARRACKS => "barracksText",
        TownLocations.PLAZA => "plazaText",
        TownLocations.FARM_HOUSE => "homeText",
        TownLocations.TAVERN => "tavernText",
        TownLocations.ARCHIVES => "archivesText",
        TownLocations.OUTSKIRTS => "outskirtsText",
        _ => "None",
    };

    /// <summary>Where one stands on the map after a place. The market has no node of its own, but one gets there from the plaza.</summary>
    public static TownLocations Node(this SpecificLocations place) =>
        place == SpecificLocations.MARKET ? TownLocations.PLAZA : QLUtilities.ConvertSpecificLocationToLocation(place);

    /// <summary>What opens when the squire enters a node.</summary>
    public static SpecificLocations StartingPlace(this TownLocations node) => node switch
    {
        TownLocations.CLINIC => SpecificLocations.CLINIC,
        TownLocations.CASTLE => SpecificLocations.CASTLE_HALL,
        TownLocations.BARRACKS => SpecificLocations.BARRACKS,
        TownLocations.PLAZA => SpecificLocations.PLAZA,
        TownLocations.FARM_HOUSE => SpecificLocations.FARM_HOUSE_EXTERIOR,
        TownLocations.TAVERN => SpecificLocations.TAVERN,
        TownLocations.ARCHIVES => SpecificLocations.ARCHIVES,
        TownLocations.OUTSKIRTS => SpecificLocations.OUTSKIRTS,
        _ => SpecificLocations.NONE,
    };

    /// <summary>Counts visits for the missions of the day.</summary>
    public static TrackedStats_DailyMission? VisitCounter(this SpecificLocations place) => place switch
    {
        SpecificLocations.CLINIC => TrackedStats_DailyMission.DAILY_VISIT_INFIRMARY,
        SpecificLocations.CASTLE_HALL => TrackedStats_DailyMission.DAILY_VISIT_CASTLEHALLWAY,
        SpecificLocations.CASTLE_THRONE => TrackedStats_DailyMission.DAILY_VISIT_CASTLETHRONEROOM,
        SpecificLocations.BARRACKS => TrackedStats_DailyMission.DAILY_VISIT_BARRACKS,
        SpecificLocations.PLAZA => TrackedStats_DailyMission.DAILY_VISIT_PLAZA,
        SpecificLocations.FARM_HOUSE_EXTERIOR => TrackedStats_DailyMission.DAILY_VISIT_FARMHOUSEEXTERIOR,
        SpecificLocations.FARM_HOUSE_LIVINGROOM => TrackedStats_DailyMission.DAILY_VISIT_FARMHOUSE,
        SpecificLocations.FARM_HOUSE_ROOM => TrackedStats_DailyMission.DAILY_VISIT_SQUIREROOM,
        SpecificLocations.TAVERN => TrackedStats_DailyMission.DAILY_VISIT_TAVERN,
        SpecificLocations.ARCHIVES => TrackedStats_DailyMission.DAILY_VISIT_ARCHIVES,
        SpecificLocations.OUTSKIRTS => TrackedStats_DailyMission.DAILY_VISIT_OUTSKIRTS,
        _ => null,
    };
}
