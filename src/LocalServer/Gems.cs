/*
 * Changes the account's gem balance and sells gold and energy for it. Purchases go through
 * Journal.Once, which runs Spend only while the key is not in the journal; when Spend refuses,
 * nothing is booked and the key stays free for another try. Once adds the new balance to the
 * answer, so the bookings here leave it out.
 */
using KRVBase;

namespace Fallowmere.LocalServer;

using Table = Dictionary<string, object?>;

/// <summary>Gems, and what they buy.</summary>
static class Gems
{
    public static void Spend(Account account, int gems)
    {
        if (account.Gems < gems) throw new Refusal(StatusCode.NOT_ENOUGH_GEMS, "Not enough gems");
        account.Gems -= gems;
    }

    public static Table Get(Question question) => new() { ["gems"] = question.Account.Gems };

    public static Table BuyGold(Question question)
    {
        var (account, fields) = (question.Account, question.Fields);
        double times = fields.Number("mult");
        // Read as a double so that 2.5 can be seen and refused; NaN passes the range test but
        // fails the second, being unequal to itself.
        if (times is < 1 or > 1000 || times != Math.Floor(times)) throw new Refusal(StatusCode.BAD_PARAMETER, "Bad multiplier");
        int arc = Math.Clamp(fields.Int("arc"), 1, Rules.Gold.Length);
        return Journal.Once(question, () =>
        {
            Spend(account, Rules.GoldCost * (int)times);
            // For arc 2 and mult 3 this books GOLD/2 three times and tells the game the whole sum,
            // Rules.Gold[1] * 3.
            return new($"GOLD/{arc}", (int)times, ("gold", Rules.Gold[arc - 1] * (int)times));
        });
    }

    public static Table BuyEnergy(Question question) => Journal.Once(question, () =>
    {
        Spend(question.Account, Rules.EnergyCost);
        return new("ENERGY");
    });

    public static Table TakeOffer(Question question)
    {
        if (question.Account.GemOffers == 0) throw new Refusal(StatusCode.BAD_PARAMETER, "No offers left today");
        question.Account.GemOffers--;
        question.Account.Gems += Rules.OfferedGems;
        return question.Answer(("gems", question.Account.Gems));
    }

    public static Table TakeEnergyOffer(Question question) => Journal.Once(question, () =>
    {
        if (question.Account.EnergyOffers == 0) throw new Refusal(StatusCode.NO_ENERGY_ADS, "No offers left today");
        question.Account.EnergyOffers--;
        return new("ENERGY_AD", 1, ("time", question.Now));
    });

    public static Table Add(Question question)
    {
        // Zero and negative values become 1, so the question cannot take gems away.
        question.Account.Gems += Math.Clamp(question.Fields.Int("gems"), 1, 100_000);
        return Get(question);
    }

    public static Table ResetOffers(Question question)
    {
        question.Account.OffersDay = "";
        return question.Answer();
    }
}
