using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Town;

/// <summary>
/// Lets whole hours pass, at most until midnight. Once the player has chosen, the town lies in the dark but for its clock, and comes
/// back in another light.
/// </summary>
public sealed class SkipTimePopup : Popup
{
    public Label? hourText, resultText;
    public DayIcon? resultIcon;
    public Button? minusTimeButton, addTimeButton;

    Action? onSkipTimeAction, onCloseAction;
    int skipHour = 1, overrideSkipTime = -1;
    bool isPassing;

    int Most => overrideSkipTime >= 0 ? overrideSkipTime : 24 - Now.Hour;

    static MedivalDateTime Now => TimeDataContainer.Instance?.CurrentDateTime ?? new(0, 0, 0, 0);

    public void Init(Action? skip, Action? close, int largestSkip)
    {
        (onSkipTimeAction, onCloseAction, overrideSkipTime) = (skip, close, largestSkip);
        var keys = Open();
        keys?.AssignFunctions(KBKeyTypes.OnLeftArrowKeyPressed, MinusSkipTime, "hintSubtractTime");
        keys?.AssignFunctions(KBKeyTypes.OnRightArrowKeyPressed, PlusSkipTime, "hintAddTime");
        keys?.AssignFunctions(KBKeyTypes.OnEnterPressed, SkipTime, "confirmText");
        Preview();
    }

    // ---- Named by the template as listeners ----

    public void PlusSkipTime() => Change(1);
    public void MinusSkipTime() => Change(-1);

    void Change(int hours)
    {
        if (isPassing || skipHour + hours < 1 || skipHour + hours > Most) return;
        skipHour += hours;
        SoundService.Instance?.PlaySFX(InputService.buttonClick);
        Preview();
    }

    void Preview()
    {
        var result = Now + skipHour * 60;
        if (hourText is not null)
            hourText.Text = $"{skipHour.ToString(CultureInfo.InvariantCulture)} {LocalizationService.GetLocalizedText(skipHour > 1 ? "abbrHoursText" : "abbrHourText")}";
        if (resultText is not null) resultText.Text = result.GetTimeString(useMilitary: false);
        resultIcon?.Show(result);
        if (minusTimeButton is not null) minusTimeButton.interactable = skipHour > 1;
        if (addTimeButton is not null) addTimeButton.interactable = skipHour < Most;
    }

    public void SkipTime()
    {
        if (isPassing) return;
        isPassing = true;
        onSkipTimeAction?.Invoke();
        StartRoutine(Pass());
    }

    IEnumerator<Wait> Pass()
    {
        var group = Object.Get<CanvasGroup>()!;   // each popup has one
        group.interactable = false;
        var transition = TransitionHandler.Instance;
        GameMenuUITime.Instance?.SetRenderMode(isOverlay: true);
        if (transition is not null) yield return Wait.For(transition.Dark(fadeIn: false));
        group.Alpha = 0;
        SoundService.Instance?.PlaySFX("TickTockSFX", playConcurrently: false);
        TimeDataContainer.Needed.AddTime(skipHour * 60);
        NewTownPlacesController.Needed.FollowClock();
        yield return Wait.Seconds(TimeDataContainer.SCHEDULED_TIMECHANGE_DURATION);
        onCloseAction?.Invoke();
        if (transition is not null) yield return Wait.For(transition.Light());
        GameMenuUITime.Instance?.SetRenderMode(isOverlay: false);
        PopupService.Needed.CloseSpecificPopup(Object);
    }

    public override void Close()
    {
        if (!isPassing && QLDataContainerManager.Instance is not { currentTutorialPhase: Tutorial.TUTORIAL_PHASES.SKIP_SKIP_TIME }) Finish();
    }
}
