using System.Globalization;
using Fallowmere.Live;

namespace Fallowmere.Core;

[Flags]
public enum BUILD_TYPE_ENUM
{
    NONE = 0, DEMO = 1, STEAM = 2, DRM_FREE = 4, MOBILE = 8, EXCLUSIVE = 16, BETA = 32, ALPHA = 64, DEBUG = 128, CONSOLE = 256,
}

public enum INPUT_DEVICE_ENUM { MOUSE_KB, CONTROLLER }

// What holds for the whole build or run, not for one record.
public sealed partial class GameData
{
    /// <summary>Folder of the saves, and prefix of the settings.</summary>
    public const string SAVE_DATA_VERSION = "v11", PLAYER_PREFS_VERSION = "v11";

    public const string GAME_VERSION = "1.5.1";
    public const BUILD_TYPE_ENUM BUILD_TYPE = BUILD_TYPE_ENUM.MOBILE;

    public static string VersionStamp { get; } = $"{GAME_VERSION}_{BUILD_TYPE}";

    public static INPUT_DEVICE_ENUM INPUT_DEVICE { get; set; }

    /// <summary>The attention badge of the quest button: something on the notice board can be taken.</summary>
    public static bool isQuestExclamationActive => DailyMissionService.Instance is { HasClaimable: true } || AchievementService.Instance is { HasClaimable: true };

    /// <summary>That of the menu button: there is something that the player has not seen yet.</summary>
    public static bool isMenuExclamationActive;

    /// <summary>Gem prices of the paid story choices, from the service that learns them.</summary>
    public static IReadOnlyDictionary<string, int> ChoicePrices { get; set; } = new Dictionary<string, int>();

    // Achievements that count as one.
    static readonly Dictionary<string, string> AchievementGroups = new()
    {
        ["17"] = "116", ["18"] = "116", ["19"] = "116",
        ["24"] = "117", ["25"] = "117", ["26"] = "117",
        ["31"] = "120", ["32"] = "120", ["33"] = "120",
        ["38"] = "118", ["39"] = "118", ["40"] = "118",
        ["45"] = "119", ["46"] = "119", ["47"] = "119",
    };

    public static string GroupOf(string achievement) => AchievementGroups.GetValueOrDefault(achievement, achievement);

    static GameData() => RunState.OnReset(() =>
    {
        INPUT_DEVICE = INPUT_DEVICE_ENUM.MOUSE_KB;
        isMenuExclamationActive = false;
        ChoicePrices = new Dictionary<string, int>();
    });

    /// <summary>Developers start any build as one for them.</summary>
    public static bool IsForDevelopers { get; set; }

    public static bool isBuildType(BUILD_TYPE_ENUM flag) => FlagsHelper.IsSet(IsForDevelopers ? BUILD_TYPE | BUILD_TYPE_ENUM.DEBUG : BUILD_TYPE, flag);

    /// <summary>Compares three parts. Letters in a part do not count, a missing part is 0.</summary>
    public static bool isVersionHigher(string version, string version2)
    {
        string[] parts = version.Split('.'), parts2 = version2.Split('.');
        for (int i = 0; i < 3; i++)
        {
            int part = Part(parts, i), part2 = Part(parts2, i);
            if (part != part2) return part > part2;
        }
        return false;
    }

    static int Part(string[] parts, int index) =>
        int.TryParse(string.Concat(parts.ElementAtOrDefault(index)?.Where(char.IsAsciiDigit) ?? []), CultureInfo.InvariantCulture, out int part) ? part : 0;
}
