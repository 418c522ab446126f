using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>A notice with one button, or a question with two.</summary>
public sealed class ConfirmationCanvasScript : Popup
{
    public Label? textComponent, subTextComponent;
    public Button? buttonComponent1, buttonComponent2;

    /// <summary>The dark ground; a tap on it is an Escape, where that is wanted.</summary>
    public Button? buttonBlackBG;

    Action? callback1, callback2;
    bool _2Button;

    public void Init(Action? callback, string question, string subQuestion, string buttonText, bool closeOnBGTap) =>
        Show(callback, question, subQuestion, Or(buttonText, "abbrOKText"), closeOnBGTap);

    public void Init(Action? callback1, Action? callback2, string question, string subQuestion, string button1Text, string button2Text, bool closeOnBGTap)
    {
        _2Button = true;
        this.callback2 = callback2;
        if (buttonComponent2 is not null) SetText(buttonComponent2, Or(button2Text, "noText"));
        Show(callback1, question, subQuestion, Or(button1Text, "yesText"), closeOnBGTap);
    }

    void Show(Action? callback, string question, string subQuestion, string buttonText, bool closeOnBGTap)
    {
        callback1 = callback;
        if (textComponent is not null) textComponent.Text = question;
        if (subTextComponent is not null) subTextComponent.Text = subQuestion;
        subTextComponent?.Object.SetActive(subQuestion != "");
        if (buttonComponent1 is not null) SetText(buttonComponent1, buttonText);
        buttonComponent2?.Object.SetActive(_2Button);
        if (buttonBlackBG is not null) buttonBlackBG.interactable = closeOnBGTap;
        var keys = Open(OnEscapePressed);
        if (_2Button) return;   // a notice is read on like a story; a question waits for its answer
        keys?.AssignFunctions(KBKeyTypes.OnEnterPressed, OnButton1Click, "hintSelect");
        keys?.AssignFunctions(KBKeyTypes.OnSpacePressed, OnButton1Click, "");
    }

    // ---- Named by the template as listeners ----

    public void OnButton1Click() => Finish(callback1);
    public void OnButton2Click() => Finish(callback2);
    public void OnEscapePressed() => Finish(_2Button ? callback2 : callback1);

    static string Or(string text, string key) => string.IsNullOrEmpty(text) ? LocalizationService.GetLocalizedText(key) : text;

    internal static void SetText(Button button, string text) => button.Object.GetInChildren<Label>(includeInactive: true)!.Text = text;   // as all buttons have
}
