/*
 * Plays one whole game per set of habits and prints what each life met and earned. Names on the
 * command line make a single life with those friends; without them the usual habits are played in
 * turn. Each day the household works first, then the habits fill the rest and end it with sleep,
 * which moves the clock on. The diary, the book and the victories gathered on the way are printed
 * after each life.
 */
using System.Globalization;
using Fallowmere.Campaign;
using Fallowmere.Lives;
using Fallowmere.Game.Tests;
using Fallowmere.Town;
using Fallowmere.Vn;

// Lives from the first day until after the harvest fair, and counts what is new on each day, and the gold of each week. Then goes on until
// all stages of the campaign are won.
// Usage: Lives [HEROINE]...    with names, as the friend of these alone, and with every story that he meets
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
const int LastDay = 60, LongestLife = 90, Few = 2, Stages = CampaignMapDataParser.StageCount - 1;
// Kept before the console is silenced, since the report can reach the screen only through this
// writer.
var paper = Console.Out;
Console.SetOut(TextWriter.Null);   // the game talks a lot
Console.SetError(TextWriter.Null);

var friends = args.Select(name => QLStringConvUtils.StringToGirl(name) is not Girls.NOTGIRL and var girl
    ? girl : throw new ArgumentException($"'{name}' is no heroine{Spelling.Closest(name, QLStringConvUtils.GirlNames.Keys)}")).ToList();
List<List<int>> victories = [];
foreach (var habits in friends.Count > 0 ? [new(string.Join(" and ", args), friends)] : Habits.Usual)
{
    var home = Directory.CreateTempSubdirectory("fallowmere-");
    try
    {
        using var run = new GameRun(home.FullName);
        using var squire = new Squire(run);
        squire.BeginGame();
        var household = new Household(run, squire);
        var chance = new Random(1);
        // Month and day count from zero, so the first part holds through 59, the last day of the
        // second month. After that only missing victories prolong the life, up to day 89.
        for (int day = 1; Squire.Now.Month * 30 + Squire.Now.Day < LastDay || household.Victories.Count < Stages && day < LongestLife; day++)
        {
            household.Live(day);
            habits.Live(squire, chance);
        }
        Tell(habits, squire);
        paper.WriteLine($"  stages won on day {string.Join(' ', household.Victories)}");
        foreach (string week in household.Book) paper.WriteLine("  " + week);
        victories.Add(household.Victories);
    }
    finally
    {
        // Runs after the squire and then the run are disposed, as both are declared inside the
        // try.
        home.Delete(recursive: true);
    }
}
if (victories.Count > 1) paper.WriteLine($"\nthe middle one of them wins the stages on day {string.Join(' ', Enumerable.Range(0, Stages).Select(Middle))}");

// A life that has not won the stage sorts last: days 20, 25, 31 and two without a win give 31, but
// three without give a dash.
string Middle(int stage) => victories.Select(days => days.Count > stage ? days[stage] : int.MaxValue).Order().ElementAt(victories.Count / 2) is < int.MaxValue and var day ? $"{day}" : "-";

void Tell(Habits habits, Squire squire)
{
    // Drops the days lived on only for the campaign, which would distort the average.
    var days = squire.Diary.Days.Where(day => day.Month * 30 + day.Date < LastDay).ToList();
    paper.WriteLine($"\n{habits.Name}: {days.Average(day => day.Lines):0} new lines a day");
    foreach (var week in days.Chunk(10)) paper.WriteLine("  " + string.Concat(week.Select(day => $"{day,6}:{day.Lines,4}")));
    paper.WriteLine($"  nothing new on: {List(days.Where(day => day.Lines == 0))}   less than {Few} stories on: {List(days.Where(day => day.Stories.Count < Few))}");
    paper.WriteLine("  " + string.Join("   ", GirlsDataContainer.Needed.GirlsList.Select(girl => $"{girl.girlData.CharacterName} {girl.Affection:0}, arc {girl.girlData.GetHighestArc() + 1}")));
    foreach (string error in squire.Errors.Distinct()) paper.WriteLine("  ! " + error);
    if (args.Length == 0) return;
    foreach (var day in days) paper.WriteLine($"  {day,5}  {string.Join("   ", day.Stories.Select(story => $"{story.Hour:00}h {story.Story} ({story.Lines})"))}");

    static string List(IEnumerable<Diary.Day> days) => string.Join(' ', days) is { Length: > 0 } list ? list : "no day";
}
