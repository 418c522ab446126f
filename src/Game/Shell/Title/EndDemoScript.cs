using Fallowmere.Core;
using Fallowmere.Extras;

namespace Fallowmere.Shell;

/// <summary>The end of the demo: thanks, pages on the web, and the way back or on into a new game plus.</summary>
public sealed class EndDemoScript : Component
{
    protected override void OnStarted()
    {
        Get<InputManager>()?.Open(OnBack);
        TransitionHandler.Instance?.FadeInScene(false);
    }

    /// <summary>Whoever wants no new game plus is asked for the title.</summary>
    public void ShowReturnToMainMenuOrNGPlus() => Ask("ngPlus_Popup1", ShowSelectSlotReminder, OnBack);

    public void OnBack() => Ask("returnToMainText", () => SceneService.Needed.LoadScene(GameConstants.SCENE_MAIN_MENU));

    void ShowSelectSlotReminder() => PopupService.Needed.ShowConfirmationPopup(
        ShowSaveWindow, LocalizationService.GetLocalizedText("ngPlus_Popup3"), LocalizationService.GetLocalizedText("ngPlus_Popup2"));

    /// <summary>The game changes once a slot is chosen: whoever thinks better of it has lost nothing.</summary>
    static void ShowSaveWindow() => PopupService.Instance?.ShowLoadGamePopup(SaveLoadType.NewGamePlus, null, null);

    static void Ask(string question, Action yes, Action? no = null) =>
        PopupService.Needed.ShowConfirmationPopup(yes, no, LocalizationService.GetLocalizedText(question));
}

/// <summary>A button to a page on the web. Without an address it is not there.</summary>
public sealed class WebLink : Component
{
    public string address = "";

    protected override void OnCreated()
    {
        Object.SetActive(address != "");
        Get<Button>()?.Clicked.Add(() => GameLoop.Current.Host.OpenUrl(address));
    }
}
