namespace Plotwick;

public enum ExecutionState { Idle, Executing }

/// <summary>A named part of a scene: commands that run one after the other.</summary>
public sealed class Block(Flowchart flowchart, string name)
{
    const int None = -1, PastTheEnd = int.MaxValue;

    readonly List<Command> commandList = [];
    int jumpToCommandIndex = None;
    int previousActiveCommandIndex = None;
    (Block Block, int Index)? following;

    public string BlockName => name;
    public IReadOnlyList<Command> CommandList => commandList;
    public ExecutionState State { get; private set; }
    public Command? ActiveCommand { get; private set; }

    /// <summary>The message that starts this block; the entry block hears "StartScene".</summary>
    public string? StartMessage { get; set; }

    /// <summary>How often it has been started.</summary>
    public int ExecutionCount { get; private set; }

    /// <summary>The script row that begins a block.</summary>
    public static string BuildCommand(string name) => "createBlock\t" + name;

    public Flowchart GetFlowchart() => flowchart;
    public bool IsExecuting() => State == ExecutionState.Executing;

    /// <summary>The kind of command that was active before the present one; null at the first.</summary>
    public Type? GetPreviousActiveCommandType() =>
        previousActiveCommandIndex < 0 ? null : commandList[previousActiveCommandIndex].GetType();

    public void Add(Command command, bool asFirst = false)
    {
        command.ParentBlock = this;
        commandList.Insert(asFirst ? 0 : commandList.Count, command);
        for (int i = asFirst ? 0 : commandList.Count - 1; i < commandList.Count; i++) commandList[i].CommandIndex = i;
    }

    /// <summary>Starts from the first command. A block that is still at work ends its present command and begins anew.</summary>
    public void StartExecution()
    {
        if (IsExecuting()) Restart(0);
        else flowchart.ExecuteBlock(this);
    }

    /// <summary>Ends this block and starts another one in its place, within the same frame.</summary>
    public void GoTo(Block target, int index = 0)
    {
        if (target != this && target.IsExecuting()) target.Restart(index);   // it waits for a line that nobody will read
        else following = (target, index);
        JumpTo(PastTheEnd);
    }

    /// <summary>Ends the block after its present command.</summary>
    public void Stop()
    {
        if (ActiveCommand is { } active)
        {
            active.IsExecuting = false;
            active.OnStopExecuting();
        }
        JumpTo(PastTheEnd);
    }

    void Restart(int index)
    {
        following = (this, index);
        Stop();
    }

    internal void JumpTo(int index) => jumpToCommandIndex = index;

    // ---- For the flowchart that runs it ----

    internal bool IsWaiting => jumpToCommandIndex == None;

    internal void Begin(int index)
    {
        ExecutionCount++;
        State = ExecutionState.Executing;
        JumpTo(index);
        BlockSignals.RaiseBlockStart(this);
    }

    /// <summary>Makes the next command active; null at the end of the block.</summary>
    internal Command? TakeNext()
    {
        int index = jumpToCommandIndex;
        jumpToCommandIndex = None;
        previousActiveCommandIndex = ActiveCommand?.CommandIndex ?? None;
        if (ActiveCommand is { } done) done.IsExecuting = false;
        if (index >= commandList.Count) return null;
        ActiveCommand = commandList[index];
        ActiveCommand.IsExecuting = true;
        BlockSignals.RaiseCommandExecute(this, ActiveCommand, index);
        return ActiveCommand;
    }

    /// <summary>What comes in its place, if anything.</summary>
    internal (Block Block, int Index)? End()
    {
        State = ExecutionState.Idle;
        ActiveCommand = null;
        BlockSignals.RaiseBlockEnd(this);
        var next = following;
        following = null;
        return next;
    }
}
