using Fallowmere.Core;
using Fallowmere.Live;

namespace Fallowmere.LocalServer;

using Table = Dictionary<string, object?>;

/// <summary>Gems for what the player has done: once for each achievement, and a few times a day for missions.</summary>
static class Achievements
{
    const int MissionGems = 5, MostMissions = 6;

    public static Table Claim(Question question) => Claim(question, [question.Fields.Text("achievement_id")]);
    public static Table ClaimAll(Question question) => Claim(question, question.Fields.Texts("achievement_ids"));

    /// <summary>What has been claimed before is no error: its answer may have been lost.</summary>
    static Table Claim(Question question, IEnumerable<string> ids)
    {
        var table = question.Server.ReadTable("AchievementDataMobile") is { } text ? (AchievementDataMobile)TableReader.Read(typeof(AchievementDataMobile), text) : new();
        foreach (string id in ids)
            if (table.achievements.Find(known => known.id == id) is { } achievement && question.Account.Achievements.Add(id))
                question.Account.Gems += int.TryParse(achievement.rewards.gems?.Value, out int gems) ? gems : 0;
        Journal.Book(question, "ACHIEVEMENT/" + ids.FirstOrDefault(), 1, () => { });
        return question.Answer(("gems", question.Account.Gems), ("key", question.Fields.Text("key")));
    }

    public static Table ClaimMission(Question question)
    {
        var account = question.Account;
        Journal.Book(question, "DAILY_MISSION_DONE", 1, () =>
        {
            if (account.MissionGems < MostMissions) account.Gems += MissionGems;
            account.MissionGems++;
        });
        return question.Answer(("gems", account.Gems), ("key", question.Fields.Text("key")));
    }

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
