namespace Fallowmere.Runtime.Tests;

/// <summary>What a piece of play leaves to the garbage collector.</summary>
static class Garbage
{
    /// <summary>In bytes, the least of three times: now and then .NET itself has something to do.</summary>
    public static long Of(Action play) => Enumerable.Range(0, 3).Min(_ =>
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        play();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    });
}
