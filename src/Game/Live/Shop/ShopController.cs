/*
 * Runs a market stall: it shows the shop's wares or the squire's own things on shelves, and
 * carries out trades with the merchant's comments. Init fetches shop and table, fills the shelves,
 * then greets. A ShopItemButton passes a first click to SelectItem and a second to ShowBuyPopup,
 * which leads to OnBuy or, through the quantity popup, to SellItem. Both change gold and goods,
 * save, and then refill the shelves. The shelves, the card and the purchase share
 * selectedItemObject, which RefreshItemButtons brings up to date after each change.
 */
using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;
using KRVBase;
using Plotwick;

namespace Fallowmere.Live;

/// <summary>A stall of the market, and Serena behind its counter: she sells, buys back for half, and has an opinion of both.</summary>
public sealed class ShopController : Popup
{
    /// <summary>
    /// The value under this key is a running sum of gold, not a number of items.
    /// </summary>
    const string GoldSpent = "SerenaBoughtItems";   // in the record of the play-through
    const int ValuedCustomer = 110, MuchGold = 2000;

    /// <summary>A shelf has so many places, and so many shelves are seen without scrolling. Empty ones are seen too.</summary>
    const int Places = 5, Shelves = 2;

    public Image? shopBG, counter;
    public Label? shopName;
    public Toggle? buyTab, sellTab;
    public RowList? wares;

    // ---- The ware that has been looked at ----

    /// <summary>She puts it on the counter.</summary>
    public Image? chosenImage;
    public SceneObject? card, nothingText;
    public Label? nameText, descriptionText, priceText, tradeText;

    /// <summary>
    /// The three tables lie in one list, so each search has to filter by ResponseType.
    /// </summary>
    readonly List<SerenaResponse> serenaResponses = SerenaResponse.LoadAll();
    SerenaResponse? lastSaid;
    Character? keeper;
    Shop? shop;
    ItemObject? selectedItemObject;

    /// <summary>
    /// Without a sell tab in the template this is true, and the popup only sells to the squire.
    /// </summary>
    bool IsBuying => sellTab is not { IsOn: true };

    static PopupService Popups => PopupService.Needed;
    static PlayerDataContainer Squire => PlayerDataContainer.Needed;
    static InventoryDataContainer Satchel => InventoryDataContainer.Needed;
    static TownSayDialogue? Dialogue => TownController.Instance?.townSayDialogue;
    static string Text(string key, params object[] values) => LocalizationService.GetLocalizedText(key, values);

    /// <summary>She gives half, rounded down.</summary>
    public static int SellPrice(Item item) => item.itemPrice / 2;

    public void Init(string shopID)
    {
        // GetShop builds the offer anew, with today's remaining stock of things used at once. It
        // must be set before RefreshItemButtons, which would otherwise show empty shelves.
        shop = ShopsManager.Needed.GetShop(shopID);
        var table = GameLoader.Instance.GetShopData(shopID);
        if (shopBG is not null) shopBG.Sprite = Resources.Find<Sprite>("market/Stall" + table.shopBG);
        if (counter is not null) counter.Sprite = Resources.Find<Sprite>("market/Counter" + table.shopBG);
        if (shopName is not null) shopName.Text = Text(table.shopName);
        keeper = QuillaneSayDialogue.FindSpeaker(table.charaName);
        buyTab?.Changed.Add(ToggleItemDisplay);
        sellTab?.Changed.Add(ToggleItemDisplay);
        RefreshItemButtons();
        GetHiGreeting();
        Open()?.Reach(Dialogue?.Buttons);
    }

    public override void Close()
    {
        // Talk also receives Close with each line, so the speech box can end the visit. Her words
        // are cleared only once Finish has succeeded; otherwise the dialogue stays as it is.
        if (!Finish()) return;
        Dialogue?.Clear();
        Dialogue?.TownHideUI();
    }

    // ---- The shelves ----

    void ToggleItemDisplay(bool isOn)
    {
        if (!isOn) return;   // the other one tells it too
        // The selection belongs to the list being left. Kept, it could carry over to the same item
        // in the other list.
        selectedItemObject = null;
        if (wares?.Get<ScrollView>() is { } view) view.Offset = default;
        RefreshItemButtons();
    }

