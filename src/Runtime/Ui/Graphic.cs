using System.Numerics;
using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>Everything that is drawn into a rectangle of a canvas.</summary>
[NeedsRect]
public abstract class Graphic : Drawable
{
    Color stateColor = Color.White;

    /// <summary>The pointer meets it; switched off, it looks through to what lies below.</summary>
    public bool pointerTarget = true;

    public Rect Rect => Object.Rect!;   // the attribute above sees to it

    /// <summary>A second tint on top of the colour, for the state of a control.</summary>
    public Color StateColor { get => stateColor; set => Set(ref stateColor, value); }

    /// <summary>The colour to draw with.</summary>
    protected Color ShownColor => Color * stateColor;

    /// <summary>The rectangle as <see cref="Drawable.Draw"/> sees it.</summary>
    protected SKRect Box
    {
        get
        {
            Vector2 min = Rect.Min, max = Rect.Max;
            return new SKRect(min.X, -max.Y, max.X, -min.Y);
        }
    }

    internal void Resized() => Changed();

    /// <summary>The picture changed, and with it perhaps the size that a layout should give it.</summary>
    protected void ContentChanged()
    {
        Changed();
        if (Object is not null) GameLoop.Current.Layout.Mark(Object);   // still null while a file is being read
    }
}
