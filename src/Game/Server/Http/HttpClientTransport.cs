/*
 * Runs each request on the thread pool and reports through an HttpExchange, which the caller holds
 * from the start. Send returns at once; Fetch sends the request, Copy moves the body and counts
 * its bytes, and the reply is set last. A failure ends as HttpReply.None, so whoever waits for a
 * reply gets one. The client has no overall time limit: once connected, only the exchange's
 * Abandoned token ends a stalled request.
 */
using System.Net.Http.Headers;

namespace Fallowmere.Server;

/// <summary>Carries requests over the network.</summary>
public sealed class HttpClientTransport(Host host, Uri server) : IHttpTransport
{
    const int Chunk = 1 << 16, MostInMemory = 32 << 20;

    // Redirects could lead a request, with its keys, to another host.
    readonly HttpClient client = new(new SocketsHttpHandler { AllowAutoRedirect = false, ConnectTimeout = TimeSpan.FromSeconds(15) }) { Timeout = Timeout.InfiniteTimeSpan };

    /// <summary>A server on this machine needs no network.</summary>
    public bool IsReachable => server.IsLoopback || host.HasNetwork;

    public HttpExchange Send(HttpRequest request, Stream? into = null)
    {
        var exchange = new HttpExchange();
        // The task is dropped, so nobody would see an exception from it; Fetch therefore catches
        // them itself.
        _ = Task.Run(async () => exchange.Reply = await Fetch(request, exchange, into));
        return exchange;
    }

    async Task<HttpReply> Fetch(HttpRequest request, HttpExchange exchange, Stream? into)
    {
        try
        {
            using var message = new HttpRequestMessage(new(request.Method), request.Url);
            if (request.MethodOverride != "") message.Headers.Add("X-HTTP-Method-Override", request.MethodOverride);
            if (request.Body is { } body)
            {
                message.Content = new ByteArrayContent(body);
                message.Content.Headers.ContentType = MediaTypeHeaderValue.Parse(request.ContentType);
            }
            // Returns once the headers are there. Otherwise the client would buffer the whole body
            // first, and neither the progress nor the limit in Copy would work.
            using var answer = await client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, exchange.Abandoned);
            exchange.Total = answer.Content.Headers.ContentLength ?? 0;
            // The body of an error goes to memory even if the caller gave a stream, so an error
            // page never ends up in a download.
            var memory = into is null || !answer.IsSuccessStatusCode ? new MemoryStream() : null;
            using var source = await answer.Content.ReadAsStreamAsync(exchange.Abandoned);
            await Copy(source, memory ?? into!, exchange, memory is null ? long.MaxValue : MostInMemory);   // one of them is there
            return new((int)answer.StatusCode, memory?.ToArray() ?? [], answer.Headers.Concat(answer.Content.Headers)
                .ToDictionary(header => header.Key, header => string.Join(',', header.Value)));
        }
        catch (Exception error)
        {
            // Whatever it was, no answer came. Its text may hold the address with its keys.
            RuntimeConsole.Log($"{request}: {error.GetType().Name}");
            return HttpReply.None;
        }
    }

    /// <summary>Raises when it is too long, or was cut off.</summary>
    static async Task Copy(Stream source, Stream target, HttpExchange exchange, long most)
    {
        byte[] chunk = new byte[Chunk];
        while (await source.ReadAsync(chunk, exchange.Abandoned) is > 0 and var count)
        {
            await target.WriteAsync(chunk.AsMemory(0, count), exchange.Abandoned);
            exchange.Received += count;
            // Checked after writing, so memory may hold up to one chunk (65,536 bytes) more than
            // the limit.
            if (exchange.Received > most) throw new IOException("The answer is too long");
        }
        // Without a Content-Length, Total is 0 and this cannot notice a loss.
        if (exchange.Received < exchange.Total) throw new IOException("The answer was cut off");
    }
}
