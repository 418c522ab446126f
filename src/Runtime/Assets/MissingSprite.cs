using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>What is seen in place of a picture that is broken or not there: plain enough to notice, and no crash.</summary>
public static class MissingSprite
{
    const int Side = 96;

    static Sprite? sprite;

    public static Sprite Instance => sprite ??= new Sprite("Missing", Draw(), new(Side));

    internal static SKImage Draw()
    {
        using var surface = SKSurface.Create(new SKImageInfo(Side, Side));
        using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(0xff8f2f45), Style = SKPaintStyle.Stroke, StrokeWidth = 6 };
        surface.Canvas.Clear(new SKColor(0xfff5e9cd));
        surface.Canvas.DrawRect(3, 3, Side - 6, Side - 6, paint);
        surface.Canvas.DrawLine(3, 3, Side - 3, Side - 3, paint);
        surface.Canvas.DrawLine(Side - 3, 3, 3, Side - 3, paint);
        return surface.Snapshot();
    }
}
