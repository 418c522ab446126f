using KRVBase;

namespace Fallowmere.Core;

/// <summary>
/// The folder that is played in. What waits for the disk counts as written, and the summaries for the book tell which slots are taken.
/// </summary>
public sealed class SavesInUse() : SaveFolder(LocalPath.GameStatePath)
{
    static GameStateManager Files => GameStateManager.Needed;
    static GameData Record => Files.GameData ?? throw new InvalidOperationException("The account-wide record has not been read");

    public override IEnumerable<int> Slots => Record.SavedSlots;

    public override GamePlayer? Find(int slot)
    {
        Files.FinishWrites();
        return Files.FindPlayer(slot, out _);
    }

    /// <summary>By what the book shows of them, so that not all have to be read.</summary>
    protected override IEnumerable<int> SlotsOfDay(GamePlayer game) =>
        base.SlotsOfDay(game).Where(slot => new SaveDataContainer(Record.GetSaveData(slot)!).IsDayOf(game));

    /// <summary>The game of the autosave, which belongs to this slot from now on.</summary>
    public override void Write(GamePlayer game, int slot)
    {
        Files.PersistPlayer(game, slot);
        Files.FinishWrites();   // there before the autosave says so
        Files.PersistPlayer(game, Autosave);
        Record.SetSaveData(slot, new SaveDataContainer(game, DateTime.UtcNow, Record.GetSaveData(Autosave)).ToDict());
        Files.PersistSavesData();
        Files.FinishWrites();   // the record may be that of the running game, which changes
        (Files.GamePlayer as GamePlayer)?.FollowTo(game);
    }

    /// <summary>The game played last, where the player has left it.</summary>
    public GamePlayer? Last => Record.ContainsSaveData(Autosave) ? Find(Autosave) : null;

    /// <summary>Another game is about to take over the autosave.</summary>
    /// <param name="promised">The slot in which it begins.</param>
    public void KeepLast(int promised = 0)
    {
        if (Last is { } game) Keep(game, promised);
    }

    /// <summary>A game that has only been in the autosave gets the first free slot for its own.</summary>
    public void GiveSlot()
    {
        if (Last is { IsAtItsBeginning: false, Slot: Autosave } game && FreeSlot() is { } slot)
        {
            game.WaitIn(slot);
            Write(game, slot);
        }
    }

    /// <summary>The running game has no slot, and none is free.</summary>
    public bool IsFull => Files.GamePlayer is GamePlayer { Slot: Autosave } && FreeSlot() is null;
}
