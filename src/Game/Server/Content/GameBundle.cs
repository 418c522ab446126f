using System.Globalization;

namespace Fallowmere.Server;

/// <summary>
/// A bundle that does not come with the game: a row of "content/resources/BundlesList.txt" with id, name, archive and folder. The build
/// packs it for the server; a story that needs it has it fetched.
/// </summary>
public sealed record GameBundle(int bundleID, string bundleName, string ZipName, string ExtractPath)
{
    public const string List = "BundlesList";

    /// <summary>Which scenes have voices, and in which bundle: "rozerafence|farmer". The build writes it.</summary>
    public const string VoicedScenes = "VoicedScenes";

    /// <summary>As everybody asks for it: "va/nurse".</summary>
    public string FullBundlePath => ExtractPath == "" ? bundleName : $"{ExtractPath}/{bundleName}";

    /// <summary>As the server calls it. A person's voices and pictures may be bundles of one name, but each archive has its own.</summary>
    public string ServerName => Path.GetFileNameWithoutExtension(ZipName);

    public bool IsVoice => ExtractPath == "va";

    /// <summary>Holds the checksum of the copy that is installed.</summary>
    public string PrefsKey => "GameDLC/" + FullBundlePath;

    /// <summary>Names become files, so they must be nothing else.</summary>
    public static GameBundle ParseData(string row)
    {
        if (row.Split(',', StringSplitOptions.TrimEntries) is not [var id, var name, var zip, var folder]) throw new FormatException($"'{row.Trim()}' should have 4 fields: id, name, archive and folder, as in '1, nurse, nurse.zip, va'");
        if (!int.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out int number)) throw new FormatException($"'{id}' is no number");
        foreach (string part in (string[])[name, zip, .. folder == "" ? [] : folder.Split('/')])
            if (part.Trim('.') == "" || part.Any(letter => !(char.IsAsciiLetterLower(letter) || char.IsAsciiDigit(letter) || letter is '.' or '_' or '-')))
                throw new FormatException($"'{part}' is no plain name in small letters");
        return zip.EndsWith(".zip", StringComparison.Ordinal) ? new(number, name, zip, folder) : throw new FormatException($"the archive '{zip}' should be a .zip");
    }
}

/// <summary>What the server has of a bundle today, as SHA-1 digests.</summary>
public sealed record ServerBundle(string ZipChecksum, string FileChecksum);
