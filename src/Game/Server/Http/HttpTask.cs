using System.Text;
using System.Text.Json;
using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;

namespace KRVBase;

public enum RequestType { GET, POST, PUT }

/// <summary>Under whose keys a request travels.</summary>
public enum ServerType
{
    /// <summary>The player's.</summary>
    KRVBase = 1,

    /// <summary>Those that every client has: before there is a player.</summary>
    KRVAuth = 3,

    /// <summary>None: the address alone gives the right.</summary>
    External = 4,
}

/// <summary>One question to the server, from its place in the queue to its answer. It always ends, and ends once.</summary>
public sealed class HttpTask(RequestType type, string url, string text, string contentType, int tag, ServerType serverType, KRVAction? callback)
{
    // In seconds on the player's watch: a game that stands still waits for the server all the same.
    const float MinTime = .4f;

    Fields? answer;

    /// <summary>Null until the task has ended.</summary>
    public HttpResponse? Response { get; private set; }

    /// <summary>For a routine: <c>yield return call.UntilDone;</c></summary>
    public Wait UntilDone => Wait.Until(() => Response is not null);

    /// <summary>Of the signed-in player, as the account-wide record keeps them.</summary>
    internal static KeyPair? PlayerKeys => KeyPair.Find(GameUtility.GetGameData()?.salt, GameUtility.GetGameData()?.iv);

    // ---- For those who wait in a routine ----

    public StatusCode Status => Response?.Status ?? StatusCode.UNKNOWN;

    /// <summary>What the server has to say. Null while the task runs and when it has failed.</summary>
    public Fields? Answer => answer ??= Response is { IsSuccess: true } response ? Read(response) : null;

    /// <summary>Waits behind a message, which tells a failure.</summary>
    /// <param name="waitText">Key of the text.</param>
    /// <param name="expected">Failures that the caller tells in his own way.</param>
    public IEnumerator<Wait> Behind(string waitText = "loadingText", params StatusCode[] expected) => LoadingMessageCanvasScript.Behind(waitText, UntilDone,
        () => Answer is not null || expected.Contains(Status) ? null : Status < 0 ? "serverAwayText" : Status == StatusCode.DISK_FAILURE ? "serverDiskText" : "wentWrongText");

    Fields? Read(HttpResponse response)
    {
        try
        {
            string told = response.call_data is null ? "{}" : response.GetDecodedResponse(isLoginResponse: serverType == ServerType.KRVAuth);
            return new(Json.Read(told.StartsWith('[') ? $$"""{"{{Endpoints.BareList}}":{{told}}}""" : told)) { Time = response.Time };
        }
        catch (Exception error) when (error is JsonException or FormatException)
        {
            RuntimeConsole.Error("An answer of the server cannot be read");
            response.Status = StatusCode.UNKNOWN;
            return null;
        }
    }

    // ---- The way of a request ----

    internal IEnumerator<Wait> Run(IHttpTransport transport)
    {
        var request = Pack();
        using var exchange = transport.Send(request);
        double start = Time.RealNow;
        yield return Wait.For(exchange.Await(request.Patience));
        while (Time.RealNow - start < MinTime) yield return Wait.Frame;
        if (exchange.Reply is not { } reply) End(new(StatusCode.UNKNOWN, """{"status":"Time out"}"""));
        else if (Accept(reply) is { } response) End(response);
        else yield return Wait.For(Fail(reply));
    }

    HttpRequest Pack()
    {
        byte[]? body = type == RequestType.GET ? null : Encoding.UTF8.GetBytes(text);
        if (type == RequestType.PUT) return new("POST", url, body, contentType) { MethodOverride = "PUT" };
        string address = url;
        if (body is not null)
        {
            var keys = serverType == ServerType.KRVAuth ? KeyPair.Login : PlayerKeys ?? throw new InvalidOperationException($"{url} before there is a player");
            (body, string checksum) = Envelope.Seal(body, keys, GameConstants.SECURITY_SALT);
            address += $"&{Envelope.ChecksumParameter}={checksum}";
        }
        if (serverType != ServerType.KRVAuth)
        {
            string player = GameStateManager.Instance?.m_GB_DEFAULT.player_key ?? "";
            address += $"&{Envelope.PlayerParameter}={Uri.EscapeDataString(KeyPair.Login.Cipher.Encrypt(player))}";
        }
        return new(type.ToString(), address, body, contentType);
    }

