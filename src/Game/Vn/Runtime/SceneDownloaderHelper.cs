using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;

namespace Fallowmere.Vn;

/// <summary>
/// Begins the scenes of the story. One whose voices or music are not installed asks first, fetches them, and begins in any case: without
/// them it is still a story.
/// </summary>
public static class SceneDownloaderHelper
{
    /// <param name="key">Folder "/" scene.</param>
    public static void LoadScene(string key, Action? instead = null)
    {
        var (folder, scene) = VNDataManager.Split(key);
        LoadScene(folder, scene, instead);
    }

    /// <param name="instead">What to do in place of beginning the scene, once it could begin.</param>
    /// <param name="asks">Otherwise the voices of this scene are fetched without a question.</param>
    /// <param name="begins">What has happened once it begins. Who closes the window before finds the town as it was.</param>
    public static void LoadScene(string folder, string scene, Action? instead = null, bool asks = true, Action? begins = null)
    {
        Action begin = instead ?? (() =>
        {
            begins?.Invoke();
            VNDataManager.Instance?.LoadVNScene(folder, scene, loadScene: true);
        });
        var missing = MissingFor(folder, scene);
        if (missing.Count == 0 || DownloadService.Instance is not { } downloads) begin();
        else downloads.StartRoutine(Prepare(downloads, missing, asks, begin));
    }

    /// <summary>Without voices that the player does not want.</summary>
    public static List<GameBundle> MissingFor(string folder, string scene) =>
        GameBundlesHandler.MissingFor(AssetService.Instance?.GetEncryptedFileData($"{AssetBundleConstants.VN_SCENES}/{folder}", scene) ?? "").FindAll(IsWanted);

    public static bool IsWanted(GameBundle bundle) => VoiceLines.AreWanted || !bundle.IsVoice;

    /// <summary>All that are missing, if the player wants any.</summary>
    public static void FetchVoices()
    {
        if (VoiceLines.AreWanted && GameBundlesHandler.MissingVoices() is { Count: > 0 } voices && DownloadService.Instance is { } downloads)
            downloads.StartRoutine(InitDownload(downloads, voices));
    }

    static IEnumerator<Wait> Prepare(DownloadService downloads, List<GameBundle> missing, bool asks, Action begin)
    {
        yield return Wait.For(TransitionStateCheck());
        if (asks && missing.Exists(bundle => bundle.IsVoice)) yield return Wait.For(ShowDLVoicePopup(missing));
        if (missing.Count > 0) yield return Wait.For(InitDownload(downloads, missing));
        begin();
    }

    /// <summary>Who begins a scene may have darkened the screen already, and there is something to read.</summary>
    static IEnumerator<Wait> TransitionStateCheck()
    {
        if (TransitionHandler.Instance is not { } transition) yield break;
        while (transition.Transitioning) yield return Wait.Frame;
        if (transition.IsScreenBlack()) yield return Wait.For(transition.Light());
    }

    /// <summary>Leaves what the player wants: all voices that there are, or none.</summary>
    static IEnumerator<Wait> ShowDLVoicePopup(List<GameBundle> missing)
    {
        missing.RemoveAll(bundle => bundle.IsVoice);
        var voices = GameBundlesHandler.MissingVoices();
        string size = DLCUI.Megabytes(voices.Sum(GameBundlesHandler.SizeOf));
        yield return Wait.For(Ask("downloadVoicesText", LocalizationService.GetLocalizedText("downloadVoicesNoteText", size), yes: () => missing.AddRange(voices), no: () => VoiceLines.AreWanted = false));
    }

    /// <summary>Shows how far it is, and asks after a failure whether to go on without.</summary>
    /// <param name="quietTries">Follow the first before anybody is asked.</param>
    public static IEnumerator<Wait> InitDownload(DownloadService downloads, List<GameBundle> missing, string status = "fetchingText", int quietTries = 0)
    {
        for (bool again = true; again;)
        {
            var download = downloads.Fetch(missing);
            var panel = PopupService.Instance?.ShowDLCUIPopup(download, status);
            yield return Wait.Until(() => download.IsDone);
            panel?.Close();
            again = false;
            if (!download.HasFailed || download.IsCancelled) continue;
            missing.RemoveAll(GameBundlesHandler.IsUpToDate);
            if (again = quietTries-- > 0) continue;
            yield return Wait.For(Ask("dlErrorAssetsText", LocalizationService.GetLocalizedText("playWithoutText"), yes: () => again = true));
        }
    }

    /// <summary>Goes on while the question fades, so that nothing else can be clicked in between.</summary>
    static IEnumerator<Wait> Ask(string question, string detail, Action yes, Action? no = null)
    {
        bool isAnswered = PopupService.Instance is null;
        PopupService.Instance?.ShowConfirmationPopup(() =>
        {
            yes();
            isAnswered = true;
        }, () =>
        {
            no?.Invoke();
            isAnswered = true;
        }, LocalizationService.GetLocalizedText(question), detail, closeOnBGTap: false);
        yield return Wait.Until(() => isAnswered);
    }
}
