using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>
/// The menu of the running game: opens its column of cells, and leaves for the title or the desktop. Any screen of the town or of a
/// story can have the menu's keys beside its own, see <see cref="SwitchMenuInput(InputManager, Action)"/>.
/// </summary>
public sealed class GameMenuUI : KRVSingletonBase<GameMenuUI>
{
    public MenuUIController? cells;

    /// <summary>Has the keys while the column is open.</summary>
    public InputManager? choicesInputMan;

    /// <summary>Has the menu's keys now; at first the menu's own, for when no screen is there to have them.</summary>
    public InputManager? menuInputMan;

    InputManager? origMenu;
    CanvasGroup? canvasGroup;
    Action? customInputInit;

    protected override void RegisterInstance()
    {
        base.RegisterInstance();
        origMenu ??= menuInputMan;
        canvasGroup = Get<CanvasGroup>();
        if (Get<Canvas>() is { } canvas) canvas.Camera = PopupService.Instance?.mainCamera;
    }

    /// <summary>Whoever wants the keys has taken them when it was activated.</summary>
    protected override void OnStarted()
    {
        if (InputService.Instance is { activeManager: null }) SwitchMenuInput();
    }

    // ---- Keys ----

    /// <summary>The menu itself takes the keys.</summary>
    public void SwitchMenuInput()
    {
        if (origMenu is null) return;
        origMenu.Init(null, true);
        SwitchMenuInput(origMenu);
    }

    /// <summary>Another screen has the menu's keys too, beside those that it binds itself, and leads to what the squire owns.</summary>
    /// <param name="customInit">Runs each time the column has closed and the screen has the keys again.</param>
    public void SwitchMenuInput(InputManager toSwitch, Action? customInit = null)
    {
        menuInputMan = toSwitch;
        customInputInit = customInit;
        toSwitch.Reach(Town.TownOverlayDataPanel.Instance?.Object);
        AssignToggle(toSwitch);
        if (MobileGameMenuUI.Instance is { CanSkipTime: true }) toSwitch.AssignFunctions(KBKeyTypes.OnLCtrlPressed, OnDateTimeClick, "hintSkipTime");
    }

    /// <summary>Escape, and on a gamepad also the buttons made for menus. They share their event with the wheel, which scrolls.</summary>
    public void AssignToggle(InputManager keys, string hint = "hintToggleMenu")
    {
        keys.AssignFunctions(KBKeyTypes.OnEscapePressed, ShowMenuChoices, hint);
        keys.AssignFunctions(KBKeyTypes.OnScrollPositive, () =>
        {
            if (InputService.Instance is { Device: DeviceInUse.Gamepad }) ShowMenuChoices();
        }, "");
    }

    public void OnDateTimeClick() => MobileGameMenuUI.Instance?.PressSkipTime();

    // ---- The column ----

    /// <summary>Opens or closes it, unless a tutorial points elsewhere or the menu is switched off.</summary>
    public void ShowMenuChoices()
    {
        if (cells is null || CircleMaskHandler.Instance is { Mask: true } || canvasGroup is { IsInteractable: false }) return;
        SoundService.Instance?.PlaySFX(InputService.buttonClick);
        EventSystem.Current.Select(null);
        GameLoop.Current.Scenes.Find<Vn.VNMenuUIScript>()?.StopReading();
        cells.AnimateMenu();
        if (cells.isOpen)
        {
            choicesInputMan?.Init(null, true);
            if (choicesInputMan is not null) AssignToggle(choicesInputMan, "closeText");
        }
        else
        {
            choicesInputMan?.DeInit(true);
            customInputInit?.Invoke();
        }
    }

    // ---- Leaving ----

    public void OnClickLoadGame() => PopupService.Needed.ShowLoadGamePopup(Extras.SaveLoadType.Load, null, null);
    public void OnClickReturnToMainMenu() => Ask("returnToMainText", ReturnToMain);
    public void OnClickQuitGame() => Ask("quitText", ExitGame);

    static void Ask(string question, Action leave) => PopupService.Instance?.ShowConfirmationPopup(leave, null, LocalizationService.GetLocalizedText(question), SaveGame.SaveAndTell());

    public void ReturnToMain()
    {
        SaveGame.SaveTown();
        SceneService.Needed.LoadScene(GameConstants.SCENE_MAIN_MENU);
    }

    public void ExitGame()
    {
        if (TransitionHandler.Instance is { } transition) transition.OnceDark(GameLoop.Current.Host.Quit, fadeIn: false);
        else GameLoop.Current.Host.Quit();
    }
}

/// <summary>How places and windows tell the menu where the squire is.</summary>
public static class GameMenuBridge
{
    /// <summary>On the town map.</summary>
    public static void SwitchMenuInput()
    {
        MobileGameMenuUI.Instance?.SetSkipTimeMenuOnMap();
        GameMenuUI.Instance?.SwitchMenuInput();
    }

    /// <summary>In a place or a window with keys of its own. True: it has the menu's keys now.</summary>
    public static bool SwitchMenuInput(InputManager toSwitch, Action? customInit = null)
    {
        MobileGameMenuUI.Instance?.SetSkipTimeMenuOnMap();
        GameMenuUI.Instance?.SwitchMenuInput(toSwitch, customInit);
        return true;
    }
}
