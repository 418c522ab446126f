using Fallowmere.Core;

namespace Fallowmere.Campaign;

/// <summary>What came of a battle, and how its gold is shared.</summary>
public sealed class CampaignResult
{
    public const float KING_DUE = .5f, INCOME_TAX = .3f, WELLFARE = .1f, KNIGHT_CUT = .0975f, SQUIRE_CUT = .0025f;

    public int stageID = -1, waveCleared = -1;
    public bool isVictory;

    /// <summary>The squire has given up. That is a defeat too.</summary>
    public bool isRetreat;

    /// <summary>Paid for the mission, and found on the field.</summary>
    public int fixedGold, goldLooted;
    public List<ItemObject> items = [];

    /// <summary>The story that follows and pays it: folder "/" scene. Who leaves it begins it again. Empty for the payment alone.</summary>
    public string story = "";

    // Single precision and cut off, as the rules of the payout have it.
    float Total => fixedGold + goldLooted;

    public int SquireShare => (int)(Total * SQUIRE_CUT);
    public int KnightShare => (int)(Total * KNIGHT_CUT);
    public int TaxShare => (int)(Total * INCOME_TAX);
    public int WelfareShare => (int)(Total * WELLFARE);

    /// <summary>The king takes what is left.</summary>
    public int KingShare => (int)Total - TaxShare - WelfareShare - KnightShare - SquireShare;

    public Dictionary<string, object?> ToDict() => new()
    {
        ["stageID"] = stageID, ["waveCleared"] = waveCleared, ["isVictory"] = isVictory, ["isRetreat"] = isRetreat,
        ["fixedGold"] = fixedGold, ["goldLooted"] = goldLooted, ["items"] = ListSection.Write(items, item => item.ToDict()), ["story"] = story,
    };

    public static CampaignResult FromDict(Dictionary<string, object?> info) => new()
    {
        stageID = (int)info["stageID"]!, waveCleared = (int)info["waveCleared"]!, isVictory = (bool)info["isVictory"]!, isRetreat = (bool)info["isRetreat"]!,
        fixedGold = (int)info["fixedGold"]!, goldLooted = (int)info["goldLooted"]!,
        items = [.. ListSection.Read((Dictionary<string, object?>?)info["items"], ItemObject.FromDict)], story = (string)info["story"]!,
    };
}
