using System.Numerics;
using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>
/// Many small pictures that are born, fly and fade. Lengths are in own space, so the object's scale sizes the whole effect.
/// Ranges are written as "least,most". It begins anew with each activation.
/// </summary>
public sealed class ParticleSystem : WorldDrawable
{
    const int ColorSteps = 16;   // over a life; each distinct tint costs a filter

    const float HeadStartStep = .05f;

    struct Particle
    {
        public Vector2 Position, Speed;
        public float Age, Life, Size, Angle, Spin;
        public Color Color;
    }

    /// <summary>None draws a disc.</summary>
    public Sprite? texture;

    protected internal override void DecodeAhead() => texture?.Prepare();

    /// <summary>New ones a second, and those that come at once at the beginning of each round.</summary>
    public float rate;
    public int burst;

    /// <summary>Length of a round. Without looping, nothing new comes after the first.</summary>
    public float duration = 1;
    public bool looping;

    public Vector2 life = new(1);
    public Vector2 speed = new(1);
    public Vector2 size = new(1);

    /// <summary>Where they fly to, in degrees against the clock from the right, and how far to both sides.</summary>
    public float direction = 90;
    public float spread = 180;

    /// <summary>The box around the object's place in which they are born.</summary>
    public Vector2 area;

    /// <summary>Downward pull, in lengths a second squared.</summary>
    public float gravity;

    /// <summary>First angle, and degrees a second.</summary>
    public Vector2 angle;
    public Vector2 spin;

    public Color startColor = Color.White;

    /// <summary>Multiplied in towards the end of a life.</summary>
    public Color endColor = Color.White;

    /// <summary>Factors over a life, from 0 to 1.</summary>
    public Curve? sizeOverLife;
    public Curve? alphaOverLife;

    /// <summary>Those under way stay where they are when the object moves.</summary>
    public bool staysInWorld;

    /// <summary>Adds light instead of covering.</summary>
    public bool glows;

    public float simulationSpeed = 1;

    /// <summary>Moves only now and then, together with all else that is slow.</summary>
    public bool slow;

    /// <summary>Seconds that have already passed when it is first seen: snow does not begin to fall with the scene.</summary>
    public float headStart;

    Particle[] particles = new Particle[16];
    int count;
    float clock, due, waiting;
    bool hasBegun;

    /// <summary>Something flies, or is still to come.</summary>
    public bool IsAlive => count > 0 || looping || !hasBegun || clock < duration && rate > 0;

    /// <summary>Moves all towards a point of the world; those that reach it are gone.</summary>
    public void Pull(Vector2 target, float distance)
    {
        if (!staysInWorld)
        {
            target = Object.ToLocal(target);
            distance /= Object.WorldScale.X;
        }
        for (int i = count - 1; i >= 0; i--)
        {
            var way = target - particles[i].Position;
            if (way.Length() <= distance) particles[i] = particles[--count];
            else particles[i].Position += Vector2.Normalize(way) * distance;
        }
        Changed();
    }

    protected internal override void OnActivated()
    {
        count = 0;
        clock = due = 0;
        hasBegun = false;
    }

    protected internal override void Animate()
    {
        float seconds = Time.Delta * simulationSpeed;
        if (seconds <= 0 || !IsAlive) return;
        if (slow)
        {
            waiting += seconds;
            if (!Time.IsSlowFrame) return;
            (seconds, waiting) = (waiting, 0);
        }
        if (!hasBegun)
        {
            hasBegun = true;
            Emit(burst);   // only now: whoever copied the effect has placed and coloured it meanwhile
            for (float left = headStart; left > 0; left -= HeadStartStep) Step(HeadStartStep);
        }
        Step(seconds);
        Changed();
    }

    void Step(float seconds)
    {
        Move(seconds);
        if (looping || clock < duration)
        {
            due += rate * (looping ? seconds : Math.Min(seconds, duration - clock));
            int now = (int)due;
            due -= now;
            Emit(now);
        }
        clock += seconds;
        if (looping && duration > 0)
            for (; clock >= duration; clock -= duration) Emit(burst);
    }

