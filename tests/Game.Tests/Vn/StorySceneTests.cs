/*
 * Plays scripts through the services of a whole game and checks where the player ends up. Play
 * loads a scene by folder and name, and ComesBack runs frames until the town scene is the current
 * one. For the scene "none" the text is taken from DynamicSceneRaw, which therefore has to be set
 * before loading. The scenes around the story are empty, so only the way back is tested, not what
 * is shown there.
 */
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Game.Tests.Vn;

/// <summary>The story scene of the game, with all services: however bad a script is, the player gets out of it.</summary>
public sealed class StorySceneTests : IDisposable
{
    readonly GameRun run = new(("scenes/gameSceneV2.xml", GameRun.EmptyScene), ("scenes/mainMenuMobileScene.xml", GameRun.EmptyScene));

    public StorySceneTests()
    {
        run.OpenTitle();
    }

    public void Dispose() => run.Dispose();

    void Play(string folder, string scene)
    {
        VNDataManager.Instance!.LoadVNScene(folder, scene, loadScene: true);
        // Two frames let the change of scene take place. Without them ComesBack could find the
        // town still current and pass at once.
        run.Host.Frames(2);
    }

    void ComesBack() => run.Host.Until(() => SceneService.Instance?.CurrentScene == "gameSceneV2");

    [Fact]
    public void A_missing_scene_leads_back_with_a_word_to_the_player()
    {
        Play("Farmer", "no_such_scene");
        ComesBack();
        // The player has to be told why no story came, not just be sent back.
        Assert.True(PopupService.Instance!.CheckIfHasPopup());
    }

    /// <summary>
    /// These fail at different points: nothing to play, too few columns, a row before any block, a
    /// jump to a block that does not exist, and an unknown command.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("createBlock\tA\nmodifyGold")]   // too short
    [InlineData("modifyGold\t5")]   // no block
    [InlineData("createBlock\tA\ncall\tNowhere")]
    [InlineData("nothing that is known")]
    public void A_broken_script_leads_back(string script)
    {
        VNDataManager.Instance!.DynamicSceneRaw = script;
        Play("Farmer", "none");
        ComesBack();
    }

    /// <summary>A circle that nothing has found before: each scene brings the next one like it.</summary>
    [Fact]
    public void Scenes_that_load_each_other_without_a_word_lead_back_with_one()
    {
        const string Silent = "createBlock\tA\nloadScene\tFarmer/none";
        // Puts the text back whenever a block starts, so the next load of Farmer/none finds the
        // same script again and the circle does not end by itself.
        Plotwick.BlockSignals.OnBlockStart.Add(_ => VNDataManager.Instance!.DynamicSceneRaw = Silent);
        VNDataManager.Instance!.DynamicSceneRaw = Silent;
        Play("Farmer", "none");
        run.Host.Until(() => SceneService.Instance?.CurrentScene == "gameSceneV2", 15);
        Assert.True(PopupService.Instance!.CheckIfHasPopup());
    }

    [Fact]
    public void A_time_change_that_still_waits_at_the_end_is_made()
    {
        TimeDataContainer.Instance!.SetDateTime(10, 0);
        // The skip is the last row, so nothing in the script applies it. Leaving the scene has to:
        // 10:00 and 90 minutes make 11:30.
        VNDataManager.Instance!.DynamicSceneRaw = "createBlock\tA\ntimeskip\t\t90";
        Play("Farmer", "none");
        ComesBack();
        Assert.Equal((11, 30), (TimeDataContainer.Instance.CurrentDateTime.Hour, TimeDataContainer.Instance.CurrentDateTime.Mins));
    }

    /// <summary>Whoever writes one has no game around it, but may begin one afterwards.</summary>
    [Fact]
    public void A_story_that_is_tried_leads_to_the_title_and_the_next_one_back_to_the_town()
    {
        VNDataManager.Instance!.DynamicSceneRaw = "createBlock\tA\nsay\t\t\tOne.\t\t\nloadScene\tFarmer/none";
        // Begins the story with no game loaded, which is what sends it to the title at the end.
        VNDataManager.Instance.Preview("Farmer/none", 1000);
        run.Host.Frames(2);
        // The first script is already playing, so the new text is what its loadScene row will
        // find. The trial has to survive that change of scene.
        VNDataManager.Instance.DynamicSceneRaw = "createBlock\tA\nsay\t\t\tTwo.\t\t";
        // Space is pressed on each check to get past both lines, until the story scene is left.
        run.Host.Until(() =>
        {
            run.Host.Press(Key.Space);
            return SceneService.Instance!.CurrentScene != VNDataManager.VNScene;
        }, 20);
        Assert.Equal("mainMenuScene", SceneService.Instance!.CurrentScene);
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        QLDataContainerManager.Instance!.ManualLoad();
        VNDataManager.Instance.GenerateDynamicScene();   // as for a present
        // Loaded in the ordinary way and not as a trial. Coming back to the town shows that
        // nothing of the trial is remembered.
        SceneService.Instance.LoadScene(VNDataManager.VNScene);
        ComesBack();
    }
}
