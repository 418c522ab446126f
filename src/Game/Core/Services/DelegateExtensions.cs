namespace Fallowmere.Core;

/// <summary>Raises events that may have no subscribers. They run in the order in which they came; an error reaches the raiser.</summary>
public static class DelegateExtensions
{
    public static void InvokeEvent(this Action? raised)
    {
        if (HasSubscribers(raised)) raised!();
    }

    /// <summary>Each subscriber gets the whole array as its one argument.</summary>
    public static void InvokeEvent(this KRVAction? raised, object?[] parameters)
    {
        if (HasSubscribers(raised)) raised!(parameters);
    }

    public static void InvokeEvent<T>(this Action<T>? raised, T value)
    {
        if (HasSubscribers(raised)) raised!(value);
    }

    public static void InvokeEvent<T1, T2>(this Action<T1, T2>? raised, T1 first, T2 second)
    {
        if (HasSubscribers(raised)) raised!(first, second);
    }

    public static void InvokeEvent<T1, T2, T3>(this Action<T1, T2, T3>? raised, T1 first, T2 second, T3 third)
    {
        if (HasSubscribers(raised)) raised!(first, second, third);
    }

    static bool HasSubscribers(Delegate? raised)
    {
        if (raised is null) D.Warn("Attempt to invoke an event with no subscribers");
        return raised is not null;
    }
}
