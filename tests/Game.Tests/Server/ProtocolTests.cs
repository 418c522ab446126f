/*
 * Pins down what the game and a server must agree on: the members of answers, and the order,
 * parameters, checksum and sealing of requests. The game's own code runs over the wire of a
 * GameRun, and two small transports can be put around it: Ear records the requests, Terse takes
 * the status out of the answers. They go into HttpService.Transport before the sign-in, so that it
 * passes through them too. The sample checksum and the request names are written out, because
 * values taken from the shared code would change along with it.
 */
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Server;
using KRVBase;

namespace Fallowmere.Game.Tests.Server;

/// <summary>What goes over the line. Both ends share their code, so only these tests would see it change for a server elsewhere.</summary>
public sealed class ProtocolTests : IDisposable
{
    readonly GameRun run = GameRun.Begun();

    public void Dispose() => run.Dispose();

    sealed class Ear(IHttpTransport server) : IHttpTransport
    {
        public List<HttpRequest> Heard { get; } = [];
        public bool IsReachable => true;

        public HttpExchange Send(HttpRequest request, Stream? into = null)
        {
            // Noted before it is passed on, so Heard has the order of sending and keeps a request
            // even if the sending throws.
            Heard.Add(request);
            return server.Send(request, into);
        }
    }

    /// <summary>Another server tells these and no others, so the game must not get used to more.</summary>
    [Fact]
    public void Answers_have_the_members_that_were_agreed()
    {
        run.SignIn();
        (string Path, string Members, (string, object?)[] Fields)[] cases =
        [
            ("/get_user_present?", "squire_data presents", [("presentID", 1), ("presentType", 0), ("key", "a")]),
            ("/get_all_user_presents?", "squire_data presents", [("local_presents", new[] { 1 }), ("global_presents", new int[0]), ("key", "b")]),
            ("/check_squire_daily_gacha?", "squire_data has_gacha", []),
            ("/get_squire_daily_gacha?", "squire_data got_gacha", [("key", "c")]),
            ("/get_gacha_ad?", "squire_data", [("key", "d")]),
            ("/get_energy_ad?", "squire_data key time", [("key", "e")]),
            ("/get_achievement_gem?", "gems key", [("achievement_id", 79), ("key", "f")]),
            ("/get_squire_daily_login?", "squire_data key got_login consecutive_login", [("reset_login", false), ("arc", 1), ("mult", 1), ("key", "g"), ("missionString", "")]),
            ("/get_squire_bought_choices?", Endpoints.BareList, []),
            ("/get_squire_asset?", "bundle_id bundle_name zipName extractPath zipChecksum fileChecksum link", [("package_id", "1")]),
        ];
        foreach (var (path, members, fields) in cases)
        {
            var call = ServerService.Ask(path, fields);
            run.Host.Until(() => call.Response is not null);
            // The members are joined in the order they come, so a moved one fails just like a new
            // or a missing one. The path stands on both sides to name the case that failed.
            Assert.Equal((path, members), (path, string.Join(' ', call.Answer!.Members.Keys)));
            // Answers without presents skip this. The keys are sorted first, so their order is
            // free here, unlike that of the outer members.
            if (call.Answer.Part("presents") is { } presents) Assert.Equal(["energy", "gems", "gold", "items"], presents.Members.Keys.Order());
        }
    }

    /// <summary>Answers without the status, which a server may leave out.</summary>
    sealed class Terse(IHttpTransport server) : IHttpTransport
    {
        public bool IsReachable => true;

        public HttpExchange Send(HttpRequest request, Stream? into = null)
        {
            var exchange = server.Send(request, into);
            var told = Json.Read(Envelope.Inflate(exchange.Reply!.Body));   // a test's work in the background is done at once
            told.Remove("status_data");
            byte[] body = Envelope.Compress(System.Text.Encoding.UTF8.GetBytes(Json.Write(told)));
            // The checksum is taken over the compressed bytes. Those changed with the removal, so
            // the old one would no longer fit the body.
            exchange.Reply = new(200, body, new Dictionary<string, string> { [Envelope.ChecksumHeader] = Envelope.Checksum(body, GameConstants.SECURITY_SALT) });
            return exchange;
        }
    }

