using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Live;

/// <summary>A stall of the market, or the chest beside them. Whoever comes to trade may find a story first.</summary>
public sealed class ShopActivity : TownActivityBase
{
    /// <summary>The name of the shop's table. Empty for the chest.</summary>
    public string shopID = "";

    protected override void Do()
    {
        if (TownController.Needed.CurrentDateTime is { DayStatus: DayStatuses.EVENING })
        {
            TownController.Needed.Narrate("marketClosedText");
            return;
        }
        if (EventScenesManager.Instance is { } stories)
        {
            stories.GetPossibleShopScenes();
            if (stories.PlayTopMostEvent(didFade: false, willSlowFade: false)) return;
        }
        if (shopID != "") PopupService.Needed.ShowShopPopup(shopID);
        else if (HttpService.Instance is { IsReachable: false }) PopupService.Needed.ShowConfirmationPopup(null, LocalizationService.GetLocalizedText("noNetworkText"));
        else GemTransationService.Needed.ValidateTransations(() => PopupService.Needed.ShowGachaShopPopup());
    }
}
