/*
 * Writes the given files into a temporary folder, starts a headless game over it, and gathers
 * content errors and printed messages for the test to read. Recorder is a component and Note a
 * piece of data that such files can name. The list of recorded calls is static, so it outlives a
 * run until Take empties it.
 */
using System.Collections.Concurrent;

[assembly: CollectionBehavior(DisableTestParallelization = true)]   // one game a process

namespace Fallowmere.Runtime.Tests;

/// <summary>A game over a handful of files written by the test itself.</summary>
public sealed class TestRun : IDisposable
{
    readonly DirectoryInfo content = Directory.CreateTempSubdirectory("fallowmere-content-");

    public TestRun(params (string Path, string Text)[] files)
    {
        foreach (var (path, text) in files)
        {
            string file = Path.Combine(content.FullName, path);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
        }
        // Listening begins before the host exists, so that messages from its start are kept too.
        RuntimeConsole.MessagePrinted += Listen;
        Host = new HeadlessHost(content.FullName);
        Loop.Templates.Report = Errors.Add;
    }

    public HeadlessHost Host { get; }
    public GameLoop Loop => Host.Loop;
    public List<ContentError> Errors { get; } = [];

    /// <summary>All that the game has told, on whatever thread.</summary>
    public ConcurrentQueue<string> Printed { get; } = [];

    void Listen(MessageKind kind, string text, string stack) => Printed.Enqueue(text);

    public void Dispose()
    {
        // The host goes first, while its files and the listener are still there. The event is
        // static and would hold on to this run if it were not let go.
        Host.Dispose();
        RuntimeConsole.MessagePrinted -= Listen;
        content.Delete(recursive: true);
    }
}

/// <summary>Writes down every call it gets.</summary>
public class Recorder : Component
{
    public static readonly List<string> Calls = [];

    public string text = "";
    public Recorder? other;
    public SceneObject? template;
    public List<Note> notes = [];
    public GameEvent Rung = new();

    protected override void OnCreated() => Write("created");
    protected override void OnActivated() => Write("activated");
    protected override void OnStarted() => Write("started");
    protected override void Tick() => Write("tick");
    protected override void LateTick() => Write("late");
    protected override void OnDeactivated() => Write("deactivated");
    protected override void OnRemoved() => Write("removed");

    /// <summary>
    /// Public, so that an event in the content can call it by name, with the rest of the entry as
    /// its text.
    /// </summary>
    public void Write(string call) => Calls.Add($"{Name} {call}");

    /// <summary>
    /// Gives the calls since the last Take, in order, and empties the list; without calls the
    /// result is an empty string.
    /// </summary>
    public static string Take()
    {
        string all = string.Join(", ", Calls);
        Calls.Clear();
        return all;
    }
}

[ActivationOrder(-10)]
public sealed class EarlyRecorder : Recorder;

[Authored]
public sealed class Note
{
    public string text = "";
    public Recorder? about;
}
