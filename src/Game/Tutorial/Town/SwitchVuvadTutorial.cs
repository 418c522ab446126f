using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Tutorial;

/// <summary>A step, and the picture of what does it.</summary>
[Authored]
public sealed class VuvadTutorialObject
{
    /// <summary>Key of a text.</summary>
    public string description = "";
    public Sprite? hintImage;
}

/// <summary>
/// How to reach the cow with the gamepad's pointer: call it, move it, click. The steps follow what the player does, and he tries them here
/// before the lesson leads him to the cow.
/// </summary>
public sealed class SwitchVuvadTutorial : Popup
{
    enum VuvadTutPhases { CURSOR_APPEAR, CURSOR_MOVE, CURSOR_CLICK }

    public Label? stepNoText, descriptionText;
    public Image? hintImage;

    /// <summary>For a whole gamepad, and for one half of it.</summary>
    public List<VuvadTutorialObject> switchFullVuvadTutorial = [], switchSingleVuvadTutorial = [];

    VuvadTutPhases currentPhase;

    /// <summary>The player holds a gamepad for which there are steps.</summary>
    public static bool IsForPlayer => GameData.INPUT_DEVICE == INPUT_DEVICE_ENUM.CONTROLLER
        && InputService.CurrentControllerType is ControllerType.NintendoFull or ControllerType.NintendoJoyconLeft or ControllerType.NintendoJoyconRight;

    List<VuvadTutorialObject> CurrentTutorial =>
        !IsForPlayer ? [] : InputService.CurrentControllerType == ControllerType.NintendoFull ? switchFullVuvadTutorial : switchSingleVuvadTutorial;

    protected override void OnStarted()
    {
        Open();
        Listen(InputService.Instance?.HintsDidUpdate, RefreshTutorial);
        RefreshTutorial();
    }

    /// <summary>Another device may have come.</summary>
    public void RefreshTutorial() => Show(VuvadTutPhases.CURSOR_APPEAR);

    // ---- The pointer comes to the cow, and leaves her ----

    public void NextPhase() => Show(VuvadTutPhases.CURSOR_CLICK);
    public void PrevPhase() => Show(VuvadTutPhases.CURSOR_MOVE);

    protected override void Tick()
    {
        bool isOn = ConsoleInputManager.Instance is { consoleCursorOn: true };
        if (isOn && currentPhase == VuvadTutPhases.CURSOR_APPEAR) Show(VuvadTutPhases.CURSOR_MOVE);
        else if (!isOn && currentPhase != VuvadTutPhases.CURSOR_APPEAR) Show(VuvadTutPhases.CURSOR_APPEAR);
    }

    void Show(VuvadTutPhases phase)
    {
        if (phase > currentPhase) InputService.Vibrate(.4f);   // well done
        currentPhase = phase;
        var step = CurrentTutorial.ElementAtOrDefault((int)phase);
        hintImage?.Object.SetActive(step is not null);
        if (hintImage is not null) hintImage.Sprite = step?.hintImage;
        if (stepNoText is not null) stepNoText.Text = step is null ? "" : $"{LocalizationService.GetLocalizedText("switchStepText")} {(int)phase + 1}";
        if (descriptionText is not null) descriptionText.Text = LocalizationService.GetLocalizedText(step?.description ?? "cowNoPadText");
    }
}
