using Fallowmere.Core;
using Plotwick;

namespace Fallowmere.Vn;

/// <summary>
/// Turns a story script into a flowchart: one row a line, columns separated by tabs, the key in column 0. The same rows are
/// explained to writers in "content/story/README.md".
/// </summary>
public static class KRVCommandConverter
{
    public const string DefaultSpeaker = "Narrator";

    /// <summary>Reads the whole script. A row that cannot be read raises, unless the mistakes are being collected.</summary>
    public static void Convert(ConverterInfo info, string text)
    {
        foreach (var (line, row) in CsvReader.Read(text, '\t', (line, problem) => info.Mistakes?.Add(new(line, problem))))
        {
            info.Row = line;
            try
            {
                ProcessRow(info, row);
            }
            catch (ScriptException mistake) when (info.Mistakes is not null)
            {
                info.Report(mistake.Message);
            }
        }
    }

    static void ProcessRow(ConverterInfo info, string[] row)
    {
        string key = row[0].Trim();
        if (key == "" || key.StartsWith("//")) return;   // also between the options of a choice
        if (info.QuestionRow is { } question && key != "choice")
        {
            info.QuestionRow = null;
            CreateCommand(info, question);
        }
        if (!ScriptKeys.Structure.TryGetValue(key, out int columns))
        {
            if (info.Keys.Find(row[0]) is not null) CreateCommand(info, row);
            else if (info.Mistakes is not null)
                info.Report($"no command '{row[0]}'" + (info.Keys.Names.Contains(key.Split(' ', ',', ';')[0])
                    ? ": columns are separated by the tab key" : $"{Spelling.Closest(key, info.Keys.Names)}; a remark begins with '//'"));
            return;
        }
        NeedColumns(row, key, columns);
        if (key == "createBlock") CreateBlock(info, row);
        else if (info.CurrentBlock is not null) Create(info, key, row);
        else if (info.Mistakes is not null) throw new ScriptException("this stands before the first 'createBlock'");
    }

    static void Create(ConverterInfo info, string key, string[] row)
    {
        switch (key)
        {
            case "call":
                CreateCallCommand(info, row[1]);
                break;
            case "question":
                info.QuestionRow = ["say", "", "", row[3], "", row[5], "1", "1", "1"];
                break;
            case "if":
                CreateConditionCommand(info, new KRVIfCommand(), row);
                break;
            case "elseIf":
                CreateConditionCommand(info, new KRVElIfCommand(), row);
                break;
            case "else":
                CreateConditionCommand(info, new KRVElseCommand(), row);
                break;
            case "choice":
                CreateChoiceCommand(info, row);
                break;
            default:
                CreateCommand(info, row);
                break;
        }
    }

    /// <summary>Adds the command that the row's key stands for, to the current block unless told otherwise.</summary>
    static void CreateCommand(ConverterInfo info, string[] row, Block? block = null, bool asFirst = false)
    {
        string key = row[0].Trim();
        var entry = info.Keys.Find(key) ?? throw new ScriptException($"no command '{key}'");
        NeedColumns(row, key, entry.Columns);
        var command = entry.Create();
        info.AddCommandToBlock(command, block, asFirst);
        command.SetConfig(new(info, row));
    }

    static void NeedColumns(string[] row, string key, int columns)
    {
        if (row.Length < columns) throw new ScriptException($"'{key}' needs {columns} columns separated by tabs, but there are {row.Length}");
    }

    static void CreateBlock(ConverterInfo info, string[] row)
    {
        var block = info.BlockNamed(BlockName(row[1]));
        if (info.Mistakes is not null && info.IsDefined(block))
            info.Report($"the block '{block.BlockName}' has begun in row {info.DefinedAt(block)} already: this one needs another name");
        info.Define(block);
        info.CurrentBlock = block;
    }

    public static string BlockName(string text) => text.Replace(" ", "").Replace("\t", "");

    static void CreateCallCommand(ConverterInfo info, string target) =>
        info.AddCommandToBlock(new Call(info.BlockNamed(BlockName(target))));

    // A condition that holds goes on with the next command: the call of its block.
    static void CreateConditionCommand(ConverterInfo info, Command condition, string[] row)
    {
        info.AddCommandToBlock(condition);
        condition.SetConfig(new(info, row));
        CreateCallCommand(info, row[3]);
    }

    static void CreateChoiceCommand(ConverterInfo info, string[] row)
    {
        if (info.Mistakes is not null && info.QuestionRow is null && info.CurrentBlock?.CommandList.LastOrDefault() is not Menu)
            info.Report("there is no 'question' above this 'choice'");
        CreateCommand(info, row);
        if (row.Length <= 5) return;
        string mark = BlockName(row[1]);   // remembers that the option was taken
        info.AddMark(mark);
        CreateCommand(info, ["setVariable", mark, "", ""], info.BlockNamed(mark), asFirst: true);
    }

    /// <summary>A speaker of the scene by object name; an empty name or "none" is the default speaker.</summary>
    /// <param name="failsafe">An unknown one becomes the default speaker.</param>
    public static Character? GetCharacter(string name, bool failsafe)
    {
        string defaultSpeaker = VNManager.Instance?.DefaultSpeaker ?? DefaultSpeaker;
        if (name == "" || name.ToLowerInvariant() == "none") name = defaultSpeaker;
        var speakers = VNManager.Instance?.VNCharacters;
        var found = speakers?.Find(speaker => speaker.Name == name)
            ?? (failsafe ? speakers?.Find(speaker => speaker.Name == defaultSpeaker) : null);
        if (found is null) RuntimeConsole.Error("No character found- Even the default one");
        return found;
    }

    /// <summary>Empty is true, "1" is true, all else is false; blanks do not count.</summary>
    public static bool GetBool(string text) => text.Replace(" ", "") is "" or "1";
}
