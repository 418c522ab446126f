using Fallowmere.Vn;

namespace Plotwick;

/// <summary>
/// One step of a story block. Its class carries the <see cref="KRVExtensionParseCallAttribute"/> with the row key that makes
/// it; <see cref="SetConfig"/> takes what the row says, when the script is read. When the story reaches it, one of
/// <see cref="OnEnter"/>, <see cref="DoOnSkip"/> and <see cref="DoOnInstaSkip"/> runs, by the reading mode. It never blocks:
/// what takes time returns at once and calls <see cref="Continue()"/> later.
/// </summary>
public abstract class Command
{
    /// <summary>Set when the command is added to its block.</summary>
    public Block ParentBlock { get; internal set; } = null!;

    /// <summary>The place in the block, from 0.</summary>
    public int CommandIndex { get; internal set; }

    /// <summary>The row of the script that made it, from 1.</summary>
    public int Row { get; internal set; }

    public bool IsExecuting { get; internal set; }

    /// <summary>The condition that it asks for; empty when it runs in any case.</summary>
    public virtual string Needs => "";

    /// <summary>The story does not go on after this command: it leaves the scene.</summary>
    public virtual bool LeavesScene => false;

    public Flowchart GetFlowchart() => ParentBlock.GetFlowchart();

    public virtual void SetConfig(CommandVariableBase row) { }

    /// <summary>Loads what it will show. All commands of a scene are asked before it starts.</summary>
    public virtual void CacheAssets() { }

    public abstract void OnEnter();
    public virtual void DoOnSkip() => OnEnter();
    public virtual void DoOnInstaSkip() => OnEnter();

    /// <summary>Just before the story goes on, or the block is ended by this command.</summary>
    public virtual void OnExit() { }

    /// <summary>Somebody else has ended the block while this command was waiting.</summary>
    public virtual void OnStopExecuting() { }

    /// <summary>The blocks that it may lead to.</summary>
    public virtual IEnumerable<Block> GetConnectedBlocks() => [];

    /// <summary>What it does, in a line for logs.</summary>
    public virtual string GetSummary() => "";

    public void Execute()
    {
        switch (VNManager.Instance?.CurrentDisplayMode)
        {
            case DisplayMode.INSTANT_SKIP: DoOnInstaSkip(); break;
            case DisplayMode.SKIP: DoOnSkip(); break;
            default: OnEnter(); break;
        }
    }

    /// <summary>The story goes on with the next command: at once when called while this one is being executed, else in the next frame.</summary>
    public void Continue()
    {
        if (IsExecuting) Continue(CommandIndex + 1);
    }

    public void Continue(int nextCommandIndex)
    {
        OnExit();
        ParentBlock.JumpTo(nextCommandIndex);
    }

    public void StopParentBlock()
    {
        OnExit();
        ParentBlock.Stop();
    }

    /// <summary>A routine of the flowchart: it ends with the scene.</summary>
    protected Routine StartRoutine(IEnumerator<Wait> steps) => GetFlowchart().StartRoutine(steps);

    /// <summary>What follows the steps comes also when they fail: the player must never be left in a scene that has stopped.</summary>
    protected void RunThen(IEnumerator<Wait> steps, Action following)
    {
        StartRoutine(Follow(StartRoutine(steps), following));

        static IEnumerator<Wait> Follow(Routine steps, Action following)
        {
            yield return Wait.For(steps);
            following();
        }
    }

    public override string ToString() => $"{GetType().Name} (row {Row}, block '{ParentBlock?.BlockName}')";
}
