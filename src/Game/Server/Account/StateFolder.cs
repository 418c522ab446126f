using System.Security.Cryptography;
using System.Text;
using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Server;

using Table = Dictionary<string, object?>;

/// <summary>
/// The folder of the player's saves, when it changes its owner or takes over a newer game. The new one is complete before it takes the
/// place of the old one, and a start after a crash finishes what was begun. The old one is put by, and found again when its owner comes
/// back. Nothing may be writing meanwhile.
/// </summary>
public static class StateFolder
{
    static readonly string Autosave = FormattableString.Invariant($"{GameConstants.GAME_AUTOSAVE_SAVE_SLOT}");

    static string Current => LocalPath.GameStatePath.TrimEnd('/');
    static string Beside(string name) => Path.Combine(Path.GetDirectoryName(Current)!, name);   // it has a folder above
    static string Unfinished => Beside("TempState");
    static string Next => Beside("NextState");

    /// <summary>Where the saves of a player wait for him.</summary>
    static string PutBy(string playerKey) =>
        Path.Combine(Beside("Backup"), playerKey == "" ? "nobody" : Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(playerKey)))[..16]);

    /// <summary>He has played on this device before.</summary>
    public static bool Knows(string playerKey) => Directory.Exists(PutBy(playerKey));

    /// <summary>Of the account-wide record that lies in a folder.</summary>
    static Table? RecordIn(string folder)
    {
        try
        {
            return File(folder, SaveFile.RecordName).Read();
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    /// <summary>The same player, with a newer game in the autosave. His other games stay.</summary>
    public static void Update(CloudSave save) => Replace(Current, save.Record, save.Game);

    /// <summary>Another player, with what he has left here and the newer game that he brings.</summary>
    /// <param name="keys">What opens his account, by the names of the record.</param>
    public static void HandOver(Table keys, CloudSave? save)
    {
        string own = PutBy((string)keys["playerKey"]!);   // an account has one
        var record = save?.Record ?? RecordIn(own) ?? new() { ["saveVersion"] = GameData.VersionStamp };
        foreach (var (name, value) in keys) record[name] = value;
        Replace(own, record, save?.Game);
    }

    /// <summary>An empty folder, as before the first start.</summary>
    public static void Clear() => Replace(null, null, null);

    /// <param name="source">Whose other files come along.</param>
    static void Replace(string? source, Table? record, Table? game)
    {
        Delete(Unfinished);
        Directory.CreateDirectory(Unfinished);
        if (Directory.Exists(source))
            foreach (string file in Directory.GetFiles(source).Where(file => !IsReplaced(file, game is not null)))
                System.IO.File.Copy(file, Path.Combine(Unfinished, Path.GetFileName(file)));
        if (record is not null) File(Unfinished, SaveFile.RecordName).Write(Json.Write(record));
        if (game is not null) File(Unfinished, Autosave).Write(Json.Write(game));
        Delete(Next);
        Directory.Move(Unfinished, Next);
        Finish();
        Preferences.Current.Delete("rtok");   // the record has the one that counts
        QLDataContainerManager.SetLoadedSlot(GameConstants.GAME_AUTOSAVE_SAVE_SLOT);
    }

    /// <summary>Before anything is read at a start.</summary>
    public static void Finish()
    {
        if (!Directory.Exists(Next)) return;
        if (Directory.Exists(Current))
        {
            string former = PutBy(RecordIn(Current)?.GetValueOrDefault("playerKey") as string ?? "");
            Delete(former);
            Directory.CreateDirectory(Beside("Backup"));
            Directory.Move(Current, former);
        }
        Directory.Move(Next, Current);
    }

    /// <summary>Also the summaries: the start makes those that are missing.</summary>
    static bool IsReplaced(string file, bool withAutosave)
    {
        string name = Path.GetFileName(file).Split('.')[0][KRVBaseUtilities.GameStateFileName.Length..];
        return name is SaveFile.RecordName or SaveFile.SummariesName || withAutosave && name == Autosave;
    }

    static SaveFile File(string folder, string name) => new(Path.Combine(folder, KRVBaseUtilities.GameStateFileName + name), SaveFormat.Sealed);

    static void Delete(string folder)
    {
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
    }
}
