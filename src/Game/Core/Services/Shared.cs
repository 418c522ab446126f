namespace Fallowmere.Core;

/// <summary>A component of which there is one at a time, reached by its type.</summary>
public abstract class Shared<T> : Component where T : Shared<T>
{
    static T? instance;

    /// <summary>Null while there is none, also when it has been destroyed. Ask so only where that is normal.</summary>
    public static T? Instance { get => instance.Live(); protected set => instance = value; }

    /// <summary>For what cannot go on without it.</summary>
    public static T Needed => Instance ?? throw new InvalidOperationException($"There is no {typeof(T).Name} here");

    public static string GetInstanceName() => typeof(T).Name;
}

/// <summary>Each scene may have its own: the one enabled last counts.</summary>
public abstract class LastEnabled<T> : Shared<T> where T : LastEnabled<T>
{
    protected override void OnActivated() => Instance = (T)this;
}
