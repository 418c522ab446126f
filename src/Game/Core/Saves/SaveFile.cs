using System.Globalization;
using System.IO.Compression;
using System.Text;
using KRVBase;

namespace Fallowmere.Core;

/// <summary>How the JSON text of a save is packed into the text that its file holds.</summary>
public sealed record SaveFormat(Func<string, string> Pack, Func<string, string> Unpack)
{
    /// <summary>gzip, Base64, save cipher.</summary>
    public static readonly SaveFormat Sealed = new(
        json => EncryptionExtensions.Encrypt(Convert.ToBase64String(Compress(json))),
        text => Decompress(Convert.FromBase64String(EncryptionExtensions.Decrypt(text))));

    /// <summary>Base64 alone.</summary>
    public static readonly SaveFormat Plain = new(
        json => Convert.ToBase64String(Encoding.ASCII.GetBytes(json)),
        text => Encoding.UTF8.GetString(Convert.FromBase64String(text)));

    static byte[] Compress(string json)
    {
        var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.SmallestSize)) gzip.Write(Encoding.UTF8.GetBytes(json));
        return packed.ToArray();
    }

    static string Decompress(byte[] packed)
    {
        using var gzip = new GZipStream(new MemoryStream(packed), CompressionMode.Decompress);
        using var reader = new StreamReader(gzip, Encoding.UTF8);
        try
        {
            return reader.ReadToEnd();
        }
        catch (InvalidDataException error)
        {
            throw new InvalidDataException("Invalid Data compression", error);
        }
    }
}

/// <summary>What a save file gave.</summary>
/// <param name="IsOlder">It is the content before the last, as that is damaged or gone.</param>
/// <param name="Mistakes">Values that cannot be used; they read as missing.</param>
public sealed record SaveContent(Dictionary<string, object?> Table, bool IsOlder, IReadOnlyCollection<string> Mistakes)
{
    public bool IsWhole => !IsOlder && Mistakes.Count == 0;
    public DictionaryExtended Info => new(Table, [.. Mistakes]);
}

/// <summary>Another program lets nobody read a save. That is no damage: a copy would cost the player what he has played since.</summary>
public sealed class HeldSaveException(string message) : IOException(message);

/// <summary>
/// One save file. A write is finished beside it (".new") and then takes its place, and the content before stays as
/// ".bak". So at any moment at least one of them is whole, whenever the game or the computer stops.
/// </summary>
public sealed class SaveFile(string path, SaveFormat format)
{
    const string New = ".new", Copy = ".bak";

    static readonly Lock Writing = new();

    public const string RecordName = "gameDataV2", SummariesName = "Saves";

    public static SaveFile Record => In(RecordName, SaveFormat.Sealed);
    public static SaveFile OlderRecord => In("gameData", SaveFormat.Sealed);
    public static SaveFile Summaries => In(SummariesName, SaveFormat.Plain);
    public static SaveFile Slot(int slot) => In(FormattableString.Invariant($"{slot}"), SaveFormat.Sealed);

    /// <summary>The slots that have a file, and when it was written.</summary>
    /// <param name="path">Null for the saves in use.</param>
    public static IEnumerable<(int Slot, DateTime Written)> Slots(string? path = null)
    {
        var folder = new DirectoryInfo(path ?? LocalPath.GameStatePath);
        if (!folder.Exists) yield break;
        foreach (var files in folder.EnumerateFiles(KRVBaseUtilities.GameStateFileName + "*").GroupBy(file => file.Name.Split('.')[0]))
            if (int.TryParse(files.Key.AsSpan(KRVBaseUtilities.GameStateFileName.Length), NumberStyles.None, CultureInfo.InvariantCulture, out int slot) && SaveFolder.Exists(slot))
                yield return (slot, files.Max(file => file.LastWriteTimeUtc));
    }

    static SaveFile In(string name, SaveFormat format) =>
        new(LocalPath.GameStatePath + KRVBaseUtilities.GameStateFileName + name, format);

    public bool HasCopy => File.Exists(path + Copy);

    /// <summary>In UTC; long ago when there is none.</summary>
    public DateTime Written => File.GetLastWriteTimeUtc(path);

