namespace Fallowmere.Core;

/// <summary>The game's folders. The host sets the two roots before anything is read or written.</summary>
public static class LocalPath
{
    /// <summary>Where the player's own files live; no slash at the end.</summary>
    public static string Persistent { get; set; } =
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Fallowmere");

    /// <summary>What the content build has made; no slash at the end.</summary>
    public static string StreamingAssets { get; set; } = Path.Combine(AppContext.BaseDirectory, "StreamingAssets");

    public static string DataPath => Persistent + "/Data/";
    public static string GameStatePath => Persistent + "/State/v11/";
    public static string AnalyticsPath => Persistent + "/Analytics/";
    public static string LogPath => Persistent + "/Log/";
    public static string BannerPath => Persistent + "/Banner/";
    public static string DLCPath => Persistent + "/DLC_Data/";
}
