using Fallowmere.Core;

namespace Fallowmere.Vn;

/// <summary>Finds the recorded voice of a line. Most lines have none.</summary>
public static class VoiceLines
{
    /// <param name="line">The id of the line, which is also that of its translations.</param>
    public static AudioClip? Find(string line)
    {
        if (string.IsNullOrWhiteSpace(line)) return null;
        return In(VNDataManager.Instance?.GetSceneBundle()) ?? In("va/" + AssetBundleConstants.GetVABundleName(line).ToLowerInvariant())
            ?? In(AssetBundleConstants.VOICE_ASSETS) ?? In(AssetBundleConstants.SOUND_ASSETS);

        AudioClip? In(string? bundle) => bundle is null ? null : Resources.Find<AudioClip>($"{bundle}/{line}");
    }
}
