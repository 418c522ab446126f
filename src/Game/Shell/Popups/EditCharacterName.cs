using Fallowmere.Core;
using Plotwick;

namespace Fallowmere.Shell;

/// <summary>A new game begins: the squire gets his name, and the player chooses how hard life shall be.</summary>
public sealed class EditCharacterName : Popup
{
    public TextEntry? inputField;
    public Button? okButton;
    public Toggle? easyToggle, normalToggle;

    Action? callback;
    string currentText = "";

    /// <summary>The name is being confirmed.</summary>
    bool hasPopup;

    /// <param name="onNameChangedCallback">Once the player has confirmed the name.</param>
    public void Init(Action? onNameChangedCallback)
    {
        callback = onNameChangedCallback;
        Open();
        if (QLDataContainerManager.Instance is { } game) (game.CurrentDifficulty == DIFFICULTIES.EASY ? easyToggle : normalToggle)?.SetSilently(true);
        inputField?.Selected.Add(_ => inputField.MoveToEnd());
        inputField?.Changed.Add(OnValueChanged);
        inputField?.EndEdit.Add(OnEndEdit);
        inputField?.Submitted.Add(_ => OnSubmitPressed());
        bool canWrite = InputService.Instance is not { Device: DeviceInUse.Gamepad };
        if (!canWrite) SuggestName();
        ShowWhetherDone();
        (canWrite ? inputField : (Selectable?)okButton)?.Select();
    }

    /// <summary>Spaces alone are none.</summary>
    static bool IsName(string text) => text.Trim(' ') != "";

    void ShowWhetherDone()
    {
        if (okButton is not null) okButton.interactable = !hasPopup && IsName(inputField?.Text ?? "");
    }

    // Escape ends the writing, but what has been written stays.
    void OnValueChanged(string text)
    {
        if (inputField is { WasCancelled: false }) currentText = text;
        ShowWhetherDone();
    }

    void OnEndEdit(string text)
    {
        if (inputField is null) return;
        inputField.Text = currentText;
        if (inputField.WasCancelled && currentText == "") Close();   // nothing is written that could be lost
    }

    // ---- Named by the template as listeners ----

    /// <summary>Another one each time.</summary>
    public void SuggestName()
    {
        if (inputField is null || hasPopup) return;
        string[] names = Array.FindAll(LocalizationService.GetLocalizedText("squireNamesText").Split(','), name => name != inputField.Text);
        inputField.Text = Chance.Rules.Pick(names);
    }

    public void OnSubmitPressed()
    {
        string name = StringSubstituter.Harmless(inputField?.Text ?? "");
        if (hasPopup || !IsName(name)) return;
        SetConfirming(true);
        if (PlayerDataContainer.Instance is { } player) player.SquireName = name;
        PopupService.Instance?.ShowConfirmationPopup(callback, () => SetConfirming(false),
            $"{LocalizationService.GetLocalizedText("yourNameText", name)}\n{LocalizationService.GetLocalizedText("proceedText")}");
    }

    void SetConfirming(bool confirming)
    {
        hasPopup = confirming;
        if (inputField is not null) inputField.interactable = !confirming;
        ShowWhetherDone();
    }

    public void OnToggleMode()
    {
        if (QLDataContainerManager.Instance is { } game && easyToggle is not null && easyToggle.IsOn != normalToggle?.IsOn)
            game.CurrentDifficulty = easyToggle.IsOn ? DIFFICULTIES.EASY : DIFFICULTIES.NORMAL;
    }

    public override void Close()
    {
        if (!hasPopup) Finish();
    }
}
