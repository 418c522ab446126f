/*
 * Puts requests straight into LocalGameServer.Handle, sealed as the game seals them, and checks
 * refusals, bookings and what survives a new server over the same folder. The constructor
 * registers two guests, ann and ben, and logs them in: registering yields the player key, the
 * encryption keys and the refresh token, logging in yields the session token for later messages.
 * Send seals a message and hands it over, Read turns the reply into an error code or a decrypted
 * answer, and GemsOf reads the balance. Send speaks to the first server alone, so tests that make
 * a second one seal their message themselves.
 */
using System.Text;
using Fallowmere.Core;
using Fallowmere.LocalServer;
using Fallowmere.Server;
using KRVBase;

namespace Fallowmere.Game.Tests.Server;

using Table = Dictionary<string, object?>;

/// <summary>The server hears from strangers too. Whatever they send, they get an error and nothing changes.</summary>
public sealed class HostileRequestTests : IDisposable
{
    /// <summary>
    /// This purchase costs 25 gems: a new player's 200 become 175 in the test of the full disk.
    /// </summary>
    const string Ask = "/buy_squire_energy?", Address = "ann@farm.example";

    readonly GameRun run = GameRun.Begun();
    readonly LocalGameServer server;
    readonly Fields ann, ben;
    readonly string annsToken, bensToken;

    public HostileRequestTests()
    {
        server = NewServer();
        (ann, ben) = (Register(), Register());
        (annsToken, bensToken) = (LogIn(ann), LogIn(ben));
    }

    public void Dispose() => run.Dispose();

    /// <summary>
    /// The folder is the same at each call, so a second server starts from the state that the first
    /// one wrote. The clock is that of the run and stands still unless the run moves on.
    /// </summary>
    LocalGameServer NewServer() => new(Path.Combine(run.Host.PersistentFolder, "Other"), "http://localhost", () => run.Host.Now) { Content = run.Host.StreamingAssetsFolder };

    static KeyPair Keys(Fields player) => new(player.Text("encrypt_key"), player.Text("iv_key"));

    static Table Login(LOGIN_TYPES type, string token = "", string password = "") => new()
    {
        ["login_type"] = (int)type, ["guid"] = "device", ["refresh_token"] = token, ["user_email"] = Address, ["user_pass"] = password,
    };

    /// <summary>
    /// Sealed with the login keys, since a player's own keys come only with this answer.
    /// </summary>
    Fields Register() => Send("/register?", new(Login(LOGIN_TYPES.GUEST)) { ["time"] = 0 }, KeyPair.Login).Answer!;
    string LogIn(Fields player) => Send("/log_in?", Login(LOGIN_TYPES.GUEST, player.Text("refresh_token")), Keys(player), player.Text("player_key")).Answer!.Text("session_token");

    /// <summary>As the game does it, or would like to.</summary>
    (int Code, Fields? Answer) Send(string path, Table fields, KeyPair keys, string player = "", string session = "", string? checksum = null, Func<byte[], byte[]>? spoil = null)
    {
        // The session travels in a part of its own beside the fields of the call, so a test can
        // pair the fields of one player with the session of another.
        var message = new Table { ["GB_DEFAULT"] = new Table { ["session_token"] = session }, ["GB_API_PARAMS"] = fields };
        var (body, sum) = Envelope.Seal(Encoding.UTF8.GetBytes(Json.Write(message)), keys, GameConstants.SECURITY_SALT);
        // The player key goes in the address, under the login keys and outside the body, whose
        // keys differ from player to player. A checksum that is passed in replaces the true one.
        string query = $"&{Envelope.ChecksumParameter}={checksum ?? sum}&{Envelope.PlayerParameter}={Uri.EscapeDataString(KeyPair.Login.Cipher.Encrypt(player))}";
        // Spoiling comes after sealing, so the checksum still belongs to the untouched body and
        // the two no longer match.
        return Read(server.Handle(new("POST", "http://localhost" + path + query, spoil?.Invoke(body) ?? body)), keys);
    }

