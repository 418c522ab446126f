using Fallowmere.Core;
using Fallowmere.Vn;

namespace Fallowmere.Campaign;

/// <summary>
/// What the fighters say: remarks in passing, by chance and never over other words; lines of the stage's story, once; and scenes at the
/// first time of something. True means that something is said and the bubble will tell when it is over.
/// </summary>
public sealed class BanterSystem : Component
{
    /// <summary>Off in the first battle, where a tutorial speaks.</summary>
    [NotAuthored] public bool isActive;

    BanterData? table;

    static CampaignController? Battle => CampaignController.Instance;
    static CampaignDataContainer? Data => CampaignDataContainer.Instance;

    public bool IsDialogPlaying => Battle?.sayDialogue.Live() is { IsPlaying: true };

    public BanterData banterData => table ??= FromMod() ?? DataTables.Read<BanterData>(folder: CampaignMapDataParser.Folder);

    static BanterData? FromMod()
    {
        const string Place = CampaignMapDataParser.Folder + "/" + nameof(BanterData);
        if (AssetService.Instance?.TryLoadXMLExternally(Place) is not { } text) return null;
        try
        {
            return TableReader.Read<BanterData>(text);
        }
        catch (Exception error) when (error is FormatException or System.Xml.XmlException)
        {
            RuntimeConsole.Error($"{Place}.xml: {error.Message}");   // for whoever writes it; the game has its own
            return null;
        }
    }

    public bool PlayGenericBanter(string id)
    {
        if (!isActive || IsDialogPlaying || Battle is not { } battle) return false;
        if (banterData.banterGroups.Find(group => group.banterID == id) is not { rate: > 0 } group || Chance.Rules.NextDouble() > group.rate) return false;
        var lines = new List<Dialogue>();
        if (group.starterDialogues.Count > 0)
        {
            int index = Chance.Rules.Next(group.starterDialogues.Count);
            lines.Add(group.starterDialogues[index]);
            int answer = group.type == "set" ? index : Chance.Rules.Next(Math.Max(1, group.responseDialogues.Count));
            if (answer < group.responseDialogues.Count) lines.Add(group.responseDialogues[answer]);
        }
        return Say(lines, isStory: false);
    }

    /// <summary>Once in a game.</summary>
    public bool PlayStageStoryDialogue(string triggerPoint) =>
        isActive && Data?.campaignStageDialogue?.GetDialogueSet(triggerPoint) is { } set
        && VNDataManager.Instance?.GetBool(set.variable) == false && PlaySet(set);

    /// <summary>The caller knows whether it is the first time.</summary>
    public bool PlaySpecialDialogue(string name) => Data?.specialDialogues?.GetDialogueSet(name) is { } set && PlaySet(set);

    bool PlaySet(DialogueSet set)
    {
        var lines = set.dialogues.Where(line => line.condition == "" || VNDataManager.Instance?.GetBool(line.condition) == true);
        if (!Say(lines, isStory: true)) return false;
        VNDataManager.Needed.SetData(set.variable, true);
        return true;
    }

    static bool Say(IEnumerable<Dialogue> lines, bool isStory) =>
        Battle?.SayDialogue(new(lines.Select(line => new CampaignSayParams(line.speaker, line.line, line.va))), autoPlay: !isStory, forcePlay: isStory) ?? false;
}
