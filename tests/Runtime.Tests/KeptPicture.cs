using SkiaSharp;

namespace Fallowmere.Runtime.Tests;

/// <summary>A picture that is kept from frame to frame and drawn anew only where it has changed, as in a window.</summary>
public sealed class KeptPicture : IDisposable
{
    /// <summary>Smooth edges may come out a shade different where a drawing was cut.</summary>
    const int Shade = 16;

    readonly SKBitmap kept = new(480, 270), whole = new(480, 270);
    readonly SKCanvas canvas, fresh;
    readonly Renderer renderer;

    public KeptPicture(Renderer renderer)
    {
        this.renderer = renderer;
        renderer.LeastMove = 0;
        renderer.Surface = new(kept.Width, kept.Height);
        (canvas, fresh) = (new(kept), new(whole));
    }

    /// <summary>Brings it up to date and counts the pixels in which it is not like a picture drawn as a whole.</summary>
    public int CountWrongPixels()
    {
        if (renderer.NeedsDrawing) renderer.DrawChanges(canvas);
        renderer.Draw(fresh);
        int wrong = 0;
        Span<byte> a = kept.GetPixelSpan(), b = whole.GetPixelSpan();
        for (int i = 0; i < a.Length; i++)
            if (Math.Abs(a[i] - b[i]) > Shade) wrong++;
        return wrong;
    }

    public void Dispose()
    {
        canvas.Dispose();
        fresh.Dispose();
        kept.Dispose();
        whole.Dispose();
    }
}
