using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Game.Tests;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Town;

namespace Fallowmere.Lives;

/// <summary>
/// The gold of a squire who trains and fights on most days, takes what the notice board, the card of gifts and his medals offer, and goes
/// to the market every other day with what he does not need.
/// </summary>
public sealed class Household(GameRun run, Squire squire)
{
    const int Week = 7, Milk = 92;

    /// <summary>So many of his days fit into one of ours: each costs energy.</summary>
    const int DaysOfOurs = 6;

    /// <summary>He trains for so long, and rests each fifth morning: with that he comes about as far as players do.</summary>
    const int MinutesToTrain = 240, DayOfRest = 5;

    readonly Dictionary<string, int> ledger = [];

    int dearest, bought;

    /// <summary>What there was to spend at the end of each, the dearest thing that he had seen, and how much he had bought.</summary>
    public List<(int Left, int Dearest, int Bought)> Weeks { get; } = [];

    /// <summary>A line for each.</summary>
    public List<string> Book { get; } = [];

    /// <summary>The day on which he has won each stage, from the first.</summary>
    public List<int> Victories { get; } = [];

    static PlayerDataContainer Purse => PlayerDataContainer.Needed;
    static InventoryDataContainer Satchel => InventoryDataContainer.Needed;

    void Note(string what, Action action)
    {
        int before = Purse.Gold;
        action();
        ledger[what] = ledger.GetValueOrDefault(what) + Purse.Gold - before;
    }

    // ---- His work ----

    /// <summary>All that he does for his purse on a day, before anything else.</summary>
    public void Live(int day)
    {
        Satchel.AddItem(Milk, 1);
        if (day % DaysOfOurs == 0) Note("gifts, missions and medals", TakeWhatIsOffered);
        if (day % DayOfRest > 0) Note("training", Train);
        if (day % 2 == 0 && Squire.Now.Hour < 12)
        {
            squire.Enter(SpecificLocations.MARKET);
            if (Vn.VNDataManager.Needed.GetBool("three_stalls")) squire.Do("shop", Shop);
            else squire.Do("touch a stall", () => run.Host.Click("Life/Gifts"));   // somebody introduces herself
        }
        if (Squire.Now.Hour < 12 && Squire.Now.CurrentDayOfWeek != Days.SATURDAY) Note("battles", () => Fight(day));
        if (day % Week == 0) CloseWeek();
    }

    /// <summary>In the next stage, or once all are won in the last one again.</summary>
    void Fight(int day)
    {
        squire.Fight(Math.Min(Victories.Count + 1, CampaignMapDataParser.StageCount - 1));
        if (GameUtility.GetGamePlayer().CampaignClearedStages > Victories.Count) Victories.Add(day);
    }

    /// <summary>What he is worst at, each time by the hardest lesson that there is time for and that costs no more than a third of his gold.</summary>
    void Train()
    {
        int end = Squire.Now.ConvTimeToInt() + MinutesToTrain;
        for (bool goesOn = true; goesOn;)
        {
            var stat = Enum.GetValues<PlayerStats>().MinBy(stat => Purse.GetStat(stat).Level);
            squire.Do($"train {stat}", () =>
            {
                var window = PopupService.Needed.ShowTrainingWindow(stat)!;   // its template stands
                var lesson = window.tiers.LastOrDefault(lesson => lesson.level <= Purse.GetStat(stat).Level
                    && lesson.trainCost <= Purse.Gold / 3 && Squire.Now.ConvTimeToInt() + lesson.trainTime <= end);
                if (lesson is not null)
                {
                    window.UpdateTrainingType((int)lesson.trainingType);
                    window.Train();
                }
                goesOn = window.IsTraining;
            });
        }
    }

