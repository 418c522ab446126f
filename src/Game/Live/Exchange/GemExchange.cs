using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Live;

/// <summary>Gems for energy and gold: what the "+" buttons of the town lead to.</summary>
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
        if (!Affordable(GameConstants.GEM_TO_ENERGY_COST)) return;
        Journal.Book("ENERGY", "/buy_squire_energy?", [], _ => [new(REWARD_TYPES.ENERGY, Quantity: EnergyDataContainer.MAX_ENERGY)]);
    }

    /// <param name="steps">Each costs the same and gives the same.</param>
    public static void GiveGold(int steps = 1)
    {
        if (!Affordable(GameConstants.GEM_TO_GOLD_COST * steps)) return;
        Journal.Book("GOLD", "/buy_squire_gold?", [("arc", ServerService.Arc), ("mult", (float)steps)], answer => [new(REWARD_TYPES.GOLD, Quantity: answer.Int("gold"))]);
    }

    static bool Affordable(int gems)
    {
        if (PlayerAccount.Gems >= gems) return true;
        Popups?.ShowNotEnoughGems();
        return false;
    }
}
