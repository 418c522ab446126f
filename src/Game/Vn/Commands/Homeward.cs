using Fallowmere.Core;

namespace Fallowmere.Vn;

/// <summary>Where the end of a scene tells what it has brought, with a picture of it.</summary>
public sealed class Homeward : Component
{
    const float GrowTime = .35f;

    public SceneObject? gift, day, evening;
    public Image? picture;

    protected override void OnActivated()
    {
        bool isEvening = TimeDataContainer.Instance?.CurrentDateTime.DayStatus == DayStatuses.EVENING;
        evening?.SetActive(isEvening);
        day?.SetActive(!isEvening);
    }

    /// <param name="item">A picture of the items; empty for none.</param>
    public void Show(string item)
    {
        if (gift is null || picture is null) return;
        gift.SetActive(item != "");
        if (item == "") return;
        picture.Sprite = AssetService.Instance?.GetRegularAsset<Sprite>(AssetBundleConstants.ITEMS, item);
        Tween.Stop(gift);
        Tween.Value(gift, .6f, 1, GrowTime, size => gift.LocalScale = new(size)).Eased(Ease.OutBack);
    }
}
