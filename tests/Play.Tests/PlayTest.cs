namespace Fallowmere.Play.Tests;

/// <summary>A screen of its own, and a player's folder that is new.</summary>
public abstract class PlayTest : IDisposable
{
    protected readonly VirtualScreen screen = new(1280, 720);
    protected readonly string home = Directory.CreateTempSubdirectory("fallowmere-play-").FullName;

    public void Dispose()
    {
        screen.Dispose();
        Directory.Delete(home, recursive: true);
    }
}
