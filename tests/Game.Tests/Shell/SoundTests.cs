/*
 * Plays music, songs from files, effects, surroundings and voices in a running game, and checks
 * the volume and state of their sources as time is played. Fades are caught by playing part of
 * their length, reading the volume, and playing on to the end. The volume settings belong to the
 * service of the run, and each test case gets a new run.
 */
using Fallowmere.Core;
using Fallowmere.Shell;

namespace Fallowmere.Game.Tests.Shell;

public sealed class SoundTests : IDisposable
{
    /// <summary>
    /// Broken.ogg holds text instead of sound, so it is found but can't be played.
    /// </summary>
    readonly GameRun run = GameRun.Begun(files: [("scenes/next.xml", GameRun.EmptyScene), ("MusicRoom/OGG/Broken.ogg", "no sound")]);

    static SoundService Sound => SoundService.Instance!;
    /// <summary>
    /// Null if there is no source or it is not playing, so a stopped source that still has its clip
    /// counts as silence.
    /// </summary>
    static string? Music => Sound.BGMSource is { IsPlaying: true } source ? source.Clip?.Name : null;

    public void Dispose() => run.Dispose();

    [Fact]
    public void Music_fades_in_and_out_at_the_volumes_of_the_player()
    {
        Sound.OnBGMVolumeChanged(.8f);
        Sound.OnMasterVolumeChanged(.5f);
        Sound.PlayBGM("BGMMainMenu");
        run.Play(.25);
        // The full volume is .8 * .5 = .4, and halfway through the fade it is .2.
        Assert.Equal(.2f, Sound.BGMSource!.Volume, .02f);
        run.Play(.3);
        Assert.Equal(.4f, Sound.BGMSource.Volume, .001f);
        // After the fade, a changed setting reaches the playing source at once: .8 * 1 = .8.
        Sound.OnMasterVolumeChanged(1);
        Assert.Equal(.8f, Sound.BGMSource.Volume, .001f);

        Sound.StopBGM(fade: true);
        run.Play(.25);
        Assert.Equal(.4f, Sound.BGMSource.Volume, .04f);
        run.Play(.3);
        Assert.Null(Music);
    }

    [Fact]
    public void The_same_music_goes_on_over_a_change_of_scene_at_full_volume()
    {
        Sound.PlayBGM("BGMMainMenu");
        run.Play(5);
        run.Open("next");
        run.Play(.1);   // on its way out
        Sound.PlayBGM("BGMMainMenu");
        run.Play(1);
        Assert.Equal("BGMMainMenu", Music);
        Assert.Equal(1, Sound.BGMSource!.Volume);
        // 5 + .1 + 1 = 6.1 s have been played; music that had begun again would stand near 1.
        Assert.True(Sound.BGMSource.Time > 6);   // it did not begin again
    }

    [Theory]
    [InlineData("BGMTavern,BGMTownDay", "BGMTownDay")]
    [InlineData("BGMTavern,BGMMainMenu", "BGMMainMenu")]   // back to what is still fading out
    [InlineData("no such music", null)]
    public void The_last_music_asked_for_wins(string asked, string? plays)
    {
        Sound.PlayBGM("BGMMainMenu");
        run.Play(1);
        // The requests come .1 s apart, so each later one arrives while the fade of the one before
        // is still running. An unknown name ends the music, and null is expected.
        foreach (string name in asked.Split(','))
        {
            Sound.PlayBGM(name);
            run.Play(.1);
        }
        run.Play(2);
        Assert.Equal(plays, Music);
        if (plays is not null) Assert.Equal(1, Sound.BGMSource!.Volume);
    }

    [Theory]
    [InlineData("Song", "Song")]
    [InlineData("Broken", "BGMMainMenu")]
    [InlineData("Missing", "BGMMainMenu")]
    public void A_song_from_a_file_takes_the_place_of_the_music_if_it_can_be_played(string asked, string plays)
    {
        // Makes "Song" the one that can be played. "Broken" can't be read and "Missing" has no
        // file, and in both cases the music before has to go on.
        File.Copy(Path.Combine(AppContext.BaseDirectory, "Shell", "Song.ogg"), Path.Combine(SoundService.MusicFolder, "OGG", "Song.ogg"));

        Sound.PlayBGM("BGMMainMenu");
        run.Play(1);
        Sound.PlaySong(asked);
        run.Play(4);
        Assert.Equal(plays, Music);
        Sound.PlaySong(plays);   // asked for while it plays, it stops
        run.Play(.1);
        Assert.Null(Music);
    }

    [Fact]
    public void Effects_end_by_themselves_and_with_their_scene_and_looping_ones_when_told()
    {
        Assert.NotNull(Sound.PlaySFX("MouseButtonClick"));
        // The same effect is still sounding, so this call is refused; the next one may overlap by
        // default.
        Assert.Null(Sound.PlaySFX("MouseButtonClick", playConcurrently: false));
        Assert.NotNull(Sound.PlaySFX("MouseButtonClick"));
        Assert.Null(Sound.PlaySFX("no such effect"));
        Sound.PlayLoopingSound("MapWalkSFX");
        Sound.PlayLoopingSound("MapWalkSFX");
        // Two clicks and one loop: asking twice for the same looping sound gives one source.
        Assert.Equal(3, Sound.GetAllAudioComponents().Length);
        run.Play(10);
        Assert.True(Assert.Single(Sound.GetAllAudioComponents()).Loop);

        // Holds for one change of scene: the loop outlives the first and ends with the second.
        Sound.DontStopSoundOnUnload();
        run.Open("next");
        Assert.True(Sound.HasAudioSource("MapWalkSFX", true));
        run.Open("next");
        Assert.False(Sound.HasAudioSource("MapWalkSFX", true));
    }

