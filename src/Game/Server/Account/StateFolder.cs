using System.Security.Cryptography;
using System.Text;
using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Server;

using Table = Dictionary<string, object?>;

/// <summary>
/// The folder of the player's saves, when it changes its owner or takes over a game from elsewhere. The new one is complete before it takes
/// the place of the old one, and a start after a crash finishes what was begun. The old one is put by, and found again when its owner comes
/// back. Nothing may be writing meanwhile.
/// <para>
/// A game from elsewhere goes on in the autosave. The one that was there gets a slot first, as when another game is opened. Which slot a
/// game had on the other device says nothing here: it gets one of its own, unless one holds an earlier day of the very same game.
/// </para>
/// </summary>
public static class StateFolder
{
    const int Autosave = GameConstants.GAME_AUTOSAVE_SAVE_SLOT;

    /// <summary>Parts of the account's record that only grow: what one device has, the other must not take away.</summary>
    static readonly string[] Lasting =
    [
        "achievementsData", "achievementsClaimedData", "endingsData", "galleryData", "playedScenesData", "global_vars", "unlockedChoicesData", "statsData",
        "gem_transactions", "squire_present_data",
    ];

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

    static string OwnerOf(string folder) => RecordIn(folder)?.GetValueOrDefault("playerKey") as string ?? "";

    /// <summary>The same player, with a game from elsewhere in the autosave. His other games stay.</summary>
    public static void Update(CloudSave save) => Replace(Current, Merge(save.Record, RecordIn(Current)), save.Game);

    /// <summary>Another player, with what he has left here and the game that he brings. Or the same one, who has signed in again.</summary>
    /// <param name="keys">What opens his account, by the names of the record.</param>
    /// <param name="takesGames">Who has played here until now is he, too.</param>
    public static void HandOver(Table keys, CloudSave? save, bool takesGames)
    {
        string key = (string)keys["playerKey"]!, former = OwnerOf(Current);   // an account has one
        bool isSame = former == key;
        string own = isSame ? Current : PutBy(key);
        if (isSame && Find(Current, Autosave) is { } last && (!(new GamePlayer(save?.Game).SavedAt > last.SavedAt) || !HasRoomFor(last))) save = null;   // what is here goes on
        var record = save is null ? RecordIn(own) : Merge(save.Record, RecordIn(own));
        record ??= new() { ["saveVersion"] = GameData.VersionStamp };
        foreach (var (name, value) in keys) record[name] = value;
        Replace(own, record, save?.Game, guest: !isSame && (takesGames || former == "") ? Current : null);
    }

    static bool HasRoomFor(GamePlayer game)
    {
        var taken = SaveFile.Slots().Select(file => file.Slot).ToHashSet();
        return SaveSlots.PlaceFor(game, slot => Find(Current, slot), taken.Where(SaveSlots.IsForPlayers), () => SaveSlots.FirstFree(taken.Contains)).Slot > 0;
    }

    static Table Merge(Table record, Table? here)
    {
        foreach (string name in Lasting)
        {
            if (here?.GetValueOrDefault(name) is not Table { Count: > 0 } more) continue;
            if (record.GetValueOrDefault(name) is not Table part) record[name] = part = [];
            foreach (var (key, value) in more) part.TryAdd(key, value);
        }
        return record;
    }

    /// <summary>An empty folder, as before the first start.</summary>
    public static void Clear() => Replace(null, null, null);

    /// <param name="source">Whose other files come along.</param>
    /// <param name="guest">A folder whose games come along, each in a slot that is free.</param>
    static void Replace(string? source, Table? record, Table? game, string? guest = null)
    {
        Delete(Unfinished);
        Directory.CreateDirectory(Unfinished);
        if (Directory.Exists(source))
            foreach (string file in Directory.GetFiles(source).Where(file => !IsReplaced(file)))
                Copy(file, Path.Combine(Unfinished, Path.GetFileName(file)));
        if (record is not null) File(Unfinished, SaveFile.RecordName).Write(Json.Write(record));
        if (guest is not null) TakeIn(guest);
        if (game is not null) PutIntoAutosave(new(game));
        Delete(Next);
        Directory.Move(Unfinished, Next);
        Finish();
    }

