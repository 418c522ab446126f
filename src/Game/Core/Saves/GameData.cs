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

    /// <summary>Parts that only grow: what the player has seen and reached, whichever account he had.</summary>
    internal static readonly string[] Reached = ["achievementsData", "endingsData", "galleryData", "playedScenesData", "global_vars"];

    /// <summary>The same, and what goes with the account: what one device has, the other must not take away.</summary>
    internal static readonly string[] Lasting = [.. Reached, "achievementsClaimedData", "unlockedChoicesData", "gem_transactions", "squire_present_data"];

    readonly Dictionary<string, Table> tables = TableNames.ToDictionary(name => name, _ => new Table());
    Table saveData = [];

    Table Achievements => tables["achievementsData"];
    Table ClaimedAchievements => tables["achievementsClaimedData"];
    Table Stories => tables["playedScenesData"];
    Table Gallery => tables["galleryData"];
    Table GlobalVariables => tables["global_vars"];
    Table UnlockedChoices => tables["unlockedChoicesData"];
    Table Stats => tables["statsData"];
    Table Missions => tables["dailyMissionsData"];

    public bool IsDirty { get; set; }
    public DLCVersionsData DlcVersionsData { get; } = new();

    // The account. The keys and tokens must never reach a log.
    internal static readonly string[] Secrets = ["playerKey", "salt", "iv", "rTok", "fb_tok", "firebaseToken"];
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

    public IEnumerable<int> SavedSlots => saveData.Keys.Select(Number).Where(slot => SaveFolder.Exists(slot) && ContainsSaveData(slot));

    public bool ContainsSaveData(int slot)
    {
        if (!saveData.TryGetValue(Id(slot), out object? summary)) return false;
        if (summary is null) D.Error($"The saveData contains a value with the key; {Id(slot)}, but it is null.");
        return summary is not null;
    }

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
