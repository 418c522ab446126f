/*
 * Finds which objects take an interface event and calls their components. The table pairs each
 * event type with a test and a call, both built by Of from one interface. Find uses the test to
 * climb to the nearest taker without calling anything, and Send uses test and call on one object
 * alone, without climbing. Callers therefore usually run Find first and give its result to Send.
 */
namespace Fallowmere.Runtime;

/// <summary>Brings events to the components that take them.</summary>
static class UiHandlers
{
    /// <summary>
    /// Find and Send index this directly, so a new event type without an entry throws.
    /// </summary>
    static readonly Dictionary<UiEventType, Handler> All = new()
    {
        [UiEventType.PointerEnter] = Of<IPointerEnter>(static (c, data) => c.OnPointerEnter(data)),
        [UiEventType.PointerExit] = Of<IPointerExit>(static (c, data) => c.OnPointerExit(data)),
        [UiEventType.PointerDown] = Of<IPointerDown>(static (c, data) => c.OnPointerDown(data)),
        [UiEventType.PointerUp] = Of<IPointerUp>(static (c, data) => c.OnPointerUp(data)),
        [UiEventType.PointerClick] = Of<IPointerClick>(static (c, data) => c.OnPointerClick(data)),
        [UiEventType.DragBegin] = Of<IDragBegin>(static (c, data) => c.OnDragBegin(data)),
        [UiEventType.Drag] = Of<IDrag>(static (c, data) => c.OnDrag(data)),
        [UiEventType.DragEnd] = Of<IDragEnd>(static (c, data) => c.OnDragEnd(data)),
        [UiEventType.Scroll] = Of<IScroll>(static (c, data) => c.OnScroll(data)),
        [UiEventType.Select] = Of<ISelect>(static (c, data) => c.OnSelect(data)),
        [UiEventType.Deselect] = Of<IDeselect>(static (c, data) => c.OnDeselect(data)),
        [UiEventType.Move] = Of<IMove>(static (c, data) => c.OnMove(data)),
        [UiEventType.Submit] = Of<ISubmit>(static (c, data) => c.OnSubmit(data)),
    };

    /// <summary>The object itself or the nearest one above that takes the event.</summary>
    public static SceneObject? Find(SceneObject? from, UiEventType type)
    {
        var handler = All[type];
        for (var at = from; at is not null; at = at.Parent)
            foreach (var component in at.components)
                if (Takes(component, type, handler)) return at;
        return null;
    }

    /// <summary>
    /// Emptied lists for reuse. A Send inside a handler takes another list, as the outer one is off
    /// the stack.
    /// </summary>
    static readonly Stack<List<Component>> Spare = new();

    /// <summary>
    /// To all components of the object that take it, also when the first of them hides the object: a button that closes its
    /// window still sounds. A failing one ends alone.
    /// </summary>
    public static void Send(SceneObject? target, UiEventType type, UiEvent? data)
    {
        if (target.Live() is null) return;
        var handler = All[type];
        var takers = Spare.TryPop(out var spare) ? spare : [];   // events lead to events
        // Takers are fixed before the first call, so handlers may add, remove or switch off
        // components without disturbing the loop.
        foreach (var component in target!.components)   // live, see above
            if (Takes(component, type, handler)) takers.Add(component);
        foreach (var component in takers)
        {
            try
            {
                if (component is EventTrigger trigger) trigger.Invoke(type, data);
                else handler.Call(component, data);
            }
            catch (Exception error)
            {
                // Caught inside the loop, so the remaining takers are still called and the list
                // gets back to the stack.
                RuntimeConsole.Exception(error, $"{type} of '{target.Path}'");
            }
        }
        // Emptied first, since the next Send adds to it as it is.
        takers.Clear();
        Spare.Push(takers);
    }

    /// <summary>
    /// An EventTrigger answers by its own entries, not by interfaces.
    /// </summary>
    static bool Takes(Component component, UiEventType type, in Handler handler) =>
        component.IsActive && (component is EventTrigger trigger ? trigger.Has(type) : handler.Takes(component));

    readonly record struct Handler(Func<Component, bool> Takes, Action<Component, UiEvent?> Call);

    /// <summary>
    /// The cast relies on Takes having been asked first; it goes through object because T is not
    /// known to be a Component.
    /// </summary>
    static Handler Of<T>(Action<T, UiEvent?> call) where T : class =>
        new(static component => component is T, (component, data) => call((T)(object)component, data));
}
