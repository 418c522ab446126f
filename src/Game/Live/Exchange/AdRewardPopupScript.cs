/*
 * Shows one reward with its picture and amount, and on closing starts the matching particle effect
 * at the counters of the town. Init must run first, since Close relies on the callback and reward
 * type it stores.
 */
using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Town;

namespace Fallowmere.Live;

/// <summary>What the player has just got: a picture and a number.</summary>
public sealed class AdRewardPopupScript : Popup
{
    /// <summary>
    /// The values from GEMS = 0 on are indexes into displaySprites, so reordering them changes the
    /// pictures.
    /// </summary>
    public enum REWARD_TYPES { NONE = -1, GEMS, STAMINA, GOLD }

    /// <summary>By <see cref="REWARD_TYPES"/>.</summary>
    public List<Sprite> displaySprites = [];

    public Image? sprite;
    public Label? numberText;

    Action? callback;
    REWARD_TYPES rewardType;

    public void Init(REWARD_TYPES reward, int quantity, Action? callback)
    {
        (this.callback, rewardType) = (callback, reward);
        // NONE is -1 and gives no sprite instead of an exception, as does a list that is too
        // short.
        if (sprite is not null) sprite.Sprite = displaySprites.ElementAtOrDefault((int)reward);
        if (numberText is not null) numberText.Text = string.Create(CultureInfo.InvariantCulture, $"x {quantity}");
        SoundService.Instance?.PlaySFX("SFXClaimRewards");
        Open();
    }

    /// <summary>In the town it flies to where it is counted.</summary>
    public override void Close()
    {
        // Particles need a true result from Finish, a picture to start from and the town's
        // counters.
        if (!Finish(callback) || sprite is not { Object.Position: var from } || TownOverlayDataPanel.Instance is not { } counters) return;
        if (rewardType == REWARD_TYPES.GEMS) counters.PlayGemParticle(from);
        if (rewardType == REWARD_TYPES.STAMINA) counters.PlayEnergyParticle(from);
        if (rewardType == REWARD_TYPES.GOLD) counters.PlayGoldParticle(from);
    }
}
