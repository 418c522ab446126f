using Fallowmere.Core;
using Fallowmere.Live;

namespace Fallowmere.LocalServer;

using Table = Dictionary<string, object?>;

/// <summary>Gems for what the player has done: once for each achievement, and a few times a day for missions.</summary>
static class Achievements
{
    const int MissionGems = 5, MostMissions = 6;

    public static Table Claim(Question question) => Claim(question, [question.Fields.Text("achievement_id")]);
    public static Table ClaimAll(Question question) => Claim(question, [.. question.Fields.Texts("achievement_ids")]);

    static Table Claim(Question question, IReadOnlyList<string> ids) => Journal.Once(question, () =>
    {
        var table = question.Server.ReadTable("AchievementDataMobile") is { } text ? (AchievementDataMobile)TableReader.Read(typeof(AchievementDataMobile), text) : new();
        List<AchievementMobile> claimed = [.. table.achievements.Where(achievement => ids.Contains(achievement.id) && question.Account.Achievements.Add(achievement.id))];
        question.Account.Gems += claimed.SelectMany(achievement => achievement.rewards.ToList()).Where(reward => reward.RewardType == REWARD_TYPES.GEM).Sum(reward => reward.Quantity);
        return new("ACHIEVEMENT/" + string.Join(',', claimed.Select(achievement => achievement.id)));
    });

    public static Table ClaimMission(Question question) => Journal.Once(question, () =>
    {
        if (question.Account.MissionGems++ < MostMissions) question.Account.Gems += MissionGems;
        return new("DAILY_MISSION_DONE");
    });

    public static Table KeepMissions(Question question)
    {
        question.Account.Missions = question.Fields.Text("missionString");
        return [];
    }

    public static Table RenewMissions(Question question)
    {
        (question.Account.Missions, question.Account.LastMissions, question.Account.MissionGems) = (question.Fields.Text("missionString"), question.Now, 0);
        return question.Answer();
    }
}
