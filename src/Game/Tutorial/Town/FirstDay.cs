using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Town;

namespace Fallowmere.Tutorial;

// What the first evening does beside its rows.

/// <summary>A day of the calendar.</summary>
[Authored]
public sealed class SecondPhase : HelperPhase
{
    protected override bool Open()
    {
        PopupService.Needed.ShowCalendarPopup(initInputManager: false);
        return true;
    }

    protected override SceneObject? FindTarget() => CalendarUIScript.Instance?.tutorialHoverTarget;
}

/// <summary>What is said over the calendar closes with it.</summary>
[Authored]
public sealed class SecondFirstPhase : NarratePhase
{
    public override void EndPhase()
    {
        PopupService.Needed.CloseAllPopups();
        base.EndPhase();
    }
}

/// <summary>Trains, which the player watches, and waits for what comes of it. Whoever leaves meanwhile has trained.</summary>
[Authored]
public sealed class ForteenthPhase : HelperPhase
{
    public override void UpdatePhase()
    {
        if (TrainingWindow2Handler.Instance is not { IsTraining: true }) base.UpdatePhase();
    }

    protected override void OnTargetClick()
    {
        DeInitPhase();
        if (TrainingWindow2Handler.Instance is not { IsTraining: true } training) return;
        QLDataContainerManager.Needed.currentTutorialPhase = next;
        training.TrainAnimationEnd.Once(() =>
        {
            if (Manager.ActivePhase == this) EndPhase();
        });
    }
}

/// <summary>The squire in his mirror, until the player has seen enough of him.</summary>
[Authored]
public sealed class TwentyFirstHalfPhase : NarratePhase
{
    bool isOpen;

    public override void InitPhase() => isOpen = false;

    public override void UpdatePhase()
    {
        if (isOpen || IsBusy()) return;
        isOpen = true;
        PopupService.Needed.ShowStatsPopup(EndPhase);
        Narrate(() => { });
    }
}

/// <summary>To bed. The night is saved, unless he has no energy left to pay for that.</summary>
[Authored]
public sealed class TwentySecondPhase : HelperPhase
{
    protected override void OnTargetClick()
    {
        bool canSave = EnergyDataContainer.Instance is { CanStartNewDay: true };
        PopupService.Needed.ShowRestSelectionPopup(canSave, !canSave, canClose: true, EndPhase, EndPhase);
    }

    /// <summary>It is saved with the night, and not while he falls asleep.</summary>
    public override void EndPhase()
    {
        QLDataContainerManager.Needed.currentTutorialPhase = next;
        base.EndPhase();
    }
}
