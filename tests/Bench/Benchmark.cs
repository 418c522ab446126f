/*
 * Leads the running game through a list of stages and prints a line of costs for each. OnStarted
 * starts the routine Steps, which waits for the title scene, then runs Measure for each window
 * size and stage that the filter lets through. Measure opens the stage through Journey.Watch, lets
 * it settle, and times it twice: at the usual pace and as fast as frames will come. The journey,
 * the server questions and the package download follow, and then the host is told to quit.
 */
using System.Diagnostics;
using Fallowmere.Core;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Bench;

/// <summary>
/// Goes from scene to scene and prints what each one costs. On a machine that does other work too, the processor time tells more
/// than the frames a second.
/// </summary>
public sealed class Benchmark : Component
{
    /// <summary>
    /// Length of one pass; a stage has two of them, so about 6 seconds besides opening and
    /// settling.
    /// </summary>
    const double Seconds = 3;
    const string Title = "mainMenuMobileScene", Town = "gameSceneV2";

    /// <summary>
    /// The first is also the window size Program starts with, and the one Steps returns to after
    /// the stages.
    /// </summary>
    public static readonly (int Width, int Height)[] Sizes = [(1280, 720), (1920, 1080)];

    const string Long = "The squire wipes the mud from his boots, looks up at the castle gate and wonders whether anybody up there has noticed "
        + "that the goose is still following him. It has followed him past the mill, through the barley and over the bridge, and it "
        + "does not look like a goose that means to go home before supper. Nor before breakfast, now that he looks at it again.";

    /// <summary>With the seconds after which its opening movements are over.</summary>
    static readonly (string Name, Action Open, double Settles)[] Stages =
    [
        ("title", () => SceneService.Instance!.LoadScene(Title), 6),
        ("story, speaking", () => Tell(Long), 1),
        ("story, waiting", () => Tell("It has."), 3),
        ("town", () => WalkIn(null), 3),
        ("busy screen", () => WalkIn(BusyScreen.Open), 3),
        ("battle", () => Campaign.CampaignMap.Begin(14), 6),   // six units, their bars and a fire
    ];

    /// <summary>A folder for a picture of each scene, if wanted.</summary>
    public string? pictures;

    /// <summary>What to measure, by the beginning of a name such as "720p title"; without any, everything.</summary>
    public List<string> only = [];

    static DesktopHost Host => (DesktopHost)GameLoop.Current.Host;
    /// <summary>
    /// A new object at every call, so its times are not ones cached by an earlier reading.
    /// </summary>
    static Process Process => Process.GetCurrentProcess();
    static double SinceStart => (DateTime.Now - Process.StartTime).TotalMilliseconds;

    protected override void OnStarted()
    {
        Host.FrameEnded += PictureIsThere;
        // Steps runs on this component and loads scene after scene, so the object has to outlast
        // them.
        Object.KeepAcrossScenes();
        StartRoutine(Steps());
    }

    void PictureIsThere()
    {
        // Taken off at the first call, so the line is printed once.
        Host.FrameEnded -= PictureIsThere;
        Print("start to first picture", $"{SinceStart:0} ms");
    }

    IEnumerator<Wait> Steps()
    {
        while (SceneService.Instance?.CurrentScene != Title) yield return Wait.Frame;
        yield return Wait.Frame;
        Print("start to title", $"{SinceStart:0} ms");

        foreach (var size in Sizes)
        {
            Host.WindowSize = size;
            yield return Wait.Seconds(.5f);
            foreach (var (stage, open, settles) in Stages)
            {
                string name = $"{size.Height}p {stage}";
                // A filter matches by its beginning: "720p" takes all stages at that height, "720p
                // story" both story stages.
                if (only.Count == 0 || only.Exists(name.StartsWith)) yield return Wait.For(StartRoutine(Measure(name, open, settles)));
            }
        }
        Host.WindowSize = Sizes[0];
        if (only.Count == 0 || only.Exists(Journey.Name.StartsWith)) yield return Wait.For(StartRoutine(Journey.Measure(this)));
        // This and the package download put a server of their own behind HttpService.Transport and
        // leave it there, so they come after all that plays on the first one.
        if (only.Count == 0 || only.Exists(ServerQuestions.Name.StartsWith)) yield return Wait.For(StartRoutine(ServerQuestions.Measure(this, Host)));
        if (only.Count == 0 || only.Exists(PackageDownload.Name.StartsWith)) yield return Wait.For(StartRoutine(PackageDownload.Measure(this, Host)));
        Host.Quit();
    }

