/*
 * Checks the developers' overlay: what it tells of the running scene, and its fields for story
 * variables and gold. The constructor opens it over the title, and Overlay finds it again in
 * whichever scene is loaded.
 */
using Fallowmere.Core;
using Fallowmere.Extras;
using Fallowmere.Shell;
using Fallowmere.Vn;

namespace Fallowmere.Game.Tests.Extras;

public sealed class DebugInfoTests : IDisposable
{
    readonly GameRun run = new();

    public DebugInfoTests()
    {
        run.OpenTitle();
        run.Play(1);
        // Static, so it outlives the run; Dispose takes it back for the tests that follow.
        GameData.IsForDevelopers = true;
        PopupService.Instance!.ShowDebugInfo(true);
        run.Play(.2);
    }

    public void Dispose()
    {
        GameData.IsForDevelopers = false;
        run.Dispose();
    }

    DebugInfoController Overlay => run.Loop.Scenes.Find<DebugInfoController>()!;

    [Fact]
    public void It_goes_along_and_tells_of_each_scene()
    {
        QLDataContainerManager.Instance!.StartNewGame();
        run.Play(3);
        Assert.Contains("Current VN Scene: ", Overlay.debugText!.Text);
        Assert.Contains("Current Running Blocks: 1 ", Overlay.debugText.Text);
        SceneService.Instance!.LoadScene("gameSceneV2");
        run.Play(3);
        Assert.Matches("Girl Data\nRozera: Arc -1=0 [A-Z_]+\nBeatrice: NOT MET\n", Overlay.debugText.Text);
    }

    /// <summary>
    /// Blanks around "=" are dropped, and a name without a value is set to "1".
    /// </summary>
    [Theory]
    [InlineData("met = yes", "yes")]
    [InlineData("met=", "1")]
    [InlineData("met", "1")]
    public void A_story_variable_is_set(string typed, string value)
    {
        Overlay.variableToAdd!.Text = typed;
        run.Host.Click("AddVariable/Button");
        Assert.Equal(value, VNDataManager.Instance!.GetData("met"));
    }

    [Theory]
    [InlineData("-50", 0)]
    [InlineData("25", 55)]
    [InlineData("", 30)]
    public void Gold_comes_and_goes(string typed, int left)
    {
        var squire = PlayerDataContainer.Instance!;
        // Empties the purse first, so that exactly 30 is there whatever a new game gives.
        squire.RemoveGold(squire.Gold);
        squire.AddGold(30);
        Overlay.numberText!.Text = typed;
        // From 30, "-50" stops at 0 instead of going below, and an empty field changes nothing.
        Overlay.MobileAddGold();
        Assert.Equal(left, squire.Gold);
    }
}
