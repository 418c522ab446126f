using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>Opens the game in the way the player has left it, in a window or on the full screen. F11 changes between them.</summary>
public sealed class DisplayModeKey : Component
{
    const string Setting = GameData.PLAYER_PREFS_VERSION + GameConstants.DISPLAY_MODE;

    static bool WantsFullScreen => Preferences.Current.GetInt(Setting, 1) != 0;

    protected override void OnCreated() => GameLoop.Current.Host.FullScreen = WantsFullScreen;

    protected override void Tick()
    {
        if (!GameLoop.Current.Input.Keys.WasPressed(Key.F11)) return;
        Preferences.Current.SetInt(Setting, WantsFullScreen ? 0 : 1);
        SettingEffects.Apply(GameConstants.DISPLAY_MODE);
    }
}
