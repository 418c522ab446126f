using Fallowmere.Core;

namespace Fallowmere.Shell;

/// <summary>Shows the game in the way the player has left it, in a window or on the full screen. F11 changes between them.</summary>
public sealed class DisplaySettings : Component
{
    /// <summary>Sizes of the window to choose from. The first stands for the one that the system finds.</summary>
    static readonly (int Width, int Height)[] Sizes =
        [default, (1024, 600), (1280, 720), (1366, 768), (1600, 900), (1920, 1080), (2560, 1080), (2560, 1440)];

    internal static string[] SizeNames { get; } = [.. Sizes.Select(size => size == default ? "automaticText" : $"{size.Width} × {size.Height}")];

    /// <summary>What the window was given last. Who drags an automatic one keeps his size.</summary>
    static (int Width, int Height) given;

    static DisplaySettings() => RunState.OnReset(() => given = default);

    static bool WantsFullScreen => Setting(GameConstants.DISPLAY_MODE, 1) != 0;

    static int Setting(string name, int otherwise) => Preferences.Current.GetInt(GameData.PLAYER_PREFS_VERSION + name, otherwise);

    protected override void OnCreated() => Apply();

    /// <summary>The window has it before its first picture, and again when the game starts anew.</summary>
    public static void Apply()
    {
        var host = GameLoop.Current.Host;
        if (host.FullScreen != WantsFullScreen) host.FullScreen = WantsFullScreen;
        var size = Sizes.ElementAtOrDefault(Setting(GameConstants.SCREEN_RESOLUTION, 0));
        if (WantsFullScreen || size == default && given == default) return;
        host.WindowSize = size == default ? host.FittingWindowSize : size;
        given = size;
    }

    protected override void Tick()
    {
        if (!GameLoop.Current.Input.Keys.WasPressed(Key.F11)) return;
        Preferences.Current.SetInt(GameData.PLAYER_PREFS_VERSION + GameConstants.DISPLAY_MODE, WantsFullScreen ? 0 : 1);
        Preferences.Current.Save();
        SettingEffects.Apply(GameConstants.DISPLAY_MODE);
    }
}
