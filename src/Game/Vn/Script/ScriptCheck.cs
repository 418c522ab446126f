using Plotwick;

namespace Fallowmere.Vn;

/// <summary>
/// Finds what would fail or end in nothing when a script is played. It reads the script with the converter of the game, so both
/// always agree on what a row means, and then follows the paths through its blocks.
/// </summary>
public sealed class ScriptCheck
{
    /// <summary>After so many the rest can wait: to find what each might have meant takes time.</summary>
    internal const int Enough = 100;

    readonly ConverterInfo info;
    readonly List<ScriptMistake> mistakes = [];

    ScriptCheck(StoryNames? names, ScriptKeys? keys) => info = new(new Flowchart(), keys) { Mistakes = mistakes, Names = names };

    /// <summary>All mistakes of a script, in the order of its rows.</summary>
    public static List<ScriptMistake> Check(string text, StoryNames? names = null, ScriptKeys? keys = null)
    {
        var check = new ScriptCheck(names, keys);
        check.Run(text);
        return check.Found;
    }

    /// <summary>All mistakes of all scenes, also those between two of them.</summary>
    /// <param name="scenes">Name and text.</param>
    public static IEnumerable<(string Scene, ScriptMistake Mistake)> Check(IEnumerable<(string Name, string Text)> scenes, StoryNames? names = null)
    {
        Dictionary<string, (string Scene, string Words)> ids = [];
        Dictionary<string, string> marks = [];
        Dictionary<string, (string Name, List<(string Scene, int Row)> Onward)> read = new(StringComparer.OrdinalIgnoreCase);
        foreach (var (scene, text) in scenes)
        {
            var check = new ScriptCheck(names, null);
            check.Run(text);
            foreach (var (id, (words, row)) in check.info.TextIds)
                if (!ids.TryAdd(id, (scene, words)) && ids[id].Words != words) check.Add(row, $"the text id '{id}' belongs to other words in {ids[id].Scene}");
            foreach (var (mark, row) in check.info.Marks)
                if (!marks.TryAdd(mark, scene))
                    check.Add(row, $"an option of {marks[mark]} leads to a block '{mark}' too, and the game remembers both under that name: choose another one here");
            foreach (var mistake in check.Found) yield return (scene, mistake);
            read[KeyOf(scene)] = (scene, check.SilentlyOnward());
        }
        foreach (var (key, (scene, _)) in read)
            foreach (var mistake in CirclesThrough(key, other => read.GetValueOrDefault(other).Onward ?? [])) yield return (scene, mistake);
    }

    /// <summary>All mistakes of a scene among others, of whose own mistakes nobody wants to hear now.</summary>
    /// <param name="key">As scripts name it: folder "/" scene.</param>
    /// <param name="textOf">The script of another one; null for one that need not be followed.</param>
    public static List<ScriptMistake> Check(string key, string text, Func<string, string?> textOf, StoryNames? names = null)
    {
        var check = new ScriptCheck(names, null);
        check.Run(text);
        check.mistakes.AddRange(CirclesThrough(key, scene => scene.Equals(key, StringComparison.OrdinalIgnoreCase) ? check.SilentlyOnward() : OnwardFrom(textOf(scene))));
        return check.Found;

        static List<(string, int)> OnwardFrom(string? text)
        {
            var other = new ScriptCheck(null, null);
            if (text is not null) KRVCommandConverter.Convert(other.info, text);
            return other.SilentlyOnward();
        }
    }

    /// <summary>"story/Farmer/fence.tsv" is "Farmer/fence" to scripts.</summary>
    static string KeyOf(string file) => string.Join('/', Path.ChangeExtension(file, null).Split('/')[^Math.Min(2, file.Split('/').Length)..]);

    /// <summary>Scenes that load each other and say nothing on the way would hold the player on a dark screen.</summary>
    static IEnumerable<ScriptMistake> CirclesThrough(string key, Func<string, List<(string Scene, int Row)>> onward)
    {
        foreach (var (first, row) in onward(key))
        {
            var seen = new HashSet<string>(StringComparer.OrdinalIgnoreCase);
            var ahead = new Stack<string>([first]);
            while (ahead.TryPop(out string? scene))
                if (seen.Add(scene))
                    foreach (var (next, _) in onward(scene)) ahead.Push(next);
            if (seen.Contains(key)) yield return new(row, $"leads back to this scene without a 'say' or a 'choice' on the way");
        }
    }

