using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Fallowmere.Core;

namespace Fallowmere.ContentBuilder;

/// <summary>
/// Holds the translations against the English of today, the names and the agreed words. Beside each translation stands the English
/// that it was made from: scenes and greetings carry their own English, so for them it is the column EN; for all other texts it is a
/// line in <see cref="Notes"/>.
/// </summary>
public sealed class Translations
{
    const string Texts = "texts/", Story = Texts + "vntext/", Screens = Texts + "localized/";
    const string Notes = Texts + "translated.tsv", Unwanted = Texts + "unwanted.tsv", Names = Screens + "names.csv";
    const string Update = "./test --texts";
    const string Merchant = "tables/Shop";
    static readonly string[] Languages = TextDatabases.Columns[2..];

    /// <summary>A line as its scene or table has it.</summary>
    sealed record Spoken(string File, int Line, string Token, string English)
    {
        public bool IsStory => File.StartsWith("story/");

        /// <summary>"story/Farmer/fence.tsv" is translated in "texts/vntext/Farmer/fence.csv", and all that is said in battle in one file.</summary>
        public string TextFile => Story + (File.EndsWith(".xml") ? "battle.csv" : Path.ChangeExtension(File[(File.IndexOf('/') + 1)..], ".csv"));
    }

    sealed record Row(string File, int Line, string[] Cells)
    {
        public string Token => Cells[0];
        public string English => Cells[1];
        public string NoteKey => $"{File[Texts.Length..].Split('/', '.')[0]}/{Token}";
        public string In(string language) => Cells.ElementAtOrDefault(Array.IndexOf(TextDatabases.Columns, language)) ?? "";
        public bool IsWhole => !HasWords(English) || Languages.All(language => In(language) != "");
    }

    readonly IReadOnlyList<Source> sources;
    readonly Dictionary<string, Spoken> spoken = [];
    readonly List<Spoken> nameless = [], doubles = [];
    readonly List<Row> rows = [];
    readonly ILookup<string, string> notes;

    public Translations(IReadOnlyList<Source> sources)
    {
        this.sources = sources;
        foreach (var line in sources.SelectMany(LinesOf))
            if (line.Token == "") nameless.Add(line);
            else if (!spoken.TryAdd(line.Token, line)) doubles.Add(line);
        foreach (var source in sources.Where(source => source.Name.StartsWith(Texts) && source.Suffix == ".csv"))
            rows.AddRange(source.Rows.Skip(1).Where(row => row.Cells.Length > 1).Select(row => new Row(source.Name, row.Line, row.Cells)));
        notes = Table(Notes).Select(row => row.Cells).Where(note => note.Length == 2).ToLookup(note => note[0], note => note[1]);
    }

    IEnumerable<(int Line, string[] Cells)> Table(string name) => sources.Where(source => source.Name == name).SelectMany(source => source.Rows);

    static IEnumerable<Spoken> LinesOf(Source source)
    {
        if (source.Suffix == ".xml" && source.Folder == "tables/Campaign") return BattleLinesOf(source);
        if (source.Folder == SceneLists.Begins) return SceneLists.TitlesOf(source).Select(title => new Spoken(source.Name, title.Row, SceneDataHolder.TitleKey + title.Scene, title.Title));
        if (source.Suffix != ".tsv" && source.Folder != Merchant) return [];
        var (english, token) = source.Folder switch
        {
            "tables/Greetings" or "tables/GiftResponses" or Merchant => (2, 3),
            var folder when folder.StartsWith("story/") => (3, 5),
            _ => (0, 0),
        };
        return token == 0 ? [] : source.Rows
            .Where(row => row.Cells.Length > english && (token == 3 ? row.Cells.ElementAtOrDefault(token) is not ("textId" or "id") : row.Cells[0] is "say" or "question" or "choice"))
            .Select(row => new Spoken(source.Name, row.Line, row.Cells.ElementAtOrDefault(token) ?? "", row.Cells[english]));
    }

    static IEnumerable<Spoken> BattleLinesOf(Source source)
    {
        try
        {
            return [.. XDocument.Parse(source.Text, LoadOptions.SetLineInfo).Descendants()
                .Select(line => new Spoken(source.Name, ((IXmlLineInfo)line).LineNumber, (string?)(line.Attribute("va") ?? line.Attribute("vaFile")) ?? "",
                    (string?)(line.Attribute("line") ?? line.Attribute("text")) ?? ""))
                .Where(line => line.English != "")];
        }
        catch (XmlException)
        {
            return [];   // the check of the tables tells it
        }
    }

