using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>
/// Plays the music, one piece at a time, and any number of effects, looping sounds and voices, each at the volumes that the player
/// has set. Its sources lie on its own object and outlive the scenes.
/// </summary>
public sealed partial class SoundService : KRVSingletonBase<SoundService>
{
    /// <summary>Fades last half a second.</summary>
    const float SOUND_FADE_SPEED = 2;

    /// <summary>Effects and looping sounds.</summary>
    readonly List<AudioSource> m_SfxSources = [];
    AudioSource? m_BGMSource, m_VoiceSource, m_BacklogVoiceSource;
    Routine? voiceFlowChecker;
    string storySpeaker = "";
    bool isAllPaused, willStopSoundOnUnload = true;

    public AudioSource? BGMSource => m_BGMSource;
    public AudioSource? VoiceSource => m_VoiceSource;
    public AudioSource? BacklogVoiceSource => m_BacklogVoiceSource;

    protected override void OnCreated() => Init();

    protected override void RegisterInstance()
    {
        base.RegisterInstance();
        Listen(SceneService.Instance?.OnSceneUnloaded, Instance_OnSceneUnloaded);
    }

    // ---- Effects ----

    /// <param name="audioName">Empty is silence.</param>
    /// <param name="playConcurrently">Otherwise it is not begun again while it plays.</param>
    public AudioSource? PlaySFX(string audioName, bool playConcurrently = true)
    {
        if (audioName == "" || !playConcurrently && HasAudioSource(audioName, false)) return null;
        var clip = Clip(AssetBundleConstants.SOUND_ASSETS, audioName) ?? Clip(AssetBundleConstants.VOICE_ASSETS, audioName);
        if (clip is not null) return PlayEffect(clip, isLooping: false);
        RuntimeConsole.Log("Failed to play SFX: " + audioName);
        return null;
    }

    /// <summary>Plays until it is stopped; asked for again, it goes on as it is, also after a pause.</summary>
    public void PlayLoopingSound(string audioName)
    {
        if (Find(audioName, true) is { } source)
        {
            if (source is { IsPlaying: false } && !isAllPaused) source.Play();
        }
        else if (Clip(AssetBundleConstants.SOUND_ASSETS, audioName) is { } clip) PlayEffect(clip, isLooping: true);
    }

    public void PauseLoopingSound(string audioName) => Find(audioName, true)?.Pause();

    public void StopLoopingSound(string audioName)
    {
        if (Find(audioName, true) is { } source) Drop(source);
    }

    public void StopAllLoopingSounds()
    {
        foreach (var source in m_SfxSources.FindAll(source => source.Loop)) Drop(source);
    }

    public bool HasAudioSource(string audioName, bool isLooping) => Find(audioName, isLooping) is not null;

    /// <summary>Silences a source in half a second. An effect is gone then.</summary>
    public void FadeOutAudio(AudioSource source) => StartRoutine(FadeOut(source));

    /// <summary>Also for the sources of other screens.</summary>
    public void ConfigureAudioSource(AudioSource? source, bool isLooping = false, float volume = 1, float pitch = 1, int priority = 128)
    {
        if (source.Live() is not { } target) return;
        (target.Loop, target.Volume, target.Pitch, target.priority) = (isLooping, volume, pitch, priority);
    }

    IEnumerator<Wait> FadeOut(AudioSource source)
    {
        float from = source.Volume;
        for (float progress = 0; progress < 1 && !source.IsDestroyed && source is { IsPlaying: true, Volume: > 0 };)
        {
            yield return Wait.EndOfFrame;
            progress += SOUND_FADE_SPEED * Time.RealDelta;
            source.Volume = from * (1 - progress);
        }
        if (m_SfxSources.Contains(source)) Drop(source);
    }

    AudioSource PlayEffect(AudioClip clip, bool isLooping)
    {
        var source = Add<AudioSource>();
        m_SfxSources.Add(source);
        source.Clip = clip;
        ConfigureAudioSource(source, isLooping, EffectVolume(clip));
        source.Play();
        return source;
    }

