/*
 * Opens the samples one by one from their list and presses what can be reached, up to a limit,
 * while listening for errors on the console. The names come from Samples.All, so a new sample is
 * tested without a change here. Listen gathers the errors, and Next picks the control to press and
 * remembers it in the set it is given.
 */
using Fallowmere.Core;
using Fallowmere.Extras;
using Fallowmere.Shell;

namespace Fallowmere.Game.Tests.Extras;

/// <summary>What no player meets still works.</summary>
public sealed class SamplesTests : IDisposable
{
    const int MostPresses = 60;

    readonly GameRun run = GameRun.Begun();
    readonly List<string> errors = [];

    /// <summary>
    /// The run is already begun when listening starts, because field initialisers come before the
    /// constructor's body.
    /// </summary>
    public SamplesTests() => RuntimeConsole.MessagePrinted += Listen;

    public void Dispose()
    {
        // The event is static and would otherwise keep calling this instance during later tests.
        RuntimeConsole.MessagePrinted -= Listen;
        run.Dispose();
    }

    public static TheoryData<string> Names => new(Samples.All.Select(sample => sample.Name));

    [Theory, MemberData(nameof(Names))]
    public void Each_opens_and_bears_every_press(string name)
    {
        run.Open(SamplesController.SceneName);
        run.Play(1);
        int at = Array.FindIndex(Samples.All, sample => sample.Name == name);
        // The position is 1 at the top and 0 at the bottom: of five samples the second lies at 1 -
        // 1/4 = .75. Without scrolling, a row further down might not take the click.
        run.Find("Samples/List").Need<ScrollView>().VerticalPosition = 1 - at / (Samples.All.Length - 1f);
        run.Play(.1);
        run.Host.Click(run.Loop.Scenes.FindAll<SampleRow>().Find(row => row.title!.Text == name)!.Object);
        run.Play(1.5);
        run.Host.Until(() => run.Host.Reachable().Count > 0, 5);
        Assert.True(PopupService.Instance!.CheckIfHasPopup() || run.Loop.Scenes.Active.Name != SamplesController.SceneName, "Nothing has opened");

        var pressed = new HashSet<SceneObject>();
        // Next adds the control to the set as it picks it, so nothing is pressed twice; it gives
        // null once the title is reached or nothing new is left.
        for (int presses = 0; presses < MostPresses && Next(pressed) is { } control; presses++)
        {
            run.Host.Click(control);
            run.Play(.4);
        }
        Assert.NotEmpty(pressed);
        Assert.Empty(errors);
        Assert.Empty(SaveFile.Slots());   // a trial is kept nowhere
    }

    /// <summary>What leads away comes last.</summary>
    SceneObject? Next(HashSet<SceneObject> pressed) => run.Loop.Scenes.Active.Name == GameConstants.SCENE_MAIN_MENU ? null
        : run.Host.Reachable().OrderBy(control => control.Name is "Close" or "Back" or "Title").FirstOrDefault(pressed.Add);

    void Listen(MessageKind kind, string text, string stack)
    {
        if (kind is MessageKind.Error or MessageKind.Exception) errors.Add(text);
    }
}
