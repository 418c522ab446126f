/*
 * Checks which language the game picks and what its labels and sentences then say. The tests that
 * need texts start a GameRun and call SqlText.Init before the first lookup. To change the language
 * they write "v11LanguageSelected" into Preferences.Current and then call
 * LocalizationService.RefreshLanguage.
 */
using Fallowmere.Core;

namespace Fallowmere.Game.Tests.Core;

public sealed class TextDatabaseTests
{
    /// <summary>
    /// For Chinese the script or region decides: "zh-Hant-HK" and "zh-TW" give the traditional one,
    /// "zh-CN" the simplified one. French has no texts here and falls back to English.
    /// </summary>
    [Theory]
    [InlineData("de-DE", SqlText.Language.DEUTSCH)]
    [InlineData("ru", SqlText.Language.RUSSIAN)]
    [InlineData("zh-TW", SqlText.Language.TRADITIONALCHINESE)]
    [InlineData("zh-Hant-HK", SqlText.Language.TRADITIONALCHINESE)]
    [InlineData("zh-CN", SqlText.Language.SIMPLIFIEDCHINESE)]
    [InlineData("fr-FR", SqlText.Language.ENGLISH)]
    public void The_device_chooses_the_first_language(string device, SqlText.Language language) => Assert.Equal(language, SqlText.OfDevice(device));

    [Fact]
    public void Labels_follow_the_language_and_missing_texts_show_their_key()
    {
        using var run = new GameRun(("scenes/labels.xml", """
            <Scene><Object name="Screen"><Canvas />
              <Object name="Yes"><Label text="?" /><LocalizeText key="yesText" isUpperCase="true" /></Object>
              <Object name="Odd"><Label text="as it was" /><LocalizeText key="o'clock" /></Object>
            </Object></Scene>
            """));
        SqlText.Init();
        run.Open("labels");
        string Shown(string name) => run.Find("Screen/" + name).Need<Label>().Text;
        Assert.Equal("YES", Shown("Yes"));
        // A missing key has two outcomes: the label keeps the text it had, while GetLocalizedText
        // gives back the key. The apostrophe must not upset the lookup.
        Assert.Equal("as it was", Shown("Odd"));
        Assert.Equal("o'clock", LocalizationService.GetLocalizedText("o'clock"));

        Preferences.Current.SetInt("v11LanguageSelected", (int)SqlText.Language.RUSSIAN);
        // Labels already on the screen change here, without the scene being opened again.
        LocalizationService.RefreshLanguage();
        Assert.Equal("ДА", Shown("Yes"));
        Assert.False(SqlText.isGameDefaultLanguage);
    }

    [Theory]
    [InlineData(SqlText.Language.ENGLISH, "There is something new to talk about with Giselle.", "Go <color=#8f2f45>to the tavern</color>?")]
    [InlineData(SqlText.Language.RUSSIAN, "С Жизелью теперь есть о чём поговорить.", "Пойти <color=#8f2f45>в таверну</color>?")]
    [InlineData(SqlText.Language.DEUTSCH, "Mit Giselle gibt es etwas Neues zu bereden.", "Möchtest du <color=#8f2f45>ins Wirtshaus</color> gehen?")]
    public void A_sentence_asks_for_the_case_of_a_name(SqlText.Language language, string topics, string way)
    {
        using var run = new GameRun();
        SqlText.Init();
        Preferences.Current.SetInt("v11LanguageSelected", (int)language);
        LocalizationService.RefreshLanguage();
        // LocalizedName hands over a key and not a finished word, so the sentence can ask for the
        // form it needs: Russian gets "Жизелью" here, and "в таверну" for tavernText below.
        Assert.Equal(topics, LocalizationService.GetLocalizedText("newTopicsUnlockText", new LocalizedName("Giselle")));
        Assert.Equal(way, LocalizationService.GetLocalizedText("goToText", new LocalizedName("tavernText")));
    }

    [Fact]
    public void Texts_that_cannot_be_copied_are_there_and_leave_nothing_behind()
    {
        using var run = new GameRun();
        string home = run.Host.PersistentFolder;
        // A folder takes the place of the file "localized.sq". With another folder inside it is
        // not empty, so a plain delete would not remove it either.
        Directory.CreateDirectory(Path.Combine(home, "localized.sq", "in the way"));
        SqlText.Init();
        Assert.Equal("Yes", LocalizationService.GetLocalizedText("yesText"));
        // The copy that failed must not leave its half-way "*.new" file.
        Assert.Empty(Directory.GetFiles(home, "*.new"));
    }
}
