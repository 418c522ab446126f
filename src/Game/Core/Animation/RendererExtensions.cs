using System.Numerics;

namespace Fallowmere.Core;

/// <summary>Whether something on a canvas can be seen within the rectangle of another, such as a row in its scrolling window.</summary>
public static class RendererExtensions
{
    const float Rounding = .001f;

    public static bool IsFullyVisibleFrom(this SceneObject shown, SceneObject target) => CountCornersVisibleFrom(shown, target) == 4;
    public static bool IsVisibleFrom(this SceneObject shown, SceneObject target) => CountCornersVisibleFrom(shown, target) > 0;

    static int CountCornersVisibleFrom(SceneObject shown, SceneObject target)
    {
        Rect rect = shown.EnsureRect(), window = target.EnsureRect();
        Vector2 low = target.ToWorld(window.Min), high = target.ToWorld(window.Max);
        int seen = 0;
        foreach (var corner in (ReadOnlySpan<Vector2>)[rect.Min, new(rect.Min.X, rect.Max.Y), rect.Max, new(rect.Max.X, rect.Min.Y)])
        {
            var at = shown.ToWorld(corner);
            if (at.X >= low.X - Rounding && at.Y >= low.Y - Rounding && at.X <= high.X + Rounding && at.Y <= high.Y + Rounding) seen++;
        }
        return seen;
    }
}
