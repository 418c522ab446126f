using System.Globalization;

namespace Fallowmere.Core;

/// <summary>Fixed rules, names of settings, and the economy values that the server may change at sign-in.</summary>
public static partial class GameConstants
{
    public const int GAME_AUTOSAVE_SAVE_SLOT = 1001;
    public const string SQLITE_DB_FILE_NAME = "localized.sq", VNTEXT_DB_FILE_NAME = "vntext.sq", XMLLOC_DB_FILE_NAME = "xmlloc.sq";

    public const string MUSIC_STORAGE_PATH = "MusicRoom";
    public const string PLAYER_NAME = "playerName", IS_OVERSLEEP = "overSleep";
    public const int DEF_STAT_MAX_LVL = 10;

    public static string SCENE_MAIN_MENU => "mainMenuMobileScene";

    // The secrets of the build.
    public static string SECURITY_SALT => BuildKeys.Current.SECURITY_SALT;
    public static string ENCRYPT_SALT => BuildKeys.Current.ENCRYPT_SALT;
    public static string ENCRYPT_IV => BuildKeys.Current.ENCRYPT_IV;

    // Cooldowns are in hours, costs in gems.
    public static int DAILY_LOGIN_COOLDOWN { get; set; } = 21;
    public static int VUVAD_MILK_COOLDOWN { get; set; } = 21;
    public static int DAILY_GACHA_COOLDOWN { get; set; } = 21;
    public static int GEM_ADS_LIMIT { get; set; } = 5;
    public static int ENERGY_ADS_LIMIT { get; set; } = 5;
    public static int GEM_TO_ENERGY_COST { get; set; } = 25;
    public static int GEM_TO_GOLD_COST { get; set; } = 5;
    public static int DEF_T1_ROLL_COST { get; set; } = 20;
    public static int DEF_T2_ROLL_COST { get; set; } = 60;
    public static int DEF_T3_ROLL_COST { get; set; } = 120;
    public static int DEF_T4_ROLL_COST { get; set; } = 160;
    public static int GEM_TO_GOLD_REWARD_1 { get; set; } = 10;
    public static int GEM_TO_GOLD_REWARD_2 { get; set; } = 30;
    public static int GEM_TO_GOLD_REWARD_3 { get; set; } = 60;
    public static int GEM_TO_GOLD_REWARD_4 { get; set; } = 80;
    public static int GEM_AD_GEMS { get; set; } = 1;

    static readonly (string Key, Action<int> Set)[] ServerValues =
    [
        ("DAILY_LOGIN_COOLDOWN", value => DAILY_LOGIN_COOLDOWN = value),
        ("MILK_COOLDOWN", value => VUVAD_MILK_COOLDOWN = value),
        ("GACHA_COOLDOWN", value => DAILY_GACHA_COOLDOWN = value),
        ("GEM_AD_LIMIT", value => GEM_ADS_LIMIT = value),
        ("ENERGY_AD_LIMIT", value => ENERGY_ADS_LIMIT = value),
        ("ENERGY_RECOVER_COST", value => GEM_TO_ENERGY_COST = value),
        ("GEM_TO_GOLD_COST", value => GEM_TO_GOLD_COST = value),
        ("GACHA_ROLL_COST_1", value => DEF_T1_ROLL_COST = value),
        ("GACHA_ROLL_COST_2", value => DEF_T2_ROLL_COST = value),
        ("GACHA_ROLL_COST_3", value => DEF_T3_ROLL_COST = value),
        ("GACHA_ROLL_COST_4", value => DEF_T4_ROLL_COST = value),
        ("GEM_TO_GOLD_REWARD_1", value => GEM_TO_GOLD_REWARD_1 = value),
        ("GEM_TO_GOLD_REWARD_2", value => GEM_TO_GOLD_REWARD_2 = value),
        ("GEM_TO_GOLD_REWARD_3", value => GEM_TO_GOLD_REWARD_3 = value),
        ("GEM_TO_GOLD_REWARD_4", value => GEM_TO_GOLD_REWARD_4 = value),
        ("GEM_AD_GEMS", value => GEM_AD_GEMS = value),
    ];

    /// <summary>Stops with an error at the first key that is missing or no whole number.</summary>
    public static void UpdateValuesFromServer(IReadOnlyDictionary<string, object?> ret)
    {
        foreach (var (key, set) in ServerValues)
            set(int.Parse(Convert.ToString(ret[key], CultureInfo.InvariantCulture) ?? "", CultureInfo.InvariantCulture));
    }

    /// <summary>The gold that the chest asks for each draw, by how far the squire has come with the heroines, from 0.</summary>
    public static int RollCost(int arc) => arc switch
    {
        <= 0 => DEF_T1_ROLL_COST,
        1 => DEF_T2_ROLL_COST,
        2 => DEF_T3_ROLL_COST,
        _ => DEF_T4_ROLL_COST,
    };

    /// <summary>The gold that a gem exchange gives in a story arc from 1 to 4.</summary>
    public static int ArcToGoldCoin(int arc) => arc switch
    {
        <= 1 => GEM_TO_GOLD_REWARD_1,
        2 => GEM_TO_GOLD_REWARD_2,
        3 => GEM_TO_GOLD_REWARD_3,
        _ => GEM_TO_GOLD_REWARD_4,
    };
}
