namespace Fallowmere.Town;

/// <summary>The nodes of the town map.</summary>
public enum TownLocations { CLINIC, CASTLE, BARRACKS, PLAZA, FARM_HOUSE, TAVERN, ARCHIVES, OUTSKIRTS, NONE }

/// <summary>The places that can be open. Saves hold the numbers.</summary>
public enum SpecificLocations
{
    NONE, CLINIC, CASTLE_GATE, CASTLE_HALL, CASTLE_THRONE, BARRACKS, PLAZA, FARM_HOUSE_EXTERIOR, FARM_HOUSE_LIVINGROOM,
    FARM_HOUSE_ROOM, TAVERN, ARCHIVES, OUTSKIRTS, MARKET,
}
