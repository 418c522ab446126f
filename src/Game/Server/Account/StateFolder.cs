using System.Security.Cryptography;
using System.Text;
using Fallowmere.Core;
using Fallowmere.Live;
using KRVBase;

namespace Fallowmere.Server;

using Table = Dictionary<string, object?>;

/// <summary>
/// The folder of the player's saves, when it changes its owner or takes over a game from elsewhere. The new one is put together beside the
/// old one, and takes its place when nothing writes (<see cref="Finish"/>), at the next start at the latest. The old one is put by, and found
/// again when its owner comes back: by his account, or as the guest that he was (<see cref="LastGuest"/>).
/// <para>
/// A game from elsewhere goes on in the autosave. The one that was there gets a slot first, as when another game is opened. Which slot a
/// game had on the other device says nothing here: it gets one of its own, unless one holds an earlier day of the very same game.
/// </para>
/// </summary>
public static class StateFolder
{
    const int Autosave = SaveFolder.Autosave;

    static string Current => LocalPath.GameStatePath.TrimEnd('/');
    static string Beside(string name) => Path.Combine(Path.GetDirectoryName(Current)!, name);   // it has a folder above
    static string Unfinished => Beside("TempState");
    static string Next => Beside("NextState");
    static string Backup => Beside("Backup");

