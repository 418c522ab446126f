using System.Text;

namespace Fallowmere.Core;

/// <summary>Rows of comma-separated text with the line on which each begins. Cells in quotes may hold commas, line breaks and "" for a quote.</summary>
public static class CsvReader
{
    /// <summary>A cell as it stands in the file.</summary>
    public static string Quote(string cell) => cell.IndexOfAny([',', '"', '\n']) < 0 ? cell : $"\"{cell.Replace("\"", "\"\"")}\"";

    public static IEnumerable<(int Line, string[] Cells)> Read(string text)
    {
        var cells = new List<string>();
        var cell = new StringBuilder();
        bool quoted = false;
        int line = 1, began = 1;
        for (int i = 0; i <= text.Length; i++)
        {
            char c = i < text.Length ? text[i] : '\n';
            if (c == '\n') line++;
            if (quoted && i < text.Length)
            {
                if (c != '"') cell.Append(c);
                else if (i + 1 < text.Length && text[i + 1] == '"') cell.Append(text[++i]);
                else quoted = false;
            }
            else if (quoted) throw new FormatException($"the quotes opened in the row of line {began} are never closed");
            else if (c == '"') quoted = true;
            else if (c is ',' or '\n')
            {
                cells.Add(cell.ToString());
                cell.Clear();
                if (c == ',') continue;
                if (cells.Count > 1 || cells[0] != "") yield return (began, [.. cells]);
                cells.Clear();
                began = line;
            }
            else if (c != '\r') cell.Append(c);
        }
    }
}
