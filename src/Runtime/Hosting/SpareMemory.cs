using System.Runtime.InteropServices;
using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>
/// Gives back now and then the pictures that are no longer seen. A whole picture is drawn first, which tells what is still seen. Soon after
/// one picture has taken the place of another the driver gives back what it has needed for that.
/// </summary>
sealed partial class SpareMemory
{
    const double Settling = .5, Interval = 10;

    readonly Renderer renderer;
    readonly GRContext? driver;
    double next = Interval, purge = double.MaxValue;
    bool isDue;
    int changes;

    public SpareMemory(GameLoop loop, GRContext? driver) => (renderer, this.driver) = (loop.Renderer, driver);

    public void BeforeDrawing()
    {
        if (Time.RealNow < next) return;
        next = Time.RealNow + Interval;
        isDue = true;
        renderer.Invalidate();
    }

    public void AfterDrawing()
    {
        if (changes != Pixels.Changes) (changes, purge) = (Pixels.Changes, Time.RealNow + Settling);
        if (isDue) Resources.UnloadUnused();
        else if (Time.RealNow < purge) return;
        (isDue, purge) = (false, double.MaxValue);
        if (driver is null) SKGraphics.PurgeResourceCache();
        else driver.PurgeResources();
        if (OperatingSystem.IsLinux()) Task.Run(ReturnToSystem);
    }

    /// <summary>The C library of Linux keeps what is free, tens of megabytes a scene; others give it back by themselves.</summary>
    static void ReturnToSystem()
    {
        try
        {
            malloc_trim(0);
        }
        catch (EntryPointNotFoundException) { }   // another C library, which has no need of it
        catch (DllNotFoundException) { }
    }

    /// <summary>
    /// Pictures get memory of their own, which goes back as soon as they do. Otherwise the C library puts them, after the first large one
    /// has gone, between all the small things, and in a pool a thread; they leave holes there that nobody uses. What a frame needs and
    /// frees stays at hand for the next one.
    /// </summary>
    public static void KeepPicturesApart()
    {
        const int TrimThreshold = -1, MmapThreshold = -3, ArenaMax = -8, Picture = 256 << 10, FrameNeeds = 16 << 20;
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            mallopt(MmapThreshold, Picture);
            mallopt(TrimThreshold, FrameNeeds);
            mallopt(ArenaMax, 2);
        }
        catch (EntryPointNotFoundException) { }   // as above
        catch (DllNotFoundException) { }
    }

    [LibraryImport("libc.so.6")] private static partial int malloc_trim(nuint keep);
    [LibraryImport("libc.so.6")] private static partial int mallopt(int what, int value);
}
