using System.Numerics;

namespace Fallowmere.Vn;

/// <summary>Lets a portrait breathe: it grows and sinks a little around its pivot, along two curves.</summary>
public sealed class CharacterBreathingAnimation : Component
{
    /// <summary>Smaller changes cannot be seen, and would have every frame drawn anew.</summary>
    const float SmallestStep = .0002f;

    public float m_Duration = 5;

    /// <summary>What the scale gains, over the share of a breath from 0 to 1.</summary>
    public Curve? m_XAnimationCurveData, m_YAnimationCurveData;

    Vector2 m_InitialScale;
    float m_TimeCounter;
    bool m_IsActive = true;

    protected override void OnCreated()
    {
        m_InitialScale = Object.LocalScale;
        m_TimeCounter = GameLoop.Current.Host.Random.NextSingle() * m_Duration;   // people do not breathe in step
    }

    /// <summary>Off, it stands in its own size.</summary>
    public void SetActive(bool active)
    {
        m_IsActive = active;
        m_TimeCounter = 0;
        if (!active) Object.LocalScale = m_InitialScale;
    }

    protected override void Animate()
    {
        if (!m_IsActive || m_XAnimationCurveData is null || m_YAnimationCurveData is null) return;
        m_TimeCounter = (m_TimeCounter + Time.Delta) % m_Duration;
        float share = m_TimeCounter / m_Duration;
        var scale = m_InitialScale + new Vector2(Step(m_XAnimationCurveData.At(share)), Step(m_YAnimationCurveData.At(share)));
        if (scale != Object.LocalScale) Object.LocalScale = scale;
    }

    static float Step(float value) => MathF.Round(value / SmallestStep) * SmallestStep;
}
