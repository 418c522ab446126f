using Fallowmere.Core;
using Fallowmere.Server;
using KRVBase;

namespace Fallowmere.LocalServer;

using Table = Dictionary<string, object?>;

/// <summary>Voices and music that players fetch when they want them.</summary>
static class Packages
{
    /// <summary>All that there are, as the content build has listed them.</summary>
    static IEnumerable<Table> All(LocalGameServer server) => new Fields(server.ReadContent(ServerPackages.Folder + ServerPackages.List)).List("packages").Cast<Table>();

    /// <summary>By these the game sees what it lacks, and what has changed.</summary>
    public static void Announce(Question question, Account account, Table answer) =>
        answer["asset_metas"] = All(question.Server).Select(package => new Table
        {
            ["name"] = package["bundle_name"], ["zipChecksum"] = package["zipChecksum"], ["fileChecksum"] = package["fileChecksum"], ["size"] = package["size"],
        }).ToList();

    public static Table GetAsset(Question question)
    {
        var package = All(question.Server).FirstOrDefault(package => package["bundle_id"] as string == question.Fields.Text("package_id"))
            ?? throw new Refusal(StatusCode.BAD_PARAMETER, "No such package");
        string file = Path.Combine(question.Server.Content, ServerPackages.Folder, (string)package["zipName"]!);   // written by the build
        return new(package) { ["link"] = question.Server.GiveFileLink("package", file) };
    }
}
