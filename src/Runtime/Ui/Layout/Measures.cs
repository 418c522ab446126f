using System.Numerics;

namespace Fallowmere.Runtime;

public enum Axis { Horizontal, Vertical }

/// <summary>
/// How long something wants to be along one axis: never below <paramref name="Min"/>, <paramref name="Preferred"/> where
/// there is room, and a share of what is left over by <paramref name="Flexible"/>.
/// </summary>
public readonly record struct Extent(float Min, float Preferred, float Flexible = 0)
{
    public static Extent Largest(Extent a, Extent b) =>
        new(MathF.Max(a.Min, b.Min), MathF.Max(a.Preferred, b.Preferred), MathF.Max(a.Flexible, b.Flexible));
}

/// <summary>A component whose content has a size of its own, such as a text. The height is asked when the width is settled.</summary>
public interface IMeasured
{
    Extent Measure(Axis axis);
}

/// <summary>Where something stands in a larger rectangle.</summary>
public enum Alignment { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }

/// <summary>Free space inside the edges; in files one number, or left, top, right, bottom.</summary>
public readonly record struct Padding(float Left, float Top, float Right, float Bottom)
{
    public Padding(float all) : this(all, all, all, all) { }

    internal float Start(Axis axis) => axis == Axis.Horizontal ? Left : Top;
    internal float Sum(Axis axis) => axis == Axis.Horizontal ? Left + Right : Top + Bottom;
}

static class AxisMath
{
    public static float Along(this Vector2 vector, Axis axis) => axis == Axis.Horizontal ? vector.X : vector.Y;

    public static Vector2 With(this Vector2 vector, Axis axis, float value) =>
        axis == Axis.Horizontal ? vector with { X = value } : vector with { Y = value };

    /// <summary>0 at the left or top, 1 at the right or bottom.</summary>
    public static float Share(this Alignment alignment, Axis axis) =>
        (axis == Axis.Horizontal ? (int)alignment % 3 : (int)alignment / 3) / 2f;
}
