namespace Fallowmere.Core;

/// <summary>The curves that several screens share: "content/resources/AnimationCurves/KEY.curve".</summary>
public static class AnimationCurveManager
{
    public const string
        BOBBING_BUTTON_ANIMATION_CURVE = "BobbingButtonAnimationCurve",
        CHARACTER_BREATHING_XSCALE_ANIMATION_CURVE = "CharacterBreathingXScaleAnimationCurve",
        CHARACTER_BREATHING_YSCALE_ANIMATION_CURVE = "CharacterBreathingYScaleAnimationCurve";

    /// <summary>Null when there is none. Read once.</summary>
    public static Curve? GetAnimationCurve(string key) => Resources.Load<Curve>("AnimationCurves/" + key);
}
