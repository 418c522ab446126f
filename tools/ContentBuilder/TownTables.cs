using Fallowmere.Core;
using Fallowmere.Town;
using Fallowmere.Vn;

namespace Fallowmere.ContentBuilder;

/// <summary>What the heroines do and say each day: a story that never comes or a scene that is not there would be found by a player.</summary>
/// <param name="stories">The scripts, by FOLDER/SCENE.</param>
public sealed class TownTables(IReadOnlyList<Source> tables, IReadOnlyDictionary<string, string> stories, IReadOnlyList<GirlController> heroines, Report report)
{
    /// <summary>Each heroine's folder must have them: the town begins them by these names.</summary>
    static readonly string[] Wanted = [GiftController.FirstLove, GiftController.OcarinaScene, FertilityCanvasController.Scene];

    public void Check()
    {
        if (tables.FirstOrDefault(table => table.BareName == Timetables.Table) is not { } weeks) return;   // a game without heroines
        CheckStories(Timetables.Parse(weeks.Text, ErrorsOf(weeks)));
        foreach (var table in tables)
        {
            if (table.Folder.EndsWith(Greetings.Folder)) GreetingSet.Parse(table.Text, ErrorsOf(table));
            else if (table.Folder.EndsWith(GiftResponsSet.Folder)) CheckGifts(table);
            else if (table.BareName == FarmableItemDataContainer.Table) Try(table, () => FarmableItemDataContainer.Parse(table.Text));
            else if (table.BareName == nameof(TopicsData)) Try(table, () => CheckTopics(table));
        }
        foreach (var girl in heroines)
            foreach (string scene in Wanted) Demand(weeks, HeroineFiles.Of(girl.GirlID), scene);
    }

    void CheckStories(Dictionary<Girls, List<WeeklySchedule>> weeks)
    {
        var rows = tables.Where(table => table.Folder.EndsWith(EventScenesManager.Folder))
            .SelectMany(table => EventScenesManager.Parse(table.Text, ErrorsOf(table)), (table, found) => (Table: table, found.Row, found.Scene)).ToList();
        new EventSceneCheck(stories, weeks, heroines.ToDictionary(girl => girl.GirlID, girl => girl.firstMeetVar))
            .Run(rows.ConvertAll(row => row.Scene), (index, problem) => report.Error(rows[index].Table.Name, rows[index].Row, $"'{rows[index].Scene.sceneName}' {problem}"));
    }

    void CheckGifts(Source table)
    {
        var lines = GiftResponsSet.Parse(table.Text, ErrorsOf(table));
        for (var type = GiftResponseTypes.DUPE; type <= GiftResponseTypes.LOVE; type++)
            if (!lines.Exists(line => line._forResponseType == type && line._responseCondition == "")) report.Error(table.Name, 1, $"she has nothing to say to '{type}' ({(int)type}) on an ordinary day");
    }

    void CheckTopics(Source table)
    {
        foreach (var girl in TableReader.Read<TopicsData>(table.Text).topicGirls)
            foreach (var topic in girl.topicBatch.SelectMany(batch => batch.topics)) Demand(table, HeroineFiles.Of((Girls)girl.id), topic.assetName);
    }

    void Demand(Source from, HeroineFiles files, string scene)
    {
        if (!stories.ContainsKey($"{files.Stories}/{scene}")) report.Error(from.Name, 1, $"there is no story '{files.Stories}/{scene}'");
    }

    Action<int, string> ErrorsOf(Source table) => (row, problem) => report.Error(table.Name, row, problem);

    void Try(Source table, Action check)
    {
        try
        {
            check();
        }
        catch (FormatException mistake)
        {
            report.Error(table.Name, (mistake as TableException)?.Line ?? 1, (mistake as TableException)?.Problem ?? mistake.Message);
        }
    }
}
