/*
 * Opens the journal as a popup whose buttons hand over to PopupService, and plays films for other
 * screens too. Init keeps the caller's action, and Close passes it to Finish. Films go through two
 * ShowFilm overloads: the short one restores the music afterwards, the other leaves that to its
 * caller.
 */
using Fallowmere.Shell;

namespace Fallowmere.Extras;

/// <summary>The squire's journal. Each of its pictures opens a screen.</summary>
public sealed class JournalControllerMobile : Popup
{
    Action? onExitExtraAction;

    static PopupService Popups => PopupService.Needed;

    public void Init(Action? onBack)
    {
        onExitExtraAction = onBack;
        Open();
    }

    public override void Close() => Finish(onExitExtraAction);

    // ---- Named by the template as listeners ----

    public void OpenAchievementsMobile() => Popups.ShowAchievementsPopupMobile();
    public void OpenGalleryCG() => Popups.ShowGalleryCGCanvas();
    public void OpenGalleryBG() => Popups.ShowGalleryBGCanvas();
    public void OpenGalleryIS() => Popups.ShowGalleryISCanvas();
    public void OpenGalleryEP() => Popups.ShowGalleryEPCanvas();
    public void OpenChapters() => Popups.ShowMobileChaptersCanvas();
    public void OpenMusic() => Popups.ShowMusicRoom();
    public void OpenCredits() => Popups.ShowCredits(null, fromExtras: true);

    public void OpenPrologue() => ShowFilm("prologue");

    /// <summary>And then the music goes on.</summary>
    internal static void ShowFilm(string film)
    {
        // Read before the other overload stops the music, so the callback holds the name from
        // before the film. An empty name starts nothing afterwards.
        string music = SoundService.Instance?.WantedMusic ?? "";
        ShowFilm(film, () =>
        {
            if (music != "") SoundService.Instance?.PlayBGM(music);
        });
    }

    /// <summary>The film brings music of its own.</summary>
    internal static void ShowFilm(string film, Action ended)
    {
        SoundService.Instance?.StopBGM();
        // The popup's callback argument is dropped; ended is the caller's only chance to start
        // music again.
        Popups.ShowVideoPopup(film, playOnReady: true, fadeIn: false, null, _ => ended());
    }
}
