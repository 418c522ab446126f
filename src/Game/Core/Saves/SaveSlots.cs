using System.Globalization;

namespace Fallowmere.Core;

/// <summary>Which slots there are, and where a game goes. The same for the saves in use and for folders of them that are put together.</summary>
static class SaveSlots
{
    /// <summary>More than a save screen shows, so that there always is room for a game that another one follows.</summary>
    public const int First = 1, Last = 999;

    const int Autosave = GameConstants.GAME_AUTOSAVE_SAVE_SLOT;

    /// <param name="Slot">0 when all are taken.</param>
    /// <param name="IsKept">There is nothing to write.</param>
    public readonly record struct Place(int Slot, bool IsKept);

    public static bool IsForPlayers(int slot) => slot is >= First and <= Last;

    /// <summary>A file or a summary of any other number is somebody's experiment: it stays where it is, and no screen counts up to it.</summary>
    public static bool Exists(int slot) => IsForPlayers(slot) || slot == Autosave;

    public static string Text(int slot) => slot.ToString(CultureInfo.InvariantCulture);

    /// <summary>The player's own slot that a game is kept in, or else the autosave.</summary>
    public static int Of(GamePlayer? game) => int.TryParse(game?.GetOrigSaveSlot, CultureInfo.InvariantCulture, out int slot) && IsForPlayers(slot) ? slot : Autosave;

    public static int? FirstFree(Func<int, bool> isTaken) => Enumerable.Range(First, Last).FirstOrDefault(slot => !isTaken(slot)) is > 0 and var free ? free : null;

    /// <summary>
    /// Where the game of the autosave goes when another one takes over. Its own slot serves when that is no day that the player has kept:
    /// when it holds no more than the start of the game, or has only been where the game waited before.
    /// </summary>
    /// <param name="others">Slots that may hold the very same: who opens a day twice, reads the same morning twice.</param>
    /// <param name="promised">To another game.</param>
    public static Place PlaceFor(GamePlayer game, Func<int, GamePlayer?> find, IEnumerable<int> others, Func<int?> free, int promised = 0)
    {
        int own = Of(game);
        var day = own == Autosave ? null : find(own);
        if (day?.IsSameAs(game) ?? (own == Autosave && game.IsAtItsBeginning)) return new(own, IsKept: true);
        if (others.Where(slot => slot != promised).FirstOrDefault(slot => find(slot)?.IsSameAs(game) == true) is > 0 and var same) return new(same, IsKept: true);
        bool isOwn = own != Autosave && own != promised && (day is null or { IsAtItsBeginning: true } || day.IsWaiting && day.IsEarlierDayOf(game));
        return new(isOwn ? own : free() ?? 0, IsKept: false);
    }
}