    static bool HasWords(string text) => text.Any(char.IsLetter);
    static string OneLine(string text) => text.ReplaceLineEndings("\\n");

    /// <summary>The English of today and the one that the translations were made from, if anybody has noted it.</summary>
    (string Now, string? Then) EnglishOf(Row row) =>
        row.File.StartsWith(Story) && spoken.TryGetValue(row.Token, out var line) ? (line.English, row.English)
        : (OneLine(row.English), notes[row.NoteKey].Contains(OneLine(row.English)) ? OneLine(row.English) : notes[row.NoteKey].FirstOrDefault());

    /// <summary>Translations in the files of scenes that have no such line any more: after a slip there, or for good. Only people can tell.</summary>
    ILookup<string, Row> Gone => field ??= rows.Where(row => !spoken.ContainsKey(row.Token) && Languages.Any(language => row.In(language) != ""))
        .Join(spoken.Values.Select(line => line.TextFile).Distinct(), row => row.File, file => file, (row, file) => (row, file), StringComparer.OrdinalIgnoreCase).ToLookup(text => text.file, text => text.row);

    // ---- What the build tells ----

    public void Check(Report report)
    {
        foreach (var row in rows)
            if (EnglishOf(row) is (var now, { } then) && now != then)
                report.Warn(row.File, row.Line, $"'{row.Token}' is now \"{now}\", but was translated as \"{then}\": put the translations right, then {Update} {row.Token}");
        foreach (var file in rows.Where(row => !row.IsWhole).GroupBy(row => row.File))
            Waiting(file.Select(row => (row.File, row.Line, row.Token)), $"texts to be translated into {string.Join(", ", Languages.Where(language => file.Any(row => row.In(language) == "")))}");
        Waiting(Gone.SelectMany(file => file).Select(row => (row.File, row.Line, row.Token)), "translations whose line is gone, or has another text id");
        var known = rows.Select(row => row.Token).ToHashSet();
        Waiting(spoken.Values.Where(line => HasWords(line.English) && !known.Contains(line.Token)).Select(line => (line.File, line.Line, line.Token)),
            $"lines to be translated ({Update} makes their rows)");
        Waiting(nameless.Where(line => HasWords(Regex.Replace(line.English, @"\{.*?\}", ""))).Select(line => (line.File, line.Line, line.English)), "lines without a text id, which nobody can translate");
        var voices = sources.ToLookup(source => source.Name.StartsWith("voices/") && source.Suffix == ".ogg" ? spoken.ContainsKey(source.BareName) : (bool?)null);
        Waiting(voices[false].Select(voice => (voice.Folder, 1, voice.BareName)), "voices whose line is gone, or has another text id");
        foreach (var voice in voices[true])
            if (spoken[voice.BareName] is { IsStory: true, File: var story } && $"voices/{story.Split('/')[1].ToLowerInvariant()}" is var right && right != voice.Folder)
                report.Error(voice.Name, 1, $"nobody hears it here: what is said in {story} lies in {right}");
        Waiting(rows.Where(row => row.IsWhole && EnglishOf(row).Then is null).Select(row => (row.File, row.Line, row.Token)),
            $"new texts ({Update} notes down the English that was translated)");
        foreach (var line in doubles.Where(line => line.English != spoken[line.Token].English && !(line.IsStory && spoken[line.Token].IsStory)))   // stories are held against each other
            report.Error(line.File, line.Line, $"the text id '{line.Token}' belongs to other words in {spoken[line.Token].File}:{spoken[line.Token].Line}");
        CheckPlaces(report);
        CheckNames(report);
        CheckWords(report);

        void Waiting(IEnumerable<(string File, int Line, string Token)> texts, string what)
        {
            foreach (var file in texts.GroupBy(text => text.File))
                report.Warn(file.Key, file.First().Line, $"{file.Count()} {what}, from '{file.First().Token}' on");
        }
    }

    /// <summary>Where a value goes in English, it goes in every language. Only clocks and dates (three places) leave out what their language does without.</summary>
    void CheckPlaces(Report report)
    {
        static string[] Places(string text) => [.. Regex.Matches(text, @"\{(\d|girl|\$\w+)|\(\$\w+\)").Select(place => place.Value).Distinct().Order()];
        foreach (var row in rows.Where(row => !row.Cells.Skip(1).All(LocalizationService.CanBeFilled))) report.Error(row.File, row.Line, $"'{row.Token}' {LocalizationService.CannotBeFilled}");
        foreach (var row in rows)
            if (Places(row.English) is { Length: < 3 } places)
                foreach (string language in Languages)
                    if (row.In(language) is { Length: > 0 } text && !Places(text).SequenceEqual(places))
                        report.Error(row.File, row.Line, $"'{row.Token}' has other places for values in {language} than in English");
    }

