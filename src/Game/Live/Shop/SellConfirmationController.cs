/*
 * Lets the player pick how many pieces of one item to sell and asks for a yes before the sale.
 * Init stores shop and item, fills the labels and, if the popup opens, binds the keys. Buttons and
 * keys change the count through Choose, which keeps it in range and redraws. Sell raises a
 * confirmation, and accepting it finishes this popup and hands item and count to
 * ShopController.SellItem. Init must come first, as the rest reads the two fields it sets.
 */
using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Live;

/// <summary>How many of a thing to sell.</summary>
public sealed class SellConfirmationController : Popup
{
    public Image? itemImage;
    public Label? nameText, SellQuantityText, GoldAmountText, QuantityHeldText;

    /// <summary>To one, one less, one more, to all.</summary>
    public Button? StartButton, PrevButton, NextButton, LastButton;

    ShopController shopController = null!;   // Init sets both
    ItemObject assignedItem = null!;
    int currentQuantity = 1;

    Item Item => Item.Of(assignedItem.ItemID);

    public void Init(ShopController shopController, ItemObject item)
    {
        (this.shopController, assignedItem) = (shopController, item);
        ShopController.Raise(Object);
        if (itemImage is not null) itemImage.Sprite = Item.Icon;
        if (nameText is not null) nameText.Text = Item.Title;
        if (QuantityHeldText is not null) QuantityHeldText.Text = $"{LocalizationService.GetLocalizedText("quantityHeldText")}: {assignedItem.Quantity}";
        Refresh();
        if (Open() is not { } keys) return;
        keys.AssignFunctions(KBKeyTypes.OnEnterPressed, Sell, "sellText");
        if (assignedItem.Quantity <= 1) return;
        // Read once on opening, so the keys bound here stay those of the device in use at that
        // moment.
        bool hasPad = InputService.Instance is { Device: DeviceInUse.Gamepad };
        keys.AssignFunctions(hasPad ? KBKeyTypes.OnRTriggerPressed : KBKeyTypes.OnUpArrowKeyPressed, NextNumber, "hintAddQuantity");
        keys.AssignFunctions(hasPad ? KBKeyTypes.OnLTriggerPressed : KBKeyTypes.OnDownArrowKeyPressed, PrevNumber, "hintSubtractQuantity");
    }

    void Refresh()
    {
        if (SellQuantityText is not null) SellQuantityText.Text = currentQuantity.ToString(CultureInfo.InvariantCulture);
        if (GoldAmountText is not null) GoldAmountText.Text = (currentQuantity * ShopController.SellPrice(Item)).ToString(CultureInfo.InvariantCulture);
        int more = assignedItem.Quantity - currentQuantity;
        // At 2 the step back already reaches one, so the jump starts at 3. LastButton mirrors
        // this: with 4 of 5 chosen, more is 1, and only NextButton stays live.
        if (StartButton is not null) StartButton.interactable = currentQuantity > 2;
        if (PrevButton is not null) PrevButton.interactable = currentQuantity > 1;
        if (NextButton is not null) NextButton.interactable = more > 0;
        if (LastButton is not null) LastButton.interactable = more > 1;
    }

    void Choose(int quantity)
    {
        // Keys call in without looking at the buttons' state, so the limits are kept here.
        // Math.Clamp raises when its upper bound is below 1, so at least one piece must be held.
        currentQuantity = Math.Clamp(quantity, 1, assignedItem.Quantity);
        Refresh();
    }

    // ---- Named by the template as listeners ----

    public void NextNumber() => Choose(currentQuantity + 1);
    public void PrevNumber() => Choose(currentQuantity - 1);
    public void GoToOne() => Choose(1);
    public void GoToLast() => Choose(assignedItem.Quantity);

    public void Sell() => ShopController.Raise(PopupService.Needed.ShowConfirmationPopup(SellItem, null, LocalizationService.GetLocalizedText("sellItemText", Item.Counted(currentQuantity))));

    void SellItem() => Finish(() => shopController.SellItem(assignedItem, currentQuantity));
}
