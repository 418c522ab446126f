using System.Globalization;
using KRVBase;

namespace Fallowmere.Core;

/// <summary>
/// A folder of saved games: what lies in its slots, and where a game goes that gives way to another one. The saves in use know some of it
/// without their files (<see cref="SavesInUse"/>); otherwise they are a folder like those that are put together.
/// </summary>
public class SaveFolder(string path)
{
    /// <summary>More than a save screen shows, so that there always is room for a game that another one follows.</summary>
    const int MostSlots = 999;

    public const int Autosave = GameConstants.GAME_AUTOSAVE_SAVE_SLOT;

    /// <param name="Slot">0 when all are taken.</param>
    /// <param name="IsKept">There is nothing to write.</param>
    public readonly record struct Place(int Slot, bool IsKept);

    public static bool IsForPlayers(int slot) => slot is >= 1 and <= MostSlots;

    /// <summary>A file or a summary of any other number is somebody's experiment: it stays where it is, and no screen counts up to it.</summary>
    public static bool Exists(int slot) => IsForPlayers(slot) || slot == Autosave;

    /// <summary>A file of the game's own, by what follows the name that all of them have.</summary>
    public SaveFile File(string name) => new(Path.Combine(path, KRVBaseUtilities.GameStateFileName + name), SaveFormat.Sealed);

    /// <summary>In which a game is kept.</summary>
    public virtual IEnumerable<int> Slots => SaveFile.Slots(path).Select(file => file.Slot);

    /// <summary>Null when there is none, or a damaged one.</summary>
    public virtual GamePlayer? Find(int slot)
    {
        try
        {
            return GamePlayerHandler.FindPlayer(File(Text(slot)));
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    /// <param name="promised">To another game.</param>
    /// <returns>The slot that has taken it.</returns>
    public virtual int Write(GamePlayer game, int slot, int promised = 0)
    {
        File(Text(slot)).Write(Json.Write(game.ToDict()));
        return slot;
    }

    static string Text(int slot) => slot.ToString(CultureInfo.InvariantCulture);

    /// <param name="promised">To another game.</param>
    protected IEnumerable<int> FreeSlots(int promised) => Enumerable.Range(1, MostSlots).Except(Slots.Append(promised));

    /// <returns>Null when all are taken.</returns>
    public int? FreeSlot(int promised = 0) => FreeSlots(promised).FirstOrDefault() is > 0 and var free ? free : null;

    /// <summary>Slots that may hold this very day.</summary>
    protected virtual IEnumerable<int> SlotsOfDay(GamePlayer game) => Slots.Where(IsForPlayers);

    /// <summary>
    /// Where the game of the autosave goes when another one takes over. Its own slot serves when that is no day that the player has kept:
    /// when it holds no more than the start of the game, or has only been where the game waited before. Who opens a day twice reads the
    /// same morning twice, and needs no slot for it.
    /// </summary>
    /// <param name="promised">To another game.</param>
    public Place PlaceFor(GamePlayer game, int promised = 0)
    {
        int own = game.Slot;
        var day = own == Autosave ? null : Find(own);
        if (day?.IsSameAs(game) ?? (own == Autosave && game.IsAtItsBeginning)) return new(own, IsKept: true);
        if (SlotsOfDay(game).FirstOrDefault(slot => slot != promised && Find(slot)?.IsSameAs(game) == true) is > 0 and var same) return new(same, IsKept: true);
        bool isOwn = own != Autosave && own != promised && (day is null ? !Slots.Contains(own) : day.IsAtItsBeginning || day.IsWaiting && day.IsEarlierDayOf(game));
        return new(isOwn ? own : FreeSlot(promised) ?? 0, IsKept: false);
    }

    /// <summary>A game that gives way to another one waits in a slot, if it holds anything that no slot does.</summary>
    /// <param name="promised">To the other game.</param>
    /// <returns>Where it waits, if it had to go anywhere.</returns>
    public int? Keep(GamePlayer game, int promised = 0)
    {
        if (PlaceFor(game, promised) is not { IsKept: false, Slot: > 0 and var slot }) return null;
        game.WaitIn(slot);
        return game.Slot = Write(game, slot, promised);
    }
}
