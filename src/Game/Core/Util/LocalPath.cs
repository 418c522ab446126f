namespace Fallowmere.Core;

/// <summary>The game's folders below the player's own one. Each ends with a slash.</summary>
public static class LocalPath
{
    static string Persistent => GameLoop.Current.Host.PersistentFolder;

    public static string GameStatePath => Persistent + "/State/" + GameData.SAVE_DATA_VERSION + "/";
    public static string LogPath => Persistent + "/Log/";
    public static string DLCPath => Persistent + "/DLC_Data/";
}
