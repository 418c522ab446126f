using Fallowmere.Core;

namespace Fallowmere.Campaign;

/// <summary>The battle units with their voices, and the tables of the stages. Rows are shared: who changes one changes it for the rest of the run.</summary>
public sealed class CampaignMapDataParser(MobData mobData, MobVoiceData mobVoiceData)
{
    public const string Folder = "Campaign";

    /// <summary>The first is the tutorial.</summary>
    public const int StageCount = 16;

    /// <summary>The row with its voices, or null.</summary>
    public Mob? GetMob(int id)
    {
        var mob = mobData.mobs.Find(mob => mob.id == id);
        if (mob is not null) mob.voiceData = GetMobVoiceGroup(mob.voice);
        return mob;
    }

    public MobVoiceGroup? GetMobVoiceGroup(string groupName) => mobVoiceData.GetGroup(groupName);

    public CampaignStage LoadCampaignStage(int stage) => DataTables.Read<CampaignStage>($"{Folder}{stage}", Folder);

    /// <summary>Null where nothing is said in a stage.</summary>
    public DialogueData? LoadCampaignNodeDialogue(int stage)
    {
        string name = $"CampaignStageDialogue{stage}";
        return string.IsNullOrEmpty(AssetService.Instance?.GetEncryptedFileData(Folder, name)) ? null : DataTables.Read<DialogueData>(name, Folder);
    }

    public DialogueData LoadCampaignSpecialDialogues() => DataTables.Read<DialogueData>("CampaignSpecialDialogues", Folder);

    /// <summary>The story variables of all of them.</summary>
    public IEnumerable<string> DialogueVariables => Enumerable.Range(0, StageCount).Select(LoadCampaignNodeDialogue).Append(LoadCampaignSpecialDialogues())
        .SelectMany(said => said?.dialogueSets ?? []).Select(set => set.variable);

    public CampaignMapTalkData LoadMapTalk() => DataTables.Read<CampaignMapTalkData>(folder: Folder);
}
