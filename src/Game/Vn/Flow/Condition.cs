namespace Plotwick;

/// <summary>
/// Goes on with the next command when it holds. Otherwise it looks for the next else-if, else or end, anywhere further down in
/// the block, and ends the block when there is none.
/// </summary>
public abstract class Condition : Command
{
    /// <summary>Tried only when the conditions before it have failed.</summary>
    public virtual bool IsElseIf => false;

    public abstract bool EvaluateCondition();

    public override void OnEnter()
    {
        // Reached from a command, the branch above was taken.
        bool isSettled = IsElseIf && ParentBlock.GetPreviousActiveCommandType()?.IsSubclassOf(typeof(Condition)) != true;
        if (isSettled) StopParentBlock();
        else if (EvaluateCondition()) Continue();
        else OnFalse();
    }

    void OnFalse()
    {
        var commands = ParentBlock.CommandList;
        for (int i = CommandIndex + 1; i < commands.Count; i++)
        {
            if (commands[i] is Fallowmere.Vn.KRVElseCommand or Fallowmere.Vn.KRVEndIfCommand) Continue(i + 1);
            else if (commands[i] is Condition { IsElseIf: true }) Continue(i);
            else continue;
            return;
        }
        StopParentBlock();
    }
}
