using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Server;

/// <summary>Between sign-in and title: voices and music that the player has, and that have changed since, are fetched anew.</summary>
public sealed class ContentUpdates : Component
{
    public IEnumerator<Wait> Run()
    {
        var updated = GameBundlesHandler.CheckForUpdatedBundles();
        if (updated.Count == 0 || DownloadService.Instance is not { } downloads) yield break;
        var download = downloads.Fetch(updated);
        var panel = PopupService.Instance?.ShowDLCUIPopup(download, "milkingText");
        yield return Wait.Until(() => download.IsDone);   // without them the old ones serve on
        panel?.Close();
    }
}
