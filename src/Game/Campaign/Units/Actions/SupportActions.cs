/*
 * Plays three moves that help a fighter's own side: taking blows for friends, cheering the knight
 * on and shielding. Each Perform steps through animations and applies its status on the way. Taunt
 * and cheer then hand a second routine to Battle.AddPendingAction, so Perform can end while the
 * squire keeps his pose. That routine waits for its own event or for Battle.HaveAllActed, then
 * brings him back to IDLE. The barrier leaves no such routine behind.
 */
using System.Numerics;
using Fallowmere.Shell;
using static Fallowmere.Campaign.CampaignPreLevel3Skill;

namespace Fallowmere.Campaign;

/// <summary>
/// The squire steps in front of his friends and takes their blows, down to his last HP. After the limit break each blow heals him. He
/// stays there while the others act.
/// </summary>
public sealed class TauntAction : CampaignAction
{
    /// <summary>Four forward, and out to the row of the knight, whom he covers.</summary>
    static readonly Vector2 Forward = new(4, -.7f);

    /// <summary>
    /// Scaled with the unit: at a world scale of 2 the step is (8, -1.4). Hold jumps by its
    /// negative, so both ways through Perform must have moved him by just this much.
    /// </summary>
    Vector2 InFront => Forward * Source.Object.WorldScale;

    public override bool IsUltimateUnlocked => Stats.Str > 6;
    /// <summary>
    /// At 1 HP he has nothing left to endure with, and Hold would count him beaten after the next
    /// blow. A limit break is allowed even then.
    /// </summary>
    public override bool IsReady(bool isLimitBreak) => base.IsReady(isLimitBreak) && (isLimitBreak || Stats.HP > 1);

    protected override IEnumerator<Wait> Perform()
    {
        if (isLimitBreak)
        {
            Banter("ultimate_taunt");
            Source.Play(CampaignSpriteStates.ENDURE);
            yield return Wait.For(LimitBreakPresentation.CutIn(CharacterPortrait.Squire, BGColor.Blue));
            yield return Source.Play(CampaignSpriteStates.LIMITBREAK_JUMP).End;
            // Moved at once, without a jump; Hold's jump back relies on this step.
            if (Source.characterSpriteController is { } visual) visual.Object.Position += InFront;
            yield return Wait.For(LimitBreakPresentation.Film(Battle, "taunt"));
            yield return Wait.For(LimitBreakPresentation.ComeBack(Battle));
            Protect();
            Source.Play(CampaignSpriteStates.ENDURE);
            yield break;
        }
        PrintActionString();
        yield return Source.Jump(InFront).End;
        var taunt = Source.Play(CampaignSpriteStates.TAUNT1);
        // Also passes when the movement ends without an effect mark, so the friends get their
        // protection either way.
        yield return taunt.Effect;
        Protect();
        yield return taunt.End;
        yield return Source.Play(CampaignSpriteStates.TAUNT2).End;
    }

    void Protect()
    {
        foreach (var friend in Friends)
            if (friend != Source) Apply(friend, StatusEffect.Protected, value1: 1, value2: isLimitBreak ? 1 : 0);
        if (isLimitBreak) Apply(Source, StatusEffect.Bravado);
        Charge();
        Battle.UpdateUI();
        Battle.AddPendingAction(this, Hold());
    }

    IEnumerator<Wait> Hold()
    {
        bool isBeaten = false;
        // Runs after each animation. Once a HURT has played out, 2 HP or more put him back into
        // ENDURE, while 1 or 0 end the wait below.
        void Endure(int state)
        {
            if (state != (int)CampaignSpriteStates.HURT) return;
            isBeaten = Stats.HP <= 1;
            if (!isBeaten) Source.Play(CampaignSpriteStates.ENDURE);
        }
        // Kept in a local so that Endure leaves the same event it joined. Without a picture it is
        // null, and only HaveAllActed ends the wait.
        var ends = Source.characterSpriteController?.OnAnimationEndEvent;
        ends?.Add(Endure);
        yield return Wait.Until(() => isBeaten || Battle.HaveAllActed);
        ends?.Remove(Endure);
        Source.Statuses.RemoveStatusEffect(Source.Statuses.FindStatusEffectObject(StatusEffect.Bravado));
        yield return Source.Jump(-InFront).End;
        if (isLimitBreak) Banter("after_ultimate_taunt");
        Source.Play(CampaignSpriteStates.IDLE);
    }
}

/// <summary>The squire's cheers let the knight strike all enemies at once. He acts after the enemies, just before the knight.</summary>
public sealed class CheerAction : CampaignAction
{
    public override bool IsUltimateUnlocked => Stats.Cha > 6;

    protected override IEnumerator<Wait> Perform()
    {
        var knight = Target = Battle.knight!;   // without him there is no battle
        PrintActionString();
        if (isLimitBreak) Banter("ultimate_cheer");
        yield return Source.Play(CampaignSpriteStates.JUMP_IN).End;
        // With Cha 6 he gets CHEER2 but no limit break yet, which takes 7.
        yield return Source.Play(isLimitBreak ? CampaignSpriteStates.CHEER3 : Stats.Cha > 5 ? CampaignSpriteStates.CHEER2 : CampaignSpriteStates.CHEER1).Effect;
        Apply(knight, StatusEffect.Cheered, value1: isLimitBreak ? 2 : 1, value2: isLimitBreak ? 1 : 0);
        Charge();
        Battle.UpdateUI();
        knight.characterSpriteController?.SpawnParticle("fxBuffRed");
        SoundService.Instance?.PlaySFX("SFX_cam_cheer_dizipowerup");
        Battle.AddPendingAction(this, CheerOn(knight));
    }

    /// <summary>Until the blow has fallen.</summary>
    IEnumerator<Wait> CheerOn(CampaignCharacterController knight)
    {
        bool hasStruck = false;
        void Hear() => hasStruck = true;
        knight.AttackDoneEvent += Hear;
        // A strike of many small blows raises the event once, after the last. HaveAllActed covers
        // a knight who never strikes.
        yield return Wait.Until(() => hasStruck || Battle.HaveAllActed);
        knight.AttackDoneEvent -= Hear;
        yield return Source.Play(CampaignSpriteStates.JUMP_OUT).End;
        Source.Play(CampaignSpriteStates.IDLE);
    }
}

/// <summary>Enemies put up shields that halve all damage until a loot breaks them.</summary>
public sealed class BarrierAction : CampaignAction
{
    public override bool IsReady(bool isLimitBreak) => base.IsReady(isLimitBreak) && WillBeReady(0, []);

    /// <summary>
    /// One barrier at a time for the whole side. The list holds what comrades are foreseen to do
    /// first, so a second caster's barrier isn't forecast after another's.
    /// </summary>
    public override bool WillBeReady(int turns, List<CampaignAction> before) =>
        base.WillBeReady(turns, before) && !before.Exists(static other => other is BarrierAction) && !Friends.Exists(friend => friend.Statuses.HasStatusEffectObject(StatusEffect.Barrier));

    protected override IEnumerator<Wait> Perform()
    {
        PrintActionString();
        var spell = Source.Play(CampaignSpriteStates.ABILITY);
        yield return spell.Effect;
        // ReceiveDamage multiplies by value1 and drops the fraction: 15 becomes 7.
        foreach (var friend in Friends) Apply(friend, StatusEffect.Barrier, value1: .5f, duration: 100);
        Battle.UpdateUI();
        yield return spell.End;
    }
}
