using System.Numerics;
using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>
/// A picture with its measures in reference units, so that it looks the same at every pixel density. The pixels may leave out
/// an empty margin; <see cref="Offset"/> then says where they lie on the whole sheet, from its upper left corner.
/// </summary>
public sealed class Sprite(string name, SKImage image, Vector2 size)
{
    public string Name => name;
    public SKImage Image => image;

    /// <summary>The whole sheet, margin included.</summary>
    public Vector2 Size { get; } = size;

    public Vector2 Offset { get; init; }

    /// <summary>Of the part that has pixels.</summary>
    public Vector2 DrawnSize { get; init; } = size;

    /// <summary>Parts that do not stretch: left, top, right, bottom, in units. Zero for ordinary pictures.</summary>
    public Vector4 Border { get; init; }

    /// <summary>Share of the size that lies at the object's place; 0,0 is the lower left.</summary>
    public Vector2 Pivot { get; init; } = new(.5f);
}
