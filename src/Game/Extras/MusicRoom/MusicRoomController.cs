using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Extras;

/// <summary>The game's music, album by album, and a drawing of what is heard. A panel of the title's extras and of the journal.</summary>
public sealed class MusicRoomController : Component, IExtrasPanel
{
    public RowList albums = null!, songPanel = null!;   // the template names all of these
    public Image songArtImage = null!;

    int currentAlbum;
    string musicBefore = "";

    static List<SongBatch> Albums => KRVBase.GameLoader.Instance.MusicRoomData.songBatches;

    public void Init()
    {
        musicBefore = SoundService.Instance?.WantedMusic ?? "";
        PopulateSongs(currentAlbum);
    }

    public void PopulateSongs(int album)
    {
        currentAlbum = album;
        albums.Fill(Albums, (GalleryButton button, SongBatch batch) =>
            button.Init(LocalizationService.GetXMLLocalizedText("album_" + batch.categoryName), batch.id == album, () => PopulateSongs(batch.id)));
        var songs = Albums.Find(batch => batch.id == album) ?? new();
        songPanel.Fill(songs.songItems, (SongButtonData row, SongItem song) => row.Init(song, () => Show(songs, song)));
        if (!songArtImage.Enabled && songs.songItems is [var first, ..]) Show(songs, first);
    }

    /// <summary>Without a drawing, the one before stays.</summary>
    void Show(SongBatch album, SongItem song)
    {
        if (Sprite.FromFile(Path.Combine(SoundService.MusicFolder, "Sketches", album.categoryName, song.songArtName + ".png")) is not { } sketch) return;
        songArtImage.Sprite = sketch;
        songArtImage.Enabled = true;
    }

    public void OpenFolder() => GameLoop.Current.Host.OpenFolder(SoundService.MusicFolder);

    /// <summary>A piece plays on. Who has stopped it hears again what the place had.</summary>
    protected override void OnDeactivated()
    {
        songArtImage.Enabled = false;
        if (musicBefore != "" && SoundService.Instance is { WantedMusic: "" } sound) sound.PlayBGM(musicBefore);
    }
}

/// <summary>A piece in the list. While it plays, it is marked, and a second press stops it.</summary>
public sealed class SongButtonData : Component
{
    public Label nameText = null!;   // the template names both
    public SceneObject playing = null!;

    string songName = "";

    public void Init(SongItem song, Action show)
    {
        songName = song.assetName;
        nameText.Text = LocalizationService.GetXMLLocalizedText(songName);
        Object.Need<Button>().Clicked.Set(() =>
        {
            show();
            SoundService.Instance?.PlaySong(songName);
        });
        Tick();
    }

    protected override void Tick() => playing.SetActive(SoundService.Instance?.WantedMusic == songName);
}