    static (int, Fields?) Read(HttpReply reply, KeyPair keys)
    {
        // Errors come as plain JSON and need no keys, so a refusal can be read even when the
        // request was sealed with the wrong ones.
        if (reply.IsError) return (Json.Read(Encoding.UTF8.GetString(reply.Body))["code"] as int? ?? 0, null);
        string data = new Fields(Json.Read(Envelope.Inflate(reply.Body))).Text("call_data");
        string told = keys.Cipher.Decrypt(Convert.FromBase64String(data));
        // A list is kept as text under "list", because Fields wraps a table with named entries.
        return (0, new(told[0] == '[' ? new() { ["list"] = told } : Json.Read(told)));
    }

    /// <summary>
    /// An error leaves no answer, so this throws instead of returning a number; a balance that
    /// comes back also shows that the session still holds.
    /// </summary>
    int GemsOf(Fields player, string session) => Send("/get_squire_current_gems?", [], Keys(player), player.Text("player_key"), session).Answer!.Int("gems");

    [Fact]
    public void Nobody_spends_the_gems_of_another()
    {
        string player = ann.Text("player_key");
        var fields = new Table { ["key"] = "k" };
        // A null checksum makes Send use the true one, so in the cases that pass this the body
        // alone is at fault.
        string? none = null;
        (string Trouble, int Code, Func<(int Code, Fields?)> Try)[] cases =
        [
            ("a session of another", 28, () => Send(Ask, fields, Keys(ann), player, bensToken)),
            ("no session", 28, () => Send(Ask, fields, Keys(ann), player)),
            ("the keys of another", 15, () => Send(Ask, fields, Keys(ben), player, annsToken)),
            ("a wrong checksum", 15, () => Send(Ask, fields, Keys(ann), player, annsToken, new string('0', 40))),
            ("a changed body", 15, () => Send(Ask, fields, Keys(ann), player, annsToken, none, body => { body[^5] ^= 1; return body; })),
            ("a body of noise", 15, () => Send(Ask, fields, Keys(ann), player, annsToken, none, _ => [1, 2, 3])),
            ("an empty body", 16, () => Send(Ask, fields, Keys(ann), player, annsToken, none, _ => [])),
            ("a huge body", 16, () => Send(Ask, fields, Keys(ann), player, annsToken, none, _ => new byte[Envelope.MostBytes + 1])),
            ("a message that unpacks without end", 15, () => Send(Ask, new() { ["key"] = new string('x', Envelope.MostBytes) }, Keys(ann), player, annsToken)),
            ("a number for a key", 10, () => Send(Ask, new() { ["key"] = 5 }, Keys(ann), player, annsToken)),
            ("a field too many", 10, () => Send(Ask, new() { ["key"] = "k", ["gems"] = 5000 }, Keys(ann), player, annsToken)),
            ("a novel to keep", 10, () => Send("/send_mission_progress?", new() { ["missionString"] = new string('x', 1001) }, Keys(ann), player, annsToken)),
            ("less than nothing", 10, () => Send("/buy_squire_gold?", new() { ["arc"] = 1, ["mult"] = -3.0, ["key"] = "k" }, Keys(ann), player, annsToken)),
            ("a player that was never here", 109, () => Send(Ask, fields, server.KeysOf("nobody"), "nobody", server.SessionOf("nobody"))),
            ("no player", 21, () => Send(Ask, fields, KeyPair.Login)),
            ("a path for a package", 10, () => Send("/get_squire_asset?", new() { ["package_id"] = "../../state" }, Keys(ann), player, annsToken)),
            ("the refresh token of another", 110, () => Send("/session?", new() { ["refresh_token"] = ben.Text("refresh_token"), ["login_type"] = 0 }, Keys(ann), player)),
        ];
        // The cases are functions, so none of them runs before the state has been read here.
        // Comparing the bytes of the file shows any stored change, also one that no balance would
        // reveal.
        string state = Path.Combine(server.Folder, "state");
        byte[] before = File.ReadAllBytes(state);
        // The name of the case stands on both sides, so a failure tells which one it was.
        foreach (var (trouble, code, attempt) in cases) Assert.Equal((trouble, code), (trouble, attempt().Code));
        Assert.Equal(before, File.ReadAllBytes(state));
        // Both sessions must still work after the refusals, and both players still have the 200
        // gems they began with.
        Assert.Equal((200, 200), (GemsOf(ann, annsToken), GemsOf(ben, bensToken)));
    }

