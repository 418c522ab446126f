using System.Net.Mail;
using System.Text;
using System.Text.RegularExpressions;

namespace KRVBase;

/// <summary>Helpers for every subsystem: time stamps and texts; text assets and controls beside.</summary>
public static partial class KRVBaseUtilities
{
    /// <summary>Base name of every save file.</summary>
    public const string GameStateFileName = "gameState";

    // Time

    /// <summary>Local minus server time, in whole seconds; set when the server has told its time.</summary>
    public static int ServerTimeDiff;

    static KRVBaseUtilities() => RunState.OnReset(() => ServerTimeDiff = 0);

    static DateTimeOffset Now => GameLoop.Current.Host.Now;

    public static long CurrentTimeStamp => Now.ToUnixTimeSeconds();

    /// <summary>The server's present time in whole Unix seconds.</summary>
    public static long CurrentServerTimeStamp => CurrentTimeStamp - ServerTimeDiff;

    // Texts

    public static bool IsEmailValid(string? text) => !string.IsNullOrEmpty(text) && MailAddress.TryCreate(text, out _);

    /// <summary>Splits wherever a digit follows a letter: "chapter12" gives "chapter" and "12".</summary>
    public static string[] SplitNumbers(string text) => LetterBeforeDigit.Split(text);

    [GeneratedRegex(@"(?<=\p{L})(?=\p{N})")]
    private static partial Regex LetterBeforeDigit { get; }

    static readonly (int Value, string Numeral)[] RomanSteps =
    [
        (1000, "M"), (900, "CM"), (500, "D"), (400, "CD"), (100, "C"), (90, "XC"), (50, "L"), (40, "XL"), (10, "X"), (9, "IX"),
        (5, "V"), (4, "IV"), (1, "I"),
    ];

    /// <summary>0 gives an empty text.</summary>
    public static string ToRoman(int number)
    {
        if (number is < 0 or > 3999) throw new ArgumentOutOfRangeException(nameof(number), "insert value betwheen 1 and 3999");
        var numeral = new StringBuilder();
        foreach (var (value, step) in RomanSteps)
            for (; number >= value; number -= value) numeral.Append(step);
        return numeral.ToString();
    }

    // Numbers

    public static float Remap(float value, float from1, float to1, float from2, float to2) =>
        (value - from1) / (to1 - from1) * (to2 - from2) + from2;

    // Device

    public static bool IsNetworkNotAvailable => !IsNetworkAvaiable;
    public static bool IsNetworkAvaiable => GameLoop.Current.Host.HasNetwork;
}
