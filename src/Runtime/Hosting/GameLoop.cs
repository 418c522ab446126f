namespace Fallowmere.Runtime;

/// <summary>The parts of one run, and the order of a frame.</summary>
public sealed class GameLoop
{
    static GameLoop? current;
    FontLibrary? fonts;

    public GameLoop(Host host)
    {
        current = this;
        Host = host;
        Content = new ContentFiles(host.StreamingAssetsFolder);
        Assets = new AssetStore(Content, Path.Combine(host.PersistentFolder, AssetStore.PackageFolder));
        Templates = new TemplateLibrary(Content);
        Scenes = new SceneLoader(Templates, Objects);
        Renderer = new Renderer(Objects, Scenes);
        Events = new EventSystem(Input, Renderer);
        Preferences = new Preferences(host.PersistentFolder);
        Time.Reset();
    }

    /// <summary>The run of this process; tests make one after the other.</summary>
    public static GameLoop Current => current ?? throw new InvalidOperationException("No game is running");

    public Host Host { get; }
    public ContentFiles Content { get; }
    public AssetStore Assets { get; }
    public TemplateLibrary Templates { get; }
    public SceneLoader Scenes { get; }
    public Renderer Renderer { get; }
    public Preferences Preferences { get; }

    /// <summary>The host opens it, if there is one; it closes with the run, when no source holds it any longer.</summary>
    public AudioDevice? Audio
    {
        get;
        set
        {
            field = value;
            foreach (var source in Scenes.FindAll<AudioSource>()) source.BeHeard();
        }
    }

    public FontLibrary Fonts => fonts ??= new FontLibrary(Content);
    public InputState Input { get; } = new();
    public ObjectWorld Objects { get; } = new();
    public EventSystem Events { get; }
    public RoutineScheduler Routines { get; } = new();
    public LayoutSystem Layout { get; } = new();
    public TweenRunner Tweens { get; } = new();

    public void RunFrame(float seconds)
    {
        Time.Advance(seconds);
        Input.BeginFrame();
        Events.Process();

        Objects.Start();
        Objects.Tick();

        Routines.Step();
        Tweens.Step();
        Objects.Animate();

        Objects.Start();   // a row made in this frame must not be drawn with raw text
        Objects.LateTick();

        Tweens.StepNew();
        Arrange();
        Routines.StepEndOfFrame();

        Objects.BuryAll();
        Scenes.ChangeIfAsked();

        Objects.Start();   // what the last steps have made is drawn too
        Tweens.StepNew();
        Arrange();
    }

    /// <summary>Fits the canvases into the picture and everything on them into its place.</summary>
    internal void Arrange()
    {
        Renderer.FitCanvases();
        Layout.Update();
    }

    /// <summary>For the hooks of the application: every component that has come to life hears of it.</summary>
    internal void Tell(Action<Component> hook, string name)
    {
        foreach (var component in Scenes.FindAll<Component>())
            if (component.isCreated && !component.IsDestroyed) Activation.Call(component, hook, name);
    }

    public void End()
    {
        Scenes.Clear(Scenes.Active);
        Scenes.Clear(Scenes.Persistent);
        Renderer.End();
        Audio?.Dispose();
        Preferences.Save();
        RunState.Reset();
    }
}
