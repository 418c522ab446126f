namespace Fallowmere.Runtime;

public sealed class RoutineScheduler
{
    readonly List<Routine> running = [];
    long endedFrame = -1;

    /// <summary>True from the end-of-frame step until the next frame.</summary>
    internal bool IsEndOfFrame => endedFrame == Time.Frame;

    /// <summary>The first step runs inside this call. On an inactive object nothing starts.</summary>
    public Routine Start(Component owner, IEnumerator<Wait> steps)
    {
        var routine = new Routine(this, owner, steps);
        if (!owner.Object.ActiveInHierarchy || owner.isRemoved)
        {
            RuntimeConsole.Warning($"{owner.GetType().Name} on '{owner.Object.Path}' is inactive: its routine does not start");
            routine.Stop();
            return routine;
        }
        (owner.routines ??= []).Add(routine);
        running.Add(routine);
        routine.Step();
        return routine;
    }

    internal void Step() => Step(endOfFrame: false);

    internal void StepEndOfFrame()
    {
        endedFrame = Time.Frame;   // first, since who begins to wait in this step waits for the next one
        Step(endOfFrame: true);
    }

    void Step(bool endOfFrame)
    {
        int count = running.Count;
        for (int i = 0; i < count; i++) running[i].StepIfDue(endOfFrame);
        running.RemoveAll(static routine => routine.IsOver);
    }
}
