/*
 * Checks what D prints and what it writes to Log.txt, and how DataSaver keeps, loads and deletes
 * records. The log and the console event are shared by all tests, so the constructor empties the
 * log and subscribes, and Dispose unsubscribes. Lines reach the file only with D.SaveLog, which
 * the tests call before they read it.
 */
using Fallowmere.Core;

namespace Fallowmere.Game.Tests.Core;

public sealed class LogTests : IDisposable
{
    readonly SaveFolder game = new();
    readonly List<string> printed = [];

    static string LogFile => LocalPath.LogPath + "Log.txt";

    public LogTests()
    {
        // Saving comes before deleting: the other way round, lines still waiting would end up in
        // the new file.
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
        // The time in its brackets takes 21 characters, which are cut off here and checked by
        // pattern below.
        Assert.Equal(["[Debug]two", "[Warn]three", "[Error]four"], lines[..3].Select(line => line[21..]));
        Assert.Matches(@"^\[\d{4}-\d\d-\d\d \d\d:\d\d:\d\d\]\[Debug\]two$", lines[0]);
        // An exception goes to the file without being asked to, without time or kind, and with an
        // empty line after it.
        Assert.Equal(["five", ""], lines[3..]);
    }

    [Fact]
    public void What_the_runtime_catches_is_in_the_file_too()
    {
        new SceneObject("Reporter").Add<KRVBugReporter>();
        RuntimeConsole.Exception(new InvalidOperationException("six"), "frame");
        D.SaveLog();
        Assert.Equal(["frame: InvalidOperationException: six", ""], File.ReadAllLines(LogFile));
    }

    [Theory]
    [InlineData(D.MAX_LOG_SIZE, 1)]
    [InlineData(D.MAX_LOG_SIZE + 1, 0)]
    public void Log_starts_afresh_when_it_is_too_long(int length, int kept)
    {
        File.WriteAllBytes(LogFile, new byte[length]);
        D.Log("new", saveToFile: true);
        D.SaveLog();
        // A file of just MAX_LOG_SIZE bytes is continued, so its length counts. With one byte
        // more, only the new line is left.
        Assert.Equal(kept * length + "[2026-05-01 12:00:00][Debug]new".Length + Environment.NewLine.Length, new FileInfo(LogFile).Length);
    }

    [Fact]
    public void Records_are_kept_until_they_are_deleted()
    {
        Assert.Null(DataSaver.loadData<TStat>("steps"));
        Assert.False(DataSaver.deleteData("steps"));
        DataSaver.saveData(new TStat { name = "Schritte über Stock", count = 3 }, "steps");
        Assert.Equal(("Schritte über Stock", 3), DataSaver.loadData<TStat>("steps") is { } kept ? (kept.name, kept.count) : default);
        // A lone brace is no complete record: loading gives null and one warning. The missing
        // record above gave null without any.
        File.WriteAllText(Path.Combine(GameLoop.Current.Host.PersistentFolder, "data/steps.txt"), "{");
        Assert.Null(DataSaver.loadData<TStat>("steps"));
        Assert.StartsWith("Warning Could not load the record 'steps'", Assert.Single(printed));
        Assert.True(DataSaver.deleteData("steps"));
    }

    public void Dispose()
    {
        RuntimeConsole.MessagePrinted -= Print;
        game.Dispose();
    }
}
