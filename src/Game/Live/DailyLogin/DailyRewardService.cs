using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Tutorial;
using KRVBase;

namespace Fallowmere.Live;

/// <summary>
/// The card of daily gifts: one a day, and after the last it begins anew. The server knows which is next, and whether it is time for it.
/// Who stays away for a while goes on where he was.
/// </summary>
public sealed class DailyRewardService : KRVSingletonBase<DailyRewardService>
{
    public const string Table = "DailyReward";

    /// <summary>Gifts on a card.</summary>
    public const int Days = 7;

    IReadOnlyList<RewardObject>? rewardsPool;

    static SquireData Squire => QLDataContainerManager.Needed.Server_SquireData;

    IReadOnlyList<RewardObject> Pool => rewardsPool ??= Parse(AssetService.Instance?.GetEncryptedFileData(DataTables.MainFolder, Table) ?? "{}");

    /// <summary>The gifts of all cards.</summary>
    public static List<RewardObject> Parse(string table) => RewardObject.ParseRewardsObject(new Fields(Json.Read(table)).List("DailyRewards"));

    /// <summary>The card for how far a player has come with the heroines.</summary>
    public static IEnumerable<RewardObject> CardOf(int arc, IEnumerable<RewardObject> gifts) => gifts.Where(gift => gift.Arc == Math.Clamp(arc, 1, 4));

    /// <summary>Today's card. Its items are of their time too.</summary>
    public IReadOnlyList<RewardObject> GetRewards() => [.. CardOf(GirlsDataContainer.Instance?.GetHightestArcNumber() ?? 0, Pool).Select(OfItsTime)];

    static RewardObject OfItsTime(RewardObject reward)
    {
        if (reward.RewardType != REWARD_TYPES.ITEM) return reward;
        int itemClass = Squire.WeeklyIDClass >= 0 ? Squire.WeeklyIDClass : reward.ItemID;
        return reward with { ItemID = ItemObject.GetItemWithClass(itemClass, strict: false)?.id ?? -1 };
    }

    /// <summary>Its place on the card.</summary>
    public int Today => Squire.CurrentLoginCount < GetRewards().Count ? Squire.CurrentLoginCount : 0;

    public static bool IsGiftWaiting => PlayerAccount.IsSignedIn && QLDataContainerManager.Instance is { Server_SquireData.HasPendingDailyLogin: true };

    /// <summary>On the map by day, though not on the squire's very first: the card opens by itself when its next gift is ready.</summary>
    public void CheckDailyLogin()
    {
        if (!PlayerAccount.IsSignedIn || TutorialManager.IsTutorial || TimeDataContainer.Instance is not { CurrentDateTime: { Hour: >= 5 and <= 16 } and not { Month: 0, Day: 0 } }) return;
        TransitionHandler.Instance?.OnceClear(() => GemTransationService.Needed.ValidateTransations(() =>
        {
            if (IsGiftWaiting && PopupService.Instance is { } popups && !popups.CheckIfHasPopup() && TownController.Instance is not null) popups.ShowDailyLoginRewards(fromMenu: false);
        }));
    }

    /// <summary>Missions that have had their day are exchanged for new ones with it.</summary>
    /// <param name="mult">1 or 2.</param>
    public void GetDailyLogin(int mult, Action? onDone = null)
    {
        if (GetRewards().ElementAtOrDefault(Today) is not { } gift) return;
        var missions = DailyMissionService.Needed;
        var next = DailyMissionService.TimeToRefresh == 0 ? missions.GenerateNewMissions() : null;
        GemTransationService.Needed.Book("DAILY_LOGIN", "/get_squire_daily_login?",
            [("reset_login", Today == 0), ("arc", ServerService.Arc), ("mult", mult), ("missionString", missions.GenerateServerString(next))], answer =>
            {
                if (answer.Int("got_login") != 1)
                {
                    PopupService.Instance?.ShowConfirmationPopup(null, LocalizationService.GetLocalizedText("alreadyClaimedGiftText"));
                    return [];
                }
                if (next is not null)
                {
                    missions.SetCurrentDailyMissions(next);
                    missions.FromServerString(answer.Part("squire_data")?.Text("daily_missions") ?? "");   // another device may have got others before
                }
                return [gift with { Quantity = gift.Quantity * mult }];
            }, onDone);
    }
}
