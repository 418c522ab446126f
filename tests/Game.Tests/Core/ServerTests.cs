using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Game.Tests.Core;

public sealed class ServerTests : IDisposable
{
    readonly GameRun run = new();

    public void Dispose() => run.Dispose();

    string Shown => run.Find("Tests/Answers/Text").Need<Label>().Text;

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
        Press(buttons[2]);
        Assert.EndsWith("Signed in", Shown);
        foreach (var button in buttons)
        {
            string before = Shown;
            Press(button);
            Assert.NotEqual(before, Shown);
            Assert.DoesNotContain("-1 ", Shown);
        }
        Assert.Contains("\"gems\":400", Shown);
    }
}
