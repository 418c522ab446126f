using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Live;

/// <summary>
/// The few free gifts of each day, which the server counts. Nobody has to look at anything for them: what could be shown is prepared, and
/// only a button for developers shows it.
/// </summary>
public sealed class AdsService : KRVSingletonBase<AdsService>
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
            Needed.StartRoutine(TakeGems());
            return;
        }
        SoundService.Instance?.PlaySFX("SFXError");
        PopupService.Needed.ShowConfirmationPopup(null, LocalizationService.GetLocalizedText("adWatchLimitText"));
    }

    /// <summary>The server credits them alone, so there is nothing to note down or to save.</summary>
    static IEnumerator<Wait> TakeGems()
    {
        var call = ServerService.Ask("/get_gem_ad?");
        yield return Wait.For(call.Behind("gettingGemsText"));
        if (call.Answer is not { } answer) yield break;
        PlayerAccount.Take(answer);
        PopupService.Needed.ShowRewards([new(REWARD_TYPES.GEM, Quantity: GameConstants.GEM_AD_GEMS)]);
    }

    // ---- Something to look at ----

    const float ADS_TIMEOUT = 10;

    static readonly Func<IRewardedAd> Empty = () => new EmptyPage();

    static AdsService() => RunState.OnReset(() => NewAd = Empty);

    public static Func<IRewardedAd> NewAd { get; set; } = Empty;

    IRewardedAd? rewardedAds;
    double requestTime;

    protected override void OnStarted() => RequestRewardedAd();

    void RequestRewardedAd()
    {
        (rewardedAds, requestTime) = (NewAd(), Time.RealNow);
        rewardedAds.Load(problem =>
        {
            RuntimeConsole.Error("Ad failed to load: " + problem);
            StartRoutine(RequestLater());
        });
    }

    IEnumerator<Wait> RequestLater()
    {
        yield return Wait.RealSeconds(ADS_TIMEOUT);
        RequestRewardedAd();
    }

    /// <summary>One that is long in coming is asked for again.</summary>
    public bool CanShowAds(AdsType type)
    {
        if (rewardedAds is not { } ad || ad.IsLoaded) return rewardedAds is not null;
        if (Time.RealNow - requestTime > ADS_TIMEOUT) RequestRewardedAd();
        return false;
    }

    /// <param name="callback">Hears whether it was seen to the end, and whether it was skipped.</param>
    /// <returns>False when there is none to show.</returns>
    public bool ShowAds(AdsType type, KRVAction? callback)
    {
        RuntimeConsole.Log($"Calling ads {type}");
        if (!CanShowAds(type)) return false;
        SoundService.Instance?.PauseBGM();
        bool isEarned = false;
        rewardedAds!.Show(() => isEarned = true, () =>   // seen above
        {
            SoundService.Instance?.ResumeBGM();
            if (callback is not null) StartRoutine(Tell());
        });
        return true;

        IEnumerator<Wait> Tell()
        {
            yield return Wait.Frame;
            callback(isEarned, false);
        }
    }
}
