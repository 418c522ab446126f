using System.Globalization;
using Fallowmere.Battles;
using Fallowmere.Campaign;
using Fallowmere.Core;

// Plays the stages of the campaign with three kinds of players, at what a squire can do by then, and prints how they fare.
// Usage: Battles [battles a stage] [only this stage]
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
int count = args.Length > 0 ? int.Parse(args[0]) : 1000;
using var field = new Battlefield(Path.Combine(AppContext.BaseDirectory, "StreamingAssets"));

Console.WriteLine($"{"",-37}{string.Concat(Players.All.Select(player => $"| {player.Name,-33}"))}");
Console.WriteLine($"{"stage",-30}{"skills",-7}{string.Concat(Players.All.Select(_ => $"| {"wins",5} {"turns",6} {"min",5} {"looted",7} {"own",5} "))}");
for (int stage = 0; stage < CampaignMapDataParser.StageCount; stage++)
{
    if (args.Length > 1 && int.Parse(args[1]) != stage) continue;
    var (strength, intelligence, charisma) = Training.By(stage);
    field.Train(strength, intelligence, charisma);
    field.Data.Choose(stage);
    Console.Write($"{stage,2} {field.Data.SelectedCampaignStage!.name,-27}{strength}/{intelligence}/{charisma} ");   // just chosen
    foreach (var (_, choose) in Players.All)
    {
        int wins = 0, turns = 0, looted = 0, own = 0;
        double minutes = 0;
        for (int seed = 0; seed < count; seed++)
        {
            field.Begin(seed);
            int chosen = 0;
            var result = field.Play(battle =>
            {
                chosen++;
                return choose(battle);
            });
            turns += chosen;
            minutes += (field.Duration + chosen * Training.SecondsToChoose) / 60;
            if (result is null) continue;   // after an hour even the best would go home
            looted += result.goldLooted;
            own += 2 * result.SquireShare;
            if (result.isVictory) wins++;
        }
        Console.Write($"| {100f * wins / count,4:0}% {(float)turns / count,6:0.0} {minutes / count,5:0.0} {looted / count,7} {own / count,5} ");
    }
    Console.WriteLine();
}

/// <summary>What a squire can do when he comes to a stage: about one more each week, and some training on most days.</summary>
static class Training
{
    public const double SecondsToChoose = 4;

    public static (int Strength, int Intelligence, int Charisma) By(int stage) => stage switch
    {
        < 2 => (1, 1, 1), 2 => (2, 1, 1), 3 => (2, 2, 2), 4 => (3, 2, 2), 5 => (3, 3, 3), 6 => (4, 3, 4), 7 => (4, 4, 4), 8 => (5, 4, 5),
        9 => (5, 5, 5), 10 => (6, 5, 5), 11 => (6, 6, 6), 12 => (7, 6, 6), 13 => (7, 6, 7), 14 => (7, 7, 7), _ => (8, 8, 8),
    };
}
