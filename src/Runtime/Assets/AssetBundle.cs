using System.IO.Compression;
using System.Text;

namespace Fallowmere.Runtime;

/// <summary>
/// Named assets in one file, a zip. What was loaded stays the same object until the bundle is unloaded. Sprites outlive even
/// that: they take their pixels from the file again when somebody still draws them.
/// </summary>
public sealed class AssetBundle
{
    /// <summary>Where the bundles lie below the streaming assets.</summary>
    public const string Folder = "Bundles";

    /// <summary>
    /// A quality variant holds this entry alone: the bundle beside it that has the pictures, and how much of their size is
    /// declared ("backgrounds.uhd 0.25"). So pictures lie on the disk once.
    /// </summary>
    public const string VariantEntry = "variant";

    static readonly List<AssetBundle> All = [];   // that Open gave and nobody has unloaded

    readonly Lock gate = new();   // a zip has one reader at a time
    readonly Dictionary<string, List<string>> files = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, object> loaded = [];
    readonly string file;
    readonly float scale = 1;
    ZipArchive? archive;

    static AssetBundle() => RunState.OnReset(() =>
    {
        foreach (var bundle in All.ToArray()) bundle.Unload(destroyLoaded: true);
    });

    internal AssetBundle(string path)
    {
        Name = file = path;
        archive = ZipFile.OpenRead(path);
        if (archive.GetEntry(VariantEntry) is not null)
        {
            var words = Encoding.UTF8.GetString(Read(archive, VariantEntry)).Split(' ');
            archive.Dispose();
            file = Path.Combine(Path.GetDirectoryName(path) ?? "", Path.GetFileName(words[0]));
            scale = ValueReader.Number(words[1]);
            archive = ZipFile.OpenRead(file);
        }
        foreach (var entry in archive.Entries)
        {
            string name = Path.ChangeExtension(entry.FullName, null);
            if (!files.TryGetValue(name, out var sameName)) files[name] = sameName = [];
            sameName.Add(entry.FullName);
        }
    }

    /// <summary>The path it was opened by.</summary>
    public string Name { get; }

    /// <summary>Null when there is no such file; one that cannot be read is reported too.</summary>
    public static AssetBundle? Open(string path)
    {
        if (TryOpen(path) is not { } bundle) return null;
        All.Add(bundle);
        return bundle;
    }

    internal static AssetBundle? TryOpen(string path)
    {
        if (!File.Exists(path)) return null;
        try
        {
            return new AssetBundle(path);
        }
        catch (Exception error) when (error is IOException or InvalidDataException or FormatException or IndexOutOfRangeException or UnauthorizedAccessException)
        {
            RuntimeConsole.Error($"{path}: {error.Message}");
            return null;
        }
    }

    public bool Contains(string name) => files.ContainsKey(name);

    /// <summary>The asset of that name and type, in any letter case, or null. <c>Load&lt;object&gt;</c> takes any type.</summary>
    public T? Load<T>(string name) where T : class
    {
        if (!files.TryGetValue(name, out var sameName)) return null;
        foreach (var entry in sameName)
            if (AssetKinds.Of(entry) is var kind && kind.Type.IsAssignableTo(typeof(T)) && Load(entry, kind) is T asset) return asset;
        return null;
    }

    public AssetRequest LoadAsync<T>(string name) where T : class => new(Load<T>(name));

    /// <summary>Closes the file. What was loaded may live on, or else gives its memory back.</summary>
    public void Unload(bool destroyLoaded)
    {
        All.Remove(this);
        if (destroyLoaded)
            foreach (var asset in loaded.Values) (asset as Sprite)?.Release();
        loaded.Clear();
        lock (gate)
        {
            archive?.Dispose();
            archive = null;
        }
    }

    object? Load(string entry, AssetKinds.Kind kind)
    {
        if (loaded.TryGetValue(entry, out var known)) return known;
        var source = new AssetSource(Path.GetFileNameWithoutExtension(entry), $"{file}: {entry}", scale, () => Read(entry));
        try
        {
            if (kind.Load(source) is not { } asset) return null;
            return loaded[entry] = asset;
        }
        catch (Exception error)
        {
            RuntimeConsole.Error($"{source.Place}: {error.Message}");
            return kind.Type == typeof(Sprite) ? loaded[entry] = MissingSprite.Instance : null;
        }
    }

    byte[] Read(string entry)
    {
        lock (gate)
        {
            if (archive is not null) return Read(archive, entry);
            using var again = ZipFile.OpenRead(file);
            return Read(again, entry);
        }
    }

    static byte[] Read(ZipArchive archive, string entry)
    {
        var found = archive.GetEntry(entry) ?? throw new FileNotFoundException("no longer in the bundle");
        var bytes = new byte[found.Length];
        using var stream = found.Open();
        stream.ReadExactly(bytes);
        return bytes;
    }
}
