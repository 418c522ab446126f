using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Town;

namespace KRVBase;

/// <summary>
/// Asks the game server. In a routine: <c>var call = ServerService.Ask("/buy_squire_choice?", ("choice_id", id)); yield return
/// Wait.For(call.Behind()); if (call.Answer is { } answer) ...</c> The operations with a callback give it the
/// <see cref="HttpResponse"/>, the tag and the <see cref="HttpTask"/>.
/// </summary>
public sealed class ServerService : KRVSingletonBase<ServerService>
{
    /// <param name="path">One of <see cref="Endpoints"/>, with its fields.</param>
    public static HttpTask Ask(string path, params ReadOnlySpan<(string Name, object? Value)> fields) => Post(path, 0, null, fields);

    static HttpTask Post(string path, int tag, KRVAction? callback, params ReadOnlySpan<(string Name, object? Value)> fields)
    {
        var values = new Dictionary<string, object?>();
        foreach (var (name, value) in fields) values[name] = value;
        var endpoint = Endpoints.All[path];
        if (endpoint.FindFault(values) is { } fault) throw new ArgumentException($"{path}: {fault}");
        string address = ServerAddresses.Current.Base + path;
        if (endpoint.Caller == Caller.Anyone) return Http.GET(address, tag, ServerType.KRVBase, callback);
        return Http.POST(address, GetPostData(values), tag, endpoint.Caller == Caller.Stranger ? ServerType.KRVAuth : ServerType.KRVBase, callback);
    }

    static HttpService Http => HttpService.Needed;

    /// <summary>The body of every question: who asks, and what.</summary>
    static string GetPostData(Dictionary<string, object?> values) => Json.Write(new Dictionary<string, object?>
    {
        ["GB_DEFAULT"] = GameStateManager.Instance?.m_GB_DEFAULT.toDictionary(),
        ["GB_API_PARAMS"] = values,
    });

    /// <summary>Also sets the game's own idea of the server's time.</summary>
    public HttpTask GetTime(int tag, KRVAction? callback) => Post("/time?", tag, callback + AssignServerTime);

    static void AssignServerTime(params object?[] answer)
    {
        if (answer is [HttpResponse { IsSuccess: true } response, ..] && new Fields(Json.Read(response.ResponseData)).Long("time") is > 0 and var time)
            KRVBaseUtilities.ServerTimeDiff = (int)(KRVBaseUtilities.CurrentTimeStamp - time);
    }

    // ---- Account ----

    public static HttpTask Register(long time, LoginDataModel login) => Ask("/register?", [.. login.AppendLoginPayload(), ("time", time)]);

    public static HttpTask Login(LoginDataModel login) => Ask("/log_in?", [.. login.AppendLoginPayload(), SaveTime]);

    public static HttpTask Session(string refreshToken, LOGIN_TYPES type) =>
        Ask("/session?", ("refresh_token", refreshToken), ("login_type", (int)type), ("device_token", LoginDataModel.DeviceToken), SaveTime);

    /// <summary>So the server can tell whether it keeps a newer save.</summary>
    static (string, object?) SaveTime => ("save_time", GameUtility.GetGameData()?.server_time ?? "");

    // ---- The rest, with a callback ----

    public HttpTask GetAsset(int tag, string packageId, KRVAction? callback) => Post("/get_squire_asset?", tag, callback, ("package_id", packageId));

    public HttpTask GetAssets(int tag, string[] packageIds, KRVAction? callback) => Post("/get_squire_assets?", tag, callback, ("package_ids", packageIds));
    public HttpTask GetVNScenesLinks(int tag, KRVAction? callback) => Post("/get_squire_vn_scenes?", tag, callback);

    public HttpTask GetChoicesData(int tag, long time, KRVAction? callback) => Post("/get_squire_choice_data?", tag, callback, ("time", time));
    public HttpTask GetBoughtChoices(int tag, KRVAction? callback) => Post("/get_squire_bought_choices?", tag, callback);
    public HttpTask BuyChoice(int tag, string choiceId, KRVAction? callback) => Post("/buy_squire_choice?", tag, callback, ("choice_id", choiceId));

    public HttpTask CheckDailyLogin(int tag, KRVAction? callback) => Post("/check_squire_daily_login?", tag, callback);

    /// <param name="key">Of the entry in the journal of rewards; the answer carries it again.</param>
    public HttpTask GetDailyLogin(int tag, bool resetLogin, int multiplier, string key, string missionString, KRVAction? callback) =>
        Post("/get_squire_daily_login?", tag, callback, ("reset_login", resetLogin), ("arc", Arc), ("mult", multiplier), ("key", key), ("missionString", missionString));

    /// <summary>As the server counts them, from 1.</summary>
    public static int Arc => (GirlsDataContainer.Instance?.GetHightestArcNumber() ?? 0) + 1;

    public HttpTask GetGems(int tag, KRVAction? callback) => Post("/get_squire_current_gems?", tag, callback);
    public HttpTask DebugAddGems(int tag, int gems, KRVAction? callback) => Post("/debug_squire_add_gems?", tag, callback, ("gems", gems));

    public HttpTask GetCloudBugReportUploadLink(int tag, string description, int bugType, KRVAction? callback) =>
        Post("/get_bugreport_upload_link?", tag, callback, ("description", description), ("bug_type", bugType));

    /// <summary>To a link that the server has given for it.</summary>
    public HttpTask Upload(int tag, string link, string text, KRVAction? callback) => Http.PUT(link, text, "text/plain", tag, ServerType.External, callback);
}
