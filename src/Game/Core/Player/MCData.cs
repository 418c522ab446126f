/*
 * Keeps the squire's three stats in one array indexed by the PlayerStats value, so the named
 * properties and GetStat hand out the same live objects, and experience added through one shows in
 * the others. Gold goes through a clamping setter, also when SetMCData replaces the whole state.
 */
using System.Globalization;

namespace Fallowmere.Core;

public class CharacterData
{
    public string CharacterName { get; set; } = "";
}

/// <summary>The squire: his name, his stats and his gold.</summary>
public sealed class MCData : CharacterData
{
    const int maxGold = int.MaxValue;

    /// <summary>
    /// One entry for each PlayerStats value, in enum order; a further value needs a further entry,
    /// or GetStat runs out of range.
    /// </summary>
    readonly PlayerStat[] stats = [new(), new(), new()];
    int gold;

    public PlayerStat StrengthStat => stats[(int)PlayerStats.STRENGTH];
    public PlayerStat IntelligenceStat => stats[(int)PlayerStats.INTELIGENCE];
    public PlayerStat CharismaStat => stats[(int)PlayerStats.CHARISMA];

    public float Strength => StrengthStat.Level;
    public float Intelligence => IntelligenceStat.Level;
    public float Charisma => CharismaStat.Level;

    public int Gold { get => gold; set => gold = Math.Clamp(value, 0, maxGold); }

    public PlayerStat GetStat(PlayerStats stat) => stats[(int)stat];

    /// <summary>
    /// Integer division drops the fraction: levels 3, 4 and 4 give 11 / 3 = 3, where
    /// GetAverageFloat gives about 3.67.
    /// </summary>
    public int GetAverage() => stats.Sum(stat => stat.Level) / stats.Length;
    public float GetAverageFloat() => stats.Sum(stat => stat.Level) / (float)stats.Length;

    /// <summary>"12/30", or "MAX".</summary>
    public string GetExpProgressString(PlayerStats stat) =>
        GetStat(stat) is { isMaxLevel: false } open ? string.Create(CultureInfo.InvariantCulture, $"{open.CurrentExp}/{open.RequiredExp}") : "MAX";

    /// <summary>Takes over levels, not experience.</summary>
    public void SetMCData(PlayerStat str, PlayerStat intel, PlayerStat cha, int gold)
    {
        // SetValue also sets CurrentExp to 0, so progress towards the next level is lost here.
        StrengthStat.SetValue(str.Level, str.MaxLevel);
        IntelligenceStat.SetValue(intel.Level, intel.MaxLevel);
        CharismaStat.SetValue(cha.Level, cha.MaxLevel);
        Gold = gold;
    }
}
