using Fallowmere.Core;
using Fallowmere.Server;

namespace Fallowmere.Vn;

/// <summary>Finds the recorded voice of a line. Most lines have none.</summary>
public static class VoiceLines
{
    const string Setting = GameData.PLAYER_PREFS_VERSION + GameConstants.STORY_VOICES;

    /// <summary>The player can say no when a story offers them, and change his mind in the options.</summary>
    public static bool AreWanted
    {
        get => Preferences.Current.GetInt(Setting, 1) == 1;
        set => Preferences.Current.SetInt(Setting, value ? 1 : 0);
    }

    /// <param name="line">The id of the line, which is also that of its translations.</param>
    public static AudioClip? Find(string line)
    {
        if (string.IsNullOrWhiteSpace(line) || !AreWanted) return null;
        return In(VNDataManager.Instance?.GetSceneBundle()) ?? In(GameBundlesHandler.VoicesOf(line))
            ?? In(AssetBundleConstants.VOICE_ASSETS) ?? In(AssetBundleConstants.SOUND_ASSETS);

        AudioClip? In(string? bundle) => bundle is null ? null : Resources.Find<AudioClip>($"{bundle}/{line}");
    }
}
