using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Tutorial;
using KRVBase;

namespace Fallowmere.Core;

// From the record of a slot into the containers, and back.
public sealed partial class QLDataContainerManager
{
    /// <summary>In the order in which they are loaded.</summary>
    readonly List<SavedContainer> saved = [];

    /// <param name="Start">What it held before the first game, as text, so that nothing can change it.</param>
    sealed record SavedContainer(string Section, IDataContainer Container, string Start);

    void RegisterSections()
    {
        saved.Clear();
        foreach (var container in dataContainers.Where(container => container.SaveSection is not null).OrderBy(container => SlotSection.Of(container).Loads))
        {
            string section = SlotSection.Of(container).Name;
            if (saved.Exists(other => other.Section == section)) throw new InvalidOperationException($"Two containers save into '{section}'");
            saved.Add(new(section, container, Json.Write(container.ToDict())));
        }
    }

    /// <summary>What of the game last opened is not as it was left: the names of its parts in the file, and whether an older copy serves.</summary>
    readonly List<string> lostParts = [];
    bool isOlder;

    /// <summary>
    /// The way into a saved game, from any screen: the autosave goes on where the player left it, a slot opens the day that it shows. What
    /// is damaged or gone is told; where there is no game to open, the player stays where he is.
    /// </summary>
    /// <param name="then">Goes there, usually by <see cref="SetUpGame"/>.</param>
    public void OpenGame(int slot, Action then)
    {
        try
        {
            if (slot == GameConstants.GAME_AUTOSAVE_SAVE_SLOT) GameLoader.Instance.ContinueGame();
            else GameLoader.Instance.OpenSlot(slot);
            ManualLoad();
        }
        catch (NewerSaveException)
        {
            Tell(null, "newerSaveText");
            return;
        }
        catch (Exception error) when (error is InvalidDataException or FileNotFoundException or HeldSaveException)
        {
            RuntimeConsole.Exception(error, $"opening slot {slot}");
            if (error is FileNotFoundException)
            {
                GameUtility.GetGameData()?.RemoveSaveData(slot);
                if (slot == GameConstants.GAME_AUTOSAVE_SAVE_SLOT) GameUtility.GetGameData()?.RemoveSaveData(LoadedSlot);   // was looked at, too
                GameStateManager.Instance?.PersistSavesData();
            }
            Tell(null, error is FileNotFoundException ? "goneSaveText" : error is HeldSaveException ? "heldSaveText" : "damagedSaveText");
            return;
        }
        if (lostParts.Count == 0 && !isOlder) KeptDayRewards.CatchUp(slot);   // a damaged slot stays as it is
        string[] lost = [.. lostParts.Select(part => "part_" + part).Select(key => (key, text: LocalizationService.GetLocalizedText(key)))
            .Where(part => part.text != part.key).Select(part => part.text)];   // the rest is nothing that a player would know of
        if (lost.Length > 0) Tell(then, "lostPartsText", string.Join(", ", lost));
        else if (isOlder) Tell(then, "olderSaveText");
        else then();
    }

    static void Tell(Action? then, string text, string about = "")
    {
        if (PopupService.Instance is { } popups) popups.ShowConfirmationPopup(then, LocalizationService.GetLocalizedText(text), about);
        else then?.Invoke();
    }

    /// <summary>
    /// Fills the containers from the record that <see cref="GameLoader.LoadGame"/> has opened. A section that cannot be read comes from the
    /// copy of the save, or else is as at the start of a game.
    /// </summary>
    public void ManualLoad()
    {
        var record = GameUtility.GetGamePlayer();
        RestoreStart();   // containers keep what a section lacks, and that must not be the last game's
        currentTutorialPhase = (TUTORIAL_PHASES)record.TutorialPhase;
        CurrentDifficulty = (DIFFICULTIES)record.Difficulty;
        GameSaveVer = record.FirstSaveVer ?? "";
        isOlder = record.IsOlder;
        lostParts.Clear();
        lostParts.AddRange(record.LostParts.Where(part => !saved.Exists(section => section.Section == part)));
        Dictionary<string, object?>? copy = null;
        foreach (var (section, container, start) in saved)
        {
            if (!record.LostParts.Contains(section) && (record[section] is not { Count: > 0 } content || Load(section, container, content))) continue;
            copy ??= record.File?.ReadCopy() ?? [];
            if (copy.GetValueOrDefault(section) is Dictionary<string, object?> { Count: > 0 } older && Load(section, container, older)) isOlder = true;
            else
            {
                container.Load(Json.Read(start));
                lostParts.Add(section);
            }
        }
    }

    static bool Load(string section, IDataContainer container, Dictionary<string, object?> content)
    {
        try
        {
            container.Load(content);
            return true;
        }
        catch (Exception error)
        {
            RuntimeConsole.Exception(error, "reading the section " + section);
            return false;
        }
    }

    void RestoreStart()
    {
        foreach (var container in dataContainers.Where(container => container.SaveSection is null)) container.Load(null);
        foreach (var (_, container, start) in saved) container.Load(Json.Read(start));
        if (TimeDataContainer.Instance is { } time) time.IsDayEnded = false;
    }

    /// <summary>Takes everything into the record of a play-through.</summary>
    internal void Fill(GamePlayer record)
    {
        foreach (var (section, container, _) in saved) record[section] = container.ToDict();
        record.SavedAt = StampAfter(record.SavedAt, GameLoop.Current.Host.Now.ToUnixTimeMilliseconds());
        record.TutorialPhase = (int)currentTutorialPhase;
        record.Difficulty = (int)CurrentDifficulty;
        record.FirstSaveVer = GameSaveVer;
        record.saveVersion = GameData.VersionStamp;
    }

    /// <summary>Where the clock was set back it goes on from the last stamp, and by chance: two ways on from the same day must differ.</summary>
    static long StampAfter(long last, long now) => now > last ? now : last + (last - now < 1000 ? 1 : Random.Shared.Next(1, 60_000));
}
