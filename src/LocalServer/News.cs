using System.Text;
using Fallowmere.Core;
using Fallowmere.Server;

namespace Fallowmere.LocalServer;

using Table = Dictionary<string, object?>;

/// <summary>The latest news of the game itself, from "settings/news.json". Anybody may read them, so they travel in plain text.</summary>
static class News
{
    public const string Path = "/get_latest_news";

    public static HttpReply Latest(LocalGameServer server)
    {
        var latest = new Fields(server.ReadContent("settings/news.json")).Parts("news").MaxBy(item => item.Int("id"));
        object[] list = latest is null ? [] : [new Table(latest.Members) { ["image"] = server.GiveLink("news", _ => Picture(server, latest.Text("image"))) }];
        string all = Json.Write(new Table { ["news"] = list });
        return Page(Encoding.UTF8.GetBytes(all[all.IndexOf('[')..^1]));   // the list alone
    }

    static HttpReply Picture(LocalGameServer server, string name) =>
        server.ReadAsset("news", name + SpriteFile.Suffix) is { } sprite ? Page(SpriteFile.PictureOf(sprite)) : HttpReply.None with { Status = 404 };

    static HttpReply Page(byte[] body) => new(200, body, new Dictionary<string, string>());
}
