/*
 * Looks up achievements in the loaded table and keeps in the player's game data which of them are
 * unlocked or claimed. Both unlock overloads end in the one taking a string, which records and
 * announces an achievement once. Claiming is handed to GemTransationService together with
 * MarkClaimed, which marks an achievement and returns its rewards. Progress and threshold pick
 * their case from the same tracker rule, so the two numbers can be compared.
 */
using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Live;

/// <summary>What there is to achieve, and how far the player is. What he has reached belongs to the account, not to one game.</summary>
public sealed class AchievementService : KRVSingletonBase<AchievementService>
{
    static AchievementDataMobile Table => GameLoader.Instance.AchievementData;
    static GameData? Record => GameUtility.GetGameData();

    static string Text(int id) => id.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// An id that is no number gives null, just like a number missing from the table.
    /// </summary>
    public AchievementMobile? GetAchievementData(string id) => int.TryParse(id, CultureInfo.InvariantCulture, out int number) ? Table.achievements.Find(known => known.GetID == number) : null;

    // ---- Reaching ----

    public void UnlockAchievement(int id) => UnlockAchievement(Text(id));

    public void UnlockAchievement(string id)
    {
        // This comes first because the check, the lookup and the record below must all use the
        // same id.
        id = GameData.GroupOf(id);
        // Leaving here keeps a repeated call from showing the banner again; without game data
        // nothing is unlocked either.
        if (Record is not { } record || record.IsAchievementUnlocked(id)) return;
        // Looked up before recording, so an id unknown to the table is logged but never stored as
        // unlocked.
        if (GetAchievementData(id) is not { } achievement)
        {
            RuntimeConsole.Error($"Achievement data with id: {id} is not found");
            return;
        }
        record.SetAchievementUnlocked(id);
        PopupService.Needed.ShowNotifPanelPopup(LocalizationService.GetLocalizedText("achieveUnlockedText"), achievement.Title, achievement.image);
    }

    // ---- Rewards ----

    public IReadOnlyList<AchievementMobile> All => Table.achievements;

    public bool HasClaimable => Table.achievements.Exists(achievement => achievement.Claimable);

    /// <summary>Those that have been reached. They can be any number.</summary>
    public void ClaimAchievements(IReadOnlyList<AchievementMobile> achievements, Action? onDone = null) =>
        GemTransationService.Needed.Claim(achievements, achievement => achievement.Claimable, achievement => achievement.RewardList, achievement => MarkClaimed(achievement.GetID),
            achievement => achievement.id, "ACHIEVEMENT", "/get_achievements_gem?", booked => [("achievement_ids", booked.Select(achievement => achievement.GetID).ToArray())], onDone, isRemembered: PlayerAccount.IsSignedIn);

    /// <returns>What it gives.</returns>
    internal IReadOnlyList<RewardObject> MarkClaimed(int id)
    {
        Record?.SetAchievementClaimed(Text(id));
        // ToList hands out a new list, so callers cannot change the table's own; an unknown id
        // gives an empty one.
        return GetAchievementData(Text(id))?.rewards.ToList() ?? [];
    }

    // ---- The way there ----

    AchievementProgress? RuleOf(int id) => GameLoader.Instance.AchievementsTrackerData.achievementProgresses.Find(rule => rule.id == Text(id));

    public int GetAchievementProgress(int id) => RuleOf(id) switch
    {
        null => Record?.IsAchievementUnlocked(Text(id)) == true ? 1 : 0,
        { variables: { Count: > 0 } scenes } => StatService.Instance?.GetStat(scenes) ?? 0,
        _ => StatService.Instance?.GetStat((TrackedStats_Achievements)id) ?? 0,
    };

    /// <summary>
    /// The order of cases matters: a rule with three variables needs 3, whatever its threshold
    /// field says. Without a rule it is 1, matching the 0 or 1 that GetAchievementProgress then
    /// returns.
    /// </summary>
    public int GetAchievementThreshold(int id) => RuleOf(id) switch
    {
        null => 1,
        { variables: { Count: > 0 } scenes } => scenes.Count,
        { threshold: var threshold } => threshold,
    };
}
