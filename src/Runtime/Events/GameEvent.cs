using System.Reflection;

namespace Fallowmere.Runtime;

/// <summary>
/// An event that is an object: it sits in a replaceable field that is read when it is raised, so it can be swapped out, kept
/// and raised later. Listeners run in the order of their arrival over a snapshot; an exception reaches whoever raised it.
/// Scene files name listeners as "#path Component.Method argument". A component hears those that live longer than itself by
/// <see cref="Component.Listen"/>.
/// </summary>
public abstract class EventObject
{
    /// <summary>From a scene file; copied with the object, unlike listeners added by code.</summary>
    internal readonly List<AuthoredCall> authored = [];

    internal abstract void Remove(Delegate listener);

    private protected void CallAuthored(object? value)
    {
        if (authored.Count == 0) return;
        foreach (var call in authored.ToArray()) call.Invoke(value);
    }
}

/// <typeparam name="T">What its listeners are.</typeparam>
public abstract class EventObject<T> : EventObject where T : Delegate
{
    T[] listeners = [], once = [];

    public bool HasListeners => listeners.Length + authored.Count > 0;

    public void Add(T listener) => listeners = [.. listeners, listener];

    /// <summary>Hears it the next time and then no more, unless it is removed before.</summary>
    public void Once(T listener)
    {
        Add(listener);
        once = [.. once, listener];
    }

    /// <summary>Who hears it now. Those who wanted it once are out by the time they are called, and may ask again.</summary>
    private protected T[] Take()
    {
        var snapshot = listeners;
        if (once.Length == 0) return snapshot;
        listeners = Array.FindAll(listeners, listener => !once.Contains(listener));
        once = [];
        return snapshot;
    }

    /// <summary>Takes a listener out wholly, however often it was added.</summary>
    public void Remove(T listener) => Remove((Delegate)listener);

    /// <summary>In place of those that code has added before. For rows and buttons that are used again.</summary>
    public void Set(T listener) => (listeners, once) = ([listener], []);

    /// <summary>Removes all, also those from files.</summary>
    public void Clear()
    {
        listeners = once = [];
        authored.Clear();
    }

    internal sealed override void Remove(Delegate listener)
    {
        listeners = Array.FindAll(listeners, other => !other.Equals(listener));
        if (once.Length > 0) once = Array.FindAll(once, other => !other.Equals(listener));
    }
}

public class GameEvent : EventObject<Action>
{
    public void Invoke()
    {
        var snapshot = Take();
        CallAuthored(null);
        foreach (var listener in snapshot) listener();
    }
}

public class GameEvent<T> : EventObject<Action<T>>
{
    public void Invoke(T value)
    {
        var snapshot = Take();
        if (authored.Count > 0) CallAuthored(value);   // else the value would be boxed for nothing
        foreach (var listener in snapshot) listener(value);
    }
}

/// <summary>For code alone: a method named in a file takes one value at most.</summary>
public class GameEvent<T1, T2> : EventObject<Action<T1, T2>>
{
    public void Invoke(T1 first, T2 second)
    {
        foreach (var listener in Take()) listener(first, second);
    }
}

/// <summary>For code alone, as the one above.</summary>
public class GameEvent<T1, T2, T3> : EventObject<Action<T1, T2, T3>>
{
    public void Invoke(T1 first, T2 second, T3 third)
    {
        foreach (var listener in Take()) listener(first, second, third);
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
