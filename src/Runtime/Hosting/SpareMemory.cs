using System.Runtime.InteropServices;

namespace Fallowmere.Runtime;

/// <summary>
/// Gives back to the system what the pictures of the last scene held. The C library of Linux keeps it otherwise, tens of
/// megabytes a scene; other systems do this by themselves.
/// </summary>
static partial class SpareMemory
{
    static readonly TimeSpan Settling = TimeSpan.FromSeconds(2);   // until the new scene has decoded its own

    public static async void ReturnSoon()
    {
        if (!OperatingSystem.IsLinux()) return;
        await Task.Delay(Settling).ConfigureAwait(false);
        try
        {
            malloc_trim(0);
        }
        catch (EntryPointNotFoundException) { }   // another C library, which has no need of it
        catch (DllNotFoundException) { }
    }

    [LibraryImport("libc.so.6")] private static partial int malloc_trim(nuint keep);
}