    [Fact]
    public void All_that_can_be_asked_is_answered()
    {
        // One plausible value for each kind of field that an endpoint can declare; a kind that is
        // not listed here is sent as null.
        static object? Sample(string kind) => kind switch
        {
            "text" or "story" => "1", "whole" => 1, "number" => 1.0, "flag" => false, "texts" => new[] { "1" }, "wholes" => new[] { 1 }, _ => null,
        };

        foreach (var endpoint in Endpoints.All.Values.Where(endpoint => endpoint.Caller == Caller.SignedIn))
        {
            var fields = endpoint.Fields.ToDictionary(field => field.Key, field => Sample(field.Value));
            // A key that was used before gets its earlier answer back, so each endpoint needs one
            // of its own, or it would not really be asked.
            if (fields.ContainsKey("key")) fields["key"] = endpoint.Path;
            // For /validate_fb the right outcome is INVALID_FB_TOKEN. Taking that off below leaves
            // 0, as for the others, while any other code misses 0 and fails.
            int code = Send(endpoint.Path, fields, Keys(ann), ann.Text("player_key"), annsToken).Code;
            // There is no such choice, no save on the server, and it is too early for other missions. Gems for nothing are for developers.
            if (endpoint.Path == "/validate_fb?") code -= (int)StatusCode.INVALID_FB_TOKEN;
            bool isRefused = endpoint.Path is "/buy_squire_choice?" or "/cloud_save_upload_done?" or "/get_save_download_link?" or "/refresh_daily_mission?" || endpoint.Path.StartsWith("/debug_");
            Assert.Equal((endpoint.Path, isRefused ? 10 : 0), (endpoint.Path, code));
        }
    }

