using System.Numerics;
using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Campaign;

/// <summary>Gives blows their weight: time holds its breath, and the picture shakes.</summary>
public sealed class BattleWeight : LastEnabled<BattleWeight>
{
    const float Pause = .07f, HeavyPause = .12f, Stillness = .08f;

    float left, pace;

    protected override void OnDeactivated()
    {
        if (left > 0) Time.Scale = pace;
        left = 0;
    }

    public void Hit(HitType type)
    {
        bool isHeavy = type == HitType.HeavyPound;
        if (left <= 0)
        {
            pace = Time.Scale;
            Time.Scale *= Stillness;
        }
        left = isHeavy ? HeavyPause : Pause;
        if (Camera.Main is not { } camera) return;
        Tween.Finish(camera.Object, nameof(BattleWeight));   // the next shake begins at rest
        Tween.Shake(camera.Object, new Vector2(isHeavy ? .22f : .1f), isHeavy ? .45f : .25f).Named(nameof(BattleWeight));
    }

    protected override void Tick()
    {
        if (left <= 0) return;
        left -= Time.RealDelta;
        if (left <= 0) Time.Scale = pace;
    }
}

/// <summary>Flies off a beaten enemy, lies on the ground, and flies to whoever loots it.</summary>
public sealed class GoldPotAnimationController : Component
{
    public enum State { None, Drop, Collect }

    /// <summary>Where it lands: so far aside and up or down at most, beside the offset.</summary>
    public Vector2 range = new(2, .1f), offset = new(0, -.5f);
    public float maxTime = .5f, height = 1.6f;
    public StateMachine? animator;

    Vector2 initialPosition, targetPosition;
    SceneObject? targetTransform;
    float timer;
    State state;

    public void Init() => DropPot();

    public void DropPot()
    {
        static float Aside(float range) => (Chance.Looks.NextSingle() * 2 - 1) * range;
        initialPosition = Object.Position;
        targetPosition = initialPosition + offset + new Vector2(Aside(range.X), Aside(range.Y));
        (timer, state) = (0, State.Drop);
    }

    public void CollectPot(SceneObject target)
    {
        (initialPosition, targetTransform) = (Object.Position, target);
        (timer, state) = (0, State.Collect);
    }

    protected override void Tick()
    {
        if (state == State.None) return;
        timer = Math.Min(timer + Time.Delta, maxTime);
        float part = timer / maxTime;
        if (state == State.Collect) targetPosition = targetTransform.Live()?.Position + Vector2.UnitY ?? targetPosition;
        Object.Position = Vector2.Lerp(initialPosition, targetPosition, part) + new Vector2(0, height * 4 * part * (1 - part));
        if (part < 1) return;
        if (state == State.Collect) Object.Destroy();
        else animator?.Set("Land", true);
        state = State.None;
    }
}

/// <summary>A bubble around a unit, as long as its barrier holds.</summary>
public sealed class ShieldAnimationController : Component
{
    public StateMachine animator = null!;   // its template names it
    public SceneObject? breakParticle;

    CampaignCharacterController? character;

    public void Init(CampaignCharacterController unit)
    {
        character = unit;
        unit.DamageReceivedEvent += OnDamageReceived;
        unit.Statuses.EffectRemoved += OnStatusRemoved;
        SoundService.Instance?.PlaySFX("BarrierAppearSFX");
    }

    void OnDamageReceived(CampaignCharacterController unit, int damage, CampaignCharacterController? source)
    {
        animator.Set("Reset", true);
        if (!unit.IsAlive)
        {
            Break();
            return;
        }
        SoundService.Instance?.PlaySFX("ShieldHitSFX");
        animator.Set("State", 1);
    }

    void OnStatusRemoved(StatusEffect status)
    {
        if (status == StatusEffect.Barrier) Break();
    }

    void Break()
    {
        breakParticle?.SetActive(true);
        SoundService.Instance?.PlaySFX("BarrierBreakSFX");
        animator.Set("State", 2);
    }

    /// <summary>Of its breaking.</summary>
    public void AnimationEnd() => Object.Destroy();

    protected override void OnRemoved()
    {
        if (character is null) return;
        character.DamageReceivedEvent -= OnDamageReceived;
        character.Statuses.EffectRemoved -= OnStatusRemoved;
    }
}

/// <summary>The squire's fighting spirit stands behind him while he dares everybody.</summary>
public sealed class SquireStandAnimationController : Component
{
    public StateMachine animator = null!;   // its template names it

    CampaignCharacterController? character;

    public void Init(CampaignCharacterController unit)
    {
        character = unit;
        unit.Statuses.EffectRemoved += OnStatusRemoved;
    }

    void OnStatusRemoved(StatusEffect status)
    {
        if (status == StatusEffect.Bravado) animator.Set("State", 1);
    }

    public void AnimationEnd() => Object.Destroy();

    protected override void OnRemoved()
    {
        if (character is not null) character.Statuses.EffectRemoved -= OnStatusRemoved;
    }
}

/// <summary>A number that jumps off a unit. Its state says whether it hurts (2) or is welcome (3).</summary>
public sealed class InfoParticleController : Component
{
    public StateMachine m_Animator = null!;   // its template names both
    public Label m_Text = null!;

    public void Init(string text, int state, Color color)
    {
        (m_Text.Text, m_Text.Color) = (text, color);
        m_Animator.Set("State", state);
    }

    /// <summary>At the end of its flight.</summary>
    public void Destroy() => Object.Destroy();
}

/// <summary>Tints all particles of an effect.</summary>
public sealed class ParticleColorer : Component
{
    public void Init(Color color)
    {
        foreach (var system in Object.GetAllInChildren<ParticleSystem>(includeInactive: true)) system.startColor = color;
    }
}

/// <summary>The ground on which a stage is fought. It comes when it is decoded, and the battle waits for it in the dark.</summary>
public sealed class BattleField : LastEnabled<BattleField>
{
    Sprite? place;

    public bool IsReady => place is not { IsReady: false };

    protected override void OnCreated()
    {
        place = CampaignDataContainer.Instance?.SelectedCampaignStage?.Picture;
        place?.Prepare();
    }

    /// <summary>Both sides are always seen. What is seen beyond the picture's edge makes it grow.</summary>
    protected override void Tick()
    {
        if (Camera.Main is not { } camera || Get<SpriteRenderer>() is not { } ground || place is not { IsReady: true } picture) return;
        if (ground.Sprite != picture) ground.Sprite = picture;
        float size = Canvas.ReferenceSize.Y / 2 / Canvas.UnitsPerWorld * Math.Max(1, Canvas.ReferenceSize.X / Canvas.ReferenceSize.Y / camera.Aspect);
        if (camera.Size != size) camera.Size = size;
        float height = size * 2 * Canvas.UnitsPerWorld, scale = Math.Max(1, Math.Max(height / picture.Size.Y, height * camera.Aspect / picture.Size.X));
        if (Object.LocalScale.X != scale) Object.LocalScale = new(scale);
    }
}
