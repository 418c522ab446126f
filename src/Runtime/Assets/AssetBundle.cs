using System.IO.Compression;
using System.Text;

namespace Fallowmere.Runtime;

/// <summary>
/// Named assets in one file, a zip. A picture stays the same object for the whole run, and takes its pixels from the file again when
/// somebody draws it after the bundle has been closed. Anything else is the same until then.
/// </summary>
public sealed class AssetBundle
{
    /// <summary>Where the bundles lie below the streaming assets.</summary>
    public const string Folder = "Bundles";

    /// <summary>
    /// A quality variant holds this entry alone: the bundle that has the pictures, and how much of their size is declared
    /// ("backgrounds.uhd 0.25"). So pictures lie on the disk once, and in memory too.
    /// </summary>
    public const string VariantEntry = "variant";

    readonly Lock gate = new();   // a zip has one reader at a time
    readonly Dictionary<string, List<string>> files = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, object> loaded = [];
    readonly Dictionary<Sprite, Sprite> scaled = [];
    readonly string file;
    readonly DateTime written;
    readonly Func<AssetBundle?>? whole;
    readonly float scale = 1;
    ZipArchive? archive;

    internal AssetBundle(string name, string path, AssetStore store)
    {
        (Name, file, written) = (name, path, File.GetLastWriteTimeUtc(path));
        archive = Open(path);
        if (archive.GetEntry(VariantEntry) is not null)
        {
            var words = Encoding.UTF8.GetString(Read(archive, VariantEntry)).Split(' ');
            string wholeName = name[..(name.LastIndexOf('/') + 1)] + words[0];
            whole = () => store.Open(wholeName);
            scale = ValueReader.Number(words[1]);
        }
        foreach (var entry in archive.Entries)
        {
            string asset = Path.ChangeExtension(entry.FullName, null);
            if (!files.TryGetValue(asset, out var sameName)) files[asset] = sameName = [];
            sameName.Add(entry.FullName);
        }
    }

    /// <summary>That it was opened by.</summary>
    public string Name { get; }

    internal bool IsOpen => archive is not null;

    public IEnumerable<string> Names => whole is null ? files.Keys : whole()?.Names ?? [];
    public bool Contains(string name) => whole is null ? files.ContainsKey(name) : whole()?.Contains(name) == true;

    /// <summary>The asset of that name and type, in any letter case, or null. <c>Load&lt;object&gt;</c> takes any type.</summary>
    public T? Load<T>(string name) where T : class
    {
        if (whole is not null) return Variant(whole()?.Load<T>(name)) as T;
        if (!files.TryGetValue(name, out var sameName)) return null;
        foreach (var entry in sameName)
            if (AssetKinds.Of(entry) is var kind && kind.Type.IsAssignableTo(typeof(T)) && Load(entry, kind) is T asset) return asset;
        return null;
    }

    public AssetRequest LoadAsync<T>(string name) where T : class => new(Load<T>(name));

    /// <summary>Closes the file. What was loaded may live on, or else gives its memory back.</summary>
    public void Unload(bool destroyLoaded)
    {
        foreach (var (entry, asset) in loaded.ToArray())
        {
            if (asset is not Sprite sprite) loaded.Remove(entry);
            else if (destroyLoaded) sprite.Release();
        }
        lock (gate)
        {
            archive?.Dispose();
            archive = null;
        }
    }

    /// <summary>False when the file is no longer the one that was read.</summary>
    internal bool Reopen(string path)
    {
        if (path != file || File.GetLastWriteTimeUtc(path) != written) return false;
        archive = Open(file);
        return true;
    }

    /// <summary>One that has just been installed may still be looked at by a virus scanner.</summary>
    static ZipArchive Open(string file) => PatientFiles.Try(() => ZipFile.OpenRead(file));

    object? Variant(object? asset)
    {
        if (asset is not Sprite sprite || sprite == MissingSprite.Instance) return asset;
        if (!scaled.TryGetValue(sprite, out var known)) scaled[sprite] = known = sprite.Scaled(scale);
        return known;
    }

    object? Load(string entry, AssetKinds.Kind kind)
    {
        if (loaded.TryGetValue(entry, out var known)) return known;
        var source = new AssetSource(Path.GetFileNameWithoutExtension(entry), $"{file}: {entry}", most => Read(entry, most));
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

    byte[] Read(string entry, int most)
    {
        lock (gate)
        {
            if (archive is not null) return Read(archive, entry, most);
            using var again = Open(file);
            return Read(again, entry, most);
        }
    }

    static byte[] Read(ZipArchive archive, string entry, int most = int.MaxValue)
    {
        var found = archive.GetEntry(entry) ?? throw new FileNotFoundException("no longer in the bundle");
        var bytes = new byte[Math.Min(found.Length, most)];
        using var stream = found.Open();
        stream.ReadExactly(bytes);
        return bytes;
    }
}
