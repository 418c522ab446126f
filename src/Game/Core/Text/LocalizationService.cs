namespace Fallowmere.Core;

/// <summary>The texts that the player reads, in the player's language. A key without a text comes back as it is.</summary>
public static class LocalizationService
{
    public static string GetLocalizedText(string? enumKey) => SqlText.LoadSqlText(SqlText.DatabaseEnum.UI, enumKey);
    public static string GetLocalizedVNText(string? enumKey) => SqlText.LoadSqlText(SqlText.DatabaseEnum.VNTEXT, enumKey);
    public static string GetXMLLocalizedText(string? enumKey) => SqlText.LoadSqlText(SqlText.DatabaseEnum.XMLLOC, enumKey);

    /// <summary>"EN", "ZH", "CN", "RU" or "DE".</summary>
    public static string GetLangAbbr() => SqlText.GetLangAbbr();

    /// <summary>What a language calls itself.</summary>
    public static string GetLangAbbr(SqlText.Language language) => SqlText.GetCurrentLangAbbr(language);

    /// <summary>After the player has picked another language.</summary>
    public static void RefreshLanguage() => SqlText.LoadLanguageSetting();
}