    /// <summary>Where the saves of a player wait for him.</summary>
    static string PutBy(string playerKey) =>
        Path.Combine(Backup, playerKey == "" ? "nobody" : Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(playerKey)))[..16]);

    /// <summary>He has played on this device before.</summary>
    public static bool Knows(string playerKey) => Directory.Exists(PutBy(playerKey));

    /// <summary>Of the account-wide record that lies in a folder.</summary>
    static Table? RecordIn(string folder)
    {
        try
        {
            return new SaveFolder(folder).File(SaveFile.RecordName).Read();
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    static string OwnerOf(string folder) => RecordIn(folder)?.GetValueOrDefault("playerKey") as string ?? "";

    /// <summary>What opens the account of who has last played here as a guest, by the names of the record. Null while that one plays, and when there is none.</summary>
    public static Table? LastGuest()
    {
        if (!Directory.Exists(Backup)) return null;
        string current = OwnerOf(Current);
        return Directory.GetDirectories(Backup).OrderByDescending(folder => new SaveFolder(folder).File(SaveFile.RecordName).Written).Select(RecordIn)
            .FirstOrDefault(record => record?.GetValueOrDefault("playerKey") is string { Length: > 0 } key && key != current
                && !((LOGIN_TYPES)(record.GetValueOrDefault("loginType") as int? ?? 0)).IsShared());
    }

    /// <summary>
    /// Does one of the following. When anything goes wrong, as on a full disk, the saves stay as they were, and the game can go on.
    /// </summary>
    public static bool Try(Action change)
    {
        try
        {
            if (!GameStateManager.Needed.FinishWrites()) throw new IOException("A game cannot be saved, and would not come along");
            change();
            return true;
        }
        catch (Exception error)
        {
            RuntimeConsole.Exception(error, "putting a folder of saves together");
            PatientFiles.DeleteFolder(Next);
            PatientFiles.DeleteFolder(Unfinished);   // a full disk needs the room
            return false;
        }
    }

    /// <summary>The same player, with a game from elsewhere in the autosave. His other games stay.</summary>
    public static void Update(CloudSave save) => Prepare(Current, Newest(save, RecordIn(Current)), save.Game);

    /// <summary>
    /// Another player, with what he has left here and the game that he brings. Or the same one, who has signed in again. What was played
    /// without any account goes with him.
    /// </summary>
    /// <param name="keys">What opens his account, by the names of the record.</param>
    public static void HandOver(Table keys, CloudSave? save)
    {
        string key = (string)keys["playerKey"]!, former = OwnerOf(Current);   // an account has one
        bool isSame = former == key;
        string own = isSame ? Current : PutBy(key);
        var here = new SaveFolder(Current);
        if (isSame && here.Find(Autosave) is { } last && (!(new GamePlayer(save?.Game).SavedAt > last.SavedAt) || here.PlaceFor(last).Slot == 0)) save = null;   // what is here goes on
        string? ownerless = !isSame && former == "" ? Current : null;
        var record = save is null ? RecordIn(own) : Newest(save, RecordIn(own));
        record ??= new() { ["saveVersion"] = GameData.VersionStamp };
        if (ownerless is not null) Add(record, RecordIn(ownerless), GameData.Reached);
        foreach (var (name, value) in keys) record[name] = value;
        Prepare(own, record, save?.Game, ownerless);
    }

    /// <summary>The account's record is that of this device, unless another one has stored a game since: this one has gone on from what was stored.</summary>
    static Table Newest(CloudSave save, Table? here) =>
        here is not null && new CloudSave(here, null).Time == save.Time ? here : AddCounts(Add(save.Record, here, GameData.Lasting), here);

    /// <summary>Of two numbers that a medal counts the larger one stays. What is counted for a day goes with the missions of that record.</summary>
    static Table AddCounts(Table record, Table? here)
    {
        if (here?.GetValueOrDefault("statsData") is not Table counts) return record;
        if (record.GetValueOrDefault("statsData") is not Table stored) record["statsData"] = stored = [];
        foreach (string medal in Enum.GetNames<TrackedStats_Achievements>())
            if (counts.GetValueOrDefault(medal) is int count && count > (stored.GetValueOrDefault(medal) as int? ?? 0)) stored[medal] = count;
        return record;
    }

    static Table Add(Table record, Table? here, string[] parts)
    {
        foreach (string name in parts)
        {
            if (here?.GetValueOrDefault(name) is not Table { Count: > 0 } more) continue;
            if (record.GetValueOrDefault(name) is not Table part) record[name] = part = [];
            foreach (var (key, value) in more) part.TryAdd(key, value);
        }
        return record;
    }

    /// <summary>An empty folder, as before the first start, which will ask who plays.</summary>
    public static void Clear() => Prepare(null, null, null);

    /// <param name="source">Whose other files come along.</param>
    /// <param name="more">A folder whose games come along, each in a slot that is free.</param>
    static void Prepare(string? source, Table? record, Table? game, string? more = null)
    {
        PatientFiles.DeleteFolder(Unfinished);
        Directory.CreateDirectory(Unfinished);
        Directory.CreateDirectory(Backup);
        if (Directory.Exists(source))
            foreach (string file in Directory.GetFiles(source, KRVBaseUtilities.GameStateFileName + "*").Where(file => !IsReplaced(file)))
                Copy(file, Path.Combine(Unfinished, Path.GetFileName(file)));
        var folder = new SaveFolder(Unfinished);
        if (record is not null) folder.File(SaveFile.RecordName).Write(Json.Write(record));
        if (more is not null) TakeIn(folder, new(more));
        string? news = game is null ? null : PutIntoAutosave(folder, new(game));
        PatientFiles.DeleteFolder(Next);
        Directory.Move(Unfinished, Next);
        if (news is null || GameStateManager.Instance is not { } teller) return;
        teller.TellPlayer("newerSaveFetchedText");   // while the game starts. One that is running ends now: there he has been asked
        teller.TellPlayer(news);
    }

    /// <returns>Where the one is now that was there, if it had to go anywhere.</returns>
    static string? PutIntoAutosave(SaveFolder folder, GamePlayer game)
    {
        var here = folder.Find(Autosave);
        if (here?.IsSameAs(game) == true) return null;
        string? news = here is not null && folder.Keep(here) is { } kept ? SaveGame.TellSlot(here, kept) : null;
        foreach (string file in Directory.GetFiles(Unfinished, KRVBaseUtilities.GameStateFileName + Autosave + "*")) File.Delete(file);   // no copy of another game
        game.Slot = folder.Slots.Where(slot => folder.Find(slot)?.IsEarlierDayOf(game) == true).OrderByDescending(slot => folder.Find(slot)!.SavedAt).FirstOrDefault(Autosave);
        folder.Write(game, Autosave);
        return news;
    }

    static void TakeIn(SaveFolder folder, SaveFolder more)
    {
        var moved = new Dictionary<int, int>();
        foreach (int slot in more.Slots.Order())   // the autosave comes last
        {
            if (more.Find(slot) is not { } game) continue;
            bool isTaken = folder.Slots.Contains(slot);
            if (slot == Autosave)
            {
                game.Slot = moved.GetValueOrDefault(game.Slot, Autosave);
                if (isTaken) folder.Keep(game);
                else folder.Write(game, Autosave);
            }
            else if ((isTaken ? folder.FreeSlot() : slot) is { } free)
            {
                game.Slot = moved[slot] = free;
                folder.Write(game, free);
            }
        }
    }

    /// <summary>What was put together takes its place. Before anything is read at a start.</summary>
    /// <returns>False when a folder cannot be moved, as somebody else has a file of it open: the player keeps the saves that he has.</returns>
    public static bool Finish()
    {
        if (!Directory.Exists(Next)) return true;
        string? former = null;
        try
        {
            if (Directory.Exists(Current))
            {
                string place = PutBy(OwnerOf(Current));
                PatientFiles.DeleteFolder(place);
                Directory.CreateDirectory(Backup);
                PatientFiles.Try(() => Directory.Move(Current, place));
                former = place;
            }
            KeepKeys(RecordIn(Next));
            QLDataContainerManager.SetLoadedSlot(Autosave);
            PatientFiles.Try(() => Directory.Move(Next, Current));   // last, as the next start does all of this again until it has happened
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            RuntimeConsole.Exception(error, "exchanging the folders of saves");
            if (former is not null)
            {
                PatientFiles.Try(() => Directory.Move(former, Current));
                KeepKeys(RecordIn(Current));
            }
            PatientFiles.DeleteFolder(Next);   // or a later start would take him back to it
            return false;
        }
    }

    /// <summary>Those beside the saves open the account that these belong to. Who has signed out must not be taken in again without his games.</summary>
    static void KeepKeys(Table? record)
    {
        Preferences.Current.Delete("rtok");   // the record has the one that counts
        if (record?.GetValueOrDefault("playerKey") is not string { Length: > 0 } player) UtilityBinding.deletePlayerKey();
        else
            UtilityBinding.storePlayerKey(new()
            {
                ["player_key"] = player, ["refresh_token"] = record.GetValueOrDefault("rTok"),
                ["encrypt_key"] = record.GetValueOrDefault("salt"), ["iv_key"] = record.GetValueOrDefault("iv"),
            });
    }

    /// <summary>It is there before its folder takes the place of the old one, or a power cut could leave it empty. The book tells when it was written.</summary>
    static void Copy(string file, string to)
    {
        using (var from = PatientFiles.Try(() => File.OpenRead(file)))
        using (var copy = new FileStream(to, FileMode.CreateNew))
        {
            from.CopyTo(copy);
            copy.Flush(flushToDisk: true);
        }
        File.SetLastWriteTimeUtc(to, File.GetLastWriteTimeUtc(file));
    }

    /// <summary>Also the summaries: the start makes those that are missing.</summary>
    static bool IsReplaced(string file) =>
        Path.GetFileName(file).Split('.')[0][KRVBaseUtilities.GameStateFileName.Length..] is SaveFile.RecordName or SaveFile.SummariesName;
}
