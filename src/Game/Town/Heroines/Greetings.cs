using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Vn;

namespace Fallowmere.Town;

/// <summary>What a heroine may say when the squire comes to her.</summary>
/// <param name="_forArc">How far her story has come; <see cref="Sombre"/> for a sad day.</param>
/// <param name="_voFile">The id of the line, for voice and translations.</param>
/// <param name="_greetingCondition">Empty: always.</param>
/// <param name="IsNews">She tells it once.</param>
/// <param name="LeadsTo">A story that no map marks, as FOLDER/SCENE. While it waits for him this comes before all else, and is not said at other times.</param>
public sealed record GreetingSet(int _forArc, string _expression, string _greetingText, string _voFile, string _greetingCondition, bool IsNews = false, string LeadsTo = "")
{
    public const int Sombre = -1;

    const string Told = "told_";

    /// <summary>A header, then a line each with tabs between the columns. A line that is wrong is reported and left out.</summary>
    public static List<GreetingSet> Parse(string text, Action<int, string> report)
    {
        List<GreetingSet> greetings = [];
        foreach (var (row, cells) in CsvReader.Read(text, '\t', report).Where(row => row.Line > 1))
            if (Array.ConvertAll(cells, cell => cell.Trim()) is not [var arc, var expression, var words, var id, var condition, .. var rest])
                report(row, "a greeting has 5 columns between tabs: arc, expression, text, id, condition");
            else if (!int.TryParse(arc, NumberStyles.Integer, CultureInfo.InvariantCulture, out int forArc)) report(row, $"'{arc}' is no arc");
            else if (condition != "" && MyParser.Read(condition, out string? mistake) is null) report(row, $"the condition cannot be read: {mistake}");
            else greetings.Add(new(forArc, expression, words, id, condition, IsNews: rest is ["1", ..], rest.ElementAtOrDefault(1) ?? ""));
        return greetings;
    }

    public bool CheckCondition() => (_greetingCondition == "" || MyParser.Parse(_greetingCondition)) && !(IsNews && VNDataManager.Instance?.GetBool(Told + _voFile) == true)
        && (LeadsTo == "" || EventScenesManager.Instance?.GetEventSceneByPath(LeadsTo) is { IsWaiting: true });

    public void Remember()
    {
        if (IsNews) VNDataManager.Instance?.SetData(Told + _voFile, true);
    }

    /// <summary>Who is sad but has no sad words greets as always, and who has no words yet for how far her story has come, as before that.</summary>
    /// <param name="last">The id of the line that she said last: she has another one, if she can.</param>
    public static GreetingSet? Choose(IReadOnlyList<GreetingSet> greetings, int arc, bool isSombre, string last, Random chance)
    {
        var fitting = isSombre ? For(Sombre) : [];
        for (; fitting.Count == 0 && arc >= 0; arc--) fitting = For(arc);
        if (fitting.Count > 1) fitting.RemoveAll(greeting => greeting._voFile == last);
        return fitting.Find(greeting => greeting.LeadsTo != "") ?? (fitting.Count == 0 ? null : chance.Pick(fitting));

        List<GreetingSet> For(int wanted) => [.. greetings.Where(greeting => greeting._forArc == wanted && greeting.CheckCondition())];
    }
}

/// <summary>The greetings of all heroines, as the tables in "Greetings" have them.</summary>
public static class Greetings
{
    public const string Folder = "Greetings";

    /// <summary>Holds the number of the place while conditions are tested.</summary>
    public const string PlaceVariable = "placeID";

    /// <summary>By table.</summary>
    static readonly Dictionary<string, string> lastSaid = [];

    static Greetings() => RunState.OnReset(lastSaid.Clear);

    /// <summary>When her tables have nothing for now, the words that always do.</summary>
    public static GreetingSet For(GirlController girl)
    {
        var files = HeroineFiles.Of(girl.GirlID);
        string table = girl.alreadySpokeToday ? files.GreetingsAgain : files.Greetings;
        var greetings = GreetingSet.Parse(AssetService.Instance?.GetEncryptedFileData(Folder, table) ?? "",
            (row, problem) => RuntimeConsole.Error($"{table}, row {row}: {problem}"));
        VNDataManager.Needed.SetData(PlaceVariable, (int)girl.CurrentLocation);
        var chosen = GreetingSet.Choose(greetings, Math.Max(0, girl.girlData.GetHighestArc()), girl.IsSombre, lastSaid.GetValueOrDefault(table, ""), Chance.Rules);
        VNDataManager.Needed.SetData(PlaceVariable, 0);
        if (chosen is null) return new(0, "smile", LocalizationService.GetLocalizedText(girl.girlData.CharacterName + "DefaultText"), "", "");
        lastSaid[table] = chosen._voFile;
        chosen.Remember();
        return chosen;
    }
}
