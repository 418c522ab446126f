namespace Fallowmere.Core;

/// <summary>What the squire can train. Saves hold the names.</summary>
public enum PlayerStats { STRENGTH, INTELIGENCE, CHARISMA }

/// <summary>The level of one trainable stat, and the experience on the way to the next.</summary>
public sealed class PlayerStat
{
    static readonly int[] requiredXPs = [20, 30, 40, 50, 100, 150, 200, 300, 360, 420, 0];

    public int MaxLevel = GameConstants.DEF_STAT_MAX_LVL;

    public PlayerStat() { }

    public PlayerStat(int level, int maxLevel, int currentExp) => (Level, MaxLevel, CurrentExp) = (level, maxLevel, currentExp);

    public int Level { get; set; }
    public int CurrentExp { get; set; }

    public bool isMaxLevel => Level == MaxLevel;

    /// <summary>0 at the highest level.</summary>
    public int RequiredExp => Level < MaxLevel ? requiredXPs[Level] : 0;

    /// <summary>May raise several levels. Never lowers one.</summary>
    public void AddExp(int toAdd)
    {
        CurrentExp += toAdd;
        while (RequiredExp != 0 && CurrentExp >= RequiredExp)
        {
            CurrentExp -= RequiredExp;
            Level++;
        }
    }

    public void SetValue(int lvl, int mlvl) => (Level, MaxLevel, CurrentExp) = (lvl, mlvl, 0);
}