    /// <summary>Packs and writes a text made by <see cref="Json.Write(object?)"/>. May run on any thread.</summary>
    public void Write(string json)
    {
        byte[] content = Encoding.UTF8.GetBytes(format.Pack(json));
        lock (Writing)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            using (var file = new FileStream(path + New, FileMode.Create, FileAccess.Write))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);   // or a power cut could leave an empty file in the old one's place
            }
            PatientFiles.Replace(path + New, path, path + Copy);
        }
    }

    /// <summary>What could not take its place goes elsewhere, and must not be found here later.</summary>
    public void GiveUp()
    {
        try
        {
            PatientFiles.Delete(path + New);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            D.Exception(error);
        }
    }

    public Dictionary<string, object?>? Read() => Read(Json.Read);

    /// <summary>The same as <see cref="Read{T}"/>, but where no content fits, the newest that can be used in part.</summary>
    /// <param name="use">Reads everything that will be needed, and raises for what is something else.</param>
    public SaveContent? Read(Action<DictionaryExtended> use)
    {
        SaveContent? partial = null;
        try
        {
            return Read((json, isOlder) =>
            {
                var table = Json.Read(json);
                try
                {
                    use(new(table));
                }
                catch (Exception)
                {
                    partial ??= ReadInPart(table, isOlder, use);
                    throw;
                }
                return new SaveContent(table, isOlder, []);
            });
        }
        catch (InvalidDataException) when (partial is not null)
        {
            return partial;
        }
    }

    static SaveContent? ReadInPart(Dictionary<string, object?> table, bool isOlder, Action<DictionaryExtended> use)
    {
        var mistakes = new List<string>();
        try
        {
            use(new(table, mistakes));
            return new(table, isOlder, mistakes);
        }
        catch (Exception)
        {
            return null;   // something else altogether
        }
    }

    /// <summary>
    /// The newest content that is whole, or null when there is none. Raises when there are files but all are damaged, or held.
    /// Damaged ones are kept under another name, since the next writes will replace them.
    /// </summary>
    /// <param name="parse">Raises when the text is not whole.</param>
    public T? Read<T>(Func<string, T> parse) where T : class => Read((text, _) => parse(text));

    T? Read<T>(Func<string, bool, T> parse) where T : class
    {
        Exception? damage = null;
        bool isFinished = File.GetLastWriteTimeUtc(path + New) > Written;   // as when its place was held until the game ended
        foreach (string ending in isFinished ? (string[])[New, "", Copy] : ["", New, Copy])
        {
            if (!File.Exists(path + ending)) continue;
            if (PatientFiles.IsHeld(path + ending)) throw new HeldSaveException($"{Path.GetFileName(path + ending)} is held by another program");
            try
            {
                var content = parse(format.Unpack(PatientFiles.Try(() => File.ReadAllText(path + ending))), ending == Copy);
                if (ending == New) TakeItsPlace();
                return content;
            }
            catch (Exception) when (ending == New) { }   // cut off before it was whole
            catch (Exception error)
            {
                damage ??= error;
                KeepDamaged(path + ending);
            }
        }
        return damage is null ? null : throw new InvalidDataException($"{Path.GetFileName(path)} is damaged: {damage.Message}", damage);
    }

    /// <summary>The next write begins by emptying the new file, and this one holds all there is.</summary>
    void TakeItsPlace()
    {
        lock (Writing) PatientFiles.Replace(path + New, path);
    }

    /// <summary>The content before the last, for a part that turned out to be damaged. Null when it cannot be read either.</summary>
    public Dictionary<string, object?>? ReadCopy()
    {
        try
        {
            if (File.Exists(path)) KeepDamaged(path);
            return HasCopy ? Json.Read(format.Unpack(File.ReadAllText(path + Copy))) : null;
        }
        catch (Exception error)
        {
            D.Exception(error);
            return null;
        }
    }

    static void KeepDamaged(string file)
    {
        D.Error($"{Path.GetFileName(file)} is damaged and is kept beside the saves");
        try
        {
            string kept = FormattableString.Invariant($"{file}.damaged-{File.GetLastWriteTimeUtc(file):yyyyMMddHHmmss}");
            if (!File.Exists(kept)) File.Copy(file, kept);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            D.Exception(error);
        }
    }
}
