using System.Globalization;
using Fallowmere.Town;
using KRVBase;

namespace Fallowmere.Core;

using Table = Dictionary<string, object?>;

/// <summary>One play-through: the content of a save slot. Each section belongs to the data container that fills it.</summary>
public sealed class GamePlayer : Player
{
    public GamePlayer() { }

    /// <summary>From the content of its file. An empty one for null.</summary>
    public GamePlayer(Table? content)
    {
        if (content is not null) FromDict(new(content));
    }

    readonly Dictionary<string, Table?> sections = SlotSection.All.ToDictionary(section => section.Name, _ => (Table?)null);

    public Table? DateData { get => sections["dateData"]; set => sections["dateData"] = value; }
    public Table? CalendarData { get => sections["calendarData"]; set => sections["calendarData"] = value; }
    public Table? ShopsData { get => sections["shopsData"]; set => sections["shopsData"] = value; }
    public Table? MCData { get => sections["mcData"]; set => sections["mcData"] = value; }
    public Table? RelationshipData { get => sections["relationshipData"]; set => sections["relationshipData"] = value; }
    public Table? VNVariableData { get => sections["vnVariableData"]; set => sections["vnVariableData"] = value; }
    public Table? FarmableItemData { get => sections["farmableItemData"]; set => sections["farmableItemData"] = value; }
    public Table? EnergyData { get => sections["energyData"]; set => sections["energyData"] = value; }
    public Table? AdCountData { get => sections["adCountData"]; set => sections["adCountData"] = value; }

    /// <summary>A section by its name in the file.</summary>
    public Table? this[string section]
    {
        get => sections[section];
        set => sections[section] = value;
    }

    public int TutorialPhase { get; set; }
    public int Difficulty { get; set; } = 1;
    public int NewGamePlusCount { get; set; }

    /// <summary>Index of the last cleared campaign stage; -1 for none.</summary>
    public int CampaignClearedStages { get; set; }

    /// <summary>Stamp of the version that started this play-through.</summary>
    public string? FirstSaveVer { get; set; } = "";

    /// <summary>The slot as the file has it.</summary>
    public string? GetOrigSaveSlot { get; private set; }

