/*
 * Checks the files that installed mods brought and tells each mistake through Tell, which logs it
 * once and adds it to the problems of the mod that owns the file. LookThrough runs once after each
 * installation and hands the sorted file names to LookAt, which checks places, pictures, words,
 * stories, battle remarks and moving pictures in that order. The steps share three collections:
 * the names in the game's bundles, the joined text of the mods' files, and the English texts, from
 * which LookAt takes entries before the later steps use them. Messages begin with the file and a
 * colon, because Tell finds the owner by what stands before the first colon.
 */
using System.Text.RegularExpressions;
using System.Xml;
using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Town;
using Fallowmere.Tutorial;
using Fallowmere.Vn;
using KRVBase;

namespace Fallowmere.Extras;

/// <summary>
/// What the list of mods tells, before the game needs their files: which it will not take, which it never asks for, and what would go wrong
/// in play. Stories and the tables that begin them go through the same checks as the game's own.
/// </summary>
public sealed partial class ModService
{
    /// <summary>Where each kind of file lies. Words in capitals stand for any name.</summary>
    static readonly string[] Forms =
    [
        $"{Pictures}/FOLDER/NAME.png", $"{Words}/NAME.csv", $"{Scripts}/FOLDER/SCENE.tsv", $"{EventScenesManager.Folder}/NAME.csv",
        $"{Battles}/{nameof(BanterData)}.xml", $"{Backgrounds}/NAME.txt", $"{Moving}/FOLDER/NAME",
    ];

    /// <summary>Systems leave them wherever somebody has looked.</summary>
    static readonly string[] LeftBySystems = ["Thumbs.db", "desktop.ini"];

    /// <summary>Who names more that is not there has made the same mistake again, and each is compared with thousands of names.</summary>
    const int Enough = 20;

    /// <summary>Twice as much as the whole game has. Who brings more is not looked at any closer.</summary>
    const long MostText = 8 << 20;

    /// <summary>
    /// Set by LookThrough and cleared by InstallMods, so each installation is looked through at
    /// most once.
    /// </summary>
    bool isLookedThrough;

    public void LookThrough()
    {
        // Without installed files nothing is marked as done, so a call that comes too early does
        // not use up the one look. The flag is set before the work begins: a look that fails is
        // not tried again until the next installation.
        if (isLookedThrough || installed is null || owners.Count == 0) return;
        isLookedThrough = true;
        try
        {
            // The keys of a dictionary have no promised order; sorting them keeps the messages in
            // the same order from one start to the next.
            LookAt([.. owners.Keys.Order(StringComparer.Ordinal)]);
        }
        catch (Exception error)
        {
            RuntimeConsole.Exception(error, "looking through mods");   // whatever strangers write: in the list they can be switched off
        }
    }

    void LookAt(string[] files)
    {
        // Places need only the names, so they are told even when the mods bring too much text for
        // the checks below.
        LookAtPlaces(files);
        string[] texts = Array.FindAll(files, file => !IsIn(Pictures, file) && !IsIn(Moving, file));
        // The sizes of all mods are added up, without pictures and moving pictures. Above
        // 8,388,608 bytes everything after the places is skipped.
        if (texts.Sum(file => new FileInfo(Path.Combine(ModInstallPath, file)).Length) > MostText) return;
        // The tables in Words stay out of this text: each key would otherwise find itself in its
        // own row, and LookAtWords could never call one unknown. A file that Read refuses for its
        // size adds only an empty line.
        string mentioned = string.Join('\n', texts.Where(file => !IsIn(Words, file)).Select(Read));
        var pictures = NamesInBundles();
        LookAtPictures(files.Where(file => IsIn(Pictures, file) && IsPicture(file)), pictures, mentioned);
        // LookAtWords needs the full list to know which keys the game has. Only afterwards are the
        // keys with a row in a mod removed, so that TellOldTranslation stays silent about them in
        // stories and battles.
        var english = SqlText.InEnglish;
        LookAtWords(english, mentioned);
        foreach (var row in WordRows()) english.Remove(row.Cells[0]);   // they have other translations
        LookAtStories(files, pictures, english);
        LookAtBattles(english);
        // Check builds each picture once, out of sight, by the same path the game uses. The
        // extension is cut off because AnimatedConfig puts ".txt" back on.
        foreach (string file in files.Where(file => IsIn(Backgrounds, file))) ModdedCGUtils.Check(Path.GetFileNameWithoutExtension(file));
    }

