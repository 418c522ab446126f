using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Campaign;

/// <summary>What passes between the town and a battle. Saved is only what came of it, while that waits to be told.</summary>
public sealed class CampaignDataContainer : DataContainerBase<CampaignDataContainer>
{
    public const string BattleScene = "campaignScene2";
    public const int SquireRow = 1, KnightRow = 2;

    /// <summary>The knight and the squire, as they are today.</summary>
    [NotAuthored] public List<Mob> playerUnits = [];

    /// <summary>0 is the tutorial.</summary>
    [NotAuthored] public int selectedCampaignStageIndex;
    [NotAuthored] public CampaignStage? SelectedCampaignStage;
    [NotAuthored] public DialogueData? campaignStageDialogue, specialDialogues;
    [NotAuthored] public bool isTutorial;

    /// <summary>Of the last battle, until the story after it has ended.</summary>
    [NotAuthored] public CampaignResult? campaignResult;

    /// <summary>Makes all ready for the battle scene. Raises when a table of the stage is missing or wrong.</summary>
    public void Choose(int stage)
    {
        var tables = GameLoader.Instance.CampaignMapDataParser;
        SelectedCampaignStage = tables.LoadCampaignStage(stage);
        selectedCampaignStageIndex = stage;
        isTutorial = stage == 0;
        campaignStageDialogue = tables.LoadCampaignNodeDialogue(stage);
        specialDialogues = tables.LoadCampaignSpecialDialogues();
        playerUnits = [Today(KnightRow, CampaignCharacter.DIZI), Today(SquireRow, CampaignCharacter.SQUIRE)];
        playerUnits[1].altName = PlayerDataContainer.Instance?.SquireName ?? "";

        Mob Today(int id, CampaignCharacter character)
        {
            var row = tables.GetMob(id)?.Copy() ?? throw new InvalidDataException($"MobData has no row {id}");
            if (PlayerDataContainer.Instance is { } player) (row.str, row.intel, row.cha) = (player.StrValue, player.IntValue, player.ChaValue);
            row.baseHP = QLUtilities.GetHP(character);
            if (character == CampaignCharacter.DIZI) row.attack = (int)(row.attack * (QLDataContainerManager.Instance?.CurrentMultipliers ?? new()).DiziDamageMultiplier);
            return row;
        }
    }

    public override void OverrideInstance() => Instance = this;
    public override string? SaveSection => "campaignData";
    public override void Load(Dictionary<string, object?>? section) => campaignResult = section is { Count: > 0 } ? CampaignResult.FromDict(section) : null;
    public override Dictionary<string, object?> ToDict() => campaignResult?.ToDict() ?? [];
}
