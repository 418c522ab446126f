using System.Text;
using Fallowmere.Core;
using Fallowmere.Server;

namespace Fallowmere.Game.Tests;

/// <summary>The way to the server, with the troubles that a way can have.</summary>
public sealed class Wire(IHttpTransport server) : IHttpTransport
{
    readonly List<Action> held = [];

    public bool IsReachable { get; set; } = true;

    /// <summary>Answers wait for <see cref="Release"/>.</summary>
    public bool Holds { get; set; }

    /// <summary>The server hears and acts, but its answers are lost.</summary>
    public bool LosesAnswers { get; set; }

    /// <summary>Never gets there.</summary>
    public Func<HttpRequest, bool> IsCut { get; set; } = _ => false;

    /// <summary>Files come only in half, so many times.</summary>
    public int Cuts { get; set; }

    /// <summary>Answers of another server, by the path of the question. Those with a code are errors.</summary>
    public Dictionary<string, string> Answers { get; } = [];

    /// <summary>What has been asked, without the keys.</summary>
    public List<string> Asked { get; } = [];

    public HttpExchange Send(HttpRequest request, Stream? into = null)
    {
        Asked.Add(new Uri(request.Url).AbsolutePath);
        if (Answers.TryGetValue(Asked[^1], out string? told)) return new() { Reply = Seal(told) };
        if (IsCut(request)) return new() { Reply = HttpReply.None };
        if (into is not null && Cuts-- > 0)
        {
            var whole = new MemoryStream();
            server.Send(request, whole);
            into.Write(whole.ToArray().AsSpan(0, (int)whole.Length / 2));
            return new() { Reply = HttpReply.None };
        }
        var inner = server.Send(request, into);   // a test's work in the background is done at once
        if (LosesAnswers) inner.Reply = HttpReply.None;
        if (!Holds) return inner;
        var outer = new HttpExchange();
        held.Add(() => outer.Reply = LosesAnswers ? HttpReply.None : inner.Reply);
        return outer;
    }

    static HttpReply Seal(string callData)
    {
        if (callData.StartsWith("""{"code":""", StringComparison.Ordinal)) return new(400, Encoding.UTF8.GetBytes(callData), new Dictionary<string, string>());
        var player = GameUtility.GetGameData()!;
        byte[] body = Envelope.Compress(Encoding.UTF8.GetBytes(Json.Write(new Dictionary<string, object?>
        {
            ["status_data"] = new Dictionary<string, object?> { ["status_no"] = 0, ["status_message"] = "", ["time"] = KRVBase.KRVBaseUtilities.CurrentTimeStamp },
            ["call_data"] = new KeyPair(player.salt!, player.iv!).Cipher.Encrypt(callData),
        })));
        return new(200, body, new Dictionary<string, string> { [Envelope.ChecksumHeader] = Envelope.Checksum(body, GameConstants.SECURITY_SALT) });
    }

    public void Release()
    {
        foreach (var answer in held) answer();
        held.Clear();
    }
}
