using System.Text.RegularExpressions;
using Fallowmere.Extras;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Core;

/// <summary>
/// Hands out all content: built-in resources, enciphered text assets and what lies in bundles. Nothing missing raises; it gives
/// null and a line in the log. All bundles are closed with each scene, except that of the music that plays.
/// </summary>
public sealed partial class AssetService : KRVSingletonBase<AssetService>
{
    /// <summary>By the name they were opened under, quality included.</summary>
    readonly Dictionary<string, AssetBundle> m_bundles = [];

    /// <summary>By the bundle name that the caller gave, then by asset name.</summary>
    readonly Dictionary<string, Dictionary<string, object>> m_CachedAssets = [];

    [GeneratedRegex(@"CH(\d+)S")]
    private static partial Regex voiceRegex { get; }

    // ---- Built-in resources ----

    public T? GetRegularAsset<T>(string path) where T : class
    {
        var asset = Resources.Load<T>(path);
        if (asset is null) RuntimeConsole.Error("ASSET DOES NOT EXIST!: " + path);
        return asset;
    }

    public object? LoadFromResource(string folder, string fileName)
    {
        string path = folder == "" || folder.EndsWith('/') ? folder + fileName : $"{folder}/{fileName}";
        var asset = Resources.Load<object>(path);
        if (asset is null) D.Error("LOADING ASSETS THAT DOES NOT EXISTS EVEN IN RESOURCE FOLDER: " + path);
        return asset;
    }

    /// <summary>The plain text of a data table or story script. One that is damaged raises.</summary>
    public string? GetEncryptedFileData(string bundle, string assetName) => ModService.Instance?.Script(bundle, assetName)
        ?? (LoadFromResource("generated/" + bundle, assetName) is TextAsset asset ? KRVBaseUtilities.DecryptVNScenes(asset.Text) : null);

    /// <summary>A data table of a player's mod, or null. Whoever asks must bear a damaged one.</summary>
    public string? TryLoadXMLExternally(string path) => ModService.Instance?.Table(path);

    // ---- Assets in bundles ----

    /// <summary>What nearly every screen uses: from the cache, the bundle or, failing these, the bundle of stand-ins.</summary>
    public T? GetRegularAsset<T>(string bundle, string assetName, bool cache = false, AssetUse use = AssetUse.DEFAULT) where T : class
    {
        if (m_CachedAssets.GetValueOrDefault(bundle)?.GetValueOrDefault(assetName) is { } cached) return cached as T;
        var asset = LoadObjectFromBundle<T>(bundle, assetName) ?? LoadObjectFromBundle<T>(AssetBundleConstants.DEMO_ASSETS, assetName);
        if (asset is null)
        {
            D.Error("LOADING ASSETS THAT DOES NOT EXISTS EVEN IN DEMO ASSETS: " + assetName);
            return null;
        }
        if (!cache) return asset;
        if (!m_CachedAssets.TryGetValue(bundle, out var assets)) m_CachedAssets[bundle] = assets = [];
        assets.TryAdd(assetName, asset);
        return asset;
    }

    public T? LoadObjectFromBundle<T>(string bundle, string assetName) where T : class =>
        GameLoop.Current.Assets.Loose is { } loose ? loose.Find(bundle, assetName, () => LoadBundled<T>(bundle, assetName)) : LoadBundled<T>(bundle, assetName);

    T? LoadBundled<T>(string bundle, string assetName) where T : class
    {
        string name = PostProcessBundleVariantName(bundle.ToLowerInvariant());
        if (string.IsNullOrEmpty(assetName))
        {
            RuntimeConsole.Warning("Loading null asset in " + name);
            return null;
        }
        if (LoadAndGetBundle(name) is { } open) return open.Load<T>(assetName);
        Log("AssetBundle Not Found: " + name);
        return null;
    }

    /// <summary>Null when neither the bundle nor that of stand-ins has it.</summary>
    public LoadAssetOperationFull? LoadObjectFromBundleAsync<T>(string bundle, string assetName) where T : class
    {
        string name = PostProcessBundleVariantName(bundle);
        if (LoadAndGetBundle(name) is { } open && open.Contains(assetName)) return new(open.LoadAsync<T>(assetName));
        return name == AssetBundleConstants.DEMO_ASSETS ? null : LoadObjectFromBundleAsync<T>(AssetBundleConstants.DEMO_ASSETS, assetName);
    }

