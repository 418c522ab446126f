using System.Net.NetworkInformation;

namespace Fallowmere.Runtime;

/// <summary>The machine as the game sees it: folders, the clock, background work, the window. A window or a test stands behind it.</summary>
public abstract class Host
{
    string? deviceId;

    /// <summary>The game's own folder.</summary>
    public abstract string DataFolder { get; }

    /// <summary>The built content.</summary>
    public abstract string StreamingAssetsFolder { get; }

    /// <summary>What the player keeps: saves, settings, downloads.</summary>
    public abstract string PersistentFolder { get; }

    /// <summary>The device's clock.</summary>
    public abstract DateTimeOffset Now { get; }

    /// <summary>Long work off the frame's path. At quit the host waits for what is under way.</summary>
    public abstract Task InBackground(Action work);

    /// <summary>Pictures that will soon be seen are worth decoding on a worker. Not so where frames go undrawn.</summary>
    public virtual bool DecodesAhead => true;

    /// <summary>At a moment when the player does not mind, as between two scenes or places. A run without a window has no such moments.</summary>
    public virtual void CollectGarbage() { }

    /// <summary>Ends the run after this frame.</summary>
    public abstract void Quit();

    /// <summary>Shows a page in the player's browser. Anything but a web address is refused.</summary>
    public void OpenUrl(string url)
    {
        if (Uri.TryCreate(url, UriKind.Absolute, out var address) && (address.Scheme == Uri.UriSchemeHttp || address.Scheme == Uri.UriSchemeHttps))
            Open(address.AbsoluteUri);
        else RuntimeConsole.Warning($"Not a web address, so not opened: {url}");
    }

    /// <summary>Shows a folder in the player's file browser.</summary>
    public void OpenFolder(string path)
    {
        path = Path.GetFullPath(path);
        if (Directory.Exists(path)) Open(OperatingSystem.IsWindows() ? path : new Uri(path).AbsoluteUri);   // Windows misreads the address of a folder with an umlaut
        else RuntimeConsole.Warning($"No such folder: {path}");
    }

    protected abstract void Open(string address);

    // ---- The window. A host without one only remembers. ----

    public virtual bool FullScreen { get; set; }

    /// <summary>In the units of the desktop; the drawing surface may have more pixels.</summary>
    public virtual (int Width, int Height) WindowSize { get; set; } = (1280, 720);

    /// <summary>That a new window has: the largest of the usual sizes that the desktop has room for.</summary>
    public virtual (int Width, int Height) FittingWindowSize => (1280, 720);

    public virtual string ClipboardText { get; set; } = "";

    /// <summary>The screen does not go dark while nobody touches anything.</summary>
    public virtual bool KeepAwake { get; set; }

    /// <summary>At most so many frames a second; the display may want fewer.</summary>
    public int TargetFrameRate { get; set; } = 60;

    /// <summary>Plays on while another window has the focus.</summary>
    public bool RunInBackground { get; set; } = true;

    // ---- The device ----

    /// <summary>Of the player's system, such as "en-US" or "zh-TW".</summary>
    public virtual string Language => "en-US";

    public virtual int MemoryMegabytes => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>Made up once for this player and kept with the saves; tells nothing about the machine.</summary>
    public string DeviceId
    {
        get
        {
            if (deviceId is not null) return deviceId;
            string file = Path.Combine(PersistentFolder, "device.txt");
            if (File.Exists(file) && Guid.TryParse(PatientFiles.Read(file), out var known)) return deviceId = known.ToString("N");
            deviceId = Guid.NewGuid().ToString("N");
            try
            {
                File.WriteAllText(file, deviceId);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                RuntimeConsole.Warning($"{file}: {error.Message}");   // the next start makes up another one
            }
            return deviceId;
        }
    }

    public virtual bool HasNetwork => NetworkInterface.GetIsNetworkAvailable();
}
