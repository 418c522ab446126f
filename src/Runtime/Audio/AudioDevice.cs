using SDL;
using static SDL.SDL3;

namespace Fallowmere.Runtime;

/// <summary>
/// The sound card. SDL mixes one stream a voice; a thread of its own decodes ahead, so that a long frame is not heard.
/// </summary>
public sealed unsafe class AudioDevice : IDisposable
{
    const int FeedEvery = 50;   // milliseconds

    readonly SDL_AudioDeviceID id;
    readonly List<Voice> voices = [];
    readonly AutoResetEvent wake = new(false);
    readonly Thread feeder;
    volatile bool isClosing;

    AudioDevice(SDL_AudioDeviceID id)
    {
        this.id = id;
        feeder = new Thread(Feed) { IsBackground = true, Name = "Sound" };
        feeder.Start();
    }

    /// <summary>Null where there is none: the game then runs silently. SDL tells when one comes, and moves on by itself when another one is to be used.</summary>
    public static AudioDevice? Open()
    {
        bool isReady = SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO) != 0 || SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        var id = isReady ? SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null) : 0;
        return id == 0 ? null : new AudioDevice(id);
    }

    /// <summary>There is nothing left that could be heard.</summary>
    public bool IsLost
    {
        get
        {
            using var devices = SDL_GetAudioPlaybackDevices();
            return devices is not { Count: > 0 };
        }
    }

    /// <summary>Silence while the game rests.</summary>
    public void Pause(bool paused)
    {
        if (paused) SDL_PauseAudioDevice(id);
        else SDL_ResumeAudioDevice(id);
    }

    internal Voice? Play(AudioClip clip, float from, bool loop, float pitch, float gain)
    {
        var voice = Voice.Open(id, clip, from);
        if (voice is null) return null;
        voice.Loops = loop;
        voice.Pitch = pitch;
        voice.Gain = gain;
        lock (voices) voices.Add(voice);
        wake.Set();
        return voice;
    }

    void Feed()
    {
        var buffer = new float[8192];
        var current = new List<Voice>();
        while (!isClosing)
        {
            lock (voices) current.AddRange(voices);
            foreach (var voice in current)
            {
                if (voice.Feed(buffer)) continue;
                lock (voices) voices.Remove(voice);
                voice.Dispose();
            }
            int next = current.Count == 0 ? Timeout.Infinite : FeedEvery;
            current.Clear();
            wake.WaitOne(next);
        }
        foreach (var voice in voices) voice.Dispose();
    }

    public void Dispose()
    {
        isClosing = true;
        wake.Set();
        feeder.Join();
        SDL_CloseAudioDevice(id);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }
}
