using Fallowmere.Core;

namespace Fallowmere.Town;

/// <summary>What a heroine makes of a gift. The tables of her answers hold the numbers.</summary>
public enum GiftResponseTypes { DUPE = -1, DISLIKE, NEUTRAL, LIKE, VERYLIKE, LOVE, SOMBER, LEGENDARY, VERY_LOVE }

/// <summary>Which classes of gifts each heroine likes, and how much.</summary>
public sealed class GirlPreferences
{
    public List<GirlGifts> Girls = [];

    /// <summary>Neutral for somebody unknown.</summary>
    public GiftResponseTypes GetGiftResponse(int girl, int itemClass) =>
        Girls.Find(gifts => gifts.id == girl)?.GetGiftPreference(itemClass) ?? GiftResponseTypes.NEUTRAL;
}

[XmlName("Girl")]
public sealed class GirlGifts
{
    public int id;
    public string name = "";
    public GirlPreference DislikeGifts = new(), NeutralGifts = new(), LikeGifts = new(), VeryLikeGifts = new(), LoveGifts = new(), VeryLoveGifts = new();

    /// <summary>The kindest list that has it; neutral when none has.</summary>
    public GiftResponseTypes GetGiftPreference(int itemClass) =>
        VeryLoveGifts.HasGift(itemClass) ? GiftResponseTypes.VERY_LOVE
        : LoveGifts.HasGift(itemClass) ? GiftResponseTypes.LOVE
        : VeryLikeGifts.HasGift(itemClass) ? GiftResponseTypes.VERYLIKE
        : LikeGifts.HasGift(itemClass) ? GiftResponseTypes.LIKE
        : NeutralGifts.HasGift(itemClass) || !DislikeGifts.HasGift(itemClass) ? GiftResponseTypes.NEUTRAL
        : GiftResponseTypes.DISLIKE;
}

public sealed class GirlPreference
{
    public int type;
    public List<Gift> Gifts = [];

    public bool HasGift(int itemClass) => Gifts.Exists(gift => gift.id == itemClass);
}

public sealed class Gift
{
    /// <summary>An item class.</summary>
    [XmlName("classID")] public int id;
}
