namespace Fallowmere.Core;

public enum AssetBundleTag
{
    SOUND_ASSETS, VOICE_ASSETS, TEXT_FILES, DEMO_ASSETS, SPRITE_ASSETS, PREFAB_ASSETS, ACT_1_ASSETS, ACT_2_ASSETS, ACT_3_ASSETS, ACT_4_ASSETS,
    ROZERA_CGS, RUZARU_CGS, VEL_CGS, BEATRICE_CGS, GESELLE_CGS, OTHER_CGS, BACKGROUNDS, CAMPAIGN_ASSETS, VN_SCENES, NONE,
}

/// <summary>What an asset is asked for. Says so to the reader; the load is the same for all.</summary>
public enum AssetUse { DEFAULT, VN_SCENE, SCENE_CONDITIONS, EXPRESSION, GREETINGS, CAMPAIGN }

/// <summary>The names of the bundles, and which of them exist in several picture qualities.</summary>
public static class AssetBundleConstants
{
    public const string
        SOUND_ASSETS = "sounds",
        VOICE_ASSETS = "va/partial",
        TEXT_FILES = "textfiles",
        DEMO_ASSETS = "demoresources",   // stands in for whatever another bundle lacks
        THUMBS = "spine/thumbs",
        SPRITE_ASSETS = "sprites2",
        SPRITENV_ASSETS = "spritesnv",
        PREFAB_ASSETS = "prefabs",
        ITEMS = "inventoryitems",
        ACT_1_ASSETS = "act1",
        ACT_2_ASSETS = "act2",
        ACT_3_ASSETS = "act3",
        ACT_4_ASSETS = "act4",
        SERENA_SHOP = "va/serenashop",
        ROZERA_CGS = "rozeracgs",
        RUZARU_CGS = "ruzarucgs",
        VEL_CGS = "velcgs",
        BEATRICE_CGS = "beatricecgs",
        GESELLE_CGS = "gesellecgs",
        OTHER_CGS = "cg",
        BACKGROUNDS = "backgrounds",
        CAMPAIGN_SPRITES = "campaignsprites",
        CAMPAIGN_PREFABS = "campaignprefabs",
        VN_SCENES = "vnscenes",
        CAMPAIGN = "campaign",
        FOCUS_OBJ = "focusobjects",
        DEBUG = "debug";

    static readonly string[] ByTag =
    [
        SOUND_ASSETS, VOICE_ASSETS, TEXT_FILES, DEMO_ASSETS, SPRITE_ASSETS, PREFAB_ASSETS, ACT_1_ASSETS, ACT_2_ASSETS, ACT_3_ASSETS, ACT_4_ASSETS,
        ROZERA_CGS, RUZARU_CGS, VEL_CGS, BEATRICE_CGS, GESELLE_CGS, OTHER_CGS, BACKGROUNDS, CAMPAIGN_SPRITES, VN_SCENES,
    ];

    static readonly HashSet<string> _assetBundleWithVariant = [];

    static AssetBundleConstants() => RunState.OnReset(_assetBundleWithVariant.Clear);

    public static IReadOnlySet<string> AssetBundleWithVariant
    {
        get
        {
            if (_assetBundleWithVariant.Count == 0) ParseRawAssetBundleVariantsManifest();
            return _assetBundleWithVariant;
        }
    }

    /// <summary>Empty for <see cref="AssetBundleTag.NONE"/>.</summary>
    public static string GetAssetBundleString(AssetBundleTag tag) => ByTag.ElementAtOrDefault((int)tag) ?? "";

    /// <summary>Where the story images of a heroine lie.</summary>
    public static AssetBundleTag GetAssetBundleTagFromCGString(string owner) => owner.ToLowerInvariant() switch
    {
        "rozy" => AssetBundleTag.ROZERA_CGS,
        "beatrice" => AssetBundleTag.BEATRICE_CGS,
        "giselle" => AssetBundleTag.GESELLE_CGS,
        "ruzaru" => AssetBundleTag.RUZARU_CGS,
        "vel" => AssetBundleTag.VEL_CGS,
        _ => AssetBundleTag.OTHER_CGS,
    };

    /// <summary>A picture behind a story that is fetched only for it has a bundle of its own.</summary>
    public static string GetPictureBundleName(string picture) => "spine/" + picture.Trim().ToLowerInvariant();

    /// <summary>The scene in the name of a voice clip: "voice/INTRO_ROZY_001.ogg" lies in the bundle of INTRO.</summary>
    public static string GetVABundleName(string path)
    {
        string file = Path.GetFileName(path.Replace('\\', '/'));
        int end = file.IndexOf('_');
        return end < 0 ? file : file[..end].Trim();
    }

    // One bundle a line, "name|1".
    static void ParseRawAssetBundleVariantsManifest()
    {
        foreach (string line in GetRawAssetBundleVariantsManifest().Split('\n'))
            if (line.Trim().Split('|') is [var name, "1", ..]) _assetBundleWithVariant.Add(name);
    }

    static string GetRawAssetBundleVariantsManifest() => Resources.Load<TextAsset>("AssetBundleVariantsData")?.Text ?? "";
}
