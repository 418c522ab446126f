using Plotwick;

namespace Fallowmere.Vn;

/// <summary>Sets a story variable; a name that begins with "GLOBAL" counts for all saves.</summary>
[KRVExtensionParseCall("setVariable", 4)]
public sealed class SetVNVariableCommand : Command
{
    string key = "", data = "";

    public override void SetConfig(CommandVariableBase row) => (key, data) = (row.Text(1), row.Text(3) == "" ? "1" : row.Text(3));

    public override void OnEnter()
    {
        VNDataManager.Instance?.SetData(key, data);
        Continue();
    }

    public override string GetSummary() => $"{key} = {data}";
}
