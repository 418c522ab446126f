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
/// <param name="Answer">Members of the answer, as <see cref="Endpoints"/> names them; null where they differ from one question to the next.</param>
public sealed record Endpoint(string Path, Caller Caller, IReadOnlyDictionary<string, string> Fields, IReadOnlySet<string>? Answer)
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
        "texts" => value is IEnumerable and not string && ((IEnumerable)value).Cast<object?>().All(item => item is string { Length: <= LongestText }),
        "wholes" => value is IEnumerable and not string && ((IEnumerable)value).Cast<object?>().All(item => item is int or long),
        _ => throw new ArgumentException($"No kind of field '{kind}'"),
    };
}

/// <summary>
/// All that can be asked of the game server, and what it tells. Both ends go by this table: the game sends nothing else, and the server
/// refuses what does not fit. Nor does it answer more than stands here, so that the game cannot come to need what other servers do not
/// tell. A "?" marks what may be left out.
/// </summary>
public static class Endpoints
{
    const string LoginFields = "login_type:whole guid:text refresh_token:text? fb_tok:text? fb_id:text? fb_email:text? user_email:text? user_pass:text? device_token:text? ";

    /// <summary>How the player stands. New letters may come with it.</summary>
    const string Squire = "squire_data presents global_presents server_time ";

    const string Welcome = Squire + "player_key session_token refresh_token login_method email game_constants asset_metas choice_data bought_choices achievement_data";
    const string Package = "link zipName bundle_id extractPath zipChecksum fileChecksum bundle_name";

    public static readonly IReadOnlyDictionary<string, Endpoint> All = new[]
    {
        // Account and time
        New("/time?", "", "", Caller.Anyone),
        New("/register?", LoginFields + "time:whole", "player_key refresh_token encrypt_key iv_key link", Caller.Stranger),
        New("/log_in?", LoginFields + "save_time:text?", Welcome, Caller.Player),
        New("/session?", "refresh_token:text? login_type:whole device_token:text? save_time:text?", Welcome, Caller.Player),
        New("/validate_fb?", "fb_tok:text fb_id:text email:text", ""),

        // Content
        New("/get_squire_asset?", "package_id:text", Package),
        New("/get_squire_assets?", "package_ids:texts", null),
        New("/get_squire_vn_scenes?", "", null),
        New("/get_squire_asset_meta?", "", "asset_metas"),
        New("/check_for_updates?", "package_ids:texts", "asset_metas"),
        New("/get_download_link?", "package_id:text", Package),
        New("/get_download_links?", "package_ids:texts", null),

        // Paid choices
        New("/get_squire_choice_data?", "time:whole", null),
        New("/get_squire_bought_choices?", "", BareList),
        New("/buy_squire_choice?", "choice_id:text", "choice_id gems"),

        // Gems, gold, energy, offers
        New("/get_squire_current_gems?", "", "gems"),
        New("/buy_squire_gold?", "arc:whole mult:number key:text", Squire + "gems gold key"),
        New("/buy_squire_energy?", "key:text", Squire + "gems key"),
        New("/get_gem_ad?", "", Squire + "gems"),
        New("/get_energy_ad?", "key:text", Squire + "key time"),
        New("/validate_squire_transations?", "keys:texts", Squire + "transations invalid_keys"),

        // Daily gifts, missions, achievements
        New("/check_squire_daily_login?", "", Squire),
        New("/get_squire_daily_login?", "reset_login:flag arc:whole mult:whole key:text missionString:text", Squire + "got_login consecutive_login key reward_id reward_quantity"),
        New("/check_squire_daily_gacha?", "", Squire + "has_gacha"),
        New("/get_squire_daily_gacha?", "key:text", Squire + "got_gacha"),
        New("/get_gacha_ad?", "key:text", Squire),
        New("/get_achievement_gem?", "achievement_id:whole key:text", "gems key"),
        New("/get_achievements_gem?", "achievement_ids:wholes key:text", Squire + "gems key achievement_data"),
        New("/get_daily_quest_gem?", "key:text", Squire + "gems key"),
        New("/send_mission_progress?", "missionString:text", ""),
        New("/refresh_daily_mission?", "missionString:text", Squire),

        // Presents
        New("/get_user_presents?", "", Squire),
        New("/get_user_present?", "presentID:whole presentType:whole key:text", Squire),
        New("/get_all_user_presents?", "local_presents:wholes global_presents:wholes key:text", Squire),

        // Saves and reports
        New("/get_save_upload_link?", "", "link time"),
        New("/cloud_save_upload_done?", "", ""),
        New("/get_save_download_link?", "", "link"),
        New("/get_bugreport_upload_link?", "description:story bug_type:whole", "link"),

        // For developers
        New("/debug_squire_add_gems?", "gems:whole", "gems"),
        New("/debug_reset_ads?", "", Squire),
        New("/debug_squire_reset_login?", "", "has_login"),
        New("/debug_reset_daily_gacha?", "", Squire),
        New("/debug_social_login?", "fb_email:text", "fb_id fb_tok", Caller.Stranger),
    }.ToDictionary(endpoint => endpoint.Path);

    /// <summary>The answer is a list and has no members. Whoever writes or reads it has it under this name.</summary>
    public const string BareList = "[]";

    static Endpoint New(string path, string fields, string? answer, Caller caller = Caller.SignedIn) => new(path, caller,
        fields.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(field => field.Split(':')).ToDictionary(field => field[0], field => field[1]),
        answer?.Split(' ', StringSplitOptions.RemoveEmptyEntries).ToHashSet());
}
