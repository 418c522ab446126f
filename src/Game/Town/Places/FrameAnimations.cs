using System.Numerics;

namespace Fallowmere.Town;

/// <summary>Plays pictures one after another on the image beside it, which gets its own one back when this ends.</summary>
public sealed class FrameByFrameAnimation : Component
{
    public List<Sprite> m_Frames = [];

    /// <summary>Otherwise the whole object goes after the last picture.</summary>
    public bool isLooping = true;
    public float m_SecondsForNextFrame = .1f;

    Routine? playing;
    Sprite? originalSprite;

    protected override void OnActivated()
    {
        originalSprite = Get<Image>()?.Sprite;
        RestartAnimation();
    }

    protected override void OnDeactivated()
    {
        playing?.Stop();
        if (Get<Image>() is { } image) image.Sprite = originalSprite;
    }

    public void PlayAnimationWithFrames(IEnumerable<Sprite>? frames)
    {
        if (frames is null) return;
        m_Frames = [.. frames];
        RestartAnimation();
    }

    public void RestartAnimation()
    {
        playing?.Stop();
        if (m_Frames.Count > 0 && IsActive) playing = StartRoutine(AnimationProcess());
    }

    IEnumerator<Wait> AnimationProcess()
    {
        do
        {
            foreach (var frame in m_Frames)
            {
                if (Get<Image>() is { } image) image.Sprite = frame;
                yield return Wait.Seconds(m_SecondsForNextFrame);
            }
        } while (isLooping);
        Object.Destroy();
    }
}

/// <summary>Moves its object up and down, as long as the button that it points at can be used.</summary>
public sealed class BobbingAnimation : Component
{
    public Button? m_Button;
    public float m_Duration = 2;

    /// <summary>Height over the share of one round.</summary>
    public Curve? m_AnimationCurveData;

    float m_TimeCounter, height;

    protected override void OnDeactivated()
    {
        Rise(0);
        m_TimeCounter = 0;
    }

    protected override void Tick()
    {
        if (m_AnimationCurveData is null || m_Button is { IsSwitchedOn: false }) return;
        m_TimeCounter = (m_TimeCounter + Time.Delta) % m_Duration;
        Rise(m_AnimationCurveData.At(m_TimeCounter / m_Duration));
    }

    /// <summary>From wherever somebody else, or the size of the window, has put it meanwhile.</summary>
    void Rise(float to)
    {
        Object.LocalPosition += new Vector2(0, to - height);
        height = to;
    }
}
