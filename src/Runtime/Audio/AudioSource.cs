namespace Fallowmere.Runtime;

/// <summary>
/// Plays one clip at a time. What it says of the clip's progress follows the game's own clock; the sound device, if there is
/// one, plays along. So a run without sound, or a device that is pulled out, changes nothing in the game.
/// </summary>
public sealed class AudioSource : Component
{
    enum Mode { Stopped, Playing, Paused }

    AudioClip? clip;
    AudioMixer? mixer;
    float volume = 1, pitch = 1;
    bool loop;
    Mode mode;
    double position, since;   // seconds of the clip at that moment of the run
    Voice? voice;

    /// <summary>Another clip stops the one that plays.</summary>
    [Authored]
    public AudioClip? Clip
    {
        get => clip;
        set
        {
            if (clip == value) return;
            Stop();
            clip = value;
        }
    }

    /// <summary>From 0 to 1.</summary>
    [Authored]
    public float Volume
    {
        get => volume;
        set
        {
            volume = Math.Clamp(value, 0, 1);
            ApplyGain();
        }
    }

    /// <summary>Speed and height of the sound; 1 is as recorded.</summary>
    [Authored]
    public float Pitch
    {
        get => pitch;
        set
        {
            MarkPosition();
            pitch = Math.Clamp(value, .01f, 10);
            if (voice is not null) voice.Pitch = pitch;
        }
    }

    [Authored]
    public bool Loop
    {
        get => loop;
        set
        {
            if (loop == value) return;
            MarkPosition();
            loop = value;
            if (voice is not null) voice.Loops = value;
        }
    }

    [Authored]
    public AudioMixer? Mixer
    {
        get => mixer;
        set
        {
            mixer?.Sources.Remove(this);
            mixer = value;
            mixer?.Sources.Add(this);
            ApplyGain();
        }
    }

    /// <summary>Kept for who asks; all sources are heard.</summary>
    public int priority = 128;

    /// <summary>False while paused, and from the end of the clip on.</summary>
    public bool IsPlaying => mode == Mode.Playing && (loop || Position < clip!.Length);   // nothing plays without a clip

    /// <summary>Where in the clip it is, in seconds; 0 when stopped.</summary>
    public float Time => mode == Mode.Stopped || !loop && Position >= clip!.Length ? 0 : (float)(Position % clip!.Length);

    double Position => mode == Mode.Playing ? position + (Runtime.Time.RealNow - since) * pitch : position;

    /// <summary>Goes on after a pause, else begins from the start.</summary>
    public void Play()
    {
        if (clip is not { State: ClipState.Loaded } || !IsActive) return;
        if (mode != Mode.Paused) Stop();
        mode = Mode.Playing;
        since = Runtime.Time.RealNow;
        if (voice is null) BeHeard();
        else voice.Resume();
    }

    /// <summary>From where it is in the clip: the device may have come later.</summary>
    internal void BeHeard()
    {
        voice = IsPlaying ? GameLoop.Current.Audio?.Play(clip!, Time, loop, pitch, Gain) : null;
    }

    public void Pause()
    {
        if (!IsPlaying) return;
        MarkPosition();
        mode = Mode.Paused;
        voice?.Pause();
    }

    public void Stop()
    {
        voice?.Release(atOnce: mode == Mode.Paused || IsPlaying);   // the device may be a moment behind: let the end be heard
        voice = null;
        mode = Mode.Stopped;
        position = 0;
    }

    protected internal override void OnDeactivated() => Stop();
    protected internal override void OnRemoved() => Mixer = null;

    internal void ApplyGain()
    {
        if (voice is not null) voice.Gain = Gain;
    }

    float Gain => volume * (mixer?.Gain ?? 1);

    void MarkPosition()
    {
        if (clip is null) return;
        position = loop ? Position % clip.Length : Position;
        since = Runtime.Time.RealNow;
    }
}
