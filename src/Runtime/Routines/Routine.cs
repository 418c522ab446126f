/*
 * Runs nested step enumerators as one routine, held on a stack with the innermost on top. Step
 * advances the top one until a wait makes the routine rest, and StepIfDue resumes it once that
 * wait is over. A wait for another routine is not polled: Rest enters this one in the other's
 * waiters, and End steps them.
 */
namespace Fallowmere.Runtime;

/// <summary>Something that takes time, written as steps between waits. Belongs to a component and ends with its object.</summary>
public sealed class Routine
{
    readonly Stack<IEnumerator<Wait>> steps = new();
    readonly RoutineScheduler scheduler;
    Wait wait;
    double wakeTime;
    long restedSince;
    bool restedSinceEnd, isRunning;
    List<Routine>? waiters;

    internal Routine(RoutineScheduler scheduler, Component owner, IEnumerator<Wait> first)
    {
        this.scheduler = scheduler;
        Owner = owner;
        steps.Push(first);
    }

    public Component Owner { get; }

    /// <summary>Ran to its end, or failed.</summary>
    public bool IsDone { get; private set; }

    /// <summary>Was cut off: nothing after its last wait ran, and who waits for it waits on.</summary>
    public bool IsStopped { get; private set; }

    internal bool IsOver => IsDone || IsStopped;

    public void Stop()
    {
        if (IsOver) return;
        IsStopped = true;
        Owner.routines?.Remove(this);
    }

    /// <summary>
    /// Resumes at most one wait per frame in the normal pass. A wait for the end of the frame begun
    /// in frame 7 before its end pass resumes in that pass; begun during it, in frame 8's.
    /// </summary>
    internal void StepIfDue(bool endOfFrame)
    {
        if (IsOver || isRunning) return;
        bool due = wait.What switch
        {
            Wait.Kind.EndOfFrame => endOfFrame && (restedSince < Time.Frame || !restedSinceEnd),
            _ when endOfFrame || restedSince == Time.Frame => false,
            Wait.Kind.Frame => true,
            Wait.Kind.Seconds => Time.Now >= wakeTime,
            Wait.Kind.RealSeconds => Time.RealNow >= wakeTime,
            Wait.Kind.Until => Holds((Func<bool>)wait.Target!),   // made by Wait.Until only
            _ => false,   // its routine wakes it
        };
        if (due) Step();
    }

    /// <summary>
    /// A condition that throws ends the routine, so false here also keeps StepIfDue from stepping
    /// it.
    /// </summary>
    bool Holds(Func<bool> condition)
    {
        try
        {
            return condition();
        }
        catch (Exception error)
        {
            Fail(error);
            return false;
        }
    }

    internal void Step()
    {
        isRunning = true;
        try
        {
            while (!IsOver)
            {
                var current = steps.Peek();
                if (!current.MoveNext())
                {
                    steps.Pop();
                    if (steps.Count > 0) continue;
                    End();
                    return;
                }
                // The steps just run may have stopped this routine; resting now would still enter
                // it among another's waiters.
                if (IsOver) return;
                wait = current.Current;
                // Nested steps begin in this same call, with no frame lost.
                if (wait.What == Wait.Kind.Steps) steps.Push((IEnumerator<Wait>)wait.Target!);
                else if (wait.What == Wait.Kind.Routine && wait.Target is Routine { IsDone: true }) { }
                else
                {
                    Rest();
                    return;
                }
            }
        }
        catch (Exception error)
        {
            Fail(error);
        }
        finally
        {
            isRunning = false;
        }
    }

    void Rest()
    {
        restedSince = Time.Frame;
        restedSinceEnd = scheduler.IsEndOfFrame;
        if (wait.What == Wait.Kind.Seconds) wakeTime = Time.Now + wait.Duration;
        else if (wait.What == Wait.Kind.RealSeconds) wakeTime = Time.RealNow + wait.Duration;
        else if (wait.What == Wait.Kind.Routine && wait.Target is Routine other) (other.waiters ??= []).Add(this);
    }

    void Fail(Exception error)
    {
        RuntimeConsole.Exception(error, $"routine of {Owner.GetType().Name} on '{Owner.Object.Path}'");
        End();
    }

    /// <summary>
    /// Failure ends here too, so waiters go on after it. IsDone is set before they step: one that
    /// waits for this routine again passes straight through instead of growing the list being
    /// walked.
    /// </summary>
    void End()
    {
        if (IsOver) return;
        IsDone = true;
        Owner.routines?.Remove(this);
        if (waiters is null) return;
        foreach (var waiter in waiters)
            if (!waiter.IsOver) waiter.Step();
    }
}
