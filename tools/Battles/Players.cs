using Fallowmere.Campaign;

namespace Fallowmere.Battles;

/// <summary>Ways to play. Each names the skill it chooses by its button.</summary>
public static class Players
{
    const int Taunt = 0, Loot = 1, Heal = 2, Cheer = 3;
    const float Slips = .15f;

    /// <summary>They never look at the field.</summary>
    public static readonly (string Name, Func<CampaignController, int> Choose)[] Blind =
    [
        ("random", battle => Ready(battle, Chance.Rules.Next(4))),
        ("cheer", InTurn(Cheer)),
        ("taunt, heal", InTurn(Taunt, Heal)),
        ("cheer, taunt, heal", InTurn(Cheer, Taunt, Heal)),
    ];

    public static readonly (string Name, Func<CampaignController, int> Choose)[] Seeing = [("sensible", Sensible), ("best", Best)];

    /// <summary>The same skills over and over.</summary>
    public static Func<CampaignController, int> InTurn(params int[] skills) => battle => Ready(battle, skills[battle.TurnsPassed % skills.Length]);

    /// <summary>Reads the signs and the bars, and presses the wrong button now and then.</summary>
    public static int Sensible(CampaignController battle) => Ready(battle, Chance.Rules.NextSingle() < Slips ? Chance.Rules.Next(4) : Look(battle));

    public static int Best(CampaignController battle) => Ready(battle, Look(battle));

    static int Look(CampaignController battle)
    {
        var foes = battle.GetCharactersOfSide(BattleSide.ENEMY);
        var (knight, squire) = (battle.knight!.CharacterData, battle.squire!.CharacterData);   // there is a battle
        int threat = Threat(foes, turns: 0), later = Threat(foes, turns: 1), heavy = knight.MaxHP / 4;
        bool isHeavy = threat >= heavy || threat >= knight.HP;
        if (battle.hasLimitBreakSkill && squire.Charge >= squire.MaxCharge && !battle.limitBreakMode)
        {
            int wish = squire.Str > 6 && isHeavy ? Taunt : squire.Int > 6 && knight.HP_Percentage < .5f ? Heal : squire.Cha > 6 && foes.Count > 1 ? Cheer : -1;
            if (wish >= 0) battle.OnLimitBreakButtonPressedHandler();
            if (wish >= 0) return wish;
        }
        if (foes.Exists(foe => foe.Statuses.HasStatusEffectObject(StatusEffect.Barrier))) return Loot;
        if (isHeavy) return squire.HP > 1 ? Taunt : Heal;
        if (squire.HP <= 1 && later >= heavy || squire.HP <= squire.MaxHP / 4 || knight.HP_Percentage < .4f) return Heal;
        if (foes.Count > 1) return Cheer;
        return battle.goldpots.Count > 0 ? Loot : knight.HP_Percentage < .8f ? Heal : Cheer;
    }

    /// <summary>As the signs over the enemies tell it.</summary>
    static int Threat(List<CampaignCharacterController> foes, int turns) => foes.Select(Intention.Of).Where(next => next.Turns == turns).Sum(next => next.Damage);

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