    [Fact]
    public void A_looping_sound_goes_on_where_it_was_paused()
    {
        Sound.PlayLoopingSound("MapWalkSFX");
        run.Play(.2);
        Sound.PauseLoopingSound("MapWalkSFX");
        var source = Assert.Single(Sound.GetAllAudioComponents());
        float at = source.Time;
        run.Play(1);
        // Pausing keeps the source and its place, so the time must not move during the second that
        // is played.
        Assert.Equal((false, true, at), (source.IsPlaying, at > 0, source.Time));
        Sound.PlayLoopingSound("MapWalkSFX");
        // The same source goes on from that place, and no second one is made.
        Assert.Equal((true, at), (source.IsPlaying, source.Time));
        Assert.Single(Sound.GetAllAudioComponents());
    }

    [Fact]
    public void Surroundings_belong_to_their_music_and_return_with_it()
    {
        // Maps what is heard besides the music to its volume. A clip that sounds twice makes this
        // throw, so doubled surroundings fail the test.
        Dictionary<string, float> Heard() => Sound.GetAllAudioComponents().Where(source => source != Sound.BGMSource).ToDictionary(source => source.Clip!.Name, source => source.Volume);
        Sound.PlayBGM("AmbienceForestNight");
        Sound.PlaySurroundings("TavernEvening");
        run.Play(.25);
        Assert.InRange(Heard()["TavernEvening"], .4f, .49f);
        run.Play(.5);
        Sound.PlaySurroundings("FarmEvening");   // through the door
        run.Play(.1);
        // The old and the new surroundings overlap for a moment while one fades into the other.
        Assert.Equal(2, Heard().Count);
        run.Play(1);
        Assert.Equal(new() { ["FarmEvening"] = Sound.SFXVolume }, Heard());

        Sound.StopBGM(fade: true);
        run.Play(1);
        // Nothing stops the surroundings directly; they go with their music, and the same music
        // brings back the last ones, FarmEvening, without a new call.
        Assert.Empty(Heard());
        Sound.PlayBGM("AmbienceForestNight");
        run.Play(1);
        Assert.Equal(new() { ["FarmEvening"] = Sound.SFXVolume }, Heard());
    }

    [Theory]
    [InlineData("INTRO_ROZERA_001", .25f)]
    [InlineData("intro_rozera", .25f)]
    [InlineData("INTRO_BAKER_001", .75f)]
    [InlineData("greeting", .75f)]
    [InlineData("RozeraFence_1", .25f, "Rozera")]
    public void A_voice_has_the_volume_of_who_speaks(string clip, float expected, string speaker = "")
    {
        // Two different volumes show which setting was used. "Rozera" is found in the clip's name
        // whatever its case, or given as the speaker; other names go to the others.
        Sound.OnRozeraVolumeChanged(.25f);
        Sound.OnOthersVolumeChanged(.75f);
        Sound.PlayVoice(Voice(clip), speaker: speaker);
        Assert.Equal(expected, Sound.VoiceSource!.Volume);
    }

    [Theory]
    [InlineData("VA_Squire_Yawn", 0, .5f)]
    [InlineData("CrowdSFX", .5f, 0)]
    [InlineData("CowMooSFX", .5f, .5f)]
    public void Who_is_silenced_does_not_snore_either(string effect, float withoutTheSquire, float withoutTheOthers)
    {
        // An effect stands at .5 here unless its setting silences it. The yawn follows the squire,
        // the crowd follows the others, and the cow follows neither.
        Sound.OnSquireVolumeChanged(0);
        Assert.Equal(withoutTheSquire, Sound.PlaySFX(effect)!.Volume);
        Sound.OnSquireVolumeChanged(1);
        Sound.OnOthersVolumeChanged(0);
        Assert.Equal(withoutTheOthers, Sound.PlaySFX(effect)!.Volume);
    }

    [Fact]
    public void The_end_of_a_voice_is_told_unless_the_next_one_cuts_it_off()
    {
        var told = new List<string>();
        Sound.PlayVoice(Voice("a"), _ => told.Add("a"));
        // Cuts off the first voice, whose callback must then not be called, not even later.
        Sound.PlayVoice(Voice("b"), _ => told.Add("b"));
        Assert.True(Sound.isVoicePlaying());
        run.Play(10);
        Assert.False(Sound.isVoicePlaying());
        Assert.Equal(["b"], told);
    }

    /// <summary>
    /// Gives a real sound the wanted name, since the volume of a voice depends on the name and not
    /// on what is heard.
    /// </summary>
    static AudioClip Voice(string name)
    {
        var clip = AssetService.Instance!.GetRegularAsset<AudioClip>("sounds", "GooseHonkSFX")!;
        clip.Name = name;
        return clip;
    }
}
