using Fallowmere.Shell;

namespace Fallowmere.Server;

/// <summary>
/// Between sign-in and title: voices and music that the player has, and that have changed since, are fetched anew. What lies on this
/// machine comes by itself while he looks at the title, so that no story has to ask for it.
/// </summary>
public sealed class ContentUpdates : Component
{
    public IEnumerator<Wait> Run()
    {
        if (DownloadService.Instance is not { } downloads) yield break;
        if (ServerAddresses.Current.IsInside) downloads.Fetch(GameBundlesHandler.AllMissing());
        var updated = GameBundlesHandler.CheckForUpdatedBundles();
        if (updated.Count == 0) yield break;
        var download = downloads.Fetch(updated);
        var panel = PopupService.Instance?.ShowDLCUIPopup(download, "milkingText");
        yield return Wait.Until(() => download.IsDone);   // without them the old ones serve on
        panel?.Close();
    }
}
