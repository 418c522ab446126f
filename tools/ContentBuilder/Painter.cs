using System.Numerics;
using System.Text.RegularExpressions;
using SkiaSharp;
using Svg.Skia;

namespace Fallowmere.ContentBuilder;

/// <summary>Draws an SVG into the pixels that the game shows: one for each unit of the 1920 x 1080 screen.</summary>
public static class Painter
{
    /// <summary>Raise it when the same SVG comes out differently, so that no old picture is taken from the cache.</summary>
    public const string Version = "2";

    /// <summary>A side. The largest backgrounds have less than half of it.</summary>
    const int MostPixels = 8192;

    // Measured on backgrounds: decodes twice as fast as the smallest PNG or lossless WebP, at a third more bytes.
    static readonly SKPngEncoderOptions Fast = new(SKPngEncoderFilterFlags.Up, 1);

    public static byte[] Draw(Stream svg, ArtOptions options)
    {
        using var drawing = new SKSvg();
        using var picture = Load(drawing, svg);
        var sheet = picture.CullRect;
        var size = new Vector2(sheet.Width, sheet.Height) * options.Scale;
        int width = (int)MathF.Ceiling(size.X), height = (int)MathF.Ceiling(size.Y);
        if (width < 1 || height < 1) throw new FormatException("the drawing has no size");
        if (width > MostPixels || height > MostPixels)
            throw new FormatException($"the drawing is too large: {width} x {height} units of a screen that has 1920 x 1080. Make its width and height smaller, or its 'scale' in art.xml");

        using var pixels = new SKBitmap(new SKImageInfo(width, height));
        using (var canvas = new SKCanvas(pixels))
        {
            canvas.Clear();
            canvas.Scale(options.Scale);
            canvas.Translate(-sheet.Left, -sheet.Top);
            canvas.DrawPicture(picture);
        }
        var border = (Vector4)ValueReader.Read(options.Border, typeof(Vector4))!;   // this reader and the next never answer null
        var pivot = (Vector2)ValueReader.Read(options.Pivot, typeof(Vector2))!;
        var drawn = options.Trim && border == Vector4.Zero ? DrawnPart(pixels) : new SKRectI(0, 0, width, height);
        using var part = new SKBitmap();
        pixels.ExtractSubset(part, drawn);
        using var map = part.PeekPixels();
        using var stored = map is null || !IsOpaque(part) ? map : map.WithAlphaType(SKAlphaType.Opaque);   // which is drawn without blending
        using var data = stored?.Encode(Fast) ?? throw new FormatException("the picture cannot be stored");
        return new SpriteFile(size, new(drawn.Left, drawn.Top), new(drawn.Width, drawn.Height),
            border, pivot, data.ToArray()).ToBytes();
    }

    /// <summary>A plain picture, for people who open the folder.</summary>
    public static byte[] DrawPng(Stream svg)
    {
        using var drawing = new SKSvg();
        var file = new MemoryStream();
        Load(drawing, svg);
        if (!drawing.Save(file, SKColor.Empty)) throw new FormatException("not an SVG drawing");
        return file.ToArray();
    }

    static SKPicture Load(SKSvg drawing, Stream svg)
    {
        if (Linked.Match(new StreamReader(svg).ReadToEnd()) is { Success: true } picture)
            throw new FormatException($"'{picture.Groups[1].Value}' is only linked, and would be missing in the game: embed it in the drawing");
        svg.Position = 0;
        return drawing.Load(svg) ?? throw new FormatException("not an SVG drawing");
    }

    /// <summary>An image that the file does not hold itself.</summary>
    static readonly Regex Linked = new("""<(?:\w+:)?image\b[^>]*?\bhref\s*=\s*["'](?!data:|#)([^"']+)""");

    static bool IsOpaque(SKBitmap part)
    {
        for (int y = 0; y < part.Height; y++)
            for (int x = 0; x < part.Width; x++)
                if (part.GetPixel(x, y).Alpha < 255) return false;
        return true;
    }

    /// <summary>The smallest rectangle that holds every pixel with colour in it; one empty pixel when there is none.</summary>
    static SKRectI DrawnPart(SKBitmap pixels)
    {
        var all = pixels.GetPixelSpan();
        int row = pixels.RowBytes, left = pixels.Width, right = 0, top = -1, bottom = 0;
        for (int y = 0; y < pixels.Height; y++)
        {
            var line = all.Slice(y * row, pixels.Width * pixels.BytesPerPixel);
            int first = line.IndexOfAnyExcept((byte)0);
            if (first < 0) continue;
            if (top < 0) top = y;
            bottom = y + 1;
            left = Math.Min(left, first / pixels.BytesPerPixel);
            right = Math.Max(right, line.LastIndexOfAnyExcept((byte)0) / pixels.BytesPerPixel + 1);
        }
        return top < 0 ? new(0, 0, 1, 1) : new(left, top, right, bottom);
    }
}
