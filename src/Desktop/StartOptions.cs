/*
 * Reads the command line of a developer's start and carries it out on the host. FindMistake has to
 * pass first, because Apply and its helpers parse numbers without testing them again. Apply sets
 * language, pace and debug flag at once, before the host runs. What needs a scene is hung on the
 * host's events instead and waits there for the sign-in, the title or a moment in time.
 */
using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Extras;
using Fallowmere.Server;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;

/// <summary>What stands behind <c>./play</c>. Players need none of it; it is for who makes the game, and wants to be somewhere at once.</summary>
sealed class StartOptions(string[] args)
{
    /// <summary>
    /// Worked out anew from the arguments at each use; without --scene it is the ordinary start.
    /// </summary>
    public string FirstScene => Text("--scene") ?? MobileStartupController.Scene;

    /// <summary>A program plays.</summary>
    public bool HasConsole => args.Contains("--console");

    /// <summary>
    /// These take no value, so FindMistake goes on to the very next argument after one of them.
    /// </summary>
    static readonly string[] Switches = ["--console", "--debug", "--guest"];

    /// <summary>A line about the first option that makes no sense.</summary>
    /// <param name="content">The built content, which has the scenes.</param>
    public string? FindMistake(string content)
    {
        // Without arguments the scenes folder is not read, so a game with missing files gets past
        // this call, which Program makes before its try block.
        if (args.Length == 0) return null;
        string[] scenes = [.. Directory.EnumerateFiles(Path.Combine(content, "scenes")).Select(file => Path.GetFileNameWithoutExtension(file)).Order()];
        string[] languages = [.. Enum.GetValues<SqlText.Language>().Skip(1).Select(SqlText.GetLangAbbr)];
        string heroines = string.Join(", ", QLStringConvUtils.GirlNames.Keys);
        // Each option has the words for the message and a test of its value. For --time, 1330
        // passes because 1330 % 100 is 30, while 1360 leaves 60 and fails.
        var values = new Dictionary<string, (string Allowed, Func<string, bool> Fits)>
        {
            ["--scene"] = (string.Join(", ", scenes), scenes.Contains),
            ["--lang"] = (string.Join(", ", languages), text => languages.Contains(text, StringComparer.OrdinalIgnoreCase)),
            ["--pace"] = ("a number above 0, such as 4", text => float.TryParse(text, out float pace) && pace is > 0 and <= 100),
            ["--story"] = ("a story, such as Farmer/dragon_story", text => text.Contains('/')),
            ["--time"] = ("an hour and its minutes, such as 1330", text => int.TryParse(text, out int time) && time is >= 0 and < 2400 && time % 100 < 60),
            ["--battle"] = ($"'map' or a stage from 0 to {CampaignMapDataParser.StageCount - 1}", text => text == "map" || int.TryParse(text, out int stage) && stage is >= 0 and < CampaignMapDataParser.StageCount),
            ["--day"] = ("a month and a day until the harvest fair, such as 1/27", text => Date(text) is not null),
            ["--leads"] = (heroines, QLStringConvUtils.GirlNames.ContainsKey),
            ["--second"] = (heroines, QLStringConvUtils.GirlNames.ContainsKey),
            ["--picture"] = ("a file in a folder that exists", file => file != "" && !Directory.Exists(file) && Directory.Exists(Path.GetDirectoryName(Path.GetFullPath(file)))),
            ["--after"] = ("a number of seconds", text => double.TryParse(text, out _)),
        };
        for (int i = 0; i < args.Length; i++)
        {
            if (!args[i].StartsWith("--", StringComparison.Ordinal) || Switches.Contains(args[i])) continue;   // a desktop may add something of its own
            if (!values.TryGetValue(args[i], out var value)) return $"There is no option '{args[i]}', only {string.Join(", ", values.Keys.Concat(Switches))}";
            // Stepping i on keeps the value from being read as an option. The name is then at i -
            // 1: "--pace 0" fails the test for 0 and is answered with "--pace needs a number above
            // 0, such as 4". An option at the very end, without a value, gets the same answer.
            if (++i == args.Length || !value.Fits(args[i])) return $"{args[i - 1]} needs {value.Allowed}";
        }
        return null;
    }

