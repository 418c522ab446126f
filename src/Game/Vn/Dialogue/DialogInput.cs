using Fallowmere.Core;
using Fallowmere.Vn;

namespace Plotwick;

/// <summary>
/// Takes the clicks by which the player reads on, on an area behind everything else that can be clicked. So a click on a popup or
/// a button never reaches the box as well.
/// </summary>
public sealed class DialogInput : Component, IPointerDown
{
    public SayDialog? dialog;

    public void OnPointerDown(UiEvent? data)
    {
        if (data is not (null or { Button: PointerButton.Left }) || TransitionHandler.Instance?.HasInputBlock() == true) return;
        if (dialog?.Get<VNMenuUIScript>() is { } controls) controls.OnSelectNextText();
        else SetNextLineFlag();
    }

    /// <summary>Completes what is being written, or goes on. A question is answered by its options alone.</summary>
    public void SetNextLineFlag()
    {
        if (dialog?.GetWriter() is { } writer && (writer.IsTyping || MenuDialog.GetMenuDialog() is not { IsAsking: true })) writer.OnNextLineEvent();
    }
}
