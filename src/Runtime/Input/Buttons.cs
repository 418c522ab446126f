namespace Fallowmere.Runtime;

/// <summary>Down and pressed for a family of buttons. A press and its release within one frame both count; a second press waits for the next.</summary>
public sealed class Buttons<T> where T : struct, Enum
{
    static readonly int Count = Enum.GetValues<T>().Length;

    readonly bool[] down = new bool[Count], pressed = new bool[Count], held = new bool[Count];
    readonly List<(T Button, bool Down)> coming = [];

    public bool IsDown(T button) => down[Index(button)];

    /// <summary>At some moment of this frame: for keys that change what others mean, and may be up again before the frame is over.</summary>
    public bool WasHeld(T button) => held[Index(button)];

    /// <summary>Went down in this frame; holding it does not repeat.</summary>
    public bool WasPressed(T button) => pressed[Index(button)];
    public bool AnyPressed => Array.IndexOf(pressed, true) >= 0;

    /// <summary>From the host, at any time; counts from the next frame on.</summary>
    public void Set(T button, bool isDown) => coming.Add((button, isDown));

    public void ReleaseAll()
    {
        coming.Clear();
        for (int i = 0; i < Count; i++)
            if (down[i]) coming.Add((Enum.GetValues<T>()[i], false));
    }

    internal void BeginFrame()
    {
        Array.Clear(pressed);
        down.CopyTo(held, 0);
        int taken = 0;
        for (; taken < coming.Count; taken++)
        {
            var (button, isDown) = coming[taken];
            int i = Index(button);
            if (down[i] == isDown) continue;
            if (isDown && pressed[i]) break;   // or a slow frame would swallow it
            down[i] = isDown;
            pressed[i] |= isDown;
            held[i] |= isDown;
        }
        coming.RemoveRange(0, taken);
    }

    static int Index(T button) => System.Runtime.CompilerServices.Unsafe.As<T, int>(ref button);   // these enums are plain ints from 0
}
