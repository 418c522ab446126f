using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Town;

namespace Fallowmere.Tutorial;

// How hours pass by themselves.

/// <summary>The button for it appears on the map, and offers no more than is needed.</summary>
[Authored]
public sealed class SkipShowSkipDialoge : HelperPhase
{
    const int Hours = 2;

    protected override SceneObject? FindTarget()
    {
        if (NewTownPlacesController.Instance is { OpenPlace: null }) MobileGameMenuUI.Instance?.skipTimePanel?.SetActive(true);
        return base.FindTarget();
    }

    protected override void OnTargetClick()
    {
        base.OnTargetClick();
        PopupService.Needed.ShowSkipTimePopup(largestSkip: Hours);
    }
}

/// <summary>The player chooses how long. It is over when the clock has moved: whoever leaves before that chooses again.</summary>
[Authored]
public sealed class SkipTimeTimePhase : HelperPhase
{
    public override void InitPhase()
    {
        base.InitPhase();
        TimeDataContainer.Needed.OnTimeUpdated.Add(GoOn);
    }

    public override void DeInitPhase()
    {
        base.DeInitPhase();
        TimeDataContainer.Instance?.OnTimeUpdated.Remove(GoOn);
    }

    void GoOn(MedivalDateTime time, float duration) => EndPhase();

    protected override void OnTargetClick() { }
}
