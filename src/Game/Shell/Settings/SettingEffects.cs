using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>What must happen when a setting has changed. Everything else reads its setting whenever it needs it.</summary>
public static class SettingEffects
{
    static readonly Dictionary<string, Action> Effects = new()
    {
        [GameConstants.LANG_SELECTED] = LocalizationService.RefreshLanguage,
        [GameConstants.RUN_IN_BACKGROUND] = () => GameLoop.Current.Host.RunInBackground = IsOn(GameConstants.RUN_IN_BACKGROUND),
        [GameConstants.DISPLAY_MODE] = DisplaySettings.Apply,
        [GameConstants.SCREEN_RESOLUTION] = DisplaySettings.Apply,
        [GameConstants.T_QUALITY_LEVEL] = AssetBundleVariantBase.RefreshAll,
        [GameConstants.DEBUG_INFO] = () => PopupService.Instance?.ShowDebugInfo(IsOn(GameConstants.DEBUG_INFO)),
        [GameConstants.SFX_VOLUME] = () => SoundService.Instance?.PlaySFX(InputService.buttonClick, playConcurrently: false),   // to hear it
        [GameConstants.STORY_VOICES] = Vn.SceneDownloaderHelper.FetchVoices,
    };

    static SettingEffects() => RunState.OnReset(() => OnSettingsSaved.Clear());

    /// <summary>After every change, for those who keep a setting at hand, such as the speed of the text.</summary>
    public static readonly GameEvent OnSettingsSaved = new();

    public static void Apply(string setting)
    {
        SoundService.Instance?.ChangeVolume(setting, Preferences.Current.GetFloat(GameData.PLAYER_PREFS_VERSION + setting));
        Effects.GetValueOrDefault(setting)?.Invoke();
        OnSettingsSaved.Invoke();
    }

    static bool IsOn(string setting) => Preferences.Current.GetInt(GameData.PLAYER_PREFS_VERSION + setting) == 1;
}
