using Fallowmere.Shell;
using Fallowmere.Vn;

namespace Plotwick;

/// <summary>Soft blips while words appear: the voice of who speaks, higher or lower. Silent while a voice is heard, and while skipping.</summary>
public sealed class WriterAudio : Component, IWriterListener
{
    /// <summary>Between two blips; a blip for each letter would be a rattle.</summary>
    const double Interval = .075;

    public AudioClip? beep;

    /// <summary>Of the volume that the player has given to this voice.</summary>
    public float volume = .25f;

    /// <summary>How much the height varies from blip to blip.</summary>
    public float variation = .06f;

    AudioSource? source;
    double nextBeepTime;

    /// <summary>Of the speaker.</summary>
    [NotAuthored] public float Pitch = 1;
    [NotAuthored] public string Speaker = "";

    public void OnGlyph(char character)
    {
        if (beep is null || !char.IsLetterOrDigit(character) || Time.RealNow < nextBeepTime) return;
        if (SoundService.Instance is not { } sound || sound.isVoicePlaying() || VNManager.Instance is { IsSkipping: true }) return;
        nextBeepTime = Time.RealNow + Interval;
        source ??= Add<AudioSource>();
        source.Clip = beep;
        source.Volume = volume * sound.VoiceVolumeOf(Speaker);
        source.Pitch = Pitch * (1 + variation * (Chance.Looks.NextSingle() * 2 - 1));
        source.Play();
    }
}
