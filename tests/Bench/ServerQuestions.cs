/*
 * Times a local server's answers to two questions, one that reads and one that changes something.
 * Measure signs a guest in on that server first, because Pack needs the player's keys. Time then
 * calls the server's Handle directly, without the transport.
 */
using System.Diagnostics;
using System.Text;
using Fallowmere.Core;
using Fallowmere.LocalServer;
using Fallowmere.Server;
using KRVBase;

namespace Fallowmere.Bench;

/// <summary>How long the server inside the program works on a question, with all ciphers.</summary>
static class ServerQuestions
{
    public const string Name = "a question to the server";
    const int Times = 300;

    public static IEnumerator<Wait> Measure(Component owner, Host host)
    {
        var server = new LocalGameServer(Path.Combine(host.PersistentFolder, "AskedServer"), ServerAddresses.Inside, () => host.Now) { Content = host.StreamingAssetsFolder };
        HttpService.Transport = new LocalTransport(host, server);
        yield return Wait.For(owner.StartRoutine(SignIn.AsGuest()));

        // The number in the mission string differs each time, so no request repeats the one
        // before.
        string reading = Time(server, "/get_squire_current_gems?", _ => []), changing = Time(server, "/send_mission_progress?", i => new() { ["missionString"] = $"1-{i}" });
        Benchmark.Print(Name, $"{reading} | {changing} when something changes, which goes to the disk");
    }

    /// <summary>The middle one of many.</summary>
    static string Time(LocalGameServer server, string path, Func<int, Dictionary<string, object?>> fields)
    {
        var taken = new List<double>();
        for (int i = 0; i < Times; i++)
        {
            // Packed before the watch starts, so sealing the request is not counted.
            var request = Pack(path, fields(i));
            var watch = Stopwatch.StartNew();
            // A refusal ends the run, since a quick error would pass for a quick answer.
            if (server.Handle(request).IsError) throw new InvalidOperationException($"{path} is refused");
            taken.Add(watch.Elapsed.TotalMilliseconds);
        }
        // Element 150 of the 300 sorted times; a few slow ones hardly move it, as they would an
        // average.
        return $"{taken.Order().ElementAt(Times / 2):0.00} ms";
    }

    static HttpRequest Pack(string path, Dictionary<string, object?> fields)
    {
        var player = GameUtility.GetGameData()!;
        var message = new Dictionary<string, object?> { ["GB_DEFAULT"] = GameStateManager.Needed.m_GB_DEFAULT.toDictionary(), ["GB_API_PARAMS"] = fields };
        var (body, checksum) = Envelope.Seal(Encoding.UTF8.GetBytes(Json.Write(message)), new(player.salt!, player.iv!), GameConstants.SECURITY_SALT);
        // The paths end in a question mark, so the parameters can simply be joined on with an
        // ampersand.
        return new("POST", $"{ServerAddresses.Inside}{path}&{Envelope.ChecksumParameter}={checksum}&{Envelope.PlayerParameter}={Uri.EscapeDataString(KeyPair.Login.Cipher.Encrypt(player.playerKey!))}", body);
    }
}
