using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;

namespace Fallowmere.Extras;

// What places were once made of. Each can still be written into a template.

/// <summary>A picture for each time of day, as a record.</summary>
[Authored]
public sealed class LocationObject
{
    public Image? m_TargetImage;
    public string m_MorningSpriteName = "", m_AfternoonSpriteName = "", m_EveningSpriteName = "";

    public void Init(DayStatuses time)
    {
        string name = time switch { DayStatuses.MORNING => m_MorningSpriteName, DayStatuses.AFTERNOON => m_AfternoonSpriteName, DayStatuses.EVENING => m_EveningSpriteName, _ => "" };
        if (m_TargetImage is not null && Find(name) is { } picture) m_TargetImage.Sprite = picture;
    }

    internal static Sprite? Find(string name) => name == "" ? null : AssetService.Instance?.LoadObjectFromBundle<Sprite>(AssetBundleConstants.SPRITE_ASSETS, name);
}

/// <summary>What a button shows at one time of day.</summary>
[Authored]
public sealed class TimeMode
{
    public string m_NormalSpriteName = "", m_HighlightedSpriteName = "", m_PressedSpriteName = "", m_DisabledSpriteName = "";
}

/// <summary>A button for each time of day, or one for all. A story variable opens it.</summary>
[Authored]
public sealed class LocationSelectableObject
{
    public string vnVariableLock = "";
    public Selectable? m_TargetSelectable;
    public bool m_UseDefault = true;
    public TimeMode m_DefaultMode = new(), m_MorningMode = new(), m_AfternoonMode = new(), m_EveningMode = new();

    public bool CheckLock() => VNDataManager.Instance?.GetBool(vnVariableLock) == true;

    public void Init(DayStatuses time)
    {
        if (m_TargetSelectable is not { } button) return;
        var mode = m_UseDefault ? m_DefaultMode : time switch { DayStatuses.EVENING => m_EveningMode, DayStatuses.AFTERNOON => m_AfternoonMode, _ => m_MorningMode };
        if ((button.targetGraphic ?? button.Get<Graphic>()) is Image image && LocationObject.Find(mode.m_NormalSpriteName) is { } normal) image.Sprite = normal;
        var highlighted = LocationObject.Find(mode.m_HighlightedSpriteName);
        button.SpriteStates = new(highlighted, LocationObject.Find(mode.m_PressedSpriteName), highlighted, LocationObject.Find(mode.m_DisabledSpriteName));
    }
}

/// <summary>A heroine as a button, as large as her distance makes her.</summary>
public sealed class SlottedChibiSpriteLoader : Component
{
    public SpotDistance spot = SpotDistance.MID;
    public string normalName = "", highlightedName = "", disableName = "";

    protected override void OnActivated()
    {
        if (Get<Button>() is not { } button) return;
        if (Get<Image>() is { } image) image.Sprite = Find(normalName);
        var highlighted = Find(highlightedName);
        button.SpriteStates = new(highlighted, highlighted, highlighted, Find(disableName == "" ? normalName : disableName));
    }

    Sprite? Find(string name) => AssetService.Instance?.LoadObjectFromBundle<Sprite>(AssetBundleConstants.SPRITENV_ASSETS, $"{name}-{spot}");
}

/// <summary>Says that something was found, and is gone. Nobody gets it.</summary>
public sealed class TownClickableItemButton : Component
{
    ItemObject assignedObject = new(92, 1);

    public void AssignObject(int id, int quantity) => assignedObject = new(id, quantity);

    public void OnClick()
    {
        Object.SetActive(false);
        TownController.Instance?.townSayDialogue?.Narrate([$"Got {assignedObject.GetItem()?.Title} dessss"]);
    }
}

/// <summary>All that changes in a place, through the day and the year.</summary>
public sealed class OlderPlaceSample : Popup
{
    public List<LocationObject> pictures = [];
    public List<LocationSelectableObject> buttons = [];

    /// <summary>Those that look at the month when they are activated.</summary>
    public TimedLocationObjectHolder? holder;
    public Label? when;

