using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>Draws into memory with all cores: what is drawn is written down first, then each core carries it out on stripes of its own.</summary>
sealed class Stripes : IDisposable
{
    const int Height = 64;
    const int Small = 1 << 18;   // so few pixels are drawn by one core before the others are awake

    readonly SKPictureRecorder recorder = new();
    readonly List<SKSurface> stripes = [], due = [];
    readonly SKSurface whole;
    readonly SKImageInfo info;

    public Stripes(SKImageInfo info, nint pixels, int rowBytes)
    {
        this.info = info;
        whole = SKSurface.Create(info, pixels, rowBytes);
        for (int top = 0; top < info.Height; top += Height)
        {
            var stripe = SKSurface.Create(info.WithSize(info.Width, Math.Min(Height, info.Height - top)), pixels + top * rowBytes, rowBytes);
            stripe.Canvas.Translate(0, -top);
            stripes.Add(stripe);
        }
    }

    /// <summary>For drawing until <see cref="CarryOut"/>.</summary>
    public SKCanvas Begin() => recorder.BeginRecording(info.Rect, useRTree: true);

    /// <param name="areas">Nothing was drawn elsewhere.</param>
    public void CarryOut(ReadOnlySpan<SKRectI> areas)
    {
        using var picture = recorder.EndRecording();
        int size = 0;
        foreach (var area in areas) size += area.Width * area.Height;
        if (size < Small)
        {
            whole.Canvas.DrawPicture(picture);
            return;
        }
        due.Clear();
        for (int i = 0; i < stripes.Count; i++)
            if (Meets(areas, i * Height, (i + 1) * Height)) due.Add(stripes[i]);
        Parallel.ForEach(due, stripe => stripe.Canvas.DrawPicture(picture));
    }

    static bool Meets(ReadOnlySpan<SKRectI> areas, int top, int bottom)
    {
        foreach (var area in areas)
            if (area.Top < bottom && area.Bottom > top) return true;
        return false;
    }

    public void Dispose()
    {
        recorder.Dispose();
        whole.Dispose();
        foreach (var stripe in stripes) stripe.Dispose();
    }
}