    [Fact]
    public void What_comes_once_a_day_comes_once_a_day()
    {
        // Even days give gems and odd ones gold, counted from 0, with a quantity of day + 1. With
        // mult 2 the gems grow by 2, 6, 10 and 14 on the first, third, fifth and seventh claim:
        // 200 becomes 202, 208, 218 and 232.
        string card = string.Join(',', Enumerable.Range(0, 7).Select(day => $$"""{"id":"{{(day % 2 == 0 ? "gems" : "gold")}}","arc":1,"quantity":{{day + 1}}}"""));
        using var own = GameRun.Begun();
        var content = Directory.CreateDirectory(Path.Combine(own.Host.PersistentFolder, "content"));
        Directory.CreateDirectory(Path.Combine(content.FullName, AssetBundle.Folder));
        // The server takes its rewards from the bundle in its content folder, so a bundle with
        // nothing but this card makes the expected numbers independent of the game's own table.
        using (var bundle = System.IO.Compression.ZipFile.Open(Path.Combine(content.FullName, AssetBundle.Folder, Resources.BundleName), System.IO.Compression.ZipArchiveMode.Create))
        using (var table = new StreamWriter(bundle.CreateEntry("generated/Textfiles/DailyReward.txt").Open()))
            table.Write(KRVBaseUtilities.EncryptVNScenes($$"""{"DailyRewards":[{{card}}]}"""));
        // The content folder replaces the usual one as a whole, so the settings and packages have
        // to be brought along.
        foreach (string folder in (string[])["settings", "packages"])
            foreach (string file in Directory.GetFiles(Path.Combine(own.Host.StreamingAssetsFolder, folder)))
                File.Copy(file, Path.Combine(content.CreateSubdirectory(folder).FullName, Path.GetFileName(file)));
        // The server's clock reads this variable through the lambda below, so adding hours to it
        // moves the server's time without waiting.
        var now = own.Host.Now;
        // Has to be in place before the sign-in, so that the player is registered with this server
        // and its clock.
        HttpService.Transport = new LocalTransport(own.Host, new(Path.Combine(own.Host.PersistentFolder, "Days"), ServerAddresses.Inside, () => now) { Content = content.FullName });
        var signingIn = new SceneObject("Player").Add<SignIn>().StartRoutine(SignIn.AsGuest());
        own.Host.Until(() => signingIn.IsDone);

        var got = new List<string>();
        // One hour after a claim brings nothing, 21 hours bring the next day. Gaps of 72 and 9000
        // hours do not break the row, and after the clock has gone back, 21 more hours are enough
        // again.
        foreach (int hours in (int[])[0, 1, 20, 21, 21, 72, 9000, -8999, 21])   // at last the clock is a year ahead, and put right
        {
            now = now.AddHours(hours);
            // The time serves as key and differs at each call; with a repeated key the first
            // answer would come back.
            var call = ServerService.Ask("/get_squire_daily_login?", ("reset_login", false), ("arc", 2), ("mult", 2), ("key", $"{now:O}"), ("missionString", "1-0"));
            own.Host.Until(() => call.Response is not null);
            got.Add($"{call.Answer!.Int("got_login")} {call.Answer.Int("consecutive_login")} {call.Answer.Part("squire_data")!.Int("gems")}");
        }
        Assert.Equal(["1 1 202", "0 1 202", "1 2 202", "1 3 208", "1 4 208", "1 5 218", "1 6 218", "0 6 218", "1 7 232"], got);
    }

    /// <summary>
    /// The /time case shows that a plain GET without player or keys can succeed, so the 404s are
    /// about the address.
    /// </summary>
    [Theory]
    [InlineData("/", 404)]
    [InlineData("/../state?", 404)]
    [InlineData("/save/0000", 404)]
    [InlineData("/time", 200)]
    public void Unknown_addresses_lead_nowhere(string path, int status) => Assert.Equal(status, server.Handle(new("GET", "http://localhost" + path)).Status);

    [Fact]
    public void The_same_purchase_is_paid_once_also_after_the_server_was_killed()
    {
        var fields = new Table { ["arc"] = 3, ["mult"] = 2.0, ["key"] = "gold-1" };
        // Arc 3 with mult 2 gives 120 gold, and the second call repeats that answer. The 10 gems
        // are taken once: 200 - 10 = 190.
        for (int i = 0; i < 2; i++) Assert.Equal(120, Send("/buy_squire_gold?", fields, Keys(ann), ann.Text("player_key"), annsToken).Answer!.Int("gold"));
        Assert.Equal(190, GemsOf(ann, annsToken));

        var next = NewServer();   // the old one had no chance to say goodbye
        // Sealed by hand, as Send would ask the old server. The session comes from the new one.
        var (body, sum) = Envelope.Seal(Encoding.UTF8.GetBytes(Json.Write(new Table
        {
            ["GB_DEFAULT"] = new Table { ["session_token"] = next.SessionOf(ann.Text("player_key")) }, ["GB_API_PARAMS"] = new Table { ["keys"] = new[] { "gold-1", "gold-2" } },
        })), Keys(ann), GameConstants.SECURITY_SALT);
        var reply = next.Handle(new("POST", $"http://localhost/validate_squire_transations?&{Envelope.ChecksumParameter}={sum}&{Envelope.PlayerParameter}="
            + Uri.EscapeDataString(KeyPair.Login.Cipher.Encrypt(ann.Text("player_key"))), body));
        var answer = Read(reply, Keys(ann)).Item2!;
        // The booking was read back from disk: one purchase with arc 3 and mult 2 is listed as
        // GOLD/3 twice. The key gold-2 was never used and comes back as invalid.
        Assert.Equal(["GOLD/3", "GOLD/3"], answer.Parts("transations").Select(entry => entry.Text("transation_string")));
        Assert.Equal("gold-2", answer.Part("invalid_keys")!.Text("0"));
        Assert.Equal(190, answer.Part("squire_data")!.Int("gems"));
    }

