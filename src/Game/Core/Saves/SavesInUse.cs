using KRVBase;

namespace Fallowmere.Core;

/// <summary>
/// The folder that is played in. What waits for the disk counts as written, and the summaries for the book tell which slots are taken.
/// </summary>
public sealed class SavesInUse() : SaveFolder(LocalPath.GameStatePath)
{
    /// <summary>So many slots are tried before the disk is taken for full.</summary>
    const int Tries = 4;

    static GameStateManager Files => GameStateManager.Needed;
    static GameData Record => Files.GameData ?? throw new InvalidOperationException("The account-wide record has not been read");

    public override IEnumerable<int> Slots => Record.SavedSlots;

    public override GamePlayer? Find(int slot) => Files.FindPlayer(slot, out _);

    /// <summary>By what the book shows of them, so that not all have to be read.</summary>
    protected override IEnumerable<int> SlotsOfDay(GamePlayer game) =>
        base.SlotsOfDay(game).Where(slot => new SaveDataContainer(Record.GetSaveData(slot)!).IsDayOf(game));

    /// <summary>
    /// The game as it is now, at once. When its slot cannot be written a free one takes it, and the player is told; when none can, it waits
    /// as it is until the disk takes it.
    /// </summary>
    public override int Write(GamePlayer game, int slot, int promised = 0)
    {
        string day = Json.Write(game.ToDict());
        int place = FreeSlots(promised).Prepend(slot).Distinct().Take(Tries).FirstOrDefault(place => TryWrite(day, place));
        if (place == 0) Files.Unwritten[place = slot] = day;
        else if (Files.Unwritten.Remove(slot) && place != slot) ShowAgain(slot);
        if (place != slot) Files.TellPlayer(LocalizationService.GetLocalizedText("slotRefusesText", slot, game.PlayerName ?? "", game.Date.GetMomentString(), place));
        Record.SetSaveData(place, new SaveDataContainer(game, DateTime.UtcNow).ToDict());
        Files.PersistSavesData();
        return place;
    }

    /// <returns>False when the disk refuses.</returns>
    internal static bool TryWrite(string day, int slot)
    {
        try
        {
            SaveFile.Slot(slot).Write(day);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            RuntimeConsole.Error($"Slot {slot} could not be written: {error.Message}");
            SaveFile.Slot(slot).GiveUp();
            return false;
        }
    }

    /// <summary>The book has shown a day that has not got here.</summary>
    void ShowAgain(int slot)
    {
        if (Files.FindPlayer(slot, out var problem) is { } game) Record.SetSaveData(slot, new SaveDataContainer(game, SaveFile.Slot(slot).Written).ToDict());
        else if (problem is null) Record.RemoveSaveData(slot);
    }

    /// <summary>Days that no slot has taken yet.</summary>
    /// <param name="promised">To another game.</param>
    internal void WriteAgain(int promised = 0)
    {
        foreach (var (slot, day) in Files.Unwritten.ToArray()) Write(new(Json.Read(day)), slot, promised);
    }

    /// <summary>The game played last, where the player has left it.</summary>
    public GamePlayer? Last => Record.ContainsSaveData(Autosave) ? Find(Autosave) : null;

    /// <summary>The same game, which has got another slot.</summary>
    static void PutIntoAutosave(GamePlayer last)
    {
        Files.PersistPlayer(last);
        (Files.GamePlayer as GamePlayer)?.FollowTo(last);
    }

    /// <summary>Another game is about to take over the autosave.</summary>
    /// <param name="promised">The slot in which it begins.</param>
    /// <returns>False while a day waits for the disk. It would be lost if the game ended now.</returns>
    public bool KeepLast(int promised = 0)
    {
        WriteAgain(promised);
        if (Last is { } game && Keep(game, promised) is not null) PutIntoAutosave(game);
        return Files.Unwritten.Count == 0;
    }

    /// <summary>A game that has only been in the autosave gets the first free slot for its own.</summary>
    public void GiveSlot()
    {
        if (Last is not { IsAtItsBeginning: false, Slot: Autosave } game || FreeSlot() is not { } slot) return;
        game.WaitIn(slot);
        game.Slot = Write(game, slot);
        PutIntoAutosave(game);
    }

    /// <summary>The running game has no slot, and none is free.</summary>
    public bool IsFull => Files.GamePlayer is GamePlayer { Slot: Autosave } && FreeSlot() is null;
}
