using Plotwick;

namespace Fallowmere.Vn;

/// <summary>Reads a script into the flowchart of its object and starts the scene a frame later.</summary>
public sealed class KRVFlowchartExtension : Component
{
    /// <summary>Why the last conversion failed.</summary>
    public string Mistake { get; private set; } = "";

    /// <returns>False when a row could not be read: the scene does not start.</returns>
    public bool ParseFlowchartString(string text)
    {
        var flowchart = Object.Need<Flowchart>();
        var info = new ConverterInfo(flowchart);
        try
        {
            KRVCommandConverter.Convert(info, text);
        }
        catch (Exception error)
        {
            Mistake = $"row {info.Row}: {error.Message}";
            RuntimeConsole.Error("Error Parsing: " + Mistake);
            return false;
        }
        StartRoutine(PlayDelayed(flowchart));
        return true;
    }

    static IEnumerator<Wait> PlayDelayed(Flowchart flowchart)
    {
        yield return Wait.Frame;   // the characters that the rows name get ready
        VNManager.Instance?.CachePortraits(flowchart);
        VNManager.Instance?.StartVNScene(flowchart);
    }
}
