using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Game.Tests.Core;

public sealed class ServerTests : IDisposable
{
    sealed class Clock : IHttpTransport
    {
        public void Send(string path, Dictionary<string, object?> parameters, Action<HttpResponse> answer) =>
            answer(new(0, "", Json.Write(new Dictionary<string, object?> { ["time"] = KRVBaseUtilities.CurrentTimeStamp - 90 })));

        public void Put(string link, string text, Action<HttpResponse> answer) => throw new NotSupportedException();
    }

    readonly GameRun run = new();

    string Shown => run.Find("Tests/Answers/Text").Need<Label>().Text;

    [Fact]
    public void Without_a_server_every_button_of_the_test_screen_says_so()
    {
        run.Open("mobileTestScene");
        run.Host.Frames(30);
        Assert.False(TransitionHandler.Instance!.IsScreenBlack());
        var buttons = run.Find("Tests/Buttons").GetAllInChildren<Button>();
        Assert.Equal(13, buttons.Count);
        foreach (var button in buttons)
        {
            int before = Shown.Length;
            run.Host.Click(button.Object);
            run.Host.Frames(2);
            Assert.Matches("(No server|Device not registered)$", Shown);
            Assert.NotEqual(before, Shown.Length);
        }
    }

    [Fact]
    public void Answers_are_shown_and_the_servers_time_is_kept()
    {
        run.Open("mobileTestScene");
        run.Host.Frames(30);
        ServerService.Transport = new Clock();
        run.Host.Click(run.Find("Tests/Buttons").GetInChildren<Button>()!.Object);
        run.Host.Frames(2);
        Assert.Equal(90, KRVBaseUtilities.ServerTimeDiff);
        Assert.Contains("\"time\"", Shown);
    }

    public void Dispose()
    {
        ServerService.Transport = null;
        run.Dispose();
    }
}
