using System.Text.Json;

namespace Fallowmere.Core;

/// <summary>Keeps small records, each as JSON in a file of its own. A failure is told in the console and harms nothing.</summary>
public static class DataSaver
{
    static readonly JsonSerializerOptions Readable = new() { IncludeFields = true, WriteIndented = true };

    static string PathOf(string fileName) => Path.Combine(GameLoop.Current.Host.PersistentFolder, "data", fileName + ".txt");

    public static void saveData<T>(T record, string fileName) => Try("save", fileName, path =>
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);   // it ends with a file name
        File.WriteAllText(path + ".new", JsonSerializer.Serialize(record, Readable));
        PatientFiles.Replace(path + ".new", path);
        return true;
    });

    /// <summary>Null when there is none that can be read.</summary>
    public static T? loadData<T>(string fileName) where T : class =>
        Try("load", fileName, path => File.Exists(path) ? JsonSerializer.Deserialize<T>(PatientFiles.Try(() => File.ReadAllText(path)), Readable) : null);

    /// <summary>False when there was nothing to delete.</summary>
    public static bool deleteData(string fileName) => Try("delete", fileName, path =>
    {
        if (!File.Exists(path)) return false;
        PatientFiles.Delete(path);
        return true;
    });

    static T? Try<T>(string what, string fileName, Func<string, T?> act)
    {
        try
        {
            return act(PathOf(fileName));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            RuntimeConsole.Warning($"Could not {what} the record '{fileName}': {error.Message}");
            return default;
        }
    }
}
