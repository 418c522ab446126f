using System.Numerics;
using Fallowmere.Shell;

namespace Fallowmere.Campaign;

/// <summary>
/// The whole appearance of a unit. It asks its state machine for a movement by the number "NextState" (and "Reset", to break one off),
/// and the machine tells "CurrentState" and calls the marks below. The body may run to its target; the object itself stays in its place.
/// </summary>
public sealed class CharacterSpriteController : UnitVisual
{
    const string JumpState = "JUMP (State 16)";
    const float FadeSpeed = 2.25f, PitchStep = .1f, LowestPitch = .1f, Gap = .35f;
    const int FrontRow = 30;

    static readonly Dictionary<HitType, string> HitEffects = new()
    {
        [HitType.Slash] = "Slash", [HitType.Bite] = "Bite", [HitType.LightPound] = "LightPunch", [HitType.HeavyPound] = "HeavyPunch",
    };

    public StateMachine animator = null!;   // each template names it
    public SpriteRenderer characterSpriteRenderer = null!;   // likewise
    public SpriteRenderer? shadow;
    public AnimationSpriteLoader? animationSpriteLoader;

    /// <summary>What runs to the target.</summary>
    public SceneObject? body;

    /// <summary>Half the width of the figure in world units: where others stop.</summary>
    public float girth = 1;
    public bool isLookingRight;

    /// <summary>Of whatever flies off when it is struck: jelly, fur or buttons.</summary>
    public Color bloodColor = Color.White;
    public SceneObject? speechBubblePosition, hpBarPosition;
    public List<SceneObject> particlePoints = [], PlusLevelParticles = [];

    readonly Dictionary<string, SceneObject> particleObjects = [], animationParticleObjects = [];
    Routine? blinkingSpriteTask;
    Vector2 goal;

    /// <summary>Whose marks are being told. In a long frame the machine has gone on already when the last of them come.</summary>
    CampaignSpriteStates told = CampaignSpriteStates.IDLE;

    public CampaignSpriteStates m_CurrentState => (CampaignSpriteStates)animator.Get("CurrentState");
    public SceneObject SpeechBubbleReference => speechBubblePosition ?? Object;

    public Vector2 HPBarPosition => (hpBarPosition ?? Object).Position;

    /// <summary>Behind the back, where neither the face nor the attacker nor any words are.</summary>
    public Vector2 NumberPosition => Vector2.Lerp(Object.Position, SpeechBubbleReference.Position, .35f) - new Vector2((girth * Object.WorldScale.X + Gap) * (isLookingRight ? 1 : -1), 0);

    public override bool IsReady => animationSpriteLoader is not { IsReady: false };

    /// <summary>How much of the way to the target the body has gone, for the clips.</summary>
    public float Approach { set { if (body is not null) body.LocalPosition = goal * value; } }

    protected override void OnCreated() => animator.StateEntered += _ => told = m_CurrentState;
    protected override void OnStarted() => StandInRow(0);

    // ---- Movements ----

    public override void ChangeState(CampaignSpriteStates newState, bool forceReset = false)
    {
        RemoveAllParticles(fromAnimation: true);
        var current = m_CurrentState;
        if (current != CampaignSpriteStates.IDLE && (current != newState || forceReset)) animator.Set("Reset", true);
        animator.Set("NextState", (int)newState);
        bool attacks = newState is CampaignSpriteStates.ATTACK or CampaignSpriteStates.ATTACK2 or CampaignSpriteStates.CHARGEJUMP;
        if (attacks) goal = WayToTarget();
        StandInRow(attacks ? FrontRow : 0);
    }

    Vector2 WayToTarget()
    {
        if (characterController?.CurrentCampaignAction?.Target?.characterSpriteController.Live() is not CharacterSpriteController target || target == this) return default;
        var there = target.Object.Position - new Vector2((girth * Object.WorldScale.X + target.girth * target.Object.WorldScale.X + Gap) * (isLookingRight ? 1 : -1), 0);
        return Object.ToLocal(there);
    }

    /// <summary>Who stands farther down stands in front; who attacks stands before all.</summary>
    void StandInRow(int ahead)
    {
        int order = ahead - (int)MathF.Round(Object.Position.Y * 10);
        if (characterSpriteRenderer.SortingOrder == order) return;
        foreach (var part in Object.GetAllInChildren<WorldDrawable>(includeInactive: true)) part.SortingOrder = order;
    }

