using Fallowmere.Campaign;

namespace Fallowmere.Battles;

/// <summary>Ways to play. Each names the skill it chooses by its button.</summary>
public static class Players
{
    const int Taunt = 0, Loot = 1, Heal = 2, Cheer = 3;
    const float Slips = .15f;

    public static readonly (string Name, Func<CampaignController, int> Choose)[] All = [("careless", Careless), ("sensible", Sensible), ("best", Best)];

    /// <summary>Attack is the best defence.</summary>
    public static int Careless(CampaignController battle) => Ready(battle, Cheer);

    /// <summary>Looks at the bars and reads the icons, and presses the wrong button now and then.</summary>
    public static int Sensible(CampaignController battle)
    {
        if (Chance.Rules.NextSingle() < Slips) return Ready(battle, Chance.Rules.Next(4));
        var foes = battle.GetCharactersOfSide(BattleSide.ENEMY);
        if (foes.Exists(HasBarrier)) return Ready(battle, Loot);
        float knight = battle.knight!.CharacterData.HP_Percentage, squire = battle.squire!.CharacterData.HP_Percentage;   // there is a battle
        if (knight < .45f) return Ready(battle, squire > .4f ? Taunt : Heal);
        if (foes.Count > 1) return Ready(battle, Cheer);
        if (knight < .8f || squire < .5f) return Ready(battle, Heal);
        return Ready(battle, battle.goldpots.Count > 0 ? Loot : Taunt);
    }

    /// <summary>Reckons with what is to come, and uses the limit breaks.</summary>
    public static int Best(CampaignController battle)
    {
        var foes = battle.GetCharactersOfSide(BattleSide.ENEMY);
        if (foes.Exists(HasBarrier)) return Ready(battle, Loot);
        var (knight, squire) = (battle.knight!.CharacterData, battle.squire!.CharacterData);   // there is a battle
        int threat = foes.Sum(Threat), heaviest = foes.Max(Threat), help = QLUtilities.GetHeal(CampaignCharacter.DIZI);
        if (battle.hasLimitBreakSkill && squire.Charge >= squire.MaxCharge)
        {
            int wish = squire.Cha > 6 && foes.Count > 1 && knight.HP > threat ? Cheer : squire.Int > 6 && knight.HP_Percentage < .6f ? Heal
                : squire.Str > 6 && threat > knight.MaxHP / 4 ? Taunt : -1;
            if (wish >= 0 && !battle.limitBreakMode) battle.OnLimitBreakButtonPressedHandler();
            if (wish >= 0) return Ready(battle, wish);
        }

        // The squire can always take one blow, however heavy; more of them only as long as he stands.
        int taken = squire.HP <= 1 ? 0 : squire.HP > threat ? threat : Math.Max(heaviest, squire.HP);
        if (knight.HP <= threat) return Ready(battle, taken > help ? Taunt : Heal);
        var targets = foes.FindAll(foe => !foe.Statuses.HasStatusEffectObject(StatusEffect.Invulnerable));
        int turns = targets.Count == 0 ? 0 : targets.Max(foe => 1 + (foe.CharacterData.HP - 1) / QLUtilities.GetAtk());
        if (targets.Count > 1 && knight.HP > threat * Math.Min(turns, 2)) return Ready(battle, Cheer);
        int missing = Math.Min(help, knight.MaxHP - knight.HP) + Math.Min(QLUtilities.GetHeal(CampaignCharacter.SQUIRE), squire.MaxHP - squire.HP);
        if (taken > missing && taken > help / 2) return Ready(battle, Taunt);
        if (missing > help / 2) return Ready(battle, Heal);
        return Ready(battle, battle.goldpots.Count > 0 ? Loot : foes.Count > 1 ? Cheer : Taunt);
    }

    static bool HasBarrier(CampaignCharacterController foe) => foe.Statuses.HasStatusEffectObject(StatusEffect.Barrier);

    static int Threat(CampaignCharacterController foe) =>
        foe.CharacterData.Atk << (int)(foe.Statuses.FindStatusEffectObject(StatusEffect.Ferocity)?.value1 ?? 0);

    /// <summary>This one if it can be used now, or another.</summary>
    static int Ready(CampaignController battle, int wish)
    {
        var actions = battle.squire!.actions;   // there is a battle
        foreach (int skill in new[] { wish, Cheer, Heal, Loot, Taunt })
            if (actions[skill].IsReady(battle.limitBreakMode)) return skill;
        battle.OnLimitBreakButtonPressedHandler();
        return -1;
    }
}
