using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>
/// On the far layers of a scene, which seldom move: they and all that lies behind them are drawn into a picture of their own, which
/// then serves as one layer below what moves in front.
/// </summary>
public sealed class Backdrop : Component;

/// <summary>That picture. It is brought up to date where something in it has changed.</summary>
sealed class KeptBackdrop : IDisposable
{
    readonly List<Drawable> parts = [];
    SKSurface? surface;
    SKImage? picture;
    SKSizeI size;

    /// <summary>Must be drawn as a whole before it is used.</summary>
    public bool IsStale { get; set; } = true;

    /// <summary>With other parts than before it is drawn anew.</summary>
    public void Consist(ReadOnlySpan<DrawEntry> entries)
    {
        bool isSame = parts.Count == entries.Length;
        for (int i = 0; i < entries.Length && isSame; i++) isSame = parts[i] == entries[i].Drawable;
        if (isSame) return;
        IsStale = true;
        parts.Clear();
        foreach (ref readonly var entry in entries) parts.Add(entry.Drawable);
    }

    /// <summary>To draw on. Null where the driver has no room for it.</summary>
    public SKCanvas? Open(GRContext? driver, SKSizeI size)
    {
        if (surface is null || this.size != size)
        {
            Dispose();
            this.size = size;
            var info = new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
            surface = driver is null ? SKSurface.Create(info) : SKSurface.Create(driver, budgeted: false, info);
        }
        picture?.Dispose();   // first, or drawing would copy all of it
        picture = null;
        return surface?.Canvas;
    }

    public void DrawTo(SKCanvas canvas, SKPaint paint) => canvas.DrawImage(picture ??= surface!.Snapshot(), 0, 0, SKSamplingOptions.Default, paint);   // it was opened before

    public void Dispose()
    {
        picture?.Dispose();
        surface?.Dispose();
        (picture, surface, IsStale) = (null, null, true);
    }
}
