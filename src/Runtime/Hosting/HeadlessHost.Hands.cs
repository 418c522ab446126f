using System.Numerics;

namespace Fallowmere.Runtime;

/// <summary>The hands of a player: whatever is covered, cut off or switched off cannot be used.</summary>
public sealed partial class HeadlessHost
{
    static readonly Vector2[] Spots = [new(.5f), new(.25f, .5f), new(.75f, .5f), new(.5f, .25f), new(.5f, .75f), new(.05f, .5f), new(.5f, .05f)];

    Gamepad? pad;

    /// <summary>By a name, or the end of a path of names ("Confirm/Yes"). Throws when it cannot be clicked, and says why.</summary>
    public void Click(string control, PointerButton button = PointerButton.Left) => ClickAt(Reach(control), button);

    public void Click(SceneObject control, PointerButton button = PointerButton.Left) => ClickAt(Reach([control], control.Path), button);

    /// <summary>At a pixel of the surface, whatever is there.</summary>
    public void ClickAt(Vector2 pixels, PointerButton button = PointerButton.Left)
    {
        Loop.Input.PointerPosition = pixels;
        Frames();
        Loop.Input.Pointer.Set(button, true);
        Frames();
        Loop.Input.Pointer.Set(button, false);
        Frames();
    }

    public void PointAt(string control)
    {
        Loop.Input.PointerPosition = Reach(control);
        Frames();
    }

    /// <summary>Turns the wheel over a control, positive away from the player.</summary>
    public void Scroll(string control, float steps)
    {
        PointAt(control);
        Loop.Input.Scroll(steps);
        Frames();
    }

    /// <summary>Takes hold of a control and pulls it, in pixels of the surface, y down.</summary>
    public void Drag(string control, Vector2 way, int frames = 10)
    {
        PointAt(control);
        var start = Loop.Input.PointerPosition;
        Loop.Input.Pointer.Set(PointerButton.Left, true);
        Frames();
        for (int i = 1; i <= frames; i++)
        {
            Loop.Input.PointerPosition = start + way * i / frames;
            Frames();
        }
        Loop.Input.Pointer.Set(PointerButton.Left, false);
        Frames();
    }

    public void Press(Key key, int frames = 1) => Press(Loop.Input.Keys, key, frames);

    /// <summary>On a gamepad that is attached at its first use.</summary>
    public void Press(PadButton button, int frames = 1) => Press(Pad.Buttons, button, frames);

    public Gamepad Pad
    {
        get
        {
            if (pad is null) Loop.Input.Attach(pad = new Gamepad("Test"));
            return pad;
        }
    }

    public void Type(string text)
    {
        Loop.Input.Type(text);
        Frames();
    }

    void Press<T>(Buttons<T> buttons, T button, int frames) where T : struct, Enum
    {
        buttons.Set(button, true);
        Frames(frames);
        buttons.Set(button, false);
        Frames();
    }

    Vector2 Reach(string control)
    {
        var found = new List<SceneObject>();
        foreach (var scene in new[] { Loop.Scenes.Active, Loop.Scenes.Persistent })
            foreach (var root in scene.roots) Search(root, "/" + control, found);
        return Reach(found, control);
    }

    static void Search(SceneObject at, string end, List<SceneObject> found)
    {
        if (!at.ActiveInHierarchy) return;
        if (("/" + at.Path).EndsWith(end, StringComparison.Ordinal)) found.Add(at);
        foreach (var child in at.Children) Search(child, end, found);
    }

    /// <summary>A pixel at which the one of them that can be used is met.</summary>
    Vector2 Reach(List<SceneObject> candidates, string name)
    {
        Loop.Arrange();
        string problem = "nothing of this name is shown";
        Vector2? place = null;
        foreach (var candidate in candidates)
        {
            var (spot, obstacle) = Reach(candidate);
            if (spot is null) problem = obstacle;
            else if (place is not null) throw new InvalidOperationException($"'{name}' is not clear: there are several. Add the name of an object above");
            place ??= spot;
        }
        return place ?? throw new InvalidOperationException($"'{name}' cannot be reached: {problem}");
    }

    (Vector2? Spot, string Obstacle) Reach(SceneObject target)
    {
        if (target.Get<Selectable>() is { IsInteractable: false }) return (null, "it is switched off");
        string obstacle = "nothing of it meets the pointer";
        foreach (var entry in Loop.Renderer.Entries.ToArray())
        {
            if (entry.Drawable is not Graphic { pointerTarget: true } graphic || !graphic.Object.IsBelow(target)) continue;
            var view = Loop.Renderer.ViewOf(entry.Stratum);
            foreach (var share in Spots)
            {
                var pixels = view.ToPixels(graphic.Object.ToWorld(graphic.Rect.Min + graphic.Rect.Size * share));
                if (pixels.X < 0 || pixels.Y < 0 || pixels.X > Loop.Renderer.Surface.X || pixels.Y > Loop.Renderer.Surface.Y)
                {
                    obstacle = "it lies outside the window";
                    continue;
                }
                var hit = Loop.Events.Raycast(pixels)?.Object;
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
