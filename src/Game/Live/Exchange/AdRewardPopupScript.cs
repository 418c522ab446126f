using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Live;

/// <summary>What the player has just got: a picture and a number.</summary>
public sealed class AdRewardPopupScript : Popup
{
    public enum REWARD_TYPES { NONE = -1, GEMS, STAMINA, GOLD }

    /// <summary>By <see cref="REWARD_TYPES"/>.</summary>
    public List<Sprite> displaySprites = [];

    public Image? sprite;
    public Label? numberText;

    Action? callback;

    public void Init(REWARD_TYPES reward, int quantity, Action? callback)
    {
        this.callback = callback;
        if (sprite is not null) sprite.Sprite = displaySprites.ElementAtOrDefault((int)reward);
        if (numberText is not null) numberText.Text = string.Create(CultureInfo.InvariantCulture, $"x {quantity}");
        SoundService.Instance?.PlaySFX("SFXClaimRewards");
        Open();
    }

    public override void Close() => Finish(callback);
}
