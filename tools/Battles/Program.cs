using System.Globalization;
using Fallowmere.Battles;
using Fallowmere.Campaign;

// Plays the stages of the campaign with players who look at the field and players who do not, at what a squire can do by then.
// Usage: Battles [battles a stage] [only this stage]
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
int count = args.Length > 0 ? int.Parse(args[0]) : 200;
using var field = new Battlefield(Path.Combine(AppContext.BaseDirectory, "StreamingAssets"));

Console.WriteLine($"{"won without looking:",-37}{string.Concat(Players.Blind.Select(player => $"| {player.Name} "))}{string.Concat(Players.Seeing.Select(player => $"| {player.Name,-32}"))}");
Console.WriteLine($"{"stage",-30}{"skills",-7}{string.Concat(Players.Blind.Select(player => $"| {new string(' ', player.Name.Length)} "))}{string.Concat(Players.Seeing.Select(_ => $"| {"wins",5} {"turns",5} {"wait",5} {"looted",7} {"own",5}"))}");
for (int stage = 0; stage < CampaignMapDataParser.StageCount; stage++)
{
    if (args.Length > 1 && int.Parse(args[1]) != stage) continue;
    var (strength, intelligence, charisma) = Training.By(stage);
    field.Train(strength, intelligence, charisma);
    field.Data.Choose(stage);
    Console.Write($"{stage,2} {field.Data.SelectedCampaignStage!.name,-27}{strength}/{intelligence}/{charisma}  ");   // just chosen
    foreach (var (name, choose) in Players.Blind) Console.Write($"| {Play(choose).Wins.ToString("0%").PadLeft(name.Length)} ");
    foreach (var (_, choose) in Players.Seeing)
    {
        var (wins, turns, wait, looted, own) = Play(choose);
        Console.Write($"| {wins,5:0%} {turns,5:0.0} {wait,5:0.0} {looted,7:0} {own,5:0}");
    }
    Console.WriteLine();
}

// Of wait it tells the median, of all others the average.
(double Wins, double Turns, double Wait, double Looted, double Own) Play(Func<CampaignController, int> choose)
{
    double wins = 0, turns = 0, looted = 0, own = 0;
    field.Waits.Clear();
    for (int seed = 0; seed < count; seed++)
    {
        field.Begin(seed);
        var result = field.Play(choose);
        turns += field.Battle.TurnsPassed;
        looted += result.goldLooted;
        own += 2 * result.SquireShare;
        if (result.isVictory) wins++;
    }
    field.Waits.Sort();
    return (wins / count, turns / count, field.Waits.ElementAtOrDefault(field.Waits.Count / 2), looted / count, own / count);
}
