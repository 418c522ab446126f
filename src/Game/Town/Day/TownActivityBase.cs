using Fallowmere.Core;

namespace Fallowmere.Town;

/// <summary>One thing that the squire can spend time on. Doing it moves the clock by as much.</summary>
public class TownActivityBase : Component
{
    public string activityName = "Activity";

    /// <summary>Seconds in which the clock shows it.</summary>
    public float timeTweenDuration;

    /// <summary>What it takes, in minutes.</summary>
    public int minutes;

    public void SetTimeDuration(int minutes) => this.minutes = minutes;

    public void SelectActivity()
    {
        RuntimeConsole.Log("Selected activity " + activityName);
        Do();
    }

    protected virtual void Do()
    {
        TimeDataContainer.Needed.AddTime(minutes, timeTweenDuration);
        RuntimeConsole.Log("Doing activity " + activityName);
    }
}
