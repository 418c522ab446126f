using System.Numerics;
using Fallowmere.Shell;

namespace Fallowmere.Campaign;

public enum BattleSide { PLAYER, ENEMY }
public enum EnemyType { Slime, Wolf, Bandit }

/// <summary>A fighter: his numbers, what he can do, and what happens when he is struck. The spawner makes them.</summary>
public sealed class CampaignCharacterController : Component
{
    /// <summary>A blow that costs so much of somebody's HP is talked about.</summary>
    public const float CriticalPart = .2f;
    const float LowPart = .25f;
    static readonly Color HurtColor = new(1, .451f, .451f, 1);

    /// <summary>Unique in a battle; conditions name whom they concern by it.</summary>
    [NotAuthored] public int EntityID;
    [NotAuthored] public BattleSide BattleSide;
    [NotAuthored] public CampaignController Battle = null!;   // the spawner sets it before anyone sees the unit
    [NotAuthored] public CampaignCharacterData CharacterData = new();
    [NotAuthored] public List<CampaignAction> actions = [];
    [NotAuthored] public IMobBehavior? mobBehavior;
    [NotAuthored] public UnitVisual? characterSpriteController;
    [NotAuthored] public FieldPosition? fieldPosition;
    [NotAuthored] public HitType m_hitType;
    [NotAuthored] public EnemyType? m_enemyType;

    /// <summary>Players must guess how much it has left.</summary>
    [NotAuthored] public bool hideHP;

    /// <summary>The squire and the knight stay where they fall.</summary>
    [NotAuthored] public bool fadeOnDeath = true;

    /// <summary>The last one begun.</summary>
    [NotAuthored] public CampaignAction? CurrentCampaignAction;

    /// <summary>The unit, the damage taken, and who dealt it.</summary>
    public event Action<CampaignCharacterController, int, CampaignCharacterController?>? DamageReceivedEvent;

    /// <summary>The unit, the amount asked for, and its HP before.</summary>
    public event Action<CampaignCharacterController, int, int>? HealedEvent;

    /// <summary>After the blow has been seen; a killing one raises only the last.</summary>
    public event Action<CampaignCharacterController>? CriticalHitEvent, LowHPReachedEvent, OnDeathEvent;

    /// <summary>This unit's strike has been delivered.</summary>
    public event Action? AttackDoneEvent;
    public event Action<StatusEffect>? OnStatusEffectAppliedEvent;
    public event Action? OnChargeChangedEvent;

    Movement? hurt;
    bool isCritical, isLow, isUnderBarrage;

    public CharacterActiveStatusEffects Statuses => CharacterData.CharacterActiveStatusEffects;
    public bool IsAlive => CharacterData.IsAlive;
    public BattleSide GetOppositeSide => BattleSide == BattleSide.PLAYER ? BattleSide.ENEMY : BattleSide.PLAYER;

    /// <summary>Still reeling: what the blow has brought about is to come.</summary>
    public bool IsHurt => hurt is not null || isUnderBarrage;

    /// <summary>From the first moment on, as a boss is protected before it is seen.</summary>
    public void SetUp(CampaignCharacterData data)
    {
        CharacterData = data;
        Statuses.EffectApplied += Show;
        Statuses.EffectRemoved += Hide;
    }

    void Show(StatusEffect status)
    {
        if (status == StatusEffect.Barrier) characterSpriteController?.SpawnEffectAnimation("Barrier");
        else if (status == StatusEffect.Bravado) characterSpriteController?.SpawnEffectAnimation("SquireStand");
        else if (status == StatusEffect.Invulnerable) characterSpriteController?.SpawnParticle("fxArmor");
    }

    void Hide(StatusEffect status)
    {
        if (status == StatusEffect.Invulnerable) characterSpriteController?.RemoveParticle("fxArmor");
    }

    public Movement Play(CampaignSpriteStates state, bool forceReset = false) =>
        new(characterSpriteController, state, visual => visual.ChangeState(state, forceReset));

    public Movement Jump(Vector2 offset) => new(characterSpriteController, CampaignSpriteStates.JUMP, visual => visual.JumpToPosition(offset));

    // ---- Choosing ----

    public void InitializeBehavior() => mobBehavior?.Initialize(this);

    /// <summary>Nothing from the fallen, and from those who have nothing ready.</summary>
    public CampaignAction? GetAction() => IsAlive ? mobBehavior?.GetAction() : null;

