using Fallowmere.Core;

namespace Fallowmere.Town;

/// <summary>The land of the map, and all that stands on it, in the light of the hour.</summary>
public sealed class TownBGManager : KRVSingletonBase<TownBGManager>
{
    /// <summary>Pictures of the land, in the order of the times of day; the last is that of the night.</summary>
    public List<string> mapBGName = [];
    public Image? bgImage;

    /// <summary>Seen beside the land in very wide windows: the same again, as in a mirror.</summary>
    public List<Image> beyond = [];

    /// <summary>It is not needed where the squire comes back into a building.</summary>
    protected override void DecodeAhead()
    {
        if (PlayerDataContainer.Instance is { LastPlayerSpecificLocation: SpecificLocations.NONE }) LandAt(TimeDataContainer.Instance?.CurrentDateTime.DayStatus ?? DayStatuses.MORNING)?.Prepare();
    }

    public void UpdateTownBG() => AssignSprite(TownController.Instance?.CurrentDateTime.DayStatus ?? DayStatuses.MORNING);

    /// <summary>The land is a large picture.</summary>
    public Sprite? LandAt(DayStatuses time) =>
        (TimedLocationObject.IsNight(time) ? mapBGName.LastOrDefault() : mapBGName.ElementAtOrDefault((int)time)) is { } name ? AssetService.Instance?.GetRegularAsset<Sprite>("backgrounds", name) : null;

    public void AssignSprite(DayStatuses time)
    {
        if (bgImage is not null && LandAt(time) is { } land)
        {
            bgImage.Sprite = land;
            foreach (var margin in beyond) margin.Sprite = land;
        }
        bgImage?.Get<TimedLocationObjectHolder>()?.Init(time);
    }
}
