/*
 * Lets a simulated squire live 21 days, each in the order Live, Meet, Sleep, and then checks what
 * Household has noted down for the weeks.
 */
using Fallowmere.Lives;

namespace Fallowmere.Game.Tests.Town;

public sealed class HouseholdTests
{
    /// <summary>Prices fit what a day earns: <c>./test --lives</c> prints more of it.</summary>
    [Fact]
    public void Each_week_buys_something_and_leaves_something_to_wish_for()
    {
        using var run = new GameRun();
        using var squire = new Squire(run);
        squire.BeginGame();
        var household = new Household(run, squire);
        for (int day = 1; day <= 21; day++)
        {
            household.Live(day);
            if (Squire.People is [var somebody, ..]) squire.Meet(somebody);
            squire.Sleep();
        }
        // 21 days make three weeks. Bought must be above 2, and Left above 20 yet below Dearest.
        Assert.Equal(3, household.Weeks.Count);
        Assert.All(household.Weeks, week => Assert.True(week.Bought > 2 && week.Left > 20 && week.Left < week.Dearest, $"{week}"));
        Assert.Empty(squire.Errors);
    }
}
