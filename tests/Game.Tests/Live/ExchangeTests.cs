/*
 * Checks that trades of gems, gifts and claimed rewards are paid once, even when clicks repeat,
 * answers get lost or the game ends early. A trade stands in the journal of GemTransationService
 * until it is settled, and ValidateTransations takes up what an earlier run left there. Tests that
 * restart the game dispose the run and sign in again on the same home folder, which carries the
 * saved state across. Settle waits for the journal to empty, so balances read after it are final.
 */
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Game.Tests.Live;

/// <summary>Gems against gold and energy, over good lines and bad ones.</summary>
public sealed class ExchangeTests : IDisposable
{
    /// <summary>
    /// Outlives a single run, so a new GameRun on it acts as a restart. It can be deleted after the
    /// last run is disposed, not before.
    /// </summary>
    readonly string home = Directory.CreateTempSubdirectory("fallowmere-").FullName;
    GameRun run;

    public ExchangeTests() => run = GameRun.SignedIn(home);

    static int Gold => PlayerDataContainer.Instance!.Gold;
    static int Gems => QLDataContainerManager.Instance!.Gems;
    static GemTransationService Journal => GemTransationService.Instance!;

    public void Dispose()
    {
        run.Dispose();
        Directory.Delete(home, recursive: true);
    }

    void Settle() => run.Host.Until(() => Journal.CurrentTransations.Count == 0);

    [Fact]
    public void Gold_and_energy_come_for_gems_and_free_gifts_run_out()
    {
        GemExchange.GiveGold(3);
        run.Play(2);
        GemExchange.GiveEnergy();
        run.Play(2);
        // Three trades give 30 gold for 15 gems, and the energy trade adds six units to the first
        // six for 25 gems.
        Assert.Equal((1030, 200 - 15 - 25, 12), (Gold, Gems, EnergyDataContainer.Instance!.CurrentEnergy));
        // Seven ads are watched but five gifts are left in the day, so energy goes from 12 to 17
        // and the count stops at zero.
        for (int gift = 0; gift < 7; gift++)
        {
            AdsService.WatchEnergyAd();
            run.Play(1);
        }
        Assert.Equal((17, 0), (EnergyDataContainer.Instance.CurrentEnergy, AdsService.EnergyAdCount));
        Settle();
        KRVBaseUtilities.ServerTimeDiff = -24 * 3600;   // the game stays open until tomorrow
        Assert.Equal((5, 5), (AdsService.EnergyAdCount, AdsService.GemAdCount));
    }

    /// <summary>
    /// An ad that is loaded once it has been asked for three times. The list belongs to the test,
    /// so the count goes on even if the service makes a new ad. The first two requests either
    /// report failure or stay silent, depending on fails.
    /// </summary>
    sealed class SlowAd(List<double> asked, bool fails) : IRewardedAd
    {
        public bool IsLoaded => asked.Count == 3;

        public void Load(Action<string> failed)
        {
            asked.Add(Math.Round(Time.RealNow));
            if (fails && asked.Count < 3) failed("no line");
        }

        public void Show(Action earned, Action closed)
        {
            earned();
            closed();
        }
    }

    [Theory]
    [InlineData(true)]    // it says so
    [InlineData(false)]   // it says nothing, and somebody wants to see it
    public void What_is_long_in_coming_is_asked_for_again_every_ten_seconds_and_the_music_waits_for_its_end(bool fails)
    {
        var asked = new List<double>();
        AdsService.NewAd = () => new SlowAd(asked, fails);
        // The running service goes first, so that the one added next works with the factory set
        // above.
        AdsService.Instance!.Object.DestroyNow();
        var offers = new SceneObject("Offers").Add<AdsService>();
        object?[]? heard = null;
        // Three requests have two gaps of at most 12 seconds between them, so 25 seconds are
        // enough for the ad to load and be shown.
        for (int second = 0; second < 25; second++)
        {
            run.Play(1);
            if (heard is null && offers.ShowAds(AdsType.TEST, answer => heard = answer)) run.Play(.1);
        }
        Assert.All(asked.Zip(asked.Skip(1), (first, next) => next - first), gap => Assert.InRange(gap, 10, 12));
        Assert.Equal([true, false], heard);
    }

    [Fact]
    public void A_double_click_buys_once()
    {
        GemExchange.ShowGold();
        run.Play(1);
        run.Host.PointAt("NotEnoughCoinsCanvas/Buy/Buttons/Buy");
        // All five presses and releases are handed in before another frame runs. One trade must
        // come of them: 10 gold for 5 gems.
        for (int click = 0; click < 5; click++)   // as fast as the game can hear them
            foreach (bool isDown in new[] { true, false }) run.Loop.Input.Pointer.Set(PointerButton.Left, isDown);
        run.Play(2);
        Assert.Equal((1010, 195), (Gold, Gems));
    }

