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
    SKSurface? surface;   // of the driver
    SKBitmap? memory;   // without one
    Stripes? stripes;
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

    /// <summary>To draw on until <see cref="Close"/>. Null where the driver has no room for it.</summary>
    public SKCanvas? Open(GRContext? driver, SKSizeI size)
    {
        if (surface is null && memory is null || this.size != size)
        {
            Dispose();
            this.size = size;
            var info = new SKImageInfo(size.Width, size.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
            if (driver is not null) surface = SKSurface.Create(driver, budgeted: false, info);
            else stripes = new(info, (memory = new SKBitmap(info)).GetPixels(), memory.RowBytes);
        }
        picture?.Dispose();   // first, or drawing would copy all of it
        picture = null;
        return stripes?.Begin() ?? surface?.Canvas;
    }

    /// <param name="areas">Where something was drawn.</param>
    public void Close(ReadOnlySpan<SKRectI> areas)
    {
        stripes?.CarryOut(areas);
        picture = surface?.Snapshot() ?? SKImage.FromPixels(memory!.PeekPixels());   // it was opened with one of them
        IsStale = false;
    }

    public void DrawTo(SKCanvas canvas, SKPaint paint) => canvas.DrawImage(picture, 0, 0, SKSamplingOptions.Default, paint);

    public void Dispose()
    {
        picture?.Dispose();
        surface?.Dispose();
        stripes?.Dispose();
        memory?.Dispose();
        (picture, surface, stripes, memory, IsStale) = (null, null, null, null, true);
    }
}
