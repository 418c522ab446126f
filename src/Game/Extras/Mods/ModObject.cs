using System.IO.Compression;
using System.Text.RegularExpressions;
using Fallowmere.Core;

namespace Fallowmere.Extras;

/// <summary>
/// What a player has put into the folder of mods: a tree of files, and the text "config.txt" about them. Priority 0 is switched off; among
/// the others, 1 has the last word.
/// </summary>
public abstract partial class ModObject(string sourcePath)
{
    public const string Config = "config.txt", Preview = "img.png";

    static readonly string[] Keys = ["name", "description", "author", "version", "update-message", "publish-id"];

    readonly Dictionary<string, string> config = new(StringComparer.OrdinalIgnoreCase);

    public string SourcePath => sourcePath;
    public virtual string ModName => OwnName ?? FileName;
    string? OwnName => config.GetValueOrDefault("name") is { Length: > 0 } name ? name : null;
    string FileName => Path.GetFileNameWithoutExtension(sourcePath);
    public string Author => config.GetValueOrDefault("author", "");
    public string Description => config.GetValueOrDefault("description", "");
    public string Version => config.GetValueOrDefault("version", "");

    public int InstallPriority { get; private set; } = 1;
    public bool ToInstall => InstallPriority > 0;

    /// <summary>Why it could not be installed, or what of it is of no use, a line each. Empty when all is well.</summary>
    public string Problem { get; internal set; } = "";

    /// <summary>As many as anybody reads, and not a whole file of it: the console has them all.</summary>
    internal void AddProblem(string problem)
    {
        const int Most = 30, Longest = 400;
        if (Problem.Split('\n').Length < Most) Problem = $"{Problem}\n{problem[..Math.Min(problem.Length, Longest)]}".Trim();
    }

    /// <summary>Its files, by their place below the folder into which all mods are installed.</summary>
    internal abstract IEnumerable<ModFile> Files();

    /// <summary>What outlives an update, whose file is often called "sock-1.2" or "sock (1)".</summary>
    internal virtual string RememberedAs => "Mod " + (OwnName ?? NumberOfUpdate.Replace(FileName, ""));

    [GeneratedRegex(@"[ _-]*(v\d+|v?\d+(\.\d+)+)?( ?\(\d+\))?$", RegexOptions.IgnoreCase)]
    private static partial Regex NumberOfUpdate { get; }

    /// <summary>Others are remembered by the same name, so the file tells which is which.</summary>
    bool hasNamesake;

    public void SetPriority(int priority)
    {
        InstallPriority = priority;
        Preferences.Current.SetInt(RememberedAs, priority);
        if (hasNamesake) Preferences.Current.SetInt(SourcePath, priority);
    }

    /// <param name="missing">For one that has not been seen before.</param>
    internal void RestorePriority(int missing, bool hasNamesake = false)
    {
        this.hasNamesake = hasNamesake;
        SetPriority(Math.Max(0, Preferences.Current.GetInt(SourcePath, Preferences.Current.GetInt(RememberedAs, missing))));
        if (!hasNamesake && RememberedAs != SourcePath) Preferences.Current.Delete(SourcePath);   // the next update may be called so again
    }

    /// <summary>A line a value: what stands before the first colon names it.</summary>
    internal void ParseConfig(string text)
    {
        foreach (string line in text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            if (line.Split(':', 2, StringSplitOptions.TrimEntries) is not [var key, var value]) RuntimeConsole.Warning($"{SourcePath}: '{line}' in {Config} has no colon");
            else if (!Keys.Contains(key, StringComparer.OrdinalIgnoreCase)) RuntimeConsole.Error($"{SourcePath}: Wrong token {key}");
            else config[key] = value;
    }
}

/// <param name="Length">As it is declared; whoever copies it counts.</param>
internal sealed record ModFile(string Name, long Length, Func<Stream> Open);

public sealed class ZippedMod : ModObject
{
    const int LinkMode = 0xA000, FileMode = 0xF000;

    public ZippedMod(string path) : base(path)
    {
        try
        {
            using var zip = ZipFile.OpenRead(path);
            if (zip.Entries.FirstOrDefault(file => file.FullName.Equals(Config, StringComparison.OrdinalIgnoreCase)) is { Length: < ModService.LargestText } entry) ParseConfig(new StreamReader(entry.Open()).ReadToEnd());
            else RuntimeConsole.Warning("No config for " + path);
        }
        catch (Exception error) when (ModService.IsDamage(error))
        {
            Problem = error.Message;
        }
    }

    internal override IEnumerable<ModFile> Files()
    {
        using var zip = ZipFile.OpenRead(SourcePath);
        foreach (var entry in zip.Entries)
        {
            if ((entry.ExternalAttributes >> 16 & FileMode) == LinkMode) throw new InvalidDataException($"'{entry.FullName}' is a link");
            if (!entry.FullName.EndsWith('/')) yield return new(entry.FullName, entry.Length, entry.Open);
        }
    }
}

/// <summary>All files that lie in the folder of mods without an archive.</summary>
public sealed class PreInstalledMod(string folder) : ModObject(folder)
{
    static readonly EnumerationOptions NoLinks = new() { RecurseSubdirectories = true, AttributesToSkip = FileAttributes.ReparsePoint };

    public override string ModName => LocalizationService.GetLocalizedText("looseModText");
    internal override string RememberedAs => SourcePath;

    internal override IEnumerable<ModFile> Files() => !Directory.Exists(SourcePath) ? []
        : Directory.EnumerateFiles(SourcePath, "*", NoLinks).Where(file => !Path.GetExtension(file).Contains("zip", StringComparison.OrdinalIgnoreCase) && !FileKind.IsOther(file))
            .Select(file => new ModFile(Path.GetRelativePath(SourcePath, file), new FileInfo(file).Length, () => File.OpenRead(file)));
}
