/*
 * Checks energy that is banked in seconds together with the server time of its last change. Units
 * and the wait for the next one are worked out from these two when they are read, at 14400 seconds
 * a unit. The theories set both values directly, while the last test signs in and spends through
 * the server.
 */
using Fallowmere.Live;
using KRVBase;

namespace Fallowmere.Game.Tests.Live;

public sealed class EnergyTests : IDisposable
{
    const int Hour = 3600;

    readonly GameRun run = GameRun.Begun();

    static EnergyDataContainer Energy => EnergyDataContainer.Instance!;

    public void Dispose() => run.Dispose();

    /// <summary>
    /// In the third case 10000 banked and 10800 passed make 20800: one unit, and 8000 short of
    /// 28800. Growth stops at 86400, so 80000 plus 36000 still gives six.
    /// </summary>
    [Theory]
    [InlineData(86400, 0, 6, 0)]
    [InlineData(20000, 0, 1, 8800)]
    [InlineData(10000, 3 * Hour, 1, 8000)]
    [InlineData(80000, 10 * Hour, 6, 0)]
    [InlineData(28800, 0, 2, 0)]            // the very moment of a new unit
    [InlineData(172800, 5 * Hour, 12, 0)]   // a gift stays, and nothing grows meanwhile
    [InlineData(50000, -Hour, 3, 7600)]     // a clock that was set back takes nothing
    public void Energy_grows_by_the_servers_clock_up_to_a_full_meter(int banked, int secondsAgo, int units, int untilNext)
    {
        (Energy.ServerEnergy, Energy.ServerPrevChangeTime) = (banked, KRVBaseUtilities.CurrentServerTimeStamp - secondsAgo);
        Assert.Equal((units, untilNext), (Energy.CurrentEnergy, Energy.TimeTillNextRegen));
    }

    [Theory]
    [InlineData(14400, false, 14400)]
    [InlineData(14401, true, 1)]
    public void Spending_needs_a_second_more_than_a_unit(int banked, bool done, int left)
    {
        long now = KRVBaseUtilities.CurrentServerTimeStamp;
        (Energy.ServerEnergy, Energy.ServerPrevChangeTime) = (banked, now);
        Assert.Equal(done, Energy.ForceUpdateEnergy(now, -1));
        Assert.Equal(left, Energy.ServerEnergy);
    }

    [Fact]
    public void Who_has_set_his_clock_back_regains_energy_from_now_on()
    {
        // Were the stamp a day ahead kept, nothing would grow until then. One RECOVER_TIME must be
        // enough for a unit.
        Energy.Load(new() { ["serverEnergy"] = 1, ["sPrevChangeTime"] = KRVBaseUtilities.CurrentServerTimeStamp + 24 * 60 * 60 });
        run.Host.Frames(1, EnergyDataContainer.RECOVER_TIME);
        Assert.Equal(1, Energy.CurrentEnergy);
    }

    [Fact]
    public void Two_changes_at_once_both_count_and_each_answers_its_own_caller()
    {
        run.SignIn();
        var answers = new List<string>();
        // Both calls are made before a frame runs. Of six units two are spent and the twenty
        // refused, which leaves four.
        Energy.ExpendEnergy(2, done => answers.Add($"spent {done[0]}"));
        Energy.ExpendEnergy(20, done => answers.Add($"too much {done[0]}"));
        run.Host.Until(() => answers.Count == 2);
        Assert.Equal(["spent True", "too much False"], answers);
        Assert.Equal(4, Energy.CurrentEnergy);
    }
}