    List<ScriptMistake> Found => [.. mistakes.Distinct().OrderBy(mistake => mistake.Row)];

    void Run(string text)
    {
        KRVCommandConverter.Convert(info, text);
        if (info.QuestionRow is not null) Add(info.Row, "a 'question' at the very end is never shown: a 'choice' or another row must follow");
        var blocks = info.Flowchart.Blocks;
        if (blocks.Count == 0) Add(1, "the scene has no 'createBlock' row");
        foreach (var block in blocks.TakeWhile(_ => mistakes.Count < Enough)) CheckEnd(block);
        var named = blocks.SelectMany(block => block.CommandList).SelectMany(command => command.GetConnectedBlocks()).ToHashSet();
        foreach (var alone in blocks.Skip(1).Where(block => !named.Contains(block)).Take(Enough))
            Add(info.DefinedAt(alone), $"no row leads to the block '{alone.BlockName}'");
        if (mistakes.Count == 0) CheckWaysOut(blocks);
        if (mistakes.Count == 0) CheckCircles(blocks);
        if (mistakes.Count == 0) CheckPlaces(blocks[0]);
    }

    void CheckEnd(Block block)
    {
        var commands = block.CommandList;
        Command? options = null, condition = null;
        int linesAfterOptions = 0;
        if (commands.OfType<Menu>().ElementAtOrDefault(MenuDialog.MostOptions) is { } tooMany)
            Add(tooMany.Row, $"is one 'choice' too many: there is room for {MenuDialog.MostOptions}");
        if (commands.OfType<Menu>().ToList() is { Count: > 0 } menu && menu.TrueForAll(option => option.Needs != ""))
            Add(menu[0].Row, "and all options beside it have a condition: when none holds, there is nothing to choose. Leave column 2 of one of them empty");
        for (int i = 0; i < commands.Count; i++)
        {
            var command = commands[i];
            if (command is ChangeBGCommand { EndsInDark: true } && commands.Skip(i).FirstOrDefault(later => later is Say or Menu) is { } unseen)
                Add(unseen.Row, $"cannot be seen: the screen is dark since 'endscenetimechange' in row {command.Row}, which belongs right before 'endScene'");
            foreach (var target in command.GetConnectedBlocks()) CheckTarget(command, target);
            if (condition is null && command is KRVElseCommand or KRVEndIfCommand or Condition { IsElseIf: true })
                Add(command.Row, $"there is no 'if' above this '{command switch { KRVElseCommand => "else", KRVEndIfCommand => "endIf", _ => "elseIf" }}'");
            if (command is KRVEndIfCommand)
            {
                condition = null;
                continue;
            }
            if (command is Condition or KRVElseCommand)
            {
                condition = command;
                i++;   // the call of its branch
                CheckTarget(commands[i], ((Call)commands[i]).TargetBlock);
                if (command is not KRVElseCommand) continue;
            }
            else if (condition is not null)
            {
                Add(command.Row, $"is never reached: the 'if' above ends the block '{block.BlockName}'. Put an 'else' there, and this into the block it names, or an 'endIf' before it");
                return;
            }
            if (command is Call or KRVElseCommand || command.LeavesScene)
            {
                if (i + 1 < commands.Count) Add(commands[i + 1].Row, $"is never reached: row {command.Row} leaves the block '{block.BlockName}'. Begin a new one with 'createBlock'");
                return;
            }
            if (command.GetConnectedBlocks().Any()) options = command;
            else if (options is not null && ++linesAfterOptions == 2)   // the first is the question
                Add(command.Row, "runs only after the choice was made: put it before the 'choice' rows or into a block of its own");
        }
        if (condition is not null) Add(condition.Row, "an 'else' must follow: when no condition holds, the scene would stop here");
        else if (options is null && info.IsDefined(block))
            Add(commands.Count > 0 ? commands[^1].Row : info.DefinedAt(block), $"the block '{block.BlockName}' ends here and nothing follows: end it with 'call', 'choice', 'if' and 'else', or {info.Keys.Ends}");
    }

