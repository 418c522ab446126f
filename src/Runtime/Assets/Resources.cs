namespace Fallowmere.Runtime;

/// <summary>
/// What is always at hand: built-in resources by their path, in any letter case, and whatever files and code name as "bundle/Name".
/// </summary>
public static class Resources
{
    /// <summary>The bundle that holds the built-in resources, each under its whole path.</summary>
    public const string BundleName = "resources";

    /// <summary>Null when there is none. Templates come as prototypes to copy.</summary>
    public static T? Load<T>(string path) where T : class =>
        GameLoop.Current.Assets.Open(BundleName)?.Load<T>(path) ?? GameLoop.Current.Templates.Find(path) as T;

    public static AssetRequest LoadAsync<T>(string path) where T : class => new(Load<T>(path));

    /// <summary>By the name that templates use: "bundle/Name", or the path of a built-in resource.</summary>
    public static T? Find<T>(string name) where T : class
    {
        int end = name.LastIndexOf('/');
        var assets = GameLoop.Current.Assets;
        T? Bundled() => end < 0 ? null : assets.OpenWhole(name[..end])?.Load<T>(name[(end + 1)..]);
        return (end < 0 || assets.Loose is not { } loose ? Bundled() : loose.Find(name[..end], name[(end + 1)..], Bundled)) ?? Load<T>(name);
    }

    /// <summary>Takes back the memory of pictures that have not been seen since the last call.</summary>
    public static void UnloadUnused() => Pixels.ReleaseUnused();

    /// <summary>Of all that cannot be seen now: in the dark, when one picture takes the place of another.</summary>
    /// <param name="keepPrepared">What has been prepared is still to come.</param>
    public static void UnloadUnseen(bool keepPrepared) => Pixels.ReleaseUnseen(GameLoop.Current.Scenes.DecodeAhead, keepPrepared);
}
