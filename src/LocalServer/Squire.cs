/*
 * Builds the "squire_data" section from an account and the time. Describe first lets RenewOffers
 * refill the daily offers, so asking for the section can change the account. Cooldowns run 21
 * hours from the last use, while offers follow the UTC date.
 */
using System.Globalization;

namespace Fallowmere.LocalServer;

using Table = Dictionary<string, object?>;

/// <summary>The section of many answers that tells the game how the player stands.</summary>
static class Squire
{
    /// <summary>An answer with that section.</summary>
    public static Table Answer(this Question question, params ReadOnlySpan<(string Name, object? Value)> members)
    {
        var answer = new Table { ["squire_data"] = Describe(question.Account, question.Now) };
        // Comes after the section, so a member named "squire_data" would replace it.
        foreach (var (name, value) in members) answer[name] = value;
        return answer;
    }

    public static Table Describe(Account account, long now)
    {
        RenewOffers(account, now);
        long lastLogin = Math.Max(account.LastClaim, account.LastMissions);
        var squire = new Table
        {
            ["gems"] = account.Gems,
            ["has_daily_login"] = Flag(now >= account.LastClaim + Rules.Cooldown),
            ["has_daily_gacha"] = HasDraw(account, now),
            ["gem_ads"] = account.GemOffers,
            ["energy_ads"] = account.EnergyOffers,
            ["gacha_ads"] = account.DrawOffers,
            ["consecutive_login"] = account.NextGift,
            ["reset_missions"] = Flag(now >= account.LastMissions + Rules.Cooldown),
            ["daily_missions"] = account.Missions,
            ["last_login"] = new Table { ["date"] = Date(lastLogin) },
        };
        // Left out for who has never drawn, as 0 would show as a day in 1970.
        if (account.LastDraw > 0) squire["last_gacha"] = Date(account.LastDraw);
        return squire;
    }

    /// <summary>The free one of the day.</summary>
    public static int HasDraw(Account account, long now) => Flag(now >= account.LastDraw + Rules.Cooldown);

    /// <summary>In UTC.</summary>
    public static string Date(long time) => DateTimeOffset.FromUnixTimeSeconds(time).ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);

    /// <summary>
    /// The game gets 1 or 0, not a JSON boolean.
    /// </summary>
    static int Flag(bool value) => value ? 1 : 0;

    public static void RenewOffers(Account account, long now)
    {
        // The first ten characters are yyyy-MM-dd, so the counts are full again from UTC midnight;
        // offers left over are not carried along.
        string today = Date(now)[..10];
        if (account.OffersDay == today) return;
        (account.OffersDay, account.GemOffers, account.EnergyOffers, account.DrawOffers) = (today, Rules.GemOffers, Rules.EnergyOffers, Rules.DrawOffers);
    }
}
