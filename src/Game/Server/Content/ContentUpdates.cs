using Fallowmere.Vn;

namespace Fallowmere.Server;

/// <summary>
/// Between sign-in and title: voices and music that the player has, and that have changed since, are fetched anew. What is missing comes
/// too. From this machine it does so by itself while he looks at the title, so that no story has to ask for it; from a server elsewhere
/// it is fetched first, beginning with what a new game needs.
/// </summary>
public sealed class ContentUpdates : Component
{
    const int QuietTries = 3;

    public IEnumerator<Wait> Run()
    {
        if (DownloadService.Instance is not { } downloads) yield break;
        var wanted = GameBundlesHandler.CheckForUpdatedBundles();
        if (ServerAddresses.Current.IsInside) downloads.Fetch(GameBundlesHandler.AllMissing());
        else
        {
            var (folder, scene) = VNDataManager.Split(GameStories.Prologue);
            wanted = [.. SceneDownloaderHelper.MissingFor(folder, scene).Union(GameBundlesHandler.AllMissing().Where(SceneDownloaderHelper.IsWanted)).Union(wanted)];
        }
        if (wanted.Count > 0) yield return Wait.For(SceneDownloaderHelper.InitDownload(downloads, wanted, "milkingText", QuietTries));
    }
}
