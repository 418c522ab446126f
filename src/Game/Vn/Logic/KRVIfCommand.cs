using Plotwick;

namespace Fallowmere.Vn;

/// <summary>An "if" row: a condition, followed by the call of its block. An empty condition holds.</summary>
public class KRVIfCommand : Condition
{
    string conditionToParse = "";

    public override void SetConfig(CommandVariableBase row) => conditionToParse = row.Condition(1);

    public override string Needs => conditionToParse;

    public override bool EvaluateCondition() => Holds(conditionToParse, (ParentBlock.CommandList.ElementAtOrDefault(CommandIndex + 1) as Call)?.TargetBlock);

    /// <summary>A story seen again goes the way that its entry tells. Where that tells only the beginning, what the player has done decides.</summary>
    public static bool Holds(string condition, Block? target) => condition == ""
        || (target is not null && VNDataManager.Instance is { blockPath: { Count: > 1 } path } ? path.Contains(target.BlockName) : MyParser.Parse(condition));

    public override string GetSummary() => "if " + conditionToParse;
}

public sealed class KRVElIfCommand : KRVIfCommand
{
    public override bool IsElseIf => true;
}

/// <summary>Conditions that fail jump past it; reached from above, the branch was taken and the block ends.</summary>
public sealed class KRVElseCommand : Command
{
    public override void OnEnter() => StopParentBlock();
}

/// <summary>Where the block goes on when none of the conditions above has held.</summary>
[KRVExtensionParseCall("endIf")]
public sealed class KRVEndIfCommand : Command
{
    public override void OnEnter() => Continue();
}
