/*
 * Records the state of the game when constructed and writes it back in Restore. VNDataManager
 * makes one as a replay begins, before anything is changed for it, and restores it when the replay
 * is cleared.
 */
using Fallowmere.Core;
using Fallowmere.Town;

namespace Fallowmere.Vn;

/// <summary>The game as it is now, to come back to after a scene that was only replayed.</summary>
public sealed class GameSnapshot
{
    readonly List<(IDataContainer Container, Dictionary<string, object?> Section)> sections;

    // Saves do not hold these.
    readonly bool isDayEnded = TimeDataContainer.Instance?.IsDayEnded == true;
    /// <summary>
    /// Null without a player container; Restore then leaves the place alone.
    /// </summary>
    readonly TownLocations? town = PlayerDataContainer.Instance?.LastPlayerTownLocation;
    readonly (GirlController Girl, SpecificLocations Next)[] onTheWay = [.. GirlsDataContainer.Instance?.GirlsList.Select(girl => (girl, girl.TargetLocation)) ?? []];

    public GameSnapshot() => sections =
    [
        .. GameLoop.Current.Scenes.FindAll<IDataContainer>().Where(container => container.SaveSection is not null)
            .Select(container => (container, container.ToDict()))
    ];

    public void Restore()
    {
        // Containers no longer live are skipped. The values noted apart are set after this loop,
        // so no Load here can overwrite them.
        foreach (var (container, section) in sections)
            if (container.Live() is not null) container.Load(section);
        if (TimeDataContainer.Instance is { } clock) clock.IsDayEnded = isDayEnded;
        if (town is { } place) PlayerDataContainer.Needed.SetPlayerLocation(place);
        foreach (var (girl, next) in onTheWay) girl.TargetLocation = next;
    }
}
