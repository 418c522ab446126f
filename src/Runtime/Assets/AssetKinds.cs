namespace Fallowmere.Runtime;

/// <summary>Where an asset comes from.</summary>
/// <param name="Place">Bundle and file, for messages.</param>
/// <param name="ReadFirst">So many bytes at most, on any thread, also when the bundle has been closed since.</param>
public sealed record AssetSource(string Name, string Place, Func<int, byte[]> ReadFirst)
{
    public byte[] Read() => ReadFirst(int.MaxValue);
    public Stream Open() => new MemoryStream(Read(), writable: false);
}

/// <summary>What the files of a bundle become, by their suffix. One without an entry here is a text asset.</summary>
public static class AssetKinds
{
    /// <summary>An object template, as in the folder of templates.</summary>
    public const string TemplateSuffix = ".template";

    internal readonly record struct Kind(Type Type, Func<AssetSource, object?> Load);

    static readonly Kind Text = new(typeof(TextAsset), source => new TextAsset(source.Name, source.Read()));

    static readonly Dictionary<string, Kind> Kinds = new(StringComparer.OrdinalIgnoreCase)
    {
        [SpriteFile.Suffix] = new(typeof(Sprite), SpriteFile.Load),
        [".ogg"] = new(typeof(AudioClip), source => new AudioClip(source)),
        [".curve"] = new(typeof(Curve), source => Curve.Parse(new StreamReader(source.Open()).ReadToEnd())),
        [TemplateSuffix] = new(typeof(SceneObject), source => GameLoop.Current.Templates.Read(source)),
    };

    /// <summary>Once a process, before anything is loaded.</summary>
    public static void Register<T>(string suffix, Func<AssetSource, T> load) where T : class => Kinds[suffix] = new(typeof(T), load);

    internal static Kind Of(string file) => Kinds.GetValueOrDefault(Path.GetExtension(file), Text);
}
