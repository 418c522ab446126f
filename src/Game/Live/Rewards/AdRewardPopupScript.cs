using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Live;

/// <summary>One thing that the player has just got: a picture and a number.</summary>
public sealed class AdRewardPopupScript : Popup
{
    public Image? sprite;
    public Label? numberText;

    RewardObject reward = new();
    Action? callback;

    public void Init(RewardObject reward, Action? callback)
    {
        (this.reward, this.callback) = (reward, callback);
        if (sprite is not null) sprite.Sprite = reward.Icon;
        if (numberText is not null) numberText.Text = Item.Times(reward.Quantity);
        SoundService.Instance?.PlaySFX("SFXClaimRewards");
        Open();
    }

    /// <summary>It flies to where it is counted.</summary>
    public override void Close()
    {
        if (Finish(callback) && sprite is { Object.Position: var from }) reward.Fly(from);
    }
}
