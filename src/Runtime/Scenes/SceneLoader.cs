namespace Fallowmere.Runtime;

/// <summary>Changes scenes between two frames, so that none is drawn half way.</summary>
public sealed class SceneLoader(TemplateLibrary templates, ObjectWorld objects)
{
    const string PersistentName = "persistent";
    const int MostRounds = 8;

    SceneLoad? asked;
    (string Name, IReadOnlyList<SceneObject> Roots)? prepared;

    public Scene Active { get; private set; } = new("");

    /// <summary>Holds what lives on when the scene changes.</summary>
    public Scene Persistent { get; private set; } = new(PersistentName);

    /// <summary>Old objects are gone, new ones not yet made.</summary>
    public readonly GameEvent<Scene> Unloaded = new();

    /// <summary>The new objects are active, none has started yet.</summary>
    public readonly GameEvent<Scene> Loaded = new();

    /// <summary>
    /// Builds a scene and begins to decode its pictures, while there is time. It comes when it is loaded, unless another one has been
    /// prepared since.
    /// </summary>
    public void Prepare(string name)
    {
        if (!templates.HasScene(name)) return;
        prepared = (name, templates.BuildScene(name));
        DecodeAhead(prepared.Value.Roots);
    }

    /// <summary>Of all that is shown, or will be when the prepared scene comes.</summary>
    internal void DecodeAhead() => DecodeAhead(Roots.Concat(prepared?.Roots ?? []));

    static void DecodeAhead(IEnumerable<SceneObject> roots)
    {
        foreach (var root in roots)
            if (root.ActiveSelf) root.DecodeAhead();
    }

    /// <summary>At the end of the frame. The last request of a frame wins; an unknown name throws at once.</summary>
    public void Load(string name) => LoadAsync(name).AllowActivation = true;

    /// <summary>Waits for <see cref="SceneLoad.AllowActivation"/>.</summary>
    public SceneLoad LoadAsync(string name)
    {
        if (!templates.HasScene(name)) throw new ArgumentException($"No scene '{name}'", nameof(name));
        return asked = new SceneLoad(name);
    }

    /// <summary>Throws everything away, persistent objects too, and begins again with the given scene.</summary>
    public void Restart(string name)
    {
        LoadAsync(name).AllowActivation = true;
        asked!.IsRestart = true;   // set one line above
    }

    public void Keep(SceneObject root)
    {
        if (root.scene == Persistent || root.IsDestroyed) return;
        root.Detach();
        Persistent.Add(root);
    }

    /// <summary>All living objects, persistent ones first.</summary>
    public IEnumerable<SceneObject> Roots => Persistent.roots.Concat(Active.roots);

    /// <summary>The first one in the loaded scenes.</summary>
    public T? Find<T>(bool includeInactive = false) where T : class =>
        Roots.Select(root => root.GetInChildren<T>(includeInactive)).FirstOrDefault(found => found is not null);

    public List<T> FindAll<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        foreach (var root in Roots) root.Collect(found, includeInactive);
        return found;
    }

    /// <summary>By its path of names from a root, in the active scene first.</summary>
    public SceneObject? Find(string path) => Active.Find(path) ?? Persistent.Find(path);

    /// <summary>The same for what may not be there: null unless it is shown. Popups lie in the scene by their names ("CalendarCanvas/Panel/Back").</summary>
    public SceneObject? FindShown(string path)
    {
        string[] names = path.Split('/', 2, StringSplitOptions.RemoveEmptyEntries);
        // Of two popups of a name the later one is open, and the other on its way out.
        return Roots.Where(root => root.Name == names[0]).Select(root => root.Find(names.ElementAtOrDefault(1) ?? "")).LastOrDefault(found => found is { ActiveInHierarchy: true });
    }

    internal void ChangeIfAsked()
    {
        // A handler may ask for the next scene while this one is being made.
        while (asked is { AllowActivation: true } load)
        {
            asked = null;
            Change(load);
        }
    }

    void Change(SceneLoad load)
    {
        var old = Active;
        Clear(old);
        if (load.IsRestart) Clear(Persistent);
        Raise(Unloaded, old, nameof(Unloaded));
        Clear(old);   // what the listeners may have made
        if (load.IsRestart) RunState.Reset();
        Active = new Scene(load.Name);
        var roots = prepared is var (name, ready) && name == load.Name ? ready : templates.BuildScene(load.Name);
        prepared = null;
        foreach (var root in roots)
        {
            root.FinishBuilding();
            Active.Add(root);
        }
        objects.StructureVersion++;
        Activation.Activate(roots);
        Raise(Loaded, Active, nameof(Loaded));
        load.IsDone = true;
        objects.Start();
    }

    /// <summary>A failing listener must not leave the player without a scene.</summary>
    static void Raise(GameEvent<Scene> happened, Scene scene, string name)
    {
        try
        {
            happened.Invoke(scene);
        }
        catch (Exception error)
        {
            RuntimeConsole.Exception(error, $"{name} of scene '{scene.Name}'");
        }
    }

    internal void Clear(Scene scene)
    {
        // The last hooks may make objects, which go too; those of an endless chain are left to the memory.
        for (int round = 0; round < MostRounds && scene.roots.Count > 0; round++)
        {
            var roots = scene.roots.ToArray();
            foreach (var root in roots) Activation.Deactivate(root);   // while all of them are still there
            foreach (var root in roots) root.MarkDestroyed();
            foreach (var root in roots) Activation.Remove(root);
            objects.BuryAll();
            scene.roots.RemoveAll(static root => root.IsDestroyed);
        }
        scene.roots.Clear();
        objects.StructureVersion++;
    }
}

/// <summary>A scene on its way. Building is quick, so it reports 0.9 at once and waits only for the permission.</summary>
public sealed class SceneLoad(string name)
{
    public string Name => name;
    public bool AllowActivation { get; set; }
    public bool IsDone { get; internal set; }
    public float Progress => IsDone ? 1 : .9f;
    internal bool IsRestart;
}
