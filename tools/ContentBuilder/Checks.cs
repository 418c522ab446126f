/*
 * Runs a fixed list of checks over the written sources and over a game without a window, and
 * reports what it finds by file and line. Most checks hand each source to Try, which turns an
 * exception into an error at the best line it can tell. The names met along the way gather in
 * Things, which later checks ask, so the order of the list matters. Run drops an exception that
 * escapes a check only if the report already has errors.
 */
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Server;
using Fallowmere.Town;
using Fallowmere.Vn;
using NVorbis;
using SkiaSharp;
using SkiaSharp.Skottie;

namespace Fallowmere.ContentBuilder;

/// <summary>What would be a dead end in play is refused here. A new check is a method and a line in <see cref="All"/>.</summary>
/// <param name="Sources">What people wrote, below the content folder.</param>
/// <param name="Game">A game without a window over the built content: templates, bundles and resources as the player gets them.</param>
public sealed record Checks(IReadOnlyList<Source> Sources, GameLoop Game, Report Report)
{
    /// <summary>
    /// ScenesAndTemplates stands before Names because it lets the templates add the names they
    /// note, and Names then checks the whole collection. Stories and Town ask that collection too,
    /// so they come later. Fonts stands before Glyphs, which passes over unreadable fonts in
    /// silence.
    /// </summary>
    static readonly Action<Checks>[] All = [Sounds, Fonts, Glyphs, ScenesAndTemplates, Names, Movement, Clips, all => Letters(all.Sources, all.Report), Texts, Stories, Tables, Gallery, Town, Battles, DailyTables];

    public void Run()
    {
        foreach (var check in All)
            try
            {
                // With an empty report the exception goes on to the caller; otherwise a failure
                // that nobody has explained would be lost.
                check(this);
            }
            catch (Exception) when (Report.HasErrors)
            {
                // It stumbled over what has been told.
            }
    }

    /// <summary>
    /// Takes in deeper folders as well. The slash keeps a folder such as 'storyboard' from passing
    /// for 'story'.
    /// </summary>
    IEnumerable<Source> Below(string folder, string suffix) =>
        Sources.Where(source => source.Name.StartsWith(folder + "/") && source.Suffix == suffix);

    /// <summary>
    /// Made on first use and then kept, so that all checks add to and ask the same collection.
    /// </summary>
    NamedThings Things => field ??= new(Sources, Game, Report);

    static void Sounds(Checks all) => Parallel.ForEach(new[] { "sounds", "voices", "music", "clips" }.SelectMany(folder => all.Below(folder, ".ogg")), source =>
        all.Try(source, () =>
        {
            try
            {
                // Opening the reader is the whole test: it throws if the data is not Vorbis. No
                // sound is decoded here.
                new VorbisReader(new MemoryStream(source.Read())).Dispose();
            }
            catch (ArgumentException)
            {
                throw new FormatException("this is no Ogg Vorbis sound, whatever its name says: save it as one");
            }
        }));

    static void Names(Checks all)
    {
        foreach (var source in all.Sources) all.Try(source, () => all.Things.Add(source));
        all.Things.Check();
    }

    static void Fonts(Checks all)
    {
        // FromStream gives null, not an exception, for data that it cannot read.
        foreach (var source in all.Below("fonts", ".ttf").Concat(all.Below("fonts", ".otf")))
            all.Try(source, () => (SKTypeface.FromStream(new MemoryStream(source.Read())) ?? throw new FormatException("not a font")).Dispose());
    }

    /// <summary>The player would read an empty square. The Chinese font holds what is common, not every character.</summary>
    static void Glyphs(Checks all)
    {
        var fonts = all.Below("fonts", ".ttf").Select(source => SKTypeface.FromStream(new MemoryStream(source.Read()))).OfType<SKTypeface>().Select(font => new SKFont(font)).ToArray();
        // Without a font each letter would be reported as missing.
        if (fonts.Length == 0) return;
        // Remembers the answer for each letter, so the fonts are searched once for it however
        // often it occurs.
        var known = new Dictionary<Rune, bool>();
        foreach (var source in all.Below("texts", ".csv").Concat(all.Below("story", ".tsv")))
        {
            int row = 0;
            foreach (string line in source.Text.Split('\n'))
            {
                row++;
                // Runes rather than chars, since a character outside the basic plane is two chars,
                // and no font has a glyph for half of one.
                foreach (var letter in line.EnumerateRunes())
                {
                    // Tabs, carriage returns and other control characters, and the byte order
                    // mark, need no glyph and count as drawn. For the rest one font that has the
                    // letter is enough.
                    if (!known.TryGetValue(letter, out bool isDrawn))
                        known[letter] = isDrawn = letter.Value is < ' ' or 0xFEFF || Array.Exists(fonts, font => font.ContainsGlyph(letter.Value));
                    if (!isDrawn) all.Report.Error(source.Name, row, $"no font has '{letter}': take another word");
                }
            }
        }
        foreach (var font in fonts) font.Dispose();
    }

