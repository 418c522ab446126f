using Fallowmere.Server;
using KRVBase;

namespace Fallowmere.LocalServer;

using Table = Dictionary<string, object?>;

/// <summary>Voices, music and pictures that players fetch when they want them.</summary>
static class Packages
{
    /// <summary>All that there are, as the content build has listed them.</summary>
    static IEnumerable<Table> All(LocalGameServer server) => new Fields(server.ReadContent(ServerPackages.Folder + ServerPackages.List)).List("packages").Cast<Table>();

    /// <summary>Those that the question names, or all when it names none.</summary>
    static IEnumerable<Table> Wanted(Question question) => question.Fields.Has("package_ids")
        ? All(question.Server).Where(package => question.Fields.Texts("package_ids").Contains((string)package["bundle_id"]!)) : All(question.Server);   // written by the build

    /// <summary>By these the game sees what it lacks, and what has changed.</summary>
    public static void Announce(Question question, Account account, Table answer) => answer["asset_metas"] = Wanted(question).Select(package => new Table
    {
        ["name"] = Path.GetFileNameWithoutExtension((string)package["zipName"]!), ["zipChecksum"] = package["zipChecksum"], ["fileChecksum"] = package["fileChecksum"],
    }).ToList();

    public static Table GetMetas(Question question)
    {
        var answer = new Table();
        Announce(question, question.Account, answer);
        return answer;
    }

    public static Table GetAsset(Question question) =>
        All(question.Server).FirstOrDefault(package => package["bundle_id"] as string == question.Fields.Text("package_id")) is { } package
            ? WithLink(question, package) : throw new Refusal(StatusCode.BAD_PARAMETER, "No such package");

    /// <summary>Each under its id.</summary>
    public static Table GetAssets(Question question) => Wanted(question).ToDictionary(package => (string)package["bundle_id"]!, package => (object?)WithLink(question, package));

    static Table WithLink(Question question, Table package)
    {
        string file = Path.Combine(question.Server.Content, ServerPackages.Folder, (string)package["zipName"]!);   // written by the build
        return new(package) { ["link"] = question.Server.GiveFileLink("package", file) };
    }
}
