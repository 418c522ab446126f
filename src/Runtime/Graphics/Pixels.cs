using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>
/// The pixels behind one or more sprites. Those from a file are decoded when first looked at, or ahead of that on a worker, and can
/// be given back while nobody looks.
/// </summary>
sealed class Pixels
{
    /// <summary>All that are in memory or will soon be, so that these are given back on the thread that draws.</summary>
    static readonly List<Pixels> Decoded = [];

    readonly Func<SKImage>? decode;
    SKImage? image;
    bool isUploaded;
    Task<SKImage>? decoding;
    bool wasUsed, isAwaited;
    int seenAt;

    /// <summary>Counts the looks around; 0 while nobody does that.</summary>
    static int look, lastLook;

    public Pixels(SKImage image) => this.image = image;
    public Pixels(Func<SKImage> decode) => this.decode = decode;

    /// <summary>The same picture in fewer pixels. They are made where it is decoded.</summary>
    public Pixels Shrunk(int width) => decode is null ? this : new(() =>
    {
        using var whole = decode();
        using var small = new SKBitmap(new SKImageInfo(width, whole.Height * width / whole.Width, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        whole.ScalePixels(small.PeekPixels(), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        small.SetImmutable();
        return SKImage.FromBitmap(small);
    });

    public SKImage Image
    {
        get
        {
            (wasUsed, isAwaited) = (true, false);
            if (image is not null) return image;
            if (decoding is null) Decoded.Add(this);
            image = decoding is null ? decode!() : decoding.GetAwaiter().GetResult();   // without an image it was made with a decoder
            decoding = null;
            return image;
        }
    }

    /// <summary>For drawing through a graphics driver, which then has the only copy.</summary>
    public SKImage ImageFor(GRContext? driver)
    {
        var pixels = Image;
        if (isUploaded || decode is null || driver is null) return pixels;
        isUploaded = true;
        if (pixels.ToTextureImage(driver, mipmapped: false, budgeted: false) is not { } texture) return pixels;   // too large for it
        pixels.Dispose();
        return image = texture;
    }

    /// <summary>Hands one picture that has been decoded ahead to the driver, so that the frame in which it is first seen need not.</summary>
    public static void UploadOne(GRContext? driver)
    {
        if (driver is null) return;
        foreach (var pixels in Decoded)
            if (pixels.decoding is { IsCompletedSuccessfully: true })
            {
                pixels.ImageFor(driver);
                pixels.isAwaited = true;   // nobody has seen it yet
                return;
            }
    }

    /// <summary>No decoding is under way.</summary>
    public bool IsReady => decoding is null or { IsCompleted: true };

    public void Prepare()
    {
        if (look > 0)
        {
            seenAt = look;
            return;
        }
        wasUsed = isAwaited = true;
        if (image is not null || decoding is not null || !GameLoop.Current.Host.DecodesAhead) return;
        decoding = Task.Run(decode!);   // as above
        Decoded.Add(this);
    }

    /// <summary>Takes the memory back of all that nobody has looked at since the last call.</summary>
    public static void ReleaseUnused()
    {
        for (int i = Decoded.Count - 1; i >= 0; i--)
        {
            var pixels = Decoded[i];
            if (!pixels.wasUsed) pixels.Release();
            pixels.wasUsed = false;
        }
    }

    /// <summary>
    /// Takes the memory back at once of all but what can be seen now. For moments in the dark, when one picture takes the place of another.
    /// </summary>
    /// <param name="lookAround">Prepares all that can be seen.</param>
    /// <param name="keepPrepared">What has been prepared and not been seen yet is still to come.</param>
    public static void ReleaseUnseen(Action lookAround, bool keepPrepared)
    {
        look = ++lastLook;
        lookAround();
        look = 0;
        for (int i = Decoded.Count - 1; i >= 0; i--)
            if (Decoded[i] is var pixels && pixels.seenAt != lastLook && !(keepPrepared && pixels.isAwaited)) pixels.Release();
        Changes++;
    }

    /// <summary>How often one picture has taken the place of another.</summary>
    public static int Changes { get; private set; }

    /// <summary>What has been prepared stays until somebody has looked at it.</summary>
    public void ReleaseIfSeen()
    {
        if (!isAwaited) Release();
    }

    void Release()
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
