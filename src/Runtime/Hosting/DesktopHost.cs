using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Microsoft.Win32;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Fallowmere.Runtime;

/// <summary>Runs the game in a window of the desktop.</summary>
public sealed unsafe partial class DesktopHost : Host, IDisposable
{
    /// <summary>Names another folder for the player's files: for tests, and for a game on a stick.</summary>
    public const string HomeVariable = "FALLOWMERE_HOME";

    const float LongestFrame = 1;   // after a sleeping laptop, hours must not pass in one step

    readonly SDL_Window* window;
    readonly WindowSurface surface;
    readonly SdlInput input;
    readonly SpareMemory spare;
    readonly BackgroundWork work = new();
    readonly ManualResetEventSlim ended = new();
    readonly Stopwatch watch = new();
    double lastFrame;   // by the watch
    double? asked;   // when the system was asked for events, by the watch; null once it has answered
    volatile bool hasQuit;
    bool isMinimised, hasFocus = true, isPaused, keepAwake;
    string lastError = "";

    /// <param name="firstScene">Comes with the first frame. It is read while the window system starts.</param>
    /// <param name="arrange">Gives the window its size before anything is drawn.</param>
    public DesktopHost(string title, string streamingAssets, string firstScene, Action arrange)
    {
        SpareMemory.KeepPicturesApart();
        StreamingAssetsFolder = streamingAssets;
        string? kept = FindPersistentFolder(title);
        IsForOnce = kept is null;
        PersistentFolder = kept ?? Directory.CreateTempSubdirectory(title + "-").FullName;
        Task.Run(SKGraphics.Init);   // what takes long at its first use is over when the scene comes to it
        Task.Run(AuthoredTypes.Find);
        var making = Task.Run(() => new GameLoop(this));
        var reading = making.ContinueWith(made => made.Result.Scenes.Prepare(firstScene));
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);   // the game draws unfinished text itself
        SDL_SetAppMetadata(title, null, null);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw Failure("No window system");
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);   // the game draws beside the window, which only shows the result
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
        var (width, height) = FittingWindowSize;
        if (!MemorySurface.IsBest) window = Open(SDL_WindowFlags.SDL_WINDOW_OPENGL);
        var byCard = window == null ? null : GlSurface.Open(window);
        if (byCard is null)
        {
            SDL_DestroyWindow(window);   // one that was made for OpenGL shows nothing else
            window = Open(0);
        }
        if (window == null) throw Failure("No window");
        SDL_SetWindowMinimumSize(window, 320, 180);
        Loop = making.GetAwaiter().GetResult();
        arrange();
        surface = byCard as WindowSurface ?? new MemorySurface(window);
        reading.GetAwaiter().GetResult();   // the run belongs to this thread from here on
        Loop.Renderer.Driver = surface.Driver;
        input = new SdlInput(window, Loop.Input);
        spare = new SpareMemory(Loop, surface.Driver);
        FollowWindow();
        Loop.Scenes.Load(firstScene);

        InvalidOperationException Failure(string what)
        {
            string? reason = SDL_GetError();
            making.GetAwaiter().GetResult();   // who tells the player needs his language, which the run knows
            return new($"{what}: {reason}");
        }

        SDL_Window* Open(SDL_WindowFlags more) =>
            SDL_CreateWindow(title, width, height, SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | more);
    }

    public GameLoop Loop { get; }
    public override string DataFolder => AppContext.BaseDirectory;
    public override string StreamingAssetsFolder { get; }
    public override string PersistentFolder { get; }
    public override DateTimeOffset Now => DateTimeOffset.Now;

    /// <summary>The player's own folder cannot be made, so what he saves is not there at the next start.</summary>
    public bool IsForOnce { get; }

    /// <summary>Called after every frame, drawn or not, and now and then while the game rests in the background.</summary>
    public event Action? FrameEnded;

    /// <summary>Plays until the player leaves. Errors of a frame are reported and the game goes on.</summary>
    public void Run()
    {
        // The system asks a program to end in these ways at a log-out: the game then saves as it does for the player.
        using var byLogout = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitBySignal);
        using var byClosedTerminal = PosixSignalRegistration.Create(PosixSignal.SIGHUP, QuitBySignal);   // may follow the first at once
        using var byTerminal = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitBySignal);
        if (OperatingSystem.IsWindows()) SystemEvents.SessionEnded += (_, _) => QuitForSystem();
        var self = GCHandle.Alloc(this);
        SDL_AddEventWatch(&PlayOn, GCHandle.ToIntPtr(self));
        try
        {
            Play();
            Loop.Tell(static c => c.OnQuit(), nameof(Component.OnQuit));
        }
        finally
        {
            Loop.End();   // also after a failure: the sound would go on without its device, and what is being saved would be lost
            work.Finish();
            SDL_RemoveEventWatch(&PlayOn, GCHandle.ToIntPtr(self));
            self.Free();
            ended.Set();
        }
    }

    void Play()
    {
        Frame(0);
        FrameEnded?.Invoke();
        OpenRest();
        watch.Start();
        double next = 0;
        while (!hasQuit)
        {
            ReadEvents();
            if (isPaused)
            {
                SDL_WaitEventTimeout(null, 200);
                FrameEnded?.Invoke();
                lastFrame = watch.Elapsed.TotalSeconds;
                continue;
            }
            double now = watch.Elapsed.TotalSeconds;
            bool drawn = NextFrame(now);
            // A drawn frame waits for the display; the share below 1 only holds back where it does not.
            next = Math.Max(next + (drawn ? .95 : 1) / Math.Max(TargetFrameRate, 1), now);
            double rest = next - watch.Elapsed.TotalSeconds;
            if (rest > 0) SDL_DelayNS((ulong)(rest * 1e9));
        }
    }

    bool NextFrame(double now)
    {
        bool drawn = Frame((float)Math.Min(now - lastFrame, LongestFrame));
        lastFrame = now;
        FrameEnded?.Invoke();
        return drawn;
    }

    /// <summary>
    /// While the player drags the window or its edge, Windows and macOS do not answer whether there are events, and SDL asks for pictures
    /// meanwhile. That is between two frames, so the game can go on.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool PlayOn(nint self, SDL_Event* e)
    {
        if (e->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED) ((DesktopHost)GCHandle.FromIntPtr(self).Target!).PlayWhileHeld();
        return true;
    }

    void PlayWhileHeld()
    {
        double now = watch.Elapsed.TotalSeconds;
        if (asked is not { } since || now - Math.Max(since, lastFrame) < .5 / Math.Max(TargetFrameRate, 1)) return;   // elsewhere the answer comes at once
        asked = null;
        try
        {
            FollowWindow();
            NextFrame(now);
        }
        catch (Exception error)   // must not reach the system
        {
            RuntimeConsole.Exception(error, "frame");
        }
        asked = since;
    }

    /// <summary>What the first picture need not wait for.</summary>
    void OpenRest()
    {
        FindSound();
        if (Loop.Audio is null) RuntimeConsole.Warning($"No sound: {SDL_GetError()}");
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD)) RuntimeConsole.Warning($"No gamepads: {SDL_GetError()}");
    }

    /// <summary>Headphones may come later. Of a sound server that was started anew SDL sees no device until it begins anew too.</summary>
    void FindSound()
    {
        if (Loop.Audio is { IsLost: true } lost)
        {
            Loop.Audio = null;
            lost.Dispose();
        }
        if (Loop.Audio is not null) return;
        Loop.Audio = AudioDevice.Open();
        if (isPaused) Loop.Audio?.Pause(true);
    }

    void QuitBySignal(PosixSignalContext signal)
    {
        signal.Cancel = true;
        QuitForSystem();
    }

    /// <summary>It asks on a thread of its own. After the answer Windows ends the program.</summary>
    void QuitForSystem()
    {
        hasQuit = true;
        ended.Wait();
    }

    /// <summary>True when something new was to be seen.</summary>
    bool Frame(float seconds)
    {
        try
        {
            Loop.RunFrame(seconds);
            input.FollowTextArea();
            Pixels.UploadOne(surface.Driver);
            spare.BeforeDrawing();
            if (isMinimised || !Loop.Renderer.NeedsDrawing || !Loop.Renderer.DrawChanges(surface.Canvas)) return false;
            surface.Show(Loop.Renderer.Changed);
            spare.AfterDrawing();
            return true;
        }
        catch (Exception error)
        {
            if (lastError != error.ToString()) RuntimeConsole.Exception(error, "frame");   // once, not sixty times a second
            lastError = error.ToString();
            return false;
        }
    }

    void ReadEvents()
    {
        SDL_Event e;
        while (NextEvent(&e))
        {
            switch (e.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                    Quit();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED or SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                    FollowWindow();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                    isMinimised = true;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                    isMinimised = false;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                    SetFocus(true);
                    if (Loop.Audio is null) SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);   // the server may be there again
                    FindSound();
                    break;
                case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED:
                    FindSound();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                    input.ReleaseAll();
                    SetFocus(false);
                    break;
                default:
                    input.Handle(e);
                    break;
            }
        }
        bool pause = (isMinimised || !hasFocus) && !RunInBackground;
        if (pause == isPaused) return;
        isPaused = pause;
        Loop.Audio?.Pause(pause);
        Loop.Tell(pause ? static c => c.OnPaused(true) : static c => c.OnPaused(false), nameof(Component.OnPaused));
    }

    bool NextEvent(SDL_Event* e)
    {
        asked = watch.Elapsed.TotalSeconds;
        bool isThere = SDL_PollEvent(e);
        asked = null;
        return isThere;
    }

    void SetFocus(bool focused)
    {
        if (hasFocus == focused) return;
        hasFocus = focused;
        Loop.Tell(focused ? static c => c.OnFocus(true) : static c => c.OnFocus(false), nameof(Component.OnFocus));
    }

    void FollowWindow()
    {
        surface.Resize();
        Loop.Renderer.Surface = surface.Size;
        Loop.Renderer.Invalidate();
    }

    // ---- What the game asks of the machine ----

    public override Task InBackground(Action job) => work.Start(job);
    public override void Quit() => hasQuit = true;

    /// <summary>Beside the game, or the screen would stay dark for it.</summary>
    public override void CollectGarbage() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);

    protected override void Open(string address)
    {
        if (!SDL_OpenURL(address)) RuntimeConsole.Warning($"{address} cannot be opened: {SDL_GetError()}");
    }

    public override bool FullScreen
    {
        get => SDL_GetWindowFlags(window).HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);
        set => SDL_SetWindowFullscreen(window, value);
    }

    public override (int Width, int Height) WindowSize
    {
        get
        {
            int width, height;
            SDL_GetWindowSize(window, &width, &height);
            return (width, height);
        }
        set => SDL_SetWindowSize(window, value.Width, value.Height);
    }

    public override (int Width, int Height) FittingWindowSize
    {
        get
        {
            SDL_Rect room;
            if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &room)) return base.FittingWindowSize;
            foreach (var (width, height) in new[] { (1920, 1080), (1600, 900), (1280, 720) })
                if (width < room.w && height < room.h) return (width, height);
            return (Math.Min(1280, room.w), Math.Min(720, room.h));
        }
    }

    public override string ClipboardText
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public override bool KeepAwake
    {
        get => keepAwake;
        set
        {
            keepAwake = value;
            if (value) SDL_DisableScreenSaver();
            else SDL_EnableScreenSaver();
        }
    }

    public override string Language
    {
        get
        {
            using var locales = SDL_GetPreferredLocales();
            if (locales is not { Count: > 0 }) return base.Language;
            string language = Text(locales[0].language), country = Text(locales[0].country);
            return country == "" ? language : $"{language}-{country}";
        }
    }

    public override int MemoryMegabytes => SDL_GetSystemRAM();

    /// <summary>The picture of the window in the task bar.</summary>
    public void SetIcon(SKImage picture)
    {
        using var pixels = new SKBitmap(new SKImageInfo(picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        picture.ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, 0, 0);
        var icon = SDL_CreateSurfaceFrom(pixels.Width, pixels.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, pixels.GetPixels(), pixels.RowBytes);
        SDL_SetWindowIcon(window, icon);   // copies it
        SDL_DestroySurface(icon);
    }

    /// <summary>Writes what the window shows now.</summary>
    public void SavePicture(string file)
    {
        Loop.Renderer.Draw(surface.Canvas);
        surface.Show([new(0, 0, (int)surface.Size.X, (int)surface.Size.Y)]);
        surface.Save(file);
    }

    /// <summary>For a failure before there is a game to show it. Waits until the player has closed it.</summary>
    public static void ShowError(string title, string message)
    {
        const uint Error = 0x10;
        if (OperatingSystem.IsWindows()) MessageBoxW(0, message, title, Error);   // also when it is SDL that is missing
        else SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, message.Replace(". ", ".\n"), null);   // it breaks no lines
    }

    public void Dispose()
    {
        input.Dispose();
        surface.Dispose();
        SDL_DestroyWindow(window);
        SDL_Quit();
    }

    /// <summary>Null when it cannot be made.</summary>
    static string? FindPersistentFolder(string title)
    {
        try
        {
            string folder = Environment.GetEnvironmentVariable(HomeVariable) is { Length: > 0 } chosen
                ? Path.GetFullPath(chosen)
                : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), title);
            Directory.CreateDirectory(folder);
            return folder;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            RuntimeConsole.Warning($"No folder for the player's files: {error.Message}");
            return null;
        }
    }

    static string Text(byte* text) => Marshal.PtrToStringUTF8((nint)text) ?? "";

    [LibraryImport("user32", StringMarshalling = StringMarshalling.Utf16)] private static partial int MessageBoxW(nint owner, string text, string title, uint kind);
}
