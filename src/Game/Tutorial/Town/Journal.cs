using Fallowmere.Shell;

namespace Fallowmere.Tutorial;

/// <summary>Opens the journal, and is over when the player has left it.</summary>
[Authored]
public sealed class TwentyEightPhase : HelperPhase
{
    protected override void OnTargetClick()
    {
        DeInitPhase();
        PopupService.Needed.ShowJournalPopup(EndPhase);
    }
}
