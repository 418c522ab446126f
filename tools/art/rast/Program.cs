// rast in.svg out.png [width, 0 = as drawn] [folder with .ttf fonts]: draws a picture the way the game does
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
using var png = image.Encode(SKEncodedImageFormat.Png, 100);
using var file = File.Create(args[1]);
png.SaveTo(file);
return 0;
