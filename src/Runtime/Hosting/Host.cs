namespace Fallowmere.Runtime;

/// <summary>The machine as the game sees it: folders, chance, the clock, background work. A window or a test stands behind it.</summary>
public abstract class Host
{
    /// <summary>The game's own folder.</summary>
    public abstract string DataFolder { get; }

    /// <summary>The built content.</summary>
    public abstract string StreamingAssetsFolder { get; }

    /// <summary>What the player keeps: saves, settings, downloads.</summary>
    public abstract string PersistentFolder { get; }

    public abstract Random Random { get; }

    /// <summary>The device's clock.</summary>
    public abstract DateTimeOffset Now { get; }

    /// <summary>Long work off the frame's path. At quit the host waits for what is under way.</summary>
    public abstract Task InBackground(Action work);

    /// <summary>Pictures that will soon be seen are worth decoding on a worker. Not so where frames go undrawn.</summary>
    public virtual bool DecodesAhead => true;

    /// <summary>Ends the run after this frame.</summary>
    public abstract void Quit();

    public abstract void OpenUrl(string url);
}
