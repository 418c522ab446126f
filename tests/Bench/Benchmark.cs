using System.Diagnostics;

namespace Fallowmere.Bench;

/// <summary>Goes through the stages and prints what each one costs.</summary>
public sealed class Benchmark : Component
{
    const int WarmUpFrames = 60;
    const double Seconds = 3;

    /// <summary>A folder for a picture of each stage, if wanted.</summary>
    public string? pictures;

    protected override void OnStarted() => StartRoutine(Steps());

    IEnumerator<Wait> Steps()
    {
        var host = (DesktopHost)GameLoop.Current.Host;
        var loop = GameLoop.Current;
        Object.KeepAcrossScenes();
        yield return Wait.Frame;
        Print("start to first frame", $"{(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds:0} ms");

        foreach (var scene in new[] { "first", "second" })
        {
            var watch = Stopwatch.StartNew();
            loop.Scenes.Load(scene);
            yield return Wait.Frame;
            Print($"change to the {scene} scene of {Stages.SceneObjects} objects", $"{watch.Elapsed.TotalMilliseconds:0} ms");
        }

        foreach (var (name, build) in Stages.All)
        {
            loop.Scenes.Load("empty");
            yield return Wait.Frame;
            build();
            host.TargetFrameRate = int.MaxValue;
            for (int i = 0; i < WarmUpFrames; i++) yield return Wait.Frame;
            long allocated = GC.GetAllocatedBytesForCurrentThread(), frames = Time.Frame;
            var processor = ProcessorTime;
            var watch = Stopwatch.StartNew();
            while (watch.Elapsed.TotalSeconds < Seconds) yield return Wait.Frame;
            frames = Time.Frame - frames;
            Print(name, $"{frames / watch.Elapsed.TotalSeconds:0} frames/s, {(ProcessorTime - processor).TotalMilliseconds / frames:0.0} ms of all cores a frame, "
                + $"{(GC.GetAllocatedBytesForCurrentThread() - allocated) / frames} bytes a frame, {Environment.WorkingSet >> 20} MB resident");
            if (pictures is not null) host.SavePicture(Path.Combine(pictures, name + ".png"));
        }

        loop.Scenes.Load("first");
        host.TargetFrameRate = 60;
        yield return Wait.Seconds(1);
        var before = ProcessorTime;
        yield return Wait.Seconds(Seconds);
        Print("quiet scene", $"{(ProcessorTime - before).TotalSeconds / Seconds:P1} of a core");
        host.Quit();
    }

    static TimeSpan ProcessorTime => Process.GetCurrentProcess().TotalProcessorTime;

    static void Print(string what, string value) => Console.WriteLine($"{what,-45} {value}");
}