    /// <summary>
    /// The slash is part of the comparison: "Images/a/b.png" lies in "Images", "Images2/a/b.png"
    /// does not.
    /// </summary>
    static bool IsIn(string folder, string file) => file.StartsWith(folder + "/", StringComparison.OrdinalIgnoreCase);
    static bool IsPicture(string file) => file.EndsWith(".png", StringComparison.OrdinalIgnoreCase);

    /// <summary>FOLDER/NAME, without the first folder.</summary>
    static string Inside(string file) => Path.ChangeExtension(file[(file.IndexOf('/') + 1)..], null);

    /// <summary>All that the game has, as BUNDLE/NAME.</summary>
    static HashSet<string> NamesInBundles() => GameLoop.Current.Content.Below(AssetBundle.Folder).Select(file => file[(AssetBundle.Folder.Length + 1)..])
        .SelectMany(bundle => GameLoop.Current.Assets.Open(bundle)?.Names ?? [], (bundle, name) => bundle == Resources.BundleName ? name : $"{Path.ChangeExtension(bundle, null)}/{name}")
        .ToHashSet(StringComparer.OrdinalIgnoreCase);

    void LookAtPlaces(string[] files)
    {
        // Remembers pairs of mod and folder, so a mod with a hundred files in one unknown folder
        // is told once, while a second mod with the same folder still hears of it.
        var strange = new HashSet<(ModObject, string)>();
        foreach (string file in files)
        {
            // For a file that lies in no folder the first part is the whole name, so folder ==
            // file marks the top level below.
            string folder = file.Split('/')[0], name = Path.GetFileName(file);
            if (folder == LeftByArchiver || name.StartsWith('.') || LeftBySystems.Contains(name, StringComparer.OrdinalIgnoreCase)) continue;
            // In a folder, the forms of that folder apply. At the top level they are chosen by
            // extension: "hero.png" gets the form of pictures and is told where it belongs, while
            // "readme.txt" gets none and passes in silence.
            string[] forms = Array.FindAll(Forms, form => folder != file ? IsIn(folder, form) : Path.GetExtension(file) is ".png" or ".csv" or ".tsv" or ".xml" && Path.GetExtension(form) == Path.GetExtension(file));
            if (forms.Length > 0 && !Array.Exists(forms, form => HasForm(file, form))) Tell($"{file}: nobody asks for it, only for {string.Join(" and ", forms)}");
            if (forms.Length == 0 && folder != file && strange.Add((owners[file], folder))) Tell($"{file}: mods cannot bring '{folder}', only {string.Join(", ", Folders)}");
        }
    }

    /// <summary>
    /// Turns a form into a pattern: "Images/FOLDER/NAME.png" becomes "^Images/.+/.+\.png$". Only
    /// whole words of three or more capitals are replaced, so "BanterData" must stand as it is.
    /// ".+" also takes slashes, so deeper folders fit, but "Images/hero.png" does not, as a folder
    /// is missing.
    /// </summary>
    static bool HasForm(string file, string form) => Regex.IsMatch(file, $"^{Regex.Replace(Regex.Escape(form), @"\b[A-Z]{3,}\b", ".+")}$", RegexOptions.IgnoreCase);

    void LookAtPictures(IEnumerable<string> files, HashSet<string> known, string mentioned)
    {
        // Counts only pictures that nobody knows. Once it reaches Enough, neither the search
        // through the text nor the search for a close spelling runs again, but unreadable pictures
        // are still told.
        int unknown = 0;
        foreach (string file in files)
        {
            string picture = Inside(file), name = Path.GetFileName(picture);
            if (Sprite.FromFile(Path.Combine(ModInstallPath, file)) is null) Tell($"{file}: {Sprite.WhyNone}");
            else if (unknown < Enough && !known.Contains(picture) && !mentioned.Contains(BackgroundManager.PlaceIn(name), StringComparison.OrdinalIgnoreCase))
            {
                unknown++;
                Tell($"{file}: neither the game nor a story shows '{picture}'{Spelling.Closest(picture, known)}");
            }
        }
    }

