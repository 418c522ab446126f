namespace Fallowmere.Runtime;

/// <summary>The files below a folder by their relative path, in any letter case and with either slash.</summary>
public sealed class ContentFiles
{
    readonly Dictionary<string, string> files = new(StringComparer.OrdinalIgnoreCase);

    public ContentFiles(string root)
    {
        Root = root;
        if (!Directory.Exists(root)) return;
        foreach (var file in Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories))
            files[Path.GetRelativePath(root, file).Replace('\\', '/')] = file;
    }

    public string Root { get; }

    /// <summary>The real path, or null.</summary>
    public string? Find(string path) => files.GetValueOrDefault(path.Replace('\\', '/').Trim('/'));

    /// <summary>Relative paths below a folder, in a fixed order.</summary>
    public IEnumerable<string> Below(string folder) =>
        files.Keys.Where(path => path.StartsWith(folder.TrimEnd('/') + "/", StringComparison.OrdinalIgnoreCase)).Order(StringComparer.Ordinal);
}