    void CheckTarget(Command from, Block target)
    {
        if (info.IsDefined(target)) return;
        var known = info.Flowchart.Blocks.Where(info.IsDefined).Select(block => block.BlockName);
        Add(from.Row, $"there is no block '{target.BlockName}'{Spelling.Closest(target.BlockName, known)}");
    }

    /// <summary>Blocks that only lead to each other would hold the player for ever.</summary>
    void CheckWaysOut(IReadOnlyList<Block> blocks)
    {
        var callers = blocks.SelectMany(block => block.CommandList.SelectMany(command => command.GetConnectedBlocks()), (block, target) => (block, target))
            .ToLookup(pair => pair.target, pair => pair.block);
        var open = new HashSet<Block>();
        var found = new Queue<Block>(blocks.Where(block => block.CommandList.Any(command => command.LeavesScene)));
        while (found.TryDequeue(out var block))
            if (open.Add(block))
                foreach (var caller in callers[block]) found.Enqueue(caller);
        foreach (var closed in blocks.Where(block => !open.Contains(block)))
            Add(info.DefinedAt(closed), $"no way leads from the block '{closed.BlockName}' to the end of the scene ({info.Keys.Ends})");
    }

    /// <summary>What a block does before anybody speaks.</summary>
    static IEnumerable<Command> SilentPart(Block block) => block.CommandList.TakeWhile(command => command is not (Say or Menu));

    /// <summary>Blocks that lead to each other and say nothing on the way may hold the player for ever, as nothing changes meanwhile.</summary>
    void CheckCircles(IReadOnlyList<Block> blocks)
    {
        HashSet<Block> onTheWay = [], done = [];
        var ahead = new Stack<(Block Block, bool IsLeft)>(blocks.Reverse().Select(block => (block, false)));
        while (ahead.TryPop(out var next))
        {
            var (block, isLeft) = next;
            if (isLeft) done.Add(block);
            else if (!done.Contains(block))
            {
                if (!onTheWay.Add(block))
                {
                    Add(info.DefinedAt(block), $"the block '{block.BlockName}' can lead back to itself without a 'say' or a 'choice' on the way");
                    return;   // one is enough to find the others
                }
                ahead.Push((block, true));
                foreach (var target in SilentPart(block).SelectMany(command => command.GetConnectedBlocks())) ahead.Push((target, false));
            }
        }
    }

    /// <summary>The scenes that may follow before anybody speaks in this one.</summary>
    List<(string Scene, int Row)> SilentlyOnward()
    {
        List<(string, int)> found = [];
        var seen = new HashSet<Block>();
        var ahead = new Stack<Block>(info.Flowchart.Blocks.Take(1));
        while (ahead.TryPop(out var block))
            if (seen.Add(block))
                foreach (var command in SilentPart(block))
                {
                    if (command is LeavingCommand { NextScene: not "" and var scene }) found.Add((scene, command.Row));
                    foreach (var target in command.GetConnectedBlocks()) ahead.Push(target);
                }
        return found;
    }

    /// <summary>Whoever is on stage stays where they stand, and the next person would come on top of them.</summary>
    void CheckPlaces(Block first)
    {
        var people = info.Flowchart.Blocks.SelectMany(block => block.CommandList).OfType<ShowSplitCharacterCommand>().Select(row => row.Who).ToHashSet();
        foreach (string who in people) CheckPlaces(first, who);   // one by one: together they could stand in more ways than anyone can follow
    }

    void CheckPlaces(Block first, string who)
    {
        var seen = new HashSet<(Block, string?)>();
        var ahead = new Stack<(Block Block, string? Place)>([(first, null)]);
        while (ahead.TryPop(out var next))
        {
            if (!seen.Add(next)) continue;
            string? place = next.Place;
            foreach (var command in next.Block.CommandList)
            {
                if (command is ShowSplitCharacterCommand row && row.Who == who)
                {
                    if (row.IsPlaceIgnored(place)) Add(row.Row, $"column 6 changes nothing, as {who} stands at '{place}' already: write 1 into column 7 to let them walk, or leave column 6 empty");
                    place = row.PlaceAfter(place);
                }
                foreach (var target in command.GetConnectedBlocks()) ahead.Push((target, place));
            }
        }
    }

    void Add(int row, string message) => mistakes.Add(new(row, message));
}