    void LookAtWords(Dictionary<string, string> known, string mentioned)
    {
        // Texts is an iterator and checks a row only when somebody asks for it, which is why this
        // loop has no body. Rows met again in the next language cost no second message, since Tell
        // drops repeats.
        foreach (string language in SqlText.Columns)
            foreach (var _ in Texts(language)) { }   // tells what is wrong with them
        int unknown = 0;
        var said = mentioned.Split('\t', '\n', '"').ToHashSet();   // most are found here, and need no search through all that is written
        // A table whose first column is not TOKEN is passed over here; ReadTable has already told
        // that its first row is wrong.
        foreach (var (file, line, columns, cells) in WordRows().Where(row => row.Columns[0] == Token))
        {
            // Stands before the limit, so that wrong columns are told even after twenty unknown
            // texts. Column names were trimmed and put in capitals by WordRows; empty ones are
            // ignored.
            foreach (string column in columns.Skip(1).Except([.. SqlText.Columns, ""])) Tell($"{file}:1: there is no language '{column}', only {string.Join(", ", SqlText.Columns)}");
            // Cheapest first: the two lookups settle most keys, and only the rest are searched for
            // in the whole text, where a key may stand inside a longer cell.
            if (unknown == Enough || known.ContainsKey(cells[0]) || said.Contains(cells[0]) || mentioned.Contains(cells[0], StringComparison.Ordinal)) continue;
            unknown++;
            Tell($"{file}:{line}: neither the game nor a story has the text '{cells[0]}'{Spelling.Closest(cells[0], known.Keys)}");
        }
    }

    void LookAtStories(string[] files, HashSet<string> inBundles, Dictionary<string, string> english)
    {
        string[] scripts = [.. files.Where(file => IsIn(Scripts, file) && file.EndsWith(".tsv", StringComparison.OrdinalIgnoreCase))];
        // Tables alone are reason enough to go on, since they can begin the game's own stories at
        // other times.
        if (scripts.Length == 0 && SceneConditions.Count == 0) return;
        const string Stories = $"generated/{AssetBundleConstants.VN_SCENES}";
        // Keys are FOLDER/SCENE, the same form that Inside gives for a mod's script, so that both
        // can be matched.
        var own = inBundles.Where(name => IsIn(Stories, name)).ToDictionary(name => name[(Stories.Length + 1)..],
            name => KRVBaseUtilities.DecryptVNScenes(Resources.Load<TextAsset>(name)?.Text ?? ""), StringComparer.OrdinalIgnoreCase);
        // A copy, so that own keeps the game's version of each story and PlayYear can compare it
        // with the one a mod puts in its place.
        var all = new Dictionary<string, string>(own, StringComparer.OrdinalIgnoreCase);
        var names = NamesForStories(files, inBundles);
        foreach (string file in scripts)
        {
            if (Read(file) is not { } script) continue;
            TellForeignLetters(file, script);
            TellMistakes(Inside(file), script, names);
            // Needs at least six cells: the kind of line first, the text fourth, its id sixth.
            // Shorter lines and other kinds have no text to compare.
            foreach (var (line, cells) in CsvReader.Read(script, '\t'))
                if (cells is ["say" or "question" or "choice", _, _, var text, _, var id, ..]) TellOldTranslation($"{file}:{line}", id, text, english);
            // A key the game has replaces its story, any other adds one.
            all[Inside(file)] = script;
        }
        if (EventScenesManager.Instance is { } tables && GirlsDataContainer.Instance is { } heroines) PlayYear(own, all, [.. tables.Tables()], heroines.GirlsList);
    }

    /// <summary>Whoever changes a line of the game sees that it is changed in English.</summary>
    void TellOldTranslation(string place, string id, string text, Dictionary<string, string> english)
    {
        // If the game's English for an id is "Hello" and the story now says "Hi", the other
        // languages would still show a translation of "Hello". Ids the game lacks, and those with
        // a row in a mod, are not in the list and pass.
        if (english.GetValueOrDefault(id) is { Length: > 0 } old && old != text)
            Tell($"{place}: the translations of '{id}' still say \"{old}\": take another text id, or give it a row in '{Words}'");
    }

    /// <summary>Of the game and the mods together.</summary>
    static StoryNames NamesForStories(string[] files, HashSet<string> inBundles)
    {
        string[] all = [.. inBundles, .. GameBundlesHandler.Names, .. files.Where(file => IsIn(Pictures, file)).Select(Inside)];
        // Gives the last part of each name below a bundle: "bgm/rain" is known as "rain" in
        // In("bgm").
        HashSet<string> In(string bundle) => all.Where(name => IsIn(bundle, name)).Select(name => Path.GetFileName(name)).ToHashSet(StringComparer.OrdinalIgnoreCase);
        // FacesIn returns "{}" for a package that is listed but has no expressions at hand, and
        // null for one that nobody lists, so the two can be told apart.
        return StoryNames.Of(GameLoop.Current.Templates, FacesIn) with
        {
            Music = In("bgm"),
            Sounds = In("sounds"),
            Items = GameLoader.Instance.ItemData.items.Select(item => $"{item.id}").ToHashSet(),
            Pictures = all.ToHashSet(StringComparer.OrdinalIgnoreCase),
            Backgrounds = BackgroundManager.NamesOf([.. In("sprites2"), .. In("spine"), .. files.Where(file => IsIn(Backgrounds, file)).Select(Inside)]).ToHashSet(StringComparer.OrdinalIgnoreCase),
        };

        // What a package has that was not fetched yet, nobody knows.
        string? FacesIn(string bundle) =>
            Resources.Find<TextAsset>($"{bundle}/{SplitCharacter.ExpressionsFile}")?.Text ?? (GameBundlesHandler.Names.Any(name => IsIn(bundle, name)) ? "{}" : null);
    }

