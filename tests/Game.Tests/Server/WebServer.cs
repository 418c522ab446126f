/*
 * Puts a LocalGameServer behind an HttpListener on a free loopback port and spoils its replies as
 * the field trouble says. The constructor starts one background thread, which takes requests one
 * after another and passes each to Answer. Trouble is volatile because a test sets it from another
 * thread. Dispose closes the listener, and the exception this raises in Listen ends the thread.
 */
using System.Net;
using System.Net.Sockets;
using Fallowmere.LocalServer;

namespace Fallowmere.Game.Tests.Server;

/// <summary>The game server behind real HTTP on this machine, with the troubles that a network has.</summary>
public sealed class WebServer : IDisposable
{
    public enum Trouble { None, CutsConnections, CutsAnswers, NeverAnswers, IsDown, IsAnother }

    readonly HttpListener listener = new();
    readonly LocalGameServer server;
    /// <summary>
    /// Keeps hold of requests left without an answer, so that the client goes on waiting.
    /// </summary>
    readonly List<HttpListenerContext> waiting = [];

    public WebServer(Host host, string folder)
    {
        Address = $"http://127.0.0.1:{FreePort()}";
        server = new(folder, Address, () => host.Now) { Content = host.StreamingAssetsFolder };
        listener.Prefixes.Add(Address + "/");
        listener.Start();
        new Thread(Listen) { IsBackground = true, Name = "web server" }.Start();
    }

    public string Address { get; }
    public volatile Trouble trouble;

    static int FreePort()
    {
        // Port 0 lets the system choose a free one. The probe gives it up on return, so that the
        // listener can take it.
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    void Listen()
    {
        try
        {
            while (true) Answer(listener.GetContext());
        }
        catch (Exception error) when (error is HttpListenerException or ObjectDisposedException or InvalidOperationException) { }   // closed
    }

    void Answer(HttpListenerContext context)
    {
        // Checked before the server sees the request, which therefore has no effect. The other
        // troubles come after Handle: the server has done its work and only the client does not
        // learn of it.
        if (trouble == Trouble.CutsConnections)
        {
            context.Response.Abort();
            return;
        }
        var body = new MemoryStream();
        context.Request.InputStream.CopyTo(body);
        var reply = server.Handle(new(context.Request.HttpMethod, context.Request.Url!.ToString(), body.ToArray()));
        byte[] bytes = reply.File is { } file ? File.ReadAllBytes(file) : reply.Body;
        switch (trouble)
        {
            case Trouble.NeverAnswers:
                lock (waiting) waiting.Add(context);
                return;
            case Trouble.IsDown:
                context.Response.StatusCode = 500;
                context.Response.Close();
                return;
            case Trouble.IsAnother:   // such as the page of a hotel where one has to pay first
                context.Response.Close("<html>Welcome!</html>"u8.ToArray(), willBlock: true);
                return;
        }
        foreach (var (name, value) in reply.Headers) context.Response.AddHeader(name, value);
        context.Response.StatusCode = reply.Status;
        // Announces the full length even when only half follows: of 1000 bytes 500 are written,
        // then the abort makes the client notice the gap.
        context.Response.ContentLength64 = bytes.Length;
        context.Response.OutputStream.Write(bytes, 0, trouble == Trouble.CutsAnswers ? bytes.Length / 2 : bytes.Length);
        if (trouble == Trouble.CutsAnswers) context.Response.Abort();
        else context.Response.Close();
    }

    public void Dispose() => listener.Close();
}
