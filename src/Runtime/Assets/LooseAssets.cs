namespace Fallowmere.Runtime;

/// <summary>
/// Plain files that take the place of what a bundle has, or add to it: FOLDER/BUNDLE/Name.png for a picture, Name.txt or Name.bytes for a
/// text. Asked for by names, it answers only with files that were there when it was made.
/// </summary>
public sealed class LooseAssets(ContentFiles files, params string[] folders)
{
    /// <summary>Null for a file that is no picture.</summary>
    readonly Dictionary<string, Sprite?> pictures = [];

    /// <param name="original">What stands there without them. Another picture of it is as large, whatever its pixels.</param>
    public T? Find<T>(string bundle, string name, Func<T?> original) where T : class
    {
        if (typeof(T) == typeof(Sprite) && Find(bundle, name, ".png") is { } picture) return Picture(picture, original() as Sprite) as T;
        if (typeof(T) == typeof(TextAsset) && (Find(bundle, name, ".txt") ?? Find(bundle, name, ".bytes")) is { } text) return new TextAsset(name, File.ReadAllBytes(text)) as T;
        return original();
    }

    string? Find(string bundle, string name, string suffix) => folders.Select(folder => files.Find($"{folder}/{bundle}/{name}{suffix}")).FirstOrDefault(path => path is not null);

    Sprite? Picture(string path, Sprite? original)
    {
        if (pictures.TryGetValue(path, out var known)) return known ?? original;
        pictures[path] = known = Sprite.FromFile(path, original);
        if (known is null) RuntimeConsole.Error($"{path}: {Sprite.WhyNone}");
        return known ?? original;
    }
}
