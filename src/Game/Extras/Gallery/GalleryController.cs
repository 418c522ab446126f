using Fallowmere.Shell;

namespace Fallowmere.Extras;

/// <summary>The title's gallery: all categories behind their tabs.</summary>
public sealed class GalleryController : Popup
{
    /// <summary>In the order of the batches.</summary>
    public List<Toggle> m_CategoryButtons = [];
    public GalleryPage page = null!;   // the template names it

    int m_CurrentCategoryIndex;

    public void Init()
    {
        var keys = Open();
        keys?.AssignFunctions(KBKeyTypes.OnLTriggerPressed, PrevPage, "hintPrevPage");
        keys?.AssignFunctions(KBKeyTypes.OnRTriggerPressed, NextPage, "hintNextPage");
        page.SelectCategory(0);
    }

    /// <summary>Told at each change of a tab.</summary>
    public void ButtonSelectCategory(int index)
    {
        if (!m_CategoryButtons[index].IsOn || index == m_CurrentCategoryIndex) return;
        m_CurrentCategoryIndex = index;
        page.SelectCategory(index);
    }

    public void NextPage() => Turn(1);
    public void PrevPage() => Turn(-1);

    void Turn(int way)
    {
        if (m_CategoryButtons.ElementAtOrDefault(m_CurrentCategoryIndex + way) is not { } tab) return;
        tab.IsOn = true;
        EventSystem.Current.Select(null);
        SoundService.Instance?.PlaySFX(InputService.buttonClick);
    }
}

/// <summary>A single category, opened from the journal.</summary>
public abstract class GalleryOfOneCategory(int batch) : Popup
{
    public GalleryPage page = null!;   // the template names it

    public void Init()
    {
        page.SelectCategory(batch);
        Open();
    }
}

public sealed class GalleryCGController() : GalleryOfOneCategory(GalleryBatch.Pictures);
public sealed class GalleryBGController() : GalleryOfOneCategory(GalleryBatch.Places);
public sealed class GalleryEPController() : GalleryOfOneCategory(GalleryBatch.Endings);
public sealed class GalleryISController() : GalleryOfOneCategory(GalleryBatch.Things);
