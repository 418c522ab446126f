using Fallowmere.Battles;
using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Game.Tests;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Town;

namespace Fallowmere.Lives;

/// <summary>
/// The gold of a squire who fights and trains on most days, takes what the notice board and the card of gifts offer, and goes to the
/// market every other day with what he does not need.
/// </summary>
public sealed class Household(GameRun run, Squire squire, IReadOnlyList<int> pay)
{
    const int Week = 7;

    /// <summary>So many of his days fit into one of ours: each costs energy.</summary>
    const int DaysOfOurs = 6;
    const int Milk = 92, HoursToTrain = 3, Battles = 12;

    /// <summary>Gold and experience of the three ways to train, and the level from which on each is open.</summary>
    static readonly (int Level, int Gold, int Experience)[] Lessons = [(0, 20, 4), (3, 60, 8), (7, 150, 14)];

    readonly Dictionary<string, int> ledger = [];

    int dearest, bought;

    /// <summary>What there was to spend at the end of each, the dearest thing that he had seen, and how much he had bought.</summary>
    public List<(int Left, int Dearest, int Bought)> Weeks { get; } = [];

    /// <summary>A line for each.</summary>
    public List<string> Book { get; } = [];

    static PlayerDataContainer Purse => PlayerDataContainer.Needed;
    static InventoryDataContainer Satchel => InventoryDataContainer.Needed;

    /// <summary>What a squire who looks at the field brings home from each stage.</summary>
    public static IReadOnlyList<int> PlayBattles()
    {
        using var field = new Battlefield(Path.Combine(AppContext.BaseDirectory, "StreamingAssets"));
        return [.. Enumerable.Range(0, CampaignMapDataParser.StageCount).Select(stage =>
        {
            var (strength, intelligence, charisma) = Training.By(stage);
            field.Train(strength, intelligence, charisma);
            field.Data.Choose(stage);
            return (int)Enumerable.Range(0, Battles).Average(seed =>
            {
                field.Begin(seed);
                return 2 * field.Play(Players.Sensible).SquireShare;
            });
        })];
    }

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
        Work(day);
        if (day % 2 == 0 && Squire.Now.Hour < 12)
        {
            squire.Enter(SpecificLocations.MARKET);
            if (Vn.VNDataManager.Needed.GetBool("three_stalls")) squire.Do("shop", () => Shop(day));
            else squire.Do("touch a stall", () => run.Host.Click("Life/Gifts"));   // somebody introduces herself
        }
        if (day % Week == 0) CloseWeek();
    }

    void Work(int day)
    {
        if (day % 6 > 0) Note("battles", () => Purse.AddGold(pay[Stage]));
        Note("training", () =>
        {
            for (int hour = 0; hour < HoursToTrain; hour++) Train();
        });
        Satchel.AddItem(Milk, 1);
        if (day % DaysOfOurs == 0) Note("gifts and missions", TakeWhatIsOffered);
    }

    /// <summary>The hardest one that he is up to.</summary>
    int Stage => Enumerable.Range(0, pay.Count).Last(stage => Training.By(stage) is var (strength, intelligence, charisma)
        && Purse.StrValue >= strength && Purse.IntValue >= intelligence && Purse.ChaValue >= charisma);

    /// <summary>What he is worst at, for no more than a tenth of his gold.</summary>
    void Train()
    {
        var stat = Enum.GetValues<PlayerStats>().MinBy(stat => Purse.GetStat(stat).Level);
        var lesson = Lessons.LastOrDefault(lesson => lesson.Level <= Purse.GetStat(stat).Level && lesson.Gold <= Purse.Gold / 10);
        if (lesson.Gold == 0) return;
        Purse.RemoveGold(lesson.Gold);
        Purse.TrainStat(stat, lesson.Experience);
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
        PopupService.Needed.CloseAllPopups();
    }

    // ---- The market ----

    /// <summary>Sells what fills the satchel, buys a present and, when he can, something that helps.</summary>
    void Shop(int day)
    {
        Open("Life/Gifts");
        run.Host.Click("Tabs/Sell");
        run.Play(.5);
        Note("sales", () =>
        {
            foreach (var stack in Satchel.m_Items.Where(stack => stack.Quantity > 1).ToArray()) Popup.Find<ShopController>()!.SellItem(stack, stack.Quantity - 1);
        });
        run.Host.Click("Tabs/Buy");
        run.Play(.5);
        Note("presents", () => Buy(share: .3));
        Leave();
        if (day % 4 == 0)
        {
            Open("Life/Gear");
            Note("things that help", () => Buy(share: .5));
            Leave();
        }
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
    void Buy(double share)
    {
        var wares = run.Find("ShopCanvas/Stall/Shelves").GetAllInChildren<ShopItemButton>().Where(ware => ware.tag!.ActiveSelf).ToArray();
        int Price(ShopItemButton ware) => int.Parse(ware.m_PriceText!.Text);
        dearest = Math.Max(dearest, wares.Max(Price));
        if (wares.Where(ware => Price(ware) <= Purse.Gold * share).MaxBy(Price) is not { } wanted) return;
        for (int click = 0; click < 2; click++)
        {
            run.Host.Click(wanted.Object);
            run.Play(.5);
        }
        run.Host.Click("ConfirmationCanvas/Panel/Buttons/Yes");
        run.Play(1);
        bought++;
    }

    // ---- His book ----

    void CloseWeek()
    {
        int earned = ledger.Values.Where(gold => gold > 0).Sum(), spent = -ledger.Values.Where(gold => gold < 0).Sum();
        Book.Add($"week {Weeks.Count + 1}: earned {earned,5}, spent {spent,5}, left {Purse.Gold,5}, dearest {dearest,5}, stage {Stage,2}   {string.Join(", ", ledger.Select(entry => $"{entry.Key} {entry.Value}"))}");
        Weeks.Add((Purse.Gold, dearest, bought));
        ledger.Clear();
        dearest = bought = 0;
    }
}
