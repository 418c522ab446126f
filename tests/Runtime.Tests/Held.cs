namespace Fallowmere.Runtime.Tests;

/// <summary>A file in the hands of another program.</summary>
static class Held
{
    /// <summary>As a virus scanner does. Elsewhere than on Windows this only keeps other readers out.</summary>
    public static void ForAMoment(string file, int milliseconds = 100)
    {
        var held = File.Open(file, FileMode.Open, FileAccess.Read, FileShare.None);
        new Thread(() =>   // the pool's may all be busy with tests
        {
            Thread.Sleep(milliseconds);
            held.Dispose();
        }).Start();
    }
}
