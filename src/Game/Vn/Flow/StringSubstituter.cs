using System.Text.RegularExpressions;
using Fallowmere.Core;

namespace Plotwick;

/// <summary>Puts the player's words into story texts.</summary>
public static partial class StringSubstituter
{
    public const string PlayerName = "{$mcName}";

    [GeneratedRegex(@"\{\$(.*?)\}")]
    private static partial Regex Token { get; }

    public static string Substitute(string text) => Substitute(text, static name => name == "mcName" ? PlayerDataContainer.Instance?.SquireName : null);

    /// <param name="valueOf">The value of a name, or null when it is unknown: the token stays.</param>
    public static string Substitute(string text, Func<string, string?> valueOf) =>
        text.Contains("{$") ? Token.Replace(text, match => valueOf(match.Groups[1].Value) is { } value ? Harmless(value) : match.Value) : text;

    /// <summary>A name that the player typed must not act as a text tag.</summary>
    public static string Harmless(string value) => value.Replace('{', '(').Replace('}', ')').Replace('<', '(').Replace('>', ')');
}
