namespace Fallowmere.Campaign;

/// <summary>What is said once: at moments of a stage, or when something happens for the first time.</summary>
public sealed class DialogueData
{
    public List<DialogueSet> dialogueSets = [];

    public DialogueSet? GetDialogueSet(string trigger) => dialogueSets.Find(set => set.triggerPointID == trigger);
}

public sealed class DialogueSet
{
    /// <summary>The story variable that remembers that it has been said.</summary>
    public string variable = "";
    public string triggerPointID = "";
    public List<Dialogue> dialogues = [];
}

public sealed class Dialogue
{
    /// <summary>The name of the unit that says it.</summary>
    public string speaker = "";
    public string line = "";

    /// <summary>Its recording, and the key of its translations.</summary>
    public string va = "";

    /// <summary>A story variable without which the line is left out.</summary>
    public string condition = "";
}

/// <summary>Remarks in passing, by what they are about.</summary>
public sealed class BanterData
{
    public List<BanterGroup> banterGroups = [];
}

public sealed class BanterGroup
{
    public string banterID = "";

    /// <summary>How often it is said when it could be: 0 never, 1 always.</summary>
    public float rate;

    /// <summary>"set": the answers belong to the lines of the same place. "mix-match": any answer fits.</summary>
    public string type = "";
    public List<Dialogue> starterDialogues = [], responseDialogues = [];
}

/// <summary>What the knight says over the map.</summary>
public sealed class CampaignMapTalkData
{
    public List<CampaignMapTalkGroup> campaignMapTalkGroups = [];

    public CampaignMapTalkGroup? GetGroup(string id) => campaignMapTalkGroups.Find(group => group.id == id);
}

public sealed class CampaignMapTalkGroup
{
    public string id = "";
    public List<CampaignMapTalk> campaignMapTalks = [];
}

public sealed class CampaignMapTalk
{
    public string id = "", text = "", vaFile = "", characterExpression = "";
}