    AudioSource? Find(string audioName, bool isLooping)
    {
        foreach (var source in m_SfxSources)
            if (source.Loop == isLooping && source.Clip?.Name == audioName) return source;
        return null;
    }

    void Drop(AudioSource source)
    {
        m_SfxSources.Remove(source);
        source.Remove();
    }

    /// <summary>Effects that have ended go.</summary>
    protected override void Tick()
    {
        FadeSurroundings();
        for (int i = m_SfxSources.Count - 1; i >= 0; i--)
            if (m_SfxSources[i] is { Loop: false, IsPlaying: false } source) Drop(source);
    }

    static AudioClip? Clip(string bundle, string name) => AssetService.Instance?.GetRegularAsset<AudioClip>(bundle, name);

    // ---- Voices ----

    /// <param name="callback">Runs when the voice has ended or was stopped, but not when the next one cuts it off.</param>
    /// <param name="fromBacklog">Played once more from the list of past lines, beside the voice of the story.</param>
    /// <param name="speaker">Whose volume counts. A clip may name him itself: "INTRO_ROZERA_014".</param>
    public void PlayVoice(AudioClip? clip, KRVAction? callback = null, bool fromBacklog = false, string speaker = "")
    {
        if (clip is null)
        {
            RuntimeConsole.Error("Sound file is null.");
            return;
        }
        var source = fromBacklog ? m_BacklogVoiceSource ??= Add<AudioSource>() : m_VoiceSource ??= Add<AudioSource>();
        if (speaker == "") speaker = clip.Name.Split('_').ElementAtOrDefault(1) ?? "";
        if (!fromBacklog) storySpeaker = speaker;
        ConfigureAudioSource(source, volume: VoiceVolumeOf(speaker));
        if (source.Clip?.Name != clip.Name) source.Clip = clip;
        source.Play();
        voiceFlowChecker?.Stop();
        voiceFlowChecker = StartRoutine(CheckingAudioFlow(source, callback));
    }

    public void PlayVoice(string audioBundle, string audiofile, KRVAction? callback = null, bool fromBacklog = false) =>
        PlayVoice(Clip(audioBundle, audiofile), callback, fromBacklog);

    public void StopVoice()
    {
        m_VoiceSource?.Stop();
        m_BacklogVoiceSource?.Stop();
    }

    /// <summary>Of the story; the backlog does not count.</summary>
    public bool isVoicePlaying() => m_VoiceSource is { IsPlaying: true };

    /// <summary>From the backlog.</summary>
    public bool IsHeardAgain(AudioClip voice) => m_BacklogVoiceSource is { IsPlaying: true } source && source.Clip == voice;

    static IEnumerator<Wait> CheckingAudioFlow(AudioSource source, KRVAction? callback)
    {
        while (source.IsPlaying) yield return Wait.Frame;
        callback?.Invoke();
    }

    // ---- All of them ----

    public void StopAllSounds()
    {
        StopBGM(true);
        foreach (var source in m_SfxSources) source.Remove();
        m_SfxSources.Clear();
    }

    public void PauseAllSounds()
    {
        m_BGMSource?.Pause();
        foreach (var source in m_SfxSources.Concat(surroundings)) source.Pause();
        isAllPaused = true;
    }

    public void ResumeAllSounds()
    {
        if (!isAllPaused) return;
        isAllPaused = false;
        m_BGMSource?.Play();
        foreach (var source in m_SfxSources.Concat(surroundings)) source.Play();
    }

    public void CleanUpAudioSources()
    {
        ForgetMusic();
        foreach (var source in GetAllAudioComponents()) source.Remove();
        m_SfxSources.Clear();
        surroundings.Clear();
        m_VoiceSource = m_BacklogVoiceSource = null;
    }

    public AudioSource[] GetAllAudioComponents() => Object.Components.OfType<AudioSource>().ToArray();

    /// <summary>The next change of scene leaves music and effects playing.</summary>
    public void DontStopSoundOnUnload() => willStopSoundOnUnload = false;

    void Instance_OnSceneUnloaded(Scene scene)
    {
        StopVoice();
        if (willStopSoundOnUnload) StopAllSounds();
        willStopSoundOnUnload = true;
    }
}
