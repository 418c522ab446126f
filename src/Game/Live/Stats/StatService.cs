using Fallowmere.Core;

namespace Fallowmere.Live;

/// <summary>Counted for the daily missions; each day begins at 0. A mission is stored with the number.</summary>
public enum TrackedStats_DailyMission
{
    DAILY_VISIT_ROZERA, DAILY_VISIT_BEATRICE, DAILY_VISIT_GISELLE, DAILY_VISIT_RUZARU, DAILY_VISIT_VEL, DAILY_VUVAD_MILK, DAILY_CAMPAIGN_DONE,
    DAILY_VISIT_SQUIREROOM, DAILY_VISIT_FARMHOUSE, DAILY_VISIT_FARMHOUSEEXTERIOR, DAILY_VISIT_ARCHIVES, DAILY_VISIT_PLAZA,
    DAILY_VISIT_CASTLEHALLWAY, DAILY_VISIT_CASTLETHRONEROOM, DAILY_VISIT_TAVERN, DAILY_VISIT_BARRACKS, DAILY_VISIT_INFIRMARY,
    DAILY_VISIT_OUTSKIRTS, DAILY_ROLL_GACHA, DAILY_WATCH_AD, DAILY_MISSION_COUNT,
}

/// <summary>Counted for ever. The number is the id of the achievement.</summary>
public enum TrackedStats_Achievements
{
    MAX_INT = 84, MAX_STR = 85, MAX_CHA = 86, CAMPAIGN_GOLD_EARNED = 93, CAMPAIGN_DEATH = 97, CAMPAIGN_KILLS = 98, GIFT_GIVEN = 102, MILKED_VUVAD = 109,
}

/// <summary>Counts what missions and achievements ask for. The numbers stand in the account's record, each under its name.</summary>
public sealed class StatService : KRVSingletonBase<StatService>
{
    static GameData? Record => GameUtility.GetGameData();

    public void AddToStat(TrackedStats_DailyMission stat, int toAdd = 1)
    {
        int before = GetStat(stat);
        Set($"{stat}", before + toAdd);
        DailyMissionService.Instance?.Notice(stat, before);
    }

    public void AddToStat(TrackedStats_Achievements stat, int toAdd = 1) => Set($"{stat}", GetStat(stat) + toAdd);

    public int GetStat(TrackedStats_DailyMission stat) => Get(stat.ToString());   // asked each frame, and this makes no new text

    /// <summary>0 for an achievement that counts nothing.</summary>
    public int GetStat(TrackedStats_Achievements stat) => Get($"{stat}");

    /// <summary>How many of these scenes have been seen, each named by a piece of its path.</summary>
    public int GetStat(IEnumerable<VariableId> toCheck) => SceneDataContainer.Instance is not { } lists ? 0
        : toCheck.Count(piece => lists.All.FirstOrDefault(scene => scene.scenePath.Contains(piece.id, StringComparison.Ordinal)) is { IsUnlocked: true });

    public void ResetDailyStats() => Record?.SetStatsData(Enum.GetNames<TrackedStats_DailyMission>().ToDictionary(name => name, _ => 0));

    static int Get(string name) => Record?.GetStat(name) ?? 0;
    static void Set(string name, int count) => Record?.SetStatsData(new Dictionary<string, int> { [name] = count });
}
