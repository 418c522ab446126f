using Fallowmere.Core;
using Fallowmere.Shell;
using KRVBase;
using Plotwick;

namespace Fallowmere.Vn;

/// <summary>
/// What the player can do while reading, each by a key and by a button below the text: go on, skip, read by itself, look back, put
/// the box away, open the menu. During a choice one can still look back and put it away; at the end of a scene only the menu is left.
/// </summary>
public sealed class VNMenuUIScript : Component
{
    public DialogInput? dialogInput;

    /// <summary>Gone while the menu or a popup shows its own keys, and when the scene ends.</summary>
    public SceneObject? buttonsPanel;

    /// <summary>Off while there is nothing to skip.</summary>
    public List<Button> readingButtons = [];

    /// <summary>On during a choice, too.</summary>
    public List<Button> lookingButtons = [];

    /// <summary>Seen while the mode is on.</summary>
    public SceneObject? skipMark, autoMark;

    /// <summary>What went with the box. In an epilogue there is nothing beside it.</summary>
    readonly List<CanvasGroup> hiddenWithBox = [];

    QuillaneSayDialogue? dialogue;

    static VNManager? vnManager => VNManager.Instance;
    internal static bool IsReading => vnManager is { VN_Status: VN_STATUSES.RUNNING };
    internal static bool CanLook => vnManager is { VN_Status: VN_STATUSES.RUNNING or VN_STATUSES.WAITING_INPUT };

    /// <summary>Here or with the options of a choice; nobody has them for the moment in which a screen gives them back.</summary>
    bool HasKeys => InputService.Instance?.activeManager is not { } keys || keys.Object == Object || keys.Get<MenuDialog>() is not null;

    QuillaneSayDialogue QLSayDialogue => dialogue ??= Object.Need<QuillaneSayDialogue>();

    protected override void OnStarted() => AssignKB();

    public InputManager AssignKB()
    {
        var keys = Object.Need<InputManager>();
        keys.Init(null, true);
        keys.AssignFunctions(KBKeyTypes.OnSpacePressed, OnSelectNextText, "");
        keys.AssignFunctions(KBKeyTypes.OnEnterPressed, OnSelectNextText, "");
        keys.AssignFunctions(KBKeyTypes.OnLCtrlPressed, OnSelectSkip, "hintSkipScene");
        keys.AssignFunctions(KBKeyTypes.OnAKeyPressed, OnSelectAuto, "hintAutoScene");
        AssignLooking(keys);
        return keys;
    }

    /// <summary>The keys that a choice has as well.</summary>
    internal void AssignLooking(InputManager keys)
    {
        keys.AssignFunctions(KBKeyTypes.OnBackspacePressed, OnSelectBacklog, "hintOpenBacklog");
        keys.AssignFunctions(KBKeyTypes.OnScrollPositive, OnSelectScroll, "");
        keys.AssignFunctions(KBKeyTypes.OnHKeyPressed, OnSelectHideUI, "hideText");
        keys.AssignFunctions(KBKeyTypes.OnScrollPressed, OnSelectHideUI, "");
        keys.AssignFunctions(KBKeyTypes.OnEscapePressed, OnSelectMenu, "hintToggleMenu");
    }

    protected override void Tick()
    {
        buttonsPanel?.SetActive(vnManager is not { VN_Status: VN_STATUSES.ENDIING } && HasKeys);
        foreach (var button in readingButtons) button.interactable = IsReading;
        foreach (var button in lookingButtons) button.interactable = CanLook;
        skipMark?.SetActive(vnManager is { IsSkipping: true });
        autoMark?.SetActive(vnManager is { IsAutoMode: true });
    }

    /// <summary>Brings a hidden box back, and only that, or reads on.</summary>
    public void OnSelectNextText()
    {
        StopAuto();
        if (vnManager is { IsSkipping: true }) vnManager.ToggleSkip();
        else if (!ShowUI()) dialogInput?.SetNextLineFlag();
    }

    public void OnSelectSkip()
    {
        if (!IsReading) return;
        ShowUI();
        vnManager!.ToggleSkip();   // it is reading
    }

    public void OnSelectAuto()
    {
        if (!IsReading) return;
        ShowUI();
        vnManager!.ToggleAutoNext();   // it is reading
    }

    public void OnSelectBacklog()
    {
        if (!CanLook) return;
        StopAuto();
        ShowUI();
        BacklogManager.Instance?.OpenBacklog();
    }

    /// <summary>The wheel looks back, unless it goes through a long list of options; on a gamepad the same event comes from the buttons made for menus.</summary>
    void OnSelectScroll()
    {
        if (InputService.Instance is { Device: DeviceInUse.Gamepad }) OnSelectMenu();
        else if (MenuDialog.Instance is not { Scrolls: true }) OnSelectBacklog();
    }

    public void OnSelectHideUI()
    {
        StopAuto();
        if (ShowUI() || !CanLook) return;
        QLSayDialogue.HideUI();
        foreach (var part in new Component?[] { GameMenuUI.Instance, GameMenuUITime.Instance, MenuDialog.Instance })
            if (part?.Object.GetInParents<CanvasGroup>() is { Alpha: > 0 } group) hiddenWithBox.Add(group);
        FadeOthers(0);
    }

    public void OnSelectMenu()
    {
        StopReading();
        if (!ShowUI()) GameMenuUI.Instance?.ShowMenuChoices();
    }

    /// <summary>On to the next choice or the end, after a question. Asked for again, it ends.</summary>
    public static void ToogleInstaSkip()
    {
        if (vnManager is not { } manager || !IsReading) return;
        if (manager.IsInstantSkip) manager.ToggleInstaSkip();
        else PopupService.Instance?.ShowConfirmationPopup(() =>
        {
            if (IsReading) manager.ToggleInstaSkip();
        }, null, LocalizationService.GetLocalizedText("skipSceneText"));
    }

    /// <returns>Whether it was hidden.</returns>
    public bool ShowUI()
    {
        if (!QLSayDialogue.isUIHidden) return false;
        QLSayDialogue.ShowUI();
        FadeOthers(1);
        hiddenWithBox.Clear();
        return true;
    }

    /// <summary>Clock, menu and options go and come with the box.</summary>
    void FadeOthers(float alpha)
    {
        foreach (var group in hiddenWithBox)
        {
            KRVBaseUtilities.CanvasFadeIn(group, alpha, QLSayDialogue.fadeDuration, Ease.Linear);
            group.interactable = group.blocksPointer = alpha > 0;
        }
    }

    public void StopAuto()
    {
        if (vnManager is { IsAutoMode: true }) vnManager.ToggleAutoNext();
    }

    /// <summary>The story waits for the player again.</summary>
    public void StopReading()
    {
        StopAuto();
        if (vnManager is { IsSkipping: true }) vnManager.ToggleSkip();
    }
}
