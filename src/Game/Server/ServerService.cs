using Fallowmere.Core;
using Fallowmere.Town;

namespace KRVBase;

using Table = Dictionary<string, object?>;

/// <summary>
/// The one place that knows what can be asked of the game server. A callback gets the <see cref="HttpResponse"/> and the tag that
/// the caller gave.
/// </summary>
public sealed class ServerService : KRVSingletonBase<ServerService>
{
    /// <summary>Given by the program. Without one there is no server, and that is the answer to every call.</summary>
    public static IHttpTransport? Transport { get; set; }

    public void GetTime(int tag, KRVAction? callback) => Ask("/time?", [], tag, callback + AssignServerTime);

    public void GetAsset(int tag, string packageId, KRVAction? callback) => Ask("/get_squire_asset?", new() { ["package_id"] = packageId }, tag, callback);
    public void GetAssets(int tag, string[] packageIds, KRVAction? callback) => Ask("/get_squire_assets?", new() { ["package_ids"] = packageIds }, tag, callback);
    public void GetVNScenesLinks(int tag, KRVAction? callback) => Ask("/get_squire_vn_scenes?", [], tag, callback);

    public void GetChoicesData(int tag, long time, KRVAction? callback) => Ask("/get_squire_choice_data?", new() { ["time"] = time }, tag, callback);
    public void GetBoughtChoices(int tag, KRVAction? callback) => Ask("/get_squire_bought_choices?", [], tag, callback);
    public void BuyChoice(int tag, string choiceId, KRVAction? callback) => Ask("/buy_squire_choice?", new() { ["choice_id"] = choiceId }, tag, callback);

    public void CheckDailyLogin(int tag, KRVAction? callback) => Ask("/check_squire_daily_login?", [], tag, callback);

    /// <param name="key">Of the entry in the journal of rewards; the answer carries it again.</param>
    public void GetDailyLogin(int tag, bool resetLogin, int multiplier, string key, string missionString, KRVAction? callback) =>
        Ask("/get_squire_daily_login?", new()
        {
            ["reset_login"] = resetLogin,
            ["arc"] = (GirlsDataContainer.Instance?.GetHightestArcNumber() ?? 0) + 1,
            ["mult"] = multiplier,
            ["key"] = key,
            ["missionString"] = missionString,
        }, tag, callback);

    public void GetGems(int tag, KRVAction? callback) => Ask("/get_squire_current_gems?", [], tag, callback);
    public void DebugAddGems(int tag, int gems, KRVAction? callback) => Ask("/debug_squire_add_gems?", new() { ["gems"] = gems }, tag, callback);

    public void GetCloudBugReportUploadLink(int tag, string description, int bugType, KRVAction? callback) =>
        Ask("/get_bugreport_upload_link?", new() { ["description"] = description, ["bug_type"] = bugType }, tag, callback);

    /// <summary>To a link that the server has given for it.</summary>
    public void Upload(int tag, string link, string text, KRVAction? callback) =>
        Through((transport, answer) => transport.Put(link, text, answer), tag, callback);

    void Ask(string path, Table parameters, int tag, KRVAction? callback) =>
        Through((transport, answer) => transport.Send(path, parameters, answer), tag, callback);

    void Through(Action<IHttpTransport, Action<HttpResponse>> send, int tag, KRVAction? callback)
    {
        void Answer(HttpResponse response) => callback.InvokeEvent([response, tag]);
        if (Transport is { } transport) send(transport, Answer);
        else StartRoutine(InNextFrame(() => Answer(HttpResponse.NoServer)));
    }

    static IEnumerator<Wait> InNextFrame(Action action)
    {
        yield return Wait.Frame;
        action();
    }

    static void AssignServerTime(params object?[] answer)
    {
        if (answer is [HttpResponse { IsSuccess: true } response, ..] && Json.Read(response.ResponseData).GetValueOrDefault("time") is { } time)
            KRVBaseUtilities.ServerTimeDiff = (int)(KRVBaseUtilities.CurrentTimeStamp - Convert.ToInt64(time));
    }
}
