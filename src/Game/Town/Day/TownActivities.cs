using Fallowmere.Core;
using Fallowmere.Vn;

namespace Fallowmere.Town;

// Activities that the town has other doors to today. The market's stalls are a ShopActivity.

/// <summary>Goes to bed, if the squire is tired.</summary>
public sealed class RestActivity : TownActivityBase
{
    protected override void Do() => TownController.Needed.EndDay(null);
}

/// <summary>Something to talk about.</summary>
[Authored]
public sealed class GenericTalk
{
    public string name = "Talk", _dialogue = "";

    public string Dialogue => _dialogue;
}

/// <summary>Talks with a heroine. Whoever begins it has chosen the story before, for instance one of these.</summary>
public sealed class TalkActivity : TownActivityBase
{
    public Girls girlID;
    public List<GenericTalk> dialogues = [];

    protected override void OnActivated()
    {
        if (Object.GetInParents<GirlController>() is { } girl) girlID = girl.GirlID;
    }

    public GenericTalk GetGenericTalk() => Chance.Rules.Pick(dialogues);

    protected override void Do() => SceneService.Needed.LoadScene(VNDataManager.VNScene);
}

/// <summary>Gives a heroine what the squire holds in his hand.</summary>
public sealed class GiftActivity : TownActivityBase
{
    public Girls girlID;

    [NotAuthored] public ItemObject? currentGift;

    protected override void Do()
    {
        if (currentGift?.GetItem() is not { } gift || GirlsDataContainer.Instance?.GetGirl(girlID) is not { } girl)
        {
            RuntimeConsole.Error("currentGift IS NULL");
            return;
        }
        GiftController.Answer(girl, gift)();
        base.Do();
    }
}

/// <summary>Trains a skill without a window.</summary>
public sealed class TrainingActivity : TownActivityBase
{
    public PlayerStats StatToTrain;
    public List<StatusTime> statToTrain = [];
    public TrainingTypes selectedTrainingType;

    public StatusTime? GetTrainData() => statToTrain.Find(tier => tier.trainingType == selectedTrainingType);

    protected override void Do()
    {
        base.Do();
        if (GetTrainData() is { } tier) PlayerDataContainer.Needed.TrainStat(StatToTrain, tier.ModifiedStatValue);
    }
}
