using Fallowmere.Core;

namespace Fallowmere.Extras;

/// <summary>What the player can collect by seeing it. The screens ask for batches by their id; what is unlocked stands in the account-wide record.</summary>
public sealed class GalleryData
{
    public List<GalleryBatch> galleryBatches = [];

    /// <summary>An unknown one has no groups.</summary>
    public GalleryBatch Batch(int id) => galleryBatches.Find(batch => batch.id == id) ?? new() { id = id };

    /// <summary>In town the farm's picture lacks the cow, who stands there in person.</summary>
    public static string NameOf(string picture) => picture.Replace("FarmYard", "Farm", StringComparison.Ordinal);

    /// <summary>Somebody has just looked at it. Anything may be told here, also what no gallery shows.</summary>
    public static void See(string picture)
    {
        string name = NameOf(picture);
        if (GameUtility.GetGameData() is { } record && name != "" && !record.isGalleryUnlocked(name)) record.setGalleryUnlocked(name);
    }
}

public sealed class GalleryBatch
{
    public const int Pictures = 0, Places = 1, Endings = 2, Things = 3;

    public string categoryName = "";
    public int id;
    public List<GallerySubGroup> gallerySubGroups = [];

    public GallerySubGroup Group(int id) => gallerySubGroups.Find(group => group.id == id) ?? new() { id = id };
}

public sealed class GallerySubGroup
{
    /// <summary>A text key.</summary>
    public string groupName = "";
    public int id;
    public List<GalleryItem> galleryItems = [];

    /// <summary>Each picture with its variants.</summary>
    public IEnumerable<IGrouping<string, GalleryItem>> Pictures => galleryItems.GroupBy(item => item.variantOf == "" ? item.assetName : item.variantOf);

    /// <summary>All that was seen, and one padlock for each picture of which nothing was.</summary>
    public IEnumerable<GalleryItem> Shown => Pictures.SelectMany(variants => variants.Any(item => item.IsUnlocked) ? variants.Where(item => item.IsUnlocked) : variants.Take(1));
}

public sealed class GalleryItem
{
    public enum VNGalleryItemType { BACKGROUND, CG, FOCUSOBJECT, FILM }

    /// <summary>Also the key under which it is unlocked.</summary>
    public string assetName = "";

    /// <summary>Its picture below content/art. The build makes the small one of it.</summary>
    public string thumbnailName = "";
    public string itemType = "";

    /// <summary>The asset name of a picture that this one shows at another hour, or a moment later. Who has seen one of them lacks none.</summary>
    public string variantOf = "";

    public VNGalleryItemType ItemType => itemType == "" ? VNGalleryItemType.BACKGROUND : Enum.Parse<VNGalleryItemType>(itemType);
    public bool IsUnlocked => GameUtility.GetGameData()?.isGalleryUnlocked(assetName) == true;
}

/// <summary>How much has been seen, in whole percents.</summary>
public static class ProgressTracker
{
    public static int GetGalleryUnlockedProgressBySubGroup(int batch, int group) =>
        Percent(GameUtility.GetGalleryData()?.Batch(batch).Group(group).Pictures.ToList() ?? [], variants => variants.Any(item => item.IsUnlocked));

    internal static int Percent<T>(IReadOnlyCollection<T> all, Func<T, bool> isUnlocked) => all.Count == 0 ? 0 : (int)(all.Count(isUnlocked) / (float)all.Count * 100);
}
