namespace Fallowmere.Campaign;

/// <summary>What an enemy is about to do, as far as it can be seen before the player chooses.</summary>
/// <param name="Action">Null when it may be one of several, or nothing at all.</param>
/// <param name="Turns">How many it still spends getting ready; 0 when it acts in the coming one.</param>
public readonly record struct Intention(CampaignAction? Action, int Turns)
{
    /// <summary>Of its blow, at whom it would strike now.</summary>
    public int Damage => (Action as AttackAction)?.Threat ?? 0;

    public static Intention Of(CampaignCharacterController unit) => unit.mobBehavior?.Options switch
    {
        [var only] => new(only, 0),
        [] when unit.actions.MinBy(action => action.CurrentCooldown) is { } next => new(next, next.CurrentCooldown),
        _ => default,
    };
}
