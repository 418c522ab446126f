namespace Fallowmere.Campaign;

/// <summary>The request to apply a status to a battle unit. Items carry some too, which nothing applies.</summary>
public sealed class Effect
{
    public int effectType, statType, stat;
    public float value1, value2;
    public int duration, targetID, sourceID, stacks, displayNumberType;
}
