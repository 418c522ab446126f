using System.Collections.Immutable;
using Plotwick;

namespace Fallowmere.Vn;

/// <summary>
/// Finds what would fail or end in nothing when a script is played. It reads the script with the converter of the game, so both
/// always agree on what a row means, and then follows the paths through its blocks.
/// </summary>
public sealed class ScriptCheck
{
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
        }
    }

    List<ScriptMistake> Found => [.. mistakes.Distinct().OrderBy(mistake => mistake.Row)];

    void Run(string text)
    {
        KRVCommandConverter.Convert(info, text);
        if (info.QuestionRow is not null) Add(info.Row, "a 'question' at the very end is never shown: a 'choice' or another row must follow");
        var blocks = info.Flowchart.Blocks;
        if (blocks.Count == 0) Add(1, "the scene has no 'createBlock' row");
        foreach (var block in blocks) CheckEnd(block);
        var named = blocks.SelectMany(block => block.CommandList).SelectMany(command => command.GetConnectedBlocks()).ToHashSet();
        foreach (var alone in blocks.Skip(1).Where(block => !named.Contains(block)))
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
        if (commands.OfType<Menu>().ToList() is { Count: > 0 } menu && menu.TrueForAll(option => option.HasCondition))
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

    /// <summary>Blocks that lead to each other and say nothing on the way may hold the player for ever, as nothing changes meanwhile.</summary>
    void CheckCircles(IReadOnlyList<Block> blocks)
    {
        var silent = blocks.ToDictionary(block => block, block => block.CommandList.TakeWhile(command => command is not (Say or Menu))
            .SelectMany(command => command.GetConnectedBlocks()).ToArray());
        var seen = new HashSet<Block>();
        foreach (var block in blocks)
        {
            seen.Clear();
            var ahead = new Stack<Block>(silent[block]);
            while (ahead.TryPop(out var next))
                if (seen.Add(next))
                    foreach (var target in silent[next]) ahead.Push(target);
            if (!seen.Contains(block)) continue;
            Add(info.DefinedAt(block), $"the block '{block.BlockName}' can lead back to itself without a 'say' or a 'choice' on the way");
            return;   // one is enough to find the others
        }
    }

    /// <summary>Whoever is on stage stays where they stand, and the next person would come on top of them.</summary>
    void CheckPlaces(Block first)
    {
        var seen = new HashSet<string>();
        var ahead = new Stack<(Block Block, ImmutableSortedDictionary<string, string> Places)>([(first, ImmutableSortedDictionary<string, string>.Empty)]);
        while (ahead.TryPop(out var next))
        {
            var (block, places) = next;
            if (!seen.Add($"{block.BlockName}: {string.Join(' ', places)}")) continue;
            foreach (var command in block.CommandList)
            {
                if (command is ShowSplitCharacterCommand row)
                {
                    string? before = places.GetValueOrDefault(row.Who);
                    if (row.IsPlaceIgnored(before)) Add(row.Row, $"column 6 changes nothing, as {row.Who} stands at '{before}' already: write 1 into column 7 to let them walk, or leave column 6 empty");
                    places = row.PlaceAfter(before) is { } after ? places.SetItem(row.Who, after) : places.Remove(row.Who);
                }
                foreach (var target in command.GetConnectedBlocks()) ahead.Push((target, places));
            }
        }
    }

    void Add(int row, string message) => mistakes.Add(new(row, message));
}
