using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Live;

/// <summary>
/// Gems for energy and gold: what the "+" buttons of the town lead to. The server keeps the gems; what the game credits goes through the
/// journal, so that nothing is lost or paid twice.
/// </summary>
public static class GemExchange
{
    static GemTransationService Journal => GemTransationService.Needed;
    static PopupService? Popups => PopupService.Instance;

    // ---- Doors. What an earlier purchase still owes is paid first. ----

    public static void ShowEnergy() => Journal.ValidateTransations(() => Popups?.ShowBuyEnergyPopup());
    public static void ShowGold() => Journal.ValidateTransations(() => Popups?.ShowNotEnoughCoins(isBuy: true));

    // ---- Exchanges ----

    public static void GiveEnergy()
    {
        if (Affordable(GameConstants.GEM_TO_ENERGY_COST)) Journal.StartRoutine(BuyEnergy());
    }

    /// <param name="steps">Each costs the same and gives the same.</param>
    public static void GiveGold(int steps = 1)
    {
        if (Affordable(GameConstants.GEM_TO_GOLD_COST * steps)) Journal.StartRoutine(BuyGold(steps));
    }

    static bool Affordable(int gems)
    {
        if (PlayerAccount.Gems >= gems) return true;
        Popups?.ShowNotEnoughGems();
        return false;
    }

    static IEnumerator<Wait> BuyEnergy() => Journal.Book("ENERGY", "/buy_squire_energy?", [], answer =>
    {
        EnergyDataContainer.Instance?.ForceUpdateEnergy(answer.Time, EnergyDataContainer.MAX_ENERGY);
        Popups?.ShowAdRewardPopup(AdRewardPopupScript.REWARD_TYPES.STAMINA, EnergyDataContainer.MAX_ENERGY);
    });

    static IEnumerator<Wait> BuyGold(int steps) => Journal.Book("GOLD", "/buy_squire_gold?", [("arc", ServerService.Arc), ("mult", (float)steps)], answer =>
    {
        PlayerDataContainer.Instance?.AddGold(answer.Int("gold"));
        Popups?.ShowAdRewardPopup(AdRewardPopupScript.REWARD_TYPES.GOLD, answer.Int("gold"));
    });
}
