namespace Plotwick;

/// <summary>
/// A story scene as blocks of commands, and what runs them. Commands that are done at once run on in the same frame; a call
/// takes the place of the calling block, so that even thousands of rows never nest.
/// </summary>
public sealed class Flowchart : Component
{
    /// <summary>More in one frame is a circle that shows the player nothing, or a very long skip: the screen goes on meanwhile.</summary>
    const int MostCommandsPerFrame = 1000;

    /// <summary>More such frames without anything to wait for are a circle that nobody can leave.</summary>
    const int MostFullFrames = 100;

    readonly List<Block> blocks = [];
    long countedFrame;
    int commandsInFrame, fullFrames;

    public IReadOnlyList<Block> Blocks => blocks;

    /// <summary>The block started last: where the story stands.</summary>
    public Block? CurrentBlock { get; private set; }

    public Block CreateBlock(string name)
    {
        var block = new Block(this, name);
        blocks.Add(block);
        return block;
    }

    /// <returns>False when there is no such block here, or it is executing already.</returns>
    public bool ExecuteBlock(Block? block, int commandIndex = 0)
    {
        if (block is null)
        {
            RuntimeConsole.Error("Block must not be null");
            return false;
        }
        if (block.GetFlowchart() != this)
        {
            RuntimeConsole.Error("Block must belong to the same gameobject as this Flowchart");
            return false;
        }
        if (block.IsExecuting()) return false;
        StartRoutine(Run(block, commandIndex));
        return true;
    }

    /// <summary>Starts the blocks that wait for this message.</summary>
    public void SendPlotwickMessage(string message)
    {
        foreach (var block in blocks.Where(block => block.StartMessage == message).ToArray()) ExecuteBlock(block);
    }

    /// <summary>The same in every flowchart of the scene.</summary>
    public static void BroadcastPlotwickMessage(string message)
    {
        foreach (var flowchart in GameLoop.Current.Scenes.FindAll<Flowchart>()) flowchart.SendPlotwickMessage(message);
    }

    IEnumerator<Wait> Run(Block block, int index)
    {
        while (true)
        {
            CurrentBlock = block;
            block.Begin(index);
            while (block.TakeNext() is { } command)
            {
                Execute(command);
                if (block.IsWaiting) fullFrames = 0;
                while (block.IsWaiting) yield return Wait.Frame;
                if (!HadEnoughForNow()) continue;
                if (++fullFrames > MostFullFrames)
                {
                    RuntimeConsole.Error($"The story goes in circles at block '{block.BlockName}'");
                    block.End();
                    yield break;
                }
                yield return Wait.Frame;
            }
            if (block.End() is not { } next) yield break;
            (block, index) = next;
        }
    }

    static void Execute(Command command)
    {
        try
        {
            command.Execute();
        }
        catch (Exception error)
        {
            RuntimeConsole.Exception(error, command.ToString());
            command.ParentBlock.JumpTo(command.CommandIndex + 1);   // one failed effect must not end the story
        }
    }

    bool HadEnoughForNow()
    {
        if (countedFrame != Time.Frame) (countedFrame, commandsInFrame) = (Time.Frame, 0);
        return ++commandsInFrame >= MostCommandsPerFrame;
    }
}
