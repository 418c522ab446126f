using System.Collections.Concurrent;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Fallowmere.Core;
using Fallowmere.Server;
using KRVBase;

namespace Fallowmere.LocalServer;

using Table = Dictionary<string, object?>;

/// <summary>
/// The game server for one machine. It needs no network: what hands it requests may be a web server or the game's own program. It
/// believes nobody, and each request either does all of its work or changes nothing.
/// </summary>
/// <param name="folder">Where its files lie.</param>
/// <param name="address">What the links that it gives out begin with.</param>
/// <param name="clock">May be asked from any thread.</param>
public sealed class LocalGameServer(string folder, string address, Func<DateTimeOffset> clock)
{
    const int MostUploaded = 16 << 20;

    /// <summary>Holds for this run, so an old session ends with it.</summary>
    readonly byte[] sessionSecret = RandomNumberGenerator.GetBytes(32);

    readonly string salt = GameConstants.SECURITY_SALT;
    readonly KeyPair loginKeys = KeyPair.Login;
    readonly Store store = new(folder);
    readonly ConcurrentDictionary<string, Func<byte[], HttpReply>> links = [];

    public string Folder => folder;

    /// <summary>The built content, for the tables that the server shares with the game, and for packages.</summary>
    public required string Content { get; init; }

    /// <summary>Also answers what developers ask, such as for gems. Not for a server that others can reach.</summary>
    public bool IsForDevelopers { get; init; }

    /// <summary>
    /// Whether the player has earned a reward, by the name that the journal gives it. Nobody is believed who only asks for it: whoever runs
    /// the server must be able to see. Asked from any thread.
    /// </summary>
    public Func<string, bool> IsEarned { get; init; } = _ => false;

    public Table ReadContent(string file) => Json.Read(File.ReadAllText(Path.Combine(Content, file)));

    /// <summary>One of the game's data tables; null when there is none of this name. Read anew, since the game may be using its own copy.</summary>
    public string? ReadTable(string name) => ReadAsset(Resources.BundleName, $"generated/{DataTables.MainFolder}/{name}.txt") is { } text
        ? KRVBaseUtilities.DecryptVNScenes(Encoding.UTF8.GetString(text)) : null;

    /// <summary>A file of a bundle; null when it has none of this name.</summary>
    public byte[]? ReadAsset(string bundle, string name)
    {
        using var assets = ZipFile.OpenRead(Path.Combine(Content, AssetBundle.Folder, bundle));
        if (assets.GetEntry(name) is not { } entry) return null;
        using var content = new MemoryStream();
        using var stored = entry.Open();
        stored.CopyTo(content);
        return content.ToArray();
    }

    /// <summary>In Unix seconds.</summary>
    public long Now => clock().ToUnixTimeSeconds();

    public HttpReply Handle(HttpRequest request)
    {
        try
        {
            var uri = new Uri(request.Url);
            if (links.TryGetValue(uri.AbsolutePath, out var link)) return link(request.Body ?? []);
            if (uri.AbsolutePath == News.Path) return News.Latest(this);
            string path = uri.AbsolutePath + "?";
            return Endpoints.All.TryGetValue(path, out var endpoint) ? Answer(endpoint, request, ReadQuery(uri)) : Error(404, StatusCode.BAD_PARAMETER, "Nothing here");
        }
        catch (Refusal no)
        {
            return Error(400, no.Code, no.Message, no.More);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            RuntimeConsole.Exception(error, $"server, {request}");
            return Error(400, StatusCode.DISK_FAILURE, "Nothing can be written");
        }
        catch (Exception error)
        {
            RuntimeConsole.Exception(error, $"server, {request}");
            return Error(500, StatusCode.UNKNOW_ERROR, "Internal error");
        }
    }

    // ---- Links: addresses that are good for one thing ----

    /// <summary>An address that nobody can guess, good until the server ends.</summary>
    /// <param name="use">Gets the body, and answers. It may run beside other requests.</param>
    public string GiveLink(string kind, Func<byte[], HttpReply> use)
    {
        string path = $"/{kind}/{Random()}";
        links[path] = use;
        return address + path;
    }

