using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>Runs the game without window, sound or waiting: fixed steps, known chance, background work done on the spot.</summary>
public sealed partial class HeadlessHost : Host, IDisposable
{
    readonly bool ownsFolder;
    DateTimeOffset now = new(2026, 5, 1, 12, 0, 0, TimeSpan.Zero);

    /// <param name="content">The built content.</param>
    /// <param name="persistent">Where the player's files go; by default a folder that ends with this host.</param>
    public HeadlessHost(string content, string? persistent = null, int seed = 1)
    {
        StreamingAssetsFolder = content;
        ownsFolder = persistent is null;
        PersistentFolder = persistent ?? Directory.CreateTempSubdirectory("fallowmere-").FullName;
        Chance.Seed(seed);
        Loop = new GameLoop(this);
    }

    public GameLoop Loop { get; }
    public override string DataFolder => AppContext.BaseDirectory;
    public override string StreamingAssetsFolder { get; }
    public override string PersistentFolder { get; }
    public override DateTimeOffset Now => now;
    public override bool DecodesAhead => false;
    public bool HasQuit { get; private set; }
    public List<string> OpenedUrls { get; } = [];

    public override Task InBackground(Action work)
    {
        work();
        return Task.CompletedTask;
    }

    public override void Quit() => HasQuit = true;
    protected override void Open(string address) => OpenedUrls.Add(address);

    /// <summary>Plays frames without drawing them.</summary>
    public void Frames(int count = 1, float seconds = 1 / 60f)
    {
        for (int i = 0; i < count; i++)
        {
            now = now.AddSeconds(seconds);
            Loop.RunFrame(seconds);
        }
    }

    /// <summary>Plays until something holds, at most for so long.</summary>
    public void Until(Func<bool> condition, double seconds = 30)
    {
        for (double left = seconds; !condition(); left -= 1 / 60.0)
        {
            if (left <= 0) throw new TimeoutException($"Still not so after {seconds} s of play");
            Frames();
        }
    }

    /// <summary>What a window of this size would show now.</summary>
    public SKImage Picture(int width = 1280, int height = 720)
    {
        Loop.Renderer.Surface = new System.Numerics.Vector2(width, height);
        Loop.Arrange();
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        Loop.Renderer.Draw(surface.Canvas);
        return surface.Snapshot();
    }

    public void SavePicture(string file, int width = 1280, int height = 720)
    {
        using var picture = Picture(width, height);
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, data.ToArray());
    }

    public void Dispose()
    {
        if (HasQuit) Loop.Tell(static c => c.OnQuit(), nameof(Component.OnQuit));
        Loop.End();
        if (ownsFolder) PatientFiles.DeleteFolder(PersistentFolder);
    }
}
