using KRVBase;

namespace Fallowmere.Campaign;

/// <summary>A battle: its waves, and what it pays.</summary>
public sealed class CampaignStage
{
    public string name = "", description = "";

    /// <summary>Where it is fought: a picture of the bundle "battlefields".</summary>
    public string place = "";

    public int victoryGold, defeatGold;
    public List<EnemyWave> waves = [];
    public List<ItemReward> items = [];

    public Sprite? Picture => Resources.Find<Sprite>("battlefields/" + place);
}

public sealed class EnemyWave
{
    /// <summary>Empty for the usual music.</summary>
    public string bgm = "";

    /// <summary>One for each place in the field.</summary>
    public List<Unit> units = [];

    public bool HasBoss => units.Exists(unit => GameLoader.Instance.CampaignMapDataParser.GetMob(unit.mobID) is { isBoss: 1 });
}

public sealed class Unit
{
    /// <summary>0 leaves the place empty.</summary>
    public int mobID;

    /// <summary>1: players must guess how much it has left.</summary>
    public int hideHP;
}

/// <summary>What the squire brings home from a victory.</summary>
public sealed class ItemReward
{
    public int itemID, quantity = 1;
}
