using Fallowmere.Core;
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
    public void OpenCredits() => Popups.ShowCredits(null, fromExtras: true);

    public void OpenPrologue()
    {
        string music = SoundService.Instance?.BGMSource?.Clip?.Name ?? "";
        ShowPrologue(() =>
        {
            if (music != "") SoundService.Instance?.PlayBGM(music);
        });
    }

    /// <summary>The film brings music of its own.</summary>
    internal static void ShowPrologue(Action ended)
    {
        SoundService.Instance?.StopBGM();
        Popups.ShowVideoPopup("prologue", playOnReady: true, fadeIn: false, null, _ => ended());
    }
}
