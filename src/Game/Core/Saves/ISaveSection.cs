namespace Fallowmere.Core;

/// <summary>A service that keeps its state in a section of the global record.</summary>
public interface ISaveSection
{
    Dictionary<string, object?> ToDict();
    void FromDict(Dictionary<string, object?> section);
}
