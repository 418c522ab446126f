using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Live;

/// <summary>The card of daily gifts. Today's window is stamped and its gift taken; opened from the menu the card only shows itself.</summary>
public sealed class DailyLoginController : Popup
{
    const float Looks = 1, StampTime = .7f, Admires = .7f;
    const int Greetings = 4;

    /// <summary>A window for each day.</summary>
    public List<LoginRewardSlot> m_RewardSlots = [];

    /// <summary>Today's is stamped at a click anywhere.</summary>
    public SceneObject? m_TriggerCatchObj;
    public Label? m_ResetTimer;
    public SceneObject? m_confirmButton, closeButton;

    IReadOnlyList<RewardObject> rewards = [];
    int today, shownSeconds = -1;
    bool isFromMenu, isWaitingForUserInput = true, isConfirmed;

    static SquireData Squire => QLDataContainerManager.Needed.Server_SquireData;

    public void Init(bool fromMenu)
    {
        (isFromMenu, rewards, today) = (fromMenu, DailyRewardService.Needed.GetRewards(), DailyRewardService.Needed.Today);
        for (int day = 0; day < m_RewardSlots.Count; day++)
        {
            m_RewardSlots[day].Object.SetActive(day < rewards.Count);
            if (day < rewards.Count) m_RewardSlots[day].Init(day, rewards[day], isCollected: day < today);
        }
        m_TriggerCatchObj?.SetActive(false);
        m_confirmButton?.SetActive(!fromMenu);
        closeButton?.SetActive(fromMenu);
        Open(fromMenu ? Close : ConfirmAction, fromMenu ? "closeText" : "claimText");
        if (!fromMenu && GameUtility.GetGameData() is { } record)
        {
            record.lastLoginDate = (int)KRVBase.KRVBaseUtilities.CurrentServerTimeStamp;   // reminders go by it
            record.IsDirty = true;
        }
        SoundService.Instance?.PlayVoice(AssetBundleConstants.SERENA_SHOP, $"SerenaShop_{Chance.Looks.Next(1, Greetings + 1)}");   // it is her card
        if (fromMenu) Slot?.Light(true);
        else StartRoutine(RewardFlow());
    }

    LoginRewardSlot? Slot => m_RewardSlots.ElementAtOrDefault(today);

    /// <summary>While the next one is not ready yet.</summary>
    protected override void Tick()
    {
        if (m_ResetTimer is null || shownSeconds == Squire.TimeToDailyLogin) return;
        shownSeconds = Squire.TimeToDailyLogin;
        m_ResetTimer.Object.SetActive(isFromMenu && shownSeconds > 0);
        m_ResetTimer.Text = $"{LocalizationService.GetLocalizedText("rewardsResetText")} {TimeSpan.FromSeconds(Math.Max(shownSeconds, 0)):c}";
    }

    // ---- Today's gift ----

    IEnumerator<Wait> RewardFlow()
    {
        yield return Wait.RealSeconds(Looks);
        Slot?.Light(true);
        m_TriggerCatchObj?.SetActive(true);
        yield return Wait.Until(() => !isWaitingForUserInput);
        m_TriggerCatchObj?.SetActive(false);
        Slot?.Stamp(StampTime);
        yield return Wait.RealSeconds(StampTime);
        if (today + 1 < rewards.Count) m_RewardSlots.ElementAtOrDefault(today + 1)?.Light(true);   // something to look forward to
        yield return Wait.RealSeconds(Admires);
        yield return Wait.Until(() => isConfirmed);
        Finish(TakeGift);
    }

    /// <summary>Named by the template as a listener.</summary>
    public void TriggerWaitingForInput() => isWaitingForUserInput = false;

    /// <summary>Who cannot wait has it stamped first.</summary>
    public void ConfirmAction() => (isWaitingForUserInput, isConfirmed) = (false, true);

    /// <summary>Of all but things there may be as much again.</summary>
    void TakeGift()
    {
        var service = DailyRewardService.Needed;
        if (rewards.ElementAtOrDefault(today) is not { RewardType: not REWARD_TYPES.ITEM } gift) service.GetDailyLogin(1);
        else PopupService.Instance?.ShowDoubleRewardsPopup(gift, () => service.GetDailyLogin(1), () => service.GetDailyLogin(2));
    }
}

/// <summary>A window of the card.</summary>
public sealed class LoginRewardSlot : Component
{
    public Image? itemImage;
    public Label? quantity, dayText;

    /// <summary>How good and how rare a thing is. Money has neither.</summary>
    public SceneObject? grade;
    public Label? arcText;
    public List<SceneObject> stars = [];

    /// <summary>Around today's, over those that are empty, and the stamp on these.</summary>
    public SceneObject? shineMark, dimImage, checkMark;

    public void Init(int day, RewardObject reward, bool isCollected)
    {
        if (itemImage is not null) itemImage.Sprite = reward.Icon;
        if (quantity is not null) quantity.Text = Item.Times(reward.Quantity);
        grade?.SetActive(reward.RewardType == REWARD_TYPES.ITEM);
        if (reward.RewardType == REWARD_TYPES.ITEM)
        {
            var item = Item.Of(reward.ItemID);
            if (arcText is not null) arcText.Text = item.Grade;
            GachaService.ShowRarity(item, stars);
        }
        if (dayText is not null) dayText.Text = LocalizationService.GetLocalizedText("giftDayText", day + 1);
        shineMark?.SetActive(false);
        dimImage?.SetActive(isCollected);
        checkMark?.SetActive(isCollected);
    }

    public void Light(bool on) => shineMark?.SetActive(on);

    public void Stamp(float seconds)
    {
        if (checkMark is not { } stamp) return;
        stamp.SetActive(true);
        Tween.Value(stamp, 2, 1, seconds, size => stamp.LocalScale = new(size)).Eased(Ease.InBack).InRealTime().Then(() =>
        {
            Light(false);
            dimImage?.SetActive(true);
            SoundService.Instance?.PlaySFX("LimitBreakNotifSFX-Test4");
        });
    }
}

/// <summary>There is as much again, for those who want it. It costs nothing, so who only wants to get on has it too.</summary>
public sealed class DoubleDailyLoginRewardPopup : Popup
{
    public Image? ItemIcon1, ItemIcon2;
    public Label? itemCount1, itemCount2;

    Action? WatchAdCallback, CloseAdCallback;

    public void Init(RewardObject reward, Action? taken, Action? closed)
    {
        (WatchAdCallback, CloseAdCallback) = (taken, closed);
        Show(ItemIcon1, itemCount1, reward.Quantity);
        Show(ItemIcon2, itemCount2, reward.Quantity * 2);
        Open(TakeDouble, "takeTwiceText");

        void Show(Image? icon, Label? count, int quantity)
        {
            if (icon is not null) icon.Sprite = reward.Icon;
            if (count is not null) count.Text = Item.Times(quantity);
        }
    }

    public void TakeDouble() => Finish(WatchAdCallback);
    public override void Close() => Finish(CloseAdCallback);
}
