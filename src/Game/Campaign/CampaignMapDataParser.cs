using Fallowmere.Core;

namespace Fallowmere.Campaign;

/// <summary>The battle units and their voices. Rows are shared: who changes one changes it for the rest of the run.</summary>
public sealed class CampaignMapDataParser
{
    public MobData mobData { get; private set; } = new();
    public MobVoiceData mobVoiceData { get; private set; } = new();

    public void LoadMobData() => mobData = DataTables.Read<MobData>("Campaign");

    public void LoadMobVoiceData()
    {
        mobVoiceData = DataTables.Read<MobVoiceData>("Campaign");
        RuntimeConsole.Log($"VoiceGroups {mobVoiceData.mobVoiceGroups.Count}");
    }

    /// <summary>The row with its voices, or null.</summary>
    public Mob? GetMob(int id)
    {
        var mob = mobData.mobs.Find(mob => mob.id == id);
        if (mob is not null) mob.voiceData = GetMobVoiceGroup(mob.voice);
        return mob;
    }

    public MobVoiceGroup? GetMobVoiceGroup(string groupName) => mobVoiceData.GetGroup(groupName);
}
