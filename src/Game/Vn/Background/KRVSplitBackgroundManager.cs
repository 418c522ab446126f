using Fallowmere.Core;
using Fallowmere.Extras;
using Fallowmere.Town;

namespace Fallowmere.Vn;

/// <summary>
/// Places of the town behind a story and in the gallery: over the picture lies what moves there at that hour, such as smoke, birds and
/// fireflies. The name of its pictures is the tag of a place.
/// </summary>
public static class KRVSplitBackgroundManager
{
    /// <summary>Nothing for pictures of other places, or when the place has nothing that moves.</summary>
    /// <param name="picture">With its time of day.</param>
    public static SceneObject? Show(string picture, SceneObject parent)
    {
        if (GetBGByTag(BackgroundManager.PlaceIn(picture))?.Object.Find("Room/Life") is not { } life) return null;
        var copy = life.Copy(parent, active: false);
        foreach (var part in copy.Children.ToArray())
            if (part.GetInChildren<IPointerClick>(includeInactive: true) is not null || part.Get<TimedPresence>() is { days.Count: > 0 }) part.Destroy();   // these belong to the game
        copy.SetActive(true);
        copy.Add<TimedLocationObjectHolder>().Init(ParseDayTime(picture));
        return copy;
    }

    static NewTownPlaceController? GetBGByTag(string tag) => Resources.Load<SceneObject>("Town/Places")?
        .GetAllInChildren<NewTownPlaceController>(includeInactive: true).FirstOrDefault(place => place.view is { } view
            && BackgroundManager.PlaceIn(GalleryData.NameOf(view.morningSpriteName)) == tag);

    static DayStatuses ParseDayTime(string picture) =>
        picture.EndsWith("Morning", StringComparison.Ordinal) ? DayStatuses.MORNING : picture.EndsWith("Afternoon", StringComparison.Ordinal) ? DayStatuses.AFTERNOON : DayStatuses.EVENING;
}
