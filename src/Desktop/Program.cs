using System.Globalization;
using Fallowmere.Core;
using Fallowmere.LocalServer;
using Fallowmere.Server;
using KRVBase;

// Files, scripts and tables are read alike in every country; only what the player reads follows the player's language.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

_ = typeof(GameConstants).Assembly;   // loaded now, so that scenes find the game's components

string Option(string name, string otherwise) =>
    Array.IndexOf(args, name) is >= 0 and var at && at + 1 < args.Length ? args[at + 1] : otherwise;

try
{
    string first = Option("--scene", "startScene");
    string content = Path.Combine(AppContext.BaseDirectory, "StreamingAssets");
    ThreadPool.QueueUserWorkItem(_ => BuildKeys.Wake(content));
    using var host = new DesktopHost("Fallowmere", content, first);
    using var only = TakeSaves(host.PersistentFolder);
    HttpService.Transport = ServerAddresses.Current.IsInside ? new LocalTransport(host) : new HttpClientTransport(host, new(ServerAddresses.Current.Base));
    host.FrameEnded += SetIcon;   // after the first picture, which must not wait for it
    if (Option("--lang", "") is { Length: > 0 } language) SqlText.Choose(language);
    Time.Scale = float.Parse(Option("--pace", "1"));   // for who has seen it often
    if (first != "startScene") host.Loop.Templates.Find("Services")?.Copy(active: true);   // these come with the start
    if (args.Contains("--guest") || args.Contains("--story") || args.Contains("--picture")) host.Loop.Scenes.Loaded.Add(ComeAsGuest);   // for who wants to see something else
    if (Option("--story", "") is { Length: > 0 } story) host.Loop.Scenes.Loaded.Add(PlayStory);   // for writers
    if (Option("--battle", "") is { Length: > 0 } stage) host.FrameEnded += Fight;   // a stage by its number, or "map" for the way there
    GameData.IsForDevelopers = args.Contains("--debug");   // a button on the title opens the debug overlay
    if (args.Contains("--console")) _ = new GameConsole(host);   // for developers: type "help"
    if (Option("--picture", "") is { Length: > 0 } file)
    {
        // For developers: what the window shows after a while, and out again.
        double seconds = double.Parse(Option("--after", "3"));
        host.FrameEnded += () =>
        {
            if (Time.Now < seconds) return;
            host.SavePicture(file);
            host.Quit();
        };
    }
    host.Run();
    return 0;

    // Two games at once would overwrite each other's saves. The system gives the file free again however a game ends.
    static FileStream? TakeSaves(string folder)
    {
        string file = Path.Combine(folder, "running");
        try
        {
            return new(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException) when (File.Exists(file))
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

    void SetIcon()
    {
        host.FrameEnded -= SetIcon;
        if (Resources.Load<Sprite>("Logos/Icon") is { } icon) host.SetIcon(icon.Image);
    }

    void ComeAsGuest(Scene scene)
    {
        if (host.Loop.Scenes.Find<SignIn>() is { } player) player.asGuest = true;
    }

    // From the title, and back to it.
    void PlayStory(Scene scene)
    {
        if (scene.Name != GameConstants.SCENE_MAIN_MENU) return;
        host.Loop.Scenes.Loaded.Remove(PlayStory);
        Fallowmere.Vn.VNDataManager.Instance?.Preview(story, int.Parse(Option("--time", "1000")));
    }

    void Fight()
    {
        if (host.Loop.Scenes.Active.Name != GameConstants.SCENE_MAIN_MENU || TransitionHandler.Instance is not { Transitioning: false }) return;
        host.FrameEnded -= Fight;
        Fallowmere.Vn.VNDataManager.Instance?.SetData("campafter", true);   // the first battle, which teaches, lies behind a developer
        if (int.TryParse(stage, out int number)) Fallowmere.Campaign.CampaignMap.Begin(number);
        else Fallowmere.Shell.PopupService.Instance?.ShowCampaignMap(null);
    }
}
catch (Exception error)
{
    Console.Error.WriteLine(error);
    if (!args.Contains("--console")) DesktopHost.ShowError("Fallowmere", error.Message);   // there a program plays, and would wait for ever
    return 1;
}
