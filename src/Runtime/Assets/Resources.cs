namespace Fallowmere.Runtime;

/// <summary>
/// What comes with the game and is always at hand: built-in resources by their path, in any letter case, and whatever files and
/// code name as "bundle/Name".
/// </summary>
public static class Resources
{
    /// <summary>The bundle that holds the built-in resources, each under its whole path.</summary>
    public const string BundleName = "resources";

    static readonly Dictionary<string, AssetBundle?> Bundles = new(StringComparer.OrdinalIgnoreCase);

    static Resources() => RunState.OnReset(() =>
    {
        foreach (var bundle in Bundles.Values) bundle?.Unload(destroyLoaded: true);
        Bundles.Clear();
    });

    /// <summary>Null when there is none. Templates come as prototypes to copy.</summary>
    public static T? Load<T>(string path) where T : class =>
        Bundle(BundleName)?.Load<T>(path) ?? GameLoop.Current.Templates.Find(path) as T;

    public static AssetRequest LoadAsync<T>(string path) where T : class => new(Load<T>(path));

    /// <summary>By the name that templates use: "bundle/Name", or the path of a built-in resource.</summary>
    public static T? Find<T>(string name) where T : class
    {
        int end = name.LastIndexOf('/');
        return (end < 0 ? null : Bundle(name[..end])?.Load<T>(name[(end + 1)..])) ?? Load<T>(name);
    }

    /// <summary>Takes back the memory of pictures that have not been seen since the last call.</summary>
    public static void UnloadUnused() => Sprite.ReleaseUnused();

    // Kept apart from the bundles that the game opens and closes: a template stays good however often those change.
    static AssetBundle? Bundle(string name)
    {
        if (Bundles.TryGetValue(name, out var known)) return known;
        var content = GameLoop.Current.Content;
        string file = $"{AssetBundle.Folder}/{name}";
        return Bundles[name] = (content.Find(file) ?? content.Find(file + ".uhd")) is { } path ? AssetBundle.TryOpen(path) : null;
    }
}
