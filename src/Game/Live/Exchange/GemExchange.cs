using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;
using Fallowmere.Town;
using KRVBase;

namespace Fallowmere.Live;

/// <summary>
/// Gems for energy and gold, and the few free gifts of each day: what the "+" buttons of the town lead to. The server keeps gems and
/// counts the gifts; what the game credits goes through the journal, so that nothing is lost or paid twice.
/// </summary>
public static class GemExchange
{
    static GemTransationService Journal => GemTransationService.Instance ?? throw new InvalidOperationException("There is no GemTransationService");
    static PopupService? Popups => PopupService.Instance;

    /// <summary>As the server counts the arcs.</summary>
    public static int Arc => (GirlsDataContainer.Instance?.GetHightestArcNumber() ?? 0) + 1;

    public static int EnergyAdCount => QLDataContainerManager.Instance?.Server_SquireData.EnergyAdCount ?? 0;
    public static int GemAdCount => QLDataContainerManager.Instance?.Server_SquireData.GemAdCount ?? 0;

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

    static IEnumerator<Wait> BuyGold(int steps) => Journal.Book("GOLD", "/buy_squire_gold?", [("arc", Arc), ("mult", (float)steps)], answer =>
    {
        PlayerDataContainer.Instance?.AddGold(answer.Int("gold"));
        Popups?.ShowAdRewardPopup(AdRewardPopupScript.REWARD_TYPES.GOLD, answer.Int("gold"));
    });

    // ---- The free gifts of the day ----

    public static void WatchEnergyAd()
    {
        if (EnergyAdCount > 0) Journal.StartRoutine(TakeEnergy());
    }

    static IEnumerator<Wait> TakeEnergy() => Journal.Book("ENERGY_AD", "/get_energy_ad?", [], answer =>
    {
        EnergyDataContainer.Instance?.ForceUpdateEnergy(answer.Time, 1);
        Popups?.ShowAdRewardPopup(AdRewardPopupScript.REWARD_TYPES.STAMINA, 1);
    });

    public static void OfferGems()
    {
        if (GemAdCount > 0)
        {
            Journal.StartRoutine(TakeGems());
            return;
        }
        SoundService.Instance?.PlaySFX("SFXError");
        Popups?.ShowConfirmationPopup(null, LocalizationService.GetLocalizedText("adWatchLimitText"));
    }

    /// <summary>The server credits them alone, so there is nothing to note down.</summary>
    static IEnumerator<Wait> TakeGems()
    {
        var call = ServerService.Ask("/get_gem_ad?");
        yield return Wait.For(call.Behind("gettingGemsText"));
        if (call.Answer is not { } answer) yield break;
        PlayerAccount.Take(answer);
        Popups?.ShowAdRewardPopup(AdRewardPopupScript.REWARD_TYPES.GEMS, GameConstants.GEM_AD_GEMS);
        SaveGame.Instance?.SaveGameOnMove();
    }
}
