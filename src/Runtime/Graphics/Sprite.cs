using System.Numerics;
using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>
/// A picture with its measures in reference units, so that it looks the same at every pixel density. The pixels may leave out
/// an empty margin; <see cref="Offset"/> then says where they lie on the whole sheet, from its upper left corner.
/// One from a file decodes when it is first looked at, or ahead of that on a worker.
/// </summary>
public sealed class Sprite
{
    /// <summary>All that hold decoded pixels or will soon, so that these are given back on the thread that draws.</summary>
    static readonly List<Sprite> Decoded = [];

    readonly Func<SKImage>? decode;
    SKImage? image;
    bool isUploaded;
    Task<SKImage>? decoding;
    bool wasUsed;

    static Sprite() => ValueReader.Register(Resources.Find<Sprite>, MissingSprite.Instance);

    public Sprite(string name, SKImage image, Vector2 size)
    {
        Name = name;
        this.image = image;
        Size = DrawnSize = size;
    }

    internal Sprite(string name, Func<SKImage> decode, Vector2 size)
    {
        Name = name;
        this.decode = decode;
        Size = DrawnSize = size;
    }

    public string Name { get; }

    /// <summary>Do not keep it: memory may be taken back while nobody looks, and the next look brings it again.</summary>
    public SKImage Image
    {
        get
        {
            wasUsed = true;
            if (image is not null) return image;
            if (decoding is null) Decoded.Add(this);
            image = decoding is null ? decode!() : decoding.GetAwaiter().GetResult();   // without pixels it was made with a decoder
            decoding = null;
            return image;
        }
    }

    /// <summary>The same for drawing through a graphics driver, which then has the only copy of the pixels.</summary>
    internal SKImage ImageFor(GRContext? driver)
    {
        var pixels = Image;
        if (isUploaded || decode is null || driver is null) return pixels;
        isUploaded = true;
        if (pixels.ToTextureImage(driver, mipmapped: false, budgeted: false) is not { } texture) return pixels;   // too large for it
        pixels.Dispose();
        return image = texture;
    }

    /// <summary>The whole sheet, margin included.</summary>
    public Vector2 Size { get; }

    public Vector2 Offset { get; init; }

    /// <summary>Of the part that has pixels.</summary>
    public Vector2 DrawnSize { get; init; }

    /// <summary>Parts that do not stretch: left, top, right, bottom, in units. Zero for ordinary pictures.</summary>
    public Vector4 Border { get; init; }

    /// <summary>Share of the size that lies at the object's place; 0,0 is the lower left.</summary>
    public Vector2 Pivot { get; init; } = new(.5f);

    /// <summary>No decoding is under way.</summary>
    public bool IsReady => decoding is null or { IsCompleted: true };

    /// <summary>Begins to decode on a worker. Call it when the sprite will soon be seen; again is harmless.</summary>
    public void Prepare()
    {
        wasUsed = true;
        if (image is not null || decoding is not null || !GameLoop.Current.Host.DecodesAhead) return;
        decoding = Task.Run(decode!);   // as above
        Decoded.Add(this);
    }

    /// <summary>Takes the memory back of all that nobody has looked at since the last call.</summary>
    internal static void ReleaseUnused()
    {
        for (int i = Decoded.Count - 1; i >= 0; i--)
        {
            var sprite = Decoded[i];
            if (!sprite.wasUsed) sprite.Release();
            sprite.wasUsed = false;
        }
    }

    internal void Release()
    {
        if (decode is null) return;
        decoding?.ContinueWith(done => done.Result.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
        decoding = null;
        image?.Dispose();
        image = null;
        isUploaded = false;
        Decoded.Remove(this);
    }
}
