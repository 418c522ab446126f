using Fallowmere.Extras;
using KRVBase;

namespace Fallowmere.Core;

/// <summary>The records of the running game, from anywhere.</summary>
public static class GameUtility
{
    public static GameStateManager? GetGameStateManager() => GameStateManager.Instance;

    /// <summary>Null before the start-up has read it.</summary>
    public static GameData? GetGameData() => GameStateManager.Instance?.GameData;

    /// <summary>Only while a game is being played or set up.</summary>
    public static GamePlayer GetGamePlayer() =>
        GameStateManager.Instance?.GamePlayer as GamePlayer ?? throw new InvalidOperationException("No game is being played");

    public static GalleryData? GetGalleryData() => GameLoader.Instance.GalleryData;
}
