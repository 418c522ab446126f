using Microsoft.Data.Sqlite;

namespace Fallowmere.Core;

/// <summary>One file of texts. Those of the language last asked for are in memory; a file that cannot be read knows none.</summary>
sealed class TextDatabase(string name)
{
    readonly Dictionary<string, string> texts = [];
    string? language;

    /// <param name="column">Of a known language, as it becomes part of the query.</param>
    public string? Find(string key, string column)
    {
        if (language != column) Read(column);
        return texts.GetValueOrDefault(key);
    }

    void Read(string column)
    {
        language = column;
        texts.Clear();
        foreach (var (key, text) in Rows($"select TOKEN, {column} from localized_texts where {column} <> ''")) texts.TryAdd(key, text);
    }

    /// <summary>All keys, with the English that was translated. It is empty where only other languages need a text.</summary>
    public IEnumerable<(string Key, string English)> All => Rows("select TOKEN, ifnull(EN, '') from localized_texts");

    List<(string Key, string Text)> Rows(string question)
    {
        List<(string, string)> found = [];
        if (WorkingCopy(name) is not { } path) return found;
        try
        {
            using var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Mode = SqliteOpenMode.ReadOnly, Pooling = false }.ToString());
            connection.Open();
            using var query = connection.CreateCommand();
            query.CommandText = question;
            using var rows = query.ExecuteReader();
            while (rows.Read()) found.Add((rows.GetString(0), rows.GetString(1)));
        }
        catch (SqliteException error)
        {
            RuntimeConsole.Error($"ERROR: Can't execute the query, verify DB origin file {path}: {error.Message}");
        }
        return found;
    }

    /// <summary>The copy in the player's folder, made anew with each version of the game and each change of its texts.</summary>
    static string? WorkingCopy(string name)
    {
        string copy = Path.Combine(GameLoop.Current.Host.PersistentFolder, name), setting = "SqliteVer" + name;
        if (GameLoop.Current.Content.Find("SqlText/" + name) is not { } packaged)
        {
            RuntimeConsole.Error($"ERROR: the file DB named {name} doesn't exist in the StreamingAssets Folder, please copy it there.");
            return null;
        }
        if (Preferences.Current.GetText(setting, "0") == GameData.GAME_VERSION && IsSame(packaged, copy)) return copy;
        try
        {
            Directory.CreateDirectory(GameLoop.Current.Host.PersistentFolder);
            File.Copy(packaged, copy + ".new", overwrite: true);
            PatientFiles.Replace(copy + ".new", copy);
            Preferences.Current.SetText(setting, GameData.GAME_VERSION);   // only now: a copy cut short must not count
            Preferences.Current.Save();
            return copy;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            RuntimeConsole.Exception(error, copy);
            Discard(copy + ".new");
            return packaged;   // a full disk takes no texts away
        }
    }

    /// <summary>Half a copy would take the room that the saves need.</summary>
    static void Discard(string file)
    {
        try
        {
            PatientFiles.Delete(file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }   // nor could anything be saved there
    }

    static bool IsSame(string packaged, string copy)
    {
        FileInfo original = new(File.ResolveLinkTarget(packaged, returnFinalTarget: true)?.FullName ?? packaged), present = new(copy);
        return present.Exists && present.Length == original.Length && present.LastWriteTimeUtc == original.LastWriteTimeUtc;
    }
}
