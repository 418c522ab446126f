namespace Fallowmere.Runtime;

/// <summary>
/// Changes to files that another program may hold. Virus scanners and backups look into what has just been written, and on Windows it can be
/// neither read nor replaced nor deleted meanwhile. They let go of it soon.
/// </summary>
public static class PatientFiles
{
    const int Tries = 10, TriesToRead = 200, PauseMilliseconds = 50;

    /// <summary>
    /// Waits up to ten seconds. Who takes a file for damaged because it is held goes on without what the player had in it, and then writes that down.
    /// </summary>
    public static string Read(string file) => Try(() => File.ReadAllText(file), TriesToRead);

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

    public static T Try<T>(Func<T> change) => Try(change, Tries);

    static T Try<T>(Func<T> change, int most)
    {
        for (int tried = 1; ; tried++)
        {
            try
            {
                return change();
            }
            catch (IOException error) when (tried < most && error is not (FileNotFoundException or DirectoryNotFoundException)) { }
            catch (UnauthorizedAccessException) when (tried < Tries) { }   // mostly for good
            Thread.Sleep(PauseMilliseconds);
        }
    }

    /// <summary>What comes out of a backup may be marked as read-only. Only Windows lets that keep a file in its place.</summary>
    static void AllowChange(string file)
    {
        if (OperatingSystem.IsWindows() && File.Exists(file) && File.GetAttributes(file) is var marks && marks.HasFlag(FileAttributes.ReadOnly))
            File.SetAttributes(file, marks & ~FileAttributes.ReadOnly);
    }
}