    /// <summary>A voice clip of the story, such as "CH3S2_14".</summary>
    public T? GetVoiceFileAsset<T>(string resourceName) where T : class
    {
        if (string.IsNullOrEmpty(resourceName))
        {
            D.Error("ERROR TRYING TO LOAD VOICE FILE WITH NO RESOURCE NAME");
            return null;
        }
        if (!int.TryParse(voiceRegex.Match(resourceName).Groups[1].Value, out _))
        {
            D.Error("ERROR TRYING TO LOAD INVALID VOICE FILE NAME: " + resourceName);
            return null;
        }
        var clip = LoadObjectFromBundle<T>("vf", resourceName) ?? LoadObjectFromBundle<T>(AssetBundleConstants.DEMO_ASSETS, resourceName);
        if (clip is null) D.Error("LOADING ASSETS THAT DOES NOT EXISTS EVEN IN DEMO ASSETS: VOICE FILE:" + resourceName);
        return clip;
    }

    // ---- Bundles ----

    /// <summary>The name to open: with the suffix of the chosen picture quality where the bundle has several.</summary>
    public string PostProcessBundleVariantName(string bundle)
    {
        string name = bundle.ToLowerInvariant();
        if (name.Contains("bgm/") || name.Contains(@"bgm\")) return bundle;
        if (!AssetBundleConstants.AssetBundleWithVariant.Contains(bundle) && !(name.Contains("spine") && name.Contains("cg"))) return bundle;
        return bundle + Preferences.Current.GetInt(GameData.PLAYER_PREFS_VERSION + GameConstants.T_QUALITY_LEVEL, 3) switch
        {
            3 => ".fhd",
            0 => ".sd",
            _ => ".uhd",
        };
    }

    /// <summary>By how much its pictures are declared too small in the chosen quality.</summary>
    public float VariantScale(string bundle) => PostProcessBundleVariantName(bundle)[bundle.Length..] switch
    {
        ".sd" => 4,
        ".fhd" => 2,
        _ => 1,
    };

    /// <summary>A missing bundle is looked for again each time.</summary>
    public AssetBundle? LoadAndGetBundle(string name)
    {
        if (GameLoop.Current.Assets.Open(name) is { } bundle) return m_bundles[name] = bundle;
        D.Error("WARNING TRYING TO LOAD A BUNDLE THAT DOES NOT EVEN EXIST: " + name);
        return null;
    }

    /// <param name="force">Also gives back what was loaded from it.</param>
    public void UnloadBundle(string name, bool force)
    {
        if (!m_bundles.Remove(name, out var bundle))
        {
            D.Error("ERROR TRYING TO UNLOAD BUNDLE THAT IS NOT LOADED");
            return;
        }
        bundle.Unload(force);
    }

    public void UnloadAllBundles(bool force)
    {
        if (force) ClearAllAssetBundleCaches();
        string? playing = SoundService.Instance?.lastBGMPlayed;
        foreach (string name in m_bundles.Keys.Where(name => name != playing).ToArray()) UnloadBundle(name, force);
    }

    public void UnloadUnusedAssetsFromResource(bool includeBundles, bool force)
    {
        if (includeBundles) UnloadAllBundles(force);
        Resources.UnloadUnseen(keepPrepared: true);
        GameLoop.Current.Host.CollectGarbage();
    }

    public void ClearAllAssetBundleCaches() => m_CachedAssets.Clear();
    public void ClearAssetBundleCache(string bundle) => m_CachedAssets.Remove(bundle);

    static void Log(string text)
    {
        D.Error(text);
        RuntimeConsole.Error(text);
    }
}

/// <summary>One asset of a bundle on its way.</summary>
public sealed class LoadAssetOperationFull(AssetRequest request)
{
    public bool IsDone => request.IsDone;

    /// <summary>Null until it is done, and when it is of another type.</summary>
    public T? GetAsset<T>() where T : class => IsDone ? request.Asset as T : null;
}
