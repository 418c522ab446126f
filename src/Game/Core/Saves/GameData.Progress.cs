using System.Globalization;

namespace Fallowmere.Core;

using Table = Dictionary<string, object?>;

// What the player has reached, over all his games.
public sealed partial class GameData
{
    // Story

    public void SetGlobalVariable(string id, string val) => Set(GlobalVariables, id, val);
    public string GetGlobalVariable(string id) => Convert.ToString(GlobalVariables.GetValueOrDefault(id), CultureInfo.InvariantCulture) is { Length: > 0 } value ? value : "0";

    /// <summary>Those whose names begin so. The rest of the name is the key.</summary>
    public IEnumerable<(string Key, string Value)> GetGlobalVariables(string beginning) =>
        GlobalVariables.Keys.Where(id => id.StartsWith(beginning, StringComparison.Ordinal)).Select(id => (id[beginning.Length..], GetGlobalVariable(id)));

    public bool HasGlobalVariable(string id) => GlobalVariables.ContainsKey(id);

    /// <summary>Begins the names of the variables which tell that blocks of this story have run.</summary>
    public static string BlocksOf(string story) => $"[VNSCENE]{story}:";

    public bool IsTold(string story) => GetGlobalVariables(BlocksOf(story)).Any();

    /// <summary>What <see cref="Vn.FirstTelling"/> has noted of a story; null when it was told before anybody did.</summary>
    public Table? GetFirstTelling(string story) => Stories.GetValueOrDefault(story) as Table;
    public void SetFirstTelling(string story, Table found) => Set(Stories, story, found);

    public void SetChoiceUnlocked(string id)
    {
        if (!UnlockedChoices.ContainsKey(id)) Set(UnlockedChoices, id, true);
    }

    /// <summary>A choice without a price is open to all.</summary>
    public bool IsChoiceUnlocked(string id) => UnlockedChoices.ContainsKey(id) || !ChoicePrices.ContainsKey(id);

    // Gallery and achievements

    public void setGalleryUnlocked(string id) => Set(Gallery, id, true);
    public bool isGalleryUnlocked(string id) => Gallery.ContainsKey(id);

    public void clearGalleryUnlocked()
    {
        Gallery.Clear();
        IsDirty = true;
    }

    /// <summary>Only the first time is news.</summary>
    public void SetAchievementUnlocked(string id)
    {
        string group = GroupOf(id);
        if (Achievements.ContainsKey(group)) return;
        Set(Achievements, group, true);
        isMenuExclamationActive = true;
    }

    public void SetAchievementClaimed(string id)
    {
        ClaimedAchievements[id] = true;
        if (int.TryParse(id, CultureInfo.InvariantCulture, out _)) IsDirty = true;
    }

    public bool IsAchievementUnlocked(string id) => Achievements.ContainsKey(id);
    public bool IsAchievementClaimed(string id) => ClaimedAchievements.ContainsKey(id);

    // Statistics and daily missions

    public void SetStatsData(IReadOnlyDictionary<string, int> stats)
    {
        foreach (var (name, count) in stats) Stats[name] = count;
        IsDirty = true;
    }

    public int GetStat(string name) => Stats.GetValueOrDefault(name) as int? ?? 0;

    public Dictionary<string, int> GetStatsData() => Stats.ToDictionary(stat => stat.Key, stat => stat.Value as int? ?? 0);

    public List<int> GetCurrentMissions() => [.. Missions.Keys.Select(Number)];
    public Dictionary<int, bool> GetCurrentMissionsRaw() => Missions.ToDictionary(mission => Number(mission.Key), mission => mission.Value is true);

    public void SetCurrentMissions(IEnumerable<int> ids)
    {
        Missions.Clear();
        foreach (int id in ids) Missions[Id(id)] = true;
        IsDirty = true;
    }

    public void SetMissionClaimed(int id)
    {
        if (Missions.ContainsKey(Id(id))) Missions[Id(id)] = false;
        IsDirty = true;
    }

    /// <summary>Also true for what is no current mission.</summary>
    public bool IsMissionClaimed(int id) => Missions.GetValueOrDefault(Id(id)) is not true;

    public void ResetCurrentMissions() => Missions.Clear();
}