    /// <summary>The variables of talks in battle and of lessons.</summary>
    static IEnumerable<string> SetElsewhere => GameLoader.Instance.CampaignMapDataParser.DialogueVariables
        .Concat(GameLoop.Current.Templates.Find("Town/Lessons")?.Get<TutorialManager>()?.phases.OfType<NarratePhase>().SelectMany(lesson => lesson.sets) ?? []);

    /// <summary>With the stories of the mods among the game's own, of which some may miss what a mod has left out.</summary>
    void PlayYear(Dictionary<string, string> own, Dictionary<string, string> all, IReadOnlyList<(string, string)> tables, List<GirlController> heroines)
    {
        var year = new EventSceneCheck(all, heroines.ToDictionary(girl => girl.GirlID, girl => girl._GameSchedules), heroines.ToDictionary(girl => girl.GirlID, girl => girl.firstMeetVar),
            SetElsewhere);
        List<string> mistakes = [];
        // Run reports through the callback while its result is read, and ToHashSet reads it to the
        // end, so all its mistakes are in the list before the next line adds others. The game's
        // own stories count as begun even if no table begins them.
        var begun = year.Run(tables, (table, row, problem) => mistakes.Add($"{EventScenesManager.Folder}/{table}.csv:{row}: {problem}")).Concat(own.Keys).ToHashSet();
        mistakes.AddRange(year.DeadEnds(begun).Concat(year.LostMemories()).Select(end => $"{FileOf(end.Path)}:{end.Row}: {end.Problem}"));
        // Only for stories a mod has changed: a variable the game's version sets and the mod's
        // does not is told if one of the mistakes above names it in quotes. This puts the message
        // on the file that left it out, as the mistake itself may stand under another.
        foreach (var (path, script) in own.Where(story => all[story.Key] != story.Value))
            foreach (string name in EventSceneCheck.Sets(script).Select(set => set.Name).Except(EventSceneCheck.Sets(all[path]).Select(set => set.Name)))
                if (mistakes.Exists(mistake => mistake.Contains($"'{name}'"))) Tell($"{FileOf(path)}: never sets '{name}', as the game's own story does: it comes again and again, or others never do");
        // A mistake in a file that no mod owns reaches only the console.
        mistakes.ForEach(Tell);
    }

    /// <summary>The game takes its own in place of one that cannot be read.</summary>
    void LookAtBattles(Dictionary<string, string> english)
    {
        const string Remarks = $"{Battles}/{nameof(BanterData)}";
        // Null when no mod brings the table, or when it is too large for Read.
        if (Table(Remarks) is not { } text) return;
        try
        {
            var moments = DataTables.Read<BanterData>(folder: Battles).banterGroups.ConvertAll(group => group.banterID);
            var units = DataTables.Read<MobData>(folder: Battles).mobs.ConvertAll(mob => mob.name);
            // Parsed as a whole before the first group is checked, so a table with broken syntax
            // gives one message with its line and none about moments or units.
            foreach (var group in TableReader.Read<BanterData>(text).banterGroups)
            {
                if (!moments.Contains(group.banterID)) Tell($"{Remarks}.xml: there is no moment '{group.banterID}'{Spelling.Closest(group.banterID, moments)}");
                foreach (var line in group.starterDialogues.Concat(group.responseDialogues))
                {
                    if (!units.Contains(line.speaker)) Tell($"{Remarks}.xml: no unit '{line.speaker}' to say \"{line.line}\"{Spelling.Closest(line.speaker, units)}");
                    TellOldTranslation($"{Remarks}.xml", line.va, line.line, english);
                }
            }
        }
        catch (TableException mistake)
        {
            Tell($"{Remarks}.xml:{mistake.Line}: {mistake.Problem}");
        }
        catch (XmlException mistake)
        {
            Tell($"{Remarks}.xml:{mistake.LineNumber}: {mistake.Message}");
        }
    }
}
