using System.Numerics;
using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>A picture that stands in the world.</summary>
public sealed class SpriteRenderer : WorldDrawable
{
    Sprite? sprite;

    [Authored]
    public Sprite? Sprite { get => sprite; set => Set(ref sprite, value); }

    /// <summary>Width and height in the world, with all scales.</summary>
    public Vector2 WorldSize => sprite is null ? Vector2.Zero : Vector2.Abs(sprite.Size * Object.WorldScale) * Unit;

    protected internal override void DecodeAhead() => sprite?.Prepare();

    protected internal override SKRect? Reach => sprite is null ? SKRect.Empty : DrawContext.Drawn(sprite, DrawContext.Sheet(sprite, Unit));

    protected internal override void Draw(DrawContext context)
    {
        if (sprite is not null) context.DrawSprite(sprite, Color);
    }
}
