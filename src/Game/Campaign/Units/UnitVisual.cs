using System.Numerics;

namespace Fallowmere.Campaign;

/// <summary>What a unit can be seen doing. The state machines of the units know the numbers.</summary>
public enum CampaignSpriteStates
{
    NONE, IDLE, ATTACK, HURT, KO, ENDURE, CHARGE, REVIVE, LOOT, CHEER1, CHEER2, CHEER3, HEAL, TAUNT1, TAUNT2, TAUNT3, JUMP, JUMP_IN, JUMP_OUT,
    CHARGEJUMP, ABILITY, ATTACK2, LIMITBREAK_JUMP, LIMITBREAK_HEAL1, LIMITBREAK_HEAL2, LIMITBREAK_LOOT1, LIMITBREAK_LOOT2, LIMITBREAK_LOOT3,
}

/// <summary>Sound and look of the blows that a unit deals.</summary>
public enum HitType { None, Slash, Bite, LightPound, HeavyPound }

/// <summary>
/// What the rules see of a unit's picture. They ask for a movement and go on at its marked moments; the rest is for the eye only. The
/// three events may be swapped for others, so whoever raises or hears them reads the field at that moment.
/// </summary>
public abstract class UnitVisual : Component
{
    [NotAuthored] public CampaignCharacterController? characterController;
    [NotAuthored] public MobVoiceGroup? voiceData;

    /// <summary>The blow lands, the potion works, the pots are grabbed.</summary>
    [NotAuthored] public GameEvent OnEffectEvent = new();

    /// <summary>With the number of the state.</summary>
    [NotAuthored] public IntValueEvent OnAnimationStartEvent = new(), OnAnimationEndEvent = new();

    /// <summary>Its pictures are there. The battle begins when those of all units are.</summary>
    public virtual bool IsReady => true;

    /// <param name="forceReset">Begin anew also when it is doing just that.</param>
    public abstract void ChangeState(CampaignSpriteStates newState, bool forceReset = false);

    /// <summary>Jumps so far from where it stands: state JUMP, with its end event when it has landed.</summary>
    public abstract void JumpToPosition(Vector2 offset);

    /// <param name="particlePointIndex">Where on the unit; -1 is its middle.</param>
    public virtual void SpawnParticle(string particleName, int particlePointIndex = -1, bool fromAnimation = false) { }
    public virtual void RemoveParticle(string particleName, bool fromAnimation = false) { }
    public virtual void RemoveAllParticles(bool fromAnimation = false) { }

    /// <summary>The aura of a stronger one of its kind.</summary>
    public virtual void ActivatePlusLevelParticle(int level) { }

    /// <summary>"Barrier" or "SquireStand": stays and watches the unit's conditions by itself.</summary>
    public virtual void SpawnEffectAnimation(string effectName) { }
    public virtual void SpawnHitParticle(HitType type) { }
    public virtual void BlinkSprite(Color blinkColor, float speed = 5, int blinkCount = 1) { }

    /// <summary>The fallen leave the field.</summary>
    public virtual void FadeSprite() { }

    /// <summary>For those who are summoned out of thin air.</summary>
    public virtual void SetAlpha(float alpha) { }
}
