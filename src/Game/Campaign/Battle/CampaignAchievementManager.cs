using Fallowmere.Core;
using Fallowmere.Live;
using KRVBase;

namespace Fallowmere.Campaign;

/// <summary>Which deeds in battle are achievements. Some count only on the normal difficulty.</summary>
public sealed class CampaignAchievementManager
{
    static readonly Dictionary<int, int> ByStage = new() { [4] = 79, [9] = 80, [14] = 81, [15] = 82 };
    static readonly int[] ByLimitBreak = [91, 90, 88, 89];

    /// <summary>Under which name each game keeps its own count. The account keeps the sum of all games, but one of them has to reach the number by itself.</summary>
    static readonly Dictionary<TrackedStats_Achievements, string> Totals = new()
    {
        [TrackedStats_Achievements.CAMPAIGN_DEATH] = "campaignTotalLoses",
        [TrackedStats_Achievements.CAMPAIGN_KILLS] = "campaignTotalKills",
    };

    static bool IsNormal => QLDataContainerManager.Instance is not { CurrentDifficulty: DIFFICULTIES.EASY };

    public void UnlockAchievementFirstCampaignAttempt() => Achievements.Unlock(77);
    public void UnlockAchievementFirstCampaignLose() => Achievements.Unlock(78);
    public void UnlockAchievementBarrierBreak() => Achievements.Unlock(92);

    public void UnlockAchievementStageClear(int stage)
    {
        if (IsNormal && ByStage.TryGetValue(stage, out int id)) Achievements.Unlock(id);
    }

    /// <param name="skill">The number of its button.</param>
    public void UnlockAchievementUseLimitBreak(int skill)
    {
        if (ByLimitBreak.ElementAtOrDefault(skill) is > 0 and var id) Achievements.Unlock(id);
    }

    public void TryUnlockAchievementHealTurn(int amount, bool wasFull)
    {
        if (amount >= 60 && IsNormal) Achievements.Unlock(94);
        if (wasFull) Achievements.Unlock(100);
    }

    public void TryUnlockAchievementLootTurn(int amount, bool targetHasBarrier)
    {
        if (amount >= 10_000 && IsNormal) Achievements.Unlock(95);
        if (amount == 0 && !targetHasBarrier) Achievements.Unlock(99);
    }

    public void TryUnlockAchievementDamageTurn(int damage)
    {
        if (damage >= 200 && IsNormal) Achievements.Unlock(96);
    }

    public void UnlockAchievementCheeredOnOneEnemy(int enemiesDamaged)
    {
        if (enemiesDamaged == 1) Achievements.Unlock(101);
    }

    public void UnlockAchievementMeetDuskmaw(int mob)
    {
        if (mob is 21 or 22) Achievements.Unlock(87);
    }

    public void UnlockAchievementAccumulatedLoses() => CountInGame(TrackedStats_Achievements.CAMPAIGN_DEATH);
    public void UnlockAchievement69Kills() => CountInGame(TrackedStats_Achievements.CAMPAIGN_KILLS);

    /// <summary>How far the present game is; null for what is not counted for each game.</summary>
    public static int? InThisGame(int id) => !Totals.TryGetValue((TrackedStats_Achievements)id, out string? total) ? null
        : (GameStateManager.Instance?.GamePlayer as GamePlayer)?.GetData(total) as int? ?? 0;

    static void CountInGame(TrackedStats_Achievements what)
    {
        if (GameStateManager.Instance?.GamePlayer is not GamePlayer game) return;
        StatService.Instance?.AddToStat(what);
        int count = InThisGame((int)what)!.Value + 1;   // the table has it
        game.SetData(Totals[what], count);
        if (AchievementService.Instance is { } service && count >= service.GetAchievementThreshold((int)what)) service.UnlockAchievement((int)what);
    }

    public void CountLoot(int gold) => Achievements.Count(TrackedStats_Achievements.CAMPAIGN_GOLD_EARNED, gold);
}
