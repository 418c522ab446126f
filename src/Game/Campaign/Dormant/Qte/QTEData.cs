namespace Fallowmere.Campaign;

/// <summary>The zone of a timing bar, in the middle of a bar from 0 to 1. The higher the amount, the wider it is.</summary>
public sealed class QTEStage
{
    public float amount, minOffset = .005f, maxOffset = .08f, maxAmount = 10;

    float HalfWidth => minOffset + (maxOffset - minOffset) * amount / maxAmount;

    public bool IsPointInArea(float point) => Math.Abs(point - .5f) <= HalfWidth;
    public float GetAreaBoundingPoint(bool isUpper) => isUpper ? .5f + HalfWidth : .5f - HalfWidth;
}

/// <summary>For a timing bar: from the fourth level on it has a second round, half as wide.</summary>
public sealed class ActionQTE3Data(float stat)
{
    const int TwoRounds = 3;

    public float stat { get; } = stat;
    public List<QTEStage> m_QTEStages { get; } = stat > TwoRounds ? [new() { amount = stat }, new() { amount = stat / 2 }] : [new() { amount = stat }];
}

/// <summary>For a ring: what it is worth to stop the needle between two angles.</summary>
[Authored]
public sealed class QTEPartition
{
    public float MinPoint, MaxPoint = 15, Multiplier = 1;
    public Color PartitionColor = new(0, 1, 0);
}

/// <summary>For a row of runners: when one starts, how fast it is in world units a second, and what it is worth.</summary>
[Authored]
public sealed class IndicatorData
{
    public float AppearanceTime, Multiplier = 1, Speed = 15;
    public Color qteColor = Color.White;
}

/// <summary>How well somebody did.</summary>
/// <param name="PartitionNumber">Of a ring, -1 when the needle met none.</param>
public sealed record QTEResult(int successCount, float multiplier, Color color, int PartitionNumber = -1)
{
    public static QTEResult At(IReadOnlyList<QTEPartition> partitions, float angle)
    {
        for (int i = 0; i < partitions.Count; i++)
            if (partitions[i] is var part && part.MinPoint <= angle && angle < part.MaxPoint) return new(1, part.Multiplier, part.PartitionColor, i);
        return new(0, 1, Color.Black);
    }
}
