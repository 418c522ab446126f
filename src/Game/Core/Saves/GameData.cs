using System.Globalization;
using Fallowmere.Server;
using KRVBase;

namespace Fallowmere.Core;

using Table = Dictionary<string, object?>;

/// <summary>
/// The account-wide record, one for all save slots. A change sets <see cref="IsDirty"/>; the save writer takes the mark at
/// the end of the frame and writes the record.
/// </summary>
public sealed partial class GameData
{
    // In the order of the file.
    static readonly string[] TableNames =
    [
        "achievementsData", "achievementsClaimedData", "endingsData", "galleryData", "playedScenesData", "global_vars",
        "unlockedChoicesData", "statsData", "dailyMissionsData",
    ];

    readonly Dictionary<string, Table> tables = TableNames.ToDictionary(name => name, _ => new Table());
    Table saveData = [];

    Table Achievements => tables["achievementsData"];
    Table ClaimedAchievements => tables["achievementsClaimedData"];
    Table Gallery => tables["galleryData"];
    Table GlobalVariables => tables["global_vars"];
    Table UnlockedChoices => tables["unlockedChoicesData"];
    Table Stats => tables["statsData"];
    Table Missions => tables["dailyMissionsData"];

    public bool IsDirty { get; set; }
    public DLCVersionsData DlcVersionsData { get; } = new();

    // The account. The keys and tokens must never reach a log.
    public string? playerKey, salt, iv;
    public string server_time = "", firebaseToken = "", fb_id = "", fb_tok = "", email = "";
    string? refresh_token;
    LOGIN_TYPES loginType = LOGIN_TYPES.NAN;

    /// <summary>Unix time in seconds of the last daily reward; 0 for none yet.</summary>
    public int lastLoginDate;
    public int nextLoginRewardIndex;

    public string? saveVersion { get; private set; }
    public bool isNewResourcePendingDownload { get; private set; }

    public LOGIN_TYPES LoginType
    {
        get => loginType;
        set
        {
            loginType = value;
            IsDirty = true;
        }
    }

    /// <summary>Kept in the preferences, under the save cipher. Earlier versions left it there in plain text.</summary>
    public string? RefreshToken
    {
        get
        {
            if (Preferences.Current.GetText("rtok") is not { Length: > 0 } kept) return refresh_token;
            string token = EncryptionExtensions.Decrypt(kept);
            return refresh_token = token == "-1" ? kept : token;
        }
        set
        {
            if (string.IsNullOrEmpty(value)) Preferences.Current.Delete("rtok");
            else Preferences.Current.SetText("rtok", EncryptionExtensions.Encrypt(value));
            Preferences.Current.Save();
            refresh_token = value;
        }
    }

    // Slot summaries

    public void SetSaveData(int slot, Table summary) => Set(saveData, Id(slot), summary);
    public Table? GetSaveData(int slot) => saveData.GetValueOrDefault(Id(slot)) as Table;

    public void RemoveSaveData(int slot)
    {
        saveData.Remove(Id(slot));
        IsDirty = true;
    }

    public IEnumerable<int> SavedSlots => saveData.Keys.Select(Number).Where(ContainsSaveData);

    public bool ContainsSaveData(int slot)
    {
        if (!saveData.TryGetValue(Id(slot), out object? summary)) return false;
        if (summary is null) D.Error($"The saveData contains a value with the key; {Id(slot)}, but it is null.");
        return summary is not null;
    }

    // Story

    public void SetGlobalVariable(string id, string val) => Set(GlobalVariables, id, val);
    public string GetGlobalVariable(string id) => Convert.ToString(GlobalVariables.GetValueOrDefault(id), CultureInfo.InvariantCulture) is { Length: > 0 } value ? value : "0";
    public bool HasGlobalVariable(string id) => GlobalVariables.ContainsKey(id);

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
        isQuestExclamationActive = isMenuExclamationActive = true;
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

    public void DoneDownloadingResources()
    {
        if (!isNewResourcePendingDownload) return;
        isNewResourcePendingDownload = false;
        IsDirty = true;
    }

    void Set(Table table, string key, object value)
    {
        table[key] = value;
        IsDirty = true;
    }

    static string Id(int number) => number.ToString(CultureInfo.InvariantCulture);
    static int Number(string key) => int.TryParse(key, CultureInfo.InvariantCulture, out int id) ? id : 0;
}
