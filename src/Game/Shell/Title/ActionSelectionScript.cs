using Fallowmere.Core;
using Fallowmere.Extras;
using KRVBase;

namespace Fallowmere.Shell;

/// <summary>
/// The title menu: goes on with a game, begins one, and opens the screens that need none. While one of them is open the menu is out
/// of sight; it comes back by itself.
/// </summary>
public sealed class ActionSelectionScript : Component
{
    const string Music = "BGMMainMenu", ErrorSound = "MouseButtonError", FadeTween = "TweenFadeMainUI";
    const float FadeTime = .3f;

    public Image? logo;

    /// <summary>What is out of sight while another screen is open.</summary>
    public CanvasGroup? mainUI;

    /// <summary>Lies on the button that has the focus.</summary>
    public SceneObject? highlightImage;
    public CGMainMenu? waifuAnimations;

    /// <summary>To the first game, for who has none yet; else back to the game played last, or to another one.</summary>
    public Button? startButton, continueButton, newGameButton;

    /// <summary>Where "Continue" leads.</summary>
    public Label? about;
    public NewGamePlusCounter? newGamePlus;

    InputManager? inputManager;
    SelectionHandler[] controls = [];
    SceneObject? highlight, currentFocus;
    bool hasContinueSave;

    /// <summary>In whatever slot.</summary>
    static bool HasGame => GameStateManager.Instance?.GameData?.SavedSlots.Any() == true;

    /// <summary>The menu comes or goes, or a game begins: then for good, so that no second one does.</summary>
    public bool isFading { get; private set; }

    static PopupService? Popups => PopupService.Instance;

    protected override void OnActivated() => Listen(SqlText.OnLanguageChanged, OnLanguageChanged);

    protected override void OnStarted()
    {
        if (GameLoader.Instance.resourcesLoaded || Popups is not { } popups) InitializeGame();
        else BeginRun(popups);
    }

    /// <summary>This is the first scene, as developers may want it: the start-up's work is still to do.</summary>
    void BeginRun(PopupService popups)
    {
        SqlText.Init();
        LocalizationService.RefreshLanguage();
        GameLoader.Instance.LoadDataInstances();
        TransitionHandler.Instance?.FadeInScene(false);
        popups.ShowSplashScreenPopup(InitializeGame, PlayWaifuAnim);
    }

    void InitializeGame()
    {
        ContinueCheck();
        InitInputManager();
        OnLanguageChanged();
        PlayWaifuAnim();
        SoundService.Instance?.PlayBGM(Music);
        if (Preferences.Current.GetInt(GameData.PLAYER_PREFS_VERSION + GameConstants.DEBUG_INFO) == 1) Popups?.ShowDebugInfo(true);
        if (HasGame) Get<NewsPageManager>()?.Init();   // to who is new, everything is news
    }

    public void ContinueCheck()
    {
        var saves = GameStateManager.Instance?.GameData;
        hasContinueSave = saves?.ContainsSaveData(GameConstants.GAME_AUTOSAVE_SAVE_SLOT) == true || saves?.ContainsSaveData(QLDataContainerManager.LoadedSlot) == true;
        startButton?.Object.SetActive(!HasGame);
        continueButton?.Object.SetActive(hasContinueSave);
        newGameButton?.Object.SetActive(HasGame);
    }

    public void PlayWaifuAnim() => waifuAnimations?.StartAnimation();

    void InitInputManager()
    {
        inputManager = Object.GetInChildren<InputManager>();
        inputManager?.Init(null, true);
        inputManager?.AssignFunctions(KBKeyTypes.OnEscapePressed, OnSelectExit, "exitText");
        inputManager?.SelectFirst();
        controls = [.. Object.GetAllInChildren<SelectionHandler>(includeInactive: true)];
    }

    void OnLanguageChanged()
    {
        if (logo is not null && Resources.Load<Sprite>("Logos/Logo" + SqlText.GetLangAbbr()) is { } sprite) logo.Sprite = sprite;
        ReadWhereItStands();
    }

