using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>Plays music, voices and effects. Silent for now: the runtime has no sound output yet.</summary>
public sealed class SoundService : KRVSingletonBase<SoundService>
{
    /// <summary>Bundle of the music that plays ("bgm/" and its name in small letters). It stays open when scenes change.</summary>
    public string lastBGMPlayed { get; private set; } = "";

    public float MasterVolume => 1;
    public float BGMVolume => 1;
    public float SFXVolume => .5f;
    public float VoiceVolume => 1;

    /// <summary>Loops until other music starts. What plays already goes on undisturbed.</summary>
    public void PlayBGM(string audioName, bool fadeOut = true, bool fadeIn = true) => lastBGMPlayed = "bgm/" + audioName.ToLowerInvariant();
    public void PlayMainTheme() => PlayBGM("BGMSquireTheme");
    public void StopBGM(bool fade = false) { }
    public void PauseBGM(bool fadeOut = false) { }
    public void ResumeBGM(bool fadeIn = false) { }

    /// <param name="playConcurrently">Otherwise it is not begun again while it plays.</param>
    public void PlaySFX(string audioName, bool playConcurrently = true) { }

    /// <summary>Until it is stopped.</summary>
    public void PlayLoopingSound(string audioName) { }
    public void StopLoopingSound(string audioName) { }
    public void StopAllLoopingSounds() { }

    public void StopVoice() { }
    public bool isVoicePlaying() => false;

    public void StopAllSounds() { }
    public void PauseAllSounds() { }
    public void ResumeAllSounds() { }

    /// <summary>The next change of scene leaves music and effects playing.</summary>
    public void DontStopSoundOnUnload() { }
}