    [Fact]
    public void A_reward_whose_answer_was_lost_is_paid_once_at_the_next_start()
    {
        run.Wire.LosesAnswers = true;
        GemExchange.GiveGold(2);
        run.Play(1);
        Assert.Equal((1000, 200), (Gold, Gems));   // as far as the game knows
        run.Dispose();

        // The first start must pay the 20 gold and take the 10 gems, and the second must find
        // nothing left to pay.
        for (int start = 0; start < 2; start++)
        {
            run = GameRun.SignedIn(home);
            bool isDone = false;
            Journal.ValidateTransations(() => isDone = true);
            run.Host.Until(() => isDone);
            Settle();
            Assert.Equal((1020, 190), (Gold, Gems));
            run.Dispose();
        }
        // The loop has disposed its last run, so Dispose is given a live one.
        run = GameRun.SignedIn(home);
    }

    /// <summary>One asks what is owed while the question of the other is not sent yet.</summary>
    [Fact]
    public void Of_two_claims_at_once_none_is_lost_by_a_sudden_end()
    {
        Achievements.Unlock(79);
        SquirePresentService.Instance!.ClaimAllPresents(() => { });
        AchievementService.Instance!.ClaimAchievements(AchievementService.Instance.All);
        run.Wire.LosesAnswers = true;   // to who is gone by then
        run.Play(1);
        run.Dispose();

        run = GameRun.SignedIn(home);
        // The first round collects what the sudden end left owing, and the second shows that
        // nothing is paid again.
        for (int times = 0; times < 2; times++)
        {
            SquirePresentService.Instance!.ClaimAllPresents(() => { });
            AchievementService.Instance!.ClaimAchievements(AchievementService.Instance.All);
            run.Play(3);
            PopupService.Instance!.CloseAllPopups();
            Settle();
        }
        Assert.Equal((1050, 235), (Gold, Gems));
    }

    [Fact]
    public void A_game_that_ends_between_the_reward_and_the_journal_pays_no_second_time()
    {
        GemExchange.GiveGold();
        // Stops as soon as the gold is there, while the entry is still in the journal, so that it
        // can be kept and put back later.
        run.Host.Until(() => Gold == 1010);
        var entry = Assert.Single(Journal.CurrentTransations);   // until the gold is on the disk
        Settle();
        Journal.CurrentTransations.Add(entry);                   // as if the game had ended before the journal was written
        Journal.ValidateTransations();
        Settle();
        Assert.Equal(1010, Gold);
    }

    [Fact]
    public void Another_player_inherits_neither_rewards_nor_letters()
    {
        Journal.AddTransation("GOLD");
        Assert.NotEmpty(SquirePresentService.Instance!.GetAllPresentsList());
        // Pending writes must be finished first, or one could bring the deleted state back.
        GameStateManager.Instance!.FinishWrites();
        Directory.Delete(Path.Combine(home, "State"), recursive: true);
        GameLoader.Instance.LoadGameData();
        Assert.Empty(Journal.CurrentTransations);
        Assert.Empty(SquirePresentService.Instance.GetAllPresentsList());
    }

    [Fact]
    public void Too_few_gems_are_told_without_asking_the_server()
    {
        // One gem less than the 25 that energy costs.
        QLDataContainerManager.Instance!.Server_SquireData.Gems = 24;
        GemExchange.GiveEnergy();
        run.Play(.5);
        Assert.NotNull(run.Loop.Scenes.Find<NotEnoughGemsScript>());
        Assert.Empty(Journal.CurrentTransations);
    }

    [Fact]
    public void More_gold_than_the_gems_pay_for_cannot_be_chosen()
    {
        // Twelve gems pay for two trades of five. One click on Plus goes from one trade to two,
        // and a third would need 15, so the button must go dead at 10 gems and 20 gold.
        QLDataContainerManager.Instance!.Server_SquireData.Gems = 12;
        PopupService.Instance!.ShowNotEnoughCoins(isBuy: true);
        run.Play(.5);
        var plus = run.Find("NotEnoughCoinsCanvas/Buy/Trade/Plus").Need<Button>();
        run.Host.Click(plus.Object);
        run.Play(.1);
        Assert.False(plus.interactable);
        Assert.Equal("10", run.Find("NotEnoughCoinsCanvas/Buy/Trade/Gems/Text").Need<Label>().Text);
        Assert.Equal("20", run.Find("NotEnoughCoinsCanvas/Buy/Trade/Gold/Text").Need<Label>().Text);
    }
}