    public void RefreshItemButtons()
    {
        var shown = IsBuying ? shop?.itemObjects ?? [] : Satchel.m_Items;
        // Matched by id, so that the selection becomes the entry of the list now shown. When the
        // id is gone from it, the selection turns null and the card empties.
        if (selectedItemObject is { } former) selectedItemObject = shown.Find(ware => ware.ItemID == former.ItemID);
        // Rounds up to full shelves, and never below two. 11 wares give (11 + 4) / 5 = 3 shelves
        // and 15 places, 4 of them empty; 3 wares give 1 shelf, raised to 2, so 10 places.
        int places = Math.Max(Shelves, (shown.Count + Places - 1) / Places) * Places;
        List<ItemObject?> shelf = [.. shown, .. Enumerable.Repeat<ItemObject?>(null, places - shown.Count)];
        wares?.Fill(shelf, (ShopItemButton button, ItemObject? ware) => button.Init(this, ware, ware?.GetItem() is { } item ? PriceOf(item) : 0, ware is not null && ware == selectedItemObject));
        ShowCard();
    }

    int PriceOf(Item item) => IsBuying ? item.itemPrice : SellPrice(item);

    void ShowCard()
    {
        var item = selectedItemObject?.GetItem();
        card?.SetActive(item is not null);
        nothingText?.SetActive(item is null);
        chosenImage?.Object.SetActive(item is not null);
        if (item is null) return;
        if (chosenImage is not null) chosenImage.Sprite = item.Icon;
        if (nameText is not null) nameText.Text = item.Title;
        if (descriptionText is not null) descriptionText.Text = item.Description;
        if (priceText is not null) priceText.Text = PriceOf(item).ToString(CultureInfo.InvariantCulture);
        if (tradeText is not null) tradeText.Text = Text(IsBuying ? "buyText" : "sellText");
    }

    /// <summary>Looks at a ware from near, and hears what there is to say about it.</summary>
    public void SelectItem(ItemObject ware)
    {
        // A ware selected already is passed over, so coming across it again neither redraws nor
        // makes her repeat herself.
        if (ware == selectedItemObject || ware.GetItem() is not { } item) return;
        selectedItemObject = ware;
        RefreshItemButtons();
        GetDescription(item);
    }

    void GetDescription(Item item)
    {
        var type = IsBuying ? SERENA_RESPONSE_TYPES.DESCRIPTION : SERENA_RESPONSE_TYPES.OFFER;
        var opinions = serenaResponses.FindAll(line => line.ResponseType == type && (line.TargetId == item.id || line.TargetId == item.item_class));
        // A line for this very item wins over one for its class, wherever they stand in the table.
        // With neither she says nothing, and her former words stay.
        if ((opinions.Find(line => line.TargetId == item.id) ?? opinions.FirstOrDefault()) is { } opinion) PlayResponse(opinion);
    }

    // ---- Trade ----

    /// <summary>Asks first.</summary>
    public void ShowBuyPopup()
    {
        if (selectedItemObject is not { } ware || ware.GetItem() is not { } item) return;
        // A purchase is of one piece. For a sale the quantity popup asks how many and brings its
        // own confirmation.
        if (IsBuying) Raise(Popups.ShowConfirmationPopup(OnBuy, null, Text("buyItemText", item.Title), "", Text("buyText"), Text("cancelText")));
        else Popups.ShowSellItemPopup(this, ware);
    }

    /// <summary>Above the box in which she speaks.</summary>
    internal static void Raise(SceneObject popup) => popup.Need<Canvas>().SortingOrder += 2;

    void OnBuy()
    {
        // Runs only after the player's answer, so the selection is read and checked again instead
        // of being carried over from the question.
        if (selectedItemObject is not { } ware || ware.GetItem() is not { } item) return;
        if (CheckLegibleToBuy(ware, item) is { } reason)
        {
            Raise(Popups.ShowConfirmationPopup(null, Text(reason)));
            return;
        }
        var game = GameUtility.GetGamePlayer();
        // Nothing recorded yet counts as 0. The present price is included before the test: 1950
        // spent and a price of 60 make 2010, which reaches the 2000.
        int spent = (game.GetData(GoldSpent) as int? ?? 0) + item.itemPrice;
        game.SetData(GoldSpent, spent);
        if (spent >= MuchGold) Achievements.Unlock(ValuedCustomer);
        Squire.RemoveGold(item.itemPrice);
        // What is used at once never enters the satchel. Its sale is noted for the day, because
        // GetShop works out the stock from that note and would offer it again on reopening.
        if (item.IsUsedAtOnce)
        {
            item.Use();
            ShopsManager.NoteSale(item);
        }
        else Satchel.AddItemFromShop(item.id, 1);
        // Unlimited stock is -1 and must stay so. Only a counted stock goes down, and at 0
        // CheckLegibleToBuy refuses the next purchase.
        if (ware.Quantity > 0) ware.Quantity--;
        AnalyticsService.Instance?.ShopOperation(item.id, 1, Squire.Gold, isBuy: true);
        // Comes after gold, goods and the day's note have changed, so that the save holds the
        // whole trade.
        SaveGame.Instance?.SaveGameOnMove();
        SoundService.Instance?.PlaySFX("GoldReceivedSFX");
        RefreshItemButtons();
        GetBuyGreeting();
    }

