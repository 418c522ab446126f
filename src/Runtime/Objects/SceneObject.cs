
namespace Fallowmere.Runtime;

/// <summary>A named node of a scene: a place in space, children, and components that give it behaviour.</summary>
public sealed partial class SceneObject
{
    internal readonly List<Component> components = [];
    internal readonly List<SceneObject> children = [];
    internal Scene? scene;   // of roots only
    internal bool isBuilding, isLayoutMarked;
    internal int layoutControllers;   // active ones on this object

    public SceneObject(string name, SceneObject? parent = null)
    {
        Name = name;
        if (parent is not null) Attach(parent);
        else GameLoop.Current.Scenes.Active.Add(this);
        ActiveInHierarchy = parent?.ActiveInHierarchy ?? true;
        if (parent?.Rect is not null) EnsureRect();
        StructureChanged();
    }

    /// <summary>For trees built from files: belongs nowhere until it is placed, and stays silent until activated.</summary>
    internal SceneObject(string name, SceneObject? parent, bool building)
    {
        Name = name;
        isBuilding = building;
        if (parent is null) return;
        Attach(parent);
        if (parent.Rect is not null) EnsureRect();
    }

    public string Name { get; set; }
    public string Tag { get; set; } = "";
    public SceneObject? Parent { get; private set; }
    public IReadOnlyList<SceneObject> Children => children;
    public IReadOnlyList<Component> Components => components;
    public SceneObject Root => Parent is null ? this : Parent.Root;
    public Scene? Scene => Root.scene;

    /// <summary>True from the call of <see cref="Destroy"/> on.</summary>
    public bool IsDestroyed { get; internal set; }
    public bool ActiveSelf { get; internal set; } = true;
    public bool ActiveInHierarchy { get; internal set; }

    /// <summary>Names from the root down, for messages.</summary>
    public string Path => Parent is null ? Name : Parent.Path + "/" + Name;

    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            if (!siblings.Remove(this)) return;
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            StructureChanged();
        }
    }

    List<SceneObject> Siblings => Parent?.children ?? scene?.roots ?? [];

    public void SetActive(bool active)
    {
        if (ActiveSelf == active) return;
        ActiveSelf = active;
        if (IsDestroyed || isBuilding) return;
        Activation.Refresh(this);
        StructureChanged();
    }

    /// <summary>For all that will be seen when it is shown.</summary>
    public void DecodeAhead()
    {
        foreach (var component in components) component.DecodeAhead();
        foreach (var child in children)
            if (child.ActiveSelf) child.DecodeAhead();
    }

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Component component)
    {
        component.Object = this;
        if (ComponentKind.Of(component).NeedsRect) EnsureRect();
        components.Add(component);
        if (!isBuilding && ActiveInHierarchy) Activation.Activate(component);
        return component;
    }

    /// <summary>Moves the object below another one, or to the top of its scene.</summary>
    public void SetParent(SceneObject? parent, bool keepWorldPlace = true)
    {
        if (parent == Parent) return;
        for (var above = parent; above is not null; above = above.Parent)
            if (above == this) throw new InvalidOperationException($"'{Path}' cannot be put below itself");
        var place = keepWorldPlace ? WorldPlace : default;
        var home = Scene;
        var old = Parent;
        Detach();
        old?.StructureChanged();
        if (parent is null) (home ?? GameLoop.Current.Scenes.Active).Add(this);
        else Attach(parent);
        if (parent?.Rect is not null) EnsureRect();
        Rect?.Forget();
        TransformChanged();
        if (keepWorldPlace) WorldPlace = place;
        if (!isBuilding) Activation.Refresh(this);
        StructureChanged();
    }

    /// <summary>Counts as gone at once; its hooks run until the end of the frame. Calling it again is harmless.</summary>
    public void Destroy()
    {
        if (IsDestroyed) return;
        var parent = Parent;
        Detach();
        Parent = parent;   // stays readable
        MarkDestroyed();
        parent?.StructureChanged();
        GameLoop.Current.Objects.Bury(this);
    }

    /// <summary>All of it at once, hooks included.</summary>
    public void DestroyNow()
    {
        var parent = Parent;
        if (!IsDestroyed)
        {
            Detach();
            Parent = parent;
        }
        Activation.Deactivate(this);
        MarkDestroyed();
        parent?.StructureChanged();
        Activation.Remove(this);
    }

    internal void MarkDestroyed()
    {
        IsDestroyed = true;
        foreach (var child in children) child.MarkDestroyed();
    }

    /// <summary>Lives on when the scene changes, together with its whole root.</summary>
    public void KeepAcrossScenes() => GameLoop.Current.Scenes.Keep(Root);

    internal void Attach(SceneObject parent)
    {
        Parent = parent;
        parent.children.Add(this);
    }

    internal void Detach()
    {
        Siblings.Remove(this);
        Parent = null;
        scene = null;
    }

    /// <summary>Tells layout and canvases above that children came, went, moved or changed their active state.</summary>
    internal void StructureChanged()
    {
        GameLoop.Current.Objects.StructureVersion++;
        GameLoop.Current.Objects.PictureVersion++;
        GameLoop.Current.Layout.Mark(this);
    }

    // ---- Finding ----

    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found) return found;
        return null;
    }

    public T Need<T>() where T : class =>
        Get<T>() ?? throw new InvalidOperationException($"'{Path}' has no {typeof(T).Name}");

    public T? GetInParents<T>() where T : class => Get<T>() ?? Parent?.GetInParents<T>();

    /// <summary>The first one, own components first, then depth first.</summary>
    public T? GetInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !ActiveInHierarchy) return null;
        if (Get<T>() is { } own) return own;
        foreach (var child in children)
            if (child.GetInChildren<T>(includeInactive) is { } found) return found;
        return null;
    }

    public List<T> GetAllInChildren<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        Collect(found, includeInactive);
        return found;
    }

    internal void Collect<T>(List<T> found, bool includeInactive) where T : class
    {
        if (!includeInactive && !ActiveInHierarchy) return;
        foreach (var component in components)
            if (component is T match) found.Add(match);
        foreach (var child in children) child.Collect(found, includeInactive);
    }

    /// <summary>A descendant by its path of names ("Character/Eye"), active or not.</summary>
    public SceneObject? Find(string path)
    {
        var at = this;
        foreach (var name in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            at = at.children.Find(child => child.Name == name);
            if (at is null) return null;
        }
        return at;
    }

    /// <summary>Lies somewhere below the other one, or is it.</summary>
    public bool IsBelow(SceneObject above)
    {
        for (var at = this; at is not null; at = at.Parent)
            if (at == above) return true;
        return false;
    }

    public override string ToString() => Path;
}