    /// <summary>Who is named in English is named in every language, and as the list of names has it. Russian endings may change.</summary>
    void CheckNames(Report report)
    {
        foreach (var name in rows.Where(row => row.File == Names && row.Token == row.English && row.Cells.Length <= TextDatabases.Columns.Length).ToArray())
        {
            var english = new Regex($@"\b({Regex.Escape(name.English)}|{Regex.Escape(name.English.ToUpperInvariant())})\b");   // Hob is somebody, and a hob is not
            foreach (var row in rows.Where(row => row.File != Names && english.IsMatch(row.English)))
                foreach (string language in Languages)
                    if (row.In(language) is { Length: > 0 } text && name.In(language) is { Length: > 0 } written
                        && !text.Contains(language == "RU" ? written.TrimEnd('а', 'я', 'ь', 'й') : written, StringComparison.OrdinalIgnoreCase))
                        report.Error(row.File, row.Line, $"'{row.Token}' names {name.English}, who is {written} in {language}");
        }
    }

    /// <summary>Words and signs that the translators have agreed not to use, each with what stands in their place.</summary>
    void CheckWords(Report report)
    {
        foreach (var (line, entry) in Table(Unwanted).Where(row => row.Cells.Length == 3 && Languages.Contains(row.Cells[0])))
            try
            {
                var unwanted = new Regex(entry[1]);
                foreach (var row in rows)
                    if (unwanted.Match(row.In(entry[0])) is { Success: true } found)
                        report.Error(row.File, row.Line, $"'{row.Token}' has \"{found.Value}\" in {entry[0]}: {entry[2]}");
            }
            catch (RegexParseException mistake)
            {
                report.Error(Unwanted, line, mistake.Message);
            }
    }

    // ---- What translators ask for ----

    /// <summary>Gives each line of a scene its row, in the scene's order, and notes down what has been translated.</summary>
    /// <param name="right">Texts whose translations fit the English of today.</param>
    public void Write(string content, IReadOnlyCollection<string> right)
    {
        var byToken = rows.Where(row => row.File.StartsWith(Story)).ToLookup(row => row.Token);
        var files = spoken.Values.Where(line => HasWords(line.English) || byToken.Contains(line.Token)).GroupBy(line => line.TextFile)
            .ToDictionary(file => file.Key, file => file.Select(line => byToken[line.Token].FirstOrDefault()?.Cells is not { } cells ? [line.Token, line.English, "", "", "", ""]
                : right.Contains(line.Token) ? [line.Token, line.English, .. cells[2..]] : cells).Concat(Gone[file.Key].Select(row => row.Cells)));
        foreach (var file in rows.Where(row => row.File.StartsWith(Story)).GroupBy(row => row.File).Where(file => !files.Keys.Contains(file.Key, StringComparer.OrdinalIgnoreCase)).ToArray())
            files[file.Key] = file.Where(row => !spoken.ContainsKey(row.Token)).Select(row => row.Cells);
        foreach (string former in rows.Select(row => row.File).Where(file => file.StartsWith(Story)).Except(files.Keys)) File.Delete(Path.Combine(content, former));   // before the others are written: some disks take it for one of them
        foreach (var (file, texts) in files)
            Save(file, texts.Any() ? [string.Join(',', TextDatabases.Columns), .. texts.Select(cells => string.Join(',', cells.Select(cell => CsvReader.Quote(cell))))] : []);

        Save(Notes, rows.Where(row => !row.File.StartsWith(Story) || !spoken.ContainsKey(row.Token))
            .Select(row => (row.NoteKey, English: row.IsWhole && (EnglishOf(row).Then is null || right.Contains(row.Token)) ? OneLine(row.English) : EnglishOf(row).Then))
            .Where(note => note.English is not null).OrderBy(note => note.NoteKey, StringComparer.Ordinal).Select(note => $"{note.NoteKey}\t{CsvReader.Quote(note.English!, '\t')}"));

        void Save(string name, IEnumerable<string> lines)
        {
            string path = Path.Combine(content, name), text = string.Concat(lines.Select(line => line + "\n"));
            if (text == "") File.Delete(path);
            else if (!File.Exists(path) || File.ReadAllText(path) != text)
            {
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);   // lies below the content folder
                File.WriteAllText(path, text);
            }
        }
    }
}
