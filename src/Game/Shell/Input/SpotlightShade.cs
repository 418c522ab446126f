/*
 * Draws a shade with an elliptical gap over the hole object, then strokes a ring along the gap's
 * edge. Each draw measures both rectangles anew, but rebuilds the path only when one has changed.
 * Path and blur filter are kept between draws and disposed on removal.
 */
using System.Numerics;
using SkiaSharp;

namespace Fallowmere.Shell;

/// <summary>Darkens its rectangle but for an ellipse over another object, with a soft rim and a thin golden ring.</summary>
public sealed class SpotlightShade : Graphic
{
    const float Softness = 7, RingWidth = 5;
    static readonly Color Gold = new(.96f, .78f, .36f);

    public SceneObject? hole;

    readonly SKMaskFilter soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Softness);
    SKPath? shade;
    (SKRect Box, SKRect Hole) shape;

    protected override void OnRemoved()
    {
        shade?.Dispose();
        soft.Dispose();
    }

    protected override void Draw(DrawContext context)
    {
        var now = (Box, HoleBox());
        if (shade is null || now != shape)
        {
            shade?.Dispose();
            // Even-odd filling leaves out what lies inside both shapes, so the oval becomes a gap
            // in the rectangle.
            using var builder = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
            builder.AddRect(SKRect.Inflate(now.Box, 4 * Softness, 4 * Softness));   // the soft rim of its own edge stays outside
            builder.AddOval(now.Item2);
            shade = builder.Detach();
            shape = now;
        }
        var paint = context.Paint(ShownColor);
        paint.MaskFilter = soft;
        context.Canvas.DrawPath(shade, paint);
        paint = context.Paint(Gold);
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = RingWidth;
        context.Canvas.DrawOval(now.Item2, paint);
    }

    SKRect HoleBox()
    {
        if (hole.Live()?.Rect is not { } rect) return SKRect.Empty;
        Vector2 low = Object.ToLocal(hole!.ToWorld(rect.Min)), high = Object.ToLocal(hole.ToWorld(rect.Max));
        // Canvas Y grows downward, so signs flip and the edges swap: local 10 to 50 becomes top
        // -50, bottom -10.
        return new SKRect(low.X, -high.Y, high.X, -low.Y);
    }
}
