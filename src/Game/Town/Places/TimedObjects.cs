using Fallowmere.Core;
using Fallowmere.Extras;
using KRVBase;
using Fallowmere.Shell;
using Fallowmere.Vn;

namespace Fallowmere.Town;

/// <summary>Something in a place or on the map that looks different in the morning, the afternoon and the evening.</summary>
public abstract class TimedLocationObject : Component
{
    /// <summary>NAN stands for no time of day at all.</summary>
    public abstract void LoadSprite(DayStatuses time);

    protected static T At<T>(DayStatuses time, T morning, T afternoon, T evening) =>
        time switch { DayStatuses.EVENING => evening, DayStatuses.AFTERNOON => afternoon, _ => morning };

    /// <summary>The later part of the evening, which has pictures of its own.</summary>
    internal static bool IsNight(DayStatuses time) => time == DayStatuses.EVENING && TimeDataContainer.Instance?.CurrentDateTime.IsNight == true;
}

/// <summary>Dresses all such objects of a place together.</summary>
public sealed class TimedLocationObjectHolder : Component
{
    List<TimedLocationObject>? objects;

    public void Init(DayStatuses time)
    {
        foreach (var part in objects ??= Object.GetAllInChildren<TimedLocationObject>(includeInactive: true)) part.LoadSprite(time);
    }
}

public sealed class TimedSpriteObject : TimedLocationObject
{
    public string morningSpriteName = "", afternoonSpriteName = "", eveningSpriteName = "";

    /// <summary>Without a picture of its own, a time of day shows that of the morning.</summary>
    public Sprite? SpriteAt(DayStatuses time)
    {
        string name = At(time, morningSpriteName, afternoonSpriteName, eveningSpriteName);
        if (IsNight(time)) name = name.Replace("Evening", BackgroundManager.Night);
        return AssetService.Instance?.LoadObjectFromBundle<Sprite>(AssetBundleConstants.SPRITE_ASSETS, name == "" ? morningSpriteName : name);
    }

    public override void LoadSprite(DayStatuses time)
    {
        if (Get<Image>() is { } image && SpriteAt(time) is { } sprite) image.Sprite = sprite;
    }
}

public sealed class TimedButtonObject : TimedLocationObject
{
    public ButtonStatesString? morningButtonStatesConfig, afternoonButtonStatesConfig, eveningButtonStatesConfig, nightButtonStatesConfig;

    public override void LoadSprite(DayStatuses time)
    {
        if (At(time, morningButtonStatesConfig, afternoonButtonStatesConfig, IsNight(time) ? nightButtonStatesConfig : eveningButtonStatesConfig) is not { } states || Get<Button>() is not { } button) return;
        states.LoadSprites();
        if (states.NormalSprite is { } normal && (button.targetGraphic ?? Get<Image>()) is Image image) image.Sprite = normal;
        button.SpriteStates = states.ToSpriteState();
    }
}

/// <summary>The pictures of one month, counted from 0.</summary>
[Authored]
public sealed class CalendarButtonByMonthStates
{
    public int month;
    public ButtonStatesString? morningState, afternoonState, eveningState;
}

/// <summary>Gives the button or the picture beside it those of the month. The last of them stay until the end of the year.</summary>
public sealed class CalendarImgSwitching : Component
{
    const int LastMonth = 3;

    public List<CalendarButtonByMonthStates> byMonthStates = [];

    protected override void OnActivated()
    {
        int month = Math.Min(LastMonth, TimeDataContainer.Instance?.CurrentDateTime.Month ?? 0);
        if (byMonthStates.Find(states => states.month == month) is not { } now) return;
        if (Get<TimedButtonObject>() is { } button)
            (button.morningButtonStatesConfig, button.afternoonButtonStatesConfig, button.eveningButtonStatesConfig) = (now.morningState, now.afternoonState, now.eveningState);
        else if (Get<TimedSpriteObject>() is { } picture)
            (picture.morningSpriteName, picture.afternoonSpriteName, picture.eveningSpriteName) = (Name(now.morningState), Name(now.afternoonState), Name(now.eveningState));

        static string Name(ButtonStatesString? state) => state?.normalSpriteName ?? "";
    }
}

public sealed class TimedTintedObject : TimedLocationObject
{
    public Color morningTint = Color.White, afternoonTint = Color.White, eveningTint = Color.White;

    public override void LoadSprite(DayStatuses time)
    {
        if (Get<Graphic>() is { } picture) picture.Color = time == DayStatuses.NAN ? Color.White : At(time, morningTint, afternoonTint, eveningTint);
    }
}

/// <summary>Somebody in a place: its light falls on the picture.</summary>
public sealed class LitByPlace : TimedLocationObject
{
    public override void LoadSprite(DayStatuses time)
    {
        if (Get<Drawable>() is { } picture && Object.GetInParents<NewTownPlaceController>()?.view?.Get<Image>()?.Sprite is { } place) picture.Color = PlaceLight.On(place.Name);
    }
}

/// <summary>A whole moving background, one template for each time of day.</summary>
public sealed class TimedSkeletonObject : TimedLocationObject
{
    /// <summary>"AnimatedBGs/" stands before it, and the time of day behind.</summary>
    public string skeletonToLoad = "";

    SceneObject? currentBG;
    DayStatuses currentDayStatus = DayStatuses.NAN;

    public override void LoadSprite(DayStatuses time)
    {
        if (time != currentDayStatus && skeletonToLoad != "")
        {
            string name = skeletonToLoad + At(time, "Morning", "Afternoon", "Night");
            if (Resources.Load<SceneObject>("AnimatedBGs/" + name) is not { } template)
            {
                RuntimeConsole.Error($"No moving background '{name}'");
                return;
            }
            currentBG?.Destroy();
            currentBG = template.Copy(Object, active: true);
            GalleryData.See(name);
        }
        currentDayStatus = time;
    }
}
