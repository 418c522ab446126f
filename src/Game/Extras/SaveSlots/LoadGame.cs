using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Extras;

/// <summary>
/// The book of saves: six games a page. What a slot does when it is picked is up to the mode: a new game begins there, the running one is
/// kept, its own one goes on, or a new game plus begins. Whatever would be overwritten is asked about first.
/// </summary>
public sealed class LoadGame : Popup
{
    const int totalPages = 9, totalSlots = LoadGamePage.totalSlots, Rows = 3;
    const string SavePage = GameData.PLAYER_PREFS_VERSION + "SavePage";

    /// <summary>Copied for each page.</summary>
    public LoadGamePage pageObjSource = null!;   // the template names all of these
    public LocalizeText titleText = null!;

    /// <summary>Marks on the book's edge, and what is seen on that of the open page.</summary>
    public List<Button> pageMarks = [];
    public List<SceneObject> currentPageHighlights = [];
    public Button? prevButton, nextButton;

    readonly List<LoadGamePage> pages = [];
    SaveLoadType saveLoadType;
    Action? saveCallback, closeCallback;
    InputManager? inpManager;
    int openPage = 1, pendingSlot;
    bool isLoading;

    static GameData? Record => GameUtility.GetGameData();
    static QLDataContainerManager Game => QLDataContainerManager.Needed;

    // ---- Opening ----

    /// <param name="save">When the running game, or its new game plus, has got its slot.</param>
    public void Init(SaveLoadType type, Action? save, Action? close)
    {
        (saveLoadType, saveCallback, closeCallback) = (type, save, close);
        titleText.Key = type == SaveLoadType.Load ? "loadGameText" : "selectSlotText";
        SaveGame.SaveTown();
        SaveGame.Saves.GiveSlot();   // or the book would lack a game
        InstanciatePages();
        for (int i = 0; i < pageMarks.Count; i++)
        {
            int page = i + 1;
            pageMarks[i].Clicked.Set(() => OnPageChange(page));
        }
        inpManager = Open(OnSelectClose);
        inpManager?.AssignFunctions(KBKeyTypes.OnLTriggerPressed, PrevPage, "hintPrevPage");
        inpManager?.AssignFunctions(KBKeyTypes.OnRTriggerPressed, NextPage, "hintNextPage");
        int last = Preferences.Current.GetInt(SavePage, 1);
        InitializeSlots(last >= 1 && last <= pages.Count ? last : 1, doTween: false);
    }

    /// <summary>Nine, and more for whoever has filled them.</summary>
    void InstanciatePages()
    {
        int needed = ((Record?.SavedSlots.Where(SaveFolder.IsForPlayers).DefaultIfEmpty().Max() ?? 0) + totalSlots - 1) / totalSlots;
        var template = pageObjSource.Object;
        for (int page = 1; page <= Math.Max(totalPages, needed); page++)
        {
            var copy = template.Copy(template.Parent, active: true).Need<LoadGamePage>();
            copy.pageId = page;
            copy.Object.Rect!.Position = new((page - 1) * copy.Object.Rect.Size.X, 0);
            pages.Add(copy);
        }
        template.SetActive(false);
    }

    // ---- Pages ----

    public void OnPageChange(int page)
    {
        Remember(page);
        if (page != openPage) SoundService.Instance?.PlaySFX("PageTurnSFX", playConcurrently: false);
        InitializeSlots(page, doTween: true);
    }

    internal static void Remember(int page) => Preferences.Current.SetInt(SavePage, page);

    public void InitializeSlots(int page, bool doTween)
    {
        ChangePage(page);
        StartRoutine(ScrollContent(page, doTween));
    }

    public void NextPage() => Turn(1);
    public void PrevPage() => Turn(-1);

    void Turn(int way)
    {
        if (openPage + way < 1 || openPage + way > pages.Count) return;
        SoundService.Instance?.PlaySFX("PageTurnSFX", playConcurrently: false);
        InitializeSlots(openPage + way, doTween: true);
        EventSystem.Current.Select(null);
        if (inpManager is null) return;
        inpManager.currentButton = null;
        inpManager.SelectFirst();
    }

