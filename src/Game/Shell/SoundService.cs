using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>Plays music, voices and effects.</summary>
public sealed class SoundService : KRVSingletonBase<SoundService>
{
    /// <summary>Bundle of the music that plays ("bgm/" and its name in small letters). It stays open when scenes change.</summary>
    public string lastBGMPlayed { get; private set; } = "";
}
