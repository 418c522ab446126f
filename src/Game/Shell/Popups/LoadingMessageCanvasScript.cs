using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>Asks for patience while something is on its way. The player can only leave it once its caller says that it is done.</summary>
public sealed class LoadingMessageCanvasScript : Popup
{
    public Label? textComponent, subTextComponent;
    public Button? buttonComponent1;

    /// <summary>Seen while waiting.</summary>
    public SceneObject? loadingCircle;

    Action? callback1;
    InputManager? keys;

    /// <summary>The last one opened, while it is there.</summary>
    public static LoadingMessageCanvasScript? Instance => Find<LoadingMessageCanvasScript>();

    public bool Loaded { get; private set; }

    /// <summary>Waits behind a message that closes by itself. After a failure it says so and stays until the player has read it.</summary>
    /// <param name="waitText">Key of the text.</param>
    /// <param name="failure">What to say in the end, by its key; null when nothing has to be said.</param>
    public static IEnumerator<Wait> Behind(string waitText, Wait work, Func<string?> failure)
    {
        PopupService.Needed.ShowLoadingMessagePopup(null, LocalizationService.GetLocalizedText(waitText));
        var message = Instance;
        yield return work;
        if (message.Live() is not { } open) yield break;
        if (failure() is not { } problem)
        {
            open.Close();
            yield break;
        }
        SoundService.Instance?.PlaySFX("SFXError");
        open.ChangeLoadingText(LocalizationService.GetLocalizedText(problem), "");
        open.SetLoaded(true);
        yield return Wait.Until(() => open.IsDestroyed);
    }

    public void Init(Action? callback, string question, string subQuestion, string buttonText)
    {
        callback1 = callback;
        ChangeLoadingText(question, subQuestion);
        if (buttonComponent1 is not null)
            ConfirmationCanvasScript.SetText(buttonComponent1, string.IsNullOrEmpty(buttonText) ? LocalizationService.GetLocalizedText("abbrOKText") : buttonText);
        keys = Open();
        SetLoaded(false);
    }

    /// <param name="subQuestion">Empty leaves the one before.</param>
    public void ChangeLoadingText(string question, string subQuestion)
    {
        if (textComponent is not null) textComponent.Text = question;
        if (subTextComponent is null || subQuestion == "") return;
        subTextComponent.Text = subQuestion;
        subTextComponent.Object.SetActive(true);
    }

    public void SetLoaded(bool loaded)
    {
        Loaded = loaded;
        buttonComponent1?.Object.SetActive(loaded);
        loadingCircle?.SetActive(!loaded);
        if (loaded)
        {
            keys?.AssignFunctions(KBKeyTypes.OnEscapePressed, Close, "closeText");
            keys?.SelectFirst();
        }
        else keys?.RemoveFunction(KBKeyTypes.OnEscapePressed);
    }

    /// <summary>Also for the caller, at any time.</summary>
    public override void Close() => Finish(callback1);
}
