using System.Globalization;
using Fallowmere.Bench;
using Fallowmere.Core;
using Fallowmere.LocalServer;
using Fallowmere.Server;
using KRVBase;

// The real game in its real window, with a player's folder of its own. Usage: Bench [folder/ for a picture of each scene] [what to measure, such as "720p title"]
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
_ = typeof(Fallowmere.Core.GameConstants).Assembly;   // loaded now, so that scenes find the game's components

var home = Directory.CreateTempSubdirectory("fallowmere-bench-");
try
{
    Environment.SetEnvironmentVariable(DesktopHost.HomeVariable, home.FullName);
    string content = Path.Combine(AppContext.BaseDirectory, "StreamingAssets");
    ThreadPool.QueueUserWorkItem(_ => BuildKeys.Wake(content));
    using var host = new DesktopHost("Fallowmere benchmark", content, "startScene", () => GameLoop.Current.Host.WindowSize = Benchmark.Sizes[0]);
    HttpService.Transport = new LocalTransport(host);
    host.Loop.Scenes.Loaded.Add(_ => { if (host.Loop.Scenes.Find<SignIn>() is { } player) player.asGuest = true; });
    var benchmark = new SceneObject("Benchmark").Add<Benchmark>();
    benchmark.pictures = args.FirstOrDefault(arg => arg.Contains('/'));
    benchmark.only.AddRange(args.Where(arg => !arg.Contains('/')));
    host.Run();
}
finally
{
    home.Delete(recursive: true);
}
