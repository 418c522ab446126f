using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>Whose land this is. Everybody sees it once, before his first story; later it is in the journal.</summary>
public static class OpeningFilm
{
    const string WasSeen = GameData.PLAYER_PREFS_VERSION + GameConstants.OPENING_VIDEO_PLAYED;

    /// <param name="then">After the film, or at once.</param>
    public static void PlayOnce(Action then)
    {
        if (Preferences.Current.Has(WasSeen) || PopupService.Instance is not { } popups)
        {
            then();
            return;
        }
        Preferences.Current.SetInt(WasSeen, 1);   // before it begins: who leaves in the middle has seen enough
        Preferences.Current.Save();
        popups.ShowVideoPopup("prologue", playOnReady: true, fadeIn: false, null, _ => then());
    }
}