    // ---- Games in the folder that is being made ----

    static GamePlayer? Find(string folder, int slot)
    {
        try
        {
            return GamePlayerHandler.FindPlayer(File(folder, SaveSlots.Text(slot)));
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    static void Write(GamePlayer game, int slot)
    {
        File(Unfinished, SaveSlots.Text(slot)).Write(Json.Write(game.ToDict()));
    }

    static HashSet<int> Taken => [.. SaveFile.Slots(Unfinished).Select(file => file.Slot)];

    static int? FreeSlot() => SaveSlots.FirstFree(Taken.Contains);

    static void PutIntoAutosave(GamePlayer game)
    {
        if (Find(Unfinished, Autosave) is { } here && KeepAutosave(here) is { } kept && GameStateManager.Instance is { } teller)   // while the game starts; else he has been asked
        {
            teller.TellPlayer("newerSaveFetchedText");
            teller.TellPlayer(SaveGame.TellSlot(here, kept));
        }
        foreach (string file in Directory.GetFiles(Unfinished, KRVBaseUtilities.GameStateFileName + SaveSlots.Text(Autosave) + "*")) System.IO.File.Delete(file);   // no copy of another game
        var earlier = Taken.Where(slot => Find(Unfinished, slot)?.IsEarlierDayOf(game) == true);
        game.GetOrigSaveSlot = SaveSlots.Text(earlier.OrderByDescending(slot => Find(Unfinished, slot)?.SavedAt).FirstOrDefault(Autosave));
        Write(game, Autosave);
    }

    /// <returns>Where it is now, if it had to go anywhere.</returns>
    static int? KeepAutosave(GamePlayer game)
    {
        if (SaveSlots.PlaceFor(game, slot => Find(Unfinished, slot), Taken.Where(SaveSlots.IsForPlayers), FreeSlot) is not { IsKept: false, Slot: > 0 and var slot }) return null;
        game.WaitIn(slot);
        Write(game, slot);
        return slot;
    }

    static void TakeIn(string guest)
    {
        var moved = new Dictionary<int, int> { [Autosave] = Autosave };
        foreach (int slot in SaveFile.Slots(guest).Select(file => file.Slot).Order())   // the autosave comes last
        {
            if (Find(guest, slot) is not { } game) continue;
            if (slot == Autosave)
            {
                game.GetOrigSaveSlot = SaveSlots.Text(moved.GetValueOrDefault(SaveSlots.Of(game), Autosave));
                if (Taken.Contains(Autosave)) KeepAutosave(game);
                else Write(game, Autosave);
            }
            else if ((Taken.Contains(slot) ? FreeSlot() : slot) is { } free) Write(game, moved[slot] = free);
        }
    }

    /// <summary>Before anything is read at a start.</summary>
    public static void Finish()
    {
        if (!Directory.Exists(Next)) return;
        if (Directory.Exists(Current))
        {
            string former = PutBy(OwnerOf(Current));
            Delete(former);
            Directory.CreateDirectory(Beside("Backup"));
            Directory.Move(Current, former);
        }
        Preferences.Current.Delete("rtok");   // the record has the one that counts
        QLDataContainerManager.SetLoadedSlot(Autosave);
        Directory.Move(Next, Current);   // last, as the next start does all of this again until it has happened
    }

    /// <summary>It is there before its folder takes the place of the old one, or a power cut could leave it empty.</summary>
    static void Copy(string file, string to)
    {
        using var from = System.IO.File.OpenRead(file);
        using var copy = new FileStream(to, FileMode.CreateNew);
        from.CopyTo(copy);
        copy.Flush(flushToDisk: true);
    }

    /// <summary>Also the summaries: the start makes those that are missing.</summary>
    static bool IsReplaced(string file) =>
        Path.GetFileName(file).Split('.')[0][KRVBaseUtilities.GameStateFileName.Length..] is SaveFile.RecordName or SaveFile.SummariesName;

    static SaveFile File(string folder, string name) => new(Path.Combine(folder, KRVBaseUtilities.GameStateFileName + name), SaveFormat.Sealed);

    static void Delete(string folder)
    {
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
    }
}