    /// <summary>Null when the answer is an error, or not from our server.</summary>
    HttpResponse? Accept(HttpReply reply)
    {
        if (reply.IsError) return null;
        if (serverType == ServerType.External) return new(StatusCode.SUCCESS) { ResponseData = Encoding.UTF8.GetString(reply.Body) };
        if (reply.Header(Envelope.ChecksumHeader) != Envelope.Checksum(reply.Body, GameConstants.SECURITY_SALT)) return null;
        string json = Envelope.Inflate(reply.Body);
        var members = new Fields(Json.Read(json));
        var status = members.Part("status_data");
        return new(StatusCode.SUCCESS, status?.Text("status_message") ?? "")
        {
            Time = members.Has("time") ? members.Long("time") : status?.Long("time") ?? 0,   // who asks for the time has it as the answer
            call_data = members.Has("call_data") ? members.Text("call_data") : null,
            ResponseData = json,
        };
    }

    // ---- Failures ----

    IEnumerator<Wait> Fail(HttpReply reply)
    {
        RuntimeConsole.Log($"Request failed: {new HttpRequest(type.ToString(), url)}, HTTP {reply.Status}");
        var error = ReadError(reply);
        if (error?.Text("message") == "Version mismatch")
            yield return Ask("updateGameText", "storeText", () => GameLoop.Current.Host.OpenUrl(ServerAddresses.Current.Store));
        if (reply.Status == 503) yield return Ask("maintenanceText");
        if (reply.Status != 400 || error is null)
        {
            End(new(StatusCode.UNKNOWN, "Undecipherable error occured >..<"));
            yield break;
        }
        var response = new HttpResponse((StatusCode)error.Int("code"), error.Text("message"));
        if (response.Status is StatusCode.SESSION_EXPIRED or StatusCode.WRONG_REFRESH_TOKEN && !IsStartUp) yield return Ask("sessionExpiredText");
        if (response.Status is StatusCode.THIRD_PARTY_DIFFERENT_ID or StatusCode.UPDATED_SAVE_FOUND) response.ResponseData = Encoding.UTF8.GetString(reply.Body);
        if (error.Has("squire_data")) QLDataContainerManager.Needed.Server_SquireData.FromResponse(error.Members, "squire_data");
        End(response);
    }

    static Fields? ReadError(HttpReply reply)
    {
        try
        {
            return new(Json.Read(Encoding.UTF8.GetString(reply.Body)));
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>There the start-up itself signs in again.</summary>
    static bool IsStartUp => GameLoop.Current.Scenes.FindAll<MobileStartupController>().Count > 0;

    /// <summary>Nothing goes on from here but a new start.</summary>
    static Wait Ask(string question, string? otherWay = null, Action? go = null)
    {
        static string Text(string key) => LocalizationService.GetLocalizedText(key);
        static void Quit() => GameLoop.Current.Host.Quit();
        if (PopupService.Instance is not { } popups) return Wait.Frame;
        var popup = otherWay is null ? popups.ShowConfirmationPopup(Quit, Text(question), buttonText: Text("exitText"))
            : popups.ShowConfirmationPopup(() => { go?.Invoke(); Quit(); }, Quit, Text(question), "", Text(otherWay), Text("exitText"), closeOnBGTap: false);
        return Wait.Until(() => popup.IsDestroyed);
    }

    /// <summary>Without having been sent.</summary>
    internal void ReturnError() => End(new(StatusCode.NO_NETWORK, "Manual Return Error: Possibly no internet"));

    internal void End(HttpResponse response)
    {
        if (Response is not null) return;
        Response = response;
        try
        {
            callback?.Invoke(response, tag, this);
        }
        catch (Exception error)
        {
            RuntimeConsole.Exception(error, $"answer to {new HttpRequest(type.ToString(), url)}");   // the others in the queue have a right to theirs
        }
    }
}
