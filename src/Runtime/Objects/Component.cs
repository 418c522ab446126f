namespace Fallowmere.Runtime;

/// <summary>
/// Behaviour of a scene object. Order of the calls: OnCreated (once, at the first activation of the object), OnActivated
/// (each time), OnStarted (once, before the first Tick), then every frame Tick, Animate and LateTick, then OnDeactivated
/// and OnRemoved. Nothing runs on an inactive object.
/// </summary>
public abstract class Component
{
    internal bool isCreated, isActivated, isStarted, isRemoved;
    internal List<Routine>? routines;
    List<(EventObject Source, Delegate Listener)>? heard;
    bool enabled = true;

    /// <summary>The object that carries this component. Stays readable after destruction.</summary>
    public SceneObject Object { get; internal set; } = null!;   // set by SceneObject.Add before anyone sees the component

    public string Name => Object.Name;
    public bool IsDestroyed => isRemoved || Object.IsDestroyed;

    /// <summary>Enabled, and so is everything above it.</summary>
    public bool IsActive => enabled && !isRemoved && Object.ActiveInHierarchy;

    [Authored]
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            if (Object is null || !isCreated) return;   // still being built: activation comes with the whole tree
            if (IsActive) Activation.Activate(this);
            else Activation.Deactivate(this);
        }
    }

    protected internal virtual void OnCreated() { }
    protected internal virtual void OnActivated() { }
    protected internal virtual void OnStarted() { }
    protected internal virtual void Tick() { }
    /// <summary>After routines and tweens: for what moves by tables (state machines, puppets, particles).</summary>
    protected internal virtual void Animate() { }
    protected internal virtual void LateTick() { }
    protected internal virtual void OnDeactivated() { }
    protected internal virtual void OnRemoved() { }

    /// <summary>It will soon be seen, perhaps before it is active: the moment to have its pictures decoded on workers, all at once.</summary>
    protected internal virtual void DecodeAhead() { }

    protected internal virtual void OnPaused(bool paused) { }
    protected internal virtual void OnFocus(bool focused) { }
    protected internal virtual void OnQuit() { }

    public T? Get<T>() where T : class => Object.Get<T>();
    public T Add<T>() where T : Component, new() => Object.Add<T>();

    /// <summary>Starts a routine that ends with this object. Its first step runs inside this call.</summary>
    public Routine StartRoutine(IEnumerator<Wait> steps) => GameLoop.Current.Routines.Start(this, steps);

    public void StopAllRoutines()
    {
        if (routines is null) return;
        foreach (var routine in routines.ToArray()) routine.Stop();
    }

    /// <summary>
    /// Hears an event until this component is switched off or goes, so <see cref="OnActivated"/> is the place for it. Asking again changes nothing.
    /// <code>Listen(TimeDataContainer.Instance?.OnTimeUpdated, FollowClock);</code>
    /// </summary>
    protected void Listen<T>(EventObject<T>? source, T listener) where T : Delegate
    {
        if (source is null || heard?.Contains((source, listener)) == true) return;
        source.Add(listener);
        (heard ??= []).Add((source, listener));
    }

    internal void StopListening()
    {
        if (heard is null) return;
        foreach (var (source, listener) in heard) source.Remove(listener);
        heard.Clear();
    }

    /// <summary>Takes this component off its object, which itself stays.</summary>
    public void Remove()
    {
        if (isRemoved) return;
        Activation.Deactivate(this);
        StopAllRoutines();
        isRemoved = true;
        Object.components.Remove(this);
        if (isCreated) Activation.Call(this, static c => c.OnRemoved(), nameof(OnRemoved));
    }
}

/// <summary>
/// Marks a member that scene and template files can set and copies take over (public fields need no mark), or a plain
/// record that files can write as an element.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class AuthoredAttribute : Attribute;

/// <summary>A public field that files cannot set and copies do not take.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotAuthoredAttribute : Attribute;

/// <summary>Where a type stands when a tree is activated: lower numbers first, equal numbers as authored.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ActivationOrderAttribute(int order) : Attribute
{
    public int Order => order;
}

/// <summary>A component whose object must have a <see cref="Rect"/>.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class NeedsRectAttribute : Attribute;

public static class Liveness
{
    /// <summary>The reference, or null when what it refers to has been destroyed. Works through interfaces too.</summary>
    public static T? Live<T>(this T? reference) where T : class => reference switch
    {
        Component { IsDestroyed: true } => null,
        SceneObject { IsDestroyed: true } => null,
        _ => reference,
    };
}
