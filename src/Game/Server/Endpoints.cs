using System.Collections;

namespace Fallowmere.Server;

/// <summary>Who may ask.</summary>
public enum Caller
{
    Anyone,

    /// <summary>Has no keys yet and uses the common ones.</summary>
    Stranger,

    /// <summary>Has keys, but has not signed in.</summary>
    Player,

    SignedIn,
}

/// <param name="Fields">Name and kind of what goes along.</param>
public sealed record Endpoint(string Path, Caller Caller, IReadOnlyDictionary<string, string> Fields)
{
    /// <summary>What is wrong with a question; null for nothing.</summary>
    public string? FindFault(IReadOnlyDictionary<string, object?> values)
    {
        foreach (var (name, kind) in Fields)
            if (!Fits(values.GetValueOrDefault(name), kind.TrimEnd('?')) && !(kind.EndsWith('?') && values.GetValueOrDefault(name) is null))
                return $"'{name}' should be {kind}";
        return values.Keys.FirstOrDefault(name => !Fields.ContainsKey(name)) is { } unknown ? $"'{unknown}' is unknown" : null;
    }

    const int LongestText = 1000;

    static bool Fits(object? value, string kind) => kind switch
    {
        "text" => value is string { Length: <= LongestText },   // the server keeps some of them
        "story" => value is string,
        "whole" => value is int or long or byte,
        "number" => value is int or long or float or double,
        "flag" => value is bool,
        "texts" => value is IEnumerable and not string && ((IEnumerable)value).Cast<object?>().All(item => item is string),
        "wholes" => value is IEnumerable and not string && ((IEnumerable)value).Cast<object?>().All(item => item is int or long),
        _ => throw new ArgumentException($"No kind of field '{kind}'"),
    };
}

/// <summary>
/// All that can be asked of the game server. Both ends go by this table: the game sends nothing else, and the server refuses what does
/// not fit. A "?" marks what may be left out.
/// </summary>
public static class Endpoints
{
    const string LoginFields = "login_type:whole guid:text refresh_token:text? fb_tok:text? fb_id:text? fb_email:text? user_email:text? user_pass:text? device_token:text? ";

    public static readonly IReadOnlyDictionary<string, Endpoint> All = new[]
    {
        // Account and time
        New("/time?", "", Caller.Anyone),
        New("/register?", LoginFields + "time:whole", Caller.Stranger),
        New("/log_in?", LoginFields + "save_time:text?", Caller.Player),
        New("/session?", "refresh_token:text? login_type:whole device_token:text? save_time:text?", Caller.Player),
        New("/validate_fb?", "fb_tok:text fb_id:text email:text"),

        // Content
        New("/get_squire_asset?", "package_id:text"),
        New("/get_squire_assets?", "package_ids:texts"),
        New("/get_squire_vn_scenes?"),
        New("/get_squire_asset_meta?"),
        New("/check_for_updates?", "package_ids:texts"),
        New("/get_download_link?", "package_id:text"),
        New("/get_download_links?", "package_ids:texts"),

        // Paid choices
        New("/get_squire_choice_data?", "time:whole"),
        New("/get_squire_bought_choices?"),
        New("/buy_squire_choice?", "choice_id:text"),

        // Gems, gold, energy, offers
        New("/get_squire_current_gems?"),
        New("/buy_squire_gold?", "arc:whole mult:number key:text"),
        New("/buy_squire_energy?", "key:text"),
        New("/get_gem_ad?"),
        New("/get_energy_ad?", "key:text"),
        New("/validate_squire_transations?", "keys:texts"),

        // Daily gifts, missions, achievements
        New("/check_squire_daily_login?"),
        New("/get_squire_daily_login?", "reset_login:flag arc:whole mult:whole key:text missionString:text"),
        New("/check_squire_daily_gacha?"),
        New("/get_squire_daily_gacha?", "key:text"),
        New("/get_gacha_ad?", "key:text"),
        New("/get_achievement_gem?", "achievement_id:whole key:text"),
        New("/get_achievements_gem?", "achievement_ids:wholes key:text"),
        New("/get_daily_quest_gem?", "mission_ids:wholes key:text"),
        New("/send_mission_progress?", "missionString:text"),
        New("/refresh_daily_mission?", "missionString:text"),

        // Presents
        New("/get_user_presents?"),
        New("/get_user_present?", "presentID:whole presentType:whole key:text"),
        New("/get_all_user_presents?", "local_presents:wholes global_presents:wholes key:text"),

        // Saves and reports
        New("/get_save_upload_link?"),
        New("/cloud_save_upload_done?"),
        New("/get_save_download_link?"),
        New("/get_bugreport_upload_link?", "description:story bug_type:whole"),

        // For developers
        New("/debug_squire_add_gems?", "gems:whole"),
        New("/debug_reset_ads?"),
        New("/debug_squire_reset_login?"),
        New("/debug_reset_daily_gacha?"),
        New("/debug_social_login?", "fb_email:text", Caller.Stranger),
    }.ToDictionary(endpoint => endpoint.Path);

    static Endpoint New(string path, string fields = "", Caller caller = Caller.SignedIn) =>
        new(path, caller, fields.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(field => field.Split(':')).ToDictionary(field => field[0], field => field[1]));
}
