using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Vn;

namespace Fallowmere.Shell;

/// <summary>
/// The menu's column: cells that unroll below its button, others in a story than in the town. A cell closes the column and does what
/// its record says; the operations for that are here.
/// </summary>
public sealed class MenuUIController : Component
{
    const float RollTime = 1;
    const string Roll = "AnimateMenu";

    /// <summary>Shows as much of the cells as is unrolled.</summary>
    public SceneObject? layoutRect;
    public RowList? cells;

    /// <summary>Behind the open column, so that a click elsewhere closes it.</summary>
    public SceneObject? menuTapCatcher;

    public List<CollapsibleCellData> gameSceneCells = [], vnSceneCells = [];

    /// <summary>"There is something new" on the menu's button.</summary>
    public SceneObject? exclamationObj;

    public bool isOpen { get; private set; }

    List<CollapsibleCellData> shown = [];

    static bool HasPresents => SquirePresentService.Instance is { HasUnclaimed: true };
    static bool HasDailyGift => DailyRewardService.IsGiftWaiting;

    static bool InStory => GameLoop.Current.Scenes.Active.Name == VNDataManager.VNScene;
    static PopupService? Popups => PopupService.Instance;
    static VNMenuUIScript? Reading => GameLoop.Current.Scenes.Find<VNMenuUIScript>();

    protected override void OnCreated()
    {
        exclamationObj?.SetActive(false);
        menuTapCatcher?.SetActive(false);
        ShowHeight(0);
    }

    protected override void OnStarted()
    {
        if (InStory) PopulateVNCells();
        else PopulateTownCells();
    }

    // ---- Cells ----

    public void PopulateTownCells() => SpawnCells(gameSceneCells);
    public void PopulateVNCells() => SpawnCells(vnSceneCells);

    void SpawnCells(List<CollapsibleCellData> data)
    {
        shown = data.FindAll(record => !record.HideOnEndScene || VNManager.Instance is not { VN_Status: VN_STATUSES.ENDIING });
        cells?.Fill(shown, (MenuUICell cell, CollapsibleCellData record) => cell.Init(this, record));
    }

    /// <summary>What a cell leads to has something new.</summary>
    internal bool HasNews(CollapsibleCellData cell) => cell.isQuest && GameData.isQuestExclamationActive || cell.isMailbox && HasPresents || cell.isDailyLogin && HasDailyGift;

    internal void Choose(CollapsibleCellData cell)
    {
        if (isOpen) GameMenuUI.Instance?.ShowMenuChoices();
        cell.buttonCallback.Invoke();
    }

    // ---- Rolling ----

    /// <summary>Opens or closes the column; <see cref="GameMenuUI.ShowMenuChoices"/> sees to the keys.</summary>
    public void AnimateMenu()
    {
        if (layoutRect?.Rect is not { } rect) return;
        isOpen = !isOpen;
        menuTapCatcher?.SetActive(isOpen);
        if (!InStory) GameData.isMenuExclamationActive = false;
        float height = isOpen ? cells?.Rows.Sum(cell => cell.Rect!.Height) ?? 0 : 0;   // cells lie on a canvas
        Tween.Stop(layoutRect, Roll);
        Tween.Value(layoutRect, rect.Height, height, RollTime, ShowHeight).Eased(Ease.OutExpo).Named(Roll);
    }

    void ShowHeight(float height)
    {
        if (layoutRect?.Rect is not { } rect) return;
        rect.Height = height;
        cells?.Object.SetActive(isOpen || height > 1);   // what is rolled up cannot be reached by keys either
    }

    protected override void Tick()
    {
        if (InStory) return;
        exclamationObj?.SetActive((HasPresents || HasDailyGift || GameData.isMenuExclamationActive) && shown.Exists(HasNews));   // or it would lead nowhere
    }

    // ---- What cells do ----

    public void QuestsCallback() => Popups?.ShowDailyMissionPopup();
    public void TrophiesCallback() => Popups?.ShowAchievementsPopupMobile();
    public void MailCallback() => Popups?.ShowMailboxPopup();
    public void OpenBugReport() => Popups?.ShowBugReportCanvas();
    
    /// <summary>Only to look at the card, unless today's gift still waits.</summary>
    public void OpenDailyLoginRewards() => Popups?.ShowDailyLoginRewards(fromMenu: !HasDailyGift);

    public void OptionsCallback() => Popups?.ShowOptionsPopup();

    public void AutoCallback() => Reading?.OnSelectAuto();
    public void SkipCallback() => VNMenuUIScript.ToogleInstaSkip();
    public void BacklogCallback() => Reading?.OnSelectBacklog();
    public void HideUICallback() => Reading?.OnSelectHideUI();
}

/// <summary>One cell of the column.</summary>
public sealed class MenuUICell : Component
{
    public LocalizeText? cellText;
    public Image? cellLogo;
    public Button? cellButton;
    public SceneObject? cellExclamation;

    MenuUIController? uiController;
    CollapsibleCellData data = new();

    internal void Init(MenuUIController menu, CollapsibleCellData record)
    {
        (uiController, data, Object.Name) = (menu, record, record.cellName);
        if (cellText is not null) cellText.Key = record.cellName;
        if (cellLogo is not null) cellLogo.Sprite = record.cellLogo;
        cellButton?.Clicked.Set(() => menu.Choose(record));
    }

    protected override void Tick()
    {
        if (data.HideOnEndScene && cellButton is not null) cellButton.interactable = data.looks ? VNMenuUIScript.CanLook : VNMenuUIScript.IsReading;
        cellExclamation?.SetActive(uiController?.HasNews(data) == true);
    }
}
