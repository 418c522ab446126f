using Fallowmere.Server;

namespace KRVBase;

/// <summary>Fetches a page as it stands, without keys and without a place in the queue.</summary>
public static class HttpHandler
{
    /// <summary>Seconds without a sign.</summary>
    const float HTTP_TIMEOUT_TIME = 5;

    /// <param name="success">Not called when nothing came.</param>
    public static IEnumerator<Wait> HttpCall(string url, Action<byte[]> success)
    {
        if (TransportFor(url) is not { } transport) yield break;
        using var exchange = transport.Send(new("GET", url));
        yield return Wait.For(exchange.Await(HTTP_TIMEOUT_TIME));
        if (exchange.Reply is { IsError: false } reply) success(reply.Body);
        else RuntimeConsole.Log($"Http Call {(exchange.Reply is null ? "timeout" : "Failed")}: {url}");
    }

    /// <summary>The game's own server, or the web. Null for any other kind of address.</summary>
    static IHttpTransport? TransportFor(string url) =>
        url.StartsWith(ServerAddresses.Current.Base + "/", StringComparison.Ordinal) ? HttpService.Transport
        : Uri.TryCreate(url, UriKind.Absolute, out var address) && (address.Scheme == Uri.UriSchemeHttp || address.Scheme == Uri.UriSchemeHttps) ? new HttpClientTransport(GameLoop.Current.Host, address)
        : null;
}
