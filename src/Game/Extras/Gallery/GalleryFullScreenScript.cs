using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Extras;

/// <summary>
/// One thing of the gallery over the whole screen, moving where it moves in the story; a place of the town with its smoke, birds and
/// fireflies. A tap or Escape puts it away.
/// </summary>
public sealed class GalleryFullScreenScript : Popup, IPointerClick
{
    /// <summary>As large as the pictures of places, and larger where the window is.</summary>
    public SceneObject room = null!;   // the template names all of these
    public Image m_BlackBG = null!, picture = null!, thing = null!;

    /// <summary>What lies behind a thing seen from near.</summary>
    const float Dimmed = 200 / 255f;

    public void Init(GalleryItem item)
    {
        bool isThing = item.ItemType == GalleryItem.VNGalleryItemType.FOCUSOBJECT;
        room.SetActive(!isThing);
        thing.Object.SetActive(isThing);
        if (isThing)
        {
            m_BlackBG.Color = m_BlackBG.Color with { A = Dimmed };
            thing.Sprite = Resources.Find<Sprite>(item.thumbnailName);
        }
        else if (!ShowMoving(item.assetName)) ShowStill(item);
        Open();
    }

    /// <summary>Several movements of one picture are numbered: "Dance3" is a movement of the template "Dance1".</summary>
    public static (string Template, string Movement) NumberedName(string name) =>
        KRVBaseUtilities.SplitNumbers(name) is [var first, .., var number] ? ($"{first}1", first + number) : (name, "");

    bool ShowMoving(string name)
    {
        var (template, movement) = NumberedName(name);
        if (MovingBackground.Show(template, room) is not { } moving) return false;
        picture.Enabled = false;
        if (movement != "") MovingBackground.Play(moving, movement, isLooping: true);
        return true;
    }

    void ShowStill(GalleryItem item)
    {
        picture.Sprite = Resources.Find<Sprite>(item.thumbnailName);
        if (picture.Sprite is null) RuntimeConsole.Error("No CG: " + item.assetName);
        KRVSplitBackgroundManager.Show(item.assetName, room);
    }

    public void OnPointerClick(UiEvent? data) => Close();
}
