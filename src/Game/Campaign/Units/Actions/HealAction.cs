/*
 * Restores health to the own side, either by a flat amount or by amounts that depend on who is
 * healed. Both actions wait for the effect moment of a movement before they heal. In HealAction
 * the plain and the limit-break path meet in HealFriends, which also settles the charge and
 * refreshes the display.
 */
using static Fallowmere.Campaign.CampaignPreLevel3Skill;

namespace Fallowmere.Campaign;

/// <summary>Heals the whole side a little, whoever does it.</summary>
public sealed class HealAllAction : CampaignAction
{
    const int Amount = 10;

    protected override IEnumerator<Wait> Perform()
    {
        PrintActionString();
        var spell = Source.Play(CampaignSpriteStates.ABILITY);
        yield return spell.Effect;
        foreach (var friend in Friends) friend.Heal(Amount);
        Battle.UpdateUI();
        yield return spell.End;
    }
}

/// <summary>Heals the whole side. The limit break heals twice as much, and some more at the end of the next turns.</summary>
public sealed class HealAction : CampaignAction
{
    const int RegenerationTurns = 3;

    public override bool IsUltimateUnlocked => Stats.Int > 6;

    /// <summary>Of units other than the two friends.</summary>
    public int GetHealAmount => Stats.Int + 1;

    /// <summary>
    /// Int 7, the lowest that unlocks the limit break, gives 10, and so does a forced one below
    /// that.
    /// </summary>
    int Regeneration => Stats.Int switch { 8 => 15, 9 => 20, 10 => 25, _ => 10 };

    protected override IEnumerator<Wait> Perform()
    {
        PrintActionString();
        if (isLimitBreak)
        {
            Banter("ultimate_heal");
            yield return Source.Play(CampaignSpriteStates.LIMITBREAK_HEAL1).End;
            yield return Wait.For(LimitBreakPresentation.CutIn(CharacterPortrait.Squire, BGColor.Green));
            yield return Source.Play(CampaignSpriteStates.LIMITBREAK_HEAL2).Effect;
            yield return Wait.For(LimitBreakPresentation.Film(Battle, "heal"));
            yield return Wait.For(LimitBreakPresentation.ComeBack(Battle));
            Banter("after_ultimate_heal");
            HealFriends();
            Source.Play(CampaignSpriteStates.IDLE);
            // Without this the ordinary movement would follow and HealFriends would run a second
            // time.
            yield break;
        }
        var movement = Source.Play(Source == Battle.squire ? CampaignSpriteStates.HEAL : CampaignSpriteStates.ABILITY);
        yield return movement.Effect;
        HealFriends();
        yield return movement.End;
    }

    void HealFriends()
    {
        foreach (var friend in Friends)
        {
            int amount = friend == Battle.squire ? QLUtilities.GetHeal(CampaignCharacter.SQUIRE)
                : friend == Battle.knight ? QLUtilities.GetHeal(CampaignCharacter.DIZI) : GetHealAmount;
            if (isLimitBreak)
                Apply(friend, StatusEffect.Regeneration, value1: Regeneration, duration: RegenerationTurns, number: StatusEffectObject.DisplayNumberType.Duration);
            // With Int 7 a unit other than the two friends gets 8, or 16 in a limit break.
            friend.Heal(isLimitBreak ? amount * 2 : amount);
        }
        // Once per use and after the loop, however many were healed.
        Charge();
        Battle.UpdateUI();
    }
}
