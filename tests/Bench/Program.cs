using System.Globalization;
using Fallowmere.Bench;

// The real game in its real window, with a player's folder of its own. Usage: Bench [folder for a picture of each scene]
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
_ = typeof(Fallowmere.Core.GameConstants).Assembly;   // loaded now, so that scenes find the game's components

var home = Directory.CreateTempSubdirectory("fallowmere-bench-");
try
{
    Environment.SetEnvironmentVariable(DesktopHost.HomeVariable, home.FullName);
    using var host = new DesktopHost("Fallowmere benchmark", Path.Combine(AppContext.BaseDirectory, "StreamingAssets"));
    host.WindowSize = Benchmark.Sizes[0];
    host.Loop.Scenes.Load("startScene");
    new SceneObject("Benchmark").Add<Benchmark>().pictures = args.FirstOrDefault();
    host.Run();
}
finally
{
    home.Delete(recursive: true);
}
