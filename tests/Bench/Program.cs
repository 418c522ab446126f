using System.Globalization;
using Fallowmere.Bench;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

// Scenes of its own, with the game's fonts: the figures tell of the runtime and not of the day's content.
var home = Directory.CreateTempSubdirectory("fallowmere-bench-");
try
{
    Environment.SetEnvironmentVariable(DesktopHost.HomeVariable, home.FullName);
    string content = Path.Combine(home.FullName, "content"), fonts = Path.Combine(AppContext.BaseDirectory, "StreamingAssets", "fonts");
    Stages.Write(content);
    if (Directory.Exists(fonts)) Directory.CreateSymbolicLink(Path.Combine(content, "fonts"), fonts);
    using var host = new DesktopHost("Fallowmere benchmark", content) { WindowSize = (1280, 720) };
    new SceneObject("Benchmark").Add<Benchmark>().pictures = args.FirstOrDefault();
    host.Run();
}
finally
{
    home.Delete(recursive: true);
}
