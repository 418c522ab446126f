using Fallowmere.Core;

namespace Fallowmere.Town;

/// <summary>Where the squire trains a skill. Registered only while it is shown.</summary>
public sealed class TrainingWindow2Handler : KRVSingletonBase<TrainingWindow2Handler>
{
    public PlayerStat? CurrentStat { get; private set; }
    public PlayerStats PlayerStatToTrain { get; private set; }
}