    void TakeWhatIsOffered()
    {
        run.Host.Frames(1, 22 * 3600);
        DailyMissionService.Needed.StartRoutine(DailyMissionService.Needed.RefreshWhenDue());
        run.Play(2);
        DailyRewardService.Needed.GetDailyLogin(1);
        foreach (var mission in DailyMissionService.Needed.DailyMissions) Achievements.Count(mission.Counter, mission.MissionThreshold);
        run.Play(1);
        DailyMissionService.Needed.ClaimMissions(DailyMissionService.Needed.DailyMissions);
        run.Host.Until(() => GemTransationService.Needed.CurrentTransations.Count == 0);
        AchievementService.Needed.ClaimAchievements([.. AchievementService.Needed.All.Where(medal => medal.Claimable)]);
        run.Host.Until(() => GemTransationService.Needed.CurrentTransations.Count == 0);
        PopupService.Needed.CloseAllPopups();
    }

    // ---- The market ----

    /// <summary>Buys something that helps, when he can, sells what fills the satchel, and buys a present.</summary>
    void Shop()
    {
        Open("Life/Gear");
        Note("things that help", () => Buy("MarketGear", ware => ware.IsOfUse, share: .5));
        Leave();
        Open("Life/Gifts");
        run.Host.Click("Tabs/Sell");
        run.Play(.5);
        Note("sales", () =>
        {
            foreach (var stack in Satchel.m_Items.Where(stack => stack.Quantity > 1).ToArray()) Popup.Find<ShopController>()!.SellItem(stack, stack.Quantity - 1);
        });
        run.Host.Click("Tabs/Buy");
        run.Play(.5);
        Note("presents", () => Buy("MarketGifts", _ => true, share: .3));
        Leave();
        Note("the chest", () =>
        {
            if (Purse.Gold < GachaService.RollCost * 4) return;
            Purse.RemoveGold(GachaService.RollCost);
            foreach (var item in GachaService.Draw(1)) Satchel.AddItem(item.ItemID, 1);
        });
    }

    void Open(string stall)
    {
        run.Host.Click(stall);
        run.Play(1);
    }

    void Leave()
    {
        run.Host.Press(Key.Escape);
        run.Play(1);
    }

    /// <summary>The best that costs no more than this share of his gold, by two clicks and a yes.</summary>
    void Buy(string stall, Func<Item, bool> isWanted, double share)
    {
        var wares = ShopsManager.Needed.GetShop(stall).itemObjects.ConvertAll(ware => ware.GetItem()!);   // the shop has looked them up
        dearest = Math.Max(dearest, wares.Max(ware => ware.itemPrice));
        var wanted = wares.Where(ware => isWanted(ware) && ware.itemPrice <= Purse.Gold * share).OrderByDescending(ware => ware.itemPrice).ThenBy(LevelThatItRaises).FirstOrDefault();
        if (wanted is null) return;
        var place = run.Find("ShopCanvas/Stall/Shelves").GetAllInChildren<ShopItemButton>().ElementAt(wares.IndexOf(wanted));
        for (int click = 0; click < 2; click++)
        {
            run.Host.Click(place.Object);
            run.Play(.5);
        }
        run.Host.Click("ConfirmationCanvas/Panel/Buttons/Yes");
        run.Play(1);
        bought++;
    }

    static int LevelThatItRaises(Item item) => item.strength > 0 ? Purse.StrValue : item.intelligence > 0 ? Purse.IntValue : Purse.ChaValue;

    // ---- His book ----

    void CloseWeek()
    {
        int earned = ledger.Values.Where(gold => gold > 0).Sum(), spent = -ledger.Values.Where(gold => gold < 0).Sum();
        Book.Add($"week {Weeks.Count + 1}: earned {earned,5}, spent {spent,5}, left {Purse.Gold,5}, dearest {dearest,5}, skills {Purse.StrValue}/{Purse.IntValue}/{Purse.ChaValue}   {string.Join(", ", ledger.Select(entry => $"{entry.Key} {entry.Value}"))}");
        Weeks.Add((Purse.Gold, dearest, bought));
        ledger.Clear();
        dearest = bought = 0;
    }
}
