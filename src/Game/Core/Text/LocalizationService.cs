using System.Globalization;

namespace Fallowmere.Core;

/// <summary>The texts that the player reads, in the player's language. A key without a text comes back as it is.</summary>
public static class LocalizationService
{
    public static string GetLocalizedText(string? enumKey) => SqlText.LoadSqlText(SqlText.DatabaseEnum.UI, enumKey);

    /// <summary>A whole sentence with places for the values: "{0}" and so on. "{girl}" and "{$G}" are the first one, too.</summary>
    public static string GetLocalizedText(string key, params object[] values)
    {
        string sentence = GetLocalizedText(key).Replace("{girl", "{0").Replace("{$G", "{0");
        try
        {
            return string.Format(CultureInfo.InvariantCulture, sentence, values);
        }
        catch (FormatException)
        {
            return sentence;   // a mod's; the build checks the game's own
        }
    }

    public static string GetLocalizedVNText(string? enumKey) => SqlText.LoadSqlText(SqlText.DatabaseEnum.VNTEXT, enumKey);
    public static string GetXMLLocalizedText(string? enumKey) => SqlText.LoadSqlText(SqlText.DatabaseEnum.XMLLOC, enumKey);

    /// <summary>"EN", "ZH", "CN", "RU" or "DE".</summary>
    public static string GetLangAbbr() => SqlText.GetLangAbbr();

    /// <summary>What a language calls itself.</summary>
    public static string GetLangAbbr(SqlText.Language language) => SqlText.GetCurrentLangAbbr(language);

    /// <summary>After the player has picked another language.</summary>
    public static void RefreshLanguage() => SqlText.LoadLanguageSetting();
}
