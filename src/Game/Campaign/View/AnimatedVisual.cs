using System.Numerics;
using Fallowmere.Shell;

namespace Fallowmere.Campaign;

/// <summary>
/// What the pictures of units have in common, in the field and on a canvas. They ask their state machine for a movement by the number
/// "NextState" (and "Reset", to break one off), and the machine tells "CurrentState" and calls the marks below.
/// </summary>
public abstract class AnimatedVisual : UnitVisual
{
    protected const string JumpState = "JUMP (State 16)";
    protected const float FadeSpeed = 2.25f;
    const float PitchStep = .1f, LowestPitch = .1f;

    /// <summary>Seconds on the player's watch from one sound of somebody to the next, and how much they differ in pitch.</summary>
    const double BreathTime = 8;
    const float BreathPitch = .08f;

    static readonly Dictionary<HitType, string> HitEffects = new()
    {
        [HitType.Slash] = "Slash", [HitType.Bite] = "Bite", [HitType.LightPound] = "LightPunch", [HitType.HeavyPound] = "HeavyPunch",
    };

    public StateMachine animator = null!;   // each template names it
    public AnimationSpriteLoader? animationSpriteLoader;
    public bool isLookingRight;

    /// <summary>Of whatever flies off when it is struck: jelly, fur or buttons.</summary>
    public Color bloodColor = Color.White;
    public SceneObject? speechBubblePosition, hpBarPosition;
    public List<SceneObject> particlePoints = [];

    readonly Dictionary<string, SceneObject> particleObjects = [], animationParticleObjects = [];
    Routine? blinkingSpriteTask;
    double nextBreath;

    /// <summary>Whose marks are being told. In a long frame the machine has gone on already when the last of them come.</summary>
    CampaignSpriteStates told = CampaignSpriteStates.IDLE;

    public CampaignSpriteStates m_CurrentState => (CampaignSpriteStates)animator.Get("CurrentState");
    public SceneObject SpeechBubbleReference => speechBubblePosition ?? Object;
    public Vector2 HPBarPosition => (hpBarPosition ?? Object).Position;

    public override bool IsReady => animationSpriteLoader is not { IsReady: false };

    /// <summary>What moves, and what is stuck to it.</summary>
    protected virtual SceneObject Middle => Object;

    /// <summary>Of the picture.</summary>
    protected abstract Color Tint { get; set; }

    protected override void OnCreated() => animator.StateEntered += _ => told = m_CurrentState;

    public override void ChangeState(CampaignSpriteStates newState, bool forceReset = false)
    {
        RemoveAllParticles(fromAnimation: true);
        var current = m_CurrentState;
        if (current != CampaignSpriteStates.IDLE && (current != newState || forceReset)) animator.Set("Reset", true);
        animator.Set("NextState", (int)newState);
    }

    /// <summary>As the machine's own jump goes on, so does this.</summary>
    protected IEnumerator<Wait> Jump(Vector2 from, Vector2 to, Action<Vector2> place)
    {
        ChangeState(CampaignSpriteStates.JUMP);
        yield return Wait.Until(() => animator.StateName == JumpState);
        while (animator.StateName == JumpState)
        {
            place(Vector2.Lerp(from, to, Math.Min(animator.NormalizedTime, 1)));
            yield return Wait.Frame;
        }
        place(to);
    }

    // ---- Marks of the clips ----

    public void OnEffect() => OnEffectEvent.Invoke();
    public void OnAnimationStart() => OnAnimationStartEvent.Invoke((int)told);
    public void OnAnimationEnd() => OnAnimationEndEvent.Invoke((int)told);

    /// <param name="text">A particle, and after a comma where on the unit.</param>
    public void SpawnAnimationParticle(string text)
    {
        if (text.Split(',') is not [{ Length: > 0 } name, .. var rest]) return;
        SpawnParticle(name, rest.Length == 0 ? -1 : int.TryParse(rest[0], out int index) ? index : 0, fromAnimation: true);
    }

