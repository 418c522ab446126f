using System.Globalization;
using System.Text.RegularExpressions;

namespace Plotwick;

public enum TokenType
{
    Words, BoldStart, BoldEnd, ItalicStart, ItalicEnd, ColorStart, ColorEnd, SizeStart, SizeEnd,
    Wait, WaitForInputNoClear, WaitForInputAndClear, WaitOnPunctuationStart, WaitOnPunctuationEnd, Clear,
    SpeedStart, SpeedEnd, Exit, Message, VerticalPunch, HorizontalPunch, Punch, Flash, Audio, AudioLoop, AudioPause, AudioStop,
}

/// <summary>Words, or a tag with its values.</summary>
public sealed record TextTagToken(TokenType Type, params string[] Values)
{
    public string Text => Values.ElementAtOrDefault(0) ?? "";

    /// <param name="missing">Without such a value.</param>
    /// <param name="wrong">When it is not a number.</param>
    public float Number(int index, float missing, float wrong = 0) =>
        index >= Values.Length ? missing : float.TryParse(Values[index], CultureInfo.InvariantCulture, out float value) ? value : wrong;

    /// <summary>A label writes out what it does not understand, and then the last words of the line have no room.</summary>
    public bool IsUnderstood => Type switch
    {
        TokenType.ColorStart => Color.TryParse(Text.Trim('"'), out _),
        TokenType.SizeStart => float.TryParse(Text.Trim('"'), CultureInfo.InvariantCulture, out float size) && size > 0,
        _ => true,
    };

    /// <summary>What a label understands of it; empty for words and effects.</summary>
    public string Markup => Type switch
    {
        TokenType.BoldStart => "<b>",
        TokenType.BoldEnd => "</b>",
        TokenType.ItalicStart => "<i>",
        TokenType.ItalicEnd => "</i>",
        TokenType.ColorStart => $"<color={Text}>",
        TokenType.ColorEnd => "</color>",
        TokenType.SizeStart => $"<size={Text}>",
        TokenType.SizeEnd => "</size>",
        _ => "",
    };
}

/// <summary>Splits a line of a story into words and the tags between them: "Wait! {w=0.5}What is {b}that{/b}?"</summary>
public static partial class TextTagParser
{
    /// <summary>By the name of the tag, with the number of values that it must have; null for any.</summary>
    static readonly Dictionary<string, (TokenType Type, int? Values)> Tags = new()
    {
        ["b"] = (TokenType.BoldStart, null), ["/b"] = (TokenType.BoldEnd, null),
        ["i"] = (TokenType.ItalicStart, null), ["/i"] = (TokenType.ItalicEnd, null),
        ["color"] = (TokenType.ColorStart, 1), ["/color"] = (TokenType.ColorEnd, null),
        ["size"] = (TokenType.SizeStart, 1), ["/size"] = (TokenType.SizeEnd, null),
        ["w"] = (TokenType.Wait, null), ["wi"] = (TokenType.WaitForInputNoClear, null), ["wc"] = (TokenType.WaitForInputAndClear, null),
        ["wp"] = (TokenType.WaitOnPunctuationStart, null), ["/wp"] = (TokenType.WaitOnPunctuationEnd, null),
        ["c"] = (TokenType.Clear, null), ["x"] = (TokenType.Exit, null), ["m"] = (TokenType.Message, 1),
        ["s"] = (TokenType.SpeedStart, null), ["/s"] = (TokenType.SpeedEnd, null),
        ["vpunch"] = (TokenType.VerticalPunch, null), ["hpunch"] = (TokenType.HorizontalPunch, null), ["punch"] = (TokenType.Punch, null),
        ["flash"] = (TokenType.Flash, null),
        ["audio"] = (TokenType.Audio, 1), ["audioloop"] = (TokenType.AudioLoop, 1),
        ["audiopause"] = (TokenType.AudioPause, 1), ["audiostop"] = (TokenType.AudioStop, 1),
    };

    [GeneratedRegex(@"\{.*?\}", RegexOptions.Singleline)]
    private static partial Regex Tag { get; }

    public static List<TextTagToken> Tokenize(string text)
    {
        var tokens = new List<TextTagToken>();
        int from = 0;
        foreach (Match match in Tag.Matches(text))
        {
            AddWords(tokens, text[from..match.Index]);
            if (Read(match.Value, out string problem) is { } tag && !ClosesNothing(tokens, tag)) tokens.Add(tag);
            else RuntimeConsole.Warning(problem);
            from = match.Index + match.Length;
        }
        AddWords(tokens, text[from..]);
        return tokens;
    }

    /// <summary>For places where nothing is typed: the styles as a label understands them, and none of the effects.</summary>
    public static string ToMarkup(string text) =>
        string.Concat(Tokenize(text).Select(token => token.Type == TokenType.Words ? token.Text : token.Markup));

    /// <summary>Tags that mean nothing, for whoever writes the text.</summary>
    public static IEnumerable<string> UnknownTags(string text) => Tag.Matches(text).Select(match => match.Value)
        .Where(tag => tag != StringSubstituter.PlayerName && Read(tag, out _) is null);

    /// <summary>The first style that nothing ends or begins, or a brace without its other half; null when all is well.</summary>
    public static string? HalfTag(string text)
    {
        string rest = Tag.Replace(text, "");
        if (rest.IndexOfAny(['{', '}']) is >= 0 and var brace) return $"'{rest[brace]}' is not closed";
        var tags = Tag.Matches(text).Select(match => match.Value[1..^1].Split('=')[0]).ToList();
        foreach (string style in Styles)
        {
            int open = tags.Count(tag => tag == style) - tags.Count(tag => tag == "/" + style);
            if (open != 0) return open > 0 ? $"'{{{style}}}' is not closed" : $"'{{/{style}}}' closes nothing";
        }
        return null;
    }

    static readonly string[] Styles = ["b", "i", "color", "size"];

    static void AddWords(List<TextTagToken> tokens, string words)
    {
        words = words.Replace("\\n", "\n");
        if (tokens.LastOrDefault() is { Type: TokenType.Clear or TokenType.WaitForInputAndClear }) words = words.TrimStart();
        if (words != "") tokens.Add(new(TokenType.Words, words));
    }

    /// <summary>The beginning of a style stands before its end in the list of types, too.</summary>
    static bool ClosesNothing(List<TextTagToken> tokens, TextTagToken tag) =>
        tag.Type is TokenType.BoldEnd or TokenType.ItalicEnd or TokenType.ColorEnd or TokenType.SizeEnd
        && tokens.Count(token => token.Type == tag.Type - 1) <= tokens.Count(token => token.Type == tag.Type);

    /// <param name="problem">For when it is null.</param>
    static TextTagToken? Read(string tag, out string problem)
    {
        problem = "Invalid text tag " + tag;
        string[] parts = tag[1..^1].Split('=', 2), values = parts.Length < 2 ? [] : parts[1].Split(',', StringSplitOptions.TrimEntries);
        if (!Tags.TryGetValue(parts[0], out var known)) return null;
        if (known.Values is { } count && count != values.Length)
        {
            problem = $"There must be exactly {count} parameters.";
            return null;
        }
        return new TextTagToken(known.Type, values) is { IsUnderstood: true } token ? token : null;
    }
}
