using Fallowmere.Core;

namespace Fallowmere.Game.Tests;

/// <summary>A player without a plan: clicks what he sees, presses keys at the wrong moment, and never gets the game to a standstill.</summary>
public sealed class WanderingTests
{
    const int Steps = 600;
    const double LongestPause = 15;   // seconds of play in which nothing can be clicked

    static readonly Key[] Keys = [Key.Space, Key.Enter, Key.Escape, Key.LeftControl, Key.A, Key.H, Key.Backspace, Key.Left, Key.Right, Key.Up, Key.Down];

    readonly List<string> errors = [], way = [];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whatever_the_player_does_the_game_goes_on(int seed)
    {
        var home = Directory.CreateTempSubdirectory("fallowmere-");
        var random = new Random(seed);
        RuntimeConsole.MessagePrinted += Listen;
        try
        {
            for (int left = Steps; left > 0;) left = Play(home.FullName, random, left);
        }
        finally
        {
            RuntimeConsole.MessagePrinted -= Listen;
            home.Delete(recursive: true);
        }
        Assert.True(errors.Count == 0, string.Join("\n", errors.Distinct()));
    }

    /// <summary>Until he leaves the game; the next one goes on with his files.</summary>
    int Play(string home, Random random, int steps)
    {
        using var run = new GameRun(home);
        run.Open("startScene");
        for (; steps > 0 && FindsControls(run.Host); steps--)
        {
            if (random.Next(3) > 0) Click(run.Host, random);
            else Press(run.Host, random);
            run.Host.Frames(random.Next(4) == 0 ? 60 : random.Next(8));
        }
        return steps;
    }

    /// <summary>Not when the game has ended. A click anywhere brings back what is hidden.</summary>
    bool FindsControls(HeadlessHost host)
    {
        for (double seconds = 0; !host.HasQuit; seconds += .5)
        {
            if (host.Reachable().Count > 0) return true;
            if (seconds > LongestPause) Assert.Fail($"Nothing can be clicked any more in '{SceneService.Instance?.CurrentScene}' after: {string.Join(", ", way.TakeLast(10))}");
            host.ClickAt(host.Loop.Renderer.Surface / 2);
            host.Frames(30);
        }
        return false;
    }

    void Click(HeadlessHost host, Random random)
    {
        var seen = host.Reachable();
        var control = seen[random.Next(seen.Count)];
        way.Add(control.Path);
        host.Click(control);
    }

    void Press(HeadlessHost host, Random random)
    {
        var key = Keys[random.Next(Keys.Length)];
        way.Add(key.ToString());
        host.Press(key);
    }

    void Listen(MessageKind kind, string text, string stack)
    {
        if (kind is MessageKind.Error or MessageKind.Exception) errors.Add($"{text} after: {string.Join(", ", way.TakeLast(5))}");
    }
}
