using Fallowmere.Core;

namespace Fallowmere.Extras;

/// <summary>A double page of the book: two columns of three slots. They are made when somebody comes near.</summary>
public sealed class LoadGamePage : Component
{
    public const int totalSlots = 6;

    /// <summary>From 1.</summary>
    [NotAuthored] public int pageId;

    public SceneObject slotAsset = null!;   // the template names all of these
    public SceneObject leftSlotsParent = null!, rightSlotsParent = null!;
    public Label? pageNumber;

    /// <summary>Something in the margin, on each page another one.</summary>
    public Image? marginalia;
    public List<Sprite> drawings = [];

    public List<SlotComponentsHolder> SlotObjects { get; } = [];

    /// <param name="show">Told a view and its slot.</param>
    /// <returns>False when it had its slots already.</returns>
    public bool Init(Action<SlotComponentsHolder, int> show)
    {
        if (SlotObjects.Count > 0) return false;
        if (pageNumber is not null) pageNumber.Text = KRVBase.KRVBaseUtilities.ToRoman(pageId);
        if (marginalia is not null && drawings.Count > 0) marginalia.Sprite = drawings[(pageId - 1) % drawings.Count];
        for (int i = 0; i < totalSlots; i++)
        {
            var view = slotAsset.Copy(i < totalSlots / 2 ? leftSlotsParent : rightSlotsParent, active: true).Need<SlotComponentsHolder>();
            SlotObjects.Add(view);
            show(view, totalSlots * (pageId - 1) + i + 1);
        }
        return true;
    }

    /// <summary>Keys have led here.</summary>
    public void ActivateSlots()
    {
        LoadGame.Remember(pageId);
        Object.GetInParents<LoadGame>()?.ChangePage(pageId);
    }

    public void ScrollToPage(bool doTween)
    {
        const string Scrolling = "GiftScrollTween";
        if (Object is not { Rect: { } page, Parent: { Rect: { } sheet } all }) return;
        float from = sheet.Position.X, target = -page.Position.X;
        Tween.Stop(all, Scrolling);
        if (doTween) Tween.Value(all, from, target, .5f, x => sheet.Position = sheet.Position with { X = x }).Eased(Ease.OutQuart).Named(Scrolling).InRealTime();
        else sheet.Position = sheet.Position with { X = target };
    }
}

/// <summary>On a slot: who selects it by keys sees its page.</summary>
public sealed class LoadGamePageScroller : Component, ISelect
{
    /// <summary>What the pages are seen through.</summary>
    public SceneObject viewPort = null!;   // the template names it

    public void OnSelect(UiEvent? data)
    {
        if (Object.GetInParents<LoadGamePage>() is not { } page || page.Object.IsFullyVisibleFrom(viewPort)) return;
        page.ActivateSlots();
        page.ScrollToPage(doTween: true);
    }
}
