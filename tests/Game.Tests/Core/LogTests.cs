using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Game.Tests.Core;

public sealed class LogTests : IDisposable
{
    readonly SaveFolder game = new();
    readonly List<string> printed = [];

    static string LogFile => LocalPath.LogPath + "Log.txt";

    public LogTests()
    {
        D.SaveLog();   // what other tests have left
        File.Delete(LogFile);
        RuntimeConsole.MessagePrinted += Print;
    }

    void Print(MessageKind kind, string text, string stack) => printed.Add($"{kind} {text}");

    [Fact]
    public void Only_errors_are_printed_and_the_file_gets_what_is_asked_for()
    {
        D.Log("one");
        D.Log("two", saveToFile: true);
        D.Warn("three", saveToFile: true);
        D.Error("four");
        D.Exception(new InvalidOperationException("five"));
        D.SaveLog();
        Assert.Equal(["Error four"], printed);
        string[] lines = File.ReadAllLines(LogFile);
        Assert.Equal(["[Debug]two", "[Warn]three", "[Error]four"], lines[..3].Select(line => line[21..]));
        Assert.Matches(@"^\[\d{4}-\d\d-\d\d \d\d:\d\d:\d\d\]\[Debug\]two$", lines[0]);
        Assert.Equal(["five", ""], lines[3..]);
    }

    [Theory]
    [InlineData(D.MAX_LOG_SIZE, 1)]
    [InlineData(D.MAX_LOG_SIZE + 1, 0)]
    public void Log_starts_afresh_when_it_is_too_long(int length, int kept)
    {
        File.WriteAllBytes(LogFile, new byte[length]);
        D.Log("new", saveToFile: true);
        D.SaveLog();
        Assert.Equal(kept * length + "[2026-05-01 12:00:00][Debug]new".Length + Environment.NewLine.Length, new FileInfo(LogFile).Length);
    }

    sealed class Post : IHttpTransport
    {
        public string Answer = """{"link":"there"}""", Report = "";

        public void Send(string path, Dictionary<string, object?> parameters, Action<HttpResponse> answer) => answer(new(0, "", Answer));

        public void Put(string link, string text, Action<HttpResponse> answer)
        {
            Report = text;
            answer(HttpResponse.NoServer);
        }
    }

    [Fact]
    public void Report_holds_the_console_and_the_saves_without_the_account()
    {
        var reporter = new SceneObject("Reporter").Add<KRVBugReporter>();
        var saves = new SceneObject("Saves").Add<GameStateManager>();
        new SceneObject("Server").Add<ServerService>();
        saves.GameData = new() { playerKey = "secret", email = "ann@example.org" };
        RuntimeConsole.Log("a|b");

        var post = new Post();
        int failures = 0;
        ServerService.Transport = post;
        reporter.ReportBug("It | broke", null, () => failures++);
        string[] parts = post.Report.Split('|');
        Assert.Equal(4, parts.Length);
        Assert.StartsWith("It   broke\n2026-05-01T12:00:00+00:00\n", parts[0]);
        Assert.Contains("a b", parts[1]);
        string record = SaveFormat.Plain.Unpack(parts[2]);
        Assert.Contains("ann@example.org", record);
        Assert.DoesNotContain("secret", record);

        post.Answer = "{}";
        reporter.ReportBug("", null, () => failures++);
        ServerService.Transport = null;
        reporter.ReportBug("", null, () => failures++);
        game.Frames(2);
        Assert.Equal(3, failures);

        // The next run's report still has them.
        reporter.Object.DestroyNow();
        reporter = new SceneObject("Reporter").Add<KRVBugReporter>();
        ServerService.Transport = post;
        post.Answer = new Post().Answer;
        reporter.ReportBug("", null, null);
        Assert.Contains("a b", post.Report);
    }

    [Fact]
    public void Records_are_kept_until_they_are_deleted()
    {
        Assert.Null(DataSaver.loadData<TStat>("steps"));
        Assert.False(DataSaver.deleteData("steps"));
        DataSaver.saveData(new TStat { name = "Schritte über Stock", count = 3 }, "steps");
        Assert.Equal(("Schritte über Stock", 3), DataSaver.loadData<TStat>("steps") is { } kept ? (kept.name, kept.count) : default);
        File.WriteAllText(Path.Combine(GameLoop.Current.Host.PersistentFolder, "data/steps.txt"), "{");
        Assert.Null(DataSaver.loadData<TStat>("steps"));
        Assert.StartsWith("Warning Could not load the record 'steps'", Assert.Single(printed));
        Assert.True(DataSaver.deleteData("steps"));
    }

    public void Dispose()
    {
        RuntimeConsole.MessagePrinted -= Print;
        ServerService.Transport = null;
        game.Dispose();
    }
}
