using Fallowmere.Core;

namespace Fallowmere.Game.Tests.Core;

public sealed class TextDatabaseTests
{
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
        Assert.Equal("as it was", Shown("Odd"));
        Assert.Equal("o'clock", LocalizationService.GetLocalizedText("o'clock"));

        Preferences.Current.SetInt("v11LanguageSelected", (int)SqlText.Language.RUSSIAN);
        LocalizationService.RefreshLanguage();
        Assert.Equal("ДА", Shown("Yes"));
        Assert.False(SqlText.isGameDefaultLanguage);
    }
}
