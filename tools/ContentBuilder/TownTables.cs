/*
 * Checks the town's tables against the scripts and against a year played through beforehand, and
 * reports missing scenes, conditions that can never hold and things that nobody speaks of. Check
 * first has PlayYear fill year, which DemandPossible asks, then sends each table to the check that
 * fits its folder or name. Meanwhile begun gathers the stories that something starts, for DeadEnds
 * at the end. Parsers that report row by row get ErrorsOf; readers that throw run inside Try.
 */
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Town;
using Fallowmere.Vn;

namespace Fallowmere.ContentBuilder;

/// <summary>What the heroines do and say each day: a story that never comes or a scene that is not there would be found by a player.</summary>
/// <param name="stories">The scripts, by FOLDER/SCENE.</param>
/// <param name="lessons">Stories that screens begin.</param>
/// <param name="setElsewhere">Variables that no story sets.</param>
public sealed class TownTables(IReadOnlyList<Source> tables, IReadOnlyDictionary<string, string> stories, IReadOnlyList<GirlController> heroines, IEnumerable<string> lessons, IEnumerable<string> setElsewhere, Report report)
{
    /// <summary>Each heroine's folder must have them: the town begins them by these names.</summary>
    static readonly string[] Wanted = [GiftController.FirstLove, GiftController.OcarinaScene, FertilityCanvasController.Scene];

    /// <summary>
    /// Starts with the stories known without reading a table; PlayYear adds what its run returns,
    /// and the Demand of this class each story it asks for.
    /// </summary>
    readonly HashSet<string> begun = [.. GameStories.All, .. lessons];

    /// <summary>Knows what the stories of a year can bring about.</summary>
    EventSceneCheck year = null!;   // played before anything else

    public void Check()
    {
        // Without the timetable no other table is looked at either, because DemandPossible needs
        // the year that is played from it.
        if (tables.FirstOrDefault(table => table.BareName == Timetables.Table) is not { } weeks) return;   // a game without heroines
        year = PlayYear(weeks);
        List<SerenaResponse> said = [];
        foreach (var table in tables)
        {
            if (table.Folder.EndsWith(Greetings.Folder))
                foreach (var greeting in GreetingSet.Parse(table.Text, ErrorsOf(table))) CheckGreeting(table, greeting);
            else if (table.Folder.EndsWith(GiftResponsSet.Folder)) CheckGifts(table);
            else if (table.Folder.EndsWith(SerenaResponse.Folder)) said.AddRange(SerenaResponse.ParseResponses(table.BareName, table.Text, ErrorsOf(table)));
            else if (table.BareName == FarmableItemDataContainer.Table) CheckGrowing(table);
            else if (table.BareName == nameof(TopicsData)) Try(table, () => CheckTopics(table));
            else if (table.BareName == "CalendarData") Try(table, () => CheckCalendar(table));
        }
        // Waits for the end of the loop, since the responses may be spread over several tables and
        // a line for a ware may stand in the last. If none were read, this check is left out.
        if (said.Count > 0 && tables.FirstOrDefault(table => table.BareName == nameof(ItemData)) is { } items) Try(items, () => CheckMerchant(items, said));
        foreach (var girl in heroines)
        {
            foreach (string scene in Wanted) Demand(weeks, HeroineFiles.Of(girl.GirlID), scene);
            DemandPossible(weeks, girl.firstMeetVar, because: $"{girl.GirlID} is never met");
            DemandPossible(weeks, girl._sombreCheck, because: $"{girl.GirlID} has no sad day");
            DemandPossible(weeks, SpecialVariables.WhatSowingDayNeeds(girl.GirlID), because: $"{girl.GirlID} never dances on sowing day");
        }
        // Comes last because the calls of Demand above still add to begun; asked sooner, DeadEnds
        // would not know of topics and wanted scenes.
        foreach (var (story, row, problem) in year.DeadEnds(begun).Concat(year.LostMemories())) report.Error($"story/{story}.tsv", row, problem);
    }

    EventSceneCheck PlayYear(Source timetable)
    {
        bool isWhole = true;
        // After any mistake the timetable is passed on as null, not as the rows that could be
        // read. The heroines must have different GirlIDs, or ToDictionary throws.
        var weeks = Timetables.Parse(timetable.Text, (row, problem) =>
        {
            isWhole = false;
            report.Error(timetable.Name, row, problem);
        });
        var played = new EventSceneCheck(stories, isWhole ? weeks : null, heroines.ToDictionary(girl => girl.GirlID, girl => girl.firstMeetVar), setElsewhere);
        begun.UnionWith(played.Run([.. tables.Where(table => table.Folder.EndsWith(EventScenesManager.Folder)).Select(table => (table.Name, table.Text))], report.Error));
        return played;
    }

    /// <param name="near">Stands in the row that asks for it.</param>
    void DemandPossible(Source table, string condition, string near = "", string because = "this can never be")
    {
        // WhyNever gives null for a condition that can come true, and otherwise the reason, which
        // ends the message.
        if (year.WhyNever(condition) is not { } reason) return;
        report.Error(table.Name, RowOf(table, near), $"{because}: {reason}");
    }

    /// <summary>
    /// Lines count from 1: a find in the third line has index 2 and gives 3. Text found nowhere
    /// gives -1 + 1 = 0, raised to 1, and empty text matches the first line at once.
    /// </summary>
    static int RowOf(Source table, string near) => Math.Max(1, Array.FindIndex(table.Text.Split('\n'), line => line.Contains(near)) + 1);

