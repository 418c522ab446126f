namespace Fallowmere.Server;

/// <param name="Url">May carry keys, in its query or in what follows the first part of its path.</param>
public sealed record HttpRequest(string Method, string Url, byte[]? Body = null, string ContentType = "application/json")
{
    /// <summary>What the server shall take it for, where only the usual methods get through. Empty: what it is.</summary>
    public string MethodOverride { get; init; } = "";

    /// <summary>Seconds without a sign after which nothing will come. A long body has more time, since nobody hears how far it has got.</summary>
    public float Patience => 15 + (Body?.Length ?? 0) / 20_000f;

    /// <summary>For the log, without the keys.</summary>
    public override string ToString() => Uri.TryCreate(Url, UriKind.Absolute, out var address) ? $"{Method} {address.Host}/{address.Segments.ElementAtOrDefault(1)}" : Method;
}

/// <param name="Status">Of HTTP; 0 when no answer came.</param>
/// <param name="Body">Empty when it went into the stream that the request named.</param>
public sealed record HttpReply(int Status, byte[] Body, IReadOnlyDictionary<string, string> Headers)
{
    public static readonly HttpReply None = new(0, [], new Dictionary<string, string>());

    /// <summary>A file to send instead of a body, for what is large. Only servers use it.</summary>
    public string? File { get; init; }

    public bool IsError => Status is < 200 or > 299;

    /// <summary>Names of headers know no upper and lower case.</summary>
    public string? Header(string name) =>
        Headers.FirstOrDefault(header => header.Key.Equals(name, StringComparison.OrdinalIgnoreCase)).Value;
}

/// <summary>A request on its way. It may be answered from another thread; the game looks once a frame.</summary>
public sealed class HttpExchange : IDisposable
{
    readonly CancellationTokenSource abandoned = new();
    volatile HttpReply? reply;
    long received, total;

    /// <summary>Bytes of the answer that have come.</summary>
    public long Received
    {
        get => Interlocked.Read(ref received);
        set => Interlocked.Exchange(ref received, value);
    }

    /// <summary>Bytes of the whole answer; 0 while that is not known.</summary>
    public long Total
    {
        get => Interlocked.Read(ref total);
        set => Interlocked.Exchange(ref total, value);
    }

    /// <summary>Null while it is not there.</summary>
    public HttpReply? Reply
    {
        get => reply;
        set => reply = value;
    }

    public CancellationToken Abandoned => abandoned.Token;

    /// <summary>Waits for the answer, but not longer than so many seconds in which nothing comes. They run on the player's watch.</summary>
    /// <param name="goesOn">Asked each frame; false gives up.</param>
    public IEnumerator<Wait> Await(float patience, Func<bool>? goesOn = null)
    {
        long last = 0;
        for (float stalled = 0; Reply is null && stalled < patience && goesOn?.Invoke() != false;)
        {
            yield return Wait.Frame;
            stalled = Received == last ? stalled + Time.RealDelta : 0;
            last = Received;
        }
    }

    /// <summary>Nobody waits for the answer any longer.</summary>
    public void Dispose() => abandoned.Cancel();
}

/// <summary>Carries requests, over the network or to a server inside the program.</summary>
public interface IHttpTransport
{
    /// <summary>False when there is no use in trying.</summary>
    bool IsReachable { get; }

    /// <param name="into">Takes the body of a good answer while it comes, from another thread: for what is large.</param>
    HttpExchange Send(HttpRequest request, Stream? into = null);
}
