using static Fallowmere.Campaign.CampaignPreLevel3Skill;

namespace Fallowmere.Campaign;

/// <summary>
/// One strike at one target, unless somebody steps before it. A cheered knight strikes all enemies; after a limit-break cheer each of
/// them ten times.
/// </summary>
public sealed class AttackAction : CampaignAction
{
    const int BarrageHits = 10, MaxDoublings = 12;
    const float BarrageTime = 1;

    protected override IEnumerator<Wait> Perform()
    {
        Target = Source.GetTarget();
        if (Target is null) yield break;
        var cheer = Source.Statuses.FindStatusEffectObject(StatusEffect.Cheered);
        var protection = StepBefore();
        int damage = Source == Battle.knight ? QLUtilities.GetAtk() : Stats.Atk;
        if (cheer is not null) damage = (int)(damage * cheer.value1);
        damage <<= Doublings(Target);
        if (Attribute == "stack") Rage(Target);
        PrintActionString();

        if (cheer is null)
        {
            yield return Source.Play(CampaignSpriteStates.ATTACK).End;
            Source.AddCharge(ChargeIncrease);
            Strike(damage, protection);
            yield return Wait.Until(() => !Target.IsHurt);
        }
        else if (cheer.value2 > 0) yield return Wait.For(LimitBreak(damage));
        else
        {
            yield return Source.Play(CampaignSpriteStates.ATTACK2).End;
            Source.AddCharge(ChargeIncrease);
            var victims = Foes;
            foreach (var victim in victims) Source.Attack(victim, damage);
            yield return Recovered(victims);
        }
        Battle.UpdateUI();
    }

    /// <summary>What the next blow would do to its target, as it stands now.</summary>
    public int Threat => Source.GetTarget() is { } target ? Stats.Atk << Doublings(target) : 0;

    /// <summary>Each further strike at the same target does twice the damage.</summary>
    int Doublings(CampaignCharacterController target) =>
        Attribute == "stack" && Source.Statuses.FindStatusEffectObject(StatusEffect.Ferocity) is { } ferocity && ferocity.targetID == target.EntityID
            ? Math.Min((int)MathF.Ceiling(ferocity.value1), MaxDoublings) : 0;   // or the number would run over

    static Wait Recovered(List<CampaignCharacterController> victims) => Wait.Until(() => !victims.Exists(victim => victim.IsHurt));

    /// <summary>Whoever protects the target takes its place, as long as he can stand.</summary>
    StatusEffectObject? StepBefore()
    {
        if (Target!.Statuses.FindStatusEffectObject(StatusEffect.Protected) is not { } protection) return null;   // Perform has found a target
        if (Battle.FindCharacter(protection.sourceID) is not { IsAlive: true } protector) return null;
        if (protector.CharacterData.HP <= 1 && protection.value2 != 1) return null;
        Target = protector;
        return protection;
    }

    void Rage(CampaignCharacterController target)
    {
        if (Source.Statuses.FindStatusEffectObject(StatusEffect.Ferocity) is { } ferocity)
        {
            if (ferocity.targetID == target.EntityID)
            {
                ferocity.value1++;
                ferocity.stacks++;
                ferocity.duration = 5;
                return;
            }
            Source.Statuses.RemoveStatusEffect(ferocity);
        }
        Source.ApplyStatusEffect(new()
        {
            effectType = 3, stat = (int)StatusEffect.Ferocity, value1 = 1, duration = 5, stacks = 1, targetID = target.EntityID, sourceID = Source.EntityID,
            displayNumberType = (int)StatusEffectObject.DisplayNumberType.Stacks,
        });
    }

    void Strike(int damage, StatusEffectObject? protection)
    {
        if (!Target!.IsAlive) return;   // Perform has found a target
        if (Target.Statuses.HasStatusEffectObject(StatusEffect.Bravado))
        {
            Target.Heal(damage);
            damage = 0;
        }
        else if (protection is not null) damage = Math.Min((int)(protection.value1 * damage), Target.CharacterData.HP - 1);
        Source.Attack(Target, damage);
    }

    IEnumerator<Wait> LimitBreak(int damage)
    {
        Source.Play(CampaignSpriteStates.CHARGE);
        yield return Wait.For(LimitBreakPresentation.CutIn(CharacterPortrait.Knight, BGColor.Red));
        Source.Play(CampaignSpriteStates.CHARGEJUMP);
        yield return Wait.For(LimitBreakPresentation.Film(Battle, "cheer"));
        Source.AddCharge(ChargeIncrease);
        var victims = Foes;
        foreach (var victim in victims) Source.Attack(victim, damage, BarrageHits, BarrageTime);
        yield return Wait.For(LimitBreakPresentation.ComeBack(Battle));   // the blows fall while the white clears
        yield return Recovered(victims);
        Source.Play(CampaignSpriteStates.IDLE);
        Banter("after_ultimate_attack");
    }
}
