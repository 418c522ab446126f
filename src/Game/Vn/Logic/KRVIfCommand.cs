using Plotwick;

namespace Fallowmere.Vn;

/// <summary>An "if" row: a condition, followed by the call of its block. An empty condition holds.</summary>
public class KRVIfCommand : Condition
{
    string conditionToParse = "";

    public override void SetConfig(CommandVariableBase row)
    {
        conditionToParse = row.Text(1);
        if (conditionToParse != "" && MyParser.Read(conditionToParse, out var mistake) is null)
            row.Wrong(1, $"a condition: {mistake}", false);
    }

    public override bool EvaluateCondition()
    {
        if (conditionToParse == "") return true;
        bool holds = MyParser.Parse(conditionToParse);
        // A scene replayed from the gallery takes the branches that it took then.
        if (VNDataManager.Instance is not { HasTargetSceneData: true } data) return holds;
        if (ParentBlock.CommandList.ElementAtOrDefault(CommandIndex + 1) is not Call call) return holds;
        return data.blockPath.Contains(call.TargetBlock.BlockName);
    }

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