    [Fact]
    public void The_time_is_the_answer_to_who_asks_for_it()
    {
        // Set before the sign-in, which must itself get along without status_data.
        HttpService.Transport = new Terse(run.Wire);
        run.SignIn();
        Assert.True(PlayerAccount.IsSignedIn);
        bool isFilled = false;
        // The pattern fits a list of exactly one true; with null, an empty or a longer list the
        // wait goes on.
        EnergyDataContainer.Instance!.AddEnergy(1, done => isFilled = done is [true]);
        run.Host.Until(() => isFilled);
    }

    [Fact]
    public void Messages_are_sealed_as_agreed()
    {
        // A known input with a known result holds the algorithm, the use of the salt and the
        // lower-case hex form in place.
        Assert.Equal("a915f3c3dd8019498a4a60a4b3e1bbad750edd44", Envelope.Checksum("abc"u8.ToArray(), "salt"));

        var ear = new Ear(run.Wire);
        HttpService.Transport = ear;
        run.SignIn();
        bool? isStored = null;
        KRV_CloudSaveService.Needed.BackupFilesToCloud(done => isStored = done);
        run.Host.Until(() => isStored is not null);

        // The text must go out as plain UTF-8 in a POST that carries PUT as its override.
        ServerService.Needed.Upload(1, ServerAddresses.Inside + "/save/none", "dear server", null);
        run.Play(1);
        var note = ear.Heard[^1];
        Assert.Equal(("POST", "PUT", ServerAddresses.Inside + "/save/none", "dear server"), (note.Method, note.MethodOverride, note.Url, System.Text.Encoding.UTF8.GetString(note.Body!)));
        // Taken out again, so that the list ends with the report of the finished backup, which is
        // opened below.
        ear.Heard.RemoveAt(ear.Heard.Count - 1);

        // For example, "/log_in?a=1&KRV_CHECKSUM=ab&KRV_PLAYER=7" sent by POST becomes "POST
        // /log_in KRV_CHECKSUM KRV_PLAYER". Segments[1] is the first part of the path, Skip(1)
        // drops the first parameter, and the values are cut off, leaving the names.
        string[] addresses = [.. ear.Heard.Select(request => $"{request.Method} /{new Uri(request.Url).Segments[1].TrimEnd('/')}"
            + string.Concat(new Uri(request.Url).Query.Split('&').Skip(1).Select(parameter => $" {parameter.Split('=')[0]}")))];
        // The order counts as well: the upload link is asked for before the save is sent, and the
        // report follows it.
        Assert.Equal(
        [
            "GET /time KRV_PLAYER", "POST /register KRV_CHECKSUM", "POST /log_in KRV_CHECKSUM KRV_PLAYER",
            "POST /get_save_upload_link KRV_CHECKSUM KRV_PLAYER", "PUT /save", "POST /cloud_save_upload_done KRV_CHECKSUM KRV_PLAYER",
        ], addresses);

        var last = ear.Heard[^1];
        // Index 1 is the second parameter, which the list above has shown to be the checksum.
        // Opening the body takes it together with the player's salt and iv, so the sign-in must be
        // over by now.
        string checksum = new Uri(last.Url).Query.Split('&')[1].Split('=')[1];
        var player = GameUtility.GetGameData()!;
        string message = Envelope.Open(last.Body!, checksum, new(player.salt!, player.iv!), GameConstants.SECURITY_SALT)!;
        // The two ends are compared, which fixes GB_DEFAULT as the first member and an empty
        // GB_API_PARAMS as the last.
        Assert.StartsWith("{\"GB_DEFAULT\":{", message);
        Assert.EndsWith(",\"GB_API_PARAMS\":{}}", message);
    }
}
