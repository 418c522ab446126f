namespace Fallowmere.Runtime;

/// <summary>Everything that is drawn into a rectangle of a canvas.</summary>
[NeedsRect]
public abstract class Graphic : Drawable
{
    /// <summary>The pointer meets it; switched off, it looks through to what lies below.</summary>
    public bool pointerTarget = true;

    public Rect Rect => Object.Rect!;   // the attribute above sees to it
}
