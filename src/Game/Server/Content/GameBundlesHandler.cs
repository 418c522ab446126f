using Fallowmere.Core;

namespace Fallowmere.Server;

/// <summary>Knows which bundles have to be fetched, which of them are there, and what a story needs.</summary>
public static class GameBundlesHandler
{
    static Dictionary<string, GameBundle>? gameBundles;
    static Dictionary<string, ServerBundle> serverBundles = [];
    static Dictionary<string, string>? voicedScenes;
    static Dictionary<string, long>? sizes;

    static GameBundlesHandler() => RunState.OnReset(() => (gameBundles, serverBundles, voicedScenes, sizes) = (null, [], null, null));

    static Dictionary<string, GameBundle> GameBundles => gameBundles ??=
        (Resources.Load<TextAsset>(GameBundle.List)?.Text ?? "").Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(GameBundle.ParseData).ToDictionary(bundle => bundle.FullBundlePath);

    /// <summary>Music and pictures are called like the bundle that they lie in: "bgm/pond/pond".</summary>
    public static IEnumerable<string> Names => GameBundles.Values.Select(bundle => $"{bundle.FullBundlePath}/{bundle.bundleName}");

    /// <summary>Null while nobody has signed in, and for what the server no longer has.</summary>
    public static ServerBundle? OnServer(GameBundle bundle) => serverBundles.GetValueOrDefault(bundle.ServerName);

    /// <summary>A bad entry must not keep anybody out: one that lacks something is left out, and of two with the same name the first counts.</summary>
    /// <param name="metas">As the answer to a sign-in lists them.</param>
    public static void ParseBundlesFromRespons(IEnumerable<Fields> metas) =>
        serverBundles = metas.Where(meta => meta.Has("name") && meta.Has("zipChecksum") && meta.Has("fileChecksum")).DistinctBy(meta => meta.Text("name"))
            .ToDictionary(meta => meta.Text("name"), meta => new ServerBundle(meta.Text("zipChecksum"), meta.Text("fileChecksum")));

    /// <summary>Bytes to fetch, as the build has packed it. A server does not tell them before; one that has repacked it since will hardly differ by much.</summary>
    public static long SizeOf(GameBundle bundle) => (sizes ??= ServerPackages.ReadSizes()).GetValueOrDefault(bundle.ZipName);

    /// <summary>Also one that has become old is; a start replaces it.</summary>
    public static bool IsInstalled(GameBundle bundle) => Preferences.Current.Has(bundle.PrefsKey) && File.Exists(DownloadService.PathOf(bundle));

    public static bool IsUpToDate(GameBundle bundle) =>
        IsInstalled(bundle) && (OnServer(bundle) is not { } now || Preferences.Current.GetText(bundle.PrefsKey) == now.FileChecksum);

    /// <summary>What is installed and has changed on the server since.</summary>
    public static List<GameBundle> CheckForUpdatedBundles() => [.. GameBundles.Values.Where(bundle => IsInstalled(bundle) && !IsUpToDate(bundle))];

    /// <summary>The bundle with the voice of a line, if it has one. Many scenes share one; a scene may also have its own.</summary>
    /// <param name="line">Its id.</param>
    public static string VoicesOf(string line)
    {
        voicedScenes ??= (Resources.Load<TextAsset>(GameBundle.VoicedScenes)?.Text ?? "").Split('\n', StringSplitOptions.RemoveEmptyEntries)
            .Select(row => row.Split('|')).ToDictionary(row => row[0], row => row[1]);
        string scene = AssetBundleConstants.GetVABundleName(line).ToLowerInvariant();
        return "va/" + voicedScenes.GetValueOrDefault(scene, scene);
    }

    /// <summary>What a story lacks, as far as the server can help.</summary>
    public static List<GameBundle> MissingFor(string script) =>
        [.. GetDownloadManifest(script).Select(path => GameBundles.GetValueOrDefault(path)).OfType<GameBundle>()
            .Where(CanBeFetched)];

    public static List<GameBundle> AllMissing() => [.. GameBundles.Values.Where(CanBeFetched)];

    /// <summary>Whoever wants to hear one scene wants to hear the others too.</summary>
    public static List<GameBundle> MissingVoices() => AllMissing().FindAll(bundle => bundle.IsVoice);

    static bool CanBeFetched(GameBundle bundle) => OnServer(bundle) is not null && !IsInstalled(bundle);

    /// <summary>The bundles of its voices, its music, its people, and of pictures that have one of their own.</summary>
    public static IEnumerable<string> GetDownloadManifest(string script) => CsvReader.Read(script, '\t').Select(row => row.Cells switch
    {
        ["say", _, _, _, _, { Length: > 0 } line, ..] => VoicesOf(line),
        ["bgchange", { Length: > 0 } picture, ..] => AssetBundleConstants.GetPictureBundleName(picture),
        ["portrait", { Length: > 0 } who, ..] => "characters/" + who.Trim().ToLowerInvariant(),
        [var command, { Length: > 0 } music, ..] when command.Trim() == "playBGM" => "bgm/" + music.Trim().ToLowerInvariant(),
        _ => "",
    }).Where(path => path != "").Distinct();
}
