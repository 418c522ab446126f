using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>A line in its colour around whatever the other graphics of its object show.</summary>
public sealed class Outline : Graphic
{
    const float EdgeSigmas = 1.5f, EdgeAlpha = .067f;   // what a blur leaves of an edge at so many sigmas
    const float Firmness = 20;

    readonly SKPaint line = new(), hole = new() { BlendMode = SKBlendMode.DstOut };
    (Color Color, float Width) made;
    float width = 4;

    public Outline() => pointerTarget = false;

    [Authored] public float Width { get => width; set => Set(ref width, value); }

    protected internal override void Draw(DrawContext context)
    {
        if (width <= 0 || ShownColor.A <= 0) return;
        Refresh();
        var canvas = context.Canvas;
        int outside = canvas.SaveLayer();
        DrawOthers(context, line);
        DrawOthers(context, hole);   // so it does not matter whether it lies above or below them
        canvas.RestoreToCount(outside);
    }

    protected internal override void OnRemoved()
    {
        line.Dispose();
        hole.Dispose();
    }

    void DrawOthers(DrawContext context, SKPaint layer)
    {
        int outside = context.Canvas.SaveLayer(layer);
        foreach (var component in Object.components)
        {
            if (component is not Graphic { IsActive: true } graphic || graphic is Outline) continue;
            int before = context.Canvas.Save();
            graphic.Draw(context);
            context.Canvas.RestoreToCount(before);
        }
        context.Canvas.RestoreToCount(outside);
    }

    void Refresh()
    {
        if (made == (ShownColor, width)) return;
        made = (ShownColor, width);
        line.ImageFilter?.Dispose();
        // Spread out softly, then made firm again where the line ends: so it goes round corners.
        using var firm = SKColorFilter.CreateColorMatrix([0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, Firmness, .5f - Firmness * EdgeAlpha]);
        using var tint = SKColorFilter.CreateBlendMode((SKColor)new SKColorF(made.Color.R, made.Color.G, made.Color.B, made.Color.A), SKBlendMode.SrcIn);
        using var both = SKColorFilter.CreateCompose(tint, firm);
        using var spread = SKImageFilter.CreateBlur(width / EdgeSigmas, width / EdgeSigmas);
        line.ImageFilter = SKImageFilter.CreateColorFilter(both, spread);
    }
}
