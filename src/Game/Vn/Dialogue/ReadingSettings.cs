using Fallowmere.Core;

namespace Fallowmere.Vn;

/// <summary>How the player wants to read. Asked for at each use, so a change in the options holds for the line on the screen too.</summary>
public static class ReadingSettings
{
    const string Prefix = GameData.PLAYER_PREFS_VERSION;
    const float SlowestText = 5;

    /// <summary>Letters that are read within the delay that the player has set.</summary>
    const int ShortLine = 60;

    /// <summary>Chinese says more in fewer letters.</summary>
    const char FirstWideLetter = '\u2e80';

    /// <summary>Characters a second.</summary>
    public static float TextSpeed => MathF.Max(SlowestText, Preferences.Current.GetFloat(Prefix + GameConstants.TEXT_SPEED, .6f) * 100);

    /// <summary>Seconds after a comma or the end of a sentence.</summary>
    public static float PunctuationPause => Preferences.Current.GetInt(Prefix + GameConstants.STYLIZED_TRANSITION) == 1 ? .05f : 0;

    /// <summary>Seconds that a line is there when the story goes on by itself: for long ones, as long as it takes to read them.</summary>
    public static float AutoTime(string text) => AutoDelay * MathF.Max(1, text.Sum(letter => letter >= FirstWideLetter ? 2 : 1) / (float)ShortLine);

    static float AutoDelay => (1 - Preferences.Current.GetFloat(Prefix + GameConstants.AUTO_PLAY_SPEED, .67f)) * 7.5f + .25f;
}
