using Fallowmere.Core;
using Fallowmere.Vn;

namespace Fallowmere.Extras;

/// <summary>
/// Players' own pictures, texts and stories. Archives and loose files in the folder of mods are put together into one folder of the player
/// at each start; the game asks here before it takes its own. They are files and stay files: nothing of them runs, nothing leaves
/// that folder, and one that is damaged or too large is left out and says why.
/// </summary>
public sealed partial class ModService : KRVSingletonBase<ModService>
{
    internal const long LargestText = 1 << 20;
    const long LargestFile = 64L << 20, LargestMod = 512L << 20;
    const int MostFiles = 10_000, LongestWords = 10_000;
    const string Token = "TOKEN", English = "EN", Scripts = "VNScenes", Words = "Texts", Pictures = "Images", Moving = "AnimatedAssets", Battles = "Campaign";
    internal const string Backgrounds = "AnimatedConfigs";

    /// <summary>One program puts it into every archive.</summary>
    const string LeftByArchiver = "__MACOSX";

    static readonly string[] Folders = [Pictures, Words, Scripts, EventScenesManager.Folder, Battles, Backgrounds, Moving];

    readonly Dictionary<string, string?> scripts = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Whose each installed file is.</summary>
    readonly Dictionary<string, ModObject> owners = new(StringComparer.OrdinalIgnoreCase);
    readonly HashSet<string> told = [];
    ContentFiles? installed;

    /// <summary>In the language last asked for.</summary>
    readonly Dictionary<string, string> words = [];
    string? language;

    /// <summary>Those switched off first, then by their priority.</summary>
    public List<ModObject> modObjects { get; } = [];

    /// <summary>Beside the game, and with the player's own files.</summary>
    static string[] LocalModPaths => [Path.Combine(GameLoop.Current.Host.DataFolder, "Mods"), Path.Combine(GameLoop.Current.Host.PersistentFolder, "OwnMods")];

    /// <summary>Where players put them. Beside a game that was installed for everybody, only administrators may write.</summary>
    public static string LocalModPath => Array.Find(LocalModPaths, CanWrite) ?? LocalModPaths[^1];

    /// <summary>Made anew with each installation.</summary>
    public static string ModInstallPath => Path.Combine(GameLoop.Current.Host.PersistentFolder, "Mods");
    static string ModTempPath => Path.Combine(GameLoop.Current.Host.PersistentFolder, "mTemp");

    internal static bool IsDamage(Exception error) => error is IOException or InvalidDataException or UnauthorizedAccessException or NotSupportedException or ArgumentException;

    protected override void RegisterInstance()
    {
        base.RegisterInstance();
        if (Instance != this) return;
        GetLocalMods();
        InstallMods();
    }

    // ---- What there is ----

    void GetLocalMods()
    {
        modObjects.Clear();
        string[] folders = Array.FindAll(LocalModPaths, Directory.Exists);
        foreach (string zip in folders.SelectMany(folder => Directory.EnumerateFiles(folder, "*.zip").Where(file => !FileKind.IsOther(file)).Order(StringComparer.Ordinal))) modObjects.Add(new ZippedMod(zip));
        var names = modObjects.ToLookup(mod => mod.RememberedAs);
        for (int i = 0; i < modObjects.Count; i++) modObjects[i].RestorePriority(i + 1, hasNamesake: names[modObjects[i].RememberedAs].Count() > 1);
        foreach (var loose in folders.Select(folder => new PreInstalledMod(folder)).Where(loose => loose.Files().Any()))
        {
            loose.RestorePriority(1);
            modObjects.Add(loose);
        }
    }

