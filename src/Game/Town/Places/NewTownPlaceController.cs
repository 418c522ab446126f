using Fallowmere.Core;
using Fallowmere.Extras;
using Fallowmere.Shell;
using Fallowmere.Tutorial;
using Fallowmere.Vn;

namespace Fallowmere.Town;

/// <summary>One place of the town: its light, its music, its doors, and the story that may wait in it.</summary>
public sealed class NewTownPlaceController : Component
{
    public const string Night = "AmbienceForestNight";

    /// <summary>The story variable of who has heard of the market, as everybody does on the first evening.</summary>
    public const string KnowsMarket = "serena-1";

    public SpecificLocations m_SpecificLocation;

    /// <summary>Where one gets to from here; the way must end somewhere.</summary>
    public SpecificLocations m_ChildLocation;
    public TimedLocationObjectHolder? objectsHolder;

    /// <summary>What the map shows of it.</summary>
    public TimedSpriteObject? view;

    /// <summary>Text beside the map.</summary>
    public string description = "";
    public string placeAudio = "";

    /// <summary>What the place sounds like in the evening, under the music that all places share then.</summary>
    public string eveningSound = "";
    public IntroLocationHandler? introEventHandler;
    public List<VariableEventsHandler> variableEvents = [];
    public List<VarialbeSplitObj> variableObjs = [];
    public Button? nextButton, backButton, CampaignButton, MarketButton;

    DayStatuses timeOfDay;

    public SpecificLocations SpecificLocation => m_SpecificLocation;
    public SpecificLocations ChildLocation => m_ChildLocation;

    static MedivalDateTime Now => TownController.Instance?.CurrentDateTime ?? new(0, 0, 0, 0);

    public Sprite? PictureAt(DayStatuses time) => view?.SpriteAt(time);

    // ---- Opening ----

    public void Init(DayStatuses time, bool playMusic, bool hasEvent)
    {
        timeOfDay = time;
        if (playMusic && !hasEvent) PlayMusic();
        Dress(time);
        foreach (var part in variableObjs) part.Init();
        HelperService.Instance?.DestroyExclamations();
        ShowWaysOfTheHour();
        InitInpManager();
    }

    /// <summary>The hour has changed while the squire is here.</summary>
    public void UpdateTimeBasedObjs(DayStatuses time)
    {
        if (time != timeOfDay)
        {
            timeOfDay = time;
            PlayMusic();
            ShowWaysOfTheHour();
        }
        Dress(time);   // people come and go by the hour
    }

    void Dress(DayStatuses time)
    {
        objectsHolder?.Init(time);
        GalleryData.See(view?.Get<Image>()?.Sprite?.Name ?? "");
    }

    void ShowWaysOfTheHour()
    {
        ShowCampaign();
        MarketButton?.Object.SetActive(timeOfDay != DayStatuses.EVENING && Is(KnowsMarket));
    }

    public void PlayMusic() => PlayMusic(timeOfDay, placeAudio, eveningSound);

    internal static void PlayMusic(DayStatuses time, string byDay, string inTheEvening)
    {
        bool isEvening = time == DayStatuses.EVENING;
        SoundService.Instance?.PlayBGM(isEvening ? Night : byDay);
        SoundService.Instance?.PlaySurroundings(isEvening ? inTheEvening : "");
    }

    public void InitInpManager()
    {
        if (TutorialManager.IsTutorial || Get<InputManager>() is not { } keys) return;
        keys.Init(null, true);
        GameMenuBridge.SwitchMenuInput(keys);
        keys.AssignFunctions(KBKeyTypes.OnBackspacePressed, GoBack, "");
        keys.SelectFirst();
    }

    protected override void OnDeactivated() => Get<InputManager>()?.DeInit(false);

    // ---- Doors ----

