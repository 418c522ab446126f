using Fallowmere.Core;

namespace Fallowmere.Shell;

// What a place itself sounds like. It belongs to the music with which it began: under any other music, or none, it falls silent.
public sealed partial class SoundService
{
    /// <summary>The one that is heard, and those on their way out.</summary>
    readonly List<AudioSource> surroundings = [];
    string surroundingsName = "", surroundedMusic = "";

    /// <summary>Loops beside the music of now, as loud as effects are. It comes and goes softly.</summary>
    /// <param name="audioName">Empty is silence.</param>
    public void PlaySurroundings(string audioName) => (surroundingsName, surroundedMusic) = (audioName, wantedMusic);

    public string WantedSurroundings => wantedMusic == surroundedMusic ? surroundingsName : "";

    void FadeSurroundings()
    {
        string wanted = WantedSurroundings;
        float step = SOUND_FADE_SPEED * Time.RealDelta;
        bool isHeard = false;
        for (int i = surroundings.Count - 1; i >= 0; i--)
        {
            var source = surroundings[i];
            bool isWanted = source.Clip?.Name == wanted;
            isHeard |= isWanted;
            source.Volume += Math.Clamp((isWanted ? SFXVolume : 0) - source.Volume, -step, step);
            if (isWanted || source.Volume > 0) continue;
            surroundings.RemoveAt(i);
            source.Remove();
        }
        if (!isHeard && wanted != "") BeginSurroundings(wanted);
    }

    void BeginSurroundings(string name)
    {
        if (Clip(AssetBundleConstants.SOUND_ASSETS, name) is not { } clip)
        {
            surroundingsName = "";
            return;
        }
        var source = Add<AudioSource>();
        surroundings.Add(source);
        source.Clip = clip;
        ConfigureAudioSource(source, isLooping: true, volume: 0);
        source.Play();
    }
}