    void CheckGreeting(Source table, GreetingSet greeting)
    {
        DemandPossible(table, greeting._greetingCondition, greeting._voFile);
        // An empty LeadsTo leads nowhere. Any other is looked up in begun, which already holds
        // what PlayYear found.
        if (greeting.LeadsTo != "" && !begun.Contains(greeting.LeadsTo))
            report.Error(table.Name, RowOf(table, greeting._voFile), $"she leads to '{greeting.LeadsTo}', but no table begins it{Spelling.Closest(greeting.LeadsTo, begun)}");
    }

    void CheckGifts(Source table)
    {
        var lines = GiftResponsSet.Parse(table.Text, ErrorsOf(table));
        foreach (var line in lines) DemandPossible(table, line._responseCondition, line._voFile);
        // A line with a condition may be silent on a given day, so each type from DUPE to LOVE
        // needs one with an empty condition. The loop counts through the enum's values, so those
        // between the two must have no gaps.
        for (var type = GiftResponseTypes.DUPE; type <= GiftResponseTypes.LOVE; type++)
            if (!lines.Exists(line => line._forResponseType == type && line._responseCondition == "")) report.Error(table.Name, 1, $"she has nothing to say to '{type}' ({(int)type}) on an ordinary day");
    }

    void CheckGrowing(Source table)
    {
        // The parsed result is thrown away; only the exception matters. Catching it for each line
        // lets the lines after a mistake be checked too, and tells the right row, as Index counts
        // from 0.
        foreach (var (row, line) in table.Text.Split('\n').Index())
            try
            {
                FarmableItemDataContainer.Parse(line);
            }
            catch (Exception mistake) when (mistake is FormatException or ArgumentException)   // no weekday
            {
                report.Error(table.Name, row + 1, mistake.Message);
            }
    }

    void CheckTopics(Source table)
    {
        foreach (var girl in TableReader.Read<TopicsData>(table.Text).topicGirls)
            foreach (var topic in girl.topicBatch.SelectMany(batch => batch.topics))
            {
                // Looks for the topic's story in the folder of the girl whose id the batch stands
                // under, and marks it as begun. The three conditions that follow must each be
                // possible by themselves.
                Demand(table, HeroineFiles.Of((Girls)girl.id), topic.assetName, $"\"{topic.assetName}\"");
                DemandPossible(table, topic.unlockVariable, topic.assetName);
                DemandPossible(table, topic.limitVariable, topic.assetName);
                DemandPossible(table, topic.AskedVariable, topic.assetName, because: "nobody remembers that it was asked");
            }
    }

    void CheckCalendar(Source table)
    {
        // A variableChange may hold several variables: "a|b" with the unlock "c" is checked as a,
        // b and c, each alone.
        var calendar = TableReader.Read<DSCalendarData>(table.Text);
        foreach (string variable in calendar.DSEvents.Select(entry => entry.vnVariable)
            .Concat(calendar.DSUnlockedEvents.SelectMany(entry => entry.variableChange.Split('|').Append(entry.variableUnlock)))) DemandPossible(table, variable, $"\"{variable}\"");
    }

    /// <summary>She speaks of each ware at her stalls, and of each thing that the squire could sell.</summary>
    void CheckMerchant(Source table, List<SerenaResponse> said)
    {
        var items = TableReader.Read<ItemData>(table.Text).items;
        Demand(items.Where(item => !item.IsUsedAtOnce), SERENA_RESPONSE_TYPES.OFFER, "Offers", table, item => $"id=\"{item.id}\"");
        // Each stall has its own Try, so a mistake in its file is reported there and not in the
        // table of items, and the next stall is still checked.
        foreach (var stall in tables.Where(table => table.BareName.StartsWith("Market", StringComparison.Ordinal)))
            Try(stall, () =>
            {
                var wares = TableReader.Read<ShopData>(stall.Text).shopItems.Select(ware => ware.classId).ToHashSet();
                Demand(items.Where(item => wares.Contains(item.item_class)), SERENA_RESPONSE_TYPES.DESCRIPTION, "Descriptions", stall, item => $"classId=\"{item.item_class}\"");
            });

        // Inside CheckMerchant this hides the Demand of the class. A line fits by the item's id or
        // by its class; of several items of one class without a line, only the first is reported.
        void Demand(IEnumerable<Item> things, SERENA_RESPONSE_TYPES type, string lines, Source from, Func<Item, string> near)
        {
            foreach (var item in things.Where(item => !said.Exists(line => line.ResponseType == type && (line.TargetId == item.id || line.TargetId == item.item_class))).DistinctBy(item => item.item_class))
                report.Error(from.Name, RowOf(from, near(item)), $"Serena has nothing to say of it: {SerenaResponse.Folder}/{lines}.txt needs a row for {item.item_class}");
        }
    }

    /// <summary>
    /// Joins folder and scene into the key of stories: "Farmer" and "fence" give "Farmer/fence".
    /// The path goes into begun even when there is no such story.
    /// </summary>
    void Demand(Source from, HeroineFiles files, string scene, string near = "")
    {
        string path = $"{files.Stories}/{scene}";
        if (!stories.ContainsKey(path)) report.Error(from.Name, RowOf(from, near), $"there is no story '{path}'");
        begun.Add(path);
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
