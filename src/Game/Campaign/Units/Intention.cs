namespace Fallowmere.Campaign;

/// <summary>What an enemy is about to do, as far as it can be seen before the player chooses.</summary>
/// <param name="Action">Null when it may be one of several, or nothing at all.</param>
/// <param name="Turns">How many it still spends getting ready; 0 when it acts in the coming one.</param>
public readonly record struct Intention(CampaignAction? Action, int Turns)
{
    /// <summary>Of its blow, at whom it would strike now.</summary>
    public int Damage => (Action as AttackAction)?.Threat ?? 0;

    /// <summary>Lets the enemies act in mind, one after the other and turn by turn, until this one has its turn.</summary>
    public static Intention Of(CampaignCharacterController unit)
    {
        var before = new List<CampaignAction>();
        int longest = unit.actions.Select(static action => action.CurrentCooldown).DefaultIfEmpty().Max();
        for (int turns = 0; turns <= longest; turns++)
            foreach (var other in unit.Battle.GetCharactersOfSide(unit.BattleSide))
            {
                var options = other.mobBehavior?.Options(turns, before) ?? [];
                if (other == unit && options.Count > 0) return new(options is [var only] ? only : null, turns);
                if (options.Count == 1) before.Add(options[0]);
            }
        return default;
    }
}
