using System.Text.RegularExpressions;
using Fallowmere.Core;
using Fallowmere.Town;
using Fallowmere.Vn;

namespace Fallowmere.ContentBuilder;

/// <summary>
/// The lists of stories that can be seen again hold all scripts, so nobody keeps them by hand. A story that begins by itself is called as in
/// the table that begins it, and a topic by its caption; the others have their titles among the texts.
/// </summary>
public sealed class SceneLists(IReadOnlyList<Source> content, Report report)
{
    public const string Begins = "tables/" + EventScenesManager.Folder;
    const string Titles = "texts/vntext/titles.csv";

    /// <summary>In the order in which they are listed: a heroine's own way, then the days of all.</summary>
    static readonly string[] Tables = ["Hearts", "Others", "Days", "Fair", "Daily"];

    /// <summary>Also of a row that is wrong elsewhere: that is told by itself.</summary>
    public static IEnumerable<(int Row, string Scene, string Title)> TitlesOf(Source table) => EventScenesManager.Rows(table.Text).Where(row => row.Cells.Length > 1)
        .Select(row => (row.Row, Scene: row.Cells[1].Trim(), Title: row.Cells[0].Trim())).DistinctBy(title => title.Scene);

    public IEnumerable<Source> Write()
    {
        var scripts = content.Where(source => source.Suffix == ".tsv" && source.Name.StartsWith("story/", StringComparison.Ordinal)).ToDictionary(PathOf);
        if (scripts.Count == 0) yield break;
        var begun = content.Where(source => source.Folder == Begins).OrderBy(table => Array.IndexOf(Tables, table.BareName))
            .SelectMany(TitlesOf).DistinctBy(title => title.Scene).ToList();
        var topics = Regex.Matches(content.FirstOrDefault(source => source.Name == "tables/TopicsData.xml")?.Text ?? "", "assetName=\"(.*?)\"").Select(found => found.Groups[1].Value).ToList();
        var told = content.FirstOrDefault(source => source.Name == Titles)?.Rows.Select(row => row.Cells[0]).ToList() ?? [];

        var lists = Enumerable.Range(0, (int)Girls.NOTGIRL + 1).Select(_ => new List<string> { "Path,Type,Blocks,Title" }).ToArray();
        foreach (string path in scripts.Keys.OrderBy(Place).ThenBy(path => told.IndexOf(SceneDataHolder.TitleKey + path)))
        {
            string scene = Path.GetFileName(path), title = begun.Find(found => found.Scene == path).Title ?? "";
            bool isTopic = topics.Contains(scene);
            if (told.Count > 0 && title == "" && !isTopic && !told.Contains(SceneDataHolder.TitleKey + path))
                report.Error(scripts[path].Name, 1, $"players may see this story again, so it needs a title: a row '{SceneDataHolder.TitleKey}{path},...' in {Titles}");
            lists[ListOf(path)].Add($"{path},{(isTopic ? SceneDataHolder.Topic : SceneDataHolder.Story)},{FirstBlock(scripts[path])},{CsvReader.Quote(isTopic || title == "" ? scene : title)}");
        }
        for (int list = 0; list < lists.Length; list++)
            yield return Source.OfText(SceneDataContainer.ListName + (list == (int)Girls.NOTGIRL ? SceneDataContainer.Others : HeroineFiles.Of((Girls)list).Name), string.Join('\n', lists[list]));

        // What the first days teach, what begins by itself with the epilogue behind its ending, topics, and the rest.
        int Place(string path) => begun.FindIndex(found => found.Scene == path) is >= 0 and var at ? at
            : begun.FindIndex(found => scripts.GetValueOrDefault(found.Scene)?.Text.Contains("toEpilogue\t" + path) == true) is >= 0 and var ending ? ending
            : ListOf(path) == (int)Girls.NOTGIRL ? -1
            : begun.Count + (topics.IndexOf(Path.GetFileName(path)) is >= 0 and var topic ? topic : topics.Count);
    }

    static string PathOf(Source script) => Path.ChangeExtension(script.Name["story/".Length..], null);

    static int ListOf(string path)
    {
        for (var girl = Girls.FARMER; girl < Girls.NOTGIRL; girl++)
            if (path.StartsWith(HeroineFiles.Of(girl).Stories + "/", StringComparison.Ordinal)) return (int)girl;
        return (int)Girls.NOTGIRL;
    }

    static string FirstBlock(Source script) => script.Rows.Select(row => row.Cells).FirstOrDefault(row => row is ["createBlock", _, ..])?[1] ?? "";
}
