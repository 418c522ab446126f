/*
 * Starts the built game as a process with one wrong option at a time, and expects a single line on
 * the error stream and exit code 2.
 */
using System.Diagnostics;

namespace Fallowmere.Play.Tests;

public sealed class StartOptionsTests
{
    [Theory]
    [InlineData("--pace needs a number above 0", "--pace", "fast")]
    [InlineData("--scene needs campaignScene2, ", "--scene", "nosuch")]
    [InlineData("--after needs a number", "--debug", "--after")]
    [InlineData("--picture needs a file", "--picture", "nowhere/town.png")]
    [InlineData("--day needs a month and a day", "--day", "2/31")]
    [InlineData("There is no option '--pcae'", "--pcae", "4")]
    public void A_wrong_one_is_told_in_a_line(string told, params string[] options)
    {
        var start = new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Fallowmere.dll"), .. options]) { RedirectStandardError = true };
        using var game = Process.Start(start)!;
        // Reading to the end comes before waiting, since a full pipe would block the game. Single
        // fails on a second line.
        string line = Assert.Single(game.StandardError.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries));
        // Only the beginning is compared, so the list of scenes may go on.
        Assert.StartsWith(told, line);
        game.WaitForExit();
        Assert.Equal(2, game.ExitCode);
    }
}
