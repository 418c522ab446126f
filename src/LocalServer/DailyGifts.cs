/*
 * Hands out the login gift and the free draw, each held back for Rules.Cooldown after LastClaim or
 * LastDraw. Take and Draw give an early question a plain answer without a reward, unless its key
 * is already in the journal; otherwise Journal.Once books the reward or repeats the earlier
 * answer. Their changes to the account sit inside the function given to Once, so a repeated key
 * changes nothing.
 */
using Fallowmere.Live;
using Fallowmere.Server;
using KRVBase;

namespace Fallowmere.LocalServer;

using Table = Dictionary<string, object?>;

/// <summary>What comes once a day: the gift of the login card, and a free draw.</summary>
static class DailyGifts
{
    public static Table Look(Question question) => question.Answer();

    public static Table Take(Question question)
    {
        var (account, fields) = (question.Account, question.Fields);
        // A booked key goes past the wait: a claim at 1000 sets LastClaim to 1000, and its repeat
        // at 1005 must still get the first answer, not got_login 0.
        if (question.Now < account.LastClaim + Rules.Cooldown && !account.Journal.ContainsKey(fields.Text("key")))
            return question.Answer(("got_login", 0), ("consecutive_login", account.NextGift), ("key", fields.Text("key")));
        // Only a fresh booking can set this; on a repeat the function below does not run, and
        // Presents.AddTo is skipped.
        bool hasNewDay = false;
        var answer = Journal.Once(question, () =>
        {
            int day = account.NextGift;
            // Days count from 0, so on a card of 7 days a NextGift of 7 starts again at 0.
            if (day >= DailyRewardService.Days || fields.Flag("reset_login")) day = 0;
            int times = Math.Clamp(fields.Int("mult"), 1, 2), gems = GemsOn(question, day, fields.Int("arc") - 1) * times;
            account.Gems += gems;
            (account.NextGift, account.LastClaim) = (day + 1, question.Now);
            hasNewDay = Achievements.TakeMissions(question);
            // With 5 gems on day 2 and mult 2, the account gains 10, the journal holds
            // DAILY_LOGIN/day-2 twice, and the game hears reward_quantity 10 and consecutive_login
            // 3.
            return new($"DAILY_LOGIN/day-{day}", times, [("got_login", 1), ("consecutive_login", account.NextGift), .. gems > 0 ? [("reward_id", "gems"), ("reward_quantity", gems)] : Array.Empty<(string, object?)>()]);
        });
        return hasNewDay ? Presents.AddTo(answer, question) : answer;
    }

    /// <summary>Gold, energy and things are the game's to give; only gems are kept here.</summary>
    static int GemsOn(Question question, int day, int arc) => question.Server.ReadTable(DailyRewardService.Table) is { } table
        && DailyRewardService.CardOf(arc, DailyRewardService.Parse(table)).ElementAtOrDefault(day) is { RewardType: REWARD_TYPES.GEM, Quantity: var gems } ? gems : 0;

    public static Table LookAtDraw(Question question) => question.Answer(("has_gacha", Squire.HasDraw(question.Account, question.Now)));

    public static Table Draw(Question question)
    {
        var (account, key) = (question.Account, question.Fields.Text("key"));
        if (question.Now < account.LastDraw + Rules.Cooldown && !account.Journal.ContainsKey(key)) return question.Answer(("got_gacha", "0"));
        return Journal.Once(question, () =>
        {
            account.LastDraw = question.Now;
            return new("DAILY_GACHA", 1, ("got_gacha", "1"));
        });
    }

    public static Table DrawAgain(Question question) => Journal.Once(question, () =>
    {
        // Tested inside the booking, so repeating the key of the last offer still gets its answer.
        if (question.Account.DrawOffers == 0) throw new Refusal(StatusCode.BAD_PARAMETER, "No offers left today");
        question.Account.DrawOffers--;
        return new("DAILY_GACHA");
    });

    /// <summary>For developers.</summary>
    public static Table Reset(Question question)
    {
        question.Account.LastClaim = 0;
        return question.Answer(("has_login", "1"));
    }

    public static Table ResetDraw(Question question)
    {
        question.Account.LastDraw = 0;
        return question.Answer();
    }
}
