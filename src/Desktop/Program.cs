using System.Globalization;
using Fallowmere.Core;
using Fallowmere.LocalServer;
using Fallowmere.Server;
using Fallowmere.Shell;
using KRVBase;

// Files, scripts and tables are read alike in every country; only what the player reads follows the player's language.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

_ = typeof(GameConstants).Assembly;   // loaded now, so that scenes find the game's components

string content = Path.Combine(AppContext.BaseDirectory, "StreamingAssets");
var options = new StartOptions(args);
if (options.FindMistake(content) is { } mistake)
{
    Console.Error.WriteLine(mistake);
    return 2;
}
try
{
    ThreadPool.QueueUserWorkItem(_ => BuildKeys.Wake(content));
    using var host = new DesktopHost("Fallowmere", content, options.FirstScene, DisplaySettings.Apply);
    using var only = TakeSaves(host.PersistentFolder);
    HttpService.Transport = ServerAddresses.Current.IsInside ? new LocalTransport(host) : new HttpClientTransport(host, new(ServerAddresses.Current.Base));
    host.FrameEnded += SetIcon;   // after the first picture, which must not wait for it
    options.Apply(host);
    host.Run();
    return 0;

    void SetIcon()
    {
        host.FrameEnded -= SetIcon;
        if (Resources.Load<Sprite>("Logos/Icon") is { } icon) host.SetIcon(icon.Image);
    }
}
catch (Exception error)
{
    Console.Error.WriteLine(error);
    if (!options.HasConsole) DesktopHost.ShowError("Fallowmere", error.Message);   // a program would wait for ever
    return 1;
}

// Two games at once would overwrite each other's saves. The system gives the file free again however a game ends.
static FileStream? TakeSaves(string folder)
{
    const int Protected = 30, ProtectedOnWindows = unchecked((int)0x80070013);   // the whole disk
    string file = Path.Combine(folder, "running");
    try
    {
        return new(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
    }
    catch (IOException error) when (File.Exists(file) && error.HResult is not (Protected or ProtectedOnWindows))
    {
        SqlText.Init();
        LocalizationService.RefreshLanguage();
        throw new InvalidOperationException(LocalizationService.GetLocalizedText("alreadyOpenText"));
    }
    catch (Exception error) when (error is IOException or UnauthorizedAccessException)
    {
        RuntimeConsole.Warning($"{file}: {error.Message}");   // playing comes first; saving tells its own troubles
        return null;
    }
}
