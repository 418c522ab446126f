/*
 * Holds the easing curves as delegates, taken directly from the fields or looked up by Find
 * through reflection, which gives null for an unknown name and is case-sensitive. Static fields
 * are set in textual order, so Default has to stay below the curve it copies.
 */
namespace Fallowmere.Runtime;

/// <summary>Easing curves: progress 0..1 in, progress out (some go past their ends on the way).</summary>
public static class Ease
{
    /// <summary>
    /// OutExpo needs its own case at 1, where the formula alone would stop at about .999.
    /// </summary>
    public static readonly Func<float, float>
        Linear = t => t,
        InQuad = t => t * t,
        OutQuad = t => 1 - (1 - t) * (1 - t),
        InOutQuad = t => t < .5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t),
        InCubic = t => t * t * t,
        OutCubic = t => 1 - MathF.Pow(1 - t, 3),
        InOutCubic = t => t < .5f ? 4 * t * t * t : 1 - 4 * MathF.Pow(1 - t, 3),
        OutQuart = t => 1 - MathF.Pow(1 - t, 4),
        InSine = t => 1 - MathF.Cos(t * MathF.PI / 2),
        OutSine = t => MathF.Sin(t * MathF.PI / 2),
        InOutSine = t => (1 - MathF.Cos(t * MathF.PI)) / 2,
        OutExpo = t => t >= 1 ? 1 : 1 - MathF.Pow(2, -10 * t),
        OutCirc = t => MathF.Sqrt(1 - (t - 1) * (t - 1)),
        InBack = t => 2.70158f * t * t * t - 1.70158f * t * t,
        OutBack = t => 1 + 2.70158f * MathF.Pow(t - 1, 3) + 1.70158f * MathF.Pow(t - 1, 2),
        OutBounce = Bounce;

    /// <summary>What a tween uses that names no curve.</summary>
    public static readonly Func<float, float> Default = OutExpo;

    /// <summary>By the name used in files.</summary>
    public static Func<float, float>? Find(string name) =>
        typeof(Ease).GetField(name)?.GetValue(null) as Func<float, float>;

    /// <summary>
    /// Four arcs of one parabola, each later one shifted to its own middle and raised. For .5 the
    /// second arm makes t about -.045 and returns about .766.
    /// </summary>
    static float Bounce(float t) => t switch
    {
        < 1 / 2.75f => 7.5625f * t * t,
        < 2 / 2.75f => 7.5625f * (t -= 1.5f / 2.75f) * t + .75f,
        < 2.5f / 2.75f => 7.5625f * (t -= 2.25f / 2.75f) * t + .9375f,
        _ => 7.5625f * (t -= 2.625f / 2.75f) * t + .984375f,
    };
}
