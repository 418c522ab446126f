using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>A sprite as the content build stores it: its measures, then an encoded picture.</summary>
public sealed record SpriteFile(Vector2 Size, Vector2 Offset, Vector2 DrawnSize, Vector4 Border, Vector2 Pivot, byte[] Picture)
{
    public const string Suffix = ".sprite";

    const int HeadBytes = 12 * sizeof(float);

    public byte[] ToBytes()
    {
        float[] head = [Size.X, Size.Y, Offset.X, Offset.Y, DrawnSize.X, DrawnSize.Y, Border.X, Border.Y, Border.Z, Border.W, Pivot.X, Pivot.Y];
        var bytes = new byte[HeadBytes + Picture.Length];
        Buffer.BlockCopy(head, 0, bytes, 0, HeadBytes);
        Picture.CopyTo(bytes, HeadBytes);
        return bytes;
    }

    /// <summary>Of a stored sprite, as any program reads it.</summary>
    public static byte[] PictureOf(byte[] sprite) => sprite[HeadBytes..];

    internal static Sprite Load(AssetSource source)
    {
        var bytes = source.ReadFirst(HeadBytes + 1);   // the picture comes when somebody looks
        if (bytes.Length <= HeadBytes) throw new InvalidDataException("the sprite is cut off");
        var n = MemoryMarshal.Cast<byte, float>(bytes.AsSpan(0, HeadBytes));
        return new Sprite(source.Name, () => Decode(source), new(n[0], n[1]))
        {
            Offset = new(n[2], n[3]), DrawnSize = new(n[4], n[5]), Border = new(n[6], n[7], n[8], n[9]), Pivot = new(n[10], n[11]),
        };
    }

    static SKImage Decode(AssetSource source)
    {
        try
        {
            // Into memory at once: an image over encoded bytes would decode at its first drawing.
            var picture = source.Read().AsSpan(HeadBytes);
            var info = SKBitmap.DecodeBounds(picture).WithColorType(SKImageInfo.PlatformColorType).WithAlphaType(SKAlphaType.Premul);   // the order that is drawn quickest
            using var pixels = SKBitmap.Decode(picture, info) ?? throw new InvalidDataException("not a picture");
            pixels.SetImmutable();
            return SKImage.FromBitmap(pixels);
        }
        catch (Exception error)
        {
            RuntimeConsole.Error($"{source.Place}: {error.Message}");
            return MissingSprite.Draw();
        }
    }
}
