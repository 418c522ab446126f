/*
 * Gathers gold pots and strips enemies of their shields in one action. Perform plays the movement,
 * calls BreakBarriers and TakePots at its effect moment, and hands the gold over only when the
 * movement has ended. BreakBarriers leaves word in targetHasBarrier, which goes to AddGold and,
 * through Outcome, to those who listen for the end of the action.
 */
using System.Globalization;
using Fallowmere.Shell;
using static Fallowmere.Campaign.CampaignPreLevel3Skill;

namespace Fallowmere.Campaign;

/// <summary>What a fallen enemy leaves on the field until somebody picks it up.</summary>
public sealed record GoldPot(int gold, GoldPotAnimationController? goldPotAnimationController);

/// <summary>
/// The squire picks up some of the gold pots, and breaks every shield on the way: its holder loses his turn. The limit break brings
/// more pots, and twice their gold.
/// </summary>
public sealed class LootAction : CampaignAction
{
    const int BarrierRest = 2;
    const float Part = .3f, LimitBreakPart = .5f;
    static readonly Color Gold = new(1, .85f, .2f);

    bool targetHasBarrier;

    public override bool IsUltimateUnlocked => Stats is { Str: > 6, Int: > 6, Cha: > 6 };

    protected override object?[] Outcome => [this, targetHasBarrier];

    protected override IEnumerator<Wait> Perform()
    {
        // The action object is used again, so a shield broken in an earlier use must not count for
        // this one.
        targetHasBarrier = false;
        if (isLimitBreak)
        {
            Banter("ultimate_loot");
            yield return Source.Play(CampaignSpriteStates.LIMITBREAK_LOOT1).End;
            yield return Wait.For(LimitBreakPresentation.CutIn(CharacterPortrait.Squire, BGColor.Yellow));
            yield return Source.Play(CampaignSpriteStates.LIMITBREAK_LOOT2).Effect;
            yield return Wait.For(LimitBreakPresentation.Film(Battle, "loot"));
            yield return Wait.For(LimitBreakPresentation.ComeBack(Battle));
        }
        else PrintActionString();
        var movement = Source.Play(isLimitBreak ? CampaignSpriteStates.LIMITBREAK_LOOT3 : CampaignSpriteStates.LOOT);
        yield return movement.Effect;
        BreakBarriers();
        int loot = TakePots();
        Charge();
        yield return movement.End;

        Battle.AddGold(loot, targetHasBarrier);
        Battle.m_CampaignUIController?.SpawnInfoParticle(Source, loot.ToString(CultureInfo.InvariantCulture), Gold, state: 3);
        SoundService.Instance?.PlaySFX("SFX_cam_loot_cash");
        Source.Play(CampaignSpriteStates.IDLE);
        Battle.UpdateUI();
        Battle.OnLoot();
        if (isLimitBreak) Banter("after_ultimate_loot");
    }

    void BreakBarriers()
    {
        foreach (var foe in Foes)
        {
            if (foe.Statuses.FindStatusEffectObject(StatusEffect.Barrier) is not { } barrier) continue;
            targetHasBarrier = true;
            foe.Statuses.RemoveStatusEffect(barrier);
            // Overwrites whatever cooldown was left, even a longer one.
            if (foe.actions.OfType<BarrierAction>().FirstOrDefault() is { } action) action.CurrentCooldown = BarrierRest;
            Battle.characterTurnSequence.Remove(foe);
            foe.Play(CampaignSpriteStates.HURT);
        }
    }

    int TakePots()
    {
        var pots = Battle.goldpots;
        // Up to three pots give one at most, limit break or not; from four on the part is rounded
        // down: 7 pots give 2 (from 2.1), or 3 (from 3.5) in a limit break. With no pots the loot
        // is 0 and the action still runs to its end.
        int count = pots.Count < 4 ? Math.Min(pots.Count, 1) : (int)(pots.Count * (isLimitBreak ? LimitBreakPart : Part));
        long loot = 0;
        for (; count > 0; count--)
        {
            var pot = Chance.Rules.Pick(pots);
            // Taken out before the next pick, so that no pot counts twice.
            pots.Remove(pot);
            loot += pot.gold;
            if (Source.characterSpriteController is { } squire) pot.goldPotAnimationController.Live()?.CollectPot(squire.Object);
        }
        // The sum is a long, so that adding and doubling do not run over an int before the cap.
        return (int)Math.Min(isLimitBreak ? loot * 2 : loot, int.MaxValue);
    }
}
