namespace KRVBase;

/// <summary>What every player record shares: its dirty mark and the server's time.</summary>
public class Player
{
    double serverTime;

    public bool IsDirty { get; set; }
    public long last_online_time { get; set; }
    public long previous_online_time { get; set; }

    /// <summary>Server time minus local time, in seconds.</summary>
    public int server_time_difference { get; set; }

    /// <summary>In Unix seconds.</summary>
    public double server_time
    {
        get => serverTime;
        set
        {
            serverTime = value;
            server_time_difference = (int)(value - KRVBaseUtilities.GetCurrentTime());
        }
    }

    public virtual Dictionary<string, object?> ToDict() => [];
    public virtual void FromDict(DictionaryExtended info) { }
}
