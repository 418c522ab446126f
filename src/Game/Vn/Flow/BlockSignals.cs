namespace Plotwick;

/// <summary>Tells what any flowchart is doing. An error in a listener is logged and does not stop the story.</summary>
public static class BlockSignals
{
    public static readonly GameEvent<Block> OnBlockStart = new();
    public static readonly GameEvent<Block> OnBlockEnd = new();

    /// <summary>With the command's index.</summary>
    public static readonly GameEvent<Block, Command, int> OnCommandExecute = new();

    static BlockSignals() => RunState.OnReset(() =>
    {
        OnBlockStart.Clear();
        OnBlockEnd.Clear();
        OnCommandExecute.Clear();
    });

    internal static void RaiseBlockStart(Block block) => Guard(OnBlockStart.Invoke, block);
    internal static void RaiseBlockEnd(Block block) => Guard(OnBlockEnd.Invoke, block);
    internal static void RaiseCommandExecute(Block block, Command command, int index) => Guard(at => OnCommandExecute.Invoke(at, command, index), block);

    static void Guard(Action<Block> raise, Block block)
    {
        try
        {
            raise(block);
        }
        catch (Exception error)
        {
            RuntimeConsole.Exception(error, "listener of the story");
        }
    }
}
