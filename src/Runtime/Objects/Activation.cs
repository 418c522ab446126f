namespace Fallowmere.Runtime;

/// <summary>Switches components on and off in the right order, one hook at a time, whatever the hooks themselves do.</summary>
static class Activation
{
    /// <summary>After a change of an active flag or parent: brings everything below into line.</summary>
    public static void Refresh(SceneObject root)
    {
        bool active = root.ActiveSelf && (root.Parent?.ActiveInHierarchy ?? true);
        if (active) Activate([root]);
        else Deactivate(root);
    }

    /// <summary>Activates whole trees as one set: by order number, then depth first as authored.</summary>
    public static void Activate(IReadOnlyList<SceneObject> roots)
    {
        var waiting = new List<(int Order, Component Component)>();
        foreach (var root in roots)
            if (root.ActiveSelf && (root.Parent?.ActiveInHierarchy ?? true)) Gather(root, waiting);
        bool mixed = false;
        for (int i = 1; i < waiting.Count && !mixed; i++) mixed = waiting[i].Order != waiting[0].Order;
        IEnumerable<(int Order, Component Component)> inOrder = mixed ? waiting.OrderBy(entry => entry.Order) : waiting;
        foreach (var (_, component) in inOrder)
            if (component.Object.ActiveInHierarchy && !component.isRemoved) Activate(component);
    }

    static void Gather(SceneObject at, List<(int, Component)> waiting)
    {
        at.ActiveInHierarchy = true;
        foreach (var component in at.components)
            if (!component.isActivated) waiting.Add((ComponentKind.Of(component).Order, component));
        foreach (var child in at.children)
            if (child.ActiveSelf) Gather(child, waiting);
    }

    /// <summary>For one component of an active object. Destroyed before its turn, it gets no call.</summary>
    public static void Activate(Component component)
    {
        if (component.IsDestroyed) return;
        if (!component.isCreated)
        {
            component.isCreated = true;
            Call(component, static c => c.OnCreated(), nameof(Component.OnCreated));
        }
        if (component.isActivated || !component.IsActive || component.IsDestroyed) return;
        component.isActivated = true;
        component.Object.StructureChanged();
        GameLoop.Current.Objects.Enlist(component);
        Call(component, static c => c.OnActivated(), nameof(Component.OnActivated));
    }

    public static void Deactivate(SceneObject root)
    {
        if (!root.ActiveInHierarchy) return;
        var leaving = new List<Component>();
        Leave(root, leaving);
        foreach (var component in leaving)
        {
            component.StopAllRoutines();
            Deactivate(component);
        }
    }

    static void Leave(SceneObject at, List<Component> leaving)
    {
        at.ActiveInHierarchy = false;
        leaving.AddRange(at.components);
        foreach (var child in at.children)
            if (child.ActiveInHierarchy) Leave(child, leaving);
    }

    public static void Deactivate(Component component)
    {
        if (!component.isActivated) return;
        component.isActivated = false;
        component.Object.StructureChanged();
        Call(component, static c => c.OnDeactivated(), nameof(Component.OnDeactivated));
        component.StopListening();
    }

    /// <summary>The last hook of a whole destroyed tree. What was never created gets none.</summary>
    public static void Remove(SceneObject root)
    {
        root.IsDestroyed = true;   // it may have been made below a destroyed one
        foreach (var component in root.components.ToArray())
        {
            if (component.isRemoved) continue;
            component.StopAllRoutines();
            component.isRemoved = true;
            if (component.isCreated) Call(component, static c => c.OnRemoved(), nameof(Component.OnRemoved));
        }
        foreach (var child in root.children.ToArray()) Remove(child);
    }

    /// <summary>A failing hook ends alone; the frame goes on.</summary>
    public static void Call(Component component, Action<Component> hook, string name)
    {
        try
        {
            hook(component);
        }
        catch (Exception error)
        {
            RuntimeConsole.Exception(error, $"{component.GetType().Name}.{name} of '{component.Object.Path}'");
        }
    }
}
