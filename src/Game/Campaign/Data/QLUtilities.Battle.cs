using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Vn;

namespace Fallowmere;

// What training means in battle. All grows in two straight lines that meet at level 6, where the limit breaks begin.
public static partial class QLUtilities
{
    const int Bend = 6;

    static int Grown(int level, int start, float step, float steeper) =>
        start + (int)(step * Math.Min(level, Bend)) + (int)(steeper * Math.Max(0, level - Bend));

    /// <param name="strength">By default what the player has now.</param>
    public static int GetHP(CampaignCharacter character, PlayerStat? strength = null)
    {
        int level = LevelOf(strength, PlayerStats.STRENGTH);
        var easier = QLDataContainerManager.Instance?.CurrentMultipliers ?? new();
        return character == CampaignCharacter.DIZI
            ? (int)(Grown(level, 50, 20, 40) * easier.DiziHPMultiplier)
            : (int)(Grown(level, 2, 10, 20) * easier.SquireHPMultiplier);
    }

    /// <summary>Of the knight; the squire does not strike.</summary>
    public static int GetAtk(PlayerStat? charisma = null) => Grown(LevelOf(charisma, PlayerStats.CHARISMA), 25, 12.5f, 25);

    public static int GetHeal(CampaignCharacter character, PlayerStat? intelligence = null)
    {
        int level = LevelOf(intelligence, PlayerStats.INTELIGENCE);
        return character == CampaignCharacter.DIZI ? Grown(level, 5, 4, 8) : Grown(level, 1, 3, 5);
    }

    static int LevelOf(PlayerStat? stat, PlayerStats kind) => (stat ?? PlayerDataContainer.Instance?.GetStat(kind))?.Level ?? 0;

    /// <summary>The knight sets out in the morning, not on Saturdays, and not before the squire has been let go again.</summary>
    public static bool IsCampaignAvailable(DayStatuses time) =>
        time == DayStatuses.MORNING
        && TimeDataContainer.Instance?.CurrentDateTime.GetCurrentDay() != Days.SATURDAY
        && !(VNDataManager.Instance is { } story && story.GetBool("campafter") && !story.GetBool("campOpen"));
}
