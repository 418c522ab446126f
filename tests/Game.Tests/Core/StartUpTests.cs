/*
 * Takes the game from its first scene to the title and checks what start-up has read, written or
 * told by then. Start builds a game with both scenes, and a test may add files or name a home
 * directory where preferences last from one run to the next. Loading goes on over many frames, so
 * the tests run frames or wait for a condition before they look.
 */
using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Game.Tests.Core;

public sealed class StartUpTests
{
    /// <summary>
    /// The plate is inactive at first. Start-up has to switch it on for the message in its label to
    /// be seen.
    /// </summary>
    const string First = """
        <Scene>
          <Object name="Scenes"><SceneService /></Object><Object name="Http"><HttpService /></Object><Object name="Server"><ServerService /></Object><Object name="Assets"><AssetService /></Object><Object name="State"><GameStateManager /></Object>
          <Object name="Camera"><Camera /><TransitionHandler /></Object>
          <Object name="StartUp"><MobileStartupController problem="/Screen/Plate/Problem" /><SignIn asGuest="true" /></Object>
          <Object name="Screen"><Canvas /><Object name="Plate" active="false"><Object name="Problem"><Label /></Object></Object></Object>
        </Scene>
        """;
    const string Title = """<Scene><Object name="Camera"><Camera /><TransitionHandler /></Object></Scene>""";

    static GameRun Start(string? home = null, params (string, string)[] files) =>
        new(home, [("scenes/first.xml", First), ("scenes/mainMenuMobileScene.xml", Title), .. files]);

    [Fact]
    public void The_title_opens_with_everything_read_once_the_player_has_signed_in()
    {
        using var run = Start();
        // Answers of the server are held back. After 300 frames the tables and texts are read, but
        // the first scene still stands, because signing in has not ended.
        run.Wire.Holds = true;
        run.Open("first");
        run.Host.Frames(300);
        Assert.Equal("first", SceneService.Instance!.CurrentScene);
        Assert.True(GameLoader.Instance.resourcesLoaded);
        Assert.NotEmpty(GameLoader.Instance.SettingsData.Sliders);
        Assert.Equal("Yes", LocalizationService.GetLocalizedText("yesText"));

        run.Wire.Holds = false;
        run.Wire.Release();
        run.Host.Until(() => SceneService.Instance!.CurrentScene == "mainMenuMobileScene", 2);
        Assert.False(TransitionHandler.Instance!.IsScreenBlack());
    }

    [Fact]
    public void A_first_start_writes_the_settings_and_a_second_one_leaves_them_alone()
    {
        // Both runs share this directory, and the first is disposed before the second starts, so
        // the second meets the preferences the first has left.
        string home = Directory.CreateTempSubdirectory("fallowmere-").FullName;
        using (var run = Start(home))
        {
            run.Open("first");
            run.Host.Until(() => GameLoader.Instance.resourcesLoaded);
            // The fallbacks of -1 here and 3 below differ from the expected values, so a key that
            // was not written shows up as a mismatch.
            Assert.All(GameLoader.Instance.SettingsData.Sliders, row => Assert.Equal(row.defaultValue, Preferences.Current.GetFloat("v11" + row.prefKey, -1)));
            Assert.Equal(0, Preferences.Current.GetInt("v11TextureQualityLevel", 3));
            // Each value differs from the default and shows in the second run: the volume stays at
            // .2, hint asset 2 makes the controller the input device, and German turns "Yes" into
            // "Ja".
            Preferences.Current.SetFloat("v11SFXVolume", .2f);
            Preferences.Current.SetInt("v11HintAsset", 2);
            Preferences.Current.SetInt("v11LanguageSelected", (int)SqlText.Language.DEUTSCH);
        }
        using (var run = Start(home))
        {
            run.Open("first");
            run.Host.Until(() => GameLoader.Instance.resourcesLoaded);
            Assert.Equal(.2f, Preferences.Current.GetFloat("v11SFXVolume"));
            Assert.Equal(INPUT_DEVICE_ENUM.CONTROLLER, GameData.INPUT_DEVICE);
            Assert.Equal("Ja", LocalizationService.GetLocalizedText("yesText"));
        }
        Directory.Delete(home, recursive: true);
    }

    [Fact]
    public void Damaged_files_are_told_to_the_player()
    {
        // The text "no zip" stands in for a bundle and cannot be opened as one. Loading must then
        // end with a message on the screen, not with an exception out of the frames.
        using var run = Start(null, ("Bundles/resources", "no zip"));
        run.Open("first");
        run.Host.Frames(120);
        Assert.False(GameLoader.Instance.resourcesLoaded);
        Assert.StartsWith("Some files of the game are missing", run.Find("Screen/Plate/Problem").Need<Label>().Text);
        Assert.True(run.Find("Screen/Plate/Problem").ActiveInHierarchy);
    }
}
