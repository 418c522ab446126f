using Fallowmere.Extras;

namespace Fallowmere.Core;

/// <summary>
/// The texts of the game in the player's language: three databases with a column a language. A key without a text comes back as it
/// is, and before <see cref="Init"/> every key does.
/// </summary>
public static class SqlText
{
    public enum Language { DEFAULT, ENGLISH, TRADITIONALCHINESE, SIMPLIFIEDCHINESE, RUSSIAN, DEUTSCH }

    /// <summary>Interface, story, and the texts of the data tables.</summary>
    public enum DatabaseEnum { UI, VNTEXT, XMLLOC }

    static readonly (string Column, string Name)[] Languages =
    [
        ("EN", "Default"), ("EN", "English"), ("ZH", "繁體中文"), ("CN", "简体中文"), ("RU", "Русский"), ("DE", "Deutsch"),
    ];

    static readonly string[] Files = [GameConstants.SQLITE_DB_FILE_NAME, GameConstants.VNTEXT_DB_FILE_NAME, GameConstants.XMLLOC_DB_FILE_NAME];
    static readonly Dictionary<DatabaseEnum, TextDatabase> s_sqlDb = [];
    static Language s_languageID;

    static SqlText() => RunState.OnReset(() =>
    {
        s_sqlDb.Clear();
        s_languageID = Language.DEFAULT;
        isInitialized = false;
        OnLanguageChanged.Clear();
    });

    public static readonly GameEvent OnLanguageChanged = new();

    public static bool isInitialized { get; private set; }

    /// <summary>Then the English texts of the data tables serve, without a look-up.</summary>
    public static bool isGameDefaultLanguage => s_languageID is Language.DEFAULT or Language.ENGLISH;

    /// <summary>From now on there are texts. Calling it again does nothing.</summary>
    public static void Init()
    {
        if (isInitialized) return;
        isInitialized = true;
        foreach (var database in Enum.GetValues<DatabaseEnum>()) s_sqlDb[database] = new TextDatabase(Files[(int)database]);
    }

    // ---- Looking up ----

    public static string LoadSqlText(DatabaseEnum database, string? key)
    {
        if (string.IsNullOrEmpty(key)) return "";
        return isInitialized && (TextOfMods(key) ?? s_sqlDb[database].Find(key, GetLangAbbr())) is { Length: > 0 } text ? text : key;
    }

    /// <summary>Comes before all that the game itself says.</summary>
    public static string? TextOfMods(string key) => ModService.Instance?.Text(key, GetLangAbbr());

    /// <summary>All keys of the game, with the English that was translated.</summary>
    public static Dictionary<string, string> InEnglish => s_sqlDb.Values.SelectMany(database => database.All).DistinctBy(text => text.Key).ToDictionary();

    // ---- Languages ----

    /// <summary>Such as "EN".</summary>
    public static IEnumerable<string> Columns => Languages.Select(language => language.Column).Distinct();

    /// <summary>The column of a language.</summary>
    public static string GetLangAbbr(Language l) => Of(l).Column;
    public static string GetLangAbbr() => GetLangAbbr(s_languageID);

    /// <summary>What a language calls itself.</summary>
    public static string GetCurrentLangAbbr(Language l) => Of(l).Name;
    public static string GetCurrentLangAbbr() => GetCurrentLangAbbr(s_languageID);

    static (string Column, string Name) Of(Language l) => Languages.ElementAtOrDefault((int)l) is { Column: not null } known ? known : Languages[(int)Language.ENGLISH];

    /// <summary>Takes the language that the player has set, or else that of the device.</summary>
    public static void LoadLanguageSetting()
    {
        var set = (Language)Preferences.Current.GetInt(GameData.PLAYER_PREFS_VERSION + GameConstants.LANG_SELECTED);
        if (set == Language.DEFAULT)
        {
            D.Warn("Language is NOT set, using phone settings!");
            set = OfDevice(GameLoop.Current.Host.Language);
        }
        s_languageID = set;
        OnLanguageChanged.Invoke();
    }

    /// <summary>As if the player had set it.</summary>
    /// <param name="column">Such as "RU".</param>
    public static void Choose(string column)
    {
        int language = Array.FindIndex(Languages, 1, known => known.Column.Equals(column, StringComparison.OrdinalIgnoreCase));
        if (language < 0) throw new ArgumentException($"'{column}' is none of {string.Join(", ", Languages.Skip(1).Select(known => known.Column))}");
        Preferences.Current.SetInt(GameData.PLAYER_PREFS_VERSION + GameConstants.LANG_SELECTED, language);
        LoadLanguageSetting();
    }

    /// <param name="device">Such as "zh-TW".</param>
    public static Language OfDevice(string device) => device.Split('-')[0] switch
    {
        "de" => Language.DEUTSCH,
        "ru" => Language.RUSSIAN,
        "zh" => device.Contains("Hant") || device is "zh-TW" or "zh-HK" or "zh-MO" ? Language.TRADITIONALCHINESE : Language.SIMPLIFIEDCHINESE,
        _ => Language.ENGLISH,
    };
}
