using System.Numerics;
using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>A picture that stands in the world.</summary>
public sealed class SpriteRenderer : WorldDrawable
{
    Sprite? sprite;
    bool flipX, flipY;

    [Authored]
    public Sprite? Sprite { get => sprite; set => Set(ref sprite, value); }

    [Authored]
    public bool FlipX { get => flipX; set => Set(ref flipX, value); }

    [Authored]
    public bool FlipY { get => flipY; set => Set(ref flipY, value); }

    /// <summary>Width and height in the world, with all scales.</summary>
    public Vector2 WorldSize =>
        sprite is null ? Vector2.Zero : Vector2.Abs(sprite.Size * Object.WorldScale) / (Object.GetInParents<Canvas>() is null ? Canvas.UnitsPerWorld : 1);

    protected internal override void DecodeAhead() => sprite?.Prepare();

    protected internal override SKRect? Reach
    {
        get
        {
            if (sprite is null) return SKRect.Empty;
            float side = 2 * MathF.Max(sprite.Size.X, sprite.Size.Y);   // wherever the pivot is, and mirrored too
            return new SKRect(-side, -side, side, side);
        }
    }

    protected internal override void Draw(DrawContext context)
    {
        if (sprite is null) return;
        if (flipX || flipY) context.Canvas.Scale(flipX ? -1 : 1, flipY ? -1 : 1);
        context.DrawSprite(sprite, Color);
    }
}
