using System.Numerics;

namespace Fallowmere.Runtime;

/// <summary>The hands of a player: whatever is covered, cut off or switched off cannot be used.</summary>
public sealed partial class HeadlessHost
{
    Gamepad? pad;

    /// <summary>By a name, or the end of a path of names ("Confirm/Yes"). Throws when it cannot be clicked, and says why.</summary>
    public void Click(string control, PointerButton button = PointerButton.Left) => ClickAt(ControlSearch.Reach(Loop, control), button);

    public void Click(SceneObject control, PointerButton button = PointerButton.Left) => ClickAt(ControlSearch.Reach(Loop, control), button);

    /// <summary>All that can be clicked now.</summary>
    public List<SceneObject> Reachable() => ControlSearch.Reachable(Loop);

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
        Loop.Input.PointerPosition = ControlSearch.Reach(Loop, control);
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
}
