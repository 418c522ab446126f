using System.Reflection;

namespace Fallowmere.Runtime;

/// <summary>
/// An event that is an object: it sits in a replaceable field that is read when it is raised, so it can be swapped out, kept
/// and raised later. Listeners run in the order of their arrival over a snapshot; an exception reaches whoever raised it.
/// Scene files name listeners as "#path Component.Method argument".
/// </summary>
public abstract class EventObject
{
    /// <summary>From a scene file; copied with the object, unlike listeners added by code.</summary>
    internal readonly List<AuthoredCall> authored = [];

    private protected Delegate[] listeners = [];

    public bool HasListeners => listeners.Length + authored.Count > 0;

    /// <summary>Removes all, also those from files.</summary>
    public void Clear()
    {
        listeners = [];
        authored.Clear();
    }

    private protected void AddListener(Delegate listener) => listeners = [.. listeners, listener];

    /// <summary>Takes a listener out wholly, however often it was added.</summary>
    private protected void RemoveListener(Delegate listener) => listeners = Array.FindAll(listeners, l => !l.Equals(listener));

    private protected void CallAuthored(object? value)
    {
        if (authored.Count == 0) return;
        foreach (var call in authored.ToArray()) call.Invoke(value);
    }
}

public class GameEvent : EventObject
{
    public void Add(Action listener) => AddListener(listener);
    public void Remove(Action listener) => RemoveListener(listener);

    public void Invoke()
    {
        var snapshot = listeners;
        CallAuthored(null);
        foreach (var listener in snapshot) ((Action)listener)();
    }
}

public class GameEvent<T> : EventObject
{
    public void Add(Action<T> listener) => AddListener(listener);
    public void Remove(Action<T> listener) => RemoveListener(listener);

    public void Invoke(T value)
    {
        var snapshot = listeners;
        if (authored.Count > 0) CallAuthored(value);   // else the value would be boxed for nothing
        foreach (var listener in snapshot) ((Action<T>)listener)(value);
    }
}

/// <summary>A listener named in a file: a method of a component, with a fixed argument or the event's own value.</summary>
sealed record AuthoredCall(Component Target, MethodInfo Method, object? Argument)
{
    public void Invoke(object? value)
    {
        if (Target.IsDestroyed) return;
        var parameters = Method.GetParameters();
        object?[] arguments = parameters.Length == 0 ? [] : [Argument ?? value];
        try
        {
            Method.Invoke(Target, arguments);
        }
        catch (TargetInvocationException error) when (error.InnerException is { } inner)
        {
            System.Runtime.ExceptionServices.ExceptionDispatchInfo.Throw(inner);
        }
    }
}