    /// <summary>Whoever rages strikes with a deeper voice each time.</summary>
    public void PlaySFX(string sfx)
    {
        var rage = characterController?.Statuses.FindStatusEffectObject(StatusEffect.Ferocity);
        if (SoundService.Instance?.PlaySFX(sfx) is { } sound && rage is not null && characterController!.IsAlive)   // who rages is a unit
            sound.Pitch = MathF.Max(LowestPitch, 1 - PitchStep * (rage.stacks - 1));
    }

    /// <summary>
    /// What pleases once is a nuisance the hundredth time: nobody breathes at every blow, however quickly they fall, nor in each round of
    /// a movement that goes on and on. Only what is rare by itself is always heard.
    /// </summary>
    public void PlayVoice(string key)
    {
        if (voiceData?.voiceKeys.Find(voice => voice.key == key) is not { fileNames: { Count: > 0 } files } voice || animator.NormalizedTime >= 1) return;
        if (voice.rate < 1 && (Time.RealNow < nextBreath || Chance.Looks.NextSingle() >= voice.rate)) return;
        if (SoundService.Instance?.PlaySFX(Chance.Looks.Pick(files)) is not { } sound) return;
        sound.Pitch = 1 + (Chance.Looks.NextSingle() - .5f) * BreathPitch;
        nextBreath = Time.RealNow + BreathTime;
    }

    // ---- Particles ----

    Dictionary<string, SceneObject> Looping(bool fromAnimation) => fromAnimation ? animationParticleObjects : particleObjects;

    static SceneObject? Effect(string name) => Resources.Find<SceneObject>("Particles/Campaign/" + name);

    public override void SpawnParticle(string particleName, int particlePointIndex = -1, bool fromAnimation = false)
    {
        if (Effect(particleName) is not { } template || template.GetInChildren<ParticleSystem>(includeInactive: true) is not { } system) return;
        if (system.looping && Looping(fromAnimation).ContainsKey(particleName)) return;
        var particle = template.Copy(active: true);
        var place = particlePoints.ElementAtOrDefault(particlePointIndex) ?? Middle;
        particle.Position = place.Position;
        particle.Add<FollowTransform>().targetTransform = place;
        if (system.looping) Looping(fromAnimation)[particleName] = particle;
        else particle.Add<ParticleDestroy>();
    }

    public override void RemoveParticle(string particleName, bool fromAnimation = false)
    {
        if (Looping(fromAnimation).Remove(particleName, out var particle)) particle.Destroy();
    }

    public override void RemoveAllParticles(bool fromAnimation = false)
    {
        if (Looping(fromAnimation) is not { Count: > 0 } particles) return;
        foreach (var particle in particles.Values) particle.Destroy();
        particles.Clear();
    }

    protected override void OnRemoved()
    {
        RemoveAllParticles();
        RemoveAllParticles(fromAnimation: true);
    }

    /// <summary>The blow itself, what flies off, and sparks.</summary>
    public override void SpawnHitParticle(HitType type)
    {
        if (HitEffects.TryGetValue(type, out string? blow)) Burst(blow);
        if (Burst("Blood") is { } bits) (bits.Get<ParticleColorer>() ?? bits.Add<ParticleColorer>()).Init(bloodColor);
        Burst("Spark");
        BattleWeight.Instance?.Hit(type);
    }

    SceneObject? Burst(string name)
    {
        if (Effect(name)?.Copy(active: true) is not { } burst) return null;
        burst.Position = Vector2.Lerp(Middle.Position, SpeechBubbleReference.Position, .55f);
        if (isLookingRight) burst.LocalScale *= new Vector2(-1, 1);
        return burst;
    }

    // ---- Colour ----

    public override void BlinkSprite(Color blinkColor, float speed = 5, int blinkCount = 1)
    {
        blinkingSpriteTask?.Stop();
        Tint = Color.White;
        blinkingSpriteTask = StartRoutine(BlinkingSprite(blinkColor, speed, blinkCount));
    }

    IEnumerator<Wait> BlinkingSprite(Color blinkColor, float speed, int blinkCount)
    {
        for (float time = 0; time < blinkCount * 2; time += Time.Delta * speed)
        {
            float part = time % 2;
            Tint = Color.Lerp(Color.White, blinkColor, part < 1 ? part : 2 - part);
            yield return Wait.Frame;
        }
        Tint = Color.White;
    }
}
