using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Extras;

/// <summary>One category of the gallery: its groups with their progress, and the small pictures of the one that is open.</summary>
public sealed class GalleryPage : Component
{
    public RowList groups = null!, pictures = null!;   // the template names both
    public ScrollView scroll = null!;

    GalleryBatch batch = new();
    GallerySubGroup group = new();

    public void SelectCategory(int id)
    {
        batch = GameUtility.GetGalleryData()?.Batch(id) ?? new();
        SelectSubGroup(batch.gallerySubGroups.FirstOrDefault()?.id ?? 0);
    }

    public void SelectSubGroup(int id)
    {
        group = batch.Group(id);
        groups.Fill(batch.gallerySubGroups, (GalleryButton button, GallerySubGroup row) =>
            button.Init(row.groupName, ProgressTracker.GetGalleryUnlockedProgressBySubGroup(batch.id, row.id), row.id == id, () => SelectSubGroup(row.id)));
        pictures.Fill(group.Shown.ToList(), (GalleryImage cell, GalleryItem item) => cell.Init(item, () => SelectImage(item)));
        scroll.VerticalPosition = 1;
    }

    static void SelectImage(GalleryItem item)
    {
        if (item.ItemType == GalleryItem.VNGalleryItemType.FILM) JournalControllerMobile.ShowFilm(item.assetName);
        else PopupService.Needed.ShowGalleryPicture(item);
    }
}

public sealed class GalleryButton : Component
{
    public Toggle m_Button = null!;   // the template names both
    public Label m_Text = null!;

    public void Init(string name, int percent, bool isOpen, Action open) => Init($"{LocalizationService.GetLocalizedText(name)} - {percent}%", isOpen, open);

    public void Init(string words, bool isOpen, Action open)
    {
        m_Text.Text = words;
        m_Button.SetSilently(isOpen);
        m_Button.Changed.Set(isOn =>
        {
            if (isOn) open();
        });
    }
}

/// <summary>A small picture, or a padlock for what has not been seen yet.</summary>
public sealed class GalleryImage : Component
{
    public Image m_Image = null!;   // the template names all of these
    public Button m_Button = null!;
    public SceneObject m_Padlock = null!;

    public void Init(GalleryItem item, Action open)
    {
        var small = item.IsUnlocked ? AssetService.Needed.GetRegularAsset<Sprite>(AssetBundleConstants.THUMBS, item.thumbnailName) : null;
        m_Image.Object.SetActive(small is not null);
        m_Image.Sprite = small;
        m_Padlock.SetActive(small is null);
        m_Button.interactable = small is not null;
        m_Button.Clicked.Set(open);
    }
}