    [Fact]
    public void A_full_disk_keeps_nobody_out_and_costs_no_gems()
    {
        // A folder of this name stands where the server writes its new state, so saving fails as
        // on a full disk.
        string inTheWay = Path.Combine(server.Folder, "state.new");
        Directory.CreateDirectory(inTheWay);
        var carl = Register();
        string token = LogIn(carl);
        // Registering and logging in went through without a save, but a purchase that cannot be
        // stored is refused and the gems stay at 200.
        Assert.Equal((int)StatusCode.DISK_FAILURE, Send(Ask, new() { ["key"] = "k" }, Keys(carl), carl.Text("player_key"), token).Code);
        Assert.Equal(200, GemsOf(carl, token));
        Directory.Delete(inTheWay);
        // The same key is booked now, so the failed attempt has left nothing behind under it: 200
        // - 25 = 175.
        Assert.Equal(175, Send(Ask, new() { ["key"] = "k" }, Keys(carl), carl.Text("player_key"), token).Answer!.Int("gems"));
    }

    [Fact]
    public void A_key_that_comes_again_gets_its_own_answer_whatever_it_asks_for()
    {
        (int, Fields? Answer) Gold(double times, string key) => Send("/buy_squire_gold?", new() { ["arc"] = 4, ["mult"] = times, ["key"] = key }, Keys(ann), ann.Text("player_key"), annsToken);
        // The key decides, not the fields: with mult 1000 the answer is still the 80 gold of the
        // first call, and another endpoint with the same key is answered without a charge. One
        // payment of 5 gems leaves 195.
        Assert.Equal(80, Gold(1, "k").Answer!.Int("gold"));
        Assert.Equal(80, Gold(1000, "k").Answer!.Int("gold"));
        Assert.Equal(0, Send(Ask, new() { ["key"] = "k" }, Keys(ann), ann.Text("player_key"), annsToken).Code);
        Assert.Equal(195, GemsOf(ann, annsToken));
    }

    /// <summary>The game has waited in vain for an answer, and learnt that nothing was booked.</summary>
    [Fact]
    public void A_purchase_that_was_given_up_costs_nothing_when_it_arrives_after_all()
    {
        // Asking about a key that was not booked closes it, so the purchase that arrives later is
        // refused. The second round shows that the key stays closed and is still reported as
        // invalid.
        for (int times = 0; times < 2; times++)
        {
            var told = Send("/validate_squire_transations?", new() { ["keys"] = new[] { "slow" } }, Keys(ann), ann.Text("player_key"), annsToken).Answer!;
            Assert.Equal("slow", told.Part("invalid_keys")!.Text("0"));
            Assert.Equal((int)StatusCode.BAD_PARAMETER, Send(Ask, new() { ["key"] = "slow" }, Keys(ann), ann.Text("player_key"), annsToken).Code);
        }
        Assert.Equal(200, GemsOf(ann, annsToken));
    }

