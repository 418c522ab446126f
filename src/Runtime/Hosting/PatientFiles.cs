namespace Fallowmere.Runtime;

/// <summary>
/// Changes to files that another program may hold. Virus scanners and backups look into what has just been written, and on Windows it can be
/// neither read nor replaced nor deleted meanwhile. They let go of it soon.
/// </summary>
public static class PatientFiles
{
    const int Tries = 10, PauseMilliseconds = 50;

    /// <summary>
    /// A finished file takes the place of another one, so that there is a whole one at any moment. Windows may stop when the other one has
    /// become the copy; then the next try, or whoever reads, finds the finished one.
    /// </summary>
    /// <param name="copy">Where the other one stays.</param>
    public static void Replace(string finished, string target, string? copy = null) => Try(() =>
    {
        AllowChange(target);
        if (copy is null || !File.Exists(target))
        {
            File.Move(finished, target, overwrite: true);
            return;
        }
        AllowChange(copy);
        File.Replace(finished, target, copy, ignoreMetadataErrors: true);   // a network share may know no rights that could be carried over
    });

    /// <summary>There may be none, nor a folder for it.</summary>
    public static void Delete(string file) => Try(() =>
    {
        if (!File.Exists(file)) return;
        AllowChange(file);
        File.Delete(file);
    });

    /// <summary>With all that is in it. There may be none.</summary>
    public static void DeleteFolder(string folder) => Try(() =>
    {
        if (!Directory.Exists(folder)) return;
        foreach (string file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)) AllowChange(file);
        Directory.Delete(folder, recursive: true);
    });

    /// <summary>Another program lets nobody read it, and does not let go.</summary>
    public static bool IsHeld(string file)
    {
        try
        {
            Try(() => File.OpenRead(file).Dispose());
            return false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return error is IOException && File.Exists(file);
        }
    }

    /// <summary>Anything else. It is done again until it works, for half a second at most.</summary>
    public static void Try(Action change) => Try(() =>
    {
        change();
        return true;
    });

    public static T Try<T>(Func<T> change)
    {
        for (int left = Tries - 1; ; left--)
        {
            try
            {
                return change();
            }
            catch (Exception error) when (left > 0 && error is (IOException or UnauthorizedAccessException) and not (FileNotFoundException or DirectoryNotFoundException))
            {
                Thread.Sleep(PauseMilliseconds);
            }
        }
    }

    /// <summary>What comes out of a backup may be marked as read-only. Only Windows lets that keep a file in its place.</summary>
    static void AllowChange(string file)
    {
        if (OperatingSystem.IsWindows() && File.Exists(file) && File.GetAttributes(file) is var marks && marks.HasFlag(FileAttributes.ReadOnly))
            File.SetAttributes(file, marks & ~FileAttributes.ReadOnly);
    }
}