    protected override void Tick()
    {
        MarkFocus();
        if (mainUI is { Alpha: 0 } && !isFading && Popups?.CheckIfHasPopup() != true) TweenFadeMainUI(true);
    }

    void MarkFocus()
    {
        SceneObject? focus = null;
        foreach (var control in controls)
            if (control.isHighlighted || control.isSelected) focus ??= control.Object;
        if (focus == currentFocus) return;
        currentFocus = focus;
        highlight?.Destroy();
        highlight = focus is null ? null : highlightImage?.Copy(focus, active: true);
    }

    void ReadWhereItStands()
    {
        var game = hasContinueSave ? GameLoader.FindLast().Game : null;
        newGamePlus?.Show(game?.NewGamePlusCount ?? 0);
        if (about is null) return;
        about.Text = game is null ? "" : LocalizationService.GetLocalizedText("aboutContinueText", game.PlayerName ?? "", game.Date.GetDateString());
        about.Object.Parent?.SetActive(about.Text != "");
    }

    // ---- Going on ----

    /// <summary>Begins the first game, or goes on.</summary>
    public void OnStartButtonClick()
    {
        if (HasGame) OnSelectContinue();
        else if (!isFading) AskName(StartNewGame);
    }

    /// <summary>Goes on with the game played last, where it stands.</summary>
    public void OnSelectContinue()
    {
        if (!hasContinueSave) SoundService.Instance?.PlaySFX(ErrorSound);
        if (!hasContinueSave || isFading || QLDataContainerManager.Instance is not { } game) return;
        game.OpenGame(GameConstants.GAME_AUTOSAVE_SAVE_SLOT, then: () => Begin(() => game.SetUpGame()));
        ContinueCheck();   // it may have turned out to be gone
        ReadWhereItStands();
    }

    // ---- Beginning ----

    public void OnSelectNewGame() => AskName(() => Popups?.ShowLoadGamePopup(SaveLoadType.New, null, null));

    void StartNewGame() => Begin(() => OpeningFilm.PlayOnce(() => QLDataContainerManager.Needed.StartNewGame()));

    void AskName(Action then) => Open(popups => popups.ShowEditCharacterNamePopup(() =>
    {
        popups.CloseAllPopups();
        then();
    }));

    void Begin(Action setUp)
    {
        Tween.Stop(Object, FadeTween);   // its end would give the menu back
        isFading = true;
        SoundService.Instance?.StopBGM(true);
        setUp();
    }

    // ---- Other screens ----

    public void OnSelectLoadGame() => Open(popups => popups.ShowLoadGamePopup(SaveLoadType.Load, null, null));
    public void OnSelectGallery() => Open(popups => popups.ShowGalleryPopup());

    /// <summary>Covers the menu, which stays: so it also answers while that comes or goes.</summary>
    public void OnSelectExtras() => Popups?.ShowExtrasPopup();

    public void OnSelectOptions() => Open(popups => popups.ShowOptionsPopup());

    public void OnSelectExit()
    {
        if (!isFading) Popups?.ShowConfirmationPopup(ExitGame, null, LocalizationService.GetLocalizedText("quitText"));
    }

    public void ExitGame() => GameLoop.Current.Host.Quit();

    void Open(Action<PopupService> show)
    {
        if (isFading || Popups is not { } popups) return;
        TweenFadeMainUI(false);
        show(popups);
    }

    public void TweenFadeMainUI(bool fadeIn)
    {
        isFading = true;
        Tween.Stop(Object, FadeTween);
        Tween.Value(Object, fadeIn ? 0 : 1, fadeIn ? 1 : 0, FadeTime, Fade).Eased(Ease.OutQuart).Named(FadeTween).Then(() => isFading = false);
    }

    public void Fade(float value)
    {
        if (mainUI is not null) mainUI.Alpha = value;
    }
}
