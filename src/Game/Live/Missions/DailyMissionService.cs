using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Server;
using KRVBase;

namespace Fallowmere.Live;

/// <summary>
/// What there is to do today. The account's record keeps the missions and which of them have been paid; the server keeps a copy, says
/// when it is time for others, and pays the gems.
/// </summary>
public sealed class DailyMissionService : KRVSingletonBase<DailyMissionService>
{
    const string Table = "DailyMission";

    /// <summary>Stands among the counts of the day: when its missions came to this device, by the server's clock.</summary>
    const string Since = "DAILY_MISSIONS_SINCE";

    /// <summary>One of each, in this order.</summary>
    static readonly DailyMissionTypes[] Drawn =
    [
        DailyMissionTypes.MISSION_MILKVUVAD, DailyMissionTypes.MISSION_PLAYCAMPAIGN, DailyMissionTypes.MISSION_VISITGIRL,
        DailyMissionTypes.MISSION_VISITPLACE, DailyMissionTypes.MISSION_ROLLGACHA, DailyMissionTypes.MISSION_DAILY_MISSION_COUNT,
    ];

    DailyMissionObject[]? dailyMissionPool;

    static GameData Record => GameUtility.GetGameData() ?? throw new InvalidOperationException("The account-wide record has not been read");
    static SquireData Squire => QLDataContainerManager.Needed.Server_SquireData;

    DailyMissionObject[] Pool => dailyMissionPool ??= [.. Parse(AssetService.Instance?.GetEncryptedFileData(DataTables.MainFolder, Table) ?? "[]")];

    public static IReadOnlyList<DailyMissionObject> Parse(string table) => [.. new Fields(Json.Read($"{{\"groups\":{table}}}")).Parts("groups")
        .SelectMany(group => group.Members.Values).OfType<Dictionary<string, object?>>().Select(mission => DailyMissionObject.Read(new(mission)))];

    /// <summary>Of a new player they are drawn now.</summary>
    public IReadOnlyList<DailyMissionObject> DailyMissions
    {
        get
        {
            if (Record.GetCurrentMissions().Count == 0) Keep(GenerateNewMissions());
            return Find(Record.GetCurrentMissions());
        }
    }

    /// <summary>Draws none.</summary>
    internal IEnumerable<int> Done => Find(GameUtility.GetGameData()?.GetCurrentMissions() ?? []).Where(mission => mission.IsComplete).Select(mission => mission.Id);

    IReadOnlyList<DailyMissionObject> Find(IEnumerable<int> ids) => [.. ids.Select(id => Pool.FirstOrDefault(mission => mission.Id == id)).OfType<DailyMissionObject>()];

    // ---- New ones ----

    /// <summary>Seconds until it is time for others.</summary>
    public static int TimeToRefresh => Squire.ResetDailyMission ? 0 : Math.Max(Squire.TimeToDailyLogin, 0);

    /// <summary>Nothing has changed yet.</summary>
    public IReadOnlyList<DailyMissionObject> GenerateNewMissions() =>
        [.. Drawn.Select(type => Pool.Where(mission => mission.MissionTypes == type).ToArray()).Where(all => all.Length > 0).Select(all => all[Chance.Rules.Next(all.Length)])];

    /// <summary>They take the place of the old ones, and all counting begins anew.</summary>
    public void SetCurrentDailyMissions(IReadOnlyList<DailyMissionObject> missions)
    {
        StatService.Instance?.ResetDailyStats();
        Keep(missions);
    }

    static void Keep(IReadOnlyList<DailyMissionObject> missions)
    {
        Record.SetStatsData(new Dictionary<string, int> { [Since] = (int)KRVBaseUtilities.CurrentServerTimeStamp });
        Record.SetCurrentMissions(missions.Select(mission => mission.Id));
    }

    /// <summary>Those of today have had their time, and for the server no new day has begun.</summary>
    public bool AreMissing { get; private set; }

