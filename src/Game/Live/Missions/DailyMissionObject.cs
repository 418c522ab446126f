using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Town;

namespace Fallowmere.Live;

public enum DailyMissionTypes
{
    MISSION_MILKVUVAD, MISSION_VISITGIRL, MISSION_PLAYCAMPAIGN, MISSION_VISITPLACE, MISSION_ROLLGACHA, MISSION_WATCHAD, MISSION_DAILY_MISSION_COUNT,
}

/// <summary>Something to do in a day: a row of the table "DailyMission".</summary>
/// <param name="Counter">What has to happen so many times.</param>
/// <param name="Rewards">By how far the player has come with the heroines.</param>
public sealed record DailyMissionObject(int Id, DailyMissionTypes MissionTypes, TrackedStats_DailyMission Counter, int MissionThreshold, string ImageName, IReadOnlyList<RewardObject> Rewards) : IBoardNotice
{
    /// <summary>What is counted for the missions of a type that have no "type2" of their own.</summary>
    static readonly Dictionary<DailyMissionTypes, TrackedStats_DailyMission> Counters = new()
    {
        [DailyMissionTypes.MISSION_MILKVUVAD] = TrackedStats_DailyMission.DAILY_VUVAD_MILK,
        [DailyMissionTypes.MISSION_PLAYCAMPAIGN] = TrackedStats_DailyMission.DAILY_CAMPAIGN_DONE,
        [DailyMissionTypes.MISSION_ROLLGACHA] = TrackedStats_DailyMission.DAILY_ROLL_GACHA,
        [DailyMissionTypes.MISSION_WATCHAD] = TrackedStats_DailyMission.DAILY_WATCH_AD,
        [DailyMissionTypes.MISSION_DAILY_MISSION_COUNT] = TrackedStats_DailyMission.DAILY_MISSION_COUNT,
    };

    public static DailyMissionObject Read(Fields entry)
    {
        var type = (DailyMissionTypes)entry.Int("type", -1);
        return new(entry.Int("id", -1), type, Counters.GetValueOrDefault(type, (TrackedStats_DailyMission)entry.Int("type2", -1)),
            entry.Int("threshold"), entry.Text("icon"), RewardObject.ParseRewardsObject(entry.List("rewards")));
    }

    public string Title => LocalizationService.GetXMLLocalizedText($"DAILYMISSION_TITLE_{Id}");
    public string Description => LocalizationService.GetXMLLocalizedText($"DAILYMISSION_DESC_{Id}");

    public Sprite? Icon => Resources.Find<Sprite>($"{AssetBundleConstants.SPRITENV_ASSETS}/{ImageName}");

    int IBoardNotice.Threshold => MissionThreshold;

    /// <summary>One, unless the table has forgotten it.</summary>
    public IReadOnlyList<RewardObject> RewardList => [.. Rewards.Skip(Math.Clamp(GirlsDataContainer.Instance?.GetHightestArcNumber() ?? 0, 0, 3)).Take(1)];

    // ---- How far the player is ----

    static GameData? Record => GameUtility.GetGameData();

    public int Progress => StatService.Instance?.GetStat(Counter) ?? 0;
    public bool IsComplete => Progress >= MissionThreshold;
    public bool Claimable => !Claimed && IsComplete;
    public bool Claimed => Record?.IsMissionClaimed(Id) == true;
}
