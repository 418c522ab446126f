using NVorbis;
using SDL;
using static SDL.SDL3;

namespace Fallowmere.Runtime;

/// <summary>
/// One sound on its way to the device. The game's thread steers it until it lets go with <see cref="Release"/>; the feeding
/// thread fills it and, after that, clears it away.
/// </summary>
sealed unsafe class Voice : IDisposable
{
    const float SecondsAhead = .5f;

    readonly AudioClip clip;
    readonly SDL_AudioDeviceID device;
    readonly SDL_AudioStream* stream;
    readonly int start;   // sample of each channel
    float[]? samples;
    VorbisReader? reader;
    int at;
    bool hasEnded;
    volatile bool isReleased, isCut;

    Voice(SDL_AudioDeviceID device, AudioClip clip, float from, SDL_AudioStream* stream)
    {
        start = (int)(from * clip.SampleRate);
        this.device = device;
        this.clip = clip;
        this.stream = stream;
    }

    /// <param name="from">In seconds of the clip.</param>
    public static Voice? Open(SDL_AudioDeviceID device, AudioClip clip, float from)
    {
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = clip.Channels, freq = clip.SampleRate };
        var stream = SDL_CreateAudioStream(&format, &format);   // binding replaces the second one by the device's own
        if (stream != null && SDL_BindAudioStream(device, stream)) return new Voice(device, clip, from, stream);
        RuntimeConsole.Warning($"No sound for '{clip.Name}': {SDL_GetError()}");
        if (stream != null) SDL_DestroyAudioStream(stream);
        return null;
    }

    public bool Loops { get; set; }
    public float Gain { set => SDL_SetAudioStreamGain(stream, value); }
    public float Pitch { set => SDL_SetAudioStreamFrequencyRatio(stream, value); }

    public void Pause() => SDL_UnbindAudioStream(stream);
    public void Resume() => SDL_BindAudioStream(device, stream);

    /// <summary>The last call of the game's thread. What is on its way is still heard unless it must stop at once.</summary>
    public void Release(bool atOnce)
    {
        if (atOnce) SDL_UnbindAudioStream(stream);
        isCut = atOnce;
        isReleased = true;
    }

    /// <summary>Decodes ahead. False when nobody needs the voice any longer.</summary>
    public bool Feed(float[] buffer)
    {
        if (isReleased && (isCut || hasEnded && SDL_GetAudioStreamAvailable(stream) <= 0)) return false;
        int ahead = (int)(SecondsAhead * clip.SampleRate) * clip.Channels * sizeof(float);
        try
        {
            while (!hasEnded && SDL_GetAudioStreamQueued(stream) < ahead)
            {
                int count = Read(buffer);
                hasEnded = count == 0;
                if (hasEnded) SDL_FlushAudioStream(stream);
                fixed (float* data = buffer)
                    if (!hasEnded && !SDL_PutAudioStreamData(stream, (nint)data, count * sizeof(float))) hasEnded = true;
            }
        }
        catch (Exception error)   // the decoder throws many kinds at a damaged file
        {
            hasEnded = true;
            clip.Fail(error);
        }
        return true;
    }

    int Read(float[] buffer)
    {
        int count = ReadOn(buffer);
        if (count > 0 || !Loops) return count;
        at = 0;
        reader?.SeekTo(0);
        return ReadOn(buffer);
    }

    int ReadOn(float[] buffer)
    {
        if (reader is null && samples is null) Begin();
        if (samples is null) return reader!.ReadSamples(buffer, 0, buffer.Length);   // one of the two is there
        int count = Math.Min(buffer.Length, samples.Length - at);
        samples.AsSpan(at, count).CopyTo(buffer);
        at += count;
        return count;
    }

    void Begin()
    {
        samples = clip.Samples();
        if (samples is not null) at = Math.Min(start * clip.Channels, samples.Length);
        else
        {
            reader = clip.Read();
            if (start > 0) reader.SeekTo(start);
        }
    }

    public void Dispose()
    {
        SDL_DestroyAudioStream(stream);   // unbinds it too
        reader?.Dispose();
    }
}
