using System.Numerics;
using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>The picture of a window. It keeps what was drawn, so that only what has changed need be drawn anew.</summary>
abstract class WindowSurface : IDisposable
{
    /// <summary>For drawing until the next <see cref="Show"/>.</summary>
    public SKCanvas Canvas { get; protected set; } = null!;   // made with the first size, before anyone draws
    public Vector2 Size { get; protected set; }

    /// <summary>Null when the processor draws.</summary>
    public virtual GRContext? Driver => null;

    /// <summary>Follows the window's pixels.</summary>
    public abstract void Resize();

    /// <param name="areas">Where something was drawn.</param>
    public abstract void Show(ReadOnlySpan<SKRectI> areas);

    /// <summary>Writes what was shown last.</summary>
    public void Save(string file)
    {
        using var picture = Snapshot();
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, data.ToArray());
    }

    protected abstract SKImage Snapshot();

    public abstract void Dispose();
}
