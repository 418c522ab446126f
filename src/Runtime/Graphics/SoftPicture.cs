using System.Numerics;
using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>A blurred part of the picture. It is drawn small and spread out, since a blur leaves no detail to miss.</summary>
sealed class SoftPicture : IDisposable
{
    const float Share = .25f;

    static readonly SKSamplingOptions Spread = new(SKCubicResampler.Mitchell);

    readonly SKPaint paint = new();
    SKSurface? surface;
    SKImageInfo info;
    GRRecordingContext? context;
    float sigma;

    /// <summary>Whoever draws gets the small canvas, and the scale that fits the picture into it.</summary>
    public void Draw(SKCanvas target, Vector2 size, float blur, Action<SKCanvas, Matrix3x2> draw)
    {
        var wanted = new SKImageInfo((int)MathF.Ceiling(size.X * Share), (int)MathF.Ceiling(size.Y * Share));
        if (surface is null || info != wanted || context != target.Context)
        {
            surface?.Dispose();
            (info, context) = (wanted, target.Context);
            sigma = 0;
            surface = context is null ? SKSurface.Create(info) : SKSurface.Create(context, budgeted: true, info);
        }
        if (sigma != blur)
        {
            sigma = blur;
            paint.ImageFilter?.Dispose();
            paint.ImageFilter = SKImageFilter.CreateBlur(blur * Share, blur * Share, SKShaderTileMode.Clamp, null, info.Rect);   // from edge to edge, or the rim darkens
        }
        var small = surface.Canvas;
        small.ResetMatrix();
        small.Clear(SKColors.Transparent);
        small.SaveLayer(paint);
        draw(small, Matrix3x2.CreateScale(Share));
        small.Restore();
        using var picture = surface.Snapshot();
        target.ResetMatrix();
        target.DrawImage(picture, SKRect.Create(info.Width / Share, info.Height / Share), Spread);
    }

    public void Dispose()
    {
        surface?.Dispose();
        paint.Dispose();
    }
}