    /// <summary>Takes one upload, and no second.</summary>
    public string GiveUploadLink(string kind, Action<byte[]> keep)
    {
        string path = "";
        string link = GiveLink(kind, body =>
        {
            if (body.Length is 0 or > MostUploaded) return Error(400, StatusCode.WRONG_BODY, "Empty or too large");
            if (!links.TryRemove(path, out _)) return Error(404, StatusCode.BAD_PARAMETER, "Nothing here");
            keep(body);
            return new(200, [], new Dictionary<string, string>());
        });
        path = link[address.Length..];
        return link;
    }

    /// <summary>Hands out a file as it stands.</summary>
    public string GiveFileLink(string kind, string file) =>
        GiveLink(kind, _ => File.Exists(file) ? new(200, [], new Dictionary<string, string>()) { File = file } : Error(404, StatusCode.BAD_PARAMETER, "Gone"));

    /// <summary>For keys, tokens and names of files.</summary>
    public static string Random() => RandomNumberGenerator.GetHexString(32, lowercase: true);

    // ---- Accounts ----

    /// <summary>
    /// Follows from the player's key and is kept nowhere. So a player can sign in even after the server has lost its files.
    /// </summary>
    public KeyPair KeysOf(string playerKey)
    {
        byte[] digest = HMACSHA512.HashData(Convert.FromBase64String(loginKeys.Key), Encoding.UTF8.GetBytes(playerKey));
        return new(Convert.ToBase64String(digest[..32]), Convert.ToBase64String(digest[32..48]));
    }

    public string SessionOf(string playerKey) => Convert.ToHexStringLower(HMACSHA256.HashData(sessionSecret, Encoding.UTF8.GetBytes(playerKey)));

    // ---- The way of a question ----

    HttpReply Answer(Endpoint endpoint, HttpRequest request, Table query)
    {
        if (endpoint.Caller == Caller.Anyone) return Seal(new() { ["time"] = Now }, null, loginKeys);
        string player = endpoint.Caller == Caller.Stranger ? "" : FindPlayer(query);
        var keys = player == "" ? loginKeys : KeysOf(player);
        string checksum = query.GetValueOrDefault(Envelope.ChecksumParameter) as string ?? throw new Refusal(StatusCode.MISSING_CHECKSUM, "No checksum");
        if (request.Body is not { Length: > 0 and <= Envelope.MostBytes } body) throw new Refusal(StatusCode.WRONG_BODY, "Empty or too large");
        string text = Envelope.Open(body, checksum, keys, salt) ?? throw new Refusal(StatusCode.CHECKSUM_MISSMATCH, "The message was changed on its way");
        var message = Parse(text);
        var fields = message.Part("GB_API_PARAMS") ?? throw new Refusal(StatusCode.WRONG_BODY, "No fields");
        if (endpoint.FindFault(fields.Members) is { } fault) throw new Refusal(StatusCode.BAD_PARAMETER, fault);
        if (endpoint.Caller == Caller.SignedIn && !IsSession(message.Part("GB_DEFAULT")?.Text("session_token") ?? "", player))
            throw new Refusal(StatusCode.INVALID_SESSION_TOKEN, "Sign in first");
        if (endpoint.Path.StartsWith("/debug_", StringComparison.Ordinal) && !IsForDevelopers) throw new Refusal(StatusCode.BAD_PARAMETER, "Not offered here");
        var proof = SignIn.Prove(fields, address => store.Change(state => state.Emails.GetValueOrDefault(address)?.Salt, mustLast: false));
        var answer = Ask(endpoint, player, fields, proof);
        string word = answer.GetValueOrDefault(Word) as string ?? "";
        if (endpoint.Answer is { } told) answer = answer.Where(member => told.Contains(member.Key)).ToDictionary();
        return Seal([], answer.GetValueOrDefault(Endpoints.BareList) ?? answer, keys, word);
    }

