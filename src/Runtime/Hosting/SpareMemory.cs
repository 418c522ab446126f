using System.Runtime.InteropServices;
using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>
/// Gives back the pictures that are no longer seen, soon after a new scene has come and now and then during a long one. A whole
/// picture is drawn first, which tells what is still seen.
/// </summary>
sealed partial class SpareMemory
{
    const double Settling = 2, Interval = 10;

    readonly Renderer renderer;
    readonly GRContext driver;
    double next = Interval;
    bool isDue;

    public SpareMemory(GameLoop loop, GRContext driver)
    {
        (renderer, this.driver) = (loop.Renderer, driver);
        loop.Scenes.Loaded.Add(_ => next = Time.RealNow + Settling);
    }

    public void BeforeDrawing()
    {
        if (Time.RealNow < next) return;
        next = Time.RealNow + Interval;
        isDue = true;
        renderer.Invalidate();
    }

    public void AfterDrawing()
    {
        if (!isDue) return;
        isDue = false;
        Resources.UnloadUnused();
        driver.PurgeResources();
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

    [LibraryImport("libc.so.6")] private static partial int malloc_trim(nuint keep);
}
