/*
 * Turns a version, a metadata text and the versions of single packages into nested dictionaries
 * and back. ToDict and FromDict have to agree on the key names, or a value is lost between writing
 * and reading.
 */
using KRVBase;

namespace Fallowmere.Server;

using Table = Dictionary<string, object?>;

/// <summary>The installed content packages and their versions, as the global record keeps them.</summary>
public sealed class DLCVersionsData
{
    public string? version = "0";
    public Dictionary<string, DLCVersionPackageData> dlcPackageData = [];
    public string? metadataString;

    /// <summary>
    /// Puts the version and the packages back to their initial state; metadataString keeps its
    /// value.
    /// </summary>
    public void DeleteAllDLC()
    {
        version = "0";
        dlcPackageData = [];
    }

    public Table ToDict() => new()
    {
        ["version"] = version,
        ["dlcPackageData"] = dlcPackageData.ToDictionary(package => package.Key, package => (object?)package.Value.ToDict()),
        ["metadataString"] = metadataString,
    };

    public void FromDict(DictionaryExtended info)
    {
        version = info.Get<string>("version");
        dlcPackageData = (info.Get<Table>("dlcPackageData") ?? [])
            .ToDictionary(package => package.Key, package => DLCVersionPackageData.FromDict(package.Value as Table));
        metadataString = info.Get<string>("metadataString");
    }
}

public sealed class DLCVersionPackageData
{
    public string? version = "0";

    public Table ToDict() => new() { ["version"] = version };

    /// <summary>
    /// An entry that is no table, or has no text as its version, gives null here, not the initial
    /// "0".
    /// </summary>
    public static DLCVersionPackageData FromDict(Table? info) => new() { version = info?.GetValueOrDefault("version") as string };
}
