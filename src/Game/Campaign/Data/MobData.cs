using Fallowmere.Core;

namespace Fallowmere.Campaign;

/// <summary>Every unit that can appear in battle. 1 is the squire, 2 the knight, 0 an empty place in the field.</summary>
public sealed class MobData
{
    public List<Mob> mobs = [];
}

public sealed class Mob
{
    public int id;
    public string name = "", altName = "";

    /// <summary>Animation set, skill set, way of fighting and group of voices, by their names.</summary>
    public string sprite = "", skillSet = "", behavior = "", voice = "";
    public int isBoss, baseHP, attack;

    /// <summary>Levels of strength, intelligence and charisma.</summary>
    public int str, intel, cha;
    public string attackType = "", enemyType = "";
    public int gold, plusLevel;
    public float spriteScale = 1;

    /// <summary>Of the group that <see cref="voice"/> names; filled when the row is looked up.</summary>
    public MobVoiceGroup? voiceData;

    /// <summary>For one battle: the table's own row stays as it is.</summary>
    public Mob Copy() => (Mob)MemberwiseClone();
}

public sealed class MobVoiceData
{
    public List<MobVoiceGroup> mobVoiceGroups = [];

    public MobVoiceGroup? GetGroup(string groupName) => mobVoiceGroups.Find(group => group.groupName == groupName);
}

public sealed class MobVoiceGroup
{
    public string groupName = "";
    [XmlName("character")] public string characterName = "";
    public List<VoiceKey> voiceKeys = [];
}

/// <summary>A cue, and the sounds of which one is picked.</summary>
public sealed class VoiceKey
{
    public string key = "";

    /// <summary>How often it is heard at all; 1 is each time.</summary>
    public float rate = 1;
    public List<string> fileNames = [];
}
