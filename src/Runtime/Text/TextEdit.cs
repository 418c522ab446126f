using System.Globalization;

namespace Fallowmere.Runtime;

/// <summary>A text under a caret. Letters are steps as the reader sees them, so an accent or a picture is never cut in two.</summary>
sealed class TextEdit
{
    public string Text { get; private set; } = "";

    public int Caret { get; private set; }

    /// <summary>The other end of the selection; at the caret when nothing is selected.</summary>
    public int Anchor { get; private set; }

    /// <summary>Most characters; 0 is no limit.</summary>
    public int Limit { get; set; }
    public bool IsMultiLine { get; set; }

    public int Start => Math.Min(Caret, Anchor);
    public int End => Math.Max(Caret, Anchor);
    public string Selection => Text[Start..End];

    public void Set(string text)
    {
        Text = "";
        Caret = Anchor = 0;
        Insert(text);
    }

    /// <summary>In place of the selection. What a line cannot hold is left out, and so is what is beyond the limit.</summary>
    public void Insert(string text)
    {
        if (text.AsSpan().ContainsAnyInRange('\0', '\u001f') || text.Contains('\u007f'))
        {
            text = text.ReplaceLineEndings("\n").Replace(IsMultiLine ? '\0' : '\n', ' ').Replace('\t', ' ');
            text = string.Concat(text.Where(character => character == '\n' || !char.IsControl(character)));
        }
        int room = Limit > 0 ? Math.Max(0, Limit - (Text.Length - (End - Start))) : int.MaxValue;
        if (text.Length > room)
        {
            int fitting = 0;
            while (StringInfo.GetNextTextElementLength(text, fitting) is var step && fitting + step <= room) fitting += step;
            text = text[..fitting];
        }
        int start = Start;
        Text = string.Concat(Text.AsSpan(0, start), text, Text.AsSpan(End));
        Caret = Anchor = start + text.Length;
    }

    public void Erase(int direction, bool word)
    {
        if (Caret == Anchor) Caret = Step(direction, word);
        Insert("");
    }

    public void MoveTo(int place, bool select)
    {
        Caret = Math.Clamp(place, 0, Text.Length);
        if (!select) Anchor = Caret;
    }

    /// <summary>Without selecting, it first leaves a selection at the side that it goes to.</summary>
    public void Move(int direction, bool word, bool select)
    {
        if (!select && Caret != Anchor && !word) MoveTo(direction < 0 ? Start : End, false);
        else MoveTo(Step(direction, word), select);
    }

    /// <summary>To the beginning or end of the line, or of all.</summary>
    public void MoveToEdge(int direction, bool all, bool select)
    {
        int edge = direction < 0 ? Text.AsSpan(0, Caret).LastIndexOf('\n') + 1 : Text.IndexOf('\n', Caret);
        if (all || edge < 0) edge = direction < 0 ? 0 : Text.Length;
        MoveTo(edge, select);
    }

    public void Select(int start, int end) => (Anchor, Caret) = (Math.Clamp(start, 0, Text.Length), Math.Clamp(end, 0, Text.Length));

    public void SelectWord(int place)
    {
        int start = place, end = place;
        while (start > 0 && char.IsLetterOrDigit(Text[start - 1])) start--;
        while (end < Text.Length && char.IsLetterOrDigit(Text[end])) end++;
        Select(start, end);
    }

    int Step(int direction, bool word)
    {
        int at = Caret;
        if (!word) return direction > 0 ? Next(at) : Previous(at);
        if (direction > 0)
        {
            while (at < Text.Length && !char.IsWhiteSpace(Text[at])) at++;
            while (at < Text.Length && char.IsWhiteSpace(Text[at])) at++;
        }
        else
        {
            while (at > 0 && char.IsWhiteSpace(Text[at - 1])) at--;
            while (at > 0 && !char.IsWhiteSpace(Text[at - 1])) at--;
        }
        return at;
    }

    int Next(int place) => place >= Text.Length ? place : place + StringInfo.GetNextTextElementLength(Text, place);

    int Previous(int place)
    {
        int before = 0;
        for (int at = 0; at < place; at = Next(at)) before = at;
        return before;
    }
}
