namespace Fallowmere.Campaign;

/// <summary>The battle units with their voices. Rows are shared: who changes one changes it for the rest of the run.</summary>
public sealed class CampaignMapDataParser(MobData mobData, MobVoiceData mobVoiceData)
{
    /// <summary>The row with its voices, or null.</summary>
    public Mob? GetMob(int id)
    {
        var mob = mobData.mobs.Find(mob => mob.id == id);
        if (mob is not null) mob.voiceData = GetMobVoiceGroup(mob.voice);
        return mob;
    }

    public MobVoiceGroup? GetMobVoiceGroup(string groupName) => mobVoiceData.GetGroup(groupName);
}
