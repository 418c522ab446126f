using System.Globalization;
using System.Text.RegularExpressions;

namespace Fallowmere.Core;

/// <summary>The texts that the player reads, in the player's language. A key without a text comes back as it is.</summary>
public static partial class LocalizationService
{
    public static string GetLocalizedText(string? enumKey) => SqlText.LoadSqlText(SqlText.DatabaseEnum.UI, enumKey);

    /// <summary>A whole sentence with places for the values: "{0}" and so on. "{girl}" and "{$G}" are the first one, too.</summary>
    public static string GetLocalizedText(string key, params object[] values)
    {
        string sentence = GetLocalizedText(key);
        return Fill(sentence, values) ?? sentence;
    }

    /// <summary>Null for a sentence that cannot be filled, as a mod may have one: the build checks the game's own.</summary>
    public static string? Fill(string sentence, params object[] values)
    {
        if (Endless.IsMatch(sentence)) return null;
        try
        {
            return string.Format(CultureInfo.InvariantCulture, sentence.Replace("{girl", "{0").Replace("{$G", "{0"), values);
        }
        catch (FormatException)
        {
            return null;
        }
    }

    [GeneratedRegex(@"\{(\d|girl|\$G)")]
    private static partial Regex Place { get; }

    /// <summary>A place that asks for hundreds of digits or blanks: with enough of them, one sentence takes all memory.</summary>
    [GeneratedRegex(@"\{(\d|girl|\$G)[^{}]*[,:][^{}]*\d{3}")]
    private static partial Regex Endless { get; }

    public const string CannotBeFilled = "has a place for a value that it never gets: there are {0} to {3}";

    /// <summary>Whether there can be a value for each of its places: no sentence gets more than four.</summary>
    public static bool CanBeFilled(string sentence) => !Place.IsMatch(sentence) || Fill(sentence, "", "", "", "") is not null;

    public static string GetLocalizedVNText(string? enumKey) => SqlText.LoadSqlText(SqlText.DatabaseEnum.VNTEXT, enumKey);
    public static string GetXMLLocalizedText(string? enumKey) => SqlText.LoadSqlText(SqlText.DatabaseEnum.XMLLOC, enumKey);

    /// <summary>"EN", "ZH", "CN", "RU" or "DE".</summary>
    public static string GetLangAbbr() => SqlText.GetLangAbbr();

    /// <summary>A number with digits behind its point, which is a comma in Russian and German.</summary>
    public static string WriteFraction(double number, string format) =>
        number.ToString(format, CultureInfo.InvariantCulture).Replace('.', GetLangAbbr() is "RU" or "DE" ? ',' : '.');

    /// <summary>What a language calls itself.</summary>
    public static string GetLangAbbr(SqlText.Language language) => SqlText.GetCurrentLangAbbr(language);

    /// <summary>After the player has picked another language.</summary>
    public static void RefreshLanguage() => SqlText.LoadLanguageSetting();
}
