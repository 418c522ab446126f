/*
 * Measures how a large download disturbs the running game. Prepare writes a package and its list
 * into a content folder in the background, then a local server over that folder becomes the
 * transport and a guest signs in. Two quiet seconds give the longest frame to compare with, before
 * the download is watched frame by frame.
 */
using System.IO.Compression;
using Fallowmere.Core;
using Fallowmere.LocalServer;
using Fallowmere.Server;
using KRVBase;

namespace Fallowmere.Bench;

/// <summary>Fetches and installs a package of 50 MB from a server of its own while the game goes on, and tells what the frames feel of it.</summary>
static class PackageDownload
{
    public const string Name = "a package of 50 MB";
    const int Size = 50_000_000;

    /// <summary>
    /// Used both for writing the zip and for fetching it, so the names on the two sides agree.
    /// </summary>
    static readonly GameBundle Package = new(99, "big", "big.zip", "bench");

    public static IEnumerator<Wait> Measure(Component owner, Host host)
    {
        string folder = Path.Combine(host.PersistentFolder, "BenchServer"), content = Path.Combine(folder, "content");
        var work = host.InBackground(() => Prepare(host, content));
        yield return Wait.Until(() => work.IsCompleted);
        HttpService.Transport = new LocalTransport(host, new(folder, ServerAddresses.Inside, () => host.Now) { Content = content });
        yield return Wait.For(owner.StartRoutine(SignIn.AsGuest()));

        double quiet = 0;
        for (double end = Time.RealNow + 2; Time.RealNow < end;)
        {
            yield return Wait.Frame;
            quiet = Math.Max(quiet, Time.RealDelta);
        }
        // Clears garbage such as the noise from Prepare, which would otherwise raise the starting
        // figure. The readings during the download do include garbage not yet collected.
        GC.Collect();
        long before = GC.GetTotalMemory(false), most = before;
        double longest = 0, start = Time.RealNow;
        var download = DownloadService.Needed.Fetch([Package]);
        while (!download.IsDone)
        {
            yield return Wait.Frame;
            longest = Math.Max(longest, Time.RealDelta);
            most = Math.Max(most, GC.GetTotalMemory(false));
        }
        Benchmark.Print(Name, download.HasFailed ? "has not come"
            : $"{Time.RealNow - start:0.0} s | longest frame {longest * 1000:0} ms, and {quiet * 1000:0} ms without it | {(most - before) >> 20} MB more in memory");
    }

    /// <summary>Noise, which does not shrink.</summary>
    static void Prepare(Host host, string content)
    {
        Directory.CreateDirectory(Path.Combine(content, "settings"));
        // File.Copy throws if the target exists, so the folder must be a fresh one, as in the new
        // home that Program makes for each run.
        foreach (var file in Directory.EnumerateFiles(Path.Combine(host.StreamingAssetsFolder, "settings"))) File.Copy(file, Path.Combine(content, "settings", Path.GetFileName(file)));
        string packages = Directory.CreateDirectory(Path.Combine(content, ServerPackages.Folder)).FullName;
        byte[] noise = new byte[Size];
        // A fixed seed gives the same bytes at each run.
        new Random(1).NextBytes(noise);
        // The entry closes first and then the archive, which writes its directory on closing; only
        // after that is the package described for the list.
        using (var zip = ZipFile.Open(Path.Combine(packages, Package.ZipName), ZipArchiveMode.Create))
        using (var entry = zip.CreateEntry(Package.bundleName, CompressionLevel.NoCompression).Open()) entry.Write(noise);
        var list = new Dictionary<string, object?> { ["packages"] = new[] { ServerPackages.Describe(packages, Package) } };
        File.WriteAllText(Path.Combine(packages, ServerPackages.List), Json.Write(list));
    }
}
