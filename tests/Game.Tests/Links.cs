using System.Runtime.InteropServices;

namespace Fallowmere.Game.Tests;

/// <summary>
/// Files of one folder seen in another, without copies. Not everybody may make symbolic links on Windows; there a file gets one more name,
/// which has to lie on the same drive.
/// </summary>
static partial class Links
{
    /// <summary>For links to what lies beside the tests.</summary>
    public static DirectoryInfo NewFolder() => OperatingSystem.IsWindows()
        ? Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "Linked", Path.GetRandomFileName()))
        : Directory.CreateTempSubdirectory("fallowmere-content-");

    public static void Make(string link, string target)
    {
        if (!OperatingSystem.IsWindows()) File.CreateSymbolicLink(link, target);
        else if (!Directory.Exists(target))
        {
            if (!CreateHardLink(link, target, 0)) throw new IOException($"No link {link}: {Marshal.GetLastPInvokeErrorMessage()}");
        }
        else
        {
            Directory.CreateDirectory(link);
            foreach (string entry in Directory.EnumerateFileSystemEntries(target)) Make(Path.Combine(link, Path.GetFileName(entry)), entry);
        }
    }

    /// <summary>Windows keeps a font that somebody has just drawn with. What stays has no size of its own.</summary>
    public static void Delete(DirectoryInfo folder)
    {
        try
        {
            folder.Delete(recursive: true);
        }
        catch (Exception error) when (OperatingSystem.IsWindows() && error is IOException or UnauthorizedAccessException) { }
    }

    [LibraryImport("kernel32", EntryPoint = "CreateHardLinkW", StringMarshalling = StringMarshalling.Utf16, SetLastError = true)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool CreateHardLink(string link, string file, nint reserved);
}
