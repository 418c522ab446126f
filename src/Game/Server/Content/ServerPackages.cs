using System.IO.Compression;
using System.Security.Cryptography;
using Fallowmere.Core;

namespace Fallowmere.Server;

using Table = Dictionary<string, object?>;

/// <summary>The bundles that a server hands out: archives in a folder of the built content, and a list of them.</summary>
public static class ServerPackages
{
    public const string Folder = "packages/", List = "list.json";

    /// <summary>Of the archives, by their names. Empty where the game came without the list.</summary>
    public static Dictionary<string, long> ReadSizes()
    {
        string list = Path.Combine(GameLoop.Current.Host.StreamingAssetsFolder, Folder, List);
        return File.Exists(list) ? new Fields(Json.Read(File.ReadAllText(list))).Parts("packages").ToDictionary(package => package.Text("zipName"), package => package.Long("size")) : [];
    }

    /// <summary>An entry of the list, in the names of the server's answers.</summary>
    /// <param name="folder">Holds the archive.</param>
    public static Table Describe(string folder, GameBundle bundle)
    {
        string zip = Path.Combine(folder, bundle.ZipName);
        using var archive = ZipFile.OpenRead(zip);
        using var content = archive.GetEntry(bundle.bundleName)!.Open();   // just packed
        return new()
        {
            ["bundle_id"] = FormattableString.Invariant($"{bundle.bundleID}"),
            ["bundle_name"] = bundle.bundleName,
            ["zipName"] = bundle.ZipName,
            ["extractPath"] = bundle.ExtractPath,
            ["zipChecksum"] = Decompresser.CheckSum(zip),
            ["fileChecksum"] = Convert.ToHexString(SHA1.HashData(content)),
            ["size"] = new FileInfo(zip).Length,
        };
    }
}
