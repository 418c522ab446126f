/*
 * Sends single requests from buttons and shows the raw answers as a short running text. The button
 * methods hand ServerService a callback; the answers come back through AssetGetDone, which gives
 * the text or the error to DebugOut. GetTime has a callback of its own that also keeps the
 * server's time for GetChoicesTest, which therefore sends 0 until GetTime has succeeded. The daily
 * login tests first put the stored player key into the shared request block through StartSession.
 */
using KRVBase;

namespace Fallowmere.Core;

/// <summary>
/// For developers: each button asks the game server one thing and shows what comes back. No way in the game leads here, only
/// <c>./play --scene mobileTestScene</c>.
/// </summary>
public sealed class TestMobileSceneUI : Component
{
    const int MostLines = 14;

    public Label? output;

    readonly Queue<string> lines = [];

    /// <summary>The last one received, in Unix seconds.</summary>
    long serverTime;

    static ServerService Server => ServerService.Instance ?? throw new InvalidOperationException("The scene has no ServerService");
    static GameData? Account => GameUtility.GetGameData();

    protected override void OnStarted()
    {
        GameLoop.Current.Host.KeepAwake = true;
        GameLoader.Instance.LoadGameData();
        TransitionHandler.Instance?.SetSceneToWhite();
    }

    public void GetTime() => Server.GetTime(0, GetTimeServerCompleted);

    // ---- The device's account ----

    /// <summary>It has signed in before.</summary>
    public static bool CheckDeviceKeys() => Account is { playerKey.Length: > 0, iv.Length: > 0, salt.Length: > 0 };

    public void RegisterDevice() => DebugOut(CheckDeviceKeys() ? "Device already registered" : "Device not registered");

    public void StartSession()
    {
        if (!CheckDeviceKeys() || GameUtility.GetGameStateManager() is not { } state)
        {
            RegisterDevice();
            return;
        }
        DebugOut("Starting session");
        // Only the key is set here; session_token keeps whatever it held.
        state.m_GB_DEFAULT.player_key = Account?.playerKey;
    }

    // ---- Content, choices, rewards ----

    public void GetAssetTest() => Server.GetAsset(0, "1", AssetGetDone);
    public void GetAssetsTest() => Server.GetAssets(0, ["1", "13", "2"], AssetGetDone);
    public void GetVNSceneTest() => Server.GetVNScenesLinks(1, AssetGetDone);

    public void GetChoicesTest() => Server.GetChoicesData(0, serverTime, AssetGetDone);
    public void TestGetChoices() => Server.GetBoughtChoices(1, AssetGetDone);
    public void TestBuyChoice() => Server.BuyChoice(1, "poi1", AssetGetDone);

    public void TestGetCurrentGems() => Server.GetGems(1, AssetGetDone);
    public void TestDebugAddGems() => Server.DebugAddGems(1, 200, AssetGetDone);

    public void CheckDailyLoginTest()
    {
        StartSession();
        // StartSession also returns normally without keys, having only shown "Device not
        // registered", so they are tested again before anything is sent.
        if (CheckDeviceKeys()) Server.CheckDailyLogin(1, AssetGetDone);
    }

    public void GetDailyLoginTest()
    {
        StartSession();
        string missions = QLDataContainerManager.Instance?.Server_SquireData.MissionString ?? "";
        if (CheckDeviceKeys()) Server.GetDailyLogin(1, true, 1, "test", missions, AssetGetDone);
    }

    // ---- Answers ----

    void AssetGetDone(params object?[] answer)
    {
        // An answer whose first item is no HttpResponse shows nothing.
        if (answer is [HttpResponse response, ..]) DebugOut(response.IsSuccess ? response.ResponseData : "Error: " + response.Message);
    }

    void GetTimeServerCompleted(params object?[] answer)
    {
        // The array is passed on as it is, not wrapped in another, so its first item is still the
        // response.
        AssetGetDone(answer);
        // A failed answer, or one whose time is missing or null, leaves the earlier value.
        if (answer is [HttpResponse { IsSuccess: true } response, ..] && Json.Read(response.ResponseData).GetValueOrDefault("time") is { } time)
            serverTime = Convert.ToInt64(time);
    }

    public void DebugOut(string text)
    {
        RuntimeConsole.Warning("Tester: " + text);
        // Taking one out before adding one keeps the count at 14 or less: the fifteenth text
        // pushes out the first.
        if (lines.Count == MostLines) lines.Dequeue();
        lines.Enqueue(text);
        if (output is not null) output.Text = string.Join('\n', lines);
    }
}
