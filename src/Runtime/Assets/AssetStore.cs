namespace Fallowmere.Runtime;

/// <summary>
/// All bundles of a run, by name in any letter case. Installed packages come before what was shipped. Whoever asks gets the same bundle,
/// and so the same pictures. What was closed is opened again when asked for, anew if a package has come meanwhile.
/// </summary>
public sealed class AssetStore(ContentFiles shipped, string packages)
{
    /// <summary>Below the player's folder: a file a bundle, named like it.</summary>
    public const string PackageFolder = "GameDLC";

    /// <summary>Among the quality variants of a bundle, the one with the pictures themselves.</summary>
    const string WholeSize = ".uhd";

    readonly Dictionary<string, AssetBundle> bundles = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Come before all bundles.</summary>
    public LooseAssets? Loose { get; set; }

    static AssetStore() => RunState.OnReset(() => GameLoop.Current.Assets.UnloadAll());

    /// <summary>Null when there is no such bundle; one that cannot be read is reported too.</summary>
    public AssetBundle? Open(string name)
    {
        var known = bundles.GetValueOrDefault(name);
        if (known is { IsOpen: true }) return known;
        if (FindPackage(name) is { } package)
        {
            if (Open(name, package, known) is { } installed) return installed;
            Remove(package);
        }
        return shipped.Find($"{AssetBundle.Folder}/{name}") is { } path ? Open(name, path, known) : null;
    }

    /// <summary>Lets go of its file, which is about to be replaced. What was loaded lives on.</summary>
    public void Close(string name) => bundles.GetValueOrDefault(name)?.Unload(destroyLoaded: false);

    /// <summary>By a name without a quality.</summary>
    public AssetBundle? OpenWhole(string name) => Open(name) ?? Open(name + WholeSize);

    AssetBundle? Open(string name, string path, AssetBundle? known)
    {
        try
        {
            if (known is not null && known.Reopen(path)) return known;
            return bundles[name] = new AssetBundle(name, path, this);
        }
        catch (Exception error) when (error is IOException or InvalidDataException or FormatException or IndexOutOfRangeException or UnauthorizedAccessException)
        {
            RuntimeConsole.Error($"{path}: {error.Message}");
            return null;
        }
    }

    /// <summary>A damaged package is as good as none, and then it can be fetched again.</summary>
    static void Remove(string package)
    {
        try
        {
            PatientFiles.Delete(package);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            RuntimeConsole.Warning($"{package}: {error.Message}");
        }
    }

    // Packages have names in small letters. Names come from scripts and from the server too, so they must not lead out of the folder.
    string? FindPackage(string name)
    {
        string folder = Path.GetFullPath(packages) + Path.DirectorySeparatorChar, path = Path.GetFullPath(name.ToLowerInvariant(), folder);
        return path.StartsWith(folder, StringComparison.Ordinal) && File.Exists(path) ? path : null;
    }

    void UnloadAll()
    {
        foreach (var bundle in bundles.Values) bundle.Unload(destroyLoaded: true);
        bundles.Clear();
    }
}