    IEnumerator<Wait> Measure(string name, Action open, double settles)
    {
        // Filled in by the callback that Watch calls when the screen is clear again, and printed
        // at the end.
        double black = 0, longest = 0;
        yield return Wait.For(StartRoutine(Journey.Watch(open, (dark, frame) => (black, longest) = (dark, frame))));
        yield return Wait.Seconds((float)settles);
        var watch = Stopwatch.StartNew();

        // As played: only what has changed is drawn.
        var processor = Process.TotalProcessorTime;
        watch.Restart();
        long frames = Time.Frame;
        yield return Wait.Seconds((float)Seconds);
        // Processor time adds up all threads: 0.3 s within 3 s is 10 %, and several busy cores can
        // give more than 100 %.
        double share = (Process.TotalProcessorTime - processor) / watch.Elapsed;
        double each = (Process.TotalProcessorTime - processor).TotalMilliseconds / (Time.Frame - frames);

        // As fast as it can.
        int pace = Host.TargetFrameRate;
        Host.TargetFrameRate = int.MaxValue;
        // Counts this thread alone; what background threads allocate is not in the figure.
        long allocated = GC.GetAllocatedBytesForCurrentThread();
        frames = Time.Frame;
        processor = Process.TotalProcessorTime;
        watch.Restart();
        while (watch.Elapsed.TotalSeconds < Seconds)
        {
            // Without this a still scene would have little to draw, and the pass would not show
            // the cost of a full picture.
            Host.Loop.Renderer.Invalidate();
            yield return Wait.Frame;
        }
        // Turns the frame number at the start into the number of frames passed, by which the
        // figures below are divided.
        frames = Time.Frame - frames;
        Print(name, $"{share,4:P0} of a core, {each,4:0.0} ms a frame | {frames / watch.Elapsed.TotalSeconds,4:0} frames/s, {(Process.TotalProcessorTime - processor).TotalMilliseconds / frames,4:0.0} ms of all cores"
            + $" and {(GC.GetAllocatedBytesForCurrentThread() - allocated) / frames,5} bytes a frame | {Environment.WorkingSet >> 20} MB resident"
            + $" | change {black * 1000:0} ms black, longest frame {longest * 1000:0} ms");
        // Set back before the next stage, whose first pass is to run at the usual pace. The
        // picture is saved after both passes, so its cost is in neither.
        Host.TargetFrameRate = pace;
        if (pictures is not null) Host.SavePicture(Path.Combine(pictures, name + ".png"));
    }

    /// <summary>Three people at a place, and a line.</summary>
    static void Tell(string line)
    {
        // Columns are parted by tabs and commands by line breaks, so the spoken line may contain
        // neither. The script must be in place before the scene is loaded.
        VNDataManager.Instance!.DynamicSceneRaw = string.Join('\n', "createBlock\tStart", "bgchange\tPLAZA\t\t\t\t0\t0\t0\tFade",
            Show("Rozera", "Left"), Show("Vel", "Middle"), Show("Giselle", "Right"), $"say\tRozera\t\t{line}\t\t", "endScene");
        SceneService.Instance!.LoadScene(VNDataManager.VNScene);

        static string Show(string who, string where) => $"portrait\t{who}\tsmile\t\t\tShow\t{where}\t0\t\t\t1";
    }

    /// <summary>The town saves at every step, so there must be a game.</summary>
    internal static void WalkIn(Action? then)
    {
        GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
        QLDataContainerManager.Instance!.ManualLoad();
        SceneService.Instance!.LoadScene(Town, then);
    }

    /// <summary>
    /// Pads the name to 22 characters; a longer one is not cut but pushes its value to the right.
    /// </summary>
    internal static void Print(string what, string value) => Console.WriteLine($"{what,-22} {value}");
}
