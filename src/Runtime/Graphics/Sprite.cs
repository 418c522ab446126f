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
    readonly Pixels pixels;

    static Sprite() => ValueReader.Register(Resources.Find<Sprite>, MissingSprite.Instance);

    Sprite(string name, Pixels pixels, Vector2 size)
    {
        (Name, this.pixels) = (name, pixels);
        Size = DrawnSize = size;
    }

    public Sprite(string name, SKImage image, Vector2 size) : this(name, new Pixels(image), size) { }
    internal Sprite(string name, Func<SKImage> decode, Vector2 size) : this(name, new Pixels(decode), size) { }

    const int LargestSide = 4096;

    /// <summary>For whoever has made the file.</summary>
    public static readonly string WhyNone = $"this is no PNG, or larger than {LargestSide} pixels a side";

    /// <summary>A picture that lies in a file of its own. Null for what is none, or larger than any screen needs.</summary>
    /// <param name="like">Gives it its measures; otherwise a pixel is a unit.</param>
    public static Sprite? FromFile(string path, Sprite? like = null)
    {
        if (!File.Exists(path)) return null;
        using var file = SKCodec.Create(path);
        if (file is not { Info: { Width: > 0 and <= LargestSide, Height: > 0 and <= LargestSide } info }) return null;
        return new(System.IO.Path.GetFileNameWithoutExtension(path), () => SKBitmap.Decode(path) is { } pixels ? SKImage.FromBitmap(pixels) : MissingSprite.Draw(), like?.Size ?? new(info.Width, info.Height))
        {
            Border = like?.Border ?? default, Pivot = like?.Pivot ?? new(.5f),
        };
    }

    public string Name { get; }

    /// <summary>Do not keep it: memory may be taken back while nobody looks, and the next look brings it again.</summary>
    public SKImage Image => pixels.Image;

    /// <summary>The same for drawing through a graphics driver, which then has the only copy of the pixels.</summary>
    internal SKImage ImageFor(GRContext? driver) => pixels.ImageFor(driver);

    /// <summary>The whole sheet, margin included.</summary>
    public Vector2 Size { get; }

    public Vector2 Offset { get; init; }

    /// <summary>Of the part that has pixels.</summary>
    public Vector2 DrawnSize { get; init; }

    /// <summary>Parts that do not stretch: left, top, right, bottom, in units. Zero for ordinary pictures.</summary>
    public Vector4 Border { get; init; }

    /// <summary>Share of the size that lies at the object's place; 0,0 is the lower left.</summary>
    public Vector2 Pivot { get; init; } = new(.5f);

    /// <summary>The same pixels, declared to cover another size.</summary>
    public Sprite Scaled(float scale) => new(Name, pixels, Size * scale)
    {
        Offset = Offset * scale, DrawnSize = DrawnSize * scale, Border = Border * scale, Pivot = Pivot,
    };

    /// <summary>For a small view of a large picture, which then takes little memory.</summary>
    /// <param name="width">In pixels.</param>
    public Sprite Thumbnail(int width) => new(Name, pixels.Shrunk(width), Size) { Offset = Offset, DrawnSize = DrawnSize, Pivot = Pivot };

    /// <summary>No decoding is under way.</summary>
    public bool IsReady => pixels.IsReady;

    /// <summary>Begins to decode on a worker. Call it when the sprite will soon be seen; again is harmless.</summary>
    public void Prepare() => pixels.Prepare();

    internal void Release() => pixels.ReleaseIfSeen();
}
