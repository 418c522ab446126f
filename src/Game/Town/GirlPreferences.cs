using Fallowmere.Core;

namespace Fallowmere.Town;

/// <summary>Which classes of gifts each heroine likes, and how much.</summary>
public sealed class GirlPreferences
{
    public List<GirlGifts> Girls = [];
}

[XmlName("Girl")]
public sealed class GirlGifts
{
    public int id;
    public string name = "";
    public GirlPreference DislikeGifts = new(), NeutralGifts = new(), LikeGifts = new(), VeryLikeGifts = new(), LoveGifts = new(), VeryLoveGifts = new();
}

public sealed class GirlPreference
{
    public int type;
    public List<Gift> Gifts = [];
}

public sealed class Gift
{
    /// <summary>An item class.</summary>
    [XmlName("classID")] public int id;
}
