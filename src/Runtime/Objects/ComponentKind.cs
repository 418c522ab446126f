/*
 * Reflects over a component type on the first request for it and answers later ones from a static
 * table. Activation sorts by Order, ObjectWorld chooses its per-frame rolls by the hook flags, and
 * SceneObject.Add creates a rectangle where NeedsRect is set.
 */
using System.Reflection;

namespace Fallowmere.Runtime;

/// <summary>What the runtime must know of a component type, found out once.</summary>
sealed class ComponentKind
{
    static readonly Dictionary<Type, ComponentKind> Known = [];

    public readonly int Order;
    public readonly bool Ticks, Animates, LateTicks, NeedsRect;

    ComponentKind(Type type)
    {
        Order = type.GetCustomAttribute<ActivationOrderAttribute>(inherit: true)?.Order ?? 0;
        NeedsRect = type.GetCustomAttribute<NeedsRectAttribute>(inherit: true) is not null;
        Ticks = Overrides(type, nameof(Component.Tick));
        Animates = Overrides(type, nameof(Component.Animate));
        LateTicks = Overrides(type, nameof(Component.LateTick));
    }

    public static ComponentKind Of(Component component)
    {
        var type = component.GetType();
        if (!Known.TryGetValue(type, out var kind)) Known[type] = kind = new ComponentKind(type);
        return kind;
    }

    /// <summary>
    /// The empty parameter list singles out the hook among overloads; an override inherited from a
    /// class between also counts.
    /// </summary>
    static bool Overrides(Type type, string hook) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, [])!
            .DeclaringType != typeof(Component);   // every hook exists on Component
}
