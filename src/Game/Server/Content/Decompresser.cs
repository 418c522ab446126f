using System.IO.Compression;
using System.Security.Cryptography;

namespace Fallowmere.Server;

/// <summary>Takes a bundle out of its archive. Fit for any thread.</summary>
public static class Decompresser
{
    /// <summary>
    /// The archive goes when the bundle is in place. It takes that place only as a whole; nothing else of the archive is ever written.
    /// </summary>
    /// <returns>False when the archive is missing, incomplete or not the right one.</returns>
    public static bool Install(string zip, ServerBundle known, string name, string target)
    {
        try
        {
            if (CheckSum(target) == known.FileChecksum) return true;
            if (CheckSum(zip) != known.ZipChecksum) return false;
            string unfinished = target + ".new";
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);   // lies below the folder of bundles
            using (var archive = PatientFiles.Try(() => ZipFile.OpenRead(zip))) (archive.GetEntry(name) ?? throw new InvalidDataException($"no '{name}' inside")).ExtractToFile(unfinished, overwrite: true);
            if (CheckSum(unfinished) != known.FileChecksum) throw new InvalidDataException($"'{name}' is another one");
            PatientFiles.Replace(unfinished, target);
            PatientFiles.Delete(zip);
            return true;
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            RuntimeConsole.Error($"{Path.GetFileName(zip)} cannot be installed: {error.Message}");
            return false;
        }
    }

    /// <summary>SHA-1 in capitals; null without a file.</summary>
    public static string? CheckSum(string file)
    {
        if (!File.Exists(file)) return null;
        using var stream = PatientFiles.Try(() => File.OpenRead(file));
        return Convert.ToHexString(SHA1.HashData(stream));
    }
}