    static void ScenesAndTemplates(Checks all)
    {
        (all.Game.Templates.Report, all.Game.Templates.Noted) = (all.Report.Error, all.Things.Add);
        foreach (var source in all.Below("scenes", ".xml").Concat(all.Below("templates", ".xml")))
            all.Try(source, () => all.Game.Templates.Check(source.Name));
    }

    static void Stories(Checks all)
    {
        // The templates supply part of the names, and the collected things replace the rest.
        // Therefore both must have been filled by the earlier checks.
        var names = StoryNames.Of(all.Game.Templates, FacesIn) with
        {
            Music = all.Things.Known(NamedThings.Music),
            Sounds = all.Things.Known(NamedThings.Sounds),
            Items = all.Things.Any(NamedThings.Items),
            Medals = all.Things.Any(NamedThings.Medals),
            Pictures = all.Things.Known(NamedThings.Pictures),
            Backgrounds = all.Things.Known(NamedThings.Backgrounds),
        };
        foreach (var (scene, mistake) in ScriptCheck.Check(all.Below("story", ".tsv").Select(source => (source.Name, source.Text)), names))
            all.Report.Error(scene, mistake.Row, mistake.Message);

        // Gives the text of the bundle's list of expressions, or null if there is none. Case is
        // ignored, because bundles are named in lower case and folders need not be.
        string? FacesIn(string bundle) =>
            all.Sources.FirstOrDefault(source => source.Name.Equals($"art/{bundle}/{SplitCharacter.ExpressionsFile}.json", StringComparison.OrdinalIgnoreCase))?.Text;
    }

    /// <summary>A table program may save in the letters of its country, and all but the English ones would be lost.</summary>
    public static void Letters(IEnumerable<Source> sources, Report report)
    {
        // Bytes that are not UTF-8 are decoded to U+FFFD, and UTF-16 read as UTF-8 leaves zeros
        // between the letters. Only the first such row of a file is told, as the whole file has to
        // be saved again. FindIndex counts from 0, so index 4 is reported as row 5.
        foreach (var source in sources.Where(source => source.Suffix is ".tsv" or ".csv" || source is { Suffix: ".txt" } && source.Name.StartsWith("tables/", StringComparison.Ordinal)))
            if (source.Text.Split('\n') is var lines && Array.FindIndex(lines, line => line.AsSpan().ContainsAny('\uFFFD', '\0')) is >= 0 and var row)
                report.Error(source.Name, row + 1, "this is not UTF-8: save the file with that encoding");
    }

    static void Texts(Checks all)
    {
        new Translations(all.Sources).Check(all.Report);
        Murmurs.Check(all.Sources, all.Report);
    }

    static void Tables(Checks all)
    {
        // The battle tables are left to BattleTables, which finds their type by the root element
        // and not by the file name.
        foreach (var source in all.Below("tables", ".xml").Where(source => source.Folder != BattleFolder))
        {
            // If no table has the name, Find returns an empty tuple whose Record is null, and the
            // name is then tried as a market. A table that is neither is passed over.
            var record = Array.Find(DataTables.OfStart, table => table.Name == source.BareName).Record ?? (source.BareName.StartsWith("Market", StringComparison.Ordinal) ? typeof(ShopData) : null);
            if (record is null) continue;
            try
            {
                // Reading is the test, and the record is thrown away.
                TableReader.Read(record, source.Text);
            }
            catch (TableException mistake)
            {
                all.Report.Error(source.Name, mistake.Line, mistake.Problem);
            }
            catch (XmlException mistake)
            {
                all.Report.Error(source.Name, mistake.LineNumber, mistake.Message);
            }
        }
    }