    static TimeDataContainer Clock => TimeDataContainer.Needed;

    protected override void OnStarted()
    {
        Open();
        Show();
    }

    public void NextTime() => Turn(new(Clock.CurrentDateTime.Month, 9, Clock.CurrentDateTime.DayStatus switch { DayStatuses.MORNING => 14, DayStatuses.AFTERNOON => 20, _ => 8 }, 0));
    public void NextMonth() => Turn(new((Clock.CurrentDateTime.Month + 1) % 4, 9, Clock.CurrentDateTime.Hour, 0));

    void Turn(MedivalDateTime to)
    {
        Clock.SetDateTime(to);
        Show();
    }

    void Show()
    {
        var now = Clock.CurrentDateTime;
        holder?.Object.SetActive(false);
        holder?.Object.SetActive(true);
        holder?.Init(now.DayStatus);
        foreach (var picture in pictures) picture.Init(now.DayStatus);
        foreach (var button in buttons)
        {
            button.Init(now.DayStatus);
            if (button.m_TargetSelectable is { } control) control.interactable = button.CheckLock();
        }
        if (when is not null) when.Text = now.GetMomentString();
    }
}

/// <summary>A place with a story for the first visit by day, one that this story brings, and a view that moves by the hour.</summary>
public sealed class PlaceStoriesSample : Popup
{
    public IntroLocationHandler? intro;
    public VariableEventsHandler? armed;
    public TimedLocationObjectHolder? holder;
    public Label? words;

    static TimeDataContainer Clock => TimeDataContainer.Needed;

    protected override void OnStarted()
    {
        Open();
        Show();
    }

    public void NextTime()
    {
        Clock.SetDateTime(Clock.CurrentDateTime.DayStatus switch { DayStatuses.MORNING => 14, DayStatuses.AFTERNOON => 20, _ => 8 }, 0);
        Show();
    }

    public void Visit()
    {
        if (intro!.HasEvent(Clock.CurrentDateTime)) intro.PlayEvent(Samples.PlaceStories);
        else if (armed!.CanPlay) armed.PlayEvent(Samples.PlaceStories);
    }

    void Show()
    {
        holder?.Init(Clock.CurrentDateTime.DayStatus);
        words!.Text = intro!.HasEvent(Clock.CurrentDateTime) ? "You have never been here by day." : armed!.CanPlay ? "That story has brought another one." : "Nothing waits here now.";
    }
}

/// <summary>All five in one place, in which two spots are too close to each other and one of them will not sit.</summary>
public sealed class PeopleSample : Popup
{
    public PlaceGirlController? people;

    static List<GirlController> Girls => GirlsDataContainer.Needed.GirlsList;

    protected override void OnStarted()
    {
        foreach (var girl in Girls)
        {
            if (girl.firstMeetVar != "") VNDataManager.Needed.SetData(girl.firstMeetVar, true);
            girl.cantSit = girl.GirlID == Town.Girls.WARRIOR;
        }
        Open();
        Place(byChance: false);
    }

    protected override void OnRemoved()
    {
        foreach (var girl in Girls) girl.cantSit = false;
    }

    public void PlaceAsUsual() => Place(byChance: false);
    public void PlaceByChance() => Place(byChance: true);

    void Place(bool byChance)
    {
        foreach (var girl in Girls) girl.CurrentLocation = people!.place;
        people!.WillRandomizeSpots = byChance;
        people.UpdateGirlsInLocation(people.place);
    }
}

/// <summary>Ways to spend time that once stood in the places.</summary>
public sealed class ActivitiesSample : Popup
{
    public TalkActivity? talk;
    public GiftActivity? gift;

    protected override void OnStarted() => Open();

    public void Talk()
    {
        VNDataManager.Needed.LoadVNScene("Town", talk!.GetGenericTalk().Dialogue, loadScene: false);
        talk.SelectActivity();
    }

    public void Give()
    {
        gift!.currentGift = new(92, 1);
        gift.SelectActivity();
    }
}
