/*
 * Shows how many draws are asked for, their total cost and the gold before and after, then runs
 * the given callback on yes only if the gold covers that total.
 */
using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Live;

/// <summary>What several draws would leave of the gold. The chest itself asks less.</summary>
public sealed class GachaShopConfirmation : Popup
{
    public Label? drawCount, drawCost, fromGold, toGold;

    Action? yesCallback;
    int totalCost;

    static int Gold => PlayerDataContainer.Instance?.Gold ?? 0;

    public void Init(Action? callback, int draws, int oneRollCost)
    {
        (yesCallback, totalCost) = (callback, draws * oneRollCost);
        if (drawCount is not null) drawCount.Text = LocalizationService.GetLocalizedText("drawForText", draws);
        Write(drawCost, totalCost);
        Write(fromGold, Gold);
        // Can be negative, and is shown so: 10 draws at 300 with 2000 gold write -1000. Only
        // YesButton checks, against the gold of that moment.
        Write(toGold, Gold - totalCost);
        Open();
    }

    static void Write(Label? label, int number)
    {
        if (label is not null) label.Text = number.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Named by the template as a listener.</summary>
    public void YesButton() => Finish(Gold >= totalCost ? yesCallback : () => PopupService.Needed.ShowConfirmationPopup(null, LocalizationService.GetLocalizedText("notEnoughGoldText")));
}