    /// <summary>Its slots are written, and those of the pages beside it, so that the arrows can lead on.</summary>
    public void ChangePage(int page)
    {
        openPage = page;
        for (int i = 0; i < currentPageHighlights.Count; i++) currentPageHighlights[i].SetActive(i == page - 1);
        if (prevButton is not null) prevButton.interactable = page > 1;
        if (nextButton is not null) nextButton.interactable = page < pages.Count;
        bool hasNew = false;
        foreach (var near in pages.Where(near => Math.Abs(near.pageId - page) <= 1)) hasNew |= near.Init(Show);
        if (hasNew) UpdateInputNavigation();
        if (inpManager is null) return;
        var slots = pages[page - 1].SlotObjects;
        var first = (slots.Find(slot => slot.IsEmpty && saveLoadType != SaveLoadType.Load) ?? slots[0]).Object.Need<Selectable>();   // an Enter too many overwrites nothing
        inpManager.navProfile = new(first, first, first, first);
    }

    void Show(SlotComponentsHolder view, int slot) =>
        view.Init(slot, Record is { } record && record.ContainsSaveData(slot) ? new(record.GetSaveData(slot)!) : null, () => OnClickSlot(slot));

    /// <summary>Each page is two columns of three, and the arrows go on over its edge.</summary>
    void UpdateInputNavigation()
    {
        var slots = pages.SelectMany(page => page.SlotObjects).Select(view => view.Object).ToList();
        KRVBaseUtilities.SetupGridNav(slots, Rows, (slots.Count + Rows - 1) / Rows, KRVBaseUtilities.NavOrientation.Vertical);
    }

    IEnumerator<Wait> ScrollContent(int page, bool doTween)
    {
        yield return Wait.EndOfFrame;   // its place is known then
        pages[page - 1].ScrollToPage(doTween);
    }

    // ---- Picking ----

    public void OnClickSlot(int slot)
    {
        if (isLoading || PopupService.Instance is not { isFading: false }) return;
        pendingSlot = slot;
        VNDataManager.Needed.ClearSceneData();
        bool hasGame = Record?.ContainsSaveData(slot) == true;
        bool opens = saveLoadType == SaveLoadType.Load, isLost = false;
        if (opens && !hasGame)
        {
            PopupService.Instance.ShowConfirmationPopup(null, LocalizationService.GetLocalizedText("slotNoDataText"));
            return;
        }
        string detail = saveLoadType == SaveLoadType.Save ? "" : SaveGame.WhatGivesWay(opens ? slot : 0, promised: opens ? 0 : slot, out isLost);
        if (hasGame) PopupService.Instance.ShowConfirmationPopup(Take, null, LocalizationService.GetLocalizedText(opens ? "loadSaveDataText" : "overwriteSaveDataText", slot), detail);
        else if (isLost) PopupService.Instance.ShowConfirmationPopup(Take, null, detail);
        else Take();
    }

    void Take()
    {
        bool opens = saveLoadType == SaveLoadType.Load;
        if (saveLoadType == SaveLoadType.Save) SaveData();
        else SaveGame.MakeRoom(opens ? pendingSlot : 0, promised: opens ? 0 : pendingSlot, saveLoadType == SaveLoadType.NewGamePlus ? SaveNGPlusData : EnterGame);
    }

    void EnterGame()
    {
        if (saveLoadType == SaveLoadType.New) Leave(() => OpeningFilm.PlayOnce(() => Game.StartNewGame(pendingSlot)));
        else Game.OpenGame(pendingSlot, then: () => Leave(() => Game.SetUpGame()));
    }

    void SaveNGPlusData() => Leave(() =>
    {
        saveCallback?.Invoke();
        Game.StartNewGamePlus(pendingSlot);
    });

    /// <summary>The book stays open until the screen is dark, and nothing else can be picked.</summary>
    void Leave(Action setUp)
    {
        isLoading = true;
        SoundService.Instance?.StopBGM(true);
        setUp();
    }

    /// <summary>At the end of a day in town.</summary>
    void SaveData()
    {
        PopupService.Needed.CloseAllPopups();
        saveCallback?.Invoke();
        Game.GoOnIn(pendingSlot);
        TownController.Instance?.ProcessEndDay(saveGame: true);
        TownController.Instance?.townSayDialogue?.TownHideUI();
    }

    // ---- Closing ----

    public void OnSelectClose()
    {
        if (!isLoading) Finish(closeCallback);
    }

    public override void Close() => OnSelectClose();
}
