namespace Fallowmere.Live;

/// <summary>How every part of the game tells that something worth remembering has happened.</summary>
public static class Achievements
{
    /// <summary>With a banner. Only the first time is news.</summary>
    public static void Unlock(int id) => AchievementService.Instance?.UnlockAchievement(id);

    /// <summary>Unlocks what is reached by counting too: the table of progress says from which number on.</summary>
    public static void Count(TrackedStats_Achievements what, int more = 1) => Reach(what, (StatService.Instance?.GetStat(what) ?? 0) + more);

    /// <summary>For what is no sum, such as a level. It never sinks.</summary>
    public static void Reach(TrackedStats_Achievements what, int number)
    {
        if (StatService.Instance is not { } stats || number <= stats.GetStat(what)) return;
        stats.AddToStat(what, number - stats.GetStat(what));
        if (AchievementService.Instance is { } service && number >= service.GetAchievementThreshold((int)what)) service.UnlockAchievement((int)what);
    }

    /// <summary>What has been done by now, whether or not it has been paid, in the words of the journal of rewards.</summary>
    public static IReadOnlySet<string> Earned() => (AchievementService.Instance?.All.Where(achievement => achievement.Unlocked).Select(achievement => $"ACHIEVEMENT/{achievement.id}") ?? [])
        .Concat(DailyMissionService.Instance?.Done.Select(id => $"DAILY_MISSION_DONE/{id}") ?? []).ToHashSet();

    public static void Count(TrackedStats_DailyMission what, int more = 1) => StatService.Instance?.AddToStat(what, more);
}
