namespace Fallowmere.Runtime;

/// <summary>Where a line may end, in Latin, Cyrillic and Chinese texts.</summary>
public static class LineBreaks
{
    const string Closing = ")]},.!?:;";            // stay with what is before them, also after a space
    const string Opening = "([{";                  // stay with what follows
    const string ChineseClosing = "、。，．！？：；）］｝〉》」』】〕〗〙〛”’％‰℃·…—～々ーぁぃぅぇぉっゃゅょァィゥェォッャュョ%";
    const string ChineseOpening = "（［｛〈《「『【〔〖〘〚“‘￥＄$#";
    const string Unbreakable = "\u00a0\u202f\u2060\ufeff";

    /// <summary>Whether a line may begin with this character.</summary>
    public static bool Before(ReadOnlySpan<char> text, int index)
    {
        if (index <= 0 || index >= text.Length) return false;
        char before = text[index - 1], after = text[index];
        if (char.IsLowSurrogate(after) || Unbreakable.Contains(before) || Unbreakable.Contains(after) || IsSpace(after)) return false;
        if (before == '\u200b') return true;
        if (IsSpace(before)) return !Closing.Contains(after) && !Opening.Contains(LastInk(text, index)) && !IsLoneDash(text, index);
        if (IsIdeograph(before) || IsIdeograph(after))
            return !Closing.Contains(after) && !ChineseClosing.Contains(after) && !Opening.Contains(before) && !ChineseOpening.Contains(before);
        return before switch
        {
            '-' or '\u2010' => index > 1 && char.IsLetterOrDigit(text[index - 2]) && char.IsLetter(after),   // not after a minus
            '–' or '—' => index > 1 && char.IsLetter(after),
            _ => false,
        };
    }

    public static bool IsSpace(char character) => character is ' ' or '\t' or '\n' or '\u200b' or '\u3000' or (>= '\u2000' and <= '\u200a');

    /// <summary>Written without spaces. Surrogate pairs are rare ideographs or pictures, which break alike.</summary>
    public static bool IsIdeograph(char character) =>
        character is >= '\u2e80' and <= '\ud7ff' or >= '\uf900' and <= '\ufaff' or >= '\uff00' and <= '\uffef' || char.IsSurrogate(character);

    /// <summary>With blanks around it, as in Russian: it ends a line, and begins none.</summary>
    static bool IsLoneDash(ReadOnlySpan<char> text, int index) => text[index] is '–' or '—' && (index + 1 == text.Length || IsSpace(text[index + 1]));

    static char LastInk(ReadOnlySpan<char> text, int index)
    {
        while (--index > 0 && IsSpace(text[index])) { }
        return text[index];
    }
}
