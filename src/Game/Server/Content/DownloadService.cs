using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Server;

/// <summary>
/// Fetches bundles and installs them. Whatever a run leaves behind when the game ends is of use to the next one, and a bundle is there as
/// a whole or not at all. The disk and the digests are work for the background.
/// </summary>
public sealed class DownloadService : KRVSingletonBase<DownloadService>
{
    const int Attempts = 3;
    const float TimeOut = 10;

    static string Root => GameLoop.Current.Host.PersistentFolder;

    /// <summary>Where the game looks for bundles first.</summary>
    public static string DLCPath => Path.Combine(Root, AssetStore.PackageFolder);

    public static string PathOf(GameBundle bundle) => Path.Combine(DLCPath, bundle.FullBundlePath);

    public Download Fetch(IReadOnlyList<GameBundle> bundles)
    {
        var download = new Download(bundles.Sum(GameBundlesHandler.SizeOf));
        StartRoutine(Run(download, bundles));
        return download;
    }

    static IEnumerator<Wait> Run(Download download, IReadOnlyList<GameBundle> bundles)
    {
        foreach (var bundle in bundles)
        {
            if (download.IsStuck) break;   // the others would keep the player waiting for the same
            long before = download.Received;
            if (GameBundlesHandler.OnServer(bundle) is not { } known) download.HasFailed = true;
            else
            {
                yield return Wait.For(Install(download, bundle, known));
                download.Received = before + GameBundlesHandler.SizeOf(bundle);
            }
        }
        download.IsDone = true;
    }

    static IEnumerator<Wait> Install(Download download, GameBundle bundle, ServerBundle known)
    {
        string zip = Path.Combine(Root, "DLCs", bundle.ZipName);
        long before = download.Received;
        for (int attempt = 0; attempt <= Attempts && !download.IsCancelled; attempt++)   // the first uses what an earlier run has left
        {
            if (attempt > 1) yield return Wait.RealSeconds(attempt);   // what was wrong may pass
            download.Received = before;
            if (attempt > 0) yield return Wait.For(Transfer(download, bundle, zip));
            bool isInstalled = false;
            GameLoop.Current.Assets.Close(bundle.FullBundlePath);
            var work = GameLoop.Current.Host.InBackground(() => isInstalled = Decompresser.Install(zip, known, bundle.bundleName, PathOf(bundle)));
            yield return Wait.Until(() => work.IsCompleted);
            if (!isInstalled) continue;
            Preferences.Current.SetText(bundle.PrefsKey, known.FileChecksum);
            Preferences.Current.Save();
            yield break;
        }
        download.HasFailed = true;
    }

    static IEnumerator<Wait> Transfer(Download download, GameBundle bundle, string zip)
    {
        var call = ServerService.Ask("/get_squire_asset?", ("package_id", FormattableString.Invariant($"{bundle.bundleID}")));
        yield return call.UntilDone;
        download.IsStuck = call.Status < 0;
        if (call.Answer?.Text("link") is not { Length: > 0 } link || HttpService.Transport is not { } transport) yield break;
        using var file = Create(zip);
        download.IsStuck = file is null;
        if (file is null) yield break;
        using var exchange = transport.Send(new("GET", link), file);
        long before = download.Received;
        yield return Wait.For(exchange.Await(TimeOut, goesOn: () =>
        {
            download.Received = before + exchange.Received;
            return !download.IsCancelled;
        }));
        download.IsStuck = exchange.Reply is not { Status: > 0 };
    }

    /// <summary>Without a buffer, so that a full disk is noticed by who writes and not at the end. Null when there is no writing at all.</summary>
    static FileStream? Create(string zip)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(zip)!);   // lies below the player's folder
            return new(zip, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            RuntimeConsole.Error($"{zip}: {error.Message}");
            return null;
        }
    }
}

/// <summary>Some bundles on their way. Cancelled, it has failed.</summary>
/// <param name="total">Bytes to fetch.</param>
public sealed class Download(long total)
{
    public long Total => total;
    public long Received { get; internal set; }
    public bool IsDone { get; internal set; }
    public bool HasFailed { get; internal set; }
    public bool IsCancelled { get; private set; }

    /// <summary>Nothing comes through, or there is no writing: the fault is not that of one bundle.</summary>
    internal bool IsStuck { get; set; }

    public void Cancel() => IsCancelled = HasFailed = true;
}