    /// <summary>The player's own slot that it is kept in, or else the autosave.</summary>
    public int Slot
    {
        get => int.TryParse(GetOrigSaveSlot, CultureInfo.InvariantCulture, out int slot) && SaveFolder.IsForPlayers(slot) ? slot : SaveFolder.Autosave;
        set => GetOrigSaveSlot = value.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Stamp of the version that wrote it last.</summary>
    public string? saveVersion { get; internal set; }

    /// <summary>This version would lose what it does not know of.</summary>
    public bool IsFromNewerVersion => GameData.isVersionHigher(saveVersion ?? "", GameData.GAME_VERSION);

    /// <summary>Parts that only a newer version knows.</summary>
    Table unknown = [];

    /// <summary>Unix time in milliseconds. Of two records of a game the later is the newer one, also when the clock was set back.</summary>
    public long SavedAt
    {
        get => GetData("savedAt") is int or long ? Convert.ToInt64(GetData("savedAt"), CultureInfo.InvariantCulture) : 0;
        set => SetData("savedAt", value);
    }

    /// <summary>When each day was kept that this game has come from.</summary>
    string KeptDays
    {
        get => GetData("keptDays") as string ?? "";
        set => SetData("keptDays", value);
    }

    /// <summary>Its slot was not the player's choice: no day that he has kept, but where the game waits for him.</summary>
    internal bool IsWaiting
    {
        get => GetData("isWaiting") is true;
        private set => SetData("isWaiting", value);
    }

    /// <summary>From now on it is kept there. What was kept before stays where it is, as a day of its own.</summary>
    internal void MoveTo(int slot) => (Slot, KeptDays, IsWaiting) = (slot, "", false);

    /// <summary>The player keeps it in its slot.</summary>
    internal void NoteKeptDay() => (KeptDays, IsWaiting) = ($"{KeptDays} {SavedAt}".TrimStart(), false);

    /// <summary>It gives way to another game.</summary>
    internal void WaitIn(int slot)
    {
        if (slot != Slot) MoveTo(slot);
        NoteKeptDay();
        IsWaiting = true;
    }

    /// <summary>The same game, which another record holds, has been moved.</summary>
    internal void FollowTo(GamePlayer game) => (Slot, KeptDays, IsWaiting) = (game.Slot, game.KeptDays, game.IsWaiting);

    /// <summary>It has gone on from there, perhaps on another device.</summary>
    internal bool IsEarlierDayOf(GamePlayer game) => SavedAt > 0 && game.KeptDays.Split(' ').Contains(SavedAt.ToString(CultureInfo.InvariantCulture));

    /// <summary>The same game at a later time. One that has begun in the slot of another has not gone on from there, whatever the clocks say.</summary>
    internal bool IsLaterThan(GamePlayer game) => SavedAt > game.SavedAt && KeptDays.StartsWith(game.KeptDays, StringComparison.Ordinal);

    // ---- How it was read ----

    /// <summary>Null for one that has never been in a file.</summary>
    public SaveFile? File { get; init; }

    /// <summary>The last save is damaged, and this is the one before.</summary>
    public bool IsOlder { get; init; }

    /// <summary>Names of what could not be used.</summary>
    public IReadOnlyCollection<string> LostParts { get; init; } = [];

    // ---- Content ----

    public string? PlayerName
    {
        get => MCData?.GetValueOrDefault(GameConstants.PLAYER_NAME) as string;
        set => (MCData ??= [])[GameConstants.PLAYER_NAME] = value;
    }

    /// <summary>-1 when the record holds no date.</summary>
    public int GetDateMonth => DateData?.GetValueOrDefault("Month") as int? ?? -1;
    public int GetDateDay => DateData?.GetValueOrDefault("Day") as int? ?? -1;

    /// <summary>As the player reads it.</summary>
    public MedivalDateTime Date => new(Math.Max(0, GetDateMonth), Math.Max(0, GetDateDay), Math.Max(0, DateData?.GetValueOrDefault("Hour") as int? ?? 6),
        Math.Max(0, DateData?.GetValueOrDefault("Minute") as int? ?? 0));

    /// <summary>Nothing has been played yet but the first scenes, which would begin again.</summary>
    public bool IsAtItsBeginning =>
        TutorialPhase == 0 && GetDateMonth <= 0 && GetDateDay <= 0 && VNVariableData?.GetValueOrDefault(TownController.ReachedTown) is not "1";

    /// <summary>The record of a slot that has never been saved.</summary>
    public static GamePlayer RunDefaultStateScript()
    {
        var player = new GamePlayer { CampaignClearedStages = -1 };
        foreach (var (name, _) in SlotSection.All)
            if (name is not ("choicesData" or "farmableItemData" or "todayData" or "campaignData")) player.sections[name] = [];
        player.DateData = new() { ["Month"] = 0, ["Day"] = 0 };
        player.MCData = new()
        {
            [GameConstants.PLAYER_NAME] = "Squire",
            ["STRENGTH"] = 1,
            ["INTELIGENCE"] = 1,
            ["CHARISMA"] = 1,
            ["STRENGTH_EXP"] = 0,
            ["INTELIGENCE_EXP"] = 0,
            ["CHARISMA_EXP"] = 0,
            [GameConstants.IS_OVERSLEEP] = 0,
            ["GOLD"] = 1000,
        };
        return player;
    }

    public Table? GetShop(string key) => ShopsData?.GetValueOrDefault(key) as Table;
    public void SetShop(string key, Table shop) => (ShopsData ??= [])[key] = shop;

    /// <summary>Free-form values that any subsystem may keep in the slot.</summary>
    public object? GetData(string? key) => string.IsNullOrEmpty(key) ? null : sections["otherData"]?.GetValueOrDefault(key);

    public void SetData(string? key, object? value)
    {
        if (!string.IsNullOrEmpty(key)) (sections["otherData"] ??= [])[key] = value;
    }

    public override Table ToDict()
    {
        var info = new Table { ["origSaveSlot"] = GetOrigSaveSlot, ["saveVersion"] = saveVersion ?? GameData.VersionStamp };
        foreach (var (name, _) in SlotSection.All)
            if (sections[name] is { } section) info[name] = section;
        info["campaignClearedStages"] = CampaignClearedStages;
        info["tutorialPhase"] = TutorialPhase;
        info["newGamePlusCounter"] = NewGamePlusCount;
        info["difficulty"] = Difficulty;
        info["firstSaveVer"] = FirstSaveVer;
        foreach (var (name, part) in unknown) info[name] = part;
        return info;
    }

    /// <summary>Nothing has been played between the two.</summary>
    public bool IsSameAs(GamePlayer other) => Played() == other.Played();

    string Played()
    {
        var all = ToDict();
        foreach (string part in (string[])["origSaveSlot", "saveVersion", "todayData"]) all.Remove(part);   // the last one follows from the others
        all["otherData"] = (sections["otherData"] ?? []).Where(entry => entry.Key is not ("savedAt" or "keptDays" or "isWaiting")).ToDictionary();
        all["farmableItemData"] = (FarmableItemData ?? []).Where(item => item.Value?.ToString() != bool.TrueString).ToDictionary();   // older games lack what is new in town, and it is there
        return Json.Write(all.Where(part => part.Value is not Table { Count: 0 }).ToDictionary());   // older games lack some parts that are empty now
    }

    public override void FromDict(DictionaryExtended info)
    {
        if (!SlotSection.AreIn(info)) throw new InvalidDataException("This is no saved game");
        GetOrigSaveSlot = info.Get<string>("origSaveSlot");
        saveVersion = info.Get<string>("saveVersion");
        foreach (var (name, _) in SlotSection.All) sections[name] = info.Get<Table>(name);
        CampaignClearedStages = info.Get<int>("campaignClearedStages");
        TutorialPhase = info.Get<int>("tutorialPhase");
        NewGamePlusCount = info.Get<int>("newGamePlusCounter");
        Difficulty = info.Get<int?>("difficulty") ?? 1;
        FirstSaveVer = info.Get<string>("firstSaveVer");
        unknown = [];
        unknown = info.Except(ToDict().Keys.Concat(SlotSection.All.Select(section => section.Name)));
    }
}
