/*
 * Holds only enumerations: the stats of a battle and its two allied units.
 */
namespace Fallowmere.Campaign;

/// <summary>What the battles reckon with.</summary>
public enum CharacterStat
{
    Strength, Intelligence, Charisma, RP, AverageTownStats, DamageResistanceRate, DamageResistanceNormalRate, DamageResistanceBossRate,
    AttackUp, AttackUpNormalRate, AttackUpBossRate, LifeStealRate, GoldLootRate, WaveHPRecovery,
}

/// <summary>
/// Choose looks up base HP by this, and scales attack for DIZI alone.
/// </summary>
public enum CampaignCharacter { SQUIRE, DIZI }
