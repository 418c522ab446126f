/*
 * Checks how tasks move their routines on frame by frame: sub-tasks, killing, pausing and groups
 * that run side by side. Steps and Watched write what happens into the shared list `done`, and the
 * tests compare it after run.Host.Frames has let a number of frames pass. xunit makes a new
 * instance for each test, so the list starts empty and the scene is opened afresh.
 */
using Fallowmere.Core;
using KRVBase;
using Task = KRVBase.Task;

namespace Fallowmere.Game.Tests.Core;

public sealed class TaskTests : IDisposable
{
    readonly GameRun run = new(("scenes/tasks.xml", """<Scene><Object name="Tasks"><TaskManager /></Object></Scene>"""));
    readonly List<string> done = [];

    public TaskTests() => run.Open("tasks");

    public void Dispose() => run.Dispose();

    IEnumerator<Wait> Steps(string name, int count = 1)
    {
        // An iterator's body waits for its first MoveNext, so calling Steps writes nothing yet.
        for (int i = 1; i <= count; i++)
        {
            done.Add(name + i);
            yield return Wait.Frame;
        }
    }

    Task Watched(IEnumerator<Wait> routine)
    {
        // Not started here, so that the handler hangs on the task before its first step can run.
        var task = Task.Create(routine, start: false);
        task.TaskCompleted += killed => done.Add(killed ? "killed" : "completed");
        return task;
    }

    [Fact]
    public void Sub_tasks_follow_in_turn_last_added_first_even_after_a_failure()
    {
        IEnumerator<Wait> Fails()
        {
            yield return Wait.For(Inner());
            // Inner has no yield and so is no iterator: it throws as soon as it is called, in the
            // first step of Fails.
            static IEnumerator<Wait> Inner() => throw new InvalidOperationException("on purpose");
        }
        var task = Watched(Fails());
        task.CreateAndAddSubTask(Steps("b", 2));
        task.CreateAndAddSubTask(Steps("c"));
        // Added last, "x" would come first; removed before the start, it must leave no "x1".
        var removed = task.CreateAndAddSubTask(Steps("x"));
        task.RemoveSubTask(removed);
        task.Start();
        run.Host.Frames(10);
        Assert.Equal(["c1", "b1", "b2", "completed"], done);
    }

    [Fact]
    public void A_killed_task_completes_when_its_wait_is_over()
    {
        IEnumerator<Wait> Waits()
        {
            yield return Wait.Seconds(2);
            done.Add("went on");
        }
        var task = Watched(Waits());
        task.Start();
        // The kill is due after half a second, in the middle of the two-second wait. Running turns
        // false first; "killed" follows within the later 70 frames.
        task.Kill(.5f);
        run.Host.Frames(60);
        Assert.False(task.Running);
        Assert.Empty(done);
        run.Host.Frames(70);
        Assert.Equal(["killed"], done);
    }

    [Fact]
    public void A_paused_task_goes_on_where_it_stood()
    {
        var task = Watched(Steps("a", 3));
        task.Start();
        // Paused before any frame has passed, so "a1" comes from Start itself.
        task.Pause();
        run.Host.Frames(10);
        Assert.Equal(["a1"], done);
        task.UnPause();
        run.Host.Frames(10);
        Assert.Equal(["a1", "a2", "a3", "completed"], done);
    }

    [Fact]
    public void A_group_runs_side_by_side_and_takes_newcomers()
    {
        var group = new ParallelTasks(TaskManager.Instance!);
        group.addTask(Steps("a", 2));
        group.addTask(Steps("b", 2));
        group.Start();
        // Added after Start by addTask, "late" is not in the expected list, while dynamicAddTask
        // brings "c" into the running group.
        group.addTask(Steps("late"));
        run.Host.Frames(2);
        group.dynamicAddTask(Steps("c", 5));
        run.Host.Frames(4);
        Assert.True(group.Running);
        run.Host.Frames(6);
        Assert.Equal(["a1", "b1", "a2", "b2", "c1", "c2", "c3", "c4", "c5"], done);
        Assert.False(group.Running);
        Assert.Equal(0, group.taskCnt);
    }
}
