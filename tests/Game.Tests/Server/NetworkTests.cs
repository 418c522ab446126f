/*
 * Plays the game against a WebServer on a real socket and spoils the line through web.trouble, to
 * see how purchases, saves, voice downloads and waiting questions come out. The constructor points
 * the addresses and the transport at that server before the guest signs in, since the sign-in
 * already goes over them. After that the tests ask through Ask or start routines of their own, and
 * Wait turns frames until the outcome is in. The addresses are static, so Dispose empties them
 * before it ends the server and the run.
 */
using System.Diagnostics;
using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Game.Tests.Server;

/// <summary>The game plays against a server on a real socket.</summary>
public sealed class NetworkTests : IDisposable
{
    readonly GameRun run = GameRun.Begun();
    readonly WebServer web;

    public NetworkTests()
    {
        web = new(run.Host, Path.Combine(run.Host.PersistentFolder, "Web"));
        ServerAddresses.Current = new(web.Address, "", "");
        HttpService.Transport = new HttpClientTransport(run.Host, new(web.Address));
        var player = new SceneObject("Player").Add<SignIn>().StartRoutine(SignIn.AsGuest());
        Wait(() => player.IsDone);
    }

    public void Dispose()
    {
        ServerAddresses.Current = new("", "", "");
        web.Dispose();
        run.Dispose();
    }

    /// <summary>At ten times the player's speed, so that the network can follow.</summary>
    void Wait(Func<bool> condition)
    {
        // Frames move the game on, and the sleep gives the socket real time to answer. The
        // condition is tested before the first frame, so one that already holds costs nothing.
        // After 30 real seconds the test fails instead of hanging.
        for (var watch = Stopwatch.StartNew(); !condition(); Thread.Sleep(2))
        {
            if (watch.Elapsed.TotalSeconds > 30) throw new TimeoutException();
            run.Host.Frames();
        }
    }

    HttpTask Ask(string path, params (string, object?)[] fields)
    {
        var call = ServerService.Ask(path, fields);
        Wait(() => call.Response is not null);
        return call;
    }

    [Fact]
    public void Every_trouble_ends_with_a_clear_answer_and_the_next_question_finds_the_server()
    {
        foreach (var trouble in Enum.GetValues<WebServer.Trouble>())
        {
            web.trouble = trouble;
            // The trouble's name is the purchase key, so the booked keys tell later which
            // purchases reached the server.
            var call = Ask("/buy_squire_energy?", ("key", $"{trouble}"));
            Assert.Equal((trouble, trouble == WebServer.Trouble.None ? StatusCode.SUCCESS : StatusCode.UNKNOWN), (trouble, call.Status));
        }
        web.trouble = WebServer.Trouble.None;
        string[] keys = [.. Enum.GetNames<WebServer.Trouble>()];
        var booked = Ask("/validate_squire_transations?", ("keys", keys)).Answer!;
        // What the server has heard is booked, though its answer was lost: once.
        Assert.Equal(keys.Except(["CutsConnections"]), booked.Parts("transations").Select(entry => entry.Text("transaction_key")));
        // 200 - 125 leaves 75 gems. A purchase booked twice under its key would leave fewer.
        Assert.Equal(200 - 25 * 5, booked.Part("squire_data")!.Int("gems"));
    }

    [Fact]
    public void A_save_goes_there_and_back()
    {
        bool? isStored = null;
        KRV_CloudSaveService.Needed.BackupFilesToCloud(done => isStored = done);
        Wait(() => isStored is not null);
        Assert.True(isStored);
        CloudSave? save = null;
        // The link is fetched while the line is good, because the second fetch below uses it again
        // under trouble.
        string link = Ask("/get_save_download_link?").Answer!.Text("link");
        var fetching = KRV_CloudSaveService.Needed.StartRoutine(KRV_CloudSaveService.GetGameAndSaveState(link, got => save = got));
        Wait(() => fetching.IsDone);
        Assert.Equal(GameUtility.GetGameData()!.playerKey, save!.Record["playerKey"]);

        web.trouble = WebServer.Trouble.CutsAnswers;
        fetching = KRV_CloudSaveService.Needed.StartRoutine(KRV_CloudSaveService.GetGameAndSaveState(link, got => save = got));
        Wait(() => fetching.IsDone);
        // save still held the result of the first fetch, so null shows that the callback came
        // again, this time with nothing.
        Assert.Null(save);
    }

    [Fact]
    public void Voices_arrive_once_the_line_holds()
    {
        var voices = GameBundlesHandler.MissingVoices();
        web.trouble = WebServer.Trouble.CutsAnswers;
        var download = DownloadService.Needed.Fetch(voices);
        // These frames pass with the trouble on and without waiting for an outcome, so that the
        // download is under way before the line is mended.
        for (int i = 0; i < 60; i++) run.Host.Frames();
        web.trouble = WebServer.Trouble.None;
        Wait(() => download.IsDone);
        Assert.False(download.HasFailed);
        Assert.Equal(download.Total, download.Received);
        Assert.Empty(GameBundlesHandler.MissingVoices());
    }

    [Fact]
    public void Questions_are_asked_in_turn_and_a_player_who_gives_up_is_heard()
    {
        var heard = new List<string>();
        void Note(string name, HttpTask call) => KRV_CloudSaveService.Needed.StartRoutine(Await(name, call));
        IEnumerator<Wait> Await(string name, HttpTask call)
        {
            // The entry is added once the call is done, so heard keeps the order in which calls
            // end, not the one in which they were asked.
            yield return call.UntilDone;
            heard.Add($"{name} {(int)call.Status}");
        }

        Note("one", ServerService.Ask("/get_squire_current_gems?"));
        Note("two", ServerService.Ask("/get_squire_current_gems?"));
        Wait(() => heard.Count == 1);
        // Had both questions been answered together, heard would hold two entries here.
        Assert.Equal(["one 0"], heard);
        Wait(() => heard.Count == 2);

        HttpService.Needed.SimulateNoInternet = true;
        Note("three", ServerService.Ask("/get_squire_current_gems?"));
        Note("four", ServerService.Ask("/get_squire_current_gems?"));
        run.Play(1);
        // Two questions are waiting, but the player is asked once for both.
        Assert.Single(PopupService.Instance!.PopupStack);
        run.Host.Click("Buttons/Yes");   // try again, too early
        run.Play(1);
        // The internet is still away, so Yes brings neither an answer nor a failure, and the count
        // stays at 2.
        Assert.Equal(2, heard.Count);
        run.Host.Click("Buttons/No");
        run.Play(1);
        // A single No ends both waiting questions with -2, in the order they were asked.
        Assert.Equal(["three -2", "four -2"], heard[2..]);

        Note("five", ServerService.Ask("/get_squire_current_gems?"));
        run.Play(1);
        HttpService.Needed.SimulateNoInternet = false;
        // This time the internet is back before Yes, so the waiting question goes through and ends
        // with 0.
        run.Host.Click("Buttons/Yes");
        Wait(() => heard.Count == 5);
        Assert.Equal("five 0", heard[4]);
    }
}
