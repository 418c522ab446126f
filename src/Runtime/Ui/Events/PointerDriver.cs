/*
 * Turns the pointer state of each frame into interface events. Process raycasts once, then passes
 * the hit to Hover, to Follow for each watched button and last to the wheel. One UiEvent is shared
 * by all of these steps, so Fill has to set it afresh before a group of events that must not see
 * leftovers. Each Press keeps its targets from button down to button up, wherever the pointer goes
 * meanwhile.
 */
using System.Numerics;

namespace Fallowmere.Runtime;

/// <summary>Hover, presses, clicks, drags and the wheel.</summary>
sealed class PointerDriver(EventSystem events, InputState input)
{
    /// <summary>Pixels at 1080 lines after which a press becomes a drag.</summary>
    const float DragThreshold = 10;

    static readonly PointerButton[] Watched = [PointerButton.Left, PointerButton.Right, PointerButton.Middle];

    /// <summary>
    /// One for each entry of Watched, paired by index; a further button needs a further Press.
    /// </summary>
    readonly Press[] presses = [new(), new(), new()];
    readonly UiEvent data = new() { IsPointer = true };
    List<SceneObject> over = [], before = [];   // what the pointer is over, with all above it
    Vector2 lastPosition = new(-1);
    bool rests;

    public SceneObject? Hovered => over.Count > 0 ? over[0].Live() : null;

    public void Rest() => rests = true;

    public void Process()
    {
        var position = input.PointerPosition;
        if (position != lastPosition || input.Wheel != 0 || input.Pointer.AnyPressed) rests = false;
        lastPosition = position;
        var hit = events.Raycast(position);
        Fill(position, hit);
        Hover(hit?.Object);
        for (int i = 0; i < Watched.Length; i++) Follow(presses[i], Watched[i], hit);
        if (input.Wheel == 0) return;
        // Follow left the last watched button in the data, and a drag may have changed its world
        // place.
        Fill(position, hit);
        data.Wheel = input.Wheel;
        UiHandlers.Send(UiHandlers.Find(hit?.Object, UiEventType.Scroll), UiEventType.Scroll, data);
    }

    void Hover(SceneObject? target)
    {
        // At rest, an object that comes to lie under a still pointer gains no hover; only the
        // present one can keep it.
        if (rests && target != Hovered) target = null;
        // With both null, the list may still hold the chain of an object that is gone; then the
        // parents still need their exit.
        if (target == Hovered && (target is not null || over.Count == 0)) return;
        (over, before) = (before, over);
        over.Clear();
        for (var at = target; at is not null; at = at.Parent) over.Add(at);
        // Parents common to both chains get neither exit nor enter.
        foreach (var left in before)
            if (!over.Contains(left)) UiHandlers.Send(left, UiEventType.PointerExit, data);
        for (int i = 0; i < over.Count; i++)
            if (!before.Contains(over[i])) UiHandlers.Send(over[i], UiEventType.PointerEnter, data);
    }

    void Follow(Press press, PointerButton button, PointerHit? hit)
    {
        data.Button = button;
        // Held clicks stop only new presses; one already down still drags and ends.
        if (input.Pointer.WasPressed(button) && !events.HoldsClicks) Begin(press, hit);
        // Before End, so that the last movement reaches the target ahead of DragEnd.
        if (press.IsDown) Drag(press);
        if (press.IsDown && !input.Pointer.IsDown(button)) End(press, hit);
    }

    void Begin(Press press, PointerHit? hit)
    {
        press.IsDown = true;
        press.IsDragging = false;
        press.Start = data.Position;
        // Kept so that a drag is measured in the same stratum when the pointer leaves the object.
        press.Stratum = hit?.Stratum ?? default;
        press.World = data.World;
        press.Target = UiHandlers.Find(hit?.Object, UiEventType.PointerDown);
        press.ClickTarget = UiHandlers.Find(hit?.Object, UiEventType.PointerClick);
        press.DragTarget = UiHandlers.Find(hit?.Object, UiEventType.Drag);
        // Before PointerDown, so that a handler can select anew without losing it again.
        if (data.Button == PointerButton.Left && UiHandlers.Find(hit?.Object, UiEventType.Select) != events.Selected) events.Select(null, data);
        UiHandlers.Send(press.Target, UiEventType.PointerDown, data);
    }

    void Drag(Press press)
    {
        if (press.DragTarget.Live() is not { ActiveInHierarchy: true } target) return;
        // On a surface twice the reference height, 10 becomes 20 pixels.
        float threshold = DragThreshold * GameLoop.Current.Renderer.Surface.Y / Canvas.ReferenceSize.Y;
        var world = events.ToWorld(data.Position, press.Stratum);
        if (!press.IsDragging)
        {
            if (Vector2.Distance(data.Position, press.Start) < threshold) return;
            press.IsDragging = true;
            if (press.Target != target) Release(press);   // what lies on a moving sheet is not clicked
            // The drag begins at the place of the press; the Drag below then carries the whole way
            // since, threshold included.
            data.World = press.World;
            UiHandlers.Send(target, UiEventType.DragBegin, data);
        }
        if (world == press.World) return;
        data.World = world;
        data.WorldDelta = world - press.World;
        press.World = world;
        UiHandlers.Send(target, UiEventType.Drag, data);
    }

    void End(Press press, PointerHit? hit)
    {
        // A click needs the release to find the same taker as the press did.
        var clicked = press.ClickTarget;
        press.IsDown = false;
        UiHandlers.Send(press.Target, UiEventType.PointerUp, data);
        if (clicked.Live() is not null && clicked == UiHandlers.Find(hit?.Object, UiEventType.PointerClick))
            UiHandlers.Send(clicked, UiEventType.PointerClick, data);
        if (press.IsDragging) UiHandlers.Send(press.DragTarget, UiEventType.DragEnd, data);
    }

    void Release(Press press)
    {
        UiHandlers.Send(press.Target, UiEventType.PointerUp, data);
        // End then finds no target, so PointerUp is not sent twice and no click follows.
        press.Target = press.ClickTarget = null;
    }

    void Fill(Vector2 position, PointerHit? hit)
    {
        data.Position = position;
        data.World = hit?.World ?? events.ToWorld(position, Stratum.Main);
        data.WorldDelta = Vector2.Zero;
        data.Wheel = 0;
        data.Button = PointerButton.Left;
    }

    /// <summary>One button from down to up.</summary>
    sealed class Press
    {
        public bool IsDown, IsDragging;
        public Vector2 Start, World;
        public Stratum Stratum;
        public SceneObject? Target, ClickTarget, DragTarget;
    }
}
