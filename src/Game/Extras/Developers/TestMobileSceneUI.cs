/*
 * Gives each test button a request to the server and writes the reply to the console and an
 * on-screen label. Most requests end in AssetGetDone, the time request goes through
 * GetTimeServerCompleted first, and both write through DebugOut, as do the device check and the
 * sign-in routine. DebugOut keeps the recent entries in one queue shared by all tests.
 */
using Fallowmere.Core;
using Fallowmere.Server;
using KRVBase;

namespace Fallowmere.Extras;

/// <summary>For developers: each button asks the game server one thing and shows what comes back, the last answer first.</summary>
public sealed class TestMobileSceneUI : Component
{
    const int MostLines = 14;

    public Label? output;

    readonly Queue<string> lines = [];

    static ServerService Server => ServerService.Needed;
    /// <summary>
    /// A missing record fails the pattern in CheckDeviceKeys, just as a null or empty playerKey, iv
    /// or salt does, so it counts as not registered.
    /// </summary>
    static GameData? Account => GameUtility.GetGameData();

    protected override void OnStarted()
    {
        GameLoop.Current.Host.KeepAwake = true;
        GameLoader.Instance.LoadDataInstances();
        if (TransitionHandler.Instance is { StaysBlack: true } light) light.FadeInScene(false);   // opened directly
    }

    public void GetTime() => Server.GetTime(0, GetTimeServerCompleted);

    // ---- The device's account ----

    /// <summary>It has signed in before.</summary>
    public static bool CheckDeviceKeys() => Account is { playerKey.Length: > 0, iv.Length: > 0, salt.Length: > 0 };

    public void RegisterDevice() => DebugOut(CheckDeviceKeys() ? "Device already registered" : "Device not registered");

    /// <summary>All that follows needs it.</summary>
    public void StartSession() => StartRoutine(SignInAndTell());

    IEnumerator<Wait> SignInAndTell()
    {
        yield return Wait.For(SignIn.AsGuest());
        DebugOut("Signed in");
    }

    // ---- Content, choices, rewards ----

    public void GetAssetTest() => Server.GetAsset(0, "1", AssetGetDone);
    public void GetAssetsTest() => Server.GetAssets(0, ["1", "13", "2"], AssetGetDone);
    public void GetVNSceneTest() => Server.GetVNScenesLinks(1, AssetGetDone);

    public void GetChoicesTest() => Server.GetChoicesData(0, KRVBaseUtilities.CurrentServerTimeStamp, AssetGetDone);
    public void TestGetChoices() => Server.GetBoughtChoices(1, AssetGetDone);
    public void TestBuyChoice() => Server.BuyChoice(1, "poi1", AssetGetDone);

    public void TestGetCurrentGems() => Server.GetGems(1, AssetGetDone);
    public void TestDebugAddGems() => Server.DebugAddGems(1, 200, AssetGetDone);

    public void CheckDailyLoginTest() => Server.CheckDailyLogin(1, AssetGetDone);

    public void GetDailyLoginTest() =>
        Server.GetDailyLogin(1, true, 1, "test", QLDataContainerManager.Instance?.Server_SquireData.MissionString ?? "", AssetGetDone);

    /// <summary>As the report of a fault.</summary>
    public void UploadTest() => Server.GetCloudBugReportUploadLink(1, "A trial", 1, answer =>
    {
        // Two requests in a row: the upload needs the link from the first answer, so it starts
        // only if the last item is a task with a parsed answer. Otherwise the first answer itself
        // is reported.
        if (answer is [.., HttpTask { Answer: { } told }]) Server.Upload(1, told.Text("link"), "A trial", AssetGetDone);
        else AssetGetDone(answer);
    });

    // ---- Answers ----

    void AssetGetDone(params object?[] answer)
    {
        // Needs exactly three items, a response first and a task last; any other shape prints
        // nothing. A task without a parsed answer prints the response as an error.
        if (answer is [HttpResponse response, _, HttpTask task]) DebugOut(task.Answer is { } told ? Json.Write(told.Members) : "Error: " + response);
    }

    void GetTimeServerCompleted(params object?[] answer)
    {
        // Needs only a successful response in first place, whatever follows it. Failures fall
        // through to the general handler.
        if (answer is [HttpResponse { IsSuccess: true } response, ..]) DebugOut($"The server's clock: {response.Time}");
        else AssetGetDone(answer);
    }

    public void DebugOut(string text)
    {
        RuntimeConsole.Warning("Tester: " + text);
        // Makes room before adding, so the fifteenth entry pushes out the first. Entries are
        // counted, not line breaks within them.
        if (lines.Count == MostLines) lines.Dequeue();
        lines.Enqueue(text);
        if (output is not null) output.Text = string.Join('\n', lines.Reverse());
    }
}