    /// <summary>Enemies go for the knight, the two friends for the first enemy standing.</summary>
    public CampaignCharacterController? GetTarget()
    {
        var others = Battle.GetCharactersOfSide(GetOppositeSide, this);
        return BattleSide == BattleSide.ENEMY && others.Contains(Battle.knight!) ? Battle.knight : others.FirstOrDefault();
    }

    // ---- Striking and being struck ----

    public void Attack(CampaignCharacterController target, int damage)
    {
        target.ReceiveDamage(damage, m_hitType, this);
        AttackDoneEvent?.Invoke();
    }

    /// <summary>The same damage in many small blows.</summary>
    public void Attack(CampaignCharacterController target, int damage, int hitCount, float duration) =>
        target.StartRoutine(target.ReceiveMutlipleHits(damage, hitCount, duration, this));

    IEnumerator<Wait> ReceiveMutlipleHits(int damage, int hitCount, float duration, CampaignCharacterController attacker)
    {
        isUnderBarrage = true;
        for (int hit = 1; hit <= hitCount; hit++)
        {
            ReceiveDamage(damage / hitCount + (hit == hitCount ? damage % hitCount : 0), attacker.m_hitType);
            yield return hit < hitCount ? Wait.Seconds(duration / hitCount) : Wait.Frame;
        }
        isUnderBarrage = false;
        attacker.AttackDoneEvent?.Invoke();
    }

    public void ReceiveDamage(int damage, HitType hitType, CampaignCharacterController? sourceCharacter = null)
    {
        if (!IsAlive || Statuses.HasStatusEffectObject(StatusEffect.Invulnerable)) return;
        if (SoundOf(hitType) is { } sound) SoundService.Instance?.PlaySFX(sound);
        if (Statuses.FindStatusEffectObject(StatusEffect.Barrier) is { } barrier) damage = (int)(damage * barrier.value1);
        characterSpriteController?.SpawnHitParticle(hitType);

        float low = CharacterData.MaxHP * LowPart;
        isCritical |= damage >= CharacterData.MaxHP * CriticalPart;
        isLow |= CharacterData.HP > low && CharacterData.HP - damage < low;
        CharacterData.HP -= damage;

        bool isFirst = hurt is null;
        hurt = Play(CampaignSpriteStates.HURT, forceReset: true);
        characterSpriteController?.BlinkSprite(HurtColor);
        DamageReceivedEvent?.Invoke(this, damage, sourceCharacter);
        if (isFirst) StartRoutine(Recover());
    }

    static string? SoundOf(HitType type) => type switch
    {
        HitType.Slash => "SFX_cam_slimeslash_2",
        HitType.HeavyPound => "SFX_cam_slimeboss_impact",
        HitType.LightPound => "SFX_cam_slime_impact",
        _ => null,
    };

    /// <summary>One for all blows that come while the unit still reels from the first.</summary>
    IEnumerator<Wait> Recover()
    {
        for (Movement? last = null; last != hurt;)
        {
            last = hurt;
            yield return last!.End;   // ReceiveDamage has just set it
        }
        hurt = null;
        bool wasCritical = isCritical, wasLow = isLow;
        isCritical = isLow = false;
        if (!IsAlive)
        {
            OnDeathEvent?.Invoke(this);
            characterSpriteController?.RemoveAllParticles();
            yield return Play(CampaignSpriteStates.KO).End;
            if (fadeOnDeath) characterSpriteController?.FadeSprite();
        }
        else if (wasLow) LowHPReachedEvent?.Invoke(this);
        else if (wasCritical) CriticalHitEvent?.Invoke(this);
    }

    // ---- Help ----

    public void Heal(int amount)
    {
        int before = CharacterData.HP;
        CharacterData.HP = (int)Math.Min((long)before + amount, CharacterData.MaxHP);
        characterSpriteController?.SpawnParticle("fxHealBeam");
        SoundService.Instance?.PlaySFX("SFX_cam_heal");
        HealedEvent?.Invoke(this, amount, before);
    }

    public void ApplyStatusEffect(Effect effect)
    {
        if (Statuses.ApplyStatusEffect(effect)) OnStatusEffectAppliedEvent?.Invoke((StatusEffect)effect.stat);
    }

    public void AddCharge(int amount) => SetCharge(CharacterData.Charge + amount);

    public void SetCharge(int charge)
    {
        CharacterData.SetCharge(charge);
        OnChargeChangedEvent?.Invoke();
    }
}
