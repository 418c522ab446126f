namespace Fallowmere.Campaign;

/// <summary>How a unit chooses what to do.</summary>
public interface IMobBehavior
{
    /// <summary>May be called twice.</summary>
    void Initialize(CampaignCharacterController unit);

    CampaignAction? GetAction();

    /// <summary>What it could do so many turns from now. When it is one thing, everybody can see it coming.</summary>
    /// <param name="before">What those on its side will have done by then.</param>
    List<CampaignAction> Options(int turns, List<CampaignAction> before) => [];
    void EndTurnUpdate() { }
}

/// <summary>The squire does what the player says.</summary>
public sealed class PlayerControlBehavior : IMobBehavior
{
    CampaignCharacterController? squire;

    public void Initialize(CampaignCharacterController unit) => squire = unit;
    public CampaignAction? GetAction() => squire?.Battle.selectedAction;
}

/// <summary>By chance, and more likely what it has not done for a while.</summary>
public class NormalBehavior : IMobBehavior
{
    protected CampaignCharacterController character = null!;   // Initialize comes first

    public virtual void Initialize(CampaignCharacterController unit) => character = unit;
    public virtual void EndTurnUpdate() { }
    public virtual List<CampaignAction> Options(int turns, List<CampaignAction> before) => character.actions.FindAll(action => action.WillBeReady(turns, before));

    public virtual CampaignAction? GetAction()
    {
        var ready = Options(0, []);
        if (ready.Count <= 1) return ready.FirstOrDefault();
        int left = Chance.Rules.Next(Math.Max(1, ready.Sum(action => action.CurrentSelectWeight)));
        var choice = ready.Find(action => (left -= action.CurrentSelectWeight) < 0) ?? ready[0];
        foreach (var action in character.actions)
            if (action != choice) action.CurrentSelectWeight += action.WeightIncrease;
        choice.CurrentSelectWeight = choice.ResetSelectionWeight;
        return choice;
    }
}

/// <summary>The first of its actions that helps: a barrier, a heal when somebody is wounded, or a blow.</summary>
public sealed class HealerBehaviour : IMobBehavior
{
    CampaignCharacterController character = null!;   // Initialize comes first

    public void Initialize(CampaignCharacterController unit) => character = unit;

    public CampaignAction? GetAction() => Options(0, []).FirstOrDefault();

    public List<CampaignAction> Options(int turns, List<CampaignAction> before) => [.. character.actions.Where(action => action switch
    {
        BarrierAction => action.WillBeReady(turns, before),
        HealAction heal => IsNeeded(heal, before.OfType<HealAction>().Sum(static other => other.GetHealAmount)),
        AttackAction => true,
        _ => false,
    }).Take(1)];

    bool IsNeeded(HealAction heal, int healed)
    {
        var friends = character.Battle.GetCharactersOfSide(character.BattleSide);
        return friends.Count > 1 && friends.Exists(friend => friend.CharacterData.MaxHP - friend.CharacterData.HP - healed > heal.GetHealAmount / 2);
    }
}

/// <summary>Calls for help whenever there is room for all whom it calls.</summary>
public class Boss1Behavior : NormalBehavior
{
    protected IEnumerable<CampaignCharacterController?> OtherPlaces => character.Battle.GetSidePositions(character.BattleSide)
        .Select(place => place.AssignedCharacterController.Live()).Where(unit => unit != character);

    protected virtual int NeededPlaces(SummonAction summon) => summon.MobIDs.Length;

    public override List<CampaignAction> Options(int turns, List<CampaignAction> before)
    {
        var ready = base.Options(turns, before);
        return ready.OfType<SummonAction>().FirstOrDefault(summon => summon.Calls.Count >= NeededPlaces(summon)) is { } call ? [call] : ready.FindAll(action => action is not SummonAction);
    }
}

/// <summary>Cannot be hurt while it has an escort, until it has called for help three times and stands alone.</summary>
public sealed class Boss2Behavior : Boss1Behavior
{
    const int Summons = 3;

    int summonSkillUsed;

    bool IsAlone => !OtherPlaces.Any(unit => unit is { IsAlive: true });

    public override void Initialize(CampaignCharacterController unit)
    {
        base.Initialize(unit);
        if (IsAlone || unit.Statuses.HasStatusEffectObject(StatusEffect.Invulnerable)) return;
        unit.ApplyStatusEffect(new() { effectType = 3, stat = (int)StatusEffect.Invulnerable, value1 = 1, duration = 999, sourceID = unit.EntityID });
    }

    public override CampaignAction? GetAction()
    {
        var action = base.GetAction();
        if (action is SummonAction) summonSkillUsed++;
        return action;
    }

    public override void EndTurnUpdate()
    {
        if (!IsAlone || character.Statuses.FindStatusEffectObject(StatusEffect.Invulnerable) is not { } cover) return;
        if (summonSkillUsed >= Summons) character.Statuses.RemoveStatusEffect(cover);
        else foreach (var call in character.actions.OfType<SummonAction>()) call.CurrentCooldown = 0;   // or there would be nobody to strike at
    }
}

/// <summary>Calls for help as soon as one place is free.</summary>
public sealed class Boss3Behavior : Boss1Behavior
{
    protected override int NeededPlaces(SummonAction summon) => 1;
}
