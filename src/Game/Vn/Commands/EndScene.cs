using Fallowmere.Core;
using Fallowmere.Vn;

namespace Plotwick;

/// <summary>Closes the picture, tells what the scene has brought, and hands over to the runtime. A replayed scene brings nothing.</summary>
[KRVExtensionParseCall("endScene")]
public sealed class EndScene : Command
{
    const string Backdrop = "Vn/Homeward";

    public override bool LeavesScene => true;

    public override void OnEnter()
    {
        if (VNManager.Instance is not { } manager) return;
        manager.BeginEnd();
        if (TimeDataContainer.Instance is { } clock) clock.JustDidEndSceneTimeChange = false;
        RunThen(Close(manager), manager.EndVNScene);
    }

    static IEnumerator<Wait> Close(VNManager manager)
    {
        var notices = VNDataManager.Instance is { HasTargetSceneData: true } ? [] : new EndSceneNotices(manager).PayOut();
        var transition = TransitionHandler.Instance;
        yield return Wait.For(Darken(transition));
        manager.Keep();
        if (notices.Count > 0 && SayDialog.GetSayDialog() is QuillaneSayDialogue box)
        {
            SplitCharacterController.Instance?.RemoveAllCharacters(0);
            FocusObjectCanvasScript.Instance?.Hide();
            var backdrop = Resources.Load<SceneObject>(Backdrop)?.Copy(active: true);
            if (transition is not null) yield return Wait.For(transition.Light());
            foreach (var notice in notices)
            {
                bool isRead = false;
                void Done() => isRead = true;
                notice.SayDialog(box, backdrop?.Get<Homeward>(), Done);
                while (!isRead)
                {
                    // A moment of darkness has emptied the box. Only the words come again: her heart has grown already.
                    if (transition is { IsFadingIn: true } && !box.GetWriter().IsWriting) box.Say(notice.SayText, done: Done);
                    yield return Wait.Frame;
                }
            }
            yield return Wait.For(Darken(transition));
            backdrop?.Destroy();
        }
    }

    static IEnumerator<Wait> Darken(TransitionHandler? transition)
    {
        while (transition is { Transitioning: true }) yield return Wait.Frame;   // what the story has begun is seen
        if (transition?.IsScreenBlack() == false) yield return Wait.For(transition.Dark(fadeIn: false));
    }
}
