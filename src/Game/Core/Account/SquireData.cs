using System.Globalization;
using Fallowmere.Live;
using KRVBase;

namespace Fallowmere.Core;

using Table = Dictionary<string, object?>;

/// <summary>
/// What the server keeps of the player, as its answers last told it. They may send a number or a flag as a text, so all are
/// read by their text.
/// </summary>
public sealed class SquireData
{
    public bool HasDailyLogin { get; private set; } = true;
    public bool HasDailyGacha { get; private set; } = true;

    /// <summary>Whose free gifts the last answer counted. Each day has new ones, also while the game stays open.</summary>
    DateOnly day;
    int gemAds, energyAds, gachaAds;

    public int GemAdCount => IsNewDay ? GameConstants.GEM_ADS_LIMIT : gemAds;
    public int EnergyAdCount => IsNewDay ? GameConstants.ENERGY_ADS_LIMIT : energyAds;

    /// <summary>The free gacha roll for watching an offer is open while this is above 0.</summary>
    public int GachaAdCount => IsNewDay ? 1 : gachaAds;

    public int Gems { get; set; }

    /// <summary>Today's missions, in the server's own code.</summary>
    public string MissionString { get; private set; } = "";

    public bool ResetDailyMission { get; private set; }

    /// <summary>Item class of this week's login rewards; -1 before it is known.</summary>
    public int WeeklyIDClass { get; private set; } = -1;

    /// <summary>Days in a row with a login.</summary>
    public int CurrentLoginCount { get; private set; }

    /// <summary>In UTC.</summary>
    public DateTime LastLoginDateTime { get; private set; } = DateTime.UnixEpoch;
    public long LastLogin => (long)(LastLoginDateTime - DateTime.UnixEpoch).TotalSeconds;

    /// <summary>Seconds until the next login reward; negative when it is overdue.</summary>
    public int TimeToDailyLogin => (int)(GameConstants.DAILY_LOGIN_COOLDOWN * 3600 + LastLogin - KRVBaseUtilities.CurrentServerTimeStamp);

    public bool HasPendingDailyLogin => HasDailyLogin || TimeToDailyLogin <= 0;

    /// <summary>When the last free draw was taken, in UTC.</summary>
    public DateTime LastGachaDateTime { get; private set; } = DateTime.UnixEpoch;

    /// <summary>Seconds until the next free draw; 0 when it waits.</summary>
    public int TimeToDailyGacha => HasDailyGacha ? 0
        : (int)Math.Max(0, GameConstants.DAILY_GACHA_COOLDOWN * 3600 + (long)(LastGachaDateTime - DateTime.UnixEpoch).TotalSeconds - KRVBaseUtilities.CurrentServerTimeStamp);

    static DateOnly Today => DateOnly.FromDateTime(DateTimeOffset.FromUnixTimeSeconds(KRVBaseUtilities.CurrentServerTimeStamp).UtcDateTime);
    bool IsNewDay => day != default && day < Today;

    /// <summary>An answer without this section changes nothing.</summary>
    public void FromResponse(Table res, string key)
    {
        if (!res.TryGetValue(key, out object? section))
        {
            RuntimeConsole.Error($"No key for {key} found");
            return;
        }
        if (section is Table squire) FromResponse(squire);
    }

    void FromResponse(Table section)
    {
        HasDailyLogin = GetResponseBool(section, "has_daily_login", missing: true);
        HasDailyGacha = GetResponseBool(section, "has_daily_gacha", missing: true);
        (gachaAds, gemAds, energyAds, day) = (GetResponseInt(section, "gacha_ads"), GetResponseInt(section, "gem_ads"), GetResponseInt(section, "energy_ads"), Today);
        if (ParseDate(Text(section, "last_gacha")) is { } drawn) LastGachaDateTime = drawn;
        ResetDailyMission = GetResponseBool(section, "reset_missions", missing: false);
        Gems = GetResponseInt(section, "gems");
        if (section.ContainsKey("weekly_item_class")) WeeklyIDClass = GetResponseInt(section, "weekly_item_class");
        if (section.ContainsKey("daily_missions"))
        {
            MissionString = Text(section, "daily_missions");
            DailyMissionService.Instance?.FromServerString(MissionString);
        }
        if (section.ContainsKey("consecutive_login")) CurrentLoginCount = GetResponseInt(section, "consecutive_login");
        else RuntimeConsole.Error("No consecutive login var found desu");
        ReadLastLogin(section);
    }

    void ReadLastLogin(Table section)
    {
        if (!section.TryGetValue("last_login", out object? login))
        {
            RuntimeConsole.Error("No last login var in squire data response");
            return;
        }
        string text = login is Table date && date.ContainsKey("date") ? Text(date, "date") : Text(section, "last_login");
        if (ParseDate(text) is not { } parsed) RuntimeConsole.Error($"Cant parse date string {text}");
        else LastLoginDateTime = parsed;
    }

    static bool GetResponseBool(Table section, string key, bool missing)
    {
        if (!section.ContainsKey(key))
        {
            RuntimeConsole.Error($"{key} var in squire data response {missing}");
            return missing;
        }
        string text = Text(section, key);
        if (int.TryParse(text, CultureInfo.InvariantCulture, out int number)) return number == 1;
        if (bool.TryParse(text, out bool flag)) return flag;
        RuntimeConsole.Error($"{key} Key not parsable wat {text}");
        return false;
    }

    static int GetResponseInt(Table section, string key)
    {
        if (!section.ContainsKey(key)) return 0;
        if (int.TryParse(Text(section, key), CultureInfo.InvariantCulture, out int number)) return number;
        RuntimeConsole.Error("Was not able to parse");
        return 0;
    }

    static DateTime? ParseDate(string text) => DateTime.TryParse(text, CultureInfo.InvariantCulture,
        DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out DateTime date) ? date : null;

    static string Text(Table table, string key) => Convert.ToString(table.GetValueOrDefault(key), CultureInfo.InvariantCulture) ?? "";
}
