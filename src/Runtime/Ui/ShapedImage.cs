using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>Shows of a picture only what lies within the outline of another one, such as the table of a room before those who sit at it.</summary>
public sealed class ShapedImage : Image
{
    static readonly SKPaint Within = new() { BlendMode = SKBlendMode.DstIn };

    Sprite? shape;

    [Authored] public Sprite? Shape { get => shape; set => Set(ref shape, value); }

    protected internal override SKRect? Reach => shape is null ? base.Reach : DrawContext.Drawn(shape, Box);

    protected internal override void DecodeAhead()
    {
        base.DecodeAhead();
        shape?.Prepare();
    }

    protected internal override void Draw(DrawContext context)
    {
        if (shape is null)
        {
            base.Draw(context);
            return;
        }
        var area = DrawContext.Drawn(shape, Box);
        int outside = context.Canvas.Save();
        context.Canvas.ClipRect(area);
        context.Canvas.SaveLayer(area, null);
        base.Draw(context);
        context.DrawSprite(shape, Box, Within);
        context.Canvas.RestoreToCount(outside);
    }
}
