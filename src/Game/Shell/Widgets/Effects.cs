namespace Fallowmere.Shell;

/// <summary>Turns all the time, also while the game stands still, smoothly or by whole steps.</summary>
public sealed class AutoRotateScript : Component
{
    /// <summary>Degrees a second, against the clock.</summary>
    public float speed = 6;

    /// <summary>Degrees; 0 is smooth.</summary>
    public float step;

    float t;

    protected override void Tick()
    {
        t = (t + speed * Time.RealDelta) % 360;
        Object.LocalRotation = step > 0 ? MathF.Truncate(t / step) * step : t;
    }
}

/// <summary>Swings the alpha of its picture between a floor and 1.</summary>
public sealed class AlphaBounceScript : Component
{
    /// <summary>The floor.</summary>
    public float m_startPoint;

    /// <summary>Half turns of the swing: pi is one beat a second.</summary>
    public float m_AdditionalMagnitude = MathF.PI;

    float m_DeltaTime;

    protected override void Tick()
    {
        m_DeltaTime += Time.Delta * m_AdditionalMagnitude;
        if (Get<Drawable>() is { } picture)
            picture.Color = picture.Color with { A = m_startPoint + (1 - m_startPoint) * MathF.Abs(MathF.Sin(m_DeltaTime)) };
    }
}

/// <summary>Lets its picture breathe: fades it down and up again without end.</summary>
public sealed class BreathFadeAnimationsScript : Component
{
    const float Faintest = .3f, Breath = .7f;

    protected override void OnStarted()
    {
        if (Get<Drawable>() is { } picture)
            Tween.Value(Object, picture.Color.A, Faintest, Breath, alpha => picture.Color = picture.Color with { A = alpha }).Looping(pingPong: true);
    }
}

/// <summary>An outline that goes through a list of colours.</summary>
public sealed class MultiColorOutlineFadeEffect : Component
{
    public List<Color> m_Colors = [];
    public Outline? m_Outline;

    /// <summary>Seconds for the whole list.</summary>
    public float m_Duration = 1;

    Color defaultcolor;
    float time;
    bool isActive;

    protected override void OnStarted()
    {
        m_Outline ??= Get<Outline>();
        if (m_Outline is not null) defaultcolor = m_Outline.Color;
    }

    public void SetEffectActive(bool active)
    {
        isActive = active;
        if (!active && m_Outline is not null) m_Outline.Color = defaultcolor;
    }

    protected override void Tick()
    {
        if (!isActive || m_Outline is null || m_Colors.Count < 2) return;
        time = (time + Time.Delta / m_Duration) % 1;
        float place = time * m_Colors.Count;
        int now = Math.Min((int)place, m_Colors.Count - 1);
        m_Outline.Color = Color.Lerp(m_Colors[now], m_Colors[(now + 1) % m_Colors.Count], place - now);
    }
}

/// <summary>A sheet that comes up grows the last bit into its place.</summary>
public sealed class PopIn : Component
{
    const float Seconds = .3f, From = .92f;

    protected override void OnActivated()
    {
        Tween.Stop(Object, nameof(PopIn));
        Object.LocalScale = new(From);
        Tween.Scale(Object, System.Numerics.Vector2.One, Seconds).Eased(Ease.OutQuart).Named(nameof(PopIn)).InRealTime();
    }
}