    /// <summary>Asks for others when it is time. Those of today stay until the server has agreed.</summary>
    public IEnumerator<Wait> RefreshWhenDue()
    {
        AreMissing = false;
        if (TimeToRefresh > 0) yield break;
        AreMissing = true;
        if (!Squire.ResetDailyMission)
        {
            var look = ServerService.Ask("/check_squire_daily_login?");
            yield return Wait.For(look.Behind());
            if (look.Answer is { } squire) PlayerAccount.Take(squire);
            if (look.Answer is null || !Squire.ResetDailyMission)
            {
                AreMissing = TimeToRefresh == 0;   // or this device's clock was wrong
                yield break;
            }
        }
        var next = GenerateNewMissions();
        var call = ServerService.Ask("/refresh_daily_mission?", ("missionString", GenerateServerString(next)));
        yield return Wait.For(call.Behind("loadingText", StatusCode.BAD_PARAMETER));   // too early: another device was faster
        if (call.Answer is { } answer)
        {
            PlayerAccount.Take(answer);
            SetCurrentDailyMissions(next);
        }
        AreMissing = call.Answer is null && TimeToRefresh == 0;
    }

    // ---- As the server keeps them ----

    /// <summary>"12-0|15-2|...": 0 is open, 1 done, 2 paid.</summary>
    /// <param name="next">Missions that have not begun.</param>
    public string GenerateServerString(IReadOnlyList<DailyMissionObject>? next = null) =>
        Uri.EscapeDataString(string.Join('|', (next ?? DailyMissions).Select(mission => $"{mission.Id}-{(next is not null ? 0 : mission.Claimed ? 2 : mission.IsComplete ? 1 : 0)}")));

    /// <summary>The state of each, by its id.</summary>
    public static Dictionary<int, string?> ReadServerString(string text) => Uri.UnescapeDataString(text).Split('|').Select(part => part.Split('-', 2))
        .Where(part => int.TryParse(part[0], out _)).GroupBy(part => int.Parse(part[0], CultureInfo.InvariantCulture))
        .ToDictionary(mission => mission.Key, mission => mission.Last().ElementAtOrDefault(1));

    /// <summary>
    /// Those of today, which another device may have got. When they are the same as here, what has been paid here stays paid: the server may
    /// not have heard of it.
    /// </summary>
    public void FromServerString(string text)
    {
        var states = ReadServerString(text);
        if (Find(states.Keys) is not { Count: > 0 } known) return;
        if (AreThoseHereOver || !known.Select(mission => mission.Id).ToHashSet().SetEquals(Record.GetCurrentMissions())) SetCurrentDailyMissions(known);
        foreach (var mission in known)
            if (states[mission.Id] == "2") MarkClaimed(mission.Id);
    }

    /// <summary>The server's are of today, and those here have had their time. Chance may have drawn the same ones again.</summary>
    static bool AreThoseHereOver => !Squire.ResetDailyMission && Record.GetStat(Since) is > 0 and var since
        && KRVBaseUtilities.CurrentServerTimeStamp >= since + GameConstants.DAILY_LOGIN_COOLDOWN * 3600;

    // ---- Rewards ----

    /// <summary>Only those of today can be. Asked each frame, so it makes no list of them.</summary>
    public bool HasClaimable => TimeToRefresh > 0 && Array.Exists(Pool, static mission => mission.Claimable);

    /// <summary>Those that are done. They can be any number.</summary>
    public void ClaimMissions(IReadOnlyList<DailyMissionObject> missions, Action? onDone = null) =>
        GemTransationService.Needed.Claim(missions, mission => mission.Claimable, mission => mission.RewardList, mission => MarkClaimed(mission.Id),
            mission => mission.Id.ToString(CultureInfo.InvariantCulture), "DAILY_MISSION_DONE", "/get_daily_quest_gem?", _ => [], () =>
            {
                if (HttpService.Instance is { IsReachable: true }) ServerService.Ask("/send_mission_progress?", ("missionString", GenerateServerString()));
                onDone?.Invoke();
            });

    /// <returns>What it gives.</returns>
    internal IReadOnlyList<RewardObject> MarkClaimed(int id)
    {
        if (!Record.IsMissionClaimed(id))
        {
            Record.SetMissionClaimed(id);
            Achievements.Count(TrackedStats_DailyMission.DAILY_MISSION_COUNT);
        }
        return [.. Find([id]).SelectMany(mission => mission.RewardList)];
    }

    /// <summary>Lights the menu when one has just been done.</summary>
    /// <param name="before">The count until then.</param>
    internal void Notice(TrackedStats_DailyMission counted, int before)
    {
        if (DailyMissions.Any(mission => mission.Counter == counted && mission.MissionThreshold > before && mission.Claimable)) GameData.isMenuExclamationActive = true;
    }
}
