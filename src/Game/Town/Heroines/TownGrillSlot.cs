using Fallowmere.Core;
using Fallowmere.Vn;

namespace Fallowmere.Town;

public enum GrillStates { STANDING, SITTING }

/// <summary>From the viewer. Names of pictures end with it.</summary>
public enum SpotDistance { FAR, MID, NEAR }

/// <summary>Where a heroine can stand or sit in a place, and who is there now.</summary>
public sealed class TownGrillSlot : Component
{
    /// <summary>Half closed and closed; a heroine has the same in all clothes.</summary>
    static readonly string[] Lids = ["Lids11", "Lids21"];

    public SpotDistance spotDistance = SpotDistance.MID;
    public GrillStates forState;

    /// <summary>Whose usual place it is.</summary>
    public List<Girls> DefaultGirl = [];

    public TownFigure? figure;

    /// <summary>Seen while the player points at her.</summary>
    public SceneObject? nameTag;
    public Label? nameText;

    /// <summary>Seen while she has a story to tell.</summary>
    public SceneObject? notice;

    public Girls AssignedGrill { get; private set; } = Girls.NOTGIRL;

    public bool CanHaveGrill(Girls girl) => DefaultGirl.Contains(girl);

    /// <summary>Her, and where she can be touched; her name is as easy to read everywhere.</summary>
    public void Resize(float size)
    {
        if (Object.Rect is { } rect) rect.Size *= size;
        if (figure is not null) figure.Object.LocalScale *= size;
    }

    public void Assign(GirlController girl)
    {
        AssignedGrill = girl.GirlID;
        var story = EventScenesManager.Instance?.GetNearestSceneForGirl(girl.GirlID) is { EventTiming: EventTimings.TALK_GIRL } waiting
            && waiting.locationCondition.EvaluateLocation(girl.CurrentLocation) ? waiting : null;
        bool sits = forState == GrillStates.SITTING;
        string name = Object.Name = girl.girlData.CharacterName, body = story is { targetGirlCondition.isDressed: true } ? SplitCharacter.Fair : girl.BodyAt(girl.CurrentLocation);
        string clothes = body == CharacterPicture.Body ? "" : char.ToUpperInvariant(body[0]) + body[1..];
        string look = clothes + (sits ? "Sit" : clothes == "" ? Standing(girl.GirlID) : "");
        if (figure is not null)
        {
            figure.Sprite = PictureOf(look);
            figure.SetNativeSize();
        }
        if (nameText is not null) nameText.Text = LocalizationService.GetLocalizedText(name == "Rozera" ? "Rozy" : name);   // as everybody calls her
        notice?.SetActive(story is not null);
        Object.SetActive(true);
    }

    Sprite? PictureOf(string look) => AssetService.Instance?.LoadObjectFromBundle<Sprite>(AssetBundleConstants.SPRITENV_ASSETS, $"{Object.Name}{look}-{spotDistance}");

    /// <summary>She blinks as in stories.</summary>
    protected override void OnActivated()
    {
        if (figure is null) return;
        figure.Lids = null;
        StartRoutine(SplitCharacterBlinkHandler.BlinkTimingTask(Lids, lids => figure.Lids = lids == "" ? null : PictureOf(lids)));
    }

    /// <summary>She holds her hands otherwise in the afternoon, and the other way about on the next day.</summary>
    static string Standing(Girls girl) =>
        TimeDataContainer.Instance?.CurrentDateTime is { } now && (now.Day + (int)now.DayStatus + (int)girl) % 2 == 1 ? "Stand2" : "Stand";

    protected override void Tick() => nameTag?.SetActive(Get<Button>() is { State: not (ControlState.Normal or ControlState.Disabled) });

    public void Clear()
    {
        AssignedGrill = Girls.NOTGIRL;
        Object.SetActive(false);
    }

    public void OnGrillClick()
    {
        if (TopicsController.Instance is null && FertilityCanvasController.Instance is null) Object.GetInParents<PlaceGirlController>()?.OnGirlClick(AssignedGrill);
    }
}
