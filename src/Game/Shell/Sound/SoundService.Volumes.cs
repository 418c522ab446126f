using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>A volume that its holders share, so that a change needs no copy.</summary>
public sealed class VolumeRef(float value)
{
    public float Value { get; set; } = value;
}

// What the player has set. Each kind of sound plays at its own volume times the master volume, voices also at that of who speaks.
public sealed partial class SoundService
{
    /// <summary>Whose voices have a volume of their own.</summary>
    public enum VACharas { Rozera, Beatrice, Giselle, Ruzaru, Vel, Squire, Dizi, Others }

    /// <summary>By the names of their settings.</summary>
    static readonly Dictionary<string, Action<SoundService, float>> Volumes = new()
    {
        [GameConstants.MASTER_VOLUME] = (sound, value) => sound.OnMasterVolumeChanged(value),
        [GameConstants.BGM_VOLUME] = (sound, value) => sound.OnBGMVolumeChanged(value),
        [GameConstants.SFX_VOLUME] = (sound, value) => sound.OnSFXVolumeChanged(value),
        [GameConstants.VOICE_VOLUME] = (sound, value) => sound.OnVoiceVolumeChanged(value),
        [GameConstants.VA_ROZERA_VOLUME] = (sound, value) => sound.OnRozeraVolumeChanged(value),
        [GameConstants.VA_BEATRICE_VOLUME] = (sound, value) => sound.OnBeatriceVolumeChanged(value),
        [GameConstants.VA_GISELLE_VOLUME] = (sound, value) => sound.OnGiselleVolumeChanged(value),
        [GameConstants.VA_RUZARU_VOLUME] = (sound, value) => sound.OnRuzaruVolumeChanged(value),
        [GameConstants.VA_VEL_VOLUME] = (sound, value) => sound.OnVelVolumeChanged(value),
        [GameConstants.VA_SQUIRE_VOLUME] = (sound, value) => sound.OnSquireVolumeChanged(value),
        [GameConstants.VA_DIZI_VOLUME] = (sound, value) => sound.OnDiziVolumeChanged(value),
        [GameConstants.VA_OTHERS_VOLUME] = (sound, value) => sound.OnOthersVolumeChanged(value),
    };

    float m_MasterVolume = 1, m_BGMVolume = 1, m_SFXVolume = .5f, m_VoiceVolume = 1;

    /// <summary>By the names in <see cref="VACharas"/>, in any case.</summary>
    readonly Dictionary<string, VolumeRef> voVolumes = Enum.GetNames<VACharas>().ToDictionary(name => name, _ => new VolumeRef(1), StringComparer.OrdinalIgnoreCase);

    public float MasterVolume => m_MasterVolume;
    public float BGMVolume => m_BGMVolume * m_MasterVolume;
    public float SFXVolume => m_SFXVolume * m_MasterVolume;
    public float VoiceVolume => m_VoiceVolume * m_MasterVolume;

    void Init()
    {
        foreach (string setting in Volumes.Keys)
            ChangeVolume(setting, Preferences.Current.GetFloat(GameData.PLAYER_PREFS_VERSION + setting, setting == GameConstants.SFX_VOLUME ? .5f : 1));
    }

    /// <summary>By the name of its setting; others mean nothing here. Heard at once, but not stored.</summary>
    public void ChangeVolume(string setting, float value) => Volumes.GetValueOrDefault(setting)?.Invoke(this, value);

    public void OnMasterVolumeChanged(float value)
    {
        m_MasterVolume = value;
        UpdateSourceVolumes();
        OnVoiceVolumeChanged(m_VoiceVolume);
    }

    public void OnBGMVolumeChanged(float value)
    {
        m_BGMVolume = value;
        SetMusicShare(musicShare);
    }

    public void OnSFXVolumeChanged(float value)
    {
        m_SFXVolume = value;
        foreach (var source in m_SfxSources) source.Volume = EffectVolume(source.Clip);
    }

    public void OnVoiceVolumeChanged(float value)
    {
        m_VoiceVolume = value;
        if (m_VoiceSource is not null) m_VoiceSource.Volume = VoiceVolumeOf(storySpeaker);
        OnSFXVolumeChanged(m_SFXVolume);
    }

    public void OnRozeraVolumeChanged(float value) => SetVoice(VACharas.Rozera, value);
    public void OnBeatriceVolumeChanged(float value) => SetVoice(VACharas.Beatrice, value);
    public void OnGiselleVolumeChanged(float value) => SetVoice(VACharas.Giselle, value);
    public void OnRuzaruVolumeChanged(float value) => SetVoice(VACharas.Ruzaru, value);
    public void OnVelVolumeChanged(float value) => SetVoice(VACharas.Vel, value);
    public void OnSquireVolumeChanged(float value) => SetVoice(VACharas.Squire, value);
    public void OnDiziVolumeChanged(float value) => SetVoice(VACharas.Dizi, value);
    public void OnOthersVolumeChanged(float value) => SetVoice(VACharas.Others, value);

    public void UpdateSourceVolumes()
    {
        OnBGMVolumeChanged(m_BGMVolume);
        OnSFXVolumeChanged(m_SFXVolume);
    }

    void SetVoice(VACharas chara, float value) => voVolumes[chara.ToString()].Value = value;

    /// <summary>Of whatever somebody says; who has no name here is one of the others.</summary>
    public float VoiceVolumeOf(string speaker) => VoiceVolume * VoiceShareOf(speaker);

    float VoiceShareOf(string speaker) => (voVolumes.GetValueOrDefault(speaker) ?? voVolumes[nameof(VACharas.Others)]).Value;

    /// <summary>A yawn is an effect, and silent all the same for who has silenced voices, or only that of who yawns.</summary>
    float EffectVolume(AudioClip? clip) => SFXVolume * (clip?.Name switch
    {
        "CrowdSFX" => m_VoiceVolume * VoiceShareOf(nameof(VACharas.Others)),
        { } name when name.StartsWith("VA_", StringComparison.Ordinal) => m_VoiceVolume * VoiceShareOf(name.Split('_')[1]),
        _ => 1,
    });
}
