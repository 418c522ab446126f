namespace Fallowmere.ContentBuilder;

/// <summary>
/// Results that took long to make, under the digest of all that went into them. Lies in the user's cache folder and serves every
/// copy of the repository; FALLOWMERE_CACHE names another place.
/// </summary>
public static class Cache
{
    static readonly TimeSpan Keep = TimeSpan.FromDays(60);

    static readonly string Folder = Environment.GetEnvironmentVariable("FALLOWMERE_CACHE") is { Length: > 0 } given ? given
        : Path.Combine(UserFolder(), "fallowmere", "content");

    public static byte[] Get(string digest, Func<byte[]> make)
    {
        string file = Path.Combine(Folder, digest[..2], digest[2..]);
        if (File.Exists(file)) return File.ReadAllBytes(file);
        var result = make();
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);   // lies below the folder
        string unfinished = $"{file}.{Guid.NewGuid():N}";
        File.WriteAllBytes(unfinished, result);
        PatientFiles.Replace(unfinished, file);   // another build may have made the same; either will do
        return result;
    }

    /// <summary>Deletes what was made long ago; should it still be wanted, it is made once more.</summary>
    public static void Prune()
    {
        if (!Directory.Exists(Folder)) return;
        foreach (var file in Directory.EnumerateFiles(Folder, "*", SearchOption.AllDirectories))
            if (DateTime.UtcNow - File.GetLastWriteTimeUtc(file) > Keep) File.Delete(file);
    }

    static string UserFolder()
    {
        if (Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } given) return given;
        return OperatingSystem.IsWindows() || Environment.GetFolderPath(Environment.SpecialFolder.UserProfile) is not { Length: > 0 } home
            ? Path.Combine(Path.GetTempPath(), "cache") : Path.Combine(home, ".cache");
    }
}
