using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>A picture that shows which button or key stands for an input, while the screen has bound it.</summary>
[Authored]
public sealed class ConsoleHintPlaces
{
    public KBKeyTypes keyType;
    public Image? hintImg;
}

/// <summary>Shows the buttons of its screen beside its controls, always those of the device in the player's hands.</summary>
public sealed class ConsoleHintPlacer : ConsoleHints
{
    public List<ConsoleHintPlaces> places = [];

    protected override void Show(IReadOnlyList<HintObject> hints)
    {
        foreach (var place in places)
        {
            if (place.hintImg.Live() is not { } image) continue;
            bool isBound = hints.Any(hint => hint.keyType == place.keyType);
            if (isBound) image.Sprite = IconOf(place.keyType);
            image.Object.SetActive(isBound);
        }
    }
}

/// <summary>Follows the bindings of the screen that it lies on, and the device.</summary>
public abstract class ConsoleHints : Component
{
    InputService? service;

    protected abstract void Show(IReadOnlyList<HintObject> hints);

    protected override void OnActivated()
    {
        service = InputService.Instance;
        if (service is not null) service.HintsDidUpdate += Refresh;
        Refresh();
    }

    protected override void OnDeactivated()
    {
        if (service is not null) service.HintsDidUpdate -= Refresh;
    }

    void Refresh()
    {
        var manager = Object.GetInParents<InputManager>() ?? Object.GetInChildren<InputManager>() ?? service?.activeManager;
        Show(manager?.RegisteredEvents ?? []);
    }

    /// <summary>Named after the device and the input, such as "HINT_XBOX_OnLCtrlPressed".</summary>
    internal static Sprite? IconOf(KBKeyTypes key) =>
        Resources.Find<Sprite>($"consolehints/HINT_{InputService.Instance?.HintStyle ?? "Keyboard"}_{key}");
}