    void Move(float seconds)
    {
        var pull = new Vector2(0, -gravity * seconds * (staysInWorld ? Object.WorldScale.Y : 1));
        for (int i = count - 1; i >= 0; i--)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
            {
                particle = particles[--count];
                continue;
            }
            particle.Speed += pull;
            particle.Position += particle.Speed * seconds;
            particle.Angle += particle.Spin * seconds;
        }
    }

    void Emit(int number)
    {
        if (count + number > particles.Length) Array.Resize(ref particles, Math.Max(particles.Length * 2, count + number));
        var toWorld = Object.WorldMatrix;
        for (int i = 0; i < number; i++)
        {
            var (sin, cos) = MathF.SinCos((direction + Between(-spread, spread)) * MathF.PI / 180);
            var particle = new Particle
            {
                Position = new Vector2(Between(-.5f, .5f), Between(-.5f, .5f)) * area,
                Speed = new Vector2(cos, sin) * Between(speed.X, speed.Y),
                Life = Between(life.X, life.Y),
                Size = Between(size.X, size.Y),
                Angle = Between(angle.X, angle.Y),
                Spin = Between(spin.X, spin.Y),
                Color = startColor,
            };
            if (staysInWorld)
            {
                particle.Position = Vector2.Transform(particle.Position, toWorld);
                particle.Speed = Vector2.TransformNormal(particle.Speed, toWorld);
                particle.Size *= Object.WorldScale.X;
            }
            particles[count++] = particle;
        }
    }

    static float Between(float least, float most) => least + (most - least) * Chance.Looks.NextSingle();

    float WidthOf(in Particle particle) => particle.Size * (sizeOverLife?.At(particle.Age / particle.Life) ?? 1);

    /// <summary>Around those that are there now; where they were is known from the last picture.</summary>
    protected internal override SKRect? Reach
    {
        get
        {
            float diagonal = texture is null ? .5f : .5f * texture.Size.Length() / texture.Size.X;
            var reach = SKRect.Empty;
            for (int i = 0; i < count; i++)
            {
                ref readonly var particle = ref particles[i];
                float half = WidthOf(particle) * diagonal;
                var box = new SKRect(particle.Position.X - half, -particle.Position.Y - half, particle.Position.X + half, -particle.Position.Y + half);
                reach = i == 0 ? box : SKRect.Union(reach, box);
            }
            return !staysInWorld || count == 0 ? reach
                : Matrix3x2.Invert(Object.WorldMatrix, out var toOwn) ? Renderer.PointingDown(toOwn).MapRect(reach) : SKRect.Empty;
        }
    }

    protected internal override void Draw(DrawContext context)
    {
        var canvas = context.Canvas;
        if (staysInWorld)
        {
            if (!Matrix3x2.Invert(Object.WorldMatrix, out var toOwn)) return;
            canvas.Concat(Renderer.PointingDown(toOwn));
        }
        for (int i = 0; i < count; i++)
        {
            ref readonly var particle = ref particles[i];
            float age = particle.Age / particle.Life, width = WidthOf(particle);
            var color = particle.Color * Color * Color.Lerp(Color.White, endColor, MathF.Round(age * ColorSteps) / ColorSteps);
            color = color with { A = color.A * (alphaOverLife?.At(age) ?? 1) };
            if (color.A <= 0 || width <= 0) continue;
            int before = canvas.Save();
            canvas.Translate(particle.Position.X, -particle.Position.Y);
            if (particle.Angle != 0) canvas.RotateDegrees(-particle.Angle);
            var paint = texture is null ? context.Paint(color) : context.TintPaint(color);
            if (glows) paint.BlendMode = SKBlendMode.Plus;
            if (texture is null) canvas.DrawCircle(0, 0, width / 2, paint);
            else
            {
                float height = width * texture.Size.Y / texture.Size.X;
                context.DrawSprite(texture, SKRect.Create(-width / 2, -height / 2, width, height), paint);
            }
            canvas.RestoreToCount(before);
        }
    }
}
