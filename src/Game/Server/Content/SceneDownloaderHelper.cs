using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Vn;

namespace Fallowmere.Server;

/// <summary>
/// Begins the scenes of the story. One whose voices or music are not installed asks first, fetches them, and begins in any case: without
/// them it is still a story.
/// </summary>
public static class SceneDownloaderHelper
{
    /// <param name="instead">What to do in place of beginning the scene, once it could begin.</param>
    public static void LoadScene(string folder, string scene, Action? instead = null)
    {
        Action begin = instead ?? (() => VNDataManager.Instance?.LoadVNScene(folder, scene, loadScene: true));
        string script = AssetService.Instance?.GetEncryptedFileData($"{AssetBundleConstants.VN_SCENES}/{folder}", scene) ?? "";
        var missing = GameBundlesHandler.MissingFor(script);
        if (missing.Count == 0 || DownloadService.Instance is not { } downloads) begin();
        else downloads.StartRoutine(Prepare(downloads, missing, begin));
    }

    static IEnumerator<Wait> Prepare(DownloadService downloads, List<GameBundle> missing, Action begin)
    {
        if (TransitionHandler.Instance is { } transition)
        {
            while (transition.Transitioning) yield return Wait.Frame;
            if (transition.IsScreenBlack()) transition.SetSceneToWhite();   // who begins a scene may have darkened the screen already
        }
        bool? answer = null;
        if (missing.Exists(bundle => bundle.IsVoice))
        {
            missing.RemoveAll(bundle => bundle.IsVoice);
            var voices = GameBundlesHandler.MissingVoices();
            Ask("downloadVoicesText", $"{DLCUI.Megabytes(voices.Sum(voice => GameBundlesHandler.OnServer(voice)!.Size))} MB");   // it has what is missing
            yield return Wait.Until(() => answer is not null);
            if (answer == true) missing.AddRange(voices);
        }
        while (missing.Count > 0)
        {
            var download = downloads.Fetch(missing);
            var panel = PopupService.Instance?.ShowDLCUIPopup(download);
            yield return Wait.Until(() => download.IsDone);
            panel?.Close();
            if (!download.HasFailed || download.IsCancelled) break;
            answer = null;
            Ask("dlErrorAssetsText", LocalizationService.GetLocalizedText("playWithoutText"));
            yield return Wait.Until(() => answer is not null);
            if (answer == false) break;
            missing.RemoveAll(GameBundlesHandler.IsInstalled);
        }
        begin();

        void Ask(string question, string detail)
        {
            if (PopupService.Instance is { } popups)
                popups.ShowConfirmationPopup(() => answer = true, () => answer = false, LocalizationService.GetLocalizedText(question), detail, closeOnBGTap: false);
            else answer = false;
        }
    }
}
