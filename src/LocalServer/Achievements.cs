using Fallowmere.Core;
using Fallowmere.Live;
using KRVBase;

namespace Fallowmere.LocalServer;

using Table = Dictionary<string, object?>;

/// <summary>Gems for what the player has done: once for each achievement, and a few times a day for missions. Gold is the game's to give, but an achievement counts as paid here too.</summary>
static class Achievements
{
    public static Table Claim(Question question) => Claim(question, [question.Fields.Text("achievement_id")]);
    public static Table ClaimAll(Question question) => Claim(question, [.. question.Fields.Texts("achievement_ids")]);

    static Table Claim(Question question, IReadOnlyList<string> ids) => Journal.Once(question, () =>
    {
        var table = question.Server.ReadTable("AchievementDataMobile") is { } text ? (AchievementDataMobile)TableReader.Read(typeof(AchievementDataMobile), text) : new();
        var paid = Tell(ids.Where(question.Account.Achievements.Contains));
        List<AchievementMobile> claimed = [.. table.achievements.Where(achievement => ids.Contains(achievement.id) && question.Server.IsEarned($"ACHIEVEMENT/{achievement.id}") && question.Account.Achievements.Add(achievement.id))];
        question.Account.Gems += claimed.SelectMany(achievement => achievement.rewards.ToList()).Where(reward => reward.RewardType == REWARD_TYPES.GEM).Sum(reward => reward.Quantity);
        return new("ACHIEVEMENT/" + string.Join(',', claimed.Select(achievement => achievement.id)), 1, paid.Count > 0 ? [("achievement_data", paid)] : []);
    });

    /// <summary>Those that have been paid before, perhaps on another device.</summary>
    public static List<Table> Tell(IEnumerable<string> ids) => [.. ids.Select(id => new Table { ["transation_string"] = "ACHIEVEMENT/" + id })];

    /// <summary>Alike in all arcs of the story.</summary>
    static int GemsOf(DailyMissionObject mission) => mission.Rewards is [{ RewardType: REWARD_TYPES.GEM, Quantity: var gems }, ..] ? gems : 0;

    /// <summary>All that are done.</summary>
    public static Table ClaimMission(Question question) => Journal.Once(question, () =>
    {
        var account = question.Account;
        List<DailyMissionObject> paid = [.. DailyMissionService.Parse(question.Server.ReadTable("DailyMission") ?? "[]")
            .Where(mission => GemsOf(mission) > 0 && question.Server.IsEarned($"DAILY_MISSION_DONE/{mission.Id}") && account.PaidMissions.Add($"{mission.Id}"))];
        account.Gems += paid.Sum(GemsOf);
        return new("DAILY_MISSION_DONE/" + string.Join(',', paid.Select(mission => mission.Id)));
    });

    /// <summary>How far they are. A device that has slept through the change of the day tells of others: these are none of today's.</summary>
    public static Table KeepMissions(Question question)
    {
        string missions = question.Fields.Text("missionString");
        if (question.Account.Missions is var known && (known == "" || IdsOf(known).SetEquals(IdsOf(missions)))) question.Account.Missions = missions;
        return [];

        static HashSet<int> IdsOf(string missions) => [.. DailyMissionService.ReadServerString(missions).Keys];
    }

    public static Table RenewMissions(Question question)
    {
        if (!TakeMissions(question)) throw new Refusal(StatusCode.BAD_PARAMETER, "It is too early for others");
        return Presents.Look(question);
    }

    /// <summary>New ones once in a while; that the game cannot hurry. Otherwise how far those of today are.</summary>
    public static bool TakeMissions(Question question)
    {
        var account = question.Account;
        if (question.Now < account.LastMissions + Rules.Cooldown)
        {
            KeepMissions(question);
            return false;
        }
        (account.LastMissions, account.Missions, account.PaidMissions) = (question.Now, question.Fields.Text("missionString"), []);
        return true;
    }
}
