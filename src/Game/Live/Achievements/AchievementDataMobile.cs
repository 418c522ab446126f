using System.Globalization;
using Fallowmere.Campaign;
using Fallowmere.Core;

namespace Fallowmere.Live;

/// <summary>All achievements; the place in the list is the id.</summary>
public sealed class AchievementDataMobile
{
    public List<AchievementMobile> achievements = [];
}

public sealed class AchievementMobile : IBoardNotice
{
    public string id = "", name = "", description = "", image = "";
    public Rewards rewards = new();

    /// <summary>0 when the id is no number.</summary>
    public int GetID => int.TryParse(id, CultureInfo.InvariantCulture, out int number) ? number : 0;

    // ---- For the player ----

    static GameData? Record => GameUtility.GetGameData();

    public bool Unlocked => Record?.IsAchievementUnlocked(id) == true;
    public bool Claimed => Record?.IsAchievementClaimed(id) == true;
    public bool Claimable => Unlocked && !Claimed;

    /// <summary>A medal. Until it has been earned nobody knows what is on it.</summary>
    public Sprite? Icon => Resources.Find<Sprite>($"{AssetBundleConstants.SPRITENV_ASSETS}/{(Unlocked ? image : "Lock")}");

    /// <summary>Of the number that it takes; where each game counts for itself, that of the present one.</summary>
    public int Progress => CampaignAchievementManager.InThisGame(GetID) ?? AchievementService.Instance?.GetAchievementProgress(GetID) ?? 0;
    public int Threshold => AchievementService.Instance?.GetAchievementThreshold(GetID) ?? 1;
    public IReadOnlyList<RewardObject> RewardList => rewards.ToList();

    public string Title => LocalizationService.GetXMLLocalizedText("ACHIEVEMENT_" + image);
    public string Description => LocalizationService.GetXMLLocalizedText("ACHIEVEMENT_DESC_" + image);
}

/// <summary>Each may be missing.</summary>
public sealed class Rewards
{
    public RewardsEnergy? energy;
    public RewardsGems? gems;
    public RewardsGold? gold;
    public List<RewardsItem> item = [];

    public IReadOnlyList<RewardObject> ToList()
    {
        var currencies = new[] { (REWARD_TYPES.ENERGY, energy?.Value), (REWARD_TYPES.GOLD, gold?.Value), (REWARD_TYPES.GEM, gems?.Value) };
        return
        [
            .. currencies.Select(currency => new RewardObject(currency.Item1, Quantity: Number(currency.Value))).Where(reward => reward.Quantity > 0),
            .. item.Select(stack => new RewardObject(REWARD_TYPES.ITEM, Number(stack.id), stack.Value)),
        ];
    }

    static int Number(string? text) => int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? number : 0;
}

public sealed class RewardsEnergy { public string Value = ""; }
public sealed class RewardsGems { public string Value = ""; }
public sealed class RewardsGold { public string Value = ""; }

[XmlName("item")]
public sealed class RewardsItem
{
    public string id = "";
    public int Value = 1;
}

/// <summary>What the achievements count, and from which number on they are reached.</summary>
public sealed class AchievementsTrackerData
{
    public List<AchievementProgress> achievementProgresses = [];
}

public sealed class AchievementProgress
{
    public string id = "";
    public int threshold;
    public List<VariableId> variables = [];
}

/// <summary>A piece of the path of a story scene.</summary>
public sealed class VariableId
{
    public string id = "";
}
