/*
 * Starts a group of tasks together and counts as running until a pass and the frame after it find
 * none of them at work. addTask fills the list before Start; DoTask then starts them and hands its
 * own pause and speed on, frame by frame. The list is emptied at the end, so another run must be
 * filled anew.
 */
using Task = KRVBase.Task;

namespace Fallowmere.Core;

/// <summary>Tasks side by side. Over when none of them runs any more; raises no events, so wait on <see cref="Task.UntilDone"/>.</summary>
public sealed class ParallelTasks : Task
{
    readonly List<Task> m_tasks = [];

    public ParallelTasks(Component host) : base(host) { }

    public int taskCnt => m_tasks.Count;

    public void addTask(IEnumerator<Wait> routine) => addTask(Create(host, routine, start: false));

    public void addTask(Task? task)
    {
        if (task is null) return;
        if (Running) D.Error("[Error]ParallelTasks->addTask: can't add task into running ParallelTask");
        else m_tasks.Add(task);
    }

    /// <summary>Joins at once, also while the others run.</summary>
    public void dynamicAddTask(IEnumerator<Wait> routine) => dynamicAddTask(Create(host, routine, start: false));

    public void dynamicAddTask(Task task)
    {
        m_tasks.Add(task);
        task.Start();
    }

    public override void Start()
    {
        m_running = true;
        host.StartRoutine(DoTask());
    }

    protected override IEnumerator<Wait> DoTask()
    {
        m_running = m_tasks.Count > 0;
        if (!m_running) yield break;
        // Over a copy, as adding to the list during the loop would raise.
        foreach (var task in m_tasks.ToArray())
        {
            task.setSpeed(speed);
            task.Start();
        }
        bool wasPaused = false;
        while (m_running)
        {
            bool anyRuns = false;
            foreach (var task in m_tasks)
            {
                if (!task.Running) continue;
                // Only a change is passed on, so a task paused singly is not woken each frame.
                if (Paused && !wasPaused) task.Pause();
                else if (!Paused && wasPaused) task.UnPause();
                task.setSpeed(speed);
                anyRuns = true;
            }
            wasPaused = Paused;
            yield return Wait.Frame;
            // With &=, a false set during the frame stays false.
            m_running &= anyRuns || m_tasks.Exists(task => task.Running);   // one may have joined
        }
        // Finds some only when the flag was cleared early.
        foreach (var task in m_tasks)
            if (task.Running) task.Kill();
        yield return Wait.Frame;
        m_tasks.Clear();
    }
}
