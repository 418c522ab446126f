namespace Fallowmere.Extras;

/// <summary>The albums of the music room.</summary>
public sealed class MusicRoomData
{
    public List<SongBatch> songBatches = [];
}

public sealed class SongBatch
{
    public string categoryName = "";
    public int id;
    public List<SongItem> songItems = [];
}

/// <summary>File names of the song, which is also its title, and of its picture.</summary>
public sealed class SongItem
{
    public string assetName = "", songArtName = "";
}
