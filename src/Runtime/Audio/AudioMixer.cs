namespace Fallowmere.Runtime;

/// <summary>One volume for all sources that are routed through it.</summary>
public sealed class AudioMixer : Component
{
    float decibels;

    internal List<AudioSource> Sources { get; } = [];
    internal float Gain => MathF.Pow(10, decibels / 20);

    /// <summary>0 changes nothing, -80 is silence.</summary>
    [Authored]
    public float Decibels
    {
        get => decibels;
        set
        {
            decibels = Math.Clamp(value, -80, 20);
            foreach (var source in Sources) source.ApplyGain();
        }
    }
}
