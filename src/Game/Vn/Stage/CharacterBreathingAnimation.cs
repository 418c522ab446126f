using System.Numerics;

namespace Fallowmere.Vn;

/// <summary>Lets a portrait breathe: it grows and sinks a little around its pivot, along two curves.</summary>
public sealed class CharacterBreathingAnimation : Component
{
    /// <summary>Smaller steps cannot be seen. Everybody takes them in the same frames, so that the others need not be drawn.</summary>
    const float StepsASecond = 5;

    public float m_Duration = 5;

    /// <summary>What the scale gains, over the share of a breath from 0 to 1.</summary>
    public Curve? m_XAnimationCurveData, m_YAnimationCurveData;

    Vector2 m_InitialScale;
    float m_TimeCounter;
    long step;
    bool m_IsActive = true;

    protected override void OnCreated()
    {
        m_InitialScale = Object.LocalScale;
        m_TimeCounter = Chance.Looks.NextSingle() * m_Duration;   // people do not breathe in step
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
        long now = (long)(Time.Now * StepsASecond);
        if (now == step) return;
        step = now;
        float share = m_TimeCounter / m_Duration;
        Object.LocalScale = m_InitialScale + new Vector2(m_XAnimationCurveData.At(share), m_YAnimationCurveData.At(share));
    }
}
