namespace Fallowmere.Extras;

/// <summary>The pictures that the player can collect. The screens ask for batches by their id.</summary>
public sealed partial class GalleryData
{
    public List<GalleryBatch> galleryBatches = [];
}

public sealed class GalleryBatch
{
    public string categoryName = "";

    /// <summary>0 and 2 story pictures, 1 backgrounds, 3 close-ups.</summary>
    public int id;
    public List<GallerySubGroup> gallerySubGroups = [];
}

public sealed class GallerySubGroup
{
    /// <summary>A text key.</summary>
    public string groupName = "";
    public int id;
    public List<GalleryItem> galleryItems = [];
}

public sealed class GalleryItem
{
    public enum VNGalleryItemType { BACKGROUND, CG, FOCUSOBJECT }

    /// <summary>Also the key under which it is unlocked.</summary>
    public string assetName = "";
    public string thumbnailName = "", itemType = "";

    public VNGalleryItemType ItemType => itemType == "" ? VNGalleryItemType.BACKGROUND : Enum.Parse<VNGalleryItemType>(itemType);
}
