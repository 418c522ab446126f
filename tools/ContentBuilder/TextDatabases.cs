/*
 * Gathers the CSV texts of each database, checks them and saves them as an SQLite table with one
 * row for each key. Check and Write both draw on Rows, which reports a faulty row and leaves it
 * out. Write hands Output a digest of the sources and a callback that saves the database; if a
 * mistake turned up while saving, the good rows are still stored, but the database is passed to
 * Distrust.
 */
using Fallowmere.Core;
using Microsoft.Data.Sqlite;

namespace Fallowmere.ContentBuilder;

/// <summary>
/// The texts of the game: "texts/localized.csv" and all files in "texts/localized/" become the database localized.sq, and so with
/// the other two. A cell without translation shows the English text.
/// </summary>
public sealed class TextDatabases(IReadOnlyList<Source> content, Report report)
{
    static readonly string[] Files = [GameConstants.SQLITE_DB_FILE_NAME, GameConstants.VNTEXT_DB_FILE_NAME, GameConstants.XMLLOC_DB_FILE_NAME];
    internal static readonly string[] Columns = ["TOKEN", "EN", "ZH", "CN", "RU", "DE"];
    const int English = 1;

    Source[] For(string database) => [.. content.Where(source => source.Suffix == ".csv" && source.Name.StartsWith($"texts/{Path.GetFileNameWithoutExtension(database)}", StringComparison.Ordinal))];

    /// <summary>Tells the same mistakes, and writes nothing.</summary>
    public void Check()
    {
        // Rows is an iterator and does nothing until somebody runs through it; Count makes it read
        // and report.
        foreach (string file in Files) _ = Rows(For(file), () => { }).Count();
    }

    public void Write(Output output)
    {
        foreach (string file in Files)
        {
            var sources = For(file);
            string name = "SqlText/" + file;
            // File names count beside the contents, so renaming a source changes the digest too.
            output.Put(name, Source.DigestOf(sources.Select(source => source.Name + source.Digest)), path =>
            {
                if (!Save(path, sources)) output.Distrust(name);
            });
        }
    }

    bool Save(string path, Source[] sources)
    {
        // SQLite would open an old file as it is, and creating the table again would fail. Pooling
        // is off so that disposing the connection lets go of the file.
        File.Delete(path);
        using var database = new SqliteConnection($"Data Source={path};Pooling=false");
        database.Open();
        Run($"create table localized_texts ({string.Join(", ", Columns.Select(column => column + " text"))}, primary key (TOKEN)) without rowid");
        using var transaction = database.BeginTransaction();
        // Must follow BeginTransaction: CreateCommand gives the command the open transaction,
        // without which the insert would be refused.
        using var insert = database.CreateCommand();
        insert.CommandText = $"insert into localized_texts values ({string.Join(", ", Columns.Select(column => "$" + column))})";
        foreach (string column in Columns) insert.Parameters.Add("$" + column, SqliteType.Text);
        bool isRight = true;
        foreach (var cells in Rows(sources, () => isRight = false))
        {
            for (int i = 0; i < Columns.Length; i++) insert.Parameters[i].Value = cells[i];
            insert.ExecuteNonQuery();
        }
        transaction.Commit();
        return isRight;

        void Run(string text)
        {
            using var command = database.CreateCommand();
            command.CommandText = text;
            command.ExecuteNonQuery();
        }
    }

    IEnumerable<string[]> Rows(Source[] sources, Action onError)
    {
        // Spans all files of one database, since a key that came twice would break the primary key
        // in Save.
        var known = new Dictionary<string, string>();
        foreach (var source in sources)
        {
            void Error(int line, string message)
            {
                report.Error(source.Name, line, message);
                onError();
            }
            var rows = CsvReader.Read(source.Text, report: Error).ToList();
            if (rows.Count == 0 || !rows[0].Cells.SequenceEqual(Columns)) Error(1, $"the first line must be {string.Join(',', Columns)}");
            foreach (var (line, cells) in rows.Skip(1))
            {
                if (cells.Length > Columns.Length)
                {
                    Error(line, $"{cells.Length} cells instead of {Columns.Length}: put texts with commas into quotes");
                    continue;
                }
                var full = new string[Columns.Length];
                // Goes upwards, so English is filled in before the languages that fall back on it:
                // "k,Hay,,X" becomes k, Hay, Hay, X, Hay, Hay.
                for (int i = 0; i < full.Length; i++) full[i] = i < cells.Length && cells[i] != "" ? cells[i] : i > English ? full[English] : "";
                string token = full[0];
                // Only the first mistake of a row is told, and only a row without one claims its
                // key. The blank betrays a missing quote that the count of cells lets through:
                // "k,Well, then" has just three cells, the last being " then".
                if (token == "") Error(line, "a text without a key");
                else if (full[English] == "") Error(line, $"'{token}' has no English text");
                else if (cells.Skip(English).Any(cell => cell.StartsWith(' '))) Error(line, $"a text of '{token}' begins with a blank: put texts with commas into quotes");
                else if (!known.TryAdd(token, $"{source.Name}:{line}")) Error(line, $"'{token}' is already in {known[token]}");
                else yield return full;
            }
        }
    }
}
