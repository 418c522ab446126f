namespace Fallowmere.Core;

/// <summary>The number of a layer from 1 to 31, and its bit.</summary>
public struct SingleLayer
{
    public int LayerIndex { get; private set; }
    public readonly int Mask => 1 << LayerIndex;

    /// <summary>Any other number changes nothing.</summary>
    public void Set(int index)
    {
        if (index is > 0 and < 32) LayerIndex = index;
    }
}
