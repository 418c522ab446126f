namespace Fallowmere.Live;

/// <summary>A gem for nothing, as long as today's last.</summary>
public sealed class WatchAdGemsCell : Component
{
    public void BuyItem() => AdsService.OfferGems();

    protected override void Tick() => Object.SetActive(AdsService.GemAdCount > 0);
}
