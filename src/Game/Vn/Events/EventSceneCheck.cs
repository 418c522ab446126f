using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Town;
using Plotwick;

namespace Fallowmere.Vn;

/// <summary>
/// Finds event scenes that can never begin. It plays through the year on paper: what can begin sets its variables, with these more can
/// begin, and what is left over in the end waits for something that never comes.
/// </summary>
/// <param name="stories">The scripts, by FOLDER/SCENE.</param>
/// <param name="weeks">Where the heroines are. Null while nobody can tell: then every place is believed.</param>
/// <param name="firstMeetings">The variable that must be true before a heroine is in town.</param>
/// <param name="setElsewhere">Variables that other tables set, as those of battles do.</param>
public sealed class EventSceneCheck(IReadOnlyDictionary<string, string> stories, IReadOnlyDictionary<Girls, List<WeeklySchedule>>? weeks,
    IReadOnlyDictionary<Girls, string> firstMeetings, IEnumerable<string>? setElsewhere = null)
{
    /// <summary>Beyond that nobody could keep a condition in his head either: it is believed.</summary>
    const int MostCases = 100_000;

    /// <summary>For all conditions together: the game needs a thousandth of it, and who looks at a stranger's tables must not wait for ever.</summary>
    long casesLeft = 1_000_000;

    const int FirstHour = 6, LastHour = 23;

    /// <summary>The day, the battles, the skills and the credits set these themselves.</summary>
    public static readonly string[] SetByTheGame = ["rozy_clear", "beatrice_clear", "giselle_clear", "vel_clear", "ruzaru_clear", "campafter", "campOpen", "campcooldown", "notif_str_levelseven", "notif_int_levelseven", "notif_cha_levelseven", "notif_all_seven",
        "SlimeBossDefeated", "WolfBossDefeated", "BanditBossDefeated", "town_reached"];

    /// <summary>After these nothing comes again.</summary>
    static readonly string[] Endings = ["toEpilogue", "loadCredits", "toTitle", "loadEndDemoScene"];

    /// <summary>All other rows of a story do not matter here.</summary>
    static readonly string[] Telling = ["setVariable", "choice", "if", "elseIf", "loadScene", .. Endings];

    readonly Dictionary<string, (int Row, string[] Fields)[]> rows =
        stories.ToDictionary(story => story.Key, story => RowsOf(story.Value).Where(row => Telling.Contains(row.Fields[0])).ToArray(), StringComparer.OrdinalIgnoreCase);

    /// <summary>The values that a variable can come to hold; at first each holds 0.</summary>
    readonly Dictionary<string, HashSet<int>> values = SetByTheGame.Union(setElsewhere ?? []).ToDictionary(name => name, _ => new HashSet<int> { 0, 1 });

    /// <summary>Those that some ending has led to.</summary>
    readonly HashSet<string> epilogues = [];

    /// <summary>With all tables that begin stories. A story whose row cannot be read counts as begun by the town, so that what hangs on it is not told too.</summary>
    /// <param name="report">Told the name of a table, the row and what is wrong with it.</param>
    /// <returns>The stories that they name.</returns>
    public IEnumerable<string> Run(IReadOnlyList<(string Name, string Text)> tables, Action<string, int, string> report)
    {
        var read = tables.SelectMany(table => EventScenesManager.Parse(table.Text, (row, problem) => report(table.Name, row, problem)), (table, row) => (table.Name, row.Row, row.Scene)).ToList();
        Run(read.ConvertAll(row => row.Scene), (index, problem) => report(read[index].Name, read[index].Row, $"'{read[index].Scene.sceneName}' {problem}"));
        return tables.SelectMany(table => EventScenesManager.Rows(table.Text)).Where(row => row.Cells.Length > 1).Select(row => row.Cells[1].Trim());
    }

    /// <param name="report">Told the index of a scene and what is wrong with it.</param>
    public void Run(IReadOnlyList<EventScene> scenes, Action<int, string> report)
    {
        var told = scenes.Select(scene => scene.Path).Concat(rows.Values.SelectMany(EpiloguesOf).Select(epilogue => epilogue.Path)).ToHashSet();
        foreach (string path in stories.Keys)
            if (!told.Contains(path)) Play(path);   // begun by the town

        var waiting = Enumerable.Range(0, scenes.Count).ToList();
        while (waiting.RemoveAll(index => CanHold(ConditionsOf(scenes[index])) && Play(scenes[index].Path)) > 0) { }
        foreach (int index in waiting) report(index, $"can never begin: {WhatIsMissing(ConditionsOf(scenes[index]), except: scenes[index].hasAlreadyPlayedCondition.HasPlayerVariable)}");
        for (int i = 0; i < scenes.Count; i++)
            foreach (string mistake in Mistakes(scenes[i])) report(i, mistake);
    }

    /// <summary>Stories that nobody would ever see, and ways that lead nowhere.</summary>
    /// <param name="begun">Those that tables, the town and the game begin.</param>
    public IEnumerable<(string Path, int Row, string Problem)> DeadEnds(IReadOnlySet<string> begun)
    {
        var ways = rows.SelectMany(story => EpiloguesOf(story.Value), (story, epilogue) => (From: story.Key, epilogue.Row, To: epilogue.Path)).ToList();
        foreach (var (from, row, to) in ways)
            if (!stories.ContainsKey(to)) yield return (from, row, $"there is no story '{to}'{Spelling.Closest(to, stories.Keys)}");
        foreach (string path in stories.Keys.Except(begun.Concat(ways.Select(way => way.To)), StringComparer.OrdinalIgnoreCase))
            yield return (path, 1, $"nothing begins this story: give it a row in a table of '{EventScenesManager.Folder}'");
    }

    /// <summary>Stories that ask for what no other one remembers: the choice that was meant would be lost.</summary>
    public IEnumerable<(string Path, int Row, string Problem)> LostMemories()
    {
        var set = rows.Values.SelectMany(Sets).Select(set => set.Name).Concat(values.Keys).ToHashSet();
        return from story in rows
               from row in story.Value
               let condition = row.Fields switch { ["if" or "elseIf", var asked, ..] => asked, ["choice", _, var needed, ..] => needed, _ => "" }
               where condition != ""
               from name in VariablesOf(condition).Distinct()
               where !IsComputed(name) && !set.Contains(name)
               select (story.Key, row.Row, $"nothing sets '{name}'{Spelling.Closest(name, set.Concat(SpecialVariables.Names))}");
    }

    static IEnumerable<(int Row, string[] Fields)> RowsOf(string script) => CsvReader.Read(script, '\t');

    static IEnumerable<(int Row, string Path)> EpiloguesOf(IEnumerable<(int Row, string[] Fields)> rows) =>
        rows.Where(row => row.Fields is ["toEpilogue" or "loadScene", _, ..]).Select(row => (row.Row, row.Fields[1]));

    /// <summary>For the other tables, once the year has been played: why a condition can never hold. Null when it can.</summary>
    public string? WhyNever(string condition) => condition == "" || MyParser.Read(condition, out _) is null || CanHold([condition]) ? null : WhatIsMissing([condition]);

    IEnumerable<string> Mistakes(EventScene scene)
    {
        var (when, whom, played) = (scene.eventDayCondition, scene.targetGirlCondition, scene.hasAlreadyPlayedCondition);
        if (!stories.ContainsKey(scene.Path))
        {
            yield return $"has no story: there is no '{scene.Path}'{Spelling.Closest(scene.Path, stories.Keys)}";
            yield break;
        }
        if (!scene.HasConditions) yield return "asks for nothing, and then it never begins: fill a column from the fourth on";
        var sets = Sets(rows[scene.Path]).Select(set => set.Name).ToHashSet();
        if (played.IsConditionActive && !sets.Contains(played.HasPlayerVariable))
            yield return $"would come again and again: the story never sets '{played.HasPlayerVariable}'{Spelling.Closest(played.HasPlayerVariable, sets)}";
        bool isLast = rows[scene.Path].Any(row => Endings.Contains(row.Fields[0]));
        if (!played.IsConditionActive && !isLast && scene.EventTiming != EventTimings.CAMPAIGN_END && !VariablesOf(scene.eventVariablesCondition.conditionToParse).Any(sets.Contains))
            yield return "would come again and again: write a variable that the story sets into the column 'played'";
        if (when.StartHour > when.EndHr || when.EndHr < FirstHour || when.StartHour > LastHour) yield return $"no day has the hours {when.ToStringTime()}";
        if (when.LacksDates) yield return "its hours count only with dates: '1/1' is always";
        if (whom.overridePosition && !scene.locationCondition.IsConditionActive) yield return $"{whom.TargetGirl} is to stand at a place, but none is named";
        if (scene.EventTiming == EventTimings.TALK_GIRL && whom is { IsConditionActive: true, overridePosition: false } && !IsEverThere(scene))
            yield return $"the week of {whom.TargetGirl} never has her at {scene.locationCondition.TargetLocation} in these hours: put 1 into the column 'here'";
    }

    bool IsEverThere(EventScene scene) => weeks is null || !scene.locationCondition.IsConditionActive || weeks.GetValueOrDefault(scene.targetGirlCondition.TargetGirl)?
        .Any(week => week.Blocks.Any(block => block._Location == scene.locationCondition.TargetLocation
            && block.Start < (scene.eventDayCondition.EndHr + 1) * 60 && block.End > scene.eventDayCondition.StartHour * 60)) == true;

    // ---- Variables ----

    /// <summary>With the stories that it leads to.</summary>
    /// <returns>True, to fit into a condition.</returns>
    bool Play(string path)
    {
        var ahead = new Stack<string>([path]);
        while (ahead.TryPop(out string? next))
        {
            var script = rows.GetValueOrDefault(next, []);
            foreach (var (_, epilogue) in EpiloguesOf(script))
                if (epilogues.Add(epilogue)) ahead.Push(epilogue);
            foreach (var (name, value) in Sets(script))
            {
                if (!values.TryGetValue(name, out var known)) values[name] = known = [0];
                known.Add(value);
            }
        }
        return true;
    }

    /// <summary>Also an option that has a text id remembers that it was taken.</summary>
    public static IEnumerable<(string Name, int Value)> Sets(string script) => Sets(RowsOf(script));

    static IEnumerable<(string Name, int Value)> Sets(IEnumerable<(int Row, string[] Fields)> rows) =>
        from row in rows
        let fields = row.Fields
        where fields is ["setVariable", _, _, _, ..] or ["choice", _, _, _, _, _, ..]
        let value = fields[0] == "setVariable" ? fields[3] : ""
        select (KRVCommandConverter.BlockName(fields[1]), int.TryParse(value, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : 1);

    bool CanHold(IEnumerable<string> conditions)
    {
        var expressions = conditions.Select(text => MyParser.Read(text, out _)!).ToList();   // the row was refused otherwise
        var names = expressions.SelectMany(VariablesOf).Distinct().ToList();
        var numbers = expressions.SelectMany(NumbersOf).ToHashSet();
        var choices = names.ConvertAll(name => ValuesOf(name, numbers));
        long cases = choices.Aggregate(1L, (cases, all) => Math.Min(cases * all.Length, MostCases + 1));
        if (cases > MostCases || (casesLeft -= cases) < 0) return true;
        var now = new Dictionary<string, string>();
        return Try(0);

        bool Try(int next)
        {
            if (next == names.Count) return expressions.TrueForAll(expression => expression.GetBool(name => now[name]));
            foreach (int value in choices[next])
            {
                now[names[next]] = value.ToString(CultureInfo.InvariantCulture);
                if (Try(next + 1)) return true;
            }
            return false;
        }
    }

    IEnumerable<string> ConditionsOf(EventScene scene)
    {
        if (scene.hasAlreadyPlayedCondition is { IsConditionActive: true, HasPlayerVariable: var played }) yield return "!" + played;
        if (scene.eventVariablesCondition is { IsConditionActive: true, conditionToParse: var condition }) yield return condition;
        if (scene.EventTiming == EventTimings.TALK_GIRL && firstMeetings.GetValueOrDefault(scene.targetGirlCondition.TargetGirl, "") is { Length: > 0 } met) yield return met;
    }

    static bool IsComputed(string name) => SpecialVariables.Has(name) || name is Greetings.PlaceVariable or GiftResponsSet.VN_GIFT_VAR || SceneCounterCommand.Counters.Contains(name);

    /// <summary>What the game computes may be anything near the numbers that are asked for.</summary>
    int[] ValuesOf(string name, IReadOnlySet<int> numbers) => IsComputed(name)
        ? [0, 1, .. numbers.SelectMany(number => new[] { number, number + 1 }).Except([0, 1])]
        : [.. values.GetValueOrDefault(name) ?? [0]];

    string WhatIsMissing(IEnumerable<string> conditions, string except = "")
    {
        var unset = conditions.SelectMany(VariablesOf).Distinct()
            .Where(name => !IsComputed(name) && !values.ContainsKey(name) && name != except).ToList();
        return unset.Count > 0 ? $"nothing that can happen before sets {string.Join(" or ", unset.Select(name => $"'{name}'"))}" : "its conditions contradict each other";
    }

    /// <summary>The names that a condition asks for.</summary>
    public static IEnumerable<string> VariablesOf(string condition) => MyParser.Read(condition, out _) is { } read ? VariablesOf(read) : [];

    static IEnumerable<string> VariablesOf(Expression expression) => PartsOf(expression).OfType<VariableExpression>().Select(variable => variable.Name);
    static IEnumerable<int> NumbersOf(Expression expression) => PartsOf(expression).OfType<NumberExpression>().Select(number => number.Value);

    static IEnumerable<Expression> PartsOf(Expression expression) => expression switch
    {
        NegateExpression not => PartsOf(not.Operand),
        BinaryExpression both => PartsOf(both.Left).Concat(PartsOf(both.Right)),
        _ => [expression],
    };
}
