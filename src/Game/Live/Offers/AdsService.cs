using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Live;

/// <summary>The few free gifts of each day. The server counts them.</summary>
public static class AdsService
{
    static SquireData? Squire => QLDataContainerManager.Instance?.Server_SquireData;

    public static int EnergyAdCount => Squire?.EnergyAdCount ?? 0;
    public static int GemAdCount => Squire?.GemAdCount ?? 0;

    public static void WatchEnergyAd()
    {
        if (EnergyAdCount > 0) GemTransationService.Needed.Book("ENERGY_AD", "/get_energy_ad?", [], _ => [new(REWARD_TYPES.ENERGY)]);
    }

    public static void OfferGems()
    {
        if (GemAdCount > 0)
        {
            GemTransationService.Needed.StartRoutine(TakeGems());
            return;
        }
        SoundService.Instance?.PlaySFX("SFXError");
        PopupService.Needed.ShowConfirmationPopup(null, LocalizationService.GetLocalizedText("adWatchLimitText"));
    }

    /// <summary>The server credits them alone, so there is nothing to note down.</summary>
    static IEnumerator<Wait> TakeGems()
    {
        var call = ServerService.Ask("/get_gem_ad?");
        yield return Wait.For(call.Behind("gettingGemsText"));
        if (call.Answer is not { } answer) yield break;
        PlayerAccount.Take(answer);
        PopupService.Needed.ShowRewards([new(REWARD_TYPES.GEM, Quantity: GameConstants.GEM_AD_GEMS)]);
        SaveGame.Instance?.SaveGameOnMove();
    }
}
