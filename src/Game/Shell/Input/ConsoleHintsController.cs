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
public sealed class ConsoleHintPlacer : ConsoleHintsController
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

/// <summary>
/// Lists what the keys of its screen do: a row below this object for each hint that has a text. Who goes through the controls by keys
/// reads first which one clicks.
/// </summary>
public sealed class ConsoleHintBar : ConsoleHintsController
{
    static readonly HintObject Click = new(KBKeyTypes.OnEnterPressed, "hintSelect");

    readonly List<HintObject> listed = [];
    bool canClick;

    protected override void Tick()
    {
        bool could = canClick;
        canClick = EventSystem.Current.Selected?.Get<Selectable>() is { IsInteractable: true } and ISubmit and not TextEntry;
        if (canClick != could) GenerateHints();
    }

    protected override void Show(IReadOnlyList<HintObject> hints)
    {
        listed.Clear();
        if (canClick && hints.Count > 0) listed.Add(Click);
        listed.AddRange(hints.Where(hint => hint.localizationTag != "" && !(canClick && hint.keyType == Click.keyType)));   // that one rests meanwhile
        Object.Need<RowList>().Fill(listed, (ConsoleHintScript row, HintObject hint) => row.Init(hint));
    }
}

/// <summary>One row of a <see cref="ConsoleHintBar"/>.</summary>
public sealed class ConsoleHintScript : Component
{
    public Image? hintIcon;
    public LocalizeText? hintDescription;

    internal void Init(HintObject hint)
    {
        if (hintIcon is not null) hintIcon.Sprite = ConsoleHintsController.IconOf(hint.keyType);
        if (hintDescription is not null) hintDescription.Key = hint.localizationTag;
    }
}

/// <summary>Follows the bindings of the screen that it lies on, and the device.</summary>
public abstract class ConsoleHintsController : Component
{
    InputService? service;

    /// <summary>Shows the keys of whatever screen has them, not only those of its own.</summary>
    public bool ofAnyScreen;

    protected abstract void Show(IReadOnlyList<HintObject> hints);

    protected override void OnActivated()
    {
        service = InputService.Instance;
        Listen(service?.HintsDidUpdate, GenerateHints);
        GenerateHints();
    }

    protected void GenerateHints()
    {
        var manager = (ofAnyScreen ? service?.activeManager : null) ?? Object.GetInParents<InputManager>() ?? Object.GetInChildren<InputManager>() ?? service?.activeManager;
        Show(manager is not null && manager == service?.activeManager ? manager.RegisteredEvents : []);   // a screen below another has no keys
    }

    /// <summary>Named after the device and the input, such as "HINT_XBOX_OnLCtrlPressed".</summary>
    internal static Sprite? IconOf(KBKeyTypes key) =>
        Resources.Find<Sprite>($"consolehints/HINT_{InputService.Instance?.HintStyle ?? "Keyboard"}_{key}");
}
