using System.Globalization;
using System.Runtime.InteropServices;
using Fallowmere.Core;
using Fallowmere.LocalServer;
using Fallowmere.Server;
using Fallowmere.Shell;
using KRVBase;

// Files, scripts and tables are read alike in every country; only what the player reads follows the player's language.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

if (OperatingSystem.IsWindows() && Console.OpenStandardOutput() == Stream.Null) AttachConsole(-1);   // players get no terminal, but who has come from one can read there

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
    if (host.IsForOnce) host.Loop.Scenes.Loaded.Add(WarnAtTitle);
    host.Run();
    return 0;

    void SetIcon()
    {
        host.FrameEnded -= SetIcon;
        if (Resources.Load<Sprite>("Logos/Icon") is { } icon) host.SetIcon(icon.Image);
    }

    void WarnAtTitle(Scene scene)
    {
        if (scene.Name != GameConstants.SCENE_MAIN_MENU) return;
        host.Loop.Scenes.Loaded.Remove(WarnAtTitle);
        TransitionHandler.Instance?.OnceClear(() => PopupService.Instance?.ShowConfirmationPopup(null, LocalizationService.GetLocalizedText("savedForOnceText")));
    }
}
catch (Exception error)
{
    Console.Error.WriteLine(error);
    if (!options.HasConsole) DesktopHost.ShowError("Fallowmere", error is AlreadyOpenException ? error.Message : Explain(error));   // a program would wait for ever
    return 1;
}

static string Explain(Exception error)
{
    const string Key = "cannotRunText";
    string told = "Some of the game's files are missing or damaged. Please install it again.";
    try
    {
        if (Translate(Key) is var text && text != Key) told = text;
    }
    catch (Exception) { }   // there is not even so much of a game
    return $"{told}\n\n{error.Message}";
}

static string Translate(string key)
{
    SqlText.Init();
    LocalizationService.RefreshLanguage();
    return LocalizationService.GetLocalizedText(key);
}

[DllImport("kernel32")] static extern int AttachConsole(int process);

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
        throw new AlreadyOpenException(Translate("alreadyOpenText"));
    }
    catch (Exception error) when (error is IOException or UnauthorizedAccessException)
    {
        RuntimeConsole.Warning($"{file}: {error.Message}");   // playing comes first; saving tells its own troubles
        return null;
    }
}

sealed class AlreadyOpenException(string message) : Exception(message);
