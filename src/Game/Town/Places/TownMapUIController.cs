using System.Numerics;
using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Town;

/// <summary>
/// The town map. It walks the squire along the roads, with a trail behind him, and tells about the node under the pointer. Who would
/// arrive in the small hours turns home on the way.
/// </summary>
public sealed class TownMapUIController : KRVSingletonBase<TownMapUIController>
{
    const string Walking = "PlayerIconTownMove", Steps = "MapWalkSFX";

    /// <summary>Share of the way after which he notices how late it is.</summary>
    const float TurningPoint = .65f;

    /// <summary>Where the squire stands, seen from a node.</summary>
    public static readonly Vector2 BesideNode = new(0, -24);

    /// <summary>All that is seen of the map; switched off while a place is open.</summary>
    public SceneObject? sheet;
    public SceneObject? trailCrumbObj, crumbsParent;
    public MapPlaceCard? card;

    /// <summary>World units a second.</summary>
    public float walkSpeed = 3;

    /// <summary>From one crumb to the next, in units of the map.</summary>
    public float crumbDistance = 34;

    readonly List<SceneObject> trailCrumbs = [];
    Tween? walk;
    long begun;
    double turnsBack;

    public bool iconMoving => walk is { IsOver: false };

    static bool SkipsAnimation => Preferences.Current.GetInt(GameData.PLAYER_PREFS_VERSION + GameConstants.SKIP_MAP_ANIMATION) != 0;
    static PlayerTownController? Player => PlayerTownController.Instance;
    static bool IsOversleep => PlayerDataContainer.Instance is { IsOversleep: true };

    public void Show(bool isShown)
    {
        sheet?.SetActive(isShown);
        if (!isShown || Player?.CurrentPlayerNode is not { } node) return;
        Describe(node);
        if (InputService.Instance is { Device: not DeviceInUse.Pointer }) node.button?.Select();   // from where the arrows go on
    }

    public void Describe(MapNodeController node) => card?.Show(node);

    // ---- Walking ----

    public float WalkTime(MapPath road) => new Polyline(road.Route).Length * (crumbsParent?.WorldScale.X ?? 1) / walkSpeed;

    /// <summary>The clock has moved already.</summary>
    internal void Walk(TownLocations from, MapPath road)
    {
        if (Player is not { } player || SkipsAnimation)
        {
            Arrive();
            return;
        }
        SoundService.Instance?.PlayLoopingSound(Steps);
        TransitionHandler.Instance?.CreateInputBlock();
        (begun, turnsBack) = (Time.Frame, Time.Now + WalkTime(road) * TurningPoint);
        var marker = player.Object;
        var last = marker.LocalPosition;
        float sinceCrumb = 0;
        walk = Tween.Along(marker, [.. road.From(TownController.Instance!.FindNode(from)!)], WalkTime(road), local: true)   // it has just found the road there
            .Eased(Ease.Linear).Named(Walking).OnUpdate(Step).Then(Arrive);

        void Step()
        {
            var step = marker.LocalPosition - last;
            last = marker.LocalPosition;
            if (step.X != 0) marker.LocalScale = new(MathF.Sign(step.X), 1);
            sinceCrumb += step.Length();
            if (sinceCrumb < crumbDistance) return;
            sinceCrumb = 0;
            DropCrumb(last);
        }
    }

    /// <summary>Whoever has seen it often may click to be there.</summary>
    protected override void Tick()
    {
        if (!iconMoving || begun == Time.Frame) return;
        var hands = GameLoop.Current.Input;
        if (IsOversleep && Time.Now >= turnsBack)
        {
            walk!.Stop();
            Arrive();
        }
        else if (hands.Pointer.AnyPressed || hands.Keys.AnyPressed) walk!.Finish();
    }

    void DropCrumb(Vector2 at)
    {
        if (trailCrumbObj?.Copy(crumbsParent, active: true) is not { } crumb) return;
        crumb.LocalPosition = at;
        trailCrumbs.Add(crumb);
    }

    void Arrive()
    {
        if (walk is not null)
        {
            SoundService.Instance?.StopLoopingSound(Steps);
            TransitionHandler.Instance?.DestroyInputBlock(false);
            walk = null;
        }
        if (IsOversleep) GoHome();
        else Player?.CallOnEndPlayerMove();
        SweepTrail();
    }

    void SweepTrail()
    {
        foreach (var crumb in trailCrumbs) crumb.Destroy();
        trailCrumbs.Clear();
    }

    /// <summary>It is past midnight: straight to bed.</summary>
    void GoHome() => TownController.Instance?.Narrate("midnightHomeText", () =>
    {
        Player?.ResetLocation();
        NewTownPlacesController.Needed.TransitionsToSpecificPlace(SpecificLocations.FARM_HOUSE_ROOM);
    });
}
