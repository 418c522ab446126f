using System.Numerics;
using Fallowmere.Core;
using Fallowmere.Extras;
using Fallowmere.Shell;

namespace Fallowmere.Vn;

/// <summary>A thing seen from near, over the scene and below what is said. There is one at a time.</summary>
public sealed class FocusObjectCanvasScript : Popup, IPointerClick
{
    /// <summary>Of a picture and of an item; the other one is hidden.</summary>
    public Image? imageHolder, imageItemHolder;

    /// <summary>The frame, and where it goes, smaller, while somebody stands in the middle: nobody speaks with a letter for a head.</summary>
    public SceneObject? frame;
    public Vector2 besidePosition;
    public float besideScale = 1;

    const float BehindIt = 7;

    KRVAction? onClickAction;

    public static FocusObjectCanvasScript? Instance => Find<FocusObjectCanvasScript>();

    /// <param name="itemToLoad">Bundle "/" picture. What the bundle does not have may be an item.</param>
    /// <param name="swallowClick">Otherwise clicks reach what lies below.</param>
    public void LoadItem(string itemToLoad, KRVAction? action, bool swallowClick, bool isItem)
    {
        onClickAction = action;
        if (Object.Get<CanvasGroup>() is { } group) group.interactable = group.blocksPointer = swallowClick;
        int end = itemToLoad.LastIndexOf('/');
        var (bundle, picture) = (itemToLoad[..Math.Max(end, 0)], itemToLoad[(end + 1)..]);
        GalleryData.See(picture);
        var sprite = Resources.Find<Sprite>($"{bundle}/{picture}")
            ?? AssetService.Instance?.GetRegularAsset<Sprite>(AssetBundleConstants.ITEMS, picture);
        if (frame is not null && SplitCharacterController.Instance?.Characters.Exists(someone => someone is { IsShown: true, CurrentPosition: "Middle" }) == true)
            (frame.LocalPosition, frame.LocalScale) = (besidePosition, new(besideScale));
        Show(imageHolder, isItem ? null : sprite);
        Show(imageItemHolder, isItem ? sprite : null);
    }

    /// <summary>The scene behind the thing is out of focus, and comes and goes with it.</summary>
    protected override void LateTick() => Soften(BehindIt * Object.Need<CanvasGroup>().Alpha);

    protected override void OnRemoved() => Soften(0);

    void Soften(float blur)
    {
        if (Camera.Main is not { } scene || Object.Get<Canvas>() is not { } canvas) return;
        scene.SharpFrom = canvas.Camera == scene ? canvas.SortingOrder : null;
        scene.Blur = blur;
    }

    static void Show(Image? holder, Sprite? sprite)
    {
        if (holder is null) return;
        holder.Sprite = sprite;
        holder.Enabled = sprite is not null;
    }

    public void OnPointerClick(UiEvent? data) => onClickAction?.Invoke();

    public void Hide() => Finish(playSfx: false);
}