    static bool CanWrite(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            File.Create(Path.Combine(folder, Path.GetRandomFileName()), 1, FileOptions.DeleteOnClose).Dispose();
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>Sorts them and closes the gaps between their numbers.</summary>
    public void CleanZippedMods()
    {
        var sorted = modObjects.OrderBy(mod => mod.InstallPriority).ToList();
        modObjects.Clear();
        modObjects.AddRange(sorted);
        int next = 1;
        foreach (var mod in sorted.Where(mod => mod.ToInstall)) mod.SetPriority(next++);
        Preferences.Current.Save();
    }

    // ---- Installing ----

    /// <summary>The one with the last word comes last, over the files of the others.</summary>
    public void InstallMods()
    {
        CleanZippedMods();
        installed = null;
        language = null;
        isLookedThrough = false;
        scripts.Clear();
        owners.Clear();
        told.Clear();
        GameLoop.Current.Assets.Loose = null;
        try
        {
            Empty(ModInstallPath);
            foreach (var mod in modObjects.Where(mod => mod.ToInstall).Reverse()) Install(mod);
            Empty(ModTempPath);
        }
        catch (Exception error) when (IsDamage(error))
        {
            RuntimeConsole.Exception(error, "installing mods");   // the player's disk; the game goes on with what is there
        }
        GameLoop.Current.Templates.Forget();
        if (!Directory.Exists(ModInstallPath)) return;
        installed = new(ModInstallPath);
        GameLoop.Current.Assets.Loose = new(installed, Pictures, Moving);
    }

    static void Empty(string folder)
    {
        if (Path.GetFullPath(LocalModPaths[0]).StartsWith(Path.GetFullPath(folder), StringComparison.OrdinalIgnoreCase)) throw new IOException($"{folder} holds the mods themselves");
        PatientFiles.DeleteFolder(folder);
    }

    /// <summary>All of it or nothing.</summary>
    void Install(ModObject mod)
    {
        try
        {
            Empty(ModTempPath);
            Unpack(mod, Directory.CreateDirectory(ModTempPath).FullName);
            foreach (string file in Directory.EnumerateFiles(ModTempPath, "*", SearchOption.AllDirectories))
            {
                string name = Path.GetRelativePath(ModTempPath, file), place = Path.Combine(ModInstallPath, name);
                Directory.CreateDirectory(Path.GetDirectoryName(place)!);   // lies below the folder
                PatientFiles.Replace(file, place);
                owners[name.Replace('\\', '/')] = mod;
            }
            mod.Problem = "";
        }
        catch (Exception error) when (IsDamage(error))
        {
            mod.Problem = error.Message;
            RuntimeConsole.Warning($"{mod.SourcePath} is left out: {error.Message}");
        }
    }

    static void Unpack(ModObject mod, string folder)
    {
        long left = LargestMod;
        int count = 0;
        bool isOfUse = false;
        foreach (var file in mod.Files())
        {
            if (file.Name is ModObject.Config or ModObject.Preview) continue;
            string place = PlaceFor(file.Name, folder);
            isOfUse |= Folders.Contains(file.Name.Replace('\\', '/').Split('/')[0], StringComparer.OrdinalIgnoreCase);
            if (++count > MostFiles) throw new InvalidDataException($"more than {MostFiles} files");
            long most = Math.Min(LargestFile, left);
            if (file.Length > most) throw new InvalidDataException($"'{file.Name}' is too large");
            Directory.CreateDirectory(Path.GetDirectoryName(place)!);   // lies below the folder
            using var from = file.Open();
            using var to = File.Create(place);
            left -= Copy(from, to, most, file.Name);
        }
        if (!isOfUse) throw new InvalidDataException($"nothing lies in one of the folders {string.Join(", ", Folders)}: pack what your folder holds, not the folder itself");
    }

    /// <summary>Names come from strangers.</summary>
    internal static string PlaceFor(string name, string folder)
    {
        string place = Path.GetFullPath(name.Replace('\\', '/'), folder);
        if (name.Contains(':') || !place.StartsWith(folder + Path.DirectorySeparatorChar, StringComparison.Ordinal)) throw new InvalidDataException($"'{name}' leads out of its folder");
        return place;
    }

    /// <summary>An archive may hold more than it says.</summary>
    static long Copy(Stream from, Stream to, long most, string name)
    {
        var buffer = new byte[1 << 16];
        long copied = 0;
        for (int read; (read = from.Read(buffer)) > 0; to.Write(buffer, 0, read))
            if ((copied += read) > most) throw new InvalidDataException($"'{name}' is too large");
        return copied;
    }

    // ---- What the game asks for. Only what was listed after the installation can be an answer. ----

    string? Read(string path) => installed?.Find(path) is { } file && new FileInfo(file).Length < LargestText ? File.ReadAllText(file) : null;

    /// <summary>A story script, as the game's own lie in content/story. One in which a player could get stuck is told to whoever writes it, and left out.</summary>
    /// <param name="bundle">"vnscenes/FOLDER"; nothing else is a script.</param>
    public string? Script(string bundle, string scene)
    {
        if (!bundle.StartsWith(AssetBundleConstants.VN_SCENES + "/", StringComparison.OrdinalIgnoreCase)) return null;
        string key = $"{bundle[(AssetBundleConstants.VN_SCENES.Length + 1)..]}/{scene}";
        if (!scripts.TryGetValue(key, out string? script)) scripts[key] = script = Checked(key);   // tables name a story many times
        return script;
    }

    string? Checked(string key)
    {
        if (Read(FileOf(key)) is not { } script) return null;
        return TellMistakes(key, script) ? null : script;
    }

    /// <param name="names">What it may name, if that is to be looked at too.</param>
    bool TellMistakes(string key, string script, StoryNames? names = null)
    {
        var mistakes = ScriptCheck.Check(key, script, other => Read(FileOf(other)), names);
        foreach (var mistake in mistakes) Tell($"{FileOf(key)}:{mistake.Row}: {mistake.Message}");
        return mistakes.Count > 0;
    }

    static string FileOf(string key) => $"{Scripts}/{key}.tsv";

    /// <summary>Tables of stories that begin by themselves, by name. One that the game has too takes its place, others come before them.</summary>
    public IReadOnlyDictionary<string, string> SceneConditions => Below(EventScenesManager.Folder)
        .ToDictionary(file => Path.ChangeExtension(file[(EventScenesManager.Folder.Length + 1)..], null), file => ReadTable(file, "label"), StringComparer.OrdinalIgnoreCase);

    /// <summary>One of the few data tables that a mod may bring.</summary>
    public string? Table(string path) => Read(path + ".xml");

    /// <summary>The description of a moving picture.</summary>
    public string? AnimatedConfig(string background) => Read($"{Backgrounds}/{background}.txt");

    /// <summary>What a mod says in place of the game, or null.</summary>
    /// <param name="column">Of a language.</param>
    public string? Text(string key, string column)
    {
        if (language != column)
        {
            language = column;
            words.Clear();
            foreach (var (own, text) in Texts(column)) words.TryAdd(own, text);
        }
        return words.GetValueOrDefault(key);
    }

    /// <summary>Of two with one key the first counts. So who has the last word comes first, and a translation before what stands for it, whatever the files are called.</summary>
    IEnumerable<(string Key, string Text)> Texts(string language)
    {
        static string In(string column, string[] columns, string[] cells) => cells.ElementAtOrDefault(Array.IndexOf(columns, column)) ?? "";
        foreach (var (file, line, columns, cells) in WordRows().OrderBy(row => owners.GetValueOrDefault(row.File)?.InstallPriority).ThenBy(row => In(language, row.Columns, row.Cells) == ""))
        {
            string text = In(language, columns, cells) is { Length: > 0 } own ? own
                : Array.Exists(columns, SqlText.Columns.Contains) || columns.Skip(2).Any(name => name != "") ? In(English, columns, cells)
                : cells.ElementAtOrDefault(1) ?? "";   // who has but one text, and names no language, has it for all
            if (text == "") continue;
            if (text.Length > LongestWords)
            {
                Tell($"{file}:{line}: '{cells[0]}' is left out: it has more than {LongestWords} letters");
                continue;
            }
            if (!LocalizationService.CanBeFilled(text)) Tell($"{file}:{line}: '{cells[0]}' {LocalizationService.CannotBeFilled}");
            yield return (cells[0], text);
        }
    }

    /// <summary>In the form of content/texts.</summary>
    IEnumerable<(string File, int Line, string[] Columns, string[] Cells)> WordRows()
    {
        foreach (string file in Below(Words))
        {
            string[]? columns = null;
            foreach (var (line, cells) in CsvReader.Read(ReadTable(file, Token), report: (line, problem) => Tell($"{file}:{line}: {problem}")))
                if (columns is null) columns = Array.ConvertAll(cells, name => name.Trim().ToUpperInvariant());
                else
                {
                    if (cells.Skip(columns.Length).Any(cell => cell.Trim() != "")) Tell($"{file}:{line}: '{cells[0]}' goes on after its last column: a text with commas stands in quotes");
                    yield return (file, line, columns, cells);
                }
        }
    }

    /// <param name="first">The name of the first column. Who leaves the names out loses a row.</param>
    string ReadTable(string file, string first)
    {
        string text = Read(file) ?? "";
        string? name = CsvReader.Read(text).FirstOrDefault().Cells is [var cell, _, ..] ? cell : null;
        if (!TellForeignLetters(file, text) && !first.Equals(name, StringComparison.OrdinalIgnoreCase)) Tell($"{file}:1: the first row must name the columns, separated by commas, from '{first}' on");
        return text;
    }

    bool TellForeignLetters(string file, string text)
    {
        if (text.IndexOf('\uFFFD') is not (>= 0 and var at)) return false;
        Tell($"{file}:{text.AsSpan(0, at).Count('\n') + 1}: this is not UTF-8: save the file with that encoding");
        return true;
    }

    /// <summary>Once: each kind of text asks for all files, and again in each language.</summary>
    /// <param name="mistake">Begins with the file, and a colon after it.</param>
    internal void Tell(string mistake)
    {
        if (!told.Add(mistake)) return;
        RuntimeConsole.Error(mistake);
        owners.GetValueOrDefault(mistake.Split(':')[0])?.AddProblem(mistake);
    }

    IEnumerable<string> Below(string folder) => installed?.Below(folder).Where(file => file.EndsWith(".csv", StringComparison.OrdinalIgnoreCase)) ?? [];
}
