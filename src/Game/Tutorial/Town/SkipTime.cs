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
        PopupService.Needed.ShowSkipTimePopup(() => Manager.RunTutorialPhase(TUTORIAL_PHASES.SKIP_BACK_TO_TAVERN), null, Hours);
    }
}

/// <summary>The player chooses how long; the popup itself says when he has.</summary>
[Authored]
public sealed class SkipTimeTimePhase : HelperPhase
{
    protected override void OnTargetClick() { }
}
