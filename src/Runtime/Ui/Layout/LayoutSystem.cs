namespace Fallowmere.Runtime;

/// <summary>
/// Brings rectangles into order after a change, and only where something changed. Widths are settled from the top down,
/// then heights, since a text's height follows from its width: so one pass is enough.
/// </summary>
public sealed class LayoutSystem
{
    const int MostRounds = 8;   // lists that make rows as they are scrolled change the layout they were told about

    readonly List<SceneObject> marked = [], round = [];
    readonly List<ILayoutFollower> followers = [];
    int passes;

    /// <summary>Number of the pass under way, 0 outside.</summary>
    internal int Pass { get; private set; }

    /// <summary>Asks for a new layout around this object before the frame is drawn.</summary>
    public void Mark(SceneObject target)
    {
        if (Pass != 0) return;   // its own changes
        var root = RootOf(target);
        if (root.isLayoutMarked || !root.ActiveInHierarchy) return;   // activation marks it again
        root.isLayoutMarked = true;
        marked.Add(root);
    }

    /// <summary>Does it at once, for code that goes on with the new sizes.</summary>
    public void Rebuild(SceneObject target)
    {
        if (Pass == 0) Run(RootOf(target));
    }

    internal void Update()
    {
        for (int i = 0; i < MostRounds; i++)
        {
            round.AddRange(marked);
            marked.Clear();
            foreach (var root in round) root.isLayoutMarked = false;
            foreach (var root in round) Run(root);
            round.Clear();
            for (int f = followers.Count - 1; f >= 0; f--)
                if (f < followers.Count) Tell(followers[f]);   // one may have closed a window with several
            if (marked.Count == 0) return;
        }
    }

    static void Tell(ILayoutFollower follower)
    {
        try
        {
            follower.AfterLayout();
        }
        catch (Exception error)
        {
            RuntimeConsole.Exception(error, $"{follower.GetType().Name} after a layout");
        }
    }

    internal void Follow(ILayoutFollower follower) => followers.Add(follower);
    internal void Unfollow(ILayoutFollower follower) => followers.Remove(follower);

    /// <summary>The outermost object whose size or children depend on the given one without a gap.</summary>
    static SceneObject RootOf(SceneObject target)
    {
        var root = target;
        while (root.Parent is { layoutControllers: > 0 } parent) root = parent;
        return root;
    }

    void Run(SceneObject root)
    {
        if (root.IsDestroyed || !root.ActiveInHierarchy) return;
        Pass = ++passes;
        try
        {
            Arrange(root, Axis.Horizontal);
            Arrange(root, Axis.Vertical);
        }
        catch (Exception error)
        {
            RuntimeConsole.Exception(error, $"layout of '{root.Path}'");   // the rest of the screen keeps its place
        }
        finally
        {
            Pass = 0;
        }
    }

    static void Arrange(SceneObject at, Axis axis)
    {
        if (at.layoutControllers > 0)
        {
            // A fitter settles the rectangle that a group then fills.
            foreach (var component in at.components)
                if (component is SizeFitter { IsActive: true } fitter && !IsControlled(at, axis)) fitter.Arrange(axis);
            foreach (var component in at.components)
                if (component is LayoutGroup { IsActive: true } group) group.Arrange(axis);
        }
        foreach (var child in at.children)
            if (child is { ActiveSelf: true, Rect: not null }) Arrange(child, axis);
    }

    /// <summary>A group above that sets the length wins over a fitter.</summary>
    static bool IsControlled(SceneObject at, Axis axis) =>
        at.Parent is { layoutControllers: > 0 } parent && parent.Get<LayoutGroup>() is { IsActive: true } group && group.Sets(axis)
        && at.Get<LayoutElement>() is not { IgnoreLayout: true, Enabled: true };

    /// <summary>What the content of an object wants, and what its layout element says about it.</summary>
    internal static Extent Measure(SceneObject target, Axis axis)
    {
        var extent = new Extent(0, 0);
        LayoutElement? element = null;
        foreach (var component in target.components)
        {
            if (!component.Enabled) continue;
            if (component is IMeasured measured) extent = Extent.Largest(extent, measured.Measure(axis));
            element ??= component as LayoutElement;
        }
        extent = element?.Override(extent, axis) ?? extent;
        return extent with { Preferred = MathF.Max(extent.Min, extent.Preferred) };
    }

    /// <summary>Of a child that sizes itself: as it will be when its own fitter has run.</summary>
    internal static float OwnLength(Rect rect, Axis axis) =>
        (rect.Owner.layoutControllers > 0 && rect.Owner.Get<SizeFitter>() is { Enabled: true } fitter ? fitter.Fitted(axis) : null)
        ?? rect.Size.Along(axis);

    internal static void SetLength(Rect rect, Axis axis, float length) => rect.Size = rect.Size.With(axis, length);
}

/// <summary>Wants to know when rectangles may have changed, such as a scroll view its content.</summary>
interface ILayoutFollower
{
    void AfterLayout();
}
