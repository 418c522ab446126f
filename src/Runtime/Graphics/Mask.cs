using System.Numerics;
using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>Cuts off what its children draw outside its rectangle, and hides it from the pointer.</summary>
[NeedsRect]
public sealed class Mask : Component
{
    readonly SKRoundRect shape = new();
    float corner;

    /// <summary>Radius of the corners in units; half the size makes a circle.</summary>
    [Authored]
    public float Corner
    {
        get => corner;
        set
        {
            corner = value;
            GameLoop.Current.Renderer.Invalidate();
        }
    }

    /// <summary>Seen through this mask and all around it.</summary>
    public bool Shows(Vector2 world) => (!Enabled || Object.Rect!.Contains(world)) && (Above?.Shows(world) ?? true);   // has one by its attribute

    Mask? Above => Object.Parent?.GetInParents<Mask>();

    /// <summary>The pixels beyond which it shows nothing.</summary>
    internal SKRectI AreaIn(in Matrix3x2 view, SKRectI picture)
    {
        var area = Above?.AreaIn(view, picture) ?? picture;
        if (!Enabled) return area;
        Vector2 min = Object.Rect!.Min, max = Object.Rect.Max;   // has one by its attribute
        return SKRectI.Intersect(area, ChangedAreas.AreaOf(new SKRect(min.X, -max.Y, max.X, -min.Y), Renderer.PixelMatrix(Object, view), picture));
    }

    internal void Clip(SKCanvas canvas, in Matrix3x2 view)
    {
        Above?.Clip(canvas, view);
        if (!Enabled) return;
        Vector2 min = Object.Rect!.Min, max = Object.Rect.Max;
        canvas.SetMatrix(Renderer.PixelMatrix(Object, view));
        var area = new SKRect(min.X, -max.Y, max.X, -min.Y);
        if (corner <= 0)
        {
            canvas.ClipRect(area, antialias: true);
            return;
        }
        shape.SetRect(area, corner, corner);
        canvas.ClipRoundRect(shape, antialias: true);
    }
}