    /// <summary>0 is the map.</summary>
    public void EnterPlace(int place)
    {
        if (place <= 0) NewTownPlacesController.Needed.ReturnToMap();
        else NewTownPlacesController.Needed.TransitionsToSpecificPlace((SpecificLocations)place);
    }

    void GoBack()
    {
        if (backButton is { IsInteractable: true } door) door.Click();
    }

    public void LockPlayerInPlace(bool isLocked)
    {
        if (nextButton is not null) nextButton.interactable = !isLocked;
        if (backButton is not null) backButton.interactable = !isLocked;
    }

    // ---- Training ----

    /// <summary>Bound to the training spots of a place.</summary>
    public void TrainStat(PlayerStats stat)
    {
        const int Opens = 7, Closes = 20;
        if (PlayerDataContainer.Instance?.GetStat(stat).isMaxLevel == true)
            TownController.Needed.Narrate($"trainMax{stat.ToString()[..3]}{Chance.Rules.Next(1, 3)}Text");
        else if (TutorialManager.IsTutorial || Now.Hour is >= Opens and < Closes) PopupService.Instance?.ShowTrainingWindow(stat);
        else TownController.Needed.Narrate("lateGateHomeText");
    }

    // ---- Campaign ----

    /// <summary>When the knight can be followed into battle from here.</summary>
    public static bool OffersCampaign(DayStatuses time, Days day, bool isAfter, bool isOpenAgain) => time switch
    {
        DayStatuses.MORNING => day != Days.SATURDAY && (!isAfter || isOpenAgain),
        DayStatuses.AFTERNOON => !isAfter,
        _ => false,
    };

    void ShowCampaign()
    {
        if (CampaignButton is null) return;
        bool isAfter = Is("campafter"), isOffered = OffersCampaign(timeOfDay, Now.CurrentDayOfWeek, isAfter, Is("campOpen"));
        CampaignButton.Object.SetActive(isOffered);
        // The first battle is taught: no way back then. Later nobody is held here.
        if (isOffered && backButton is not null) backButton.interactable = isAfter || !TutorialManager.IsTutorial || m_SpecificLocation != SpecificLocations.OUTSKIRTS;
    }

    public void OpenCampaign()
    {
        if (EventScenesManager.Instance is { } stories)
        {
            stories.GetPossibleStartCampaignScenes((GameUtility.GetGameStateManager()?.GamePlayer as GamePlayer)?.CampaignClearedStages ?? -1);
            if (stories.PlayTopMostEvent(didFade: false, willSlowFade: false)) return;
        }
        ShowCampaignMap();
    }

    public void ShowCampaignMap() => PopupService.Needed.ShowCampaignMap(PlayMusic);

    // ---- Stories ----

    public bool HasEvent => introEventHandler?.HasEvent(Now) == true || variableEvents.Exists(story => story.CanPlay) || TutorialManager.Instance is { HasEvent: true };

    /// <summary>At an hour that is still to come.</summary>
    public bool WillHaveEvent(MedivalDateTime time) =>
        introEventHandler?.HasEvent(time) == true || variableEvents.Exists(story => story.CanPlay && story.WithinEventTime(time))
        || TutorialManager.Instance?.WillHaveEventAt(m_SpecificLocation.Node()) == true
        || EventScenesManager.Instance is { } stories && (stories.HasProjectedLocationEvent(m_SpecificLocation, time)
            || Array.Exists(Enum.GetValues<Girls>(), girl => stories.HasProjectedLocationEvent(m_SpecificLocation, time, girl)));

    /// <param name="onReturn">When the squire is back in town.</param>
    public void PlayEvent(Action? onReturn)
    {
        if (introEventHandler?.HasEvent(Now) == true) introEventHandler.PlayEvent(onReturn);
        else if (variableEvents.Find(story => story.CanPlay) is { } scene) scene.PlayEvent(onReturn);
        else TutorialManager.Instance?.PlayEvent();
    }

    static bool Is(string variable) => VNDataManager.Instance?.GetBool(variable) == true;
}
