namespace Fallowmere.Core;

/// <summary>
/// Rows of text, as people and table programs write them. These put a cell with a comma, a quotation mark or a line break into quotation
/// marks, and double its own. Any other mark is somebody's word, also the first one of: "Hm," she says.
/// </summary>
public static class CsvReader
{
    /// <summary>Some countries' table programs write another one for it. The names of the columns, which come first, show which.</summary>
    const char Comma = ',';

    static readonly char[] ForComma = [Comma, ';', '\t'];

    /// <summary>A cell as it stands in the file.</summary>
    public static string Quote(string cell, char separator = Comma) =>
        cell.IndexOfAny([separator, '"', '\n']) < 0 ? cell : $"\"{cell.Replace("\"", "\"\"")}\"";

    /// <summary>Each row with the line on which it begins. Those without a word in them are left out.</summary>
    /// <param name="separator">Only between commas a cell may hold it too, and line breaks.</param>
    /// <param name="report">Told the line and what its writer cannot have meant; the row comes all the same.</param>
    public static IEnumerable<(int Line, string[] Cells)> Read(string text, char separator = Comma, Action<int, string>? report = null)
    {
        text = text.Replace("\r\n", "\n").Replace('\r', '\n');
        bool isCsv = separator == Comma;
        if (isCsv && text.IndexOfAny(ForComma) is >= 0 and var first) separator = text[first];
        var cells = new List<string>();
        int line = 1, began = 1;
        for (int at = 0, end; at <= text.Length; at = end + 1)
        {
            end = EndOfQuoted(text, at, separator, isCsv);
            if (end > 0)
            {
                cells.Add(text[(at + 1)..(end - 1)].Replace("\"\"", "\""));
                int breaks = cells[^1].AsSpan().Count('\n');
                if (breaks > 0 && !isCsv) report?.Invoke(line, @"a text has a line break in it: write \n in its place");
                line += breaks;
            }
            else
            {
                int length = text.AsSpan(at).IndexOfAny(separator, '\n');
                end = length < 0 ? text.Length : at + length;
                cells.Add(text[at..end]);
                if (isCsv && cells[^1].StartsWith('"')) report?.Invoke(line, "a text that begins with a quotation mark ends with one too, and has those inside it doubled");
            }
            if (end < text.Length && text[end] == separator) continue;
            if (cells.Exists(cell => !string.IsNullOrWhiteSpace(cell))) yield return (began, [.. cells]);
            cells.Clear();
            began = ++line;
        }
    }

    /// <summary>Where the cell that begins here ends, if a table program has put it into quotation marks; else 0.</summary>
    static int EndOfQuoted(string text, int at, char separator, bool mayHoldSeparator)
    {
        if (at == text.Length || text[at] != '"') return 0;
        for (int i = at + 1; i < text.Length; i++)
            if (text[i] == separator && !mayHoldSeparator) return 0;
            else if (text[i] != '"') continue;
            else if (i + 1 < text.Length && text[i + 1] == '"') i++;
            else return i + 1 == text.Length || text[i + 1] == separator || text[i + 1] == '\n' ? i + 1 : 0;
        return 0;
    }
}
