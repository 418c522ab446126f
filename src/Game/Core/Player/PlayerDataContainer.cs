using System.Globalization;
using Fallowmere.Campaign;
using Fallowmere.Shell;
using Fallowmere.Town;

namespace Fallowmere.Core;

/// <summary>The squire, where he is, and whether he has overslept: the section "mcData".</summary>
public sealed class PlayerDataContainer : DataContainerBase<PlayerDataContainer>
{
    static readonly PlayerStats[] AllStats = Enum.GetValues<PlayerStats>();

    /// <summary>Stored states of tappable things in a place, by name. Cleared each day, not saved.</summary>
    [NotAuthored] public Dictionary<string, bool> animPrefsList = [];

    /// <summary>A new game begins like a slot that has never been saved.</summary>
    public PlayerDataContainer() => Load(GamePlayer.RunDefaultStateScript().MCData);

    public MCData MCData { get; } = new();

    public string SquireName { get => MCData.CharacterName; set => MCData.CharacterName = value; }
    public bool IsOversleep { get; set; }

    public TownLocations LastPlayerTownLocation { get; private set; }
    public SpecificLocations LastPlayerSpecificLocation { get; private set; }

    public void SetPlayerLocation(TownLocations location) => LastPlayerTownLocation = location;
    public void SetPlayerLocation(SpecificLocations location) => LastPlayerSpecificLocation = location;

    // Stats

    public int StrValue => MCData.StrengthStat.Level;
    public int IntValue => MCData.IntelligenceStat.Level;
    public int ChaValue => MCData.CharismaStat.Level;

    public int AvarageStat => MCData.GetAverage();
    public float AvarageStatFloat => MCData.GetAverageFloat();

    public PlayerStat GetStat(PlayerStats stat) => MCData.GetStat(stat);
    public string GetStatExpProgressString(PlayerStats stat) => MCData.GetExpProgressString(stat);

    /// <summary>The squire's part in a stat of the battles.</summary>
    public float GetCalculatedStat(CharacterStat stat) => stat switch
    {
        CharacterStat.Strength => StrValue,
        CharacterStat.Intelligence => IntValue,
        CharacterStat.Charisma => ChaValue,
        CharacterStat.GoldLootRate => 100,
        _ => 0,
    };

    public void TrainStat(PlayerStats stat, int mod)
    {
        RuntimeConsole.Log($"{SquireName} is training {stat} by {mod}");
        GetStat(stat).AddExp(mod);
    }

    // Gold. The sign of an amount does not count.

    public int Gold => MCData.Gold;

    public void AddGold(int val) => ModifyGold(Math.Abs((long)val));

    /// <summary>With too little gold nothing is taken, and the player is told.</summary>
    public void RemoveGold(int val)
    {
        long price = Math.Abs((long)val);
        if (Gold < price) PopupService.Instance?.ShowNotEnoughCoins(false);
        else ModifyGold(-price);
    }

    void ModifyGold(long amount) => MCData.Gold = (int)Math.Min(Gold + amount, int.MaxValue);

    // Saves

    public override string? SaveSection => "mcData";

    public override void OverrideInstance() => Instance = this;

    public override void Load(Dictionary<string, object?>? section)
    {
        if (section is null) return;
        SquireName = (string)section[GameConstants.PLAYER_NAME]!;
        foreach (PlayerStats stat in AllStats)
        {
            GetStat(stat).Level = (int)section[$"{stat}"]!;
            GetStat(stat).CurrentExp = Number(section[$"{stat}_EXP"]);
        }
        MCData.Gold = Number(section["GOLD"]);
        IsOversleep = (int)section[GameConstants.IS_OVERSLEEP]! == 1;
        if (section.TryGetValue("SpecificLocation", out object? place)) LastPlayerSpecificLocation = (SpecificLocations)Number(place);
    }

    public override Dictionary<string, object?> ToDict()
    {
        var section = new Dictionary<string, object?> { [GameConstants.PLAYER_NAME] = SquireName };
        foreach (PlayerStats stat in AllStats)
        {
            section[$"{stat}"] = GetStat(stat).Level;
            section[$"{stat}_EXP"] = GetStat(stat).CurrentExp;
        }
        section["GOLD"] = Gold;
        section[GameConstants.IS_OVERSLEEP] = IsOversleep ? 1 : 0;
        section["SpecificLocation"] = (int)LastPlayerSpecificLocation;
        return section;
    }

    // Earlier versions saved some numbers as texts.
    static int Number(object? value) => int.Parse(Convert.ToString(value, CultureInfo.InvariantCulture)!, CultureInfo.InvariantCulture);
}
