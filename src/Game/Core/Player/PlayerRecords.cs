namespace Fallowmere.Core;

/// <summary>A named counter.</summary>
public sealed class TStat
{
    public string name = "";
    public int count;
}
