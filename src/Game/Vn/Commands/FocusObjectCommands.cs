/*
 * Two script commands put a close picture on the screen and take it away again, both through the
 * one FocusObjectCanvasScript.Instance, which tells them whether a picture is open.
 */
using Fallowmere.Shell;
using Fallowmere.Vn;

namespace Plotwick;

/// <summary>Shows a thing from near, in place of the one that is shown.</summary>
[KRVExtensionParseCall("addFocusObject", 2)]
public sealed class ShowFocusObjectCommand : StateCommand
{
    const int BelowTheBox = -5;

    string objToLoad = "";

    public override void SetConfig(CommandVariableBase row) => objToLoad = row.Known(1, "a picture", row.Config.Names?.Pictures);

    protected override void Apply()
    {
        // An open window only changes its picture; a second popup is not asked for.
        if (FocusObjectCanvasScript.Instance is { } open) open.LoadItem(objToLoad, null, swallowClick: false, isItem: false);
        else PopupService.Needed.ShowFocusObjectPopup(objToLoad, null, swallowClick: false, topest: false, isItem: false);
        // Asked again, because the popup above may have just made the window.
        if (FocusObjectCanvasScript.Instance?.Object.Get<Canvas>() is not { } canvas) return;
        canvas.Camera = Camera.Main;   // where the box is
        canvas.SortingOrder = BelowTheBox;
    }
}

[KRVExtensionParseCall("removeFocusObject")]
public sealed class HideFocusObjectCommand : StateCommand
{
    protected override void Apply()
    {
        if (FocusObjectCanvasScript.Instance is { } open) open.Hide();
        else RuntimeConsole.Error("Closing a nnon existent FocusObjectWindow");
    }
}
