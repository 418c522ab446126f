using Fallowmere.Core;

namespace Fallowmere.Live;

/// <summary>A reward in small: its picture and how many. Pointed at, it says what it is.</summary>
public sealed class RewardCell : Component, IPointerEnter, IPointerExit
{
    public Label? rewardCount;
    public Image? rewardIcon;

    /// <summary>Lies above everything else of its screen.</summary>
    public Canvas? toooltipCanvas;
    public Shell.Tooltip? tooltip;

    public void Init(RewardObject reward)
    {
        if (rewardCount is not null) rewardCount.Text = Item.Times(reward.Quantity);
        if (rewardIcon is not null) rewardIcon.Sprite = reward.Icon;
        tooltip?.Init(reward.Title, reward.Description);
        if (toooltipCanvas is not null) toooltipCanvas.SortingOrder = (Object.Parent?.GetInParents<Canvas>()?.SortingOrder ?? 0) + 10;
        toooltipCanvas?.Object.SetActive(false);
    }

    public void OnPointerEnter(UiEvent? data) => toooltipCanvas?.Object.SetActive(true);
    public void OnPointerExit(UiEvent? data) => toooltipCanvas?.Object.SetActive(false);
    protected override void OnDeactivated() => toooltipCanvas?.Object.SetActive(false);
}
