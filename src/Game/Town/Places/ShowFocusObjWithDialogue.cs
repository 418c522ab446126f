using Fallowmere.Shell;
using Fallowmere.Vn;

namespace Fallowmere.Town;

/// <summary>One line about a thing in a place, and the picture that is seen with it from then on.</summary>
[Authored]
public sealed class FocusDialogue
{
    /// <summary>Bundle "/" picture; empty keeps the one before.</summary>
    public string focusObj = "";
    public string text = "";
}

/// <summary>Something worth a closer look: its button shows it from near and tells about it.</summary>
public sealed class ShowFocusObjWithDialogue : Component
{
    public List<FocusDialogue> dialogues = [];

    public void Show()
    {
        if (FocusObjectCanvasScript.Instance is null && CircleMaskHandler.Instance is not { Mask: true }) StartDialogue(0);
    }

    void StartDialogue(int dialogIdx)
    {
        if (dialogIdx == dialogues.Count)
        {
            FocusObjectCanvasScript.Instance?.Hide();
            return;
        }
        var now = dialogues[dialogIdx];
        if (now.focusObj != "" && FocusObjectCanvasScript.Instance is { } open) open.LoadItem(now.focusObj, null, swallowClick: true, isItem: false);
        else if (now.focusObj != "") PopupService.Instance?.ShowFocusObjectPopup(now.focusObj, null, swallowClick: true, topest: true, isItem: false);
        TownController.Needed.Narrate(now.text, () => StartDialogue(dialogIdx + 1));
    }
}
