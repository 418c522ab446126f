namespace Fallowmere.Runtime;

/// <summary>The files below a folder by their relative path, in any letter case and with either slash.</summary>
public sealed class ContentFiles
{
    readonly Lazy<Dictionary<string, string>> files;

    public ContentFiles(string root)
    {
        Root = root;
        files = new(List);
    }

    Dictionary<string, string> List()
    {
        var found = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        if (!Directory.Exists(Root)) return found;
        foreach (var file in Directory.EnumerateFiles(Root, "*", SearchOption.AllDirectories))
            found[Path.GetRelativePath(Root, file).Replace('\\', '/')] = file;
        return found;
    }

    public string Root { get; }

    /// <summary>The real path, or null.</summary>
    public string? Find(string path)
    {
        path = path.Replace('\\', '/').Trim('/');
        // Nearly all are asked for as they are written, so that the first picture need not wait for a list of all files.
        return !path.Contains("..") && Path.Join(Root, path) is var file && File.Exists(file) ? file : files.Value.GetValueOrDefault(path);
    }

    /// <summary>Relative paths below a folder, in a fixed order.</summary>
    public IEnumerable<string> Below(string folder) =>
        files.Value.Keys.Where(path => path.StartsWith(folder.TrimEnd('/') + "/", StringComparison.OrdinalIgnoreCase)).Order(StringComparer.Ordinal);
}
