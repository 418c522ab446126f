using System.Numerics;
using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Town;

/// <summary>The way between two nodes of the map, and what it costs.</summary>
public sealed record MapPath(string name, int Cost, MapNodeController P1, MapNodeController P2, IReadOnlyList<Vector2> Route)
{
    public bool IsPath(MapNodeController a, MapNodeController b) => a == P1 && b == P2 || IsReverse(a, b);
    public bool IsReverse(MapNodeController a, MapNodeController b) => a == P2 && b == P1;

    /// <summary>The route as it is walked from this end.</summary>
    public IEnumerable<Vector2> From(MapNodeController start) => start == P2 ? Route.Reverse() : Route;
}

/// <summary>The road from a node to the middle of the town, as drawn on the map.</summary>
[Authored]
public sealed class MapRoad
{
    public MapNodeController? node;
    public int minutes;

    /// <summary>Points of the map's picture ("930,262 934,340"), from the node on.</summary>
    public string way = "";
}

/// <summary>All ways of the map. Each leads from one node to the middle of the town and on to the other.</summary>
public sealed class MapPathsHandler : Component
{
    /// <summary>The upper left corner of the roads' picture, seen from this object.</summary>
    public Vector2 corner;
    public List<MapRoad> roads = [];

    List<MapPath>? paths;

    public IReadOnlyList<MapPath> MapPaths => paths ??= Build();

    /// <summary>Null for nodes without a way, and from a node to itself.</summary>
    public MapPath? FindPath(MapNodeController? from, MapNodeController? to) =>
        from is null || to is null ? null : MapPaths.FirstOrDefault(path => path.IsPath(from, to));

    /// <summary>When the squire would be at a node if he left now.</summary>
    public MedivalDateTime ArrivalTime(MapNodeController node) =>
        (TimeDataContainer.Instance?.CurrentDateTime ?? new(0, 0, 0, 0)) + (FindPath(PlayerTownController.Instance?.CurrentPlayerNode, node)?.Cost ?? 0);

    List<MapPath> Build()
    {
        var found = new List<MapPath>();
        for (int i = 0; i < roads.Count; i++)
            for (int j = i + 1; j < roads.Count; j++)
                if (roads[i] is { node: { } first } there && roads[j] is { node: { } second } back)
                    found.Add(new($"{first.Name}-{second.Name}", there.minutes + back.minutes, first, second, [.. Points(there), .. Points(back).Reverse()]));
        return found;
    }

    IEnumerable<Vector2> Points(MapRoad road) =>
        from point in road.way.Split(' ', StringSplitOptions.RemoveEmptyEntries)
        let at = ValueReader.Numbers(point)
        select corner + new Vector2(at[0], -at[1]);
}

/// <summary>A building of the map. The one at which the squire stands lets him in; to the others he walks.</summary>
public sealed class MapNodeController : Component, IPointerEnter, ISelect
{
    static readonly Color Open = Color.White, Closed = Color.Parse("#a8a0a0");

    public TownLocations location;

    /// <summary>Where the sign hangs that something happens here: over the roof, seen from the foot.</summary>
    public Vector2 mark = new(0, 250);

    public Button? button;

    /// <summary>Its name on the map.</summary>
    public Graphic? PlaceIcon;

    bool isInteractable = true;

    public bool interactable
    {
        get => isInteractable;
        set
        {
            isInteractable = value;
            if (button is not null) button.interactable = value;
            if (PlaceIcon is not null) PlaceIcon.Color = value ? Open : Closed;
            if (!value) HelperService.Instance?.DestroyExclamation(Object);
        }
    }

    static bool IsBusy => TransitionHandler.Instance is { IsInTheWay: true };

    public void OnPointerEnter(UiEvent? data) => TownMapUIController.Needed.Describe(this);
    public void OnSelect(UiEvent? data) => TownMapUIController.Needed.Describe(this);

    /// <summary>The node was chosen.</summary>
    public void SameNodeSelected()
    {
        if (!interactable || IsBusy || TownController.Instance is not { } town || PlayerTownController.Instance is not { } player) return;
        if (player.CurrentPlayerLocation == location)
        {
            NewTownPlacesController.Needed.TransitionPlace(location);
            return;
        }
        if (town.mapPathsHandler is not { } ways || ways.FindPath(player.CurrentPlayerNode, this) is not { } path)
        {
            RuntimeConsole.Error($"There is no way to {location}");
            return;
        }
        PopupService.Instance?.ShowConfirmationPopup(() => player.Move(location, path), null,
            LocalizationService.GetLocalizedText("goToText", new LocalizedName(location.Description())),
            LocalizationService.GetLocalizedText("arrivalTimeText", ways.ArrivalTime(this).GetTimeString(false)));
    }
}

/// <summary>Closes its node on certain dates.</summary>
public sealed class MapNodeScheduler : Component
{
    /// <summary>"month/day", counted from 1 as in the calendar.</summary>
    public List<string> dateTimesClosed = [];

    /// <summary>Text beside the map that says why.</summary>
    public string reason = "";

    /// <summary>Each time the map is seen; no day begins there.</summary>
    protected override void OnActivated()
    {
        if (Get<MapNodeController>() is not { } node || TimeDataContainer.Instance?.CurrentDateTime is not { } today) return;
        node.interactable = !dateTimesClosed.Contains($"{today.GetMonthPlain()}/{today.GetDayPlain()}");
    }
}
