using System.Globalization;
using KRVBase;

namespace Fallowmere.Core;

using Table = Dictionary<string, object?>;

/// <summary>
/// What the server keeps of the player, as its answers last told it. They may send a number or a flag as a text, so all are
/// read by their text.
/// </summary>
public sealed class SquireData
{
    /// <summary>
    /// What services take from an answer themselves, by key: "ads_refresh", "presents" and "global_presents" stand in the
    /// answer, "weekly_item_class" and "daily_missions" in its section for the squire. Empty values are not passed on.
    /// Added once: <c>["presents"] = list => Service.Instance?.Take(list)</c>.
    /// </summary>
    public static readonly Dictionary<string, Action<object>> Readers = [];

    public bool HasDailyLogin { get; private set; } = true;
    public bool HasDailyGacha { get; private set; } = true;
    public int GemAdCount { get; private set; }
    public int EnergyAdCount { get; private set; }

    /// <summary>The free gacha roll for watching an offer is open while this is above 0.</summary>
    public int GachaAdCount { get; private set; }

    public int Gems { get; private set; }

    /// <summary>Today's missions, in the server's own code.</summary>
    public string MissionString { get; private set; } = "";

    public bool ResetDailyMission { get; private set; }

    /// <summary>Item class of this week's login rewards; -1 before it is known.</summary>
    public int WeeklyIDClass { get; private set; } = -1;

    /// <summary>Days in a row with a login.</summary>
    public int CurrentLoginCount { get; private set; }

    /// <summary>In UTC.</summary>
    public DateTime LastLoginDateTime { get; private set; } = DateTime.UnixEpoch;
    public int LastLogin => (int)(LastLoginDateTime - DateTime.UnixEpoch).TotalSeconds;

    /// <summary>As the last answer gave it, in UTC.</summary>
    public DateTime CurrentServerDateTime { get; private set; }

    /// <summary>Seconds until the next login reward; negative when it is overdue.</summary>
    public int TimeToDailyLogin => (int)(GameConstants.DAILY_LOGIN_COOLDOWN * 3600 + LastLogin - KRVBaseUtilities.CurrentServerTimeStamp);

    public bool HasPendingDailyLogin => HasDailyLogin || TimeToDailyLogin <= 0;

    /// <summary>An answer without this section changes nothing.</summary>
    public void FromResponse(Table res, string key)
    {
        if (!res.TryGetValue(key, out object? section))
        {
            RuntimeConsole.Error($"No key for {key} found");
            return;
        }
        foreach (string part in (string[])["ads_refresh", "presents", "global_presents"]) PassOn(part, res);
        if (res.GetValueOrDefault("server_time") is Table time && ParseDate(Text(time, "date")) is { } date) CurrentServerDateTime = date;
        if (section is Table squire) FromResponse(squire);
    }

    /// <summary>Errors of the server carry the section too.</summary>
    public void FromErrorResponse(string text) => FromResponse(Json.Read(text), "squire_data");

    void FromResponse(Table section)
    {
        HasDailyLogin = GetResponseBool(section, "has_daily_login", missing: true);
        HasDailyGacha = GetResponseBool(section, "has_daily_gacha", missing: true);
        GachaAdCount = GetResponseInt(section, "gacha_ads");
        GemAdCount = GetResponseInt(section, "gem_ads");
        EnergyAdCount = GetResponseInt(section, "energy_ads");
        ResetDailyMission = GetResponseBool(section, "reset_missions", missing: false);
        Gems = GetResponseInt(section, "gems");
        if (section.ContainsKey("weekly_item_class")) WeeklyIDClass = GetResponseInt(section, "weekly_item_class");
        if (section.ContainsKey("daily_missions")) MissionString = Text(section, "daily_missions");
        PassOn("weekly_item_class", section);
        PassOn("daily_missions", section);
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

    static void PassOn(string key, Table table)
    {
        if (table.GetValueOrDefault(key) is { } value and not "" && Readers.TryGetValue(key, out var read)) read(value);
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
