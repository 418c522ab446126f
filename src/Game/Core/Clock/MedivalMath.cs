namespace Fallowmere.Core;

/// <summary>Rounding to steps of a size, at least 1.</summary>
public static class MedivalMath
{
    public static int FLOOR(int num, int significance) => Math.Max(1, num / significance * significance);

    /// <summary>A number that already is a step goes on to the next one.</summary>
    public static int CEIL(int num, int significance) => Math.Max(1, (num / significance + 1) * significance);
}