    /// <summary>Goes along as the message of the status.</summary>
    const string Word = "status_message";

    /// <summary>A player whose account cannot be used comes in all the same: it is put by, and he begins here anew.</summary>
    Table Ask(Endpoint endpoint, string player, Fields fields, PasswordProof proof)
    {
        try
        {
            return store.Change(state => Ask(endpoint, state, player, fields, proof), mustLast: endpoint.Caller == Caller.SignedIn);
        }
        catch (Exception error) when (endpoint.Caller == Caller.Player && error is not (Refusal or IOException or UnauthorizedAccessException))
        {
            RuntimeConsole.Exception(error, "an account that cannot be used");
            return store.Change(state =>
            {
                if (state.Accounts.Remove(player, out var damaged)) state.Damaged[$"{player} {Now}"] = damaged;
                return new Table(Ask(endpoint, state, player, fields, proof)) { [Word] = Envelope.Renewed };
            }, mustLast: false);
        }
    }

    Table Ask(Endpoint endpoint, ServerState state, string player, Fields fields, PasswordProof proof)
    {
        var account = state.Accounts.GetValueOrDefault(player);
        if (account is null && endpoint.Caller == Caller.SignedIn) throw new Refusal(StatusCode.SESSION_EXPIRED, "Unknown player");
        account ??= new() { PlayerKey = player };
        account.KeepBefore(Now);
        var question = new Question(this, state, account, fields, Now, proof);
        Squire.RenewOffers(account, Now);
        try
        {
            return Handlers.All[endpoint.Path](question);
        }
        catch (Refusal no) when (endpoint.Caller == Caller.SignedIn && no.More.Count == 0)
        {
            // So the game learns what it was wrong about.
            throw new Refusal(no.Code, no.Message) { More = new Table { ["squire_data"] = Squire.Describe(account, Now) } };
        }
    }

    string FindPlayer(Table query)
    {
        try
        {
            string player = loginKeys.Cipher.Decrypt(Convert.FromBase64String(query.GetValueOrDefault(Envelope.PlayerParameter) as string ?? ""));
            if (player is not ("" or "ERROR")) return player;
        }
        catch (FormatException) { }
        throw new Refusal(StatusCode.MISSING_PLAYER_KEY, "No player");
    }

    bool IsSession(string token, string player) =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(token), Encoding.UTF8.GetBytes(SessionOf(player)));

    static Fields Parse(string text)
    {
        try
        {
            return new(Json.Read(text));
        }
        catch (JsonException)
        {
            throw new Refusal(StatusCode.WRONG_BODY, "Not JSON");
        }
    }

    static Table ReadQuery(Uri uri)
    {
        var query = new Table();
        foreach (string part in uri.Query.TrimStart('?').Split('&', StringSplitOptions.RemoveEmptyEntries))
            if (part.Split('=', 2) is [var name, var value]) query[name] = Uri.UnescapeDataString(value);
        return query;
    }

    // ---- Answers ----

    HttpReply Seal(Table top, object? callData, KeyPair keys, string word = "")
    {
        top["status_data"] = new Table { ["status_no"] = 0, [Word] = word, ["time"] = Now };
        if (callData is not null) top["call_data"] = keys.Cipher.Encrypt(Json.Write(callData));
        byte[] body = Envelope.Compress(Encoding.UTF8.GetBytes(Json.Write(top)));
        return new(200, body, new Dictionary<string, string> { [Envelope.ChecksumHeader] = Envelope.Checksum(body, salt) });
    }

    /// <summary>Errors travel in plain text: who made one may have no keys.</summary>
    static HttpReply Error(int status, StatusCode code, string message, IReadOnlyDictionary<string, object?>? more = null)
    {
        var error = new Table(more ?? new Table()) { ["code"] = (int)code, ["message"] = message };
        return new(status, Encoding.UTF8.GetBytes(Json.Write(error)), new Dictionary<string, string>());
    }
}
