/*
 * Draws an SVG from the art folder into a Sprite and takes its border from art.xml, or a zero
 * border where none is written. Results stay in Known for the whole process, so asking again for a
 * name reads no file.
 */
using System.Numerics;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Fallowmere.Runtime.Tests;

/// <summary>The game's own interface pictures, straight from their sources.</summary>
static class UiArt
{
    static readonly Dictionary<string, Sprite?> Known = [];

    public static readonly string Content = Path.Combine(AppContext.BaseDirectory, "Content");

    public static Sprite? Find(string name)
    {
        if (Known.TryGetValue(name, out var known)) return known;
        string folder = Path.Combine(Content, "art");
        using var svg = new SKSvg();
        // A name without a picture is kept as null, so that it too is looked for only once.
        if (svg.Load(Path.Combine(folder, name + ".svg")) is not { } picture) return Known[name] = null;
        var size = picture.CullRect.Size;
        // Pixels are cut to whole numbers while the sprite keeps the exact size: a width of 100.5
        // gives 100 pixels.
        using var surface = SKSurface.Create(new SKImageInfo((int)size.Width, (int)size.Height));
        surface.Canvas.DrawPicture(picture);
        string? border = (string?)XDocument.Load(Path.Combine(folder, "art.xml")).Root!.Elements()
            .FirstOrDefault(element => (string?)element.Attribute("name") == name)?.Attribute("border");
        return Known[name] = new Sprite(name, surface.Snapshot(), new Vector2(size.Width, size.Height))
        {
            Border = border is null ? default : (Vector4)ValueReader.Read(border, typeof(Vector4))!,   // this reader never answers null
        };
    }
}
