using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;

namespace Fallowmere.Live;

/// <summary>The squire is tired: a full rest for gems, or a little for nothing as long as today's gifts last.</summary>
public sealed class BuyEnergyPopupWithAdScript : Popup
{
    public Label? costText, gemsText;
    public Button? offerButton;

    public void Init()
    {
        if (costText is not null) costText.Text = Number(GameConstants.GEM_TO_ENERGY_COST);
        if (gemsText is not null) gemsText.Text = Number(PlayerAccount.Gems);
        offerButton?.Object.SetActive(AdsService.EnergyAdCount > 0);
        Open();
    }

    static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);

    // ---- Named by the template as listeners ----

    public void Buy() => Finish(GemExchange.GiveEnergy);
    public void TakeOffer() => Finish(AdsService.WatchEnergyAd);
}

/// <summary>There are too few gems for what the player wants.</summary>
public sealed class NotEnoughGemsScript : Popup
{
    public void Init() => Open();
}
