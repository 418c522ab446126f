/*
 * Drives routines and tweens frame by frame and compares the order of their steps with a written
 * log. The tests start iterators on one component, let the host run frames, and read back a string
 * such as "a0 b0 a1". Callbacks of tweens go into the same log, so both kinds of work show in one
 * order. Each test has its own instance, with a new game and an empty log.
 */
namespace Fallowmere.Runtime.Tests;

public sealed class RoutineTests : IDisposable
{
    readonly TestRun run = new();
    readonly List<string> log = [];
    readonly Quiet owner;

    public RoutineTests() => owner = new SceneObject("owner").Add<Quiet>();

    public void Dispose() => run.Dispose();

    sealed class Quiet : Component;

    /// <summary>
    /// Writes name0 when it is first advanced, then name1, name2 and so on as each wait ends, so
    /// the last number in the log shows which wait still holds.
    /// </summary>
    IEnumerator<Wait> Steps(string name, params Wait[] waits)
    {
        log.Add(name + "0");
        for (int i = 0; i < waits.Length; i++)
        {
            yield return waits[i];
            log.Add(name + (i + 1));
        }
    }

    string Log => string.Join(" ", log);

    [Fact]
    public void The_first_step_runs_inside_the_start()
    {
        owner.StartRoutine(Steps("a", Wait.Frame, Wait.Frame));
        Assert.Equal("a0", Log);
        run.Host.Frames();
        Assert.Equal("a0 a1", Log);
        run.Host.Frames();
        Assert.Equal("a0 a1 a2", Log);
    }

    [Fact]
    public void Who_waits_goes_on_in_the_frame_in_which_the_other_ends()
    {
        var a = owner.StartRoutine(Steps("a", Wait.Frame));
        // c is started only when b reaches it, so c0 falls into the same frame as b1; c1 then lets
        // b2 follow at once in the next.
        owner.StartRoutine(Steps("b", Wait.For(a), Wait.For(Steps("c", Wait.Frame))));
        run.Host.Frames();
        Assert.Equal("a0 b0 a1 b1 c0", Log);
        run.Host.Frames();
        Assert.Equal("a0 b0 a1 b1 c0 c1 b2", Log);
    }

    [Fact]
    public void Seconds_conditions_and_the_end_of_the_frame()
    {
        bool open = false;
        owner.StartRoutine(Steps("s", Wait.Seconds(.05), Wait.Until(() => open), Wait.EndOfFrame, Wait.EndOfFrame));
        // Two frames of .02 make .04, short of .05. The third passes it, and the closed condition
        // then holds the routine at s1.
        run.Host.Frames(2, .02f);
        Assert.Equal("s0", Log);
        run.Host.Frames(5, .02f);
        Assert.Equal("s0 s1", Log);
        open = true;
        run.Host.Frames();
        Assert.Equal("s0 s1 s2 s3", Log);
        run.Host.Frames();
        Assert.Equal("s0 s1 s2 s3 s4", Log);
    }

    [Fact]
    public void An_inactive_object_cuts_its_routines_off_but_a_disabled_component_does_not()
    {
        var routine = owner.StartRoutine(Steps("a", Wait.Frame, Wait.Frame));
        owner.Enabled = false;
        run.Host.Frames();
        Assert.Equal("a0 a1", Log);
        // Switching the object on again does not revive the routine: three more frames add
        // nothing.
        owner.Object.SetActive(false);
        owner.Object.SetActive(true);
        run.Host.Frames(3);
        Assert.Equal("a0 a1", Log);
        Assert.True(routine.IsStopped);
    }

    [Fact]
    public void A_failed_routine_lets_those_who_wait_go_on()
    {
        static IEnumerator<Wait> Fails()
        {
            yield return Wait.Frame;
            throw new InvalidOperationException("no");
        }
        // Fails runs to its first wait inside the inner start, so it throws only in the coming
        // frame, when a already waits for it.
        owner.StartRoutine(Steps("a", Wait.For(owner.StartRoutine(Fails()))));
        run.Host.Frames();
        Assert.Equal("a0 a1", Log);
    }

    [Fact]
    public void A_tween_ends_exactly_and_a_stopped_one_never_completes()
    {
        var target = owner.Object;
        Tween.Move(target, new(10, 0), .1f).Then(() => log.Add("moved"));
        Tween.Run(target, .1f, _ => { }).Named("x").Then(() => log.Add("never"));
        Tween.Stop(target, "x");
        // With a length of 0 the callback comes once, with the end value 1. The object is then
        // switched off, and the move still reaches 10: tweens, unlike routines, outlast that.
        Tween.Run(target, 0, t => log.Add($"at{t}")).Then(() => log.Add("done"));
        target.SetActive(false);
        run.Host.Frames();
        Assert.Equal("at1 done", Log);
        run.Host.Frames(10);
        Assert.Equal("at1 done moved", Log);
        Assert.Equal(10, target.LocalPosition.X);
    }

    [Fact]
    public void Who_is_woken_at_the_end_of_a_frame_waits_for_the_next_end()
    {
        var a = owner.StartRoutine(Steps("a", Wait.EndOfFrame));
        // a ends at the end of the first frame and wakes b there. That same end must not count for
        // b's own EndOfFrame, so b2 comes a frame later.
        owner.StartRoutine(Steps("b", Wait.For(a), Wait.EndOfFrame));
        run.Host.Frames();
        Assert.Equal("a0 b0 a1 b1", Log);
        run.Host.Frames();
        Assert.Equal("a0 b0 a1 b1 b2", Log);
    }

    [Fact]
    public void What_is_made_at_the_end_of_a_frame_is_ready_when_it_is_drawn()
    {
        IEnumerator<Wait> Open()
        {
            yield return Wait.EndOfFrame;
            new SceneObject("popup").Add<Recorder>();
            Tween.Run(owner.Object, 0, _ => { }).Then(() => log.Add("faded in"));
        }
        Recorder.Take();
        owner.StartRoutine(Open());
        run.Host.Frames();
        Assert.Equal(("popup created, popup activated, popup started", "faded in"), (Recorder.Take(), Log));
    }

    [Fact]
    public void A_tween_driven_to_its_end_completes_whatever_its_times()
    {
        // Length and delay are rounded floats, such as 3.43 and 6.37 for i = 49, and their sum
        // need not be exact; Finish must still reach the end.
        for (int i = 1; i < 50; i++)
        {
            var tween = Tween.Run(owner.Object, i * .07f, _ => { }).After(i * .13f);
            tween.Finish();
            Assert.True(tween.IsOver);
        }
    }
}
