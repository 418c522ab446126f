using System.Numerics;

namespace Fallowmere.Runtime;

/// <summary>What the player's hands do, frame by frame. The host writes, everybody else reads.</summary>
public sealed class InputState
{
    readonly List<Gamepad> pads = [];
    string comingText = "";
    float comingWheel;

    public Buttons<Key> Keys { get; } = new();
    public Buttons<PointerButton> Pointer { get; } = new();

    /// <summary>In pixels of the drawing surface, from the upper left corner.</summary>
    public Vector2 PointerPosition { get; set; }

    /// <summary>Steps of the wheel in this frame, positive away from the player.</summary>
    public float Wheel { get; private set; }

    /// <summary>Finished text of this frame.</summary>
    public string Text { get; private set; } = "";

    /// <summary>Unfinished text of an input method, shown at the caret.</summary>
    public string Composition { get; set; } = "";

    /// <summary>Set while a field has the focus: the host then opens its text entry there (surface pixels).</summary>
    public (Vector2 Min, Vector2 Max)? TextArea { get; set; }

    public IReadOnlyList<Gamepad> Pads => pads;

    /// <summary>The one used last, if any is there.</summary>
    public Gamepad? Pad { get; private set; }

    public event Action<Gamepad, bool>? PadChanged;

    public void Type(string text) => comingText += text;
    public void Scroll(float steps) => comingWheel += steps;

    public void Attach(Gamepad pad)
    {
        pads.Add(pad);
        Pad ??= pad;
        PadChanged?.Invoke(pad, true);
    }

    public void Detach(Gamepad pad)
    {
        if (!pads.Remove(pad)) return;
        if (Pad == pad) Pad = pads.FirstOrDefault();
        PadChanged?.Invoke(pad, false);
    }

    internal void BeginFrame()
    {
        Keys.BeginFrame();
        Pointer.BeginFrame();
        (Wheel, comingWheel) = (comingWheel, 0);
        (Text, comingText) = (comingText, "");
        for (int i = 0; i < pads.Count; i++)
        {
            pads[i].Buttons.BeginFrame();
            if (pads[i].IsUsed) Pad = pads[i];
        }
    }
}

/// <summary>One attached gamepad in the common layout.</summary>
public class Gamepad(string name)
{
    /// <summary>No stick comes to rest exactly in the middle.</summary>
    const float Rest = .15f;

    readonly float[] axes = new float[6];

    public string Name => name;
    public Buttons<PadButton> Buttons { get; } = new();

    /// <summary>Sticks from -1 to 1 (y up), triggers from 0 to 1.</summary>
    public float this[PadAxis axis]
    {
        get => axes[(int)axis];
        set
        {
            axes[(int)axis] = MathF.Abs(value) < Rest ? 0 : value;
            if (axis >= PadAxis.LeftTrigger) Buttons.Set(axis == PadAxis.LeftTrigger ? PadButton.LeftTrigger : PadButton.RightTrigger, value > .5f);
        }
    }

    public Vector2 LeftStick => new(axes[0], axes[1]);
    public Vector2 RightStick => new(axes[2], axes[3]);

    /// <summary>The player does something with it.</summary>
    public bool IsUsed => Buttons.AnyPressed || LeftStick.Length() > .5f || RightStick.Length() > .5f;

    /// <summary>Strength of both motors from 0 to 1. Does nothing where there are none.</summary>
    public virtual void Vibrate(float low, float high, float seconds) { }
}
