namespace Plotwick;

/// <summary>Tells what any flowchart is doing. An error in a listener is logged and does not stop the story.</summary>
public static class BlockSignals
{
    public static event Action<Block>? OnBlockStart;
    public static event Action<Block>? OnBlockEnd;

    /// <summary>Block, command, its index and the number of commands.</summary>
    public static event Action<Block, Command, int, int>? OnCommandExecute;

    static BlockSignals() => RunState.OnReset(() => (OnBlockStart, OnBlockEnd, OnCommandExecute) = (null, null, null));

    internal static void RaiseBlockStart(Block block) => Guard(() => OnBlockStart?.Invoke(block), OnBlockStart);
    internal static void RaiseBlockEnd(Block block) => Guard(() => OnBlockEnd?.Invoke(block), OnBlockEnd);
    internal static void RaiseCommandExecute(Block block, Command command, int index, int count) =>
        Guard(() => OnCommandExecute?.Invoke(block, command, index, count), OnCommandExecute);

    static void Guard(Action raise, Delegate? listeners)
    {
        if (listeners is null) return;
        try
        {
            raise();
        }
        catch (Exception error)
        {
            RuntimeConsole.Exception(error, "listener of the story");
        }
    }
}
