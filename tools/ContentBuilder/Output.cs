using System.Text.Json;

namespace Fallowmere.ContentBuilder;

/// <summary>
/// The folder that the game reads. A file is written only when its digest has changed, and what nobody has put any more is
/// deleted. Holds a lock, so that builds that run at once take turns.
/// </summary>
public sealed class Output : IDisposable
{
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(5);

    readonly string folder, list;
    readonly FileStream turn;
    readonly Dictionary<string, string> before;
    readonly Dictionary<string, string> now = new(OperatingSystem.IsLinux() ? StringComparer.Ordinal : StringComparer.OrdinalIgnoreCase);   // as the disk sees names

    public Output(string folder)
    {
        this.folder = folder;
        Directory.CreateDirectory(folder);
        turn = TakeTurn(folder + ".lock");
        list = folder + ".json";
        before = File.Exists(list) ? JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(list)) ?? [] : [];
        PatientFiles.Delete(list);   // a build that is cut off leaves no list, and the next one trusts nothing
    }

    /// <summary>Safe to call from several threads.</summary>
    public void Put(string name, string digest, Action<string> write)
    {
        lock (now)
            if (!now.TryAdd(name, digest)) throw new InvalidOperationException($"{name} is made twice");
        string path = Path.Combine(folder, name);
        if (before.GetValueOrDefault(name) == digest && File.Exists(path)) return;
        MakeRoomFor(path);
        string unfinished = path + ".new";
        write(unfinished);
        PatientFiles.Replace(unfinished, path);
    }

    /// <summary>Where a folder comes the last build may have left a file, and where a file comes a folder.</summary>
    void MakeRoomFor(string path)
    {
        PatientFiles.DeleteFolder(path);
        string parent = Path.GetDirectoryName(path)!;   // lies below the folder
        for (string above = parent; above.Length > folder.Length; above = Path.GetDirectoryName(above)!)
            PatientFiles.Delete(above);
        Directory.CreateDirectory(parent);
    }

    public void Put(Source source) => Put(source.Name, source.Digest, path => File.WriteAllBytes(path, source.Read()));

    /// <summary>Has the file made again next time, since something in it was wrong.</summary>
    public void Distrust(string name)
    {
        lock (now) now[name] = "";
    }

    /// <summary>Deletes what is no longer made and notes down the rest.</summary>
    public void Finish()
    {
        foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
            if (!now.ContainsKey(Path.GetRelativePath(folder, file).Replace('\\', '/'))) PatientFiles.Delete(file);
        string text = JsonSerializer.Serialize(now.OrderBy(entry => entry.Key, StringComparer.Ordinal).ToDictionary());
        File.WriteAllText(list + ".new", text);
        PatientFiles.Replace(list + ".new", list);
    }

    public void Dispose() => turn.Dispose();

    static FileStream TakeTurn(string file)
    {
        for (var end = DateTime.UtcNow + Patience; ; Thread.Sleep(50))
        {
            try
            {
                return new FileStream(file, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
            }
            catch (IOException) when (DateTime.UtcNow < end)
            {
                // Another build is at work.
            }
        }
    }
}
