/*
 * Checks clips, sources and the audio device with sounds from the repository's content. A source
 * keeps its own position by the game's frames, so most tests need no device and can skip seconds
 * in a single frame. The two device tests choose one of SDL's substitute drivers before they open
 * the device, because the driver is picked at that moment. They also have to wait in real time, as
 * the device takes its samples independently of the frames.
 */
namespace Fallowmere.Runtime.Tests;

public sealed class AudioTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test, so no test sees another's messages or sources.
    /// </summary>
    readonly TestRun run = new();

    public void Dispose() => run.Dispose();

    static string Sound(string name) => Path.Combine(Repository.Root, "content", name + ".ogg");

    static AudioSource Source(string sound)
    {
        var source = new SceneObject("Speaker").Add<AudioSource>();
        source.Clip = new AudioClip(Sound(sound));
        return source;
    }

    [Theory]
    [InlineData("sounds/BellSFX")]
    [InlineData("music/BGMMainMenu")]
    public void The_length_is_that_of_the_samples(string sound)
    {
        var clip = new AudioClip(Sound(sound));
        using var reader = new NVorbis.VorbisReader(Sound(sound));
        // A second decoder counts the samples, and the two lengths must agree to a thousandth of a
        // second.
        Assert.Equal(reader.TotalTime.TotalSeconds, clip.Length, 3);
        Assert.Equal((ClipState.Loaded, Path.GetFileName(sound)), (clip.State, clip.Name));
    }

    [Fact]
    public void A_clip_ends_by_the_games_clock()
    {
        var source = Source("music/BGMMainMenu");
        float length = source.Clip!.Length;
        source.Play();
        run.Host.Frames(1, 2);
        Assert.Equal(2, source.Time, 3);
        source.Pause();
        // Five seconds that must not count, as the source is paused.
        run.Host.Frames(1, 5);
        Assert.False(source.IsPlaying);
        source.Play();
        source.Pitch = 2;
        // Three seconds at double pitch are six of the clip: 2 + 6 = 8.
        run.Host.Frames(1, 3);
        Assert.Equal(8, source.Time, 3);
        // What is left of the clip passes in half the time. This stops .1 s short of the end, and
        // the next frame goes .1 s past it.
        run.Host.Frames(1, (length - 8) / 2 - .1f);
        Assert.True(source.IsPlaying);
        run.Host.Frames(1, .2f);
        Assert.False(source.IsPlaying);

        source.Loop = true;
        source.Play();
        // At pitch 2 this frame covers the clip twice, so the loop has to cope with more than one
        // round in a step.
        run.Host.Frames(1, length);
        Assert.True(source.IsPlaying);
        source.Object.SetActive(false);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void A_broken_sound_is_reported_and_never_plays()
    {
        string folder = run.Host.PersistentFolder;
        byte[] whole = File.ReadAllBytes(Sound("sounds/BellSFX"));
        File.WriteAllText(Path.Combine(folder, "text.ogg"), new string('x', 200));
        // The file breaks off after 40 bytes, so it starts like a real sound but cannot be
        // decoded.
        File.WriteAllBytes(Path.Combine(folder, "short.ogg"), whole[..40]);
        File.WriteAllBytes(Path.Combine(folder, "empty.ogg"), []);
        foreach (var name in (string[])["text", "short", "empty", "missing"])
        {
            var source = new SceneObject("Speaker").Add<AudioSource>();
            source.Clip = new AudioClip(Path.Combine(folder, name + ".ogg"));
            source.Play();
            Assert.Equal((ClipState.Failed, false), (source.Clip.State, source.IsPlaying));
            Assert.Contains(run.Printed, text => text.Contains("Broken sound") && text.Contains(name + ".ogg"));
        }
    }

    /// <summary>Whatever the system around the tests has set.</summary>
    static void ChooseDriver(ReadOnlySpan<byte> name) => SDL.SDL3.SDL_SetHintWithPriority("SDL_AUDIO_DRIVER"u8, name, SDL.SDL_HintPriority.SDL_HINT_OVERRIDE);

    /// <summary>The silent driver takes the samples in real time.</summary>
    [Fact]
    public void A_device_plays_many_sounds_at_once_without_trouble()
    {
        ChooseDriver("dummy"u8);
        run.Loop.Audio = AudioDevice.Open();
        Assert.NotNull(run.Loop.Audio);
        byte[] damaged = File.ReadAllBytes(Sound("music/BGMMainMenu"));
        // The first 6000 bytes stay whole, so the damage lies further in, where the decoder meets
        // it only while playing.
        damaged.AsSpan(6000, 20000).Clear();
        string broken = Path.Combine(run.Host.PersistentFolder, "damaged.ogg");
        File.WriteAllBytes(broken, damaged);

        var music = Source("music/BGMMainMenu");
        music.Loop = true;
        music.Play();
        var bad = new SceneObject("Speaker").Add<AudioSource>();
        bad.Clip = new AudioClip(broken);
        bad.Play();
        var effect = new AudioClip(Sound("sounds/BellSFX"));
        for (int i = 0; i < 50; i++)
        {
            var source = music.Object.Add<AudioSource>();
            source.Clip = effect;
            source.Play();
            // Gives the device real time to mix while sources come and go.
            Thread.Sleep(5);
            run.Host.Frames(1, .01f);
            // Every second source is removed right after its sound began.
            if (i % 2 == 0) source.Remove();
            // The music is paused in rounds 0, 10, 20 and so on and started again in the round
            // after, last in round 41, so it must be playing when the loop ends.
            if (i % 10 == 0) music.Pause();
            else if (i % 10 == 1) music.Play();
        }
        Assert.True(music.IsPlaying);
        Assert.DoesNotContain(run.Printed, text => text.Contains("No sound"));
    }

    /// <summary>The driver writes down what would be heard.</summary>
    [Fact]
    public void A_device_that_comes_later_takes_up_the_music_where_it_is()
    {
        const int Begun = 20, Bytes = 100_000;
        string song = Sound("music/BGMMainMenu"), heard = Path.Combine(run.Host.PersistentFolder, "heard");
        ChooseDriver("disk"u8);
        SDL.SDL3.SDL_SetHint("SDL_AUDIO_DISK_OUTPUT_FILE"u8, heard);
        Source("music/BGMMainMenu").Play();
        // Twenty seconds pass without a device; the source must have kept count of them.
        run.Host.Frames(1, Begun);
        run.Loop.Audio = AudioDevice.Open();
        // Waits at most 100 * 50 ms = 5 s for enough output.
        for (int tries = 0; tries < 100 && new FileInfo(heard).Length < Bytes; tries++) Thread.Sleep(50);
        run.Loop.Audio!.Dispose();   // until then Windows lets nobody else read the file
        run.Loop.Audio = null;

        var expected = new float[1000];
        using var reader = new NVorbis.VorbisReader(song);
        reader.SeekTo(TimeSpan.FromSeconds(Begun));
        reader.ReadSamples(expected, 0, expected.Length);
        // Pairs of bytes become 16-bit samples, divided by 32768 to lie between -1 and 1 like
        // those of the reader. The query is lazy and runs again for the last assertion.
        var samples = File.ReadAllBytes(heard).Chunk(sizeof(short)).Select(pair => BitConverter.ToInt16(pair) / -(float)short.MinValue);
        // The device may write silence before the music starts, so leading zeros are skipped. This
        // lines up only because the song is not silent at the chosen second.
        Assert.All(samples.SkipWhile(sample => sample == 0).Take(expected.Length).Zip(expected, (sample, wanted) => sample - wanted), difference => Assert.InRange(difference, -.001f, .001f));
        // Without this an output of nothing but zeros would pass, as the comparison above would
        // have no samples left to look at.
        Assert.Contains(samples, sample => sample != 0);
    }
}
