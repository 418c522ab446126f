namespace KRVBase;

/// <summary>What every player record shares.</summary>
public class Player
{
    /// <summary>Kept nowhere.</summary>
    public bool IsTrial { get; set; }

    public virtual Dictionary<string, object?> ToDict() => [];
    public virtual void FromDict(DictionaryExtended info) { }
}
