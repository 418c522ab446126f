/*
 * Holds the data of a turn-based fight (actions, timed buffs and characters), where a character's
 * effective stats are not stored but worked out on each read from a base value and the buffs in
 * its list.
 */
namespace Fallowmere.Campaign;

public enum Sides { LEFT, RIGHT }
public enum BattleStates { ACTION_SELECTION, WAIT_OTHER_ACTIONS, RESOLUTION, END }
public enum RPGSpriteStates { IDLE, ATTACK, DEFEND, ABILITY, HURT, KO }
public enum RPGStatBuffs { ATTACK, DEFENSE, SPEED }
public enum Action_Target { ALLY, ENEMY, SELF }
public enum Action_Target_Numbers { SINGLE, ALL }

/// <summary>Something that a character can do. The code says what it does: "Damage(Atk)", "Modify(Def, 0.5, 2)", or several with "|" between.</summary>
[Authored]
public sealed class RPGActionData
{
    public string Name = "", ActionString = "$u is doing something to $t", ActionCode = "Damage(Atk)";
    public Action_Target_Numbers ActionTargetNumber;
    public Action_Target ActionTargetType = Action_Target.ENEMY;
    public RPGSpriteStates SpriteNeeded = RPGSpriteStates.ABILITY;
}

/// <summary>Changes a value by a part of itself, for some turns.</summary>
public sealed class RPGBuffData(RPGStatBuffs stat, float modifier, int turns)
{
    public RPGStatBuffs rpgStatToBuff { get; } = stat;
    public float modifier { get; } = modifier;
    public int buffDuration { get; private set; } = turns;

    public void BuffUpdate() => buffDuration--;
}

[Authored]
public sealed class RPGCharacterData
{
    public string Name = "";
    public float HP = 100, MaxHP = 100, attack = 20, defense = 5, speed = 10;

    [NotAuthored] public List<RPGBuffData> buffs = [];

    public float Attack => With(RPGStatBuffs.ATTACK, attack);
    public float Defense => With(RPGStatBuffs.DEFENSE, defense);
    public float Speed => With(RPGStatBuffs.SPEED, speed);

    /// <summary>
    /// Each modifier takes its part of the base value, so buffs add up and do not compound: attack
    /// 20 with 0.5 and -0.25 gives 20 + 10 - 5 = 25. The turns left are not looked at; a buff
    /// counts while it is in the list.
    /// </summary>
    float With(RPGStatBuffs stat, float value) => value + buffs.Where(buff => buff.rpgStatToBuff == stat).Sum(buff => buff.modifier * value);
}
