using System.Text.Json;
using System.Text.Json.Serialization;

namespace Fallowmere.Runtime;

/// <summary>
/// What the player has set, by key: whole numbers, fractions and texts in one file. A key holds one value of one kind; asked
/// for another kind it counts as missing.
/// </summary>
public sealed class Preferences(string folder)
{
    sealed record Contents(SortedDictionary<string, int> Ints, SortedDictionary<string, float> Floats, SortedDictionary<string, string> Texts);

    static readonly JsonSerializerOptions Format = new()
    {
        WriteIndented = true,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    readonly string file = Path.Combine(folder, "preferences.json");
    Dictionary<string, object>? values;
    bool isChanged;

    public static Preferences Current => GameLoop.Current.Preferences;

    string Backup => file + ".bak";
    Dictionary<string, object> Values => values ??= Load();

    public int GetInt(string key, int missing = 0) => Values.GetValueOrDefault(key) is int value ? value : missing;
    public float GetFloat(string key, float missing = 0) => Values.GetValueOrDefault(key) is float value ? value : missing;
    public string GetText(string key, string missing = "") => Values.GetValueOrDefault(key) as string ?? missing;

    public void SetInt(string key, int value) => Set(key, value);
    public void SetFloat(string key, float value) => Set(key, value);
    public void SetText(string key, string value) => Set(key, value);

    public bool Has(string key) => Values.ContainsKey(key);
    public void Delete(string key) => isChanged |= Values.Remove(key);

    /// <summary>Writes at once, if anything changed since the last time: beside the old file, which then becomes the copy.</summary>
    public void Save()
    {
        if (!isChanged) return;
        var contents = new Contents([], [], []);
        foreach (var (key, value) in Values)
        {
            if (value is int whole) contents.Ints[key] = whole;
            else if (value is float fraction) contents.Floats[key] = fraction;
            else contents.Texts[key] = (string)value;
        }
        try
        {
            Directory.CreateDirectory(folder);
            using (var written = File.Create(file + ".new"))
            {
                JsonSerializer.Serialize(written, contents, Format);
                written.Flush(flushToDisk: true);   // or a power cut could leave an empty file in the old one's place
            }
            PatientFiles.Replace(file + ".new", file, Backup);
            isChanged = false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            RuntimeConsole.Error($"The settings could not be saved to {file}: {error.Message}");   // tried again at the next save
        }
    }

    /// <summary>Twice, so that the copy is the same: what has been deleted must not come back from there.</summary>
    public void SaveWithCopy()
    {
        Save();
        isChanged = true;
        Save();
    }

    void Set(string key, object value)
    {
        if (value.Equals(Values.GetValueOrDefault(key))) return;
        Values[key] = value;
        isChanged = true;
    }

    Dictionary<string, object> Load()
    {
        foreach (var from in (string[])[file, Backup])
        {
            try
            {
                if (!File.Exists(from)) continue;
                var contents = JsonSerializer.Deserialize<Contents>(PatientFiles.Read(from), Format) ?? throw new JsonException("it is empty");
                var read = new Dictionary<string, object>();
                foreach (var (key, value) in contents.Ints) read[key] = value;
                foreach (var (key, value) in contents.Floats) read[key] = value;
                foreach (var (key, value) in contents.Texts) read[key] = value;
                return read;
            }
            catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
            {
                RuntimeConsole.Error($"Damaged settings, kept as {from}.damaged: {error.Message}");
                KeepAside(from);
            }
        }
        return [];
    }

    static void KeepAside(string damaged)
    {
        try
        {
            PatientFiles.Replace(damaged, damaged + ".damaged");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            RuntimeConsole.Error($"{damaged} could not be moved: {error.Message}");
        }
    }
}
