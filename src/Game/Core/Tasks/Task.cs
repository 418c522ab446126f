using Fallowmere.Core;

namespace KRVBase;

/// <summary>
/// A routine that can be paused and killed from outside, tells when it starts and ends, and may have others follow it. It runs on
/// its host and ends with the host's object, without completing.
/// </summary>
public class Task
{
    readonly Stack<IEnumerator<Wait>> steps = new();   // the routine and the steps that it waits for
    Stack<Task>? m_subTaskStack;
    Component? givenHost;
    IEnumerator<Wait>? givenRoutine;
    protected bool m_running, m_paused, m_wasKilled;

    public Task() { }
    public Task(Component host) => givenHost = host;
    public Task(IEnumerator<Wait> routine, bool start = true) : this(null, routine, start) { }

    public Task(Component? host, IEnumerator<Wait>? routine, bool start)
    {
        givenHost = host;
        this.routine = routine;
        if (start) Start();
    }

    public event Action? TaskStarted;

    /// <summary>Once for every start; true when it was killed.</summary>
    public event Action<bool>? TaskCompleted;

    public bool Running => m_running;
    public bool Paused => m_paused;
    public float speed { get; private set; } = 1;

    /// <summary>By default, and when the given one has gone, the service for tasks.</summary>
    public Component host
    {
        get => givenHost.Live() ?? TaskManager.Instance ?? throw new InvalidOperationException("No host for the task: the scene has no TaskManager");
        set => givenHost = value;
    }

    public IEnumerator<Wait>? routine
    {
        get => givenRoutine;
        set
        {
            givenRoutine = value;
            steps.Clear();
            if (value is not null) steps.Push(value);
        }
    }

    /// <summary>For others to wait on: <c>yield return Wait.For(task.UntilDone)</c>.</summary>
    public Routine UntilDone => host.StartRoutine(StillRunning());

    public static Task Create(IEnumerator<Wait> routine, bool start = true) => new(routine, start);
    public static Task Create(Component host, IEnumerator<Wait> routine, bool start = true) => new(host, routine, start);

    public virtual void Start()
    {
        m_running = true;
        host.StartRoutine(DoTask());
        TaskStarted?.Invoke();
    }

    public void Pause() => m_paused = true;
    public void UnPause() => m_paused = false;
    public void setSpeed(float value) => speed = value;

    /// <summary>The routine takes no further step. Seen when its present wait is over.</summary>
    public void Kill()
    {
        m_wasKilled = true;
        m_running = m_paused = false;
    }

    /// <summary>After so many seconds on the player's watch.</summary>
    public void Kill(float delay) => host.StartRoutine(KillLater(delay));

    IEnumerator<Wait> KillLater(float delay)
    {
        for (float left = delay; left > 0; left -= Time.RealDelta) yield return Wait.Frame;
        Kill();
    }

    protected virtual IEnumerator<Wait> DoTask()
    {
        while (m_running)
        {
            if (m_paused) yield return Wait.Frame;
            else if (Advance(out var wait)) yield return wait;
            else
            {
                if (m_subTaskStack is not null) yield return Wait.For(RunSubTasks());
                m_running = false;
            }
        }
        TaskCompleted?.Invoke(m_wasKilled);
    }

    /// <summary>False when the routine has ended. One that fails has ended too.</summary>
    bool Advance(out Wait wait)
    {
        wait = default;
        try
        {
            while (steps.TryPeek(out var current))
            {
                if (!current.MoveNext()) steps.Pop();
                else if (current.Current.Steps is { } inner) steps.Push(inner);
                else
                {
                    wait = current.Current;
                    return true;
                }
            }
        }
        catch (Exception error)
        {
            D.Exception(error);
            steps.Clear();
        }
        return false;
    }

    protected IEnumerator<Wait> StillRunning()
    {
        while (m_running) yield return Wait.Frame;
    }

    // ---- Tasks that follow, last added first ----

    public void AddSubTask(Task task) => (m_subTaskStack ??= new()).Push(task);

    public Task CreateAndAddSubTask(IEnumerator<Wait> routine)
    {
        var task = Create(routine, start: false);
        AddSubTask(task);
        return task;
    }

    public void RemoveSubTask(Task task)
    {
        if (m_subTaskStack is not null) m_subTaskStack = new(m_subTaskStack.Where(other => other != task).Reverse());
    }

    /// <summary>Runs the task as part of another one and ends with it.</summary>
    public IEnumerator<Wait> StartAsRoutine()
    {
        m_running = true;
        yield return Wait.For(host.StartRoutine(DoTask()));
    }

    IEnumerator<Wait> RunSubTasks()
    {
        while (m_subTaskStack!.TryPop(out var next)) yield return Wait.For(next.StartAsRoutine());   // called only when there is a stack
    }
}