    public override void JumpToPosition(Vector2 offset) => StartRoutine(Jump(offset));

    IEnumerator<Wait> Jump(Vector2 offset)
    {
        var from = Object.Position;
        ChangeState(CampaignSpriteStates.JUMP);
        yield return Wait.Until(() => animator.StateName == JumpState);
        while (animator.StateName == JumpState)
        {
            Object.Position = from + offset * Math.Min(animator.NormalizedTime, 1);
            yield return Wait.Frame;
        }
        Object.Position = from + offset;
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

    public void PlayVoice(string key)
    {
        if (voiceData?.voiceKeys.Find(voice => voice.key == key) is { fileNames: { Count: > 0 } files })
            SoundService.Instance?.PlaySFX(Chance.Looks.Pick(files));
    }

    // ---- Particles ----

    Dictionary<string, SceneObject> Looping(bool fromAnimation) => fromAnimation ? animationParticleObjects : particleObjects;

    static SceneObject? Effect(string name) => Resources.Find<SceneObject>("Particles/Campaign/" + name);

    public override void SpawnParticle(string particleName, int particlePointIndex = -1, bool fromAnimation = false)
    {
        if (Effect(particleName) is not { } template || template.GetInChildren<ParticleSystem>(includeInactive: true) is not { } system) return;
        if (system.looping && Looping(fromAnimation).ContainsKey(particleName)) return;
        var particle = template.Copy(active: true);
        var place = particlePoints.ElementAtOrDefault(particlePointIndex) ?? body ?? Object;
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

    public override void ActivatePlusLevelParticle(int level) => PlusLevelParticles.ElementAtOrDefault(level - 1)?.SetActive(true);

    public override void SpawnEffectAnimation(string effectName)
    {
        if (characterController is null || Resources.Find<SceneObject>("CampaignPrefabs/" + effectName) is not { } template) return;
        var effect = template.Copy(body ?? Object, active: true);
        foreach (var part in effect.GetAllInChildren<WorldDrawable>(includeInactive: true)) part.SortingOrder = characterSpriteRenderer.SortingOrder;
        effect.Get<ShieldAnimationController>()?.Init(characterController);
        if (effect.Get<SquireStandAnimationController>() is not { } spirit) return;
        effect.SiblingIndex = 0;   // behind him
        spirit.Init(characterController);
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
        burst.Position = Vector2.Lerp((body ?? Object).Position, SpeechBubbleReference.Position, .55f);
        if (isLookingRight) burst.LocalScale *= new Vector2(-1, 1);
        return burst;
    }

    // ---- Colour ----

    public override void BlinkSprite(Color blinkColor, float speed = 5, int blinkCount = 1)
    {
        blinkingSpriteTask?.Stop();
        characterSpriteRenderer.Color = Color.White;
        blinkingSpriteTask = StartRoutine(BlinkingSprite(blinkColor, speed, blinkCount));
    }

    IEnumerator<Wait> BlinkingSprite(Color blinkColor, float speed, int blinkCount)
    {
        for (float time = 0; time < blinkCount * 2; time += Time.Delta * speed)
        {
            float part = time % 2;
            characterSpriteRenderer.Color = Color.Lerp(Color.White, blinkColor, part < 1 ? part : 2 - part);
            yield return Wait.Frame;
        }
        characterSpriteRenderer.Color = Color.White;
    }

    public override void FadeSprite()
    {
        foreach (var aura in PlusLevelParticles) aura.SetActive(false);
        StartRoutine(FadeOut());
    }

    IEnumerator<Wait> FadeOut()
    {
        while (characterSpriteRenderer.Color.A > 0)
        {
            SetAlpha(characterSpriteRenderer.Color.A - FadeSpeed * Time.Delta);
            yield return Wait.Frame;
        }
    }

    public override void SetAlpha(float alpha)
    {
        alpha = Math.Clamp(alpha, 0, 1);
        characterSpriteRenderer.Color = characterSpriteRenderer.Color.WithAlpha(alpha);
        if (shadow is not null) shadow.Color = shadow.Color.WithAlpha(alpha);
    }
}
