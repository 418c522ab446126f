using System.Runtime.CompilerServices;
using Fallowmere.Core;
using Fallowmere.LocalServer;
using Fallowmere.Server;
using KRVBase;

namespace Fallowmere.Game.Tests;

/// <summary>A game over the built content, with files of the test's own beside it or in place of the real ones.</summary>
public sealed class GameRun : IDisposable
{
    /// <summary>A scene that can be gone to and left, in place of one that would do more.</summary>
    public const string EmptyScene = """<Scene><Object name="Camera" tag="MainCamera"><Camera /><TransitionHandler /></Object></Scene>""";

    static readonly string Built = Path.Combine(AppContext.BaseDirectory, "StreamingAssets");

    /// <summary>A game waits for the disk at each save. Where the system lends memory for files, hundreds of games need not.</summary>
    [ModuleInitializer]
    internal static void KeepFilesInMemory()
    {
        const string memory = "/dev/shm";
        if (Directory.Exists(memory) && new DriveInfo(memory).AvailableFreeSpace > 1L << 30) Environment.SetEnvironmentVariable("TMPDIR", memory);
    }

    /// <summary>Letters and news that tests can count on, whatever players get today.</summary>
    static readonly (string Path, string Text)[] Known =
    [
        ("settings/presents.json", """
            {
              "local": [
                { "id": 1, "after": 0, "days": 0, "subject": "letterCastleTitle", "text": "letterCastleText", "contents": { "gems": 20, "gold": 50, "items": [ { "id": 110, "quantity": 2 } ] } },
                { "id": 2, "after": 1, "days": 14, "subject": "letterMillTitle", "text": "letterMillText", "contents": { "energy": 1, "items": [ { "id": 111, "quantity": 1 } ] } }
              ],
              "global": [ { "id": 1, "date": "2026-01-01", "days": 0, "subject": "letterKingTitle", "text": "letterKingText", "contents": { "gems": 5 } } ]
            }
            """),
        ("settings/news.json", """{ "news": [ { "id": 1, "image": "Stalls", "link": "", "text": "newsStallsText" } ] }"""),
    ];

    readonly DirectoryInfo content = Links.NewFolder();

    public GameRun(params (string Path, string Text)[] files) : this(null, files) { }

    /// <param name="persistent">The player's folder, to start again where another run ended.</param>
    public GameRun(string? persistent, params (string Path, string Text)[] files)
    {
        files = [.. files, .. Known.Where(known => !files.Any(file => file.Path == known.Path))];
        Link(Built, content.FullName, "", files);
        foreach (var (path, text) in files)
        {
            string file = Path.Combine(content.FullName, path);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
        }
        Host = new HeadlessHost(content.FullName, persistent);
        HttpService.Transport = Wire = new(new LocalTransport(Host));
        Loop.Templates.Report = error => throw new InvalidDataException(error.ToString());
    }

    /// <summary>A folder is one link, unless a file of the test's own lies in it.</summary>
    static void Link(string from, string to, string below, (string Path, string Text)[] own)
    {
        foreach (string entry in Directory.EnumerateFileSystemEntries(from))
        {
            string name = Path.GetFileName(entry), path = below + name, link = Path.Combine(to, name);
            if (own.Any(file => file.Path == path)) continue;
            if (own.Any(file => file.Path.StartsWith(path + "/", StringComparison.Ordinal))) Link(entry, Directory.CreateDirectory(link).FullName, path + "/", own);
            else Links.Make(link, entry);
        }
    }

    /// <summary>Past the start-up, with all services and data, in a scene that shows only what the test gives it.</summary>
    /// <param name="content">Objects of that scene.</param>
    public static GameRun Begun(string content = "", params (string Path, string Text)[] files)
    {
        string scene = EmptyScene.Replace("</Scene>", $"""<Use template="Services" />{content}</Scene>""", StringComparison.Ordinal);
        var run = new GameRun([("scenes/first.xml", scene), .. files]);
        run.Open("first");
        TransitionHandler.Instance!.SetSceneToWhite();
        GameLoader.Instance.LoadDataInstances();
        SqlText.Init();
        SqlText.LoadLanguageSetting();
        return run;
    }

    /// <summary>Signed in, with the autosave that lies there, if there is one. Begins again in the same home after an end.</summary>
    public static GameRun SignedIn(string home)
    {
        var run = new GameRun(home, ("scenes/first.xml", EmptyScene.Replace("</Scene>", """<Use template="Services" /></Scene>""", StringComparison.Ordinal)));
        run.Open("first");
        TransitionHandler.Instance!.SetSceneToWhite();
        SqlText.Init();
        GameLoader.Instance.LoadDataInstances();
        run.SignIn();
        GameLoader.Instance.LoadGame(GameConstants.GAME_AUTOSAVE_SAVE_SLOT);
        QLDataContainerManager.Instance!.ManualLoad();
        return run;
    }

    public const string FilmWasSeen = "v11OpeningVideoPlayed";

    public HeadlessHost Host { get; }
    public Wire Wire { get; }
    public GameLoop Loop => Host.Loop;

    /// <summary>At the end of this frame.</summary>
    public void Open(string scene)
    {
        Loop.Scenes.Load(scene);
        Host.Frames();
    }

    /// <summary>Through the whole start, as a guest.</summary>
    public void OpenTitle()
    {
        Preferences.Current.SetInt("NEWS_LATEST_POPED_ID", 1000);   // the news have been heard: no page lies over the title
        Preferences.Current.SetInt(FilmWasSeen, 1);
        Loop.Scenes.Loaded.Add(ComeAsGuest);
        Open("startScene");
        Loop.Scenes.Loaded.Remove(ComeAsGuest);
        Host.Until(() => SceneService.Instance?.CurrentScene == GameConstants.SCENE_MAIN_MENU && Loop.Scenes.Find<SignIn>() is null, 3.5);

        void ComeAsGuest(Scene scene)
        {
            if (Loop.Scenes.Find<SignIn>() is { } player) player.asGuest = true;
        }
    }

    /// <summary>As a guest, with a server of this run's own. Gems, energy and all that the server keeps need it.</summary>
    public void SignIn()
    {
        var routine = new SceneObject("Player").Add<SignIn>().StartRoutine(Fallowmere.Server.SignIn.AsGuest());
        Host.Until(() => routine.IsDone);
    }

    public void Play(double seconds) => Host.Frames((int)Math.Round(seconds * 60));

    public SceneObject Find(string path) => Loop.Scenes.Find(path) ?? throw new InvalidOperationException($"No '{path}' in {Loop.Scenes.Active.Name}");

    /// <summary>As when the power fails: the next run in the same home finds what lies on the disk in this moment. Nothing is finished any more.</summary>
    public void StopMachine()
    {
        string home = Host.PersistentFolder;
        var files = Directory.GetFiles(home, "*", SearchOption.AllDirectories).ToDictionary(file => file, File.ReadAllBytes);
        Dispose();
        foreach (string file in Directory.GetFiles(home, "*", SearchOption.AllDirectories)) File.Delete(file);
        foreach (var (file, content) in files) File.WriteAllBytes(file, content);
    }

    public void Dispose()
    {
        HttpService.Transport = null;
        Host.Dispose();
        Links.Delete(content);
    }
}
