/*
 * Keeps a list of entries, each pairing an event type with a callback; Has tells whether a type
 * has listeners, and Invoke passes the event's data to each matching entry.
 */
namespace Fallowmere.Runtime;

/// <summary>Listeners for any events of its object, without a component of one's own.</summary>
public sealed class EventTrigger : Component
{
    public List<EventTriggerEntry> entries = [];

    public EventTriggerEntry Add(UiEventType type, Action<UiEvent?> listener)
    {
        var entry = new EventTriggerEntry { type = type };
        entry.callback.Add(listener);
        entries.Add(entry);
        return entry;
    }

    public void Remove(EventTriggerEntry entry) => entries.Remove(entry);

    internal bool Has(UiEventType type)
    {
        foreach (var entry in entries)
            if (entry.type == type && entry.callback.HasListeners) return true;
        return false;
    }

    internal void Invoke(UiEventType type, UiEvent? data)
    {
        // The copy fixes who is called: an entry removed during the loop still gets this event,
        // and one added waits for the next.
        foreach (var entry in entries.ToArray())   // a listener may take itself out
            if (entry.type == type) entry.callback.Invoke(data);
    }
}

[Authored]
public sealed class EventTriggerEntry
{
    public UiEventType type;
    public GameEvent<UiEvent?> callback = new();
}
