using System.Numerics;

namespace Fallowmere.Runtime;

/// <summary>Finds where on the screen a control can be used by its name. What is covered, cut off or switched off cannot.</summary>
static class ControlSearch
{
    static readonly Vector2[] Spots = [new(.5f), new(.25f, .5f), new(.75f, .5f), new(.5f, .25f), new(.5f, .75f), new(.05f, .5f), new(.5f, .05f)];

    /// <summary>A pixel at which the pointer meets it.</summary>
    /// <param name="control">A name, or the end of a path of names ("Confirm/Yes").</param>
    /// <exception cref="InvalidOperationException">It cannot be reached; the message says why.</exception>
    public static Vector2 Reach(GameLoop loop, string control)
    {
        var found = new List<SceneObject>();
        foreach (var root in loop.Scenes.Roots) Search(root, "/" + control, found);
        return Reach(loop, found, control);
    }

    public static Vector2 Reach(GameLoop loop, SceneObject control) => Reach(loop, [control], control.Path);

    /// <summary>All that can be clicked now.</summary>
    public static List<SceneObject> Reachable(GameLoop loop)
    {
        loop.Arrange();
        return [.. loop.Scenes.FindAll<Selectable>().Select(control => control.Object).Where(control => Try(loop, control).Spot is not null)];
    }

    /// <summary>The shown objects of this name.</summary>
    public static void Search(SceneObject at, string end, List<SceneObject> found)
    {
        if (!at.ActiveInHierarchy) return;
        if (("/" + at.Path).EndsWith(end, StringComparison.Ordinal)) found.Add(at);
        foreach (var child in at.Children) Search(child, end, found);
    }

    /// <summary>For the one of them that can be used.</summary>
    static Vector2 Reach(GameLoop loop, List<SceneObject> candidates, string name)
    {
        loop.Arrange();
        string problem = "nothing of this name is shown";
        Vector2? place = null;
        foreach (var candidate in candidates)
        {
            var (spot, obstacle) = Try(loop, candidate);
            if (spot is null) problem = obstacle;
            else if (place is not null) throw new InvalidOperationException($"'{name}' is not clear: there are several. Add the name of an object above");
            place ??= spot;
        }
        return place ?? throw new InvalidOperationException($"'{name}' cannot be reached: {problem}");
    }

    static (Vector2? Spot, string Obstacle) Try(GameLoop loop, SceneObject target)
    {
        if (target.Get<Selectable>() is { IsInteractable: false }) return (null, "it is switched off");
        if (loop.Events.HoldsClicks) return (null, "something has only just come up");
        string obstacle = "nothing of it meets the pointer";
        foreach (var entry in loop.Renderer.Entries.ToArray())
        {
            if (entry.Drawable is not Graphic { pointerTarget: true } graphic || !graphic.Object.IsBelow(target)) continue;
            var view = loop.Renderer.ViewOf(entry.Stratum);
            foreach (var share in Spots)
            {
                var pixels = view.ToPixels(graphic.Object.ToWorld(graphic.Rect.Min + graphic.Rect.Size * share));
                if (pixels.X < 0 || pixels.Y < 0 || pixels.X > loop.Renderer.Surface.X || pixels.Y > loop.Renderer.Surface.Y)
                {
                    obstacle = "it lies outside the window";
                    continue;
                }
                var hit = loop.Events.Raycast(pixels)?.Object;
                // A button that lies on a panel is not the panel.
                if (hit?.IsBelow(target) == true && Takers(hit) == Takers(target)) return (pixels, "");
                if (hit is not null) obstacle = $"'{hit.Path}' lies in front of it";
            }
        }
        return (null, obstacle);
    }

    static (SceneObject?, SceneObject?) Takers(SceneObject? at) =>
        (UiHandlers.Find(at, UiEventType.PointerDown), UiHandlers.Find(at, UiEventType.PointerClick));
}
