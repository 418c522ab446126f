using Fallowmere.Core;
using Fallowmere.Town;
using Fallowmere.Tutorial;
using Fallowmere.Vn;

namespace Fallowmere.Shell;

/// <summary>The menu's button that lets time pass: when it is there, and what it does.</summary>
public sealed class MobileGameMenuUI : KRVSingletonBase<MobileGameMenuUI>
{
    const int FirstHour = 6;

    /// <summary>Seconds after a story in which its key is not heard: it skips there, and whoever skips presses once too often.</summary>
    const double KeyRests = 3;

    bool followsStory;
    double hearsFrom;

    /// <summary>Holds the button.</summary>
    public SceneObject? skipTimePanel;

    public string CurrentScene { get; private set; } = "";

    /// <summary>Not in stories. In a place, who presses it is told to go out first.</summary>
    public bool CanSkipTime => skipTimePanel is { ActiveSelf: true };

    static TUTORIAL_PHASES Phase => QLDataContainerManager.Instance?.currentTutorialPhase ?? TUTORIAL_PHASES.ZERO;

    protected override void RegisterInstance()
    {
        base.RegisterInstance();
        followsStory = SceneService.Needed.CurrentScene == VNDataManager.VNScene;   // this one is not there yet
        Listen(SceneService.Needed.OnSceneLoaded, Instance_OnSceneLoaded);
    }

    void Instance_OnSceneLoaded(Scene scene)
    {
        CurrentScene = scene.Name;
        if (followsStory) hearsFrom = Time.RealNow + KeyRests;
        ShowPanel(TUTORIAL_PHASES.SKIP_SKIP_TIME);
    }

    /// <summary>The squire has gone to a place, or out to the map.</summary>
    public void SetSkipTimeMenuOnMap() => ShowPanel(TUTORIAL_PHASES.SKIP_OUT_OF_TAVERN);

    /// <param name="taught">The one phase of the tutorial that needs it.</param>
    void ShowPanel(TUTORIAL_PHASES taught) =>
        skipTimePanel?.SetActive(GameLoop.Current.Scenes.Active.Name != VNDataManager.VNScene && (!TutorialManager.IsTutorial || Phase == taught));

    /// <summary>By its key: as if the button had been clicked, with whatever a tutorial has put there.</summary>
    public void PressSkipTime()
    {
        if (TransitionHandler.Instance is { IsInTheWay: true } || Time.RealNow < hearsFrom) return;
        if (skipTimePanel?.GetInChildren<Button>() is { IsInteractable: true } button) button.Click();
    }

    public void OnDateTimeClick()
    {
        if (PopupService.Instance is not { } popups) return;
        if (NewTownPlacesController.Instance is { OpenPlace: not null }) popups.ShowConfirmationPopup(null, LocalizationService.GetLocalizedText("skipTimeDenyText"));
        else if (TimeDataContainer.Instance is { CurrentDateTime.Hour: < FirstHour }) TownController.Needed.Narrate("skipTimeHeadHomeText");
        else popups.ShowSkipTimePopup(null, null);
    }
}