    static void Gallery(Checks all)
    {
        try
        {
            new MusicRoom(all.Sources).Check(all.Report);
            // If the template or its backgrounds are missing, the gallery is checked against an
            // empty list.
            new GalleryTable(all.Sources).Check(all.Game.Templates.Find("Vn/Places")?.Get<KRVBackgroundManager>()?.krvBackgrounds ?? [], all.Report);
        }
        catch (Exception mistake) when (mistake is FormatException or XmlException)
        {
            // The check of all tables has told it.
        }
    }

    /// <summary>
    /// Stories are keyed by their path without folder and suffix: story/spring/fair.tsv is
    /// 'spring/fair'.
    /// </summary>
    static void Town(Checks all) => new TownTables([.. all.Below("tables", ".csv"), .. all.Below("tables", ".tsv"), .. all.Below("tables", ".txt"), .. all.Below("tables", ".xml")],
        all.Below("story", ".tsv").ToDictionary(source => Path.ChangeExtension(source.Name["story/".Length..], null), source => source.Text),
        all.Game.Templates.Find("Services")?.GetAllInChildren<GirlController>(includeInactive: true) ?? [], all.Things.NamedIn(NamedThings.Stories), all.Things.SetElsewhere, all.Report).Check();

    const string BattleFolder = "tables/Campaign";

    static void Battles(Checks all) => new BattleTables([.. all.Below(BattleFolder, ".xml")], all.Report).Check();

    /// <summary>Each day has a gift, and each mission a reward for every player.</summary>
    static void DailyTables(Checks all)
    {
        foreach (var source in all.Below("tables", ".json"))
            all.Try(source, () =>
            {
                if (source.BareName == DailyRewardService.Table)
                    foreach (var card in DailyRewardService.Parse(source.Text).GroupBy(gift => gift.Arc))
                        if (card.Count() != DailyRewardService.Days) all.Wrong(source, $"\"arc\": {card.Key},", $"the card of arc {card.Key} has {card.Count()} gifts, not {DailyRewardService.Days}");
                if (source.BareName == "DailyMission")
                    foreach (var mission in DailyMissionService.Parse(source.Text))
                        if (mission.Rewards.Count != 4) all.Wrong(source, $"\"id\": {mission.Id}, \"type\"", $"mission {mission.Id} has {mission.Rewards.Count} rewards, not 4");
            });
    }

    /// <param name="near">Stands in the row at fault.</param>
    void Wrong(Source source, string near, string problem) =>
        Report.Error(source.Name, Math.Max(0, Array.FindIndex(source.Text.Split('\n'), row => row.Contains(near, StringComparison.Ordinal))) + 1, problem);

    static void Movement(Checks all)
    {
        foreach (var source in all.Below("machines", ".xml").Concat(all.Below("puppets", ".xml")))
            all.Try(source, () =>
            {
                // Only the first folder and the suffix go: machines/town/gate.xml is looked up as
                // 'town/gate'.
                string name = Path.ChangeExtension(source.Name[(source.Name.IndexOf('/') + 1)..], null);
                // The root element decides how it is loaded, not the folder. The result is not
                // needed, only the exception that loading may throw. The cast gives the branches a
                // common type.
                _ = XElement.Parse(source.Text).Name.LocalName switch
                {
                    "Clips" => ClipSet.Find(name),
                    "Machine" => Machine.Find(name),
                    "Puppet" => (object?)PuppetData.Find(name),
                    var other => throw new FormatException($"expected Clips, Machine or Puppet, found {other}"),
                };
            });
    }

    static void Clips(Checks all)
    {
        // Parse gives null for what is no clip, so that is turned into an exception for Try.
        foreach (var source in all.Below("clips", ".json"))
            all.Try(source, () => (Animation.Parse(source.Text) ?? throw new FormatException("not a Lottie clip")).Dispose());
    }

    void Try(Source source, Action check)
    {
        try
        {
            check();
        }
        catch (Exception error)
        {
            int line = error switch { XmlException xml => xml.LineNumber, TableException table => table.Line, JsonException json => (int)(json.LineNumber ?? 0) + 1, _ => 1 };
            string message = (error as TableException)?.Problem ?? error.Message;
            // Cuts the technical tail of a JSON message: "'}' is invalid. Path: $ | LineNumber: 3
            // | BytePositionInLine: 0." is told as "'}' is invalid."
            Report.Error(source.Name, line, error is JsonException ? Regex.Replace(message, @" which is not supported.*|(?<=\.) (Path: .*)?LineNumber: .*", "") : message);   // it counts from 0, and speaks to programmers
        }
    }
}
