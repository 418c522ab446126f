/*
 * Checks how SquireData reads an answer, when the daily login reward falls due, and which fields
 * GB_DEFAULT gives a request. Answer wraps a piece of JSON in a squire_data section and feeds it
 * to the one SquireData of the test. Values from an earlier answer are therefore still there when
 * a later one comes.
 */
using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Game.Tests.Core;

public sealed class AccountTests : IDisposable
{
    readonly SaveFolder game = new();
    readonly SquireData squire = new();

    void Answer(string section) => squire.FromResponse(Json.Read("{\"squire_data\":{" + section + "}}"), "squire_data");

    [Theory]
    [InlineData("1", true)]
    [InlineData("\"2\"", false)]
    [InlineData("true", true)]
    [InlineData("\"False\"", false)]
    [InlineData("\"yes\"", false)]
    public void Flags_come_in_many_forms(string value, bool flag)
    {
        Answer($"\"has_daily_login\":{value}");
        Assert.Equal(flag, squire.HasDailyLogin);
    }

    [Fact]
    public void What_an_answer_lacks_falls_back_or_stays()
    {
        Answer("\"has_daily_login\":0,\"gems\":\"25\",\"consecutive_login\":4");
        Assert.Equal((25, 4, false), (squire.Gems, squire.CurrentLoginCount, squire.HasDailyLogin));
        squire.FromResponse([], "squire_data");
        Assert.Equal(25, squire.Gems);
        Answer("");
        // An empty section differs from a missing one: gems drop to 0 and the flag turns true,
        // while the login count keeps its 4.
        Assert.Equal((0, 4, true), (squire.Gems, squire.CurrentLoginCount, squire.HasDailyLogin));
    }

    [Theory]
    [InlineData("{\"date\":\"2026-04-30 15:00:00.000000\"}", 0)]
    [InlineData("\"2026-04-30T17:00:00+02:00\"", 0)]
    [InlineData("{\"date\":\"2026-05-01 12:00:00\"}", 21 * 3600)]
    public void Login_reward_is_due_after_its_cooldown(string login, int seconds)
    {
        // The clock of the tests stands at noon of 1 May 2026.
        Answer($"\"has_daily_login\":0,\"last_login\":{login}");
        // The cooldown is 21 hours. A login at 15:00 the day before leaves 0 seconds at noon, and
        // 17:00 at +02:00 is the same moment; a login at noon leaves all 75600.
        Assert.Equal(seconds, squire.TimeToDailyLogin);
        Assert.Equal(seconds <= 0, squire.HasPendingDailyLogin);
    }

    [Fact]
    public void Unreadable_login_leaves_the_reward_open()
    {
        Answer("\"has_daily_login\":0,\"last_login\":\"someday\"");
        Assert.True(squire.HasPendingDailyLogin);
    }

    [Fact]
    public void Requests_open_with_the_client()
    {
        var client = new GB_DEFAULT();
        Assert.Equal("device_type language device_token client_time publisher_id account_type client_version", string.Join(' ', client.toDictionary().Keys));
        client.player_key = "p";
        client.server_identifier = "s";
        // The first seven keys are there from the start; these three follow them, in this order,
        // once a player is set.
        Assert.Equal(["player_key", "session_token", "server_identifier"], client.toDictionary().Keys.Skip(7));
        Assert.Equal(KRVBaseUtilities.CurrentTimeStamp, client.toDictionary()["client_time"]);
    }

    public void Dispose() => game.Dispose();
}
