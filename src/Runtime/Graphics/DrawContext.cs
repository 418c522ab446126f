using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>What a drawing hook gets. One for the whole run, with one paint, so that a steady frame allocates nothing.</summary>
public sealed class DrawContext
{
    readonly SKPaint paint = new() { IsAntialias = true };
    readonly Dictionary<uint, SKColorFilter> tints = [];

    public SKCanvas Canvas { get; internal set; } = null!;   // set by the renderer before the first hook

    /// <summary>Null when pictures are drawn in memory.</summary>
    internal GRContext? Driver { get; set; }

    /// <summary>Product of all canvas groups above. Who lays it on a layer of several pictures at once draws these with 1.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>The length of a reference unit in own space: 1 on a canvas, less in the world.</summary>
    public float Unit { get; internal set; } = 1;

    /// <summary>The shared paint, plain but for this colour. Valid until the next call.</summary>
    public SKPaint Paint(Color color)
    {
        paint.Reset();
        paint.IsAntialias = true;
        paint.ColorF = new SKColorF(color.R, color.G, color.B, color.A * Alpha);
        return paint;
    }

    /// <summary>The shared paint, so that a picture takes the place of what was there.</summary>
    internal SKPaint CopyPaint
    {
        get
        {
            paint.Reset();
            paint.BlendMode = SKBlendMode.Src;
            return paint;
        }
    }

    /// <summary>A picture in its own size around its pivot.</summary>
    public void DrawSprite(Sprite sprite, Color color) => DrawSprite(sprite, Sheet(sprite, Unit), color);

    internal static SKRect Sheet(Sprite sprite, float unit)
    {
        var size = sprite.Size * unit;
        return SKRect.Create(-size.X * sprite.Pivot.X, -size.Y * (1 - sprite.Pivot.Y), size.X, size.Y);
    }

    /// <summary>A picture whose whole sheet fills the rectangle.</summary>
    public void DrawSprite(Sprite sprite, SKRect sheet, Color color) => DrawSprite(sprite, sheet, TintPaint(color));

    internal void DrawSprite(Sprite sprite, SKRect sheet, SKPaint paint)
    {
        var target = Drawn(sprite, sheet);
        var image = sprite.ImageFor(Driver);
        Canvas.DrawImage(image, target, Sampling(image, target.Width), paint);
    }

    /// <summary>Where there is something on the sheet: its empty margin is not kept.</summary>
    public static SKRect Drawn(Sprite sprite, SKRect sheet)
    {
        float x = sheet.Width / sprite.Size.X, y = sheet.Height / sprite.Size.Y;
        return SKRect.Create(sheet.Left + sprite.Offset.X * x, sheet.Top + sprite.Offset.Y * y, sprite.DrawnSize.X * x, sprite.DrawnSize.Y * y);
    }

    /// <summary>
    /// How to read a picture that is drawn so wide in own space. Mipmaps keep calm what is drawn much smaller than it is; for
    /// the rest they would only cost time.
    /// </summary>
    public SKSamplingOptions Sampling(SKImage image, float width)
    {
        var matrix = Canvas.TotalMatrix;
        float pixels = width * MathF.Sqrt(matrix.ScaleX * matrix.ScaleX + matrix.SkewY * matrix.SkewY);
        return pixels < image.Width * .5f ? Shrunk : Smooth;
    }

    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear), Shrunk = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    /// <summary>The shared paint for pictures: multiplies them with the colour.</summary>
    public SKPaint TintPaint(Color color)
    {
        var result = Paint(new Color(0, 0, 0, color.A));
        if (color.R < 1 || color.G < 1 || color.B < 1) result.ColorFilter = Tint(color);
        return result;
    }

    SKColorFilter Tint(Color color)
    {
        uint key = (uint)(color.R * 255) << 16 | (uint)(color.G * 255) << 8 | (uint)(color.B * 255);
        if (tints.TryGetValue(key, out var filter)) return filter;
        if (tints.Count > 512)   // a long colour tween leaves many behind
        {
            foreach (var old in tints.Values) old.Dispose();
            tints.Clear();
        }
        return tints[key] = SKColorFilter.CreateBlendMode(new SKColor(0xff000000 | key), SKBlendMode.Modulate);
    }
}
