using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;
using Fallowmere.Vn;

namespace Plotwick;

/// <summary>Lists the options of a choice. While they are seen it has the keys, and the player can only look back or put all away.</summary>
public sealed class MenuDialog : LastEnabled<MenuDialog>
{
    /// <summary>There is no room for more.</summary>
    public const int MostOptions = 6;

    /// <summary>Shown while there is something to choose.</summary>
    public SceneObject? panel;

    /// <summary>Scrolls when they are long.</summary>
    public RowList? list;

    /// <summary>What the player could pay with, while an option has a price. It stays when that is paid, to show what is left.</summary>
    public SceneObject? gems;
    public Label? gemsText;

    readonly List<Menu> options = [];
    InputManager? keys;
    int shownGems = -1;

    public static MenuDialog? GetMenuDialog() => Instance;

    public bool IsAsking => options.Count > 0;

    /// <summary>There are more options than can be seen.</summary>
    internal bool Scrolls => IsAsking && list?.Get<ScrollView>() is { Overflow.Y: > 0 };

    public void AddOption(Menu option)
    {
        if (options.Count == MostOptions) return;
        if (!IsAsking) EventSystem.Current.HoldClicks();   // or who reads on by quick clicks would answer unread
        panel?.SetActive(true);
        options.Add(option);
        if (option.Price is not null) gems?.SetActive(true);
        Fill();
    }

    void Fill() => list?.Fill(options, (MenuDialogChoice choice, Menu option) => choice.Init(option, () => Choose(option)));

    /// <summary>A popup that is open above the story keeps the keys until it closes. Options that are put away leave them to the box.</summary>
    protected override void Tick()
    {
        bool isSeen = IsAsking && Object.Need<CanvasGroup>().interactable;
        if (!isSeen) GiveBackKeys();
        else if (keys is null && InputService.Instance?.activeManager?.Get<VNMenuUIScript>() is { } reading) TakeKeys(reading);
        if (gemsText is not { IsActive: true } || shownGems == PlayerAccount.Gems) return;
        shownGems = PlayerAccount.Gems;
        gemsText.Text = shownGems.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Who has put the options away by keys finds the same one selected again.</summary>
    void TakeKeys(VNMenuUIScript reading)
    {
        keys = Object.Need<InputManager>();
        keys.Init(null, true);
        reading.AssignLooking(keys);
        if (InputService.Instance is { Device: not DeviceInUse.Pointer }) EventSystem.Current.Select(keys.prevButton);
    }

    void GiveBackKeys()
    {
        if (keys is null) return;
        keys.DeInit(false);
        keys = null;
        EventSystem.Current.Select(null);
    }

    void Choose(Menu option)
    {
        Clear();
        SayDialog.GetSayDialog()?.Clear();
        if (VNManager.Instance is { } manager) manager.VN_Status = VN_STATUSES.RUNNING;
        if (option.ParentBlock.IsExecuting() && option.ParentBlock != option.TargetBlock) option.ParentBlock.Stop();   // waits with its question
        option.TargetBlock.StartExecution();
    }

    public void Clear()
    {
        options.Clear();
        Fill();
        panel?.SetActive(false);
        gems?.SetActive(false);
        GiveBackKeys();
        Object.Need<InputManager>().prevButton = null;   // the next question begins anew
    }
}

/// <summary>An option on the screen. One that costs gems tells its price, and has to be bought before it can be taken.</summary>
public sealed class MenuDialogChoice : Component, ISelect
{
    public Label? choiceText, choiceCostText;

    /// <summary>Lies below it until it is bought.</summary>
    public Sprite? lockedSprite;

    Menu? option;
    Sprite? originalSprite;

    public void Init(Menu option, Action choose)
    {
        this.option = option;
        Refresh();
        Object.Need<Button>().Clicked.Set(() =>
        {
            if (option.Price is { } price) ChoicesListService.Buy(option.Id, price, this, Refresh);
            else choose();
        });
    }

    public void OnSelect(UiEvent? data) => Object.GetInParents<ScrollView>()?.Show(Object);

    protected override void OnActivated() => Listen(SqlText.OnLanguageChanged, Refresh);

    void Refresh()
    {
        if (option is null) return;
        if (choiceText is not null) choiceText.Text = option.Text;
        if (Get<Image>() is { } plate)
        {
            originalSprite ??= plate.Sprite;
            plate.Sprite = option.Price is null ? originalSprite : lockedSprite;
        }
        if (choiceCostText is null) return;
        choiceCostText.Object.SetActive(option.Price is not null);
        if (option.Price is { } price)
            choiceCostText.Text = LocalizationService.GetLocalizedText("choicePriceText", price);
    }
}
