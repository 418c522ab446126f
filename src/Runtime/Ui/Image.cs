using System.Numerics;
using SkiaSharp;

namespace Fallowmere.Runtime;

public enum ImageFill
{
    /// <summary>All of the picture, whatever the amount.</summary>
    Whole,
    Horizontal,
    Vertical,

    /// <summary>Like a clock, from the top.</summary>
    Radial,
}

/// <summary>
/// A picture in a rectangle, or a plain box without one. A sprite with a border keeps its corners and stretches between them.
/// </summary>
public class Image : Graphic, IMeasured
{
    Sprite? sprite, stateSprite;
    ImageFill fill;
    float fillAmount = 1;
    bool fillReversed, keepAspect, tiled;
    Vector2 textureOffset, textureShare = Vector2.One;
    SKPath? wedge;
    (SKRect Box, float Degrees) wedgeShape;

    [Authored]
    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            if (sprite == value) return;
            sprite = value;
            ContentChanged();
        }
    }

    /// <summary>Shown instead of the sprite while a control is in a certain state.</summary>
    public Sprite? StateSprite { get => stateSprite; set => Set(ref stateSprite, value); }

    [Authored] public ImageFill Fill { get => fill; set => Set(ref fill, value); }

    /// <summary>How much of the picture is there, from 0 to 1.</summary>
    [Authored] public float FillAmount { get => fillAmount; set => Set(ref fillAmount, Math.Clamp(value, 0, 1)); }

    /// <summary>From the right or the top, or against the clock.</summary>
    [Authored] public bool FillReversed { get => fillReversed; set => Set(ref fillReversed, value); }

    /// <summary>As large as fits into the rectangle without a change of shape.</summary>
    [Authored] public bool KeepAspect { get => keepAspect; set => Set(ref keepAspect, value); }

    /// <summary>Repeats the picture in its own size instead of stretching it.</summary>
    [Authored] public bool Tiled { get => tiled; set => Set(ref tiled, value); }

    /// <summary>
    /// The point of the picture that lies in the lower left corner, in shares of its size. Counting up lets the picture run to
    /// the left and down; it comes in again at the other side.
    /// </summary>
    [Authored] public Vector2 TextureOffset { get => textureOffset; set => Set(ref textureOffset, value); }

    /// <summary>How much of the picture the rectangle shows: "1,.2" is a fifth of its height, "2,1" shows it twice.</summary>
    [Authored] public Vector2 TextureShare { get => textureShare; set => Set(ref textureShare, value); }

    /// <summary>Makes the rectangle as large as the picture.</summary>
    public void SetNativeSize()
    {
        if (sprite is not null) Rect.Size = sprite.Size;
    }

    public Extent Measure(Axis axis)
    {
        if (sprite is null) return default;
        var border = sprite.Border;
        float corners = axis == Axis.Horizontal ? border.X + border.Z : border.Y + border.W;
        return corners > 0 ? new Extent(0, corners) : new Extent(0, sprite.Size.Along(axis));
    }

    protected internal override SKRect? Reach
    {
        get
        {
            var shown = stateSprite ?? sprite;
            return shown is null || keepAspect || IsTiled || shown.Border != Vector4.Zero ? Box : DrawContext.Drawn(shown, Box);
        }
    }

    bool IsTiled => tiled || textureOffset != Vector2.Zero || textureShare != Vector2.One;

    protected internal override void DecodeAhead() => sprite?.Prepare();

    protected internal override void Draw(DrawContext context)
    {
        var shown = stateSprite ?? sprite;
        var box = shown is not null && keepAspect ? FitInto(Box, shown.Size) : Box;
        if (box.Width <= 0 || box.Height <= 0 || fill != ImageFill.Whole && fillAmount <= 0) return;
        var canvas = context.Canvas;
        if (fill != ImageFill.Whole && fillAmount < 1) Clip(canvas, box);
        if (shown is null) canvas.DrawRect(box, context.Paint(ShownColor));
        else if (IsTiled) DrawTiles(context, shown, box);
        else if (shown.Border != Vector4.Zero) DrawSliced(context, shown, box);
        else context.DrawSprite(shown, box, ShownColor);
    }

    void DrawSliced(DrawContext context, Sprite shown, SKRect box)
    {
        var image = shown.ImageFor(context.Driver);
        float density = image.Width / shown.DrawnSize.X;
        var border = shown.Border * density;
        var center = new SKRectI((int)border.X, (int)border.Y, image.Width - (int)border.Z, image.Height - (int)border.W);
        context.Canvas.Scale(1 / density);
        var target = new SKRect(box.Left * density, box.Top * density, box.Right * density, box.Bottom * density);
        context.Canvas.DrawImageNinePatch(image, center, target, SKFilterMode.Linear, context.TintPaint(ShownColor));
    }

    void DrawTiles(DrawContext context, Sprite shown, SKRect box)
    {
        var size = tiled ? shown.Size : new Vector2(box.Width, box.Height) / Vector2.Max(textureShare, new Vector2(.001f));
        float left = box.Left - Fraction(textureOffset.X) * size.X, bottom = box.Bottom + Fraction(textureOffset.Y) * size.Y;
        context.Canvas.ClipRect(box, antialias: true);
        for (float y = bottom - size.Y; y + size.Y > box.Top; y -= size.Y)
            for (float x = left; x < box.Right; x += size.X)
                context.DrawSprite(shown, SKRect.Create(x, y, size.X, size.Y), ShownColor);
    }

    void Clip(SKCanvas canvas, SKRect box)
    {
        if (fill != ImageFill.Radial)
        {
            float width = box.Width * fillAmount, height = box.Height * fillAmount;
            canvas.ClipRect(fill == ImageFill.Horizontal
                ? SKRect.Create(fillReversed ? box.Right - width : box.Left, box.Top, width, box.Height)
                : SKRect.Create(box.Left, fillReversed ? box.Top : box.Bottom - height, box.Width, height), antialias: true);
            return;
        }
        var shape = (box, 360 * fillAmount * (fillReversed ? -1 : 1));
        if (wedge is null || wedgeShape != shape)
        {
            wedge?.Dispose();
            wedge = Wedge(box, shape.Item2);
            wedgeShape = shape;
        }
        canvas.ClipPath(wedge, antialias: true);
    }

    static SKPath Wedge(SKRect box, float degrees)
    {
        float reach = box.Width + box.Height;   // beyond the corners
        using var builder = new SKPathBuilder();
        builder.MoveTo(box.MidX, box.MidY);
        builder.ArcTo(new SKRect(box.MidX - reach, box.MidY - reach, box.MidX + reach, box.MidY + reach), -90, degrees, false);
        builder.Close();
        return builder.Detach();
    }

    static SKRect FitInto(SKRect box, Vector2 size)
    {
        float scale = MathF.Min(box.Width / size.X, box.Height / size.Y);
        float width = size.X * scale, height = size.Y * scale;
        return SKRect.Create(box.MidX - width / 2, box.MidY - height / 2, width, height);
    }

    static float Fraction(float value) => value - MathF.Floor(value);
}
