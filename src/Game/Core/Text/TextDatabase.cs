using System.Data;
using Microsoft.Data.Sqlite;

namespace Fallowmere.Core;

/// <summary>One file of texts, read through one prepared query a language. One that cannot be opened knows no text.</summary>
sealed class TextDatabase : IDisposable
{
    readonly SqliteConnection? connection;
    readonly Dictionary<string, SqliteCommand> queries = [];

    public TextDatabase(string name)
    {
        if (WorkingCopy(name) is not { } path) return;
        connection = new(new SqliteConnectionStringBuilder { DataSource = path, Mode = SqliteOpenMode.ReadOnly, Pooling = false }.ToString());
        try
        {
            connection.Open();
        }
        catch (SqliteException error)
        {
            RuntimeConsole.Exception(error, path);
        }
    }

    /// <param name="column">Of a known language, as it becomes part of the query.</param>
    public string? Find(string key, string column)
    {
        if (connection is not { State: ConnectionState.Open } open) return null;
        try
        {
            if (!queries.TryGetValue(column, out var query))
            {
                queries[column] = query = open.CreateCommand();
                query.CommandText = $"select {column} from localized_texts where TOKEN = $key limit 1";
                query.Parameters.Add("$key", SqliteType.Text);
            }
            query.Parameters[0].Value = key;
            return query.ExecuteScalar() as string;
        }
        catch (SqliteException error)
        {
            RuntimeConsole.Error("ERROR: Can't execute the query, verify DB origin file: " + error.Message);
            return null;
        }
    }

    public void Dispose()
    {
        foreach (var query in queries.Values) query.Dispose();
        connection?.Dispose();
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
            File.Move(copy + ".new", copy, overwrite: true);
            Preferences.Current.SetText(setting, GameData.GAME_VERSION);   // only now: a copy cut short must not count
            Preferences.Current.Save();
            return copy;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            RuntimeConsole.Exception(error, copy);
            return packaged;   // a full disk takes no texts away
        }
    }

    static bool IsSame(string packaged, string copy)
    {
        FileInfo original = new(File.ResolveLinkTarget(packaged, returnFinalTarget: true)?.FullName ?? packaged), present = new(copy);
        return present.Exists && present.Length == original.Length && present.LastWriteTimeUtc == original.LastWriteTimeUtc;
    }
}