    /// <summary>Key of what speaks against it.</summary>
    static string? CheckLegibleToBuy(ItemObject ware, Item item) =>
        ware.Quantity == 0 ? "outOfStockText"
        : Squire.Gold < item.itemPrice ? "insufficientFundsText"
        : item is { IsUsedAtOnce: true, IsOfUse: false } ? "noUseText"
        : null;

    public void SellItem(ItemObject ware, int quantity)
    {
        if (ware.GetItem() is not { } item) return;
        // Never more than the ware holds now, since the payment below is reckoned from this
        // number.
        quantity = Math.Min(quantity, ware.Quantity);
        Satchel.RemoveItem(item.id, quantity);
        // The half is rounded for each piece, before multiplying: 3 pieces priced 15 bring 3 * 7 =
        // 21, not 22. The quantity popup reckons the same way, so both must change together.
        Squire.AddGold(quantity * SellPrice(item));
        AnalyticsService.Instance?.ShopOperation(item.id, quantity, Squire.Gold, isBuy: false);
        SaveGame.Instance?.SaveGameOnMove();
        SoundService.Instance?.PlaySFX("GoldReceivedSFX");
        RefreshItemButtons();
        GetSellGreeting();
    }

    // ---- What she says ----

    void GetHiGreeting() => PlayOneOf(SERENA_RESPONSE_TYPES.GREETING);
    void GetBuyGreeting() => PlayOneOf(SERENA_RESPONSE_TYPES.BUY);
    void GetSellGreeting() => PlayOneOf(SERENA_RESPONSE_TYPES.SELL);

    /// <summary>Not the same one twice running.</summary>
    void PlayOneOf(SERENA_RESPONSE_TYPES type)
    {
        // If the only line of this type was the last one said, nothing is left and she keeps
        // silent.
        var lines = serenaResponses.FindAll(line => line.ResponseType == type && line != lastSaid);
        if (lines.Count > 0) PlayResponse(Chance.Looks.Pick(lines));
    }

    void PlayResponse(SerenaResponse line)
    {
        // Descriptions and offers are remembered here too, so a greeting may return once she has
        // spoken of a ware in between.
        lastSaid = line;
        Dialogue?.Talk(keeper, line.ResponseExpression, line.Text, line.VaFile, Close);
    }
}

/// <summary>A place on a shelf, and what stands there.</summary>
public sealed class ShopItemButton : Component, ISelect
{
    public Image? m_itemImage;
    public Label? m_PriceText, m_StockText, gradeText;
    public Button? m_Button;
    public SceneObject? tag, selectedMark;

    ShopController? shopController;
    ItemObject? ware;
    /// <summary>
    /// As of the last Init. Click relies on the shelves being refilled after each change of
    /// selection.
    /// </summary>
    bool isSelected;

    /// <param name="ware">Null leaves the place empty.</param>
    public void Init(ShopController shopController, ItemObject? ware, int price, bool isSelected)
    {
        (this.shopController, this.ware, this.isSelected) = (shopController, ware, isSelected);
        var item = ware?.GetItem();
        m_itemImage?.Object.SetActive(item is not null);
        tag?.SetActive(item is not null);
        selectedMark?.SetActive(isSelected);
        // Hidden for unlimited stock (-1) as well as for none (0).
        m_StockText?.Object.SetActive(ware is { Quantity: > 0 });
        if (gradeText is not null) gradeText.Text = item?.Grade ?? "";
        if (m_Button is not null) m_Button.interactable = item is not null;
        if (item is null || ware is null) return;
        if (m_itemImage is not null) (m_itemImage.Sprite, m_itemImage.Color) = (item.Icon, Color.White with { A = ware.Quantity == 0 ? .3f : 1 });   // sold out for today
        if (m_PriceText is not null) m_PriceText.Text = price.ToString(CultureInfo.InvariantCulture);
        if (m_StockText is not null) m_StockText.Text = Item.Times(ware.Quantity);
    }

    /// <summary>With the keys one looks at all that one passes.</summary>
    public void OnSelect(UiEvent? data)
    {
        // A pointer is left to Click. If its selection counted here, the ware could be marked
        // before Click runs, and the first click would already trade. Null data is treated like
        // the keys.
        if (data is not { IsPointer: true } && ware is not null) shopController?.SelectItem(ware);
    }

    /// <summary>The first click looks, the second takes. Named by the template as a listener.</summary>
    public void Click()
    {
        if (isSelected) shopController?.ShowBuyPopup();
        else if (ware is not null) shopController?.SelectItem(ware);
    }
}
