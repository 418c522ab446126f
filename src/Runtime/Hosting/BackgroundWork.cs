namespace Fallowmere.Runtime;

/// <summary>Work on other threads that the end of the game waits for, so that no save stays half written.</summary>
public sealed class BackgroundWork
{
    static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(30);

    readonly HashSet<Task> underWay = [];

    public Task Start(Action job)
    {
        var task = new Task(job);
        lock (underWay) underWay.Add(task);
        task.ContinueWith(Ended, TaskContinuationOptions.ExecuteSynchronously);
        task.Start(TaskScheduler.Default);
        return task;
    }

    /// <summary>Also waits for what the work under way starts.</summary>
    public void Finish()
    {
        var end = DateTime.UtcNow + LongestWait;
        while (DateTime.UtcNow < end)
        {
            Task[] left;
            lock (underWay) left = [.. underWay];
            if (left.Length == 0) return;
            Task.WhenAny(Task.WhenAll(left), Task.Delay(end - DateTime.UtcNow)).Wait();
        }
        RuntimeConsole.Warning($"Background work still runs after {LongestWait.TotalSeconds} s and is given up");
    }

    void Ended(Task task)
    {
        lock (underWay) underWay.Remove(task);
        if (task.Exception is { } error) RuntimeConsole.Exception(error.GetBaseException(), "background work");
    }
}
