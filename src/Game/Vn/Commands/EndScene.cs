using Fallowmere.Core;
using Fallowmere.Vn;

namespace Plotwick;

/// <summary>Leaves the reading modes, closes the picture and hands over to the runtime.</summary>
[KRVExtensionParseCall("endScene")]
public sealed class EndScene : Command
{
    public override bool LeavesScene => true;

    public override void OnEnter()
    {
        if (VNManager.Instance is not { } manager) return;
        bool isBlack = TransitionHandler.Instance is null or { Transitioning: false } && TransitionHandler.Instance?.IsScreenBlack() != false;
        if (manager.IsSkipping) manager.ToggleSkip();
        if (manager.IsAutoMode) manager.ToggleAutoNext();
        manager.VN_Status = VN_STATUSES.ENDIING;
        if (manager.IsInstantSkip) manager.SetNormalFlow();
        if (isBlack) manager.EndVNScene();
        else StartRoutine(Close(manager));
    }

    static IEnumerator<Wait> Close(VNManager manager)
    {
        var transition = TransitionHandler.Instance!;   // else there is no picture to close
        while (transition.Transitioning) yield return Wait.Frame;
        transition.FadeOutScene(false);
        while (!transition.IsScreenBlack()) yield return Wait.Frame;
        manager.EndVNScene();
    }
}
