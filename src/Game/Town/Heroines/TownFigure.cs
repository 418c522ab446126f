using SkiaSharp;

namespace Fallowmere.Town;

/// <summary>A heroine in a place, with lids over the eyes of her picture while she blinks.</summary>
public sealed class TownFigure : Image
{
    Sprite? lids;

    public Sprite? Lids
    {
        get => lids;
        set
        {
            if (lids is not null) Changed(DrawContext.Drawn(lids, Sheet(lids)));
            lids = value;
            if (lids is not null) Changed(DrawContext.Drawn(lids, Sheet(lids)));
        }
    }

    /// <summary>Heads are equally far below the upper edge, whether she stands or sits.</summary>
    SKRect Sheet(Sprite sprite) => SKRect.Create(Box.Left, Box.Top, sprite.Size.X, sprite.Size.Y);

    protected override void Draw(DrawContext context)
    {
        base.Draw(context);
        if (lids is not null) context.DrawSprite(lids, Sheet(lids), ShownColor);
    }
}
