// rast in.svg out.png [width, 0 = as drawn] [folder with .ttf fonts]: draws a picture the way the game does. A .webp is cut to what is
// drawn on it, and where that lies on the sheet is told: left, top, width, height.
using SkiaSharp;
using Svg.Skia;
using Svg.Skia.TypefaceProviders;

if (args.Length < 2)
{
    Console.Error.WriteLine("rast in.svg out.png [width] [fonts]");
    return 1;
}
var svg = new SKSvg();
if (args.Length > 3)
    foreach (string font in Directory.GetFiles(args[3], "*.ttf"))
        svg.Settings.TypefaceProviders!.Insert(0, new CustomTypefaceProvider(font));
if (svg.Load(args[0]) is not { } picture)
{
    Console.Error.WriteLine($"{args[0]} holds no picture");
    return 1;
}
SKRect sheet = picture.CullRect;
float width = args.Length > 2 && args[2] != "0" ? float.Parse(args[2]) : sheet.Width;
float scale = width / sheet.Width;
using var surface = SKSurface.Create(new SKImageInfo((int)width, (int)MathF.Ceiling(sheet.Height * scale)));
surface.Canvas.Scale(scale);
surface.Canvas.Translate(-sheet.Left, -sheet.Top);
surface.Canvas.DrawPicture(picture);
using var image = surface.Snapshot();
using var file = File.Create(args[1]);
if (!args[1].EndsWith(".webp"))
{
    using var png = image.Encode(SKEncodedImageFormat.Png, 100);
    png.SaveTo(file);
    return 0;
}
using var pixels = SKBitmap.FromImage(image);
var drawn = SKRectI.Empty;
for (int y = 0; y < pixels.Height; y++)
    for (int x = 0; x < pixels.Width; x++)
        if (pixels.GetPixel(x, y).Alpha > 0) drawn = drawn.IsEmpty ? SKRectI.Create(x, y, 1, 1) : SKRectI.Union(drawn, SKRectI.Create(x, y, 1, 1));
using var part = image.Subset(drawn);
using var webp = part.Encode(SKEncodedImageFormat.Webp, 92);
webp.SaveTo(file);
Console.WriteLine($"{drawn.Left} {drawn.Top} {drawn.Width} {drawn.Height}");
return 0;