    /// <summary>
    /// The first occurrence counts. If an option is repeated, FindMistake tests every value, but
    /// only the first has an effect.
    /// </summary>
    string? Text(string name) => Array.IndexOf(args, name) is >= 0 and var at && at + 1 < args.Length ? args[at + 1] : null;

    public void Apply(DesktopHost host)
    {
        if (Text("--lang") is { } language) SqlText.Choose(language);
        if (Text("--pace") is { } pace) Time.Scale = float.Parse(pace);
        if (FirstScene != MobileStartupController.Scene) ServicesRoot.Bring();   // the start does it by itself
        GameData.IsForDevelopers = args.Contains("--debug");   // a button on the title opens the debug overlay
        if (HasConsole) _ = new GameConsole(host);
        // A story, a later day or a picture implies --guest; --battle and --scene do not.
        if (args.Contains("--guest") || Text("--story") is not null || Text("--day") is not null || Text("--picture") is not null) ComeAsGuest(host);
        if (Text("--story") is { } story) PlayStory(host, story, int.Parse(Text("--time") ?? "1000"));
        if (Text("--battle") is { } stage) OnTitle(host, () => Fight(stage));
        // Date gives null when the option is absent, and the pattern then does not match.
        if (Date(Text("--day")) is var (month, day)) OnTitle(host, () => LaterDay.Begin(month, day, Heroine("--leads"), Heroine("--second")));
        if (Text("--picture") is { } file) TakePicture(host, file, double.Parse(Text("--after") ?? "3"));
    }

    /// <summary>
    /// The handler stays for all scenes, since the sign-in need not be in the first one loaded.
    /// </summary>
    static void ComeAsGuest(DesktopHost host) => host.Loop.Scenes.Loaded.Add(_ =>
    {
        if (host.Loop.Scenes.Find<SignIn>() is { } player) player.asGuest = true;
    });

    /// <summary>From the title, and back to it.</summary>
    static void PlayStory(DesktopHost host, string story, int time)
    {
        host.Loop.Scenes.Loaded.Add(Begin);

        void Begin(Scene scene)
        {
            if (scene.Name != GameConstants.SCENE_MAIN_MENU) return;
            // Removed at the first title, or the story would begin again each time the player
            // comes back to it.
            host.Loop.Scenes.Loaded.Remove(Begin);
            VNDataManager.Instance?.Preview(story, time);
        }
    }

    /// <summary>Counted from 0, as the game does.</summary>
    static (int Month, int Day)? Date(string? text) =>
        text?.Split('/') is [var first, var second] && int.TryParse(first, out int month) && int.TryParse(second, out int day) && month is 1 or 2 && day is >= 1 and <= 30
            ? (month - 1, day - 1) : null;

    Girls Heroine(string option) => QLStringConvUtils.StringToGirl(Text(option) ?? "");

    /// <summary>Once the title can be seen.</summary>
    static void OnTitle(DesktopHost host, Action action)
    {
        host.FrameEnded += Begin;

        void Begin()
        {
            // Asked after every frame. A missing TransitionHandler counts as not ready, just like
            // one that is still fading.
            if (host.Loop.Scenes.Active.Name != GameConstants.SCENE_MAIN_MENU || TransitionHandler.Instance is not { Transitioning: false }) return;
            // Taken off before the action runs, so that it happens once.
            host.FrameEnded -= Begin;
            action();
        }
    }

    /// <param name="stage">Its number; anything else opens the knight's map.</param>
    static void Fight(string stage)
    {
        VNDataManager.Instance?.SetData("campafter", true);   // the first battle, which teaches, lies behind a developer
        // FindMistake lets only "map" or a valid stage through, so what does not parse here is
        // "map".
        if (int.TryParse(stage, out int number)) CampaignMap.Begin(number);
        else PopupService.Instance?.ShowCampaignMap(null);
    }

    /// <summary>What the window shows after a while, and out again.</summary>
    static void TakePicture(DesktopHost host, string file, double seconds) => host.FrameEnded += () =>
    {
        // Compared with the game's clock itself, not with the time since this handler was added.
        if (Time.Now < seconds) return;
        host.SavePicture(file);
        host.Quit();
    };
}
