/*
 * Finds points along a path by share of its total length, using distances summed once in the
 * constructor.
 */
using System.Numerics;

namespace Fallowmere.Runtime;

/// <summary>A way through points, measured by its length.</summary>
public sealed class Polyline
{
    readonly Vector2[] points;
    /// <summary>
    /// Distance from the start to each point, never falling.
    /// </summary>
    readonly float[] reached;

    public Polyline(IReadOnlyList<Vector2> way)
    {
        if (way.Count == 0) throw new ArgumentException("a way needs at least one point", nameof(way));
        points = [.. way];
        reached = new float[points.Length];
        for (int i = 1; i < points.Length; i++) reached[i] = reached[i - 1] + Vector2.Distance(points[i - 1], points[i]);
    }

    public float Length => reached[^1];

    public Vector2 At(float share)
    {
        float distance = Math.Clamp(share, 0, 1) * Length;
        // Stretches without length are skipped, which avoids dividing by zero. With lengths 3 and
        // 4, a share of .5 is 3.5, an eighth into the second.
        for (int i = 1; i < points.Length; i++)
            if (distance <= reached[i] && reached[i] > reached[i - 1])
                return Vector2.Lerp(points[i - 1], points[i], (distance - reached[i - 1]) / (reached[i] - reached[i - 1]));
        return points[^1];
    }
}
