using Fallowmere.Core;

namespace Fallowmere.Shell;

// One routine at a time steers the music, and the last request wins: it takes over at the loudness that the one before had reached.
public sealed partial class SoundService
{
    const double PauseBeforeSong = 2;

    Routine? musicRoutine;
    string wantedMusic = "";

    /// <summary>Share of the player's volume; fades move it.</summary>
    float musicShare = 1;

    /// <summary>Bundle of the music that plays ("bgm/" and its name in small letters). It stays open when scenes change.</summary>
    public string lastBGMPlayed { get; private set; } = "";

    bool IsMusicAudible => m_BGMSource is { IsPlaying: true, Volume: > 0 };

    /// <summary>What is asked for now, also while it still waits for the music before it.</summary>
    public string WantedMusic => wantedMusic;

    /// <summary>The music as plain files.</summary>
    public static string MusicFolder => Path.Combine(GameLoop.Current.Host.StreamingAssetsFolder, GameConstants.MUSIC_STORAGE_PATH);

    static string SongFile(string name) => Path.Combine(MusicFolder, "OGG", name + ".ogg");

    /// <summary>Loops until other music starts. What plays already goes on undisturbed.</summary>
    public void PlayBGM(string audioName, bool fadeOut = true, bool fadeIn = true) => PlayBGM(audioName, null, fadeOut, fadeIn);
    public void PlayBGM(AudioClip clip, bool fadeOut = true, bool fadeIn = true) => PlayBGM(clip.Name, clip, fadeOut, fadeIn);
    public void PlayMainTheme() => PlayBGM("BGMSquireTheme");

    void PlayBGM(string name, AudioClip? clip, bool fadeOut, bool fadeIn)
    {
        bool isOnItsWay = musicRoutine is { IsDone: false, IsStopped: false };
        if (wantedMusic == name && (isOnItsWay || m_BGMSource is { IsPlaying: true })) return;
        wantedMusic = name;
        if (m_BGMSource is { IsPlaying: true } source && source.Clip?.Name == name) Steer(FadeMusic(1));   // it was about to go
        else Steer(PlayBGMTransition(name, clip, fadeOut, fadeIn));
    }

    public void StopBGM(bool fade = false)
    {
        wantedMusic = "";
        Steer(StopBGMTransition(fade));
    }

    public void PauseBGM(bool fadeOut = false)
    {
        if (m_BGMSource is { IsPlaying: true }) Steer(PauseTransition(fadeOut));
    }

    public void ResumeBGM(bool fadeIn = false)
    {
        if (m_BGMSource is not { Clip: not null } source) return;
        source.Play();
        if (fadeIn) Steer(FadeMusic(1));
        else
        {
            musicRoutine?.Stop();
            SetMusicShare(1);
        }
    }

    /// <summary>A song of the music room, from a file beside the game. Asked for while it plays, it stops.</summary>
    public void PlaySong(string filename)
    {
        if (wantedMusic == filename)
        {
            StopBGM();
            return;
        }
        string file = SongFile(filename);
        if (!File.Exists(file))
        {
            RuntimeConsole.Log("Directory or file does not Exist");
            return;
        }
        var song = new AudioClip(file);
        if (song.State != ClipState.Loaded)
        {
            RuntimeConsole.Warning($"[Warning]Service->playBGM: can't find sound {filename} from asset");
            return;
        }
        wantedMusic = filename;
        Steer(PlaySongTask(song));
    }

    // ---- Steps ----

    void Steer(IEnumerator<Wait> steps)
    {
        musicRoutine?.Stop();
        musicRoutine = StartRoutine(steps);
    }

    IEnumerator<Wait> PlayBGMTransition(string name, AudioClip? clip, bool fadeOut, bool fadeIn)
    {
        string bundle = "bgm/" + name.ToLowerInvariant();
        clip ??= File.Exists(SongFile(name)) ? new AudioClip(SongFile(name)) : Clip(bundle, name);   // after a film a song may go on, too
        lastBGMPlayed = bundle;
        if (fadeOut && IsMusicAudible) yield return Wait.For(FadeMusic(0));
        m_BGMSource?.Stop();
        if (clip is null)
        {
            RuntimeConsole.Error("Failed to play BGM: " + name);
            yield break;
        }
        Begin(clip, fadeIn ? 0 : 1);
        if (fadeIn) yield return Wait.For(FadeMusic(1));
    }

    IEnumerator<Wait> StopBGMTransition(bool fade)
    {
        if (fade && IsMusicAudible) yield return Wait.For(FadeMusic(0));
        if (m_BGMSource is not null) m_BGMSource.Clip = null;
    }

    IEnumerator<Wait> PauseTransition(bool fade)
    {
        if (fade) yield return Wait.For(FadeMusic(0));
        m_BGMSource?.Pause();
    }

    IEnumerator<Wait> PlaySongTask(AudioClip song)
    {
        yield return Wait.For(StopBGMTransition(true));
        yield return Wait.Seconds(PauseBeforeSong);
        Begin(song, 0);
        yield return Wait.For(FadeMusic(1));
    }

    void Begin(AudioClip clip, float share)
    {
        if (m_BGMSource is null)
        {
            m_BGMSource = Add<AudioSource>();
            m_BGMSource.Mixer = Get<AudioMixer>();   // at the player's volumes it would drown all that happens
        }
        musicShare = share;
        ConfigureAudioSource(m_BGMSource, isLooping: true, BGMVolume * share);
        m_BGMSource.Clip = clip;
        m_BGMSource.Play();
    }

    IEnumerator<Wait> FadeMusic(float to)
    {
        float from = musicShare;
        for (float progress = 0; progress < 1;)
        {
            yield return Wait.Frame;
            progress = MathF.Min(1, progress + SOUND_FADE_SPEED * Time.RealDelta);
            SetMusicShare(from + (to - from) * progress);
        }
    }

    void SetMusicShare(float share)
    {
        musicShare = share;
        if (m_BGMSource is not null) m_BGMSource.Volume = BGMVolume * share;
    }

    void ForgetMusic()
    {
        musicRoutine?.Stop();
        wantedMusic = "";
        m_BGMSource = null;
    }
}
