using System.Collections.Concurrent;
using System.Diagnostics;

namespace Fallowmere.Play.Tests;

/// <summary>The running game. Its console only tells where things are and what holds; all that is done goes through the screen.</summary>
public sealed class GameWindow : IDisposable
{
    /// <summary>Patience with a machine that does other work too.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    static readonly string Pictures = EmptyFolder(Path.Combine(FindRoot(), "artifacts", "play"));

    readonly VirtualScreen screen;
    readonly Process game;
    readonly BlockingCollection<string> answers = [];
    readonly ConcurrentQueue<string> log = [];

    public GameWindow(VirtualScreen screen, string home, params string[] options) : this(screen, home, "", options) { }

    /// <param name="graphics">"card" or "processor": what draws. Otherwise whatever the game finds best here.</param>
    /// <param name="machine">More variables of the system around it.</param>
    public GameWindow(VirtualScreen screen, string home, string graphics, string[] options, params (string Name, string Value)[] machine)
    {
        this.screen = screen;
        var start = new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Fallowmere.dll"), "--console", .. options])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment =
            {
                ["DISPLAY"] = screen.Name, ["SDL_VIDEO_DRIVER"] = "x11", ["SDL_AUDIO_DRIVER"] = "dummy", ["FALLOWMERE_HOME"] = home, ["FALLOWMERE_GRAPHICS"] = graphics,
                ["LANG"] = "en_US.UTF-8", ["LANGUAGE"] = "en_US", ["LC_ALL"] = "en_US.UTF-8",   // the game speaks the system's language, and the tests read English
            },
        };
        foreach (var (name, value) in machine) start.Environment[name] = value;
        game = Process.Start(start)!;
        game.OutputDataReceived += (_, line) => Hear(line.Data);
        game.ErrorDataReceived += (_, line) => Hear(line.Data);
        game.BeginOutputReadLine();
        game.BeginErrorReadLine();
    }

    /// <summary>Errors that the game has reported.</summary>
    public IEnumerable<string> Errors => log.Where(line => line.StartsWith("Error:") || line.StartsWith("Exception:"));

    void Hear(string? line)
    {
        if (line is null) return;
        if (line.StartsWith("= ") || line.StartsWith("! ")) answers.Add(line);
        else log.Enqueue(line);
    }

    // ---- Looking ----

    /// <summary>An answer, or the reason for none with "! " before it.</summary>
    public string Ask(string question)
    {
        game.StandardInput.WriteLine(question);
        if (!answers.TryTake(out string? answer, Patience)) throw Failure($"No answer to '{question}'");
        return answer.StartsWith('=') ? answer[2..] : answer;
    }

    public string Value(string path) => Ask("value " + path);

    public void WaitFor(string path, string value) => WaitUntil("value " + path, answer => answer == value);

    public string WaitUntil(string question, Func<string, bool> holds)
    {
        for (var watch = Stopwatch.StartNew(); ;)
        {
            string answer = Ask(question);
            if (holds(answer)) return answer;
            if (watch.Elapsed > Patience) throw Failure($"'{question}' stays '{answer}'");
            Thread.Sleep(15);
        }
    }

    /// <summary>For people. What has just opened is given the time to be all there.</summary>
    public string Picture(string name)
    {
        Thread.Sleep(400);
        string file = Path.Combine(Pictures, name + ".png");
        Ask($"picture {file}");
        return file;
    }

    // ---- Playing ----

    /// <summary>By the words on it or by its name, as soon as it can be reached.</summary>
    public void Click(string control)
    {
        string[] pixel = WaitUntil("where " + control, answer => !answer.StartsWith('!')).Split(' ');
        Act(() => screen.Click(int.Parse(pixel[0]), int.Parse(pixel[1])));
    }

    public void Press(string key) => Act(() => screen.Press(key));
    public void Type(string letters) => Act(() => screen.Type(letters));

    /// <summary>Until the game has seen it and acted on it, however slow the machine: the next question meets the result.</summary>
    void Act(Action hands)
    {
        hands();
        long seen = long.Parse(Ask("frame")) + 2;
        WaitUntil("frame", frame => long.Parse(frame) >= seen);
    }

    /// <summary>By the window's close button; the game must end by itself and well.</summary>
    public void Close()
    {
        screen.CloseWindow("Fallowmere");
        Assert.Equal(0, WaitForEnd());
    }

    /// <summary>What it tells the system at its end: 0 when all was well.</summary>
    public int WaitForEnd() => game.WaitForExit(Patience) ? game.ExitCode : throw Failure("The game does not end");

    /// <summary>The system asks twice at once.</summary>
    public void LogOut()
    {
        using var hand = Process.Start("sh", ["-c", $"kill -TERM {game.Id}; kill -HUP {game.Id}"]);
        hand.WaitForExit();
        Assert.Equal(0, WaitForEnd());
    }

    /// <summary>As a power cut does.</summary>
    public void Kill()
    {
        game.Kill();
        game.WaitForExit();
    }

    Exception Failure(string what)
    {
        if (!game.HasExited && !what.StartsWith("No answer")) Picture("failure");
        return new TimeoutException($"{what}. The game's last words:\n{string.Join('\n', log.TakeLast(20))}");
    }

    public void Dispose()
    {
        if (!game.HasExited) Kill();
        game.Dispose();
    }

    static string EmptyFolder(string path)
    {
        if (Directory.Exists(path)) Directory.Delete(path, recursive: true);
        return Directory.CreateDirectory(path).FullName;
    }

    static string FindRoot()
    {
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Fallowmere.slnx"))) folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("The tests lie outside the repository");
        return folder;
    }
}
