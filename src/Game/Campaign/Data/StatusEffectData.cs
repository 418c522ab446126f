namespace Fallowmere.Campaign;

/// <summary>The temporary conditions of battle units, as the HUD shows them.</summary>
public sealed class StatusEffectData
{
    public List<Status> statuses = [];

    public Status? GetStatusWithID(int id) => statuses.Find(status => status.id == id);
}

public sealed class Status
{
    public int id;
    public string name = "", description = "", image = "";
}
