using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Live;

/// <summary>Several things that the player has just got, a row for each.</summary>
public sealed class ItemCollectedPopup : Popup
{
    const float MostRows = 6.5f;   // half a row tells that there is more

    public Label? m_TitleText;

    /// <summary>As high as its rows, within limits.</summary>
    public RowList? list;

    IReadOnlyList<RewardObject> rewards = [];
    Action? m_Callback;

    /// <param name="message">Empty leaves the title of the template.</param>
    public void Init(string message, IReadOnlyList<RewardObject> rewards, Action? callback)
    {
        (this.rewards, m_Callback) = (rewards, callback);
        if (m_TitleText is not null && message != "") m_TitleText.Text = message;
        list?.Fill(rewards, (ItemCollectedRow row, RewardObject reward) => row.Show(reward));
        if (list is { Object.Rect: { } frame, Rows: [{ Rect: { } first }, ..] }) frame.Height = Math.Min(rewards.Count, MostRows) * (first.Height + 8) - 8;
        SoundService.Instance?.PlaySFX("SFXClaimRewards");
        Open();
    }

    /// <summary>They fly to where they are counted.</summary>
    public override void Close()
    {
        if (!Finish(m_Callback) || list is null) return;
        foreach (var (row, reward) in list.Rows.Zip(rewards)) reward.Fly(row.Position);
    }
}

public sealed class ItemCollectedRow : Component
{
    public Image? icon;
    public Label? text;

    public void Show(RewardObject reward)
    {
        if (icon is not null) icon.Sprite = reward.Icon;
        if (text is null) return;
        text.Text = reward.RewardType == REWARD_TYPES.ITEM ? Item.Of(reward.ItemID).Counted(reward.Quantity) : $"{reward.Quantity}";
    }
}
