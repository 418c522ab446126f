/*
 * Drives the title's music room by clicks and reads the sound service back: of two songs asked for
 * in quick succession the later one plays, it survives the credits, and a click on the playing
 * song stops it.
 */
using Fallowmere.Extras;
using Fallowmere.Shell;

namespace Fallowmere.Game.Tests.Extras;

public sealed class MusicRoomTests
{
    [Fact]
    public void The_last_piece_asked_for_plays_and_whoever_stops_it_hears_the_place_again()
    {
        using var run = new GameRun();
        run.OpenTitle();
        run.Play(1);
        // Read before the room opens, since this is the music that must be back once the room is
        // closed.
        string before = SoundService.Instance!.WantedMusic;
        PopupService.Instance!.ShowMusicRoom();
        run.Play(1);
        // Looks the row up afresh at each click; Single throws if a title is missing or doubled.
        SceneObject Song(string title) => run.Loop.Scenes.FindAll<SongButtonData>().Single(song => song.nameText.Text == title).Object;
        var drawing = run.Loop.Scenes.Find<MusicRoomController>()!.songArtImage;

        run.Host.Click(Song("Market Morning"));
        run.Play(.5);
        run.Host.Click(Song("The Copper Kettle"));   // the first one has not begun yet
        run.Play(5);
        Assert.Equal(("The Copper Kettle", "Kettle"), (SoundService.Instance.BGMSource!.Clip!.Name, drawing.Sprite!.Name));

        PopupService.Instance.ShowCredits(null, fromExtras: true);
        run.Play(4);
        run.Host.Press(Key.Escape);
        run.Play(3);
        Assert.Equal("The Copper Kettle", SoundService.Instance.BGMSource.Clip.Name);   // goes on after other music

        run.Host.Click(Song("The Copper Kettle"));
        run.Play(.2);
        Assert.Null(SoundService.Instance.BGMSource.Clip);
        run.Host.Press(Key.Escape);
        run.Play(2);
        Assert.Equal(before, SoundService.Instance.BGMSource.Clip?.Name);
    }
}
