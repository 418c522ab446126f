using System.Numerics;
using System.Text.RegularExpressions;
using Fallowmere.Core;
using Fallowmere.Extras;

namespace Fallowmere.Vn;

/// <summary>
/// Shows what lies behind the people of a scene, by name: a moving background (a template in "AnimatedCGs" or "AnimatedBGs"), or
/// else a picture, of which there may be one for each time of day. That of a place of the town comes with the life which the place has
/// at that hour. What does not exist is black, so "Black" needs no picture. The light of the picture falls on the people too.
/// </summary>
public sealed partial class BackgroundManager : KRVSingletonBase<BackgroundManager>
{
    public const string Black = "Black";

    /// <summary>What a shaking camera may uncover, in reference units.</summary>
    const float Bleed = 24;

    /// <summary>The picture, with a group that fades it. A moving background becomes its child.</summary>
    public Image? BGHolder;

    Routine? crossFade;
    SceneObject? former;

    public readonly GameEvent OnCrossfadeDone = new();

    /// <summary>The name last asked for.</summary>
    public string CurrentBGName { get; private set; } = "";

    /// <summary>The story goes on where the squire is, and people keep what they wear there.</summary>
    public bool IsHereAndNow { get; set; }

    /// <summary>The moving background, if one is shown.</summary>
    public SceneObject? currentAnimatedBG { get; private set; }

    /// <summary>What moves in the picture of a place of the town.</summary>
    public SceneObject? ActiveSplitBackground { get; private set; }

    public static DayStatuses CurrentTimeOfDay => TimeDataContainer.Instance?.CurrentDateTime.DayStatus ?? DayStatuses.AFTERNOON;

    /// <summary>Ends a crossfade, or what it has been waiting to show would come after this one.</summary>
    public void SwapBackground(string name)
    {
        bool wasFading = crossFade is not null;
        EndCrossFade();
        Swap(name, 0);
        if (wasFading) OnCrossfadeDone.Invoke();
    }

    /// <summary>The new one appears over the old. While the reader skips, it is there at once and the event does not come.</summary>
    public void CrossFadeBackground(string name, float seconds)
    {
        EndCrossFade();
        if (VNManager.Instance is { IsSkipping: true }) SwapBackground(name);
        else crossFade = StartRoutine(CrossFade(name, seconds));
    }

    /// <summary>Has a picture decoded on a worker before it is seen.</summary>
    public void Prepare(string name) => FindPicture(Allowed(name))?.Prepare();

    IEnumerator<Wait> CrossFade(string name, float seconds)
    {
        var picture = FindPicture(Allowed(name));
        picture?.Prepare();
        while (picture is { IsReady: false }) yield return Wait.Frame;
        former = BGHolder!.Object.Copy(BGHolder.Object.Parent, active: true);   // a background without its holder shows nothing at all
        former.SiblingIndex = 0;
        var group = BGHolder.Object.Need<CanvasGroup>();
        group.Alpha = 0;
        Swap(name, seconds);
        for (float time = 0; time < seconds; time += Time.Delta)
        {
            group.Alpha = time / seconds;
            yield return Wait.Frame;
        }
        crossFade = null;
        EndCrossFade();
        OnCrossfadeDone.Invoke();
    }

    void EndCrossFade()
    {
        crossFade?.Stop();
        crossFade = null;
        former?.Destroy();
        former = null;
        if (BGHolder?.Get<CanvasGroup>() is { } group) group.Alpha = 1;
    }

    void Swap(string name, float seconds)
    {
        if (BGHolder is null) return;
        CurrentBGName = name = Allowed(name);
        currentAnimatedBG?.Destroy();
        ActiveSplitBackground?.Destroy();
        var picture = FindPicture(name);   // of this hour; the moving one may be named after it
        currentAnimatedBG = MovingBackground.Show(name, BGHolder.Object) ?? (picture?.Name is { } now && now != name ? MovingBackground.Show(now, BGHolder.Object) : null);
        BGHolder.Enabled = currentAnimatedBG is null;
        BGHolder.Sprite = currentAnimatedBG is null ? picture : null;
        BGHolder.Color = BGHolder.Sprite is null ? Color.Black : Color.White;
        ActiveSplitBackground = BGHolder.Sprite is { } place ? KRVSplitBackgroundManager.Show(place.Name, BGHolder.Object) : null;
        GalleryData.See(picture?.Name ?? (currentAnimatedBG is null ? "" : name));
        if (name != Black) SplitCharacterController.Instance?.SetLight(PlaceLight.On(picture?.Name ?? name), seconds);
    }

    // ---- Names ----

    [GeneratedRegex(@"\bCG(.)*Harrowglen")]
    private static partial Regex Withheld { get; }

    static readonly string[] Times = ["Morning", "Afternoon", "Evening"];   // as the members of DayStatuses

    /// <summary>As pictures name it.</summary>
    internal static string TimeNow => Times[(int)CurrentTimeOfDay];

    /// <summary>What an evening looks like once it is dark, where there is such a picture.</summary>
    public const string Night = "Night";

    /// <summary>Its name without the time of day.</summary>
    internal static string PlaceIn(string picture) => Times.Append(Night).Where(picture.EndsWith).Select(time => picture[..^time.Length]).FirstOrDefault(picture);

    /// <summary>What scripts may ask for when there are these pictures.</summary>
    public static IEnumerable<string> NamesOf(IEnumerable<string> pictures) =>
        pictures.SelectMany(picture => Times.Append(Night).Where(picture.EndsWith).Select(time => picture[..^time.Length]).Append(picture)).Append(Black);

    /// <summary>What may be seen when a script asks for this name.</summary>
    public static IEnumerable<string> PicturesOf(string name, IReadOnlySet<string> pictures) =>
        pictures.Contains(name) ? [name] : Times.Append(Night).Select(time => name + time).Where(pictures.Contains);

    static string Allowed(string name) => Withheld.IsMatch(name) ? Black : name;

    static Sprite? FindPicture(string name)
    {
        if (name == Black) return null;
        string? ofPlace = KRVBackgroundManager.Instance?.GetBGyName(name);
        return FindPlace(name) ?? (ofPlace is null ? null : FindPlace(ofPlace))
            ?? Resources.Find<Sprite>($"{AssetBundleConstants.GetPictureBundleName(name)}/{name}")   // quietly: most have none of their own
            ?? Load(AssetBundleConstants.GetAssetBundleString(AssetBundleConstants.GetAssetBundleTagFromCGString(name)), name)
            ?? Resources.Load<Sprite>("Backgrounds/" + name);
    }

    static Sprite? FindPlace(string name) =>
        Load(AssetBundleConstants.SPRITE_ASSETS, name)
        ?? (TimeDataContainer.Instance?.CurrentDateTime.IsNight == true ? Load(AssetBundleConstants.SPRITE_ASSETS, name + Night) : null)
        ?? Load(AssetBundleConstants.SPRITE_ASSETS, name + TimeNow);

    static Sprite? Load(string bundle, string name) => AssetService.Instance?.LoadObjectFromBundle<Sprite>(bundle, name);

    // ---- Size ----

    /// <summary>Pictures stand in their own size, and grow only for windows that they would not fill.</summary>
    protected override void LateTick()
    {
        if (BGHolder?.Object.Parent is not { Rect: { } room } parent) return;
        var needed = (room.Size + new Vector2(Bleed)) / BGHolder.Rect.Size;
        parent.LocalScale = new Vector2(MathF.Max(1, MathF.Max(needed.X, needed.Y)));
    }
}
