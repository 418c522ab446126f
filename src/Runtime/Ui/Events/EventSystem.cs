using System.Numerics;

namespace Fallowmere.Runtime;

/// <summary>Something under the pointer, and the pointer's place in its world.</summary>
public readonly record struct PointerHit(Graphic Graphic, Vector2 World, Stratum Stratum)
{
    public SceneObject Object => Graphic.Object;
}

/// <summary>Turns what the hands do into events of objects, and keeps the one selected object.</summary>
public sealed class EventSystem
{
    /// <summary>What took longer to load was not seen for longer either.</summary>
    const float LongFrame = .05f;

    /// <summary>Nobody reads and answers anything within so many seconds.</summary>
    const float Unread = .25f;

    readonly Renderer renderer;
    readonly PointerDriver pointer;
    readonly KeyDriver keys;
    readonly UiEvent fromCode = new();
    SceneObject? selected;
    (SceneObject? Target, UiEvent? Data)? next;
    float unread;

    internal EventSystem(InputState input, Renderer renderer)
    {
        this.renderer = renderer;
        pointer = new PointerDriver(this, input);
        keys = new KeyDriver(this, input);
    }

    public static EventSystem Current => GameLoop.Current.Events;

    /// <summary>What keys and gamepad act on. The pointer selects what it presses.</summary>
    public SceneObject? Selected => selected.Live() is { ActiveInHierarchy: true } live ? live : null;

    /// <summary>True inside the select and deselect events.</summary>
    public bool IsChangingSelection { get; private set; }

    /// <summary>Arrows move the selection and Enter submits it. The game switches this off while keys must rest.</summary>
    public bool KeyNavigation { get; set; } = true;

    /// <summary>The same for the gamepad's cross, left stick and <see cref="SubmitButton"/>.</summary>
    public bool PadNavigation { get; set; } = true;

    /// <summary>The gamepad's button that clicks the selected control.</summary>
    public PadButton SubmitButton { get; set; } = PadButton.A;

    /// <summary>The screen on top: moves that begin in it and find their own way do not leave it.</summary>
    public SceneObject? KeyArea { get; set; }

    /// <summary>A row above that screen, or below it, to which moves up and down lead all the same.</summary>
    public SceneObject? BesideKeyArea { get; set; }

    /// <summary>Whether a move can lead from one control to another.</summary>
    internal bool CanMove(SceneObject from, SceneObject to, bool isSideways)
    {
        bool IsIn(SceneObject? area, SceneObject control) => area.Live() is { } live && control.IsBelow(live);
        if (IsIn(KeyArea, from)) return IsIn(KeyArea, to) || !isSideways && IsIn(BesideKeyArea, to);
        if (IsIn(BesideKeyArea, from)) return IsIn(BesideKeyArea, to) || !isSideways && IsIn(KeyArea, to);
        return true;
    }

    /// <summary>A control has been clicked by Enter or a gamepad in this frame.</summary>
    public bool HasSubmitted { get; internal set; }

    /// <summary>The field that is written in. Meanwhile all keys are its own.</summary>
    public Component? TypingIn { get; set; }

    public bool IsTyping => TypingIn.Live() is { IsActive: true };

    /// <summary>The front-most object under the pointer.</summary>
    public SceneObject? Hovered => pointer.Hovered;

    /// <summary>
    /// Something has come up that asks the player. For a moment presses click nothing: they are the second ones of hasty hands, or were meant
    /// for what was there before. The selection moves on all the same, and the moment passes by itself.
    /// </summary>
    public void HoldClicks() => unread = Unread;

    public bool HoldsClicks => unread > 0;

    internal List<Selectable> Selectables { get; } = [];

    internal void Process()
    {
        if (selected != Selected) selected = null;   // hidden since; shown again it is not selected
        unread = Math.Max(0, unread - Math.Min(Time.RealDelta, LongFrame));
        pointer.Process();
        keys.Process();
    }

    /// <summary>The keys were used last: what comes to lie under a resting pointer is not hovered.</summary>
    internal void RestPointer() => pointer.Rest();

    /// <summary>Null selects nothing. Asked for inside a selection event, it happens right after.</summary>
    public void Select(SceneObject? target, UiEvent? data = null)
    {
        next = (target.Live(), data);
        if (IsChangingSelection) return;
        IsChangingSelection = true;
        try
        {
            while (next is var (wanted, because))
            {
                next = null;
                if (wanted == Selected) continue;
                var old = Selected;
                selected = wanted;
                UiHandlers.Send(old, UiEventType.Deselect, because ?? fromCode);
                UiHandlers.Send(wanted, UiEventType.Select, because ?? fromCode);
            }
        }
        finally
        {
            IsChangingSelection = false;
        }
    }

    /// <summary>Raises an event on all components of an object that take it.</summary>
    public static void Send(SceneObject target, UiEventType type, UiEvent? data = null) => UiHandlers.Send(target, type, data);

    /// <summary>What the pointer meets at a place of the surface, or null.</summary>
    public PointerHit? Raycast(Vector2 pixels)
    {
        var entries = renderer.Entries;
        for (int i = entries.Length - 1; i >= 0; i--)   // the front-most is drawn last
        {
            ref readonly var entry = ref entries[i];
            if (entry.Drawable is not Graphic { pointerTarget: true } graphic || !entry.IsOnCanvas) continue;
            var world = ToWorld(pixels, entry.Stratum);
            if (graphic.Rect.Contains(world) && (entry.Group?.MeetsPointer ?? true) && (entry.Mask?.Shows(world) ?? true))
                return new PointerHit(graphic, world, entry.Stratum);
        }
        return null;
    }

    internal Vector2 ToWorld(Vector2 pixels, Stratum stratum) => renderer.ViewOf(stratum).ToWorld(pixels);
}
