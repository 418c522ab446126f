/*
 * Sends bug reports from a running game and reads what arrives as files in the local server's
 * folder. Each test signs in, logs a console line, calls ReportBug and lets the game play on,
 * because the outcome is only checked after that. Failures are counted through the callback given
 * to ReportBug.
 */
using Fallowmere.Core;
using Fallowmere.Server;

namespace Fallowmere.Game.Tests.Core;

public sealed class ReportTests : IDisposable
{
    readonly GameRun run = GameRun.Begun();

    public void Dispose() => run.Dispose();

    /// <summary>What has come to the server.</summary>
    string[] Reports => [.. new DirectoryInfo(Path.Combine(run.Host.PersistentFolder, "LocalServer/reports"))
        .GetFiles().OrderBy(file => file.LastWriteTimeUtc).Select(file => File.ReadAllText(file.FullName))];

    [Fact]
    public void Report_holds_the_console_and_the_saves_without_the_account()
    {
        run.SignIn();
        GameUtility.GetGameData()!.email = "ann@example.org";
        string secret = GameUtility.GetGameData()!.playerKey!;
        RuntimeConsole.Log("a|b");
        int failures = 0;
        KRVBugReporter.Instance!.ReportBug("It | broke", null, () => failures++);
        run.Play(2);

        // The pipe separates the parts, so those in the message and the console must have become
        // spaces, or there would be more than four. The saves take up the last two, as their
        // packed form has a pipe of its own.
        string[] parts = Assert.Single(Reports).Split('|');
        Assert.Equal(4, parts.Length);
        Assert.StartsWith("It   broke\n2026-05-01T12:00:", parts[0]);
        Assert.Contains("a b", parts[1]);
        var saves = CloudSave.Read($"{parts[2]}|{parts[3]}")!;   // as a game is stored: nobody else can read it
        Assert.Equal("ann@example.org", saves.Record["email"]);
        Assert.DoesNotContain(secret, Json.Write(saves.Record));
        Assert.Equal(0, failures);
    }

    [Fact]
    public void What_could_not_be_sent_goes_along_with_the_next_report()
    {
        run.SignIn();
        RuntimeConsole.Log("a goose on the roof");
        int failures = 0;
        run.Wire.LosesAnswers = true;
        KRVBugReporter.Instance!.ReportBug("", null, () => failures++);
        run.Play(2);
        Assert.Equal(1, failures);

        run.Wire.LosesAnswers = false;
        KRVBugReporter.Instance!.Object.DestroyNow();   // as in the next run
        new SceneObject("Reporter").Add<KRVBugReporter>().ReportBug("", null, null);
        run.Play(2);
        // Reports are sorted by write time, so the last one is the newest.
        Assert.Contains("a goose on the roof", Reports[^1]);
    }
}
