using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Live;

/// <summary>The chest that stands in the market: gold against surprises. The first one of each day is free.</summary>
public sealed class GachaShopController : Popup
{
    public const int Many = 10;

    /// <summary>Seen while the free draw waits, and otherwise the two with a price.</summary>
    public SceneObject? singleDraw, doubleDraw;

    /// <summary>One more for nothing, as long as the server offers it.</summary>
    public Button? DailyAdButton;
    public Label? rollOneCostText, rollTenCostText, timerToFreeButton;

    int shownSeconds = -1;

    static SquireData Squire => QLDataContainerManager.Needed.Server_SquireData;
    static PopupService Popups => PopupService.Needed;
    static string Text(string key) => LocalizationService.GetLocalizedText(key);

    public void Init()
    {
        if (rollOneCostText is not null) rollOneCostText.Text = GachaService.RollCost.ToString(CultureInfo.InvariantCulture);
        if (rollTenCostText is not null) rollTenCostText.Text = (GachaService.RollCost * Many).ToString(CultureInfo.InvariantCulture);
        Open();
    }

    protected override void Tick()
    {
        int seconds = Squire.TimeToDailyGacha;
        singleDraw?.SetActive(seconds == 0);
        doubleDraw?.SetActive(seconds > 0);
        bool hasExtra = seconds > 0 && Squire.GachaAdCount > 0;
        DailyAdButton?.Object.SetActive(hasExtra);
        timerToFreeButton?.Object.SetActive(!hasExtra);   // nobody waits for what he can have now
        if (timerToFreeButton is null || seconds == shownSeconds) return;
        shownSeconds = seconds;
        var left = TimeSpan.FromSeconds(seconds);
        timerToFreeButton.Text = seconds > 0 ? $"{Text("freeInText")} {left.Hours}:{left.Minutes}:{left.Seconds}" : "";
    }

    // ---- Draws ----

    /// <summary>For gold. Named by the template as a listener.</summary>
    public void Roll(int count)
    {
        var squire = PlayerDataContainer.Needed;
        if (squire.Gold < count * GachaService.RollCost)
        {
            Popups.ShowConfirmationPopup(null, Text("gachaNotEnoughGoldText"));
            return;
        }
        var drawn = GachaService.Draw(count);
        if (drawn.Count == 0) return;   // an empty chest takes nothing
        squire.RemoveGold(count * GachaService.RollCost);
        foreach (var item in drawn) InventoryDataContainer.Needed.AddItem(item.ItemID, 1);
        SaveGame.Instance?.SaveGameOnMove();   // both lie in the same record
        RollConfirm(drawn);
    }

    // There is one a day of each, so a hasty click opens nothing.
    public void RollDailyFree() => Popups.ShowGachaTextConfirmationPopup(Text("rollDailyGiftText"), () => RollGacha("/get_squire_daily_gacha?", counts: 2));
    public void RollDailyAd() => Popups.ShowGachaTextConfirmationPopup(Text("watchAdforGiftText"), () => RollGacha("/get_gacha_ad?", counts: 1));

    /// <param name="counts">For the missions of the day.</param>
    void RollGacha(string path, int counts)
    {
        bool isLate = false;
        GemTransationService.Needed.Book("DAILY_GACHA", path, [],
            answer =>
            {
                isLate = answer.Has("got_gacha") && !answer.Flag("got_gacha");   // the extra one is refused when it comes too late
                return isLate ? [] : GachaService.Draw(1);
            },
            () =>
            {
                if (isLate) Popups.ShowConfirmationPopup(null, Text("alreadyClaimedGiftText"));
            },
            show: drawn => RollConfirm(drawn, counts));
    }

    void RollConfirm(IReadOnlyList<RewardObject> drawn, int? counts = null)
    {
        Achievements.Count(TrackedStats_DailyMission.DAILY_ROLL_GACHA, counts ?? drawn.Count);
        Item[] items = [.. drawn.Select(reward => Item.Of(reward.ItemID))];
        if (Find<GachaShopResults>() is { } open) open.Show(items);   // drawn again from there
        else Popups.ShowGachaResult(this, items);
    }

    // ---- Others, named by the template as listeners ----

    public void OpenGachaRates() => Popups.ShowGachaRates();
    public void AddCoinButton() => GemExchange.ShowGold();
}