    [Fact]
    public async System.Threading.Tasks.Task While_a_password_is_looked_at_others_are_served()
    {
        // The account has to exist first, so that the sign-in below has a stored password to
        // compare with.
        Send("/register?", new(Login(LOGIN_TYPES.EMAIL_REGISTER, password: "three geese")) { ["time"] = 0 }, KeyPair.Login);
        int served = 0;
        var signingIn = System.Threading.Tasks.Task.Run(() => Send("/register?", new(Login(LOGIN_TYPES.EMAIL, password: "three geese")) { ["time"] = 0 }, KeyPair.Login).Code);
        // Counts the calls that get through while the sign-in runs on another thread. If the
        // server held its lock while checking the password, these calls would have to wait for it.
        for (; !signingIn.IsCompleted; served++) GemsOf(ann, annsToken);
        Assert.Equal(0, await signingIn);
        // Asks for three, since a call or two might slip in before the check begins or just after
        // it.
        Assert.InRange(served, 3, int.MaxValue);
    }

    [Fact]
    public void An_account_that_cannot_be_used_is_put_by_and_its_player_comes_in()
    {
        var keys = KeyPair.Login.Cipher;
        string state = Path.Combine(server.Folder, "state");
        // The state file is Base64 text under the login keys; it has to be written back in the
        // same form, or the whole file would be unreadable and not just an account.
        string json = keys.Decrypt(Convert.FromBase64String(File.ReadAllText(state)));
        string created = $"Created\":{run.Host.Now.ToUnixTimeSeconds()}";
        // Makes sure that there is something to replace; without a match the file would stay
        // intact and the test would prove nothing.
        Assert.Contains(created, json);
        File.WriteAllText(state, keys.Encrypt(json.Replace(created, "Created\":-99999999999999")));   // no calendar goes back so far
        var next = NewServer();
        var (body, sum) = Envelope.Seal(Encoding.UTF8.GetBytes(Json.Write(new Table
        {
            ["GB_DEFAULT"] = new Table(), ["GB_API_PARAMS"] = new Table { ["refresh_token"] = ann.Text("refresh_token"), ["login_type"] = 0 },
        })), Keys(ann), GameConstants.SECURITY_SALT);
        var reply = next.Handle(new("POST", $"http://localhost/session?&{Envelope.ChecksumParameter}={sum}&{Envelope.PlayerParameter}="
            + Uri.EscapeDataString(KeyPair.Login.Cipher.Encrypt(ann.Text("player_key"))), body));
        var (code, answer) = Read(reply, Keys(ann));
        // The word stands outside the encrypted part of the reply, so it is read from the envelope
        // and not from the answer.
        string word = new Fields(Json.Read(Envelope.Inflate(reply.Body))).Part("status_data")!.Text("status_message");
        // The player comes in under the same player key, and the keys from the first registration
        // still open the reply.
        Assert.Equal((0, Envelope.Renewed, ann.Text("player_key")), (code, word, answer?.Text("player_key")));
    }

    [Fact]
    public void Passwords_are_kept_by_nobody()
    {
        const string password = "three geese and a gander";
        Send("/register?", new(Login(LOGIN_TYPES.EMAIL_REGISTER, password: password)) { ["time"] = 0 }, KeyPair.Login);
        // Registering a taken address and signing in with a wrong password are told apart by their
        // codes; the right password still works after both.
        Assert.Equal(2000, Send("/register?", new(Login(LOGIN_TYPES.EMAIL_REGISTER, password: "another")) { ["time"] = 0 }, KeyPair.Login).Code);
        Assert.Equal(102, Send("/register?", new(Login(LOGIN_TYPES.EMAIL, password: "another")) { ["time"] = 0 }, KeyPair.Login).Code);
        Assert.Equal(0, Send("/register?", new(Login(LOGIN_TYPES.EMAIL, password: password)) { ["time"] = 0 }, KeyPair.Login).Code);
        string state = KeyPair.Login.Cipher.Decrypt(Convert.FromBase64String(File.ReadAllText(Path.Combine(server.Folder, "state"))));
        // Finding the address proves that the state was really decrypted; otherwise the missing
        // password would mean nothing.
        Assert.Contains(Address, state);
        Assert.DoesNotContain("geese", state);
    }
}
