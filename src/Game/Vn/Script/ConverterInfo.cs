using Plotwick;

namespace Fallowmere.Vn;

/// <summary>Something in a script that a writer should mend. Rows count from 1.</summary>
public readonly record struct ScriptMistake(int Row, string Message);

/// <summary>A row that cannot be read at all.</summary>
public sealed class ScriptException(string message) : Exception(message);

/// <summary>The state of one conversion of a script into a flowchart.</summary>
public sealed class ConverterInfo(Flowchart flowchart, ScriptKeys? keys = null)
{
    readonly Dictionary<string, Block> blocks = [];
    readonly Dictionary<Block, int> defined = [];
    readonly Dictionary<string, (string Words, int Row)> textIds = [];
    readonly Dictionary<string, int> marks = [];

    public Flowchart Flowchart => flowchart;
    public ScriptKeys Keys { get; } = keys ?? ScriptKeys.All;

    /// <summary>Receives the following commands.</summary>
    public Block? CurrentBlock { get; set; }

    /// <summary>A line that waits for the end of the choices that follow it.</summary>
    public string[]? QuestionRow { get; set; }

    /// <summary>The row being read, from 1.</summary>
    public int Row { get; set; }

    /// <summary>Where mistakes go when a writer asks; in play they go to the log, and the first row that cannot be read ends the conversion.</summary>
    public List<ScriptMistake>? Mistakes { get; init; }

    /// <summary>What rows may name, where that is to be checked.</summary>
    public StoryNames? Names { get; init; }

    /// <summary>The block of that name, made when there is none. The first one is where the scene begins.</summary>
    public Block BlockNamed(string name)
    {
        if (blocks.TryGetValue(name, out var known)) return known;
        var block = flowchart.CreateBlock(name);
        if (blocks.Count == 0) block.StartMessage = VNManager.SceneStartMessage;
        return blocks[name] = block;
    }

    /// <summary>A row gives this block its commands; others may only have been named.</summary>
    public void Define(Block block) => defined.TryAdd(block, Row);
    public bool IsDefined(Block block) => defined.ContainsKey(block);

    /// <summary>The row that began it.</summary>
    public int DefinedAt(Block block) => defined[block];

    /// <summary>The words that have an id for their translations, and where it was given first.</summary>
    public IReadOnlyDictionary<string, (string Words, int Row)> TextIds => textIds;

    /// <summary>The variables that remember the options taken, and where each was named first.</summary>
    public IReadOnlyDictionary<string, int> Marks => marks;

    /// <summary>Whether other words have this id already.</summary>
    public bool IsTextIdTaken(string id, string words) => id != "" && !textIds.TryAdd(id, (words, Row)) && textIds[id].Words != words;

    public void AddMark(string name) => marks.TryAdd(name, Row);

    /// <param name="block">By default the current one.</param>
    public void AddCommandToBlock(Command command, Block? block = null, bool asFirst = false)
    {
        block ??= CurrentBlock ?? throw new ScriptException("this stands before the first 'createBlock'");
        command.Row = Row;
        block.Add(command, asFirst);
    }

    public void Report(string message, string? log = null)
    {
        if (Mistakes is not null) Mistakes.Add(new(Row, message));
        else RuntimeConsole.Error(log ?? $"Row {Row}: {message}");
    }
}
