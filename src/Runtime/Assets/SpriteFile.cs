using System.Numerics;
using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>A sprite as the content build stores it: its measures, then an encoded picture.</summary>
public sealed record SpriteFile(Vector2 Size, Vector2 Offset, Vector2 DrawnSize, Vector4 Border, Vector2 Pivot, byte[] Picture)
{
    public const string Suffix = ".sprite";

    const int Numbers = 12;

    public byte[] ToBytes()
    {
        float[] head = [Size.X, Size.Y, Offset.X, Offset.Y, DrawnSize.X, DrawnSize.Y, Border.X, Border.Y, Border.Z, Border.W, Pivot.X, Pivot.Y];
        var bytes = new byte[Numbers * sizeof(float) + Picture.Length];
        Buffer.BlockCopy(head, 0, bytes, 0, Numbers * sizeof(float));
        Picture.CopyTo(bytes, Numbers * sizeof(float));
        return bytes;
    }

    public static SpriteFile FromBytes(byte[] bytes)
    {
        if (bytes.Length <= Numbers * sizeof(float)) throw new InvalidDataException("the sprite is cut off");
        var n = new float[Numbers];
        Buffer.BlockCopy(bytes, 0, n, 0, Numbers * sizeof(float));
        return new(new(n[0], n[1]), new(n[2], n[3]), new(n[4], n[5]), new(n[6], n[7], n[8], n[9]), new(n[10], n[11]),
            bytes[(Numbers * sizeof(float))..]);
    }

    internal static Sprite Load(AssetSource source)
    {
        var file = FromBytes(source.Read());
        return new Sprite(source.Name, () => Decode(source), file.Size)
        {
            Offset = file.Offset, DrawnSize = file.DrawnSize, Border = file.Border, Pivot = file.Pivot,
        };
    }

    static SKImage Decode(AssetSource source)
    {
        try
        {
            // Into memory at once: an image over encoded bytes would decode at its first drawing.
            using var pixels = SKBitmap.Decode(FromBytes(source.Read()).Picture) ?? throw new InvalidDataException("not a picture");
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
