using System.Globalization;
using Fallowmere.Core;

// Draws a scene or a template to a picture, as a player would see it after a moment. Usage: Look NAME [file.png] [DE]
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args.Length is not (1 or 2 or 3))
{
    Console.Error.WriteLine("usage: ./test --look Popup/ShopCanvas [file.png] [DE]");
    return 2;
}

const float Moment = 2;   // long enough for fades and opening movements
bool IsFile(string text) => Path.HasExtension(text);
string name = args[0], file = Path.GetFullPath(args.Skip(1).FirstOrDefault(IsFile) ?? $"artifacts/look/{name.Replace('/', '-')}.png");

using var host = new HeadlessHost(Path.Combine(AppContext.BaseDirectory, "StreamingAssets"));
SqlText.Init();   // also brings in the game's own components, before a file names them
try
{
    if (args.Skip(1).FirstOrDefault(text => !IsFile(text)) is { } language) SqlText.Choose(language);
}
catch (ArgumentException error)
{
    Console.Error.WriteLine($"{error.Message}, nor a file such as look.png");
    return 2;
}
if (host.Loop.Templates.HasScene(name)) host.Loop.Scenes.Load(name);
else if (host.Loop.Templates.Find(name) is { } template)
{
    var camera = new SceneObject("Camera") { Tag = Camera.MainTag };
    camera.Add<Camera>();
    var sheet = template.GetInChildren<Canvas>(includeInactive: true) is null && template.Rect is not null ? new SceneObject("Canvas") : null;
    sheet?.Add<Canvas>();
    template.Copy(sheet, active: true);
}
else
{
    Console.Error.WriteLine($"No scene or template '{name}'{Spelling.Closest(name, host.Loop.Content.Below("templates").Concat(host.Loop.Content.Below("scenes"))
        .Select(path => Path.ChangeExtension(path[(path.IndexOf('/') + 1)..], null)))}");
    return 1;
}
host.Frames();
TransitionHandler.Instance?.SetSceneToWhite();   // scenes begin in the dark
for (float time = 0; time < Moment; time += 1 / 30f) host.Frames(1, 1 / 30f);
Directory.CreateDirectory(Path.GetDirectoryName(file)!);   // a full path to a file has a folder
host.SavePicture(file, 1920, 1080);
Console.WriteLine(file);
return 0;
