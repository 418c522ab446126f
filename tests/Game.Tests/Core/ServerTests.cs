/*
 * Clicks through a running game to see how it deals with answers of the server and with their
 * absence. One test presses the buttons of a test screen and reads the label that shows each
 * answer, the other cuts the connection while several routines wait and answers the popups until
 * they are done.
 */
using Fallowmere.Server;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Game.Tests.Core;

public sealed class ServerTests : IDisposable
{
    readonly GameRun run = GameRun.Begun();

    public void Dispose() => run.Dispose();

    string Shown => run.Find("Tests/Answers/All/Window/Rows/Text").Need<Label>().Text;

    void Press(Button button)
    {
        run.Host.Click(button.Object);
        run.Play(2);
    }

    [Fact]
    public void Every_button_of_the_test_screen_tells_an_answer()
    {
        run.Open("mobileTestScene");
        run.Host.Frames(30);
        var buttons = run.Find("Tests/Buttons").GetAllInChildren<Button>();
        // Signs in before the round begins, since the loop starts with other buttons. The loop
        // presses this one again.
        Press(buttons[2]);
        Assert.StartsWith("Signed in", Shown);
        foreach (var button in buttons)
        {
            string before = Shown;
            Press(button);
            Assert.NotEqual(before, Shown);
            Assert.DoesNotContain("-1 ", Shown);
        }
        Assert.Contains("\"gems\":400", Shown);
    }

    [Fact]
    public void Who_waits_for_the_server_can_always_answer_its_question()
    {
        run.OpenTitle();
        run.Host.Until(() => GameBundlesHandler.AllMissing().Count == 0);   // what comes by itself is there
        run.Play(1.5);
        run.Wire.IsReachable = false;
        var waiting = Enumerable.Range(0, 2).Select(_ => HttpService.Needed.StartRoutine(ServerService.Ask("/get_squire_current_gems?").Behind())).ToList();
        run.Play(1);
        waiting.Add(HttpService.Needed.StartRoutine(ServerService.Ask("/get_squire_current_gems?").Behind()));   // while the question stands
        run.Play(1);
        // The server is still out of reach after Yes, so the question has to return before No can
        // be clicked.
        run.Host.Click("Buttons/Yes");
        run.Play(1);
        run.Host.Click("Buttons/No");
        run.Play(1);
        // Three routines wait, so OK is clicked three times, once for each.
        for (int i = 0; i < waiting.Count; i++)
        {
            run.Host.Click("Place/OK");
            run.Play(1);
        }
        Assert.All(waiting, routine => Assert.True(routine.IsDone));
        Assert.False(PopupService.Instance!.CheckIfHasPopup());
    }
}
