namespace Fallowmere.Campaign;

/// <summary>A needle goes round once; the coloured parts of the ring are worth stopping at.</summary>
public sealed class QTEPanelController : QTEWidget
{
    const float LastAngle = 240;

    public SceneObject needle = null!;   // its template names both

    /// <summary>Copied for each part of the ring.</summary>
    public Image part = null!;

    public List<QTEPartition> QTEPartitions = [];

    /// <summary>In which the needle is at its end.</summary>
    public float QTETime = 2;

    float time;

    float Angle => time / QTETime * LastAngle;

    protected override void Begin()
    {
        time = 0;
        foreach (var partition in QTEPartitions)
        {
            var sector = part.Object.Copy(part.Object.Parent, active: true);
            sector.Rotation = -partition.MinPoint;
            var picture = sector.Need<Image>();
            (picture.FillAmount, picture.Color) = ((partition.MaxPoint - partition.MinPoint) / 360, partition.PartitionColor);
            sector.SiblingIndex = part.Object.SiblingIndex;   // under the needle
        }
        IsRunning = true;
    }

    protected override void Tick()
    {
        if (!IsRunning) return;
        time += Time.RealDelta;
        needle.Rotation = -Math.Min(Angle, LastAngle);
        if (Angle > LastAngle) Judge(float.NegativeInfinity);
    }

    public override void Tap()
    {
        if (IsRunning) Judge(Angle);
    }

    void Judge(float angle)
    {
        var result = QTEResult.At(QTEPartitions, angle);
        Mark(result.successCount > 0, result.successCount > 0 ? FormattableString.Invariant($"x{result.multiplier}") : null);
        End(result);
    }
}
