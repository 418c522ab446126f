using System.Globalization;
using Fallowmere.Core;

namespace Fallowmere.Town;

/// <summary>Beside the map: what the node under the pointer looks like at this hour, and how far it is.</summary>
public sealed class MapPlaceCard : Component
{
    const int ViewPixels = 600;   // in a large window

    public Image? picture;
    public LocalizeText? title, description;
    public Label? way, later;

    /// <summary>Above the faces.</summary>
    public LocalizeText? here;

    /// <summary>Holds the faces, three in a row.</summary>
    public SceneObject? crowd;

    /// <summary>Faces, in the order of the heroines; the last one is the knight.</summary>
    public List<SceneObject> people = [];

    MapNodeController? shown;
    Sprite? view;

    protected override void OnActivated() => Listen(SqlText.OnLanguageChanged, Refresh);

    public void Show(MapNodeController node)
    {
        shown = node;
        Refresh();
    }

    void ShowView(Sprite? of)
    {
        if (view?.Name == of?.Name) return;
        view = of?.Thumbnail(ViewPixels);
        view?.Prepare();
    }

    /// <summary>The former view stays until the next one is there.</summary>
    protected override void LateTick()
    {
        if (picture is not null && view is { IsReady: true }) picture.Sprite = view;
    }

    void Refresh()
    {
        if (shown.Live() is not { } node || TownController.Instance is not { mapPathsHandler: { } ways } town) return;
        var place = NewTownPlacesController.Instance?.Find(node.location.StartingPlace());
        ShowView(place?.PictureAt(town.CurrentDateTime.DayStatus));
        if (title is not null) title.Key = node.location.Description();
        if (description is not null) description.Key = (node.interactable ? place?.description : node.Get<MapNodeScheduler>()?.reason) ?? "";
        var present = node.Object.GetInChildren<BoundaryScript>()?.Present ?? [];
        for (int i = 0; i < people.Count; i++) people[i].SetActive(present.Contains((Girls)i));
        here?.Object.SetActive(present.Any());
        if (here is not null) here.Key = node == PlayerTownController.Instance?.CurrentPlayerNode ? "hereNowText" : "hereThenText";
        if (crowd is not null) crowd.LocalScale = new(present.Count() > 3 ? .72f : 1);   // or a second row would hide the words below
        if (later is not null) later.Text = node.interactable && HelperService.GetNextHour(node, ways.ArrivalTime(node)) is { } hour
            ? LocalizationService.GetLocalizedText("laterTodayText", MedivalDateTime.GetTimeString(hour, 0, false)) : "";
        if (way is null) return;
        way.Object.SetActive(node.interactable);
        int minutes = ways.FindPath(PlayerTownController.Instance?.CurrentPlayerNode, node)?.Cost ?? 0;
        way.Text = minutes == 0 ? LocalizationService.GetLocalizedText("youAreHereText")
            : $"{LocalizationService.GetLocalizedText("minutesText", minutes)}\n{LocalizationService.GetLocalizedText("arrivalTimeText", ways.ArrivalTime(node).GetTimeString(false))}";
    }
}
