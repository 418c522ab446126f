using Fallowmere.Server;
using Earnings = Fallowmere.Live.Achievements;

namespace Fallowmere.LocalServer;

/// <summary>Brings requests to a server in the same program. It works beside the game, so no frame waits for a disk or a password.</summary>
public sealed class LocalTransport : IHttpTransport
{
    const int Chunk = 1 << 16;

    readonly Host host;
    readonly Lazy<LocalGameServer> server;

    /// <summary>What the player had earned when the last request was sent. The record itself belongs to the game's thread.</summary>
    volatile IReadOnlySet<string> earned = new HashSet<string>();

    /// <summary>With its files beside the player's saves. It starts with the first request, and not before the first picture.</summary>
    public LocalTransport(Host host) => (this.host, server) = (host, new(() => new(Path.Combine(host.PersistentFolder, ServerAddresses.InsideFolder), ServerAddresses.Inside, () => host.Now)
    {
        Content = host.StreamingAssetsFolder, IsForDevelopers = true, IsEarned = reward => earned.Contains(reward),   // nobody else comes here
    }));

    public LocalTransport(Host host, LocalGameServer server) => (this.host, this.server) = (host, new(server));

    public bool IsReachable => true;

    public HttpExchange Send(HttpRequest request, Stream? into = null)
    {
        var exchange = new HttpExchange();
        earned = Earnings.Earned();
        host.InBackground(() =>
        {
            var reply = server.Value.Handle(request);
            exchange.Reply = reply.File is null ? reply : Deliver(reply, exchange, into);
        });
        return exchange;
    }

    static HttpReply Deliver(HttpReply reply, HttpExchange exchange, Stream? into)
    {
        try
        {
            var memory = into is null ? new MemoryStream() : null;
            using var file = PatientFiles.Try(() => File.OpenRead(reply.File!));   // asked by the caller
            exchange.Total = file.Length;
            byte[] chunk = new byte[Chunk];
            while (!exchange.Abandoned.IsCancellationRequested && file.Read(chunk) is > 0 and var count)
            {
                (memory ?? into!).Write(chunk, 0, count);   // one of them is there
                exchange.Received += count;
            }
            return exchange.Received == exchange.Total ? new(reply.Status, memory?.ToArray() ?? [], reply.Headers) : HttpReply.None;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ObjectDisposedException)
        {
            RuntimeConsole.Warning($"A file could not be handed over: {error.Message}");
            return HttpReply.None;
        }
    }
}
