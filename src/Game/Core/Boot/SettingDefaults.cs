/*
 * Fills the gaps in the stored preferences at the start, then hands two of the settings to the
 * running game. GameLoader.LoadDataInstances calls Write after the tables are read. The host and
 * GameData take their values from the preferences, so a player's earlier choice wins over the
 * default.
 */
namespace Fallowmere.Core;

/// <summary>What holds until the player sets something else. A setting that is there already is never touched.</summary>
static class SettingDefaults
{
    /// <summary>
    /// Each value must be an int or a float, since Write unboxes whatever is no int as float: .5
    /// without the f would compile, but raise InvalidCastException.
    /// </summary>
    static readonly (string Name, object Value)[] All =
    [
        (GameConstants.DISPLAY_MODE, 1),
        (GameConstants.TEXT_SPEED, .6f),
        (GameConstants.AUTO_PLAY_SPEED, .67f),
        (GameConstants.MASTER_VOLUME, 1f),
        (GameConstants.BGM_VOLUME, 1f),
        (GameConstants.SFX_VOLUME, .5f),
        (GameConstants.VOICE_VOLUME, 1f),
        (GameConstants.STORY_VOICES, 1),
        (GameConstants.VA_ROZERA_VOLUME, 1f),
        (GameConstants.VA_BEATRICE_VOLUME, 1f),
        (GameConstants.VA_GISELLE_VOLUME, 1f),
        (GameConstants.VA_RUZARU_VOLUME, 1f),
        (GameConstants.VA_VEL_VOLUME, 1f),
        (GameConstants.VA_SQUIRE_VOLUME, 1f),
        (GameConstants.VA_DIZI_VOLUME, 1f),
        (GameConstants.VA_OTHERS_VOLUME, 1f),
        (GameConstants.SKIP_MAP_ANIMATION, 1),
        (GameConstants.SKIP_VIDEO, 1),
        (GameConstants.T_QUALITY_LEVEL, 0),
        (GameConstants.RUN_IN_BACKGROUND, 0),
        (GameConstants.SUBTITLE_ENABLED, 1),
        (GameConstants.HINT_ASSET_TYPE, 0),
    ];

    public static void Write()
    {
        var settings = Preferences.Current;
        var host = GameLoop.Current.Host;
        foreach (var (name, value) in All)
        {
            // Asks for presence, not for the value, so a volume that the player set to 0 stays 0.
            if (settings.Has(Key(name))) continue;
            if (value is int whole) settings.SetInt(Key(name), whole);
            else settings.SetFloat(Key(name), (float)value);
        }
        settings.Save();

        host.RunInBackground = settings.GetInt(Key(GameConstants.RUN_IN_BACKGROUND)) != 0;
        GameData.INPUT_DEVICE = settings.GetInt(Key(GameConstants.HINT_ASSET_TYPE)) != 0 ? INPUT_DEVICE_ENUM.CONTROLLER : INPUT_DEVICE_ENUM.MOUSE_KB;
    }

    /// <summary>
    /// A changed prefix makes each setting look absent, and the defaults are written anew.
    /// </summary>
    static string Key(string name) => GameData.PLAYER_PREFS_VERSION + name;
}
