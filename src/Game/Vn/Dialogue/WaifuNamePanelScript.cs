using Fallowmere.Town;

namespace Fallowmere.Vn;

/// <summary>The name plate of the dialogue box: beside a heroine's name beats her heart.</summary>
public sealed class WaifuNamePanelScript : Component
{
    public GirlHeartScript? heartObject;

    /// <summary>At the supper all of them have come as far as one can.</summary>
    public void InitializeHeart(Girls girl) => heartObject?.Init(VNDataManager.Instance?.SceneToLoad == GameStories.Supper ? (int)GirlData.ArcNumber.Four
        : GirlsDataContainer.Instance?.GetGirl(girl)?.girlData.GetHighestAnimatedArc() ?? (int)GirlData.ArcNumber.None);

    public void DoIncreaseAnimate() => heartObject?.Burst(isArc: false);

    /// <summary>Her story has come a good deal further, and from here on her heart shows it.</summary>
    public void DoArcUpAnimate(Girls girl)
    {
        GirlsDataContainer.Needed.GetGirl(girl)?.girlData.AnimateNextArc();
        InitializeHeart(girl);
        heartObject?.Burst(isArc: true);
    }

    public void setHeartActive(bool active) => heartObject?.Object.SetActive(active);
}
