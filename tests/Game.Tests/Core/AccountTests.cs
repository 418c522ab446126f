using Fallowmere.Core;
using KRVBase;

namespace Fallowmere.Game.Tests.Core;

public sealed class AccountTests : IDisposable
{
    readonly SaveFolder game = new();
    readonly SquireData squire = new();

    void Answer(string section, string rest = "") => squire.FromErrorResponse($$"""{"squire_data":{{{section}}}{{rest}}}""");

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
    public void Services_take_their_part_of_an_answer()
    {
        List<string> taken = [];
        SquireData.Readers["presents"] = value => taken.Add(Json.Write(value));
        SquireData.Readers["daily_missions"] = value => taken.Add($"{value}");
        try
        {
            Answer("\"daily_missions\":\"3,5\"", ",\"presents\":[{\"id\":1}],\"server_time\":{\"date\":\"2026-05-02 08:00:00\"}");
            Answer("\"daily_missions\":\"\"");
            Assert.Equal(["[{\"id\":1}]", "3,5"], taken);
            Assert.Equal(new DateTime(2026, 5, 2, 8, 0, 0, DateTimeKind.Utc), squire.CurrentServerDateTime);
        }
        finally
        {
            SquireData.Readers.Clear();
        }
    }

    [Fact]
    public void Requests_open_with_the_client()
    {
        var client = new GB_DEFAULT();
        Assert.Equal("device_type language device_token client_time publisher_id account_type client_version", string.Join(' ', client.toDictionary().Keys));
        client.player_key = "p";
        client.server_identifier = "s";
        Assert.Equal(["player_key", "session_token", "server_identifier"], client.toDictionary().Keys.Skip(7));
        Assert.Equal(KRVBaseUtilities.CurrentTimeStamp, client.toDictionary()["client_time"]);
    }

    public void Dispose() => game.Dispose();
}
