using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Live;
using KRVBase;

namespace Fallowmere.Campaign;

/// <summary>Which deeds in battle are achievements. Some count only on the normal difficulty.</summary>
public sealed class CampaignAchievementManager
{
    const string Loses = "campaignTotalLoses", Kills = "campaignTotalKills";

    static readonly Dictionary<int, string> ByStage = new() { [4] = "79", [9] = "80", [14] = "81", [15] = "82" };
    static readonly string[] ByLimitBreak = ["91", "90", "88", "89"];

    static bool IsNormal => QLDataContainerManager.Instance is not { CurrentDifficulty: DIFFICULTIES.EASY };

    public void UnlockAchievementFirstCampaignAttempt() => UnlockAchievement("77");
    public void UnlockAchievementFirstCampaignLose() => UnlockAchievement("78");
    public void UnlockAchievementBarrierBreak() => UnlockAchievement("92");

    public void UnlockAchievementStageClear(int stage)
    {
        if (IsNormal && ByStage.TryGetValue(stage, out string? id)) UnlockAchievement(id);
    }

    /// <param name="skill">The number of its button.</param>
    public void UnlockAchievementUseLimitBreak(int skill)
    {
        if (ByLimitBreak.ElementAtOrDefault(skill) is { } id) UnlockAchievement(id);
    }

    public void TryUnlockAchievementHealTurn(int amount, bool wasFull)
    {
        if (amount >= 60 && IsNormal) UnlockAchievement("94");
        if (wasFull) UnlockAchievement("100");
    }

    public void TryUnlockAchievementLootTurn(int amount, bool targetHasBarrier)
    {
        if (amount >= 10_000 && IsNormal) UnlockAchievement("95");
        if (amount == 0 && !targetHasBarrier) UnlockAchievement("99");
    }

    public void TryUnlockAchievementDamageTurn(int damage)
    {
        if (damage >= 200 && IsNormal) UnlockAchievement("96");
    }

    public void UnlockAchievementCheeredOnOneEnemy(int enemiesDamaged)
    {
        if (enemiesDamaged == 1) UnlockAchievement("101");
    }

    public void UnlockAchievementMeetDuskmaw(int mob)
    {
        if (mob is 21 or 22) UnlockAchievement("87");
    }

    public void UnlockAchievementAccumulatedLoses() => Count(Loses, TrackedStats_Achievements.CAMPAIGN_DEATH, 10, "97");
    public void UnlockAchievement69Kills() => Count(Kills, TrackedStats_Achievements.CAMPAIGN_KILLS, 69, "98");

    static void Count(string counter, TrackedStats_Achievements stat, int goal, string id)
    {
        if (GameStateManager.Instance?.GamePlayer is not GamePlayer player) return;
        int count = 1 + (int.TryParse(Convert.ToString(player.GetData(counter), CultureInfo.InvariantCulture), CultureInfo.InvariantCulture, out int before) ? before : 0);
        player.SetData(counter, count);
        StatService.Instance?.AddToStat(stat);
        if (count >= goal) UnlockAchievement(id);
    }

    static void UnlockAchievement(string id)
    {
        if (GameUtility.GetGameData() is { } record && !record.IsAchievementUnlocked(id)) record.SetAchievementUnlocked(id);
    }
}
