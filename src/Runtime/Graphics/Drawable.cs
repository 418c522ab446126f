using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>A component that can be seen: sprites, particles, puppets, and everything on a canvas.</summary>
public abstract class Drawable : Component
{
    Color color = Color.White;
    SKRect? changedPart;
    bool isAllNew;

    [Authored]
    public Color Color { get => color; set => Set(ref color, value); }

    /// <summary>
    /// Draws in own space: origin at the object's place, reference units on a canvas and world units elsewhere, and
    /// y pointing down as Skia draws. The alpha of the groups above comes with the context.
    /// </summary>
    protected internal abstract void Draw(DrawContext context);

    /// <summary>
    /// The part of own space, y down, beyond which it never draws. Where it says so, a change costs a new drawing of that part
    /// only. Null, also for what depends on other objects, means that every change draws the whole picture anew.
    /// </summary>
    protected internal virtual SKRect? Reach => null;

    /// <summary>Counts the changes.</summary>
    internal int Look { get; private set; }

    /// <summary>Where the renderer remembers how it looked.</summary>
    internal int tracedAt = -1;

    /// <summary>All that is new since the renderer last asked, if it is a part only.</summary>
    internal SKRect? TakeChangedPart()
    {
        SKRect? part = isAllNew ? null : changedPart;
        (isAllNew, changedPart) = (false, null);
        return part;
    }

    /// <summary>Says that it must be drawn anew. Moves and structure say so by themselves.</summary>
    protected void Changed()
    {
        isAllNew = true;
        CountChange();
    }

    /// <summary>The same where only a part of own space looks different.</summary>
    protected void Changed(SKRect part)
    {
        changedPart = changedPart is { } other ? SKRect.Union(other, part) : part;
        CountChange();
    }

    void CountChange()
    {
        Look++;
        GameLoop.Current.Objects.PictureVersion++;
    }

    /// <summary>For properties that change nothing but the picture.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Changed();
    }
}
